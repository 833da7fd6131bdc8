import { getCookies, saveCookies } from '@korrin/platform/cookies';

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

let endedSessions = 0;

export const noteSessionEnd = (): void => {
  endedSessions += 1;
};

/** Gives a function that tells whether the session of this moment has ended since. */
export const watchSession = (): (() => boolean) => {
  const endedBefore = endedSessions;
  return () => endedSessions > endedBefore;
};

/** What this browser or phone says of requests that never got there: each has words of its own. */
const connectionFailures = new Set<unknown>();

export const isConnectionFailure = (text: unknown): boolean => connectionFailures.has(text);

/** The one way to the cloud: tells the listeners of failed answers and keeps the cookies. */
export const apiFetch = async (url: RequestInfo | URL, init?: RequestInit): Promise<Response> => {
  const hasSessionEnded = watchSession();
  const response = await fetch(url, init).catch((error: unknown) => {
    if (error instanceof TypeError) connectionFailures.add(error.message);
    throw error;
  });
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
