/** Adds nothing: on phones, `aria-hidden` is enough to hide a page. */
export const hiddenPage = (_isHidden: boolean): object => ({});
