/** How the store's requests read a response, and when a response means failure. */
import { rejectInWords } from '@korrin/api/apiFetch';
import { Accept, type HeaderMap, isLoginPage, parseLinkHeader } from '@korrin/api/headers';
import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { INVALID_RESPONSE, SESSION_EXPIRED } from '@korrin/domain/failures';
import { isRecord } from '@korrin/domain/guards';

export const SESSION_FORBIDDEN = 'Session forbidden';

/**
 * The failure of a request: an `Error`, or the error text of the response's body with the response itself. If a live tool reports
 * that it failed, `response` is the parsed body instead.
 */
export interface CallFailure {
  message?: unknown;
  response?: { status?: unknown; url?: unknown };
  /** The HTTP response. Its status tells, for example, whether to retry later or to update the app. */
  answer?: Response;
}

/** A failure that the answer's body doesn't explain. */
class StatusError extends Error {
  readonly answer: Response;

  constructor(message: string, answer: Response) {
    super(message);
    this.answer = answer;
  }
}

export interface ParsedAnswer {
  json: unknown;
  linkHeader: HeaderMap;
  /** The body is neither JSON nor empty, or it's unreadable JSONP. It may come from another server, or be incomplete. */
  isUnreadable?: boolean;
  /** The body is empty, although the status isn't 204. */
  isEmpty?: boolean;
}

const withoutLinks = (json: unknown): ParsedAnswer => ({ json, linkHeader: {} });

const readText = async (response: Response): Promise<ParsedAnswer> => {
  try {
    return withoutLinks({ result: await response.text() });
  } catch {
    return withoutLinks({});
  }
};

const readJsonP = async (response: Response): Promise<ParsedAnswer> => {
  try {
    return withoutLinks(JSON.parse((await response.text()).slice(1, -1)));
  } catch {
    return { ...withoutLinks({}), isUnreadable: true };
  }
};

/**
 * Some pages of the console answer a successful request without JSON, or with null. Both are read as an empty object. Throws if
 * the connection breaks off before the whole body has arrived.
 */
const readJson = async (response: Response): Promise<ParsedAnswer> => {
  const linkHeader = parseLinkHeader(response.headers);
  const text = await response.text().catch(rejectInWords);
  try {
    return { json: JSON.parse(text) ?? {}, linkHeader };
  } catch {
    const isUnreadable = text.trim() !== '';
    return { ...withoutLinks({}), isUnreadable, isEmpty: !isUnreadable && response.status !== 204 };
  }
};

export interface ReaderConfig {
  headers?: HeaderMap;
  textResponse?: boolean;
  jsonPResponse?: boolean;
}

export const chooseReader = ({ headers, textResponse, jsonPResponse }: ReaderConfig) => {
  if (textResponse || headers?.Accept === Accept.text) return readText;
  return jsonPResponse ? readJsonP : readJson;
};

const errorIn = (json: unknown): unknown => {
  if (!isRecord(json)) return undefined;
  const { error, errors, data } = json;
  return error || (Array.isArray(errors) && errors[0]) || (isRecord(data) && data.error) || undefined;
};

interface Judged extends Pick<ParsedAnswer, 'json'> {
  response: Response;
  /** A server between the app and the cloud has replaced, cut or emptied the body. */
  isSpoilt?: boolean;
}

/** Throws if the response means failure, whatever its status: the console also reports errors with a status of 200. */
export const checkStatus = ({ json, response, isSpoilt }: Judged): void => {
  if (isLoginPage(response)) throw new StatusError(SESSION_EXPIRED, response);
  const message = errorIn(json);
  if (message) throw { message, response, answer: response } satisfies CallFailure;
  if (response.ok && !isSpoilt) return;
  throw new StatusError(response.status === 403 ? SESSION_FORBIDDEN : INVALID_RESPONSE, response);
};

const DEFAULT_RETRY_DELAY = 2500;
/** The longest delay that a timer supports. With a longer one, it would fire at once. */
const MAX_DELAY = 2 ** 31 - 1;

/** Returns the delay in milliseconds, from a number of seconds or a date. It's never 0, which would cause endless requests. */
export const readRetryDelay = (retryAfter: string | null | undefined): number => {
  const text = retryAfter?.trim();
  if (!text) return DEFAULT_RETRY_DELAY;
  const seconds = Number(text);
  const delay = Number.isNaN(seconds) ? Date.parse(text) - Date.now() : seconds * MS_IN_A_SECOND;
  return delay > 0 ? Math.min(delay, MAX_DELAY) : DEFAULT_RETRY_DELAY;
};
