/**
 * Reads, writes and deletes the cookies of the page through `document.cookie`. Names and values
 * are percent-encoded on writing and decoded on reading. Without a `document`, reading gives an
 * empty record and writing does nothing.
 */
interface CookieOptions {
  path?: string;
  domain?: string;
  expires?: string;
  secure?: boolean;
}

/**
 * A malformed escape such as "100%" makes `decodeURIComponent` throw, so such text is kept as it
 * stands.
 */
const decode = (text: string): string => {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
};

export const readPageCookies = (): Record<string, string> => {
  const text = typeof document === 'undefined' ? '' : document.cookie;
  const pairs = text.split('; ').filter(Boolean);
  return Object.fromEntries(
    pairs.map((pair) => {
      // Only the first "=" separates name and value: "a=b=c" gives "a" and "b=c".
      const [name = '', ...value] = pair.split('=');
      return [decode(name), decode(value.join('='))];
    }),
  );
};

export const writeCookieText = (name: string, value: string, options: CookieOptions): void => {
  if (typeof document === 'undefined') return;
  const parts = [
    `${encodeURIComponent(name)}=${encodeURIComponent(value)}`,
    options.path && `path=${options.path}`,
    options.domain && `domain=${options.domain}`,
    options.expires && `expires=${options.expires}`,
    options.secure && 'secure',
    'samesite=lax',
  ];
  // biome-ignore lint/suspicious/noDocumentCookie: the cookie store isn't in every browser that the app runs in.
  document.cookie = parts.filter(Boolean).join('; ');
};

/**
 * A date in the past makes the browser drop the cookie.
 */
export const deletePageCookie = (name: string): void =>
  writeCookieText(name, '', { path: '/', expires: new Date(0).toUTCString() });
