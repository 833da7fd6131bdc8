import { I18n } from '@korrin/i18n/translator';
import { getCookies, saveCookies } from '@korrin/platform/cookies';
import { workFor } from './belonging';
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

/** Each browser and phone has words of its own for a lost connection, which tell a user nothing. */
export const rejectInWords = (error: unknown): never => {
  throw error instanceof TypeError ? new Error(I18n.t('NETWORK_ERROR'), { cause: error }) : error;
};

/** In a browser all calls to the cloud go through the page's own server, and only they carry the session. */
const isOwnPath = (url: unknown): boolean => typeof url === 'string' && url.startsWith('/');

/** The one way to the cloud: tells the listeners of failed answers and keeps the cookies. */
export const apiFetch = async (url: RequestInfo | URL, init?: RequestInit): Promise<Response> => {
  const { hasSessionEnded } = workFor('session');
  const owed = isOwnPath(url) ? payOwedSignOut() : undefined;
  const answered = owed ? owed.then((refusal) => refusal ?? fetch(url, init)) : fetch(url, init);
  const response = await answered.catch(rejectInWords);
  // Late answers must not end the next session, nor bring back the cookies of their own.
  if (!response.ok && !hasSessionEnded()) for (const listener of listeners) listener(response);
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
