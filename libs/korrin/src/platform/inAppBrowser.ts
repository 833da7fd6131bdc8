import { openAuthSessionAsync } from 'expo-web-browser';
import { assertWebPage } from './webPage';

export type AuthSessionResult = { type: 'success'; url: string } | { type: 'cancel' };

/** Shows the page over the app until it goes to the return address or the user closes it. */
export const openAuthSession = async (url: string, returnUrl: string): Promise<AuthSessionResult> => {
  assertWebPage(url);
  // On Android the page would be gone after a look at the authenticator.
  const options = { showInRecents: true, createTask: true };
  const result = await openAuthSessionAsync(url, returnUrl, options);
  return result.type === 'success' && 'url' in result
    ? { type: 'success', url: result.url }
    : { type: 'cancel' };
};

/** Only a browser's tab leaves the app for a sign-in and comes back by an address. */
export const claimAuthReturn = (): boolean => false;
