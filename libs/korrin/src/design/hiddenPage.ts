/** Phones leave out what is hidden from the screen reader. */
export const hiddenPage = (_isHidden: boolean): object => ({});
