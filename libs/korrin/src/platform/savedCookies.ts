export interface Cookie {
  name: string;
  value: string;
  domain?: string;
  path?: string;
  expires?: string;
  secure?: boolean;
  httpOnly?: boolean;
}
export type Cookies = Record<string, Cookie>;

// Session cookies give access to the account, so this copy stays in memory and is never stored.
const saved = new Map<string, Cookies>();

/** Saves a copy of the cookies that belong to the URL just fetched. */
export const saveCookies = (url: string, cookies: Cookies): void => {
  try {
    const { origin } = new URL(url);
    saved.set(origin, cookies);
  } catch {
    // Only the web app uses relative URLs, and its page can't read the session's cookies.
  }
};

export const savedCookies = (): Cookies => Object.assign({}, ...saved.values());

export const clearSavedCookies = (): void => saved.clear();
