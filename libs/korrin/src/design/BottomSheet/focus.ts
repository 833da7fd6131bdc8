/** Phones keep a screen reader inside the sheet by themselves. */
export const holdFocus =
  (_sheet: unknown): (() => void) =>
  () => {};
