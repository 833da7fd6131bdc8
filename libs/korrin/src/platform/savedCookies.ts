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

// Session cookies open the account: the copy never reaches a disk.
const saved = new Map<string, Cookies>();

/** Keeps the cookies that the jar holds for the address just fetched. */
export const saveCookies = (url: string, cookies: Cookies): void => {
  try {
    const { origin } = new URL(url);
    saved.set(origin, cookies);
  } catch {
    // A relative address has no jar of its own.
  }
};

export const savedCookies = (): Cookies => Object.assign({}, ...saved.values());

export const clearSavedCookies = (): void => saved.clear();
