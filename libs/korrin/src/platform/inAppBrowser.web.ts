import type { AuthSessionResult } from './inAppBrowser.ts';
import { assertWebPage } from './webPage';

export type { AuthSessionResult } from './inAppBrowser.ts';

const LEFT = 'tavrin.left-to-sign-in';

/** Leaves for the page itself; the app starts anew when that page returns to it. */
export const openAuthSession = async (url: string, _returnUrl: string): Promise<AuthSessionResult> => {
  assertWebPage(url);
  // It lasts as long as the tab, whatever pages the tab shows.
  sessionStorage.setItem(LEFT, '1');
  window.location.assign(url);
  return new Promise(() => {});
};

/** Whether this tab left for a sign-in and hasn't come back since. Whoever asks has come back. */
export const claimAuthReturn = (): boolean => {
  try {
    const hasLeft = sessionStorage.getItem(LEFT) !== null;
    sessionStorage.removeItem(LEFT);
    return hasLeft;
  } catch {
    return false;
  }
};
