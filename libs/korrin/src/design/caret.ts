/** Phones leave the caret where it is. */
export const useCaret = (): (() => void) => () => {};

export const withCaret = (change: () => void): void => change();
