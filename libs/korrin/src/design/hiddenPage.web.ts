const markAs = (isHidden: boolean) => (element: unknown) => {
  if (element instanceof HTMLElement) element.inert = isHidden;
};

const hide = markAs(true);
const show = markAs(false);

/** The Tab key must not reach into a page that is out of sight. */
export const hiddenPage = (isHidden: boolean): object => ({ ref: isHidden ? hide : show });
