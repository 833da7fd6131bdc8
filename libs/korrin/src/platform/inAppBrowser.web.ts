import type { AuthSessionResult } from './inAppBrowser.ts';

export type { AuthSessionResult } from './inAppBrowser.ts';

/** Leaves for the page itself; the app starts anew when that page returns to it. */
export const openAuthSession = (url: string, _returnUrl: string): Promise<AuthSessionResult> => {
  window.location.assign(url);
  return new Promise(() => {});
};
