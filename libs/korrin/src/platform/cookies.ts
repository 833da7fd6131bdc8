import CookieManager from '@react-native-cookies/cookies';
import type { Cookie, Cookies } from './savedCookies';

export { clearSavedCookies, saveCookies, savedCookies } from './savedCookies';
export type { Cookie, Cookies };

export const getCookies = (url: string): Promise<Cookies> => CookieManager.get(url);

export const setCookie = (url: string, cookie: Cookie): Promise<boolean> => CookieManager.set(url, cookie);

export const clearCookies = async (): Promise<void> => {
  await CookieManager.clearAll();
};
