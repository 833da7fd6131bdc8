import CookieManager from '@react-native-cookies/cookies';
import type { Cookie, Cookies } from './savedCookies';

export { clearSavedCookies, saveCookies, savedCookies } from './savedCookies';
export type { Cookie, Cookies };

/** Returns no cookies if they can't be read, such as while Android updates its web view. Requests still work then. */
export const getCookies = (url: string): Promise<Cookies> => CookieManager.get(url).catch(() => ({}));

export const setCookie = (url: string, cookie: Cookie): Promise<boolean> => CookieManager.set(url, cookie);

export const clearCookies = async (): Promise<void> => {
  await CookieManager.clearAll();
};
