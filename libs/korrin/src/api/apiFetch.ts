import { MS_IN_A_MIN } from '@korrin/domain/constants';
import { SESSION_EXPIRED } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { getCookies, saveCookies } from '@korrin/platform/cookies';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { workFor } from './belonging';
import { isLoginPage } from './headers';
import { payOwedSignOut } from './owedSignOut';

export { formatURLQueryParams } from '@korrin/domain/queryString';

export type FetchErrorListener = (response: Response) => unknown;

let listeners: FetchErrorListener[] = [];

/**
 * Calls the listener with each failed response of the current session, and with the cloud's sign-in page. Returns a function that
 * removes the listener.
 */
export const registerFetchErrorListener = (listener: FetchErrorListener) => {
  listeners = [...listeners, listener];
  return (): FetchErrorListener[] => {
    listeners = listeners.filter((registered) => registered !== listener);
    return listeners;
  };
};

export const removeAllFetchErrorListeners = (): void => {
  listeners = [];
};

const tellListeners = (response: Response): void => {
  for (const listener of listeners) listener(response);
};

/** The sign-in page means that the session has ended. The listeners sign the user out, and the caller gets an error. */
export const checkLoginPage = (response: Response): void => {
  if (!isLoginPage(response)) return;
  tellListeners(response);
  throw new Error(SESSION_EXPIRED);
};

/** Replaces the error of a lost connection, whose text is technical and differs by browser and phone, by one for users. */
export const rejectInWords = (error: unknown): never => {
  throw error instanceof TypeError ? new Error(I18n.t('NETWORK_ERROR'), { cause: error }) : error;
};

/**
 * Sends a request, with a time limit on phones. When a phone switches from Wi-Fi to mobile data, requests in flight never get a
 * response, and Android doesn't end them. The upload of a picture may take longer.
 */
const fetchInTime = (url: RequestInfo | URL, init?: RequestInit): Promise<Response> => {
  if (isWeb()) return fetch(url, init);
  const control = new AbortController();
  const limit = init?.body instanceof FormData ? 5 * MS_IN_A_MIN : MS_IN_A_MIN;
  return withTimeLimit(fetch(url, { ...init, signal: control.signal }), limit, () => {
    control.abort();
    // `fetch` itself throws a `TypeError` when there is no connection.
    throw new TypeError('No answer in time');
  });
};

/** In a browser, only requests to the page's own server carry the session. Their URLs are paths. */
const isOwnPath = (url: unknown): boolean => typeof url === 'string' && url.startsWith('/');

/**
 * Paths that need no session: the sign-in, the sign-up, a new password, mailed links. These requests are sent even if the
 * previous session couldn't be ended.
 */
const OPEN_TO_ALL =
  /\/(mobile\/token|login\/(login|sso\/[^/]+)|lumo\/(tz_data|app_signup|(resend_)?(verify_email|confirm_email_change)|password_reset(_request)?))(\?|$)/;

/**
 * Every request to the cloud goes through here, except those that make up for a failed sign-out. Passes failed responses to the
 * listeners, and saves the cookies.
 */
export const apiFetch = async (url: RequestInfo | URL, init?: RequestInit): Promise<Response> => {
  const { place, hasSessionEnded } = workFor('session');
  // A request from before the sign-in says nothing about the session that is open now.
  const isOwnSession = () =>
    !hasSessionEnded() &&
    (place.isSignedIn || place.organization !== undefined || !workFor('session').place.isSignedIn);
  const owed = isOwnPath(url) ? payOwedSignOut() : undefined;
  const send = () => fetchInTime(url, init);
  const sendAfter = (signOut: Promise<Response | undefined>) =>
    OPEN_TO_ALL.test(String(url)) ? signOut.then(send, send) : signOut.then((refusal) => refusal ?? send());
  const answered = owed ? sendAfter(owed) : send();
  const response = await answered.catch(rejectInWords);
  // A late response must not end the next session, nor bring back the cookies of its own session.
  if (!response.ok && isOwnSession()) tellListeners(response);
  if (typeof url === 'string') {
    const cookies = await getCookies(url);
    if (!hasSessionEnded()) saveCookies(url, cookies ?? {});
  }
  return response;
};

/** Returns the response's JSON, or `undefined` if it isn't JSON. Reads a copy, so that others can still read the body. */
export const safeParseResponseJson = async (response: Response): Promise<unknown> => {
  if (!response.headers.get('Content-Type')?.includes('application/json')) return undefined;
  try {
    return await response.clone().json();
  } catch {
    return undefined;
  }
};
