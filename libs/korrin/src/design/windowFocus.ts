/** On phones nothing gets past what lies over a screen. */
export const coverPresses =
  (_cover: unknown): (() => void) =>
  () => {};

/** A phone gives the focus to the window on top by itself. */
export const takeFocus =
  (_dialog: unknown): (() => void) =>
  () => {};

/** Phones keep a screen reader inside the sheet by themselves. */
export const holdFocus =
  (_sheet: unknown): (() => void) =>
  () => {};
