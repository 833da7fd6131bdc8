/** Phones leave the caret where it is. */
export const useCaret = (): (() => void) => () => {};

/** On phones, the text stays as it is. */
export const selectFocused = (): void => {};

export const withCaret = (change: () => void): void => change();
