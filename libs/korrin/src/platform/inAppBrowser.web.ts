import type { AuthSessionResult } from './inAppBrowser.ts';
import { assertWebPage } from './webPage';

export type { AuthSessionResult } from './inAppBrowser.ts';

const LEFT = 'tavrin.left-to-sign-in';

/** Opens the sign-in page in place of the app. The app is loaded again when that page redirects back to it. */
export const openAuthSession = async (url: string, _returnUrl: string): Promise<AuthSessionResult> => {
  assertWebPage(url);
  // `sessionStorage` lasts as long as the tab, whatever pages the tab shows.
  sessionStorage.setItem(LEFT, '1');
  window.location.assign(url);
  return new Promise(() => {});
};

/** Whether this tab left for a sign-in and has now come back. True for the first call only. */
export const claimAuthReturn = (): boolean => {
  try {
    const hasLeft = sessionStorage.getItem(LEFT) !== null;
    sessionStorage.removeItem(LEFT);
    return hasLeft;
  } catch {
    return false;
  }
};
