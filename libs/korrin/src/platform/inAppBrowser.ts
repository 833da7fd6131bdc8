import { openAuthSessionAsync } from 'expo-web-browser';
import { assertWebPage } from './webPage';

export type AuthSessionResult = { type: 'success'; url: string } | { type: 'cancel' };

/** Shows the page over the app until it goes to the return address or the user closes it. */
export const openAuthSession = async (url: string, returnUrl: string): Promise<AuthSessionResult> => {
  assertWebPage(url);
  // Without these options, the user of an Android phone couldn't return to the page after switching to the authenticator app.
  const options = { showInRecents: true, createTask: true };
  const result = await openAuthSessionAsync(url, returnUrl, options);
  return result.type === 'success' && 'url' in result
    ? { type: 'success', url: result.url }
    : { type: 'cancel' };
};

/** Always false: only in the browser does a sign-in leave the app and return to it through a URL. */
export const claimAuthReturn = (): boolean => false;
