// A link may come from outside the app. A "javascript:" link, for example, would run in this page.
const openable = new Set(['http:', 'https:', 'mailto:', 'tel:', 'otpauth:']);

const resolve = (url: string): URL | null => {
  try {
    return new URL(url, window.location.href);
  } catch {
    return null;
  }
};

export const canOpenURL = async (url: string): Promise<boolean> => openable.has(resolve(url)?.protocol ?? '');

export const openURL = async (url: string): Promise<void> => {
  const target = resolve(url);
  if (!target || !openable.has(target.protocol))
    throw new Error(`Can't open ${target?.protocol ?? 'this'} link`);
  // The new page must not get access to this one.
  window.open(target.href, '_blank', 'noopener,noreferrer');
};

/** The page's URL: the link that opened the page, until the app removes it from the address bar. */
export const getInitialURL = async (): Promise<string | null> =>
  typeof window === 'undefined' ? null : window.location.href;

export const onURL = (listener: (url: string) => void): (() => void) => {
  const changed = () => listener(window.location.href);
  window.addEventListener('hashchange', changed);
  return () => window.removeEventListener('hashchange', changed);
};

export const openSettings = async (): Promise<void> => {
  throw new Error('not available');
};
