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

/** Calls the listener with every failed answer; returns its removal. */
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

/** For the newer requests, which leave the end of the session to the listeners. */
export const checkLoginPage = (response: Response): void => {
  if (!isLoginPage(response)) return;
  tellListeners(response);
  throw new Error(SESSION_EXPIRED);
};

/** Each browser and phone has words of its own for a lost connection, which tell a user nothing. */
export const rejectInWords = (error: unknown): never => {
  throw error instanceof TypeError ? new Error(I18n.t('NETWORK_ERROR'), { cause: error }) : error;
};

/**
 * A phone that goes from Wi-Fi to mobile data leaves calls behind that nobody will answer, and Android ends none of them.
 * Pictures may take their time.
 */
const fetchInTime = (url: RequestInfo | URL, init?: RequestInit): Promise<Response> => {
  if (isWeb()) return fetch(url, init);
  const control = new AbortController();
  const limit = init?.body instanceof FormData ? 5 * MS_IN_A_MIN : MS_IN_A_MIN;
  return withTimeLimit(fetch(url, { ...init, signal: control.signal }), limit, () => {
    control.abort();
    // What `fetch` itself throws where there is no connection.
    throw new TypeError('No answer in time');
  });
};

/** In a browser all calls to the cloud go through the page's own server, and only they carry the session. */
const isOwnPath = (url: unknown): boolean => typeof url === 'string' && url.startsWith('/');

/**
 * What is there for people who aren't signed in: the sign-in, the sign-up, a new password, mailed links. It needs no session,
 * so it needn't wait until the one before has ended.
 */
const OPEN_TO_ALL =
  /\/(mobile\/token|login\/(login|sso\/[^/]+)|lumo\/(tz_data|app_signup|(resend_)?(verify_email|confirm_email_change)|password_reset(_request)?))(\?|$)/;

/** The one way to the cloud: tells the listeners of failed answers and keeps the cookies. */
export const apiFetch = async (url: RequestInfo | URL, init?: RequestInit): Promise<Response> => {
  const { place, hasSessionEnded } = workFor('session');
  // What was asked before anybody signed in says nothing of the session that is open by now.
  const isOwnSession = () =>
    !hasSessionEnded() &&
    (place.isSignedIn || place.organization !== undefined || !workFor('session').place.isSignedIn);
  const owed = isOwnPath(url) ? payOwedSignOut() : undefined;
  const send = () => fetchInTime(url, init);
  const sendAfter = (signOut: Promise<Response | undefined>) =>
    OPEN_TO_ALL.test(String(url)) ? signOut.then(send, send) : signOut.then((refusal) => refusal ?? send());
  const answered = owed ? sendAfter(owed) : send();
  const response = await answered.catch(rejectInWords);
  // Late answers must not end the next session, nor bring back the cookies of their own.
  if (!response.ok && isOwnSession()) tellListeners(response);
  if (typeof url === 'string') {
    const cookies = await getCookies(url);
    if (!hasSessionEnded()) saveCookies(url, cookies ?? {});
  }
  return response;
};

/** The body of a copy, so that everybody who is told of an answer can read it. Nothing when it isn't JSON. */
export const safeParseResponseJson = async (response: Response): Promise<unknown> => {
  if (!response.headers.get('Content-Type')?.includes('application/json')) return undefined;
  try {
    return await response.clone().json();
  } catch {
    return undefined;
  }
};
