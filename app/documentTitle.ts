const APP_TITLE = 'Tavrin Lumo';

/** Names the browser's tab after the screen, or after its route where the screen has no title of its own. */
export const documentTitle = {
  formatter: (options?: { title?: string }, route?: { name?: string }): string => {
    const title = options?.title ?? route?.name;
    return title ? `${APP_TITLE} - ${title}` : APP_TITLE;
  },
};
