/** How one request of the store is described and sent, and its response read. */

import { apiFetch } from '@korrin/api/apiFetch';
import { makeFullURL } from '@korrin/api/baseUrls';
import type { BelongsTo } from '@korrin/api/belonging';
import { ContentType, createHeaders, type HeaderMap, Method } from '@korrin/api/headers';
import { TIMEOUT_ERROR_KEY } from '@korrin/domain/constants';
import type { URLPrepends } from '@korrin/domain/networks';
import { formatURLQueryParams } from '@korrin/domain/queryString';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { normalize, type Schema } from 'normalizr';
import { type CallFailure, checkStatus, chooseReader, type ParsedAnswer } from './callAnswer';

export interface CallConfig extends Omit<RequestInit, 'headers' | 'method' | 'body'> {
  method?: Method;
  headers?: HeaderMap;
  body?: string | FormData;
  queryParams?: object;
  unencodedQueryParams?: object;
  /** Gives up after 30 seconds, as a sign-in always does. */
  enableTimeout?: boolean;
  textResponse?: boolean;
  jsonPResponse?: boolean;
  /**
   * Whether a response that isn't JSON is an error, such as the page of a hotel's Wi-Fi. True by default for changes and for
   * endpoints that return data. Some pages of the console answer a successful read without JSON.
   */
  mustBeReadable?: boolean;
  /** Keeps the caller's own "Accept" and "Content-Type". */
  noHeaderFill?: boolean;
}

export interface CallDescriptor {
  /** A path, or a whole address beginning with "http". */
  endpoint: string;
  /** Action types of the request, its success and its failure. */
  types: readonly [string, string, string];
  config: CallConfig;
  prepend?: URLPrepends;
  /** Normalises the response into entities. */
  schema?: Schema;
  /** Changes the parsed response before `schema` is applied. */
  callback?: (json: never) => unknown;
  /**
   * What the request belongs to, such as a site. If the user opens another one meanwhile, a read that wasn't sent yet is dropped,
   * and the result has no `response`. After a sign-out, the request fails.
   */
  belongsTo?: BelongsTo;
  /** Copied onto all three actions. */
  meta?: { skipTwoFactorCheck?: boolean; [field: string]: unknown };
  /** The shard for this request, in place of the current one. */
  tempShardId?: string;
  /** What the promise rejects with, in place of the error text. */
  parseError?: (failure: CallFailure) => unknown;
}

const TIMEOUT = 30_000;

export interface CallTarget {
  shardId: number | string | undefined;
  cluster: string;
}

export interface CallResult {
  linkHeader: HeaderMap;
  response: unknown;
}

export const isWholeAddress = (endpoint: string): boolean => endpoint.startsWith('http');

/** Finds "." and ".." in a path. They would lead to another resource, and can only come from a wrong id. */
const DOT_STEP = /^[^?]*\/\.\.?(?=[/?#]|$)/;

const buildAddress = ({ endpoint, prepend, config }: CallDescriptor, target: CallTarget): string => {
  const { queryParams, unencodedQueryParams } = config;
  const base = isWholeAddress(endpoint) ? endpoint : makeFullURL({ prepend, endpoint, ...target });
  const encoded = queryParams ? `?${formatURLQueryParams(queryParams)}` : '';
  if (!unencodedQueryParams) return base + encoded;
  const unencoded = formatURLQueryParams(unencodedQueryParams, undefined, { unencoded: true });
  return `${base}${encoded}${queryParams ? '&' : '?'}${unencoded}`;
};

/** The platform adds a form's boundary to "Content-Type", but only if the app doesn't set this header itself. */
const leaveFormTypeToPlatform = (headers: HeaderMap): HeaderMap =>
  Object.fromEntries(
    Object.entries(headers).filter(
      ([name, value]) => name.toLowerCase() !== 'content-type' || value !== ContentType.multipart,
    ),
  );

const withTimeout = <T>(work: Promise<T>): Promise<T> =>
  withTimeLimit(work, TIMEOUT, () => Promise.reject(new Error(TIMEOUT_ERROR_KEY)));

/** Endpoints that return data. If a web page arrives instead, it isn't the cloud's, and would empty the store. */
const DATA = /^\/(api\/v1|n|nmr|reports)\//;

/** Whether a server between the app and the cloud has replaced, cut or emptied the response. */
const isSpoilt = ({ endpoint, config }: CallDescriptor, { isUnreadable, isEmpty }: ParsedAnswer): boolean => {
  const {
    method = Method.get,
    headers,
    mustBeReadable = method !== Method.get || DATA.test(endpoint),
  } = config;
  // Some console pages answer a successful change with an empty body. That is trusted if the CSRF token has arrived intact.
  return mustBeReadable && Boolean(isUnreadable || (isEmpty && !headers?.['X-CSRF-Token']));
};

/** Sends one call and reads its answer. */
export const callApi = ({
  shardId,
  cluster,
  ...descriptor
}: CallDescriptor & CallTarget): Promise<CallResult> => {
  const { config, schema, callback } = descriptor;
  const url = buildAddress(descriptor, { shardId, cluster });
  const headers = createHeaders(config);

  const send = async (): Promise<CallResult> => {
    if (DOT_STEP.test(descriptor.endpoint)) throw new Error('Invalid address');
    const response = await apiFetch(url, {
      credentials: 'same-origin',
      ...config,
      headers: config.body instanceof FormData ? leaveFormTypeToPlatform(headers) : headers,
    });
    const parsed = await chooseReader(config)(response);
    const { json, linkHeader } = parsed;
    checkStatus({ json, response, isSpoilt: isSpoilt(descriptor, parsed) });
    // The cast is safe if the caller's `callback` fits the response of the caller's endpoint.
    const answer = callback ? callback(json as never) : json;
    return { linkHeader, response: schema && answer !== undefined ? normalize(answer, schema) : answer };
  };
  return url.includes('login/login') || config.enableTimeout ? withTimeout(send()) : send();
};
