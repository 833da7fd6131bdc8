import { deletePageCookie, readPageCookies, writeCookieText } from './documentCookies';
import type { Cookie, Cookies } from './savedCookies';

export { clearSavedCookies, saveCookies, savedCookies } from './savedCookies';
export type { Cookie, Cookies };

/** The browser sends its cookies itself, and hides those of the session from the page. */
export const getCookies = async (_url: string): Promise<Cookies> => ({});

/** False if the browser refused the cookie, as it does for a cookie of another domain. */
export const setCookie = async (_url: string, cookie: Cookie): Promise<boolean> => {
  if (cookie.httpOnly) return false;
  writeCookieText(cookie.name, cookie.value, {
    path: cookie.path ?? '/',
    domain: cookie.domain,
    expires: cookie.expires && new Date(cookie.expires).toUTCString(),
    secure: cookie.secure,
  });
  return readPageCookies()[cookie.name] === cookie.value;
};

/** Deletes the cookies that the page can read. The session's own cookie is ended by the server. */
export const clearCookies = async (): Promise<void> => {
  for (const name of Object.keys(readPageCookies())) deletePageCookie(name);
};
