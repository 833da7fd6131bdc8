import { deletePageCookie, readPageCookies, writeCookieText } from './documentCookies';
import type { Cookie, Cookies } from './savedCookies';

export { clearSavedCookies, saveCookies, savedCookies } from './savedCookies';
export type { Cookie, Cookies };

/** The browser sends its cookies itself, and hides those of the session from the page. */
export const getCookies = async (_url: string): Promise<Cookies> => ({});

/** False when the browser didn't take the cookie, as it does for another site's. */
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

/** Deletes what the page can read; the session's own cookie ends on the server. */
export const clearCookies = async (): Promise<void> => {
  for (const name of Object.keys(readPageCookies())) deletePageCookie(name);
};
