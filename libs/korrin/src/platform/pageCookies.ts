/** Cookies of the web page itself; a phone has none. */
export const writePageCookie = (_name: string, _value: string): void => {};
export const deletePageCookie = (_name: string): void => {};
