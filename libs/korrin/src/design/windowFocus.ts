/** Does nothing: on phones, no press reaches what an overlay covers. */
export const coverPresses =
  (_cover: unknown): (() => void) =>
  () => {};

/** Does nothing: a phone gives the focus to the topmost dialog by itself. */
export const takeFocus =
  (_dialog: unknown): (() => void) =>
  () => {};

/** Phones keep a screen reader inside the sheet by themselves. */
export const holdFocus =
  (_sheet: unknown): (() => void) =>
  () => {};
