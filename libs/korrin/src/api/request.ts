import { INVALID_RESPONSE, SESSION_EXPIRED } from '@korrin/domain/failures';
import { isRecord, isString } from '@korrin/domain/guards';
import { formatURLQueryParams } from '@korrin/domain/queryString';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { notify, withSpan } from '@korrin/platform/crashReports';
import { asyncStorageAdapter } from '@korrin/platform/storage';
import { z } from 'zod';
import { create } from 'zustand';
import { createJSONStorage, persist } from 'zustand/middleware';
import { apiFetch, checkLoginPage, rejectInWords, safeParseResponseJson } from './apiFetch';
import { type Place, type Work, workFor } from './belonging';
import { type HeaderMap, IDLE_TIMEOUT_ERROR, LOGIN_ERROR_PLEASE_TRY_AGAIN, type Method } from './headers';
import { mayOnlyLook } from './rights';

export interface RequestOptions {
  /** Base put before the path, for services other than the user's shard. */
  baseUrl?: string;
  queryParams?: object;
  /** Appended to the query as they are. */
  unencodedQueryParams?: object;
  headers?: HeaderMap;
  /** JSON text or a form. */
  body?: string | FormData;
  /** Sends a write without fetching a CSRF token first. */
  skipCSRF?: boolean;
  /** For a write whose response may contain an error text although it succeeded, such as the next step of a sign-up. */
  acceptsErrors?: boolean;
  /** The longer piece of work that the request is a part of. */
  belongsTo?: Work;
  /** Called with the headers of a successful response. */
  readHeaders?: (headers: Headers) => void;
}

const TOKEN_PATH = '/mobile/token';

/** A field that doesn't fit is usually wrong in every record of a list, so the first few issues are enough for a report. */
const REPORTED_ISSUES = 20;

export const CSRFTokenSchema = z.object({ csrf_token: z.string() }).describe('CSRFTokenSchema');
type CSRFToken = z.output<typeof CSRFTokenSchema>;

/** Reported when a response doesn't fit its schema, but never thrown. */
export class HTTPResponseTypeError extends z.ZodRealError {
  readonly endpoint: string;
  readonly schemaName: string;

  constructor(issues: z.core.$ZodIssue[], endpoint: string, schemaName: string) {
    super(issues);
    this.name = 'HTTPResponseTypeError';
    this.endpoint = endpoint;
    this.schemaName = schemaName;
    this.message = `${this.message}\non endpoint: ${endpoint}\nwith schema: ${schemaName}`;
  }
}

/** Thrown for a response that means failure. `failureText` returns the text to show for it. */
export class ResponseError extends Error {
  readonly errors: string[];
  readonly status: number;
  /** True if a change was refused because of the user's read-only access, which the cloud's response doesn't say. */
  readonly isReadOnly: boolean;

  constructor(message: string, errors: string[], status: number, isReadOnly = false) {
    super(message);
    this.name = 'ResponseError';
    this.errors = errors;
    this.status = status;
    this.isReadOnly = isReadOnly;
  }
}

/** What a request rejects with: the cloud's error texts, if it sent any, or a message. */
export interface RequestFailure {
  errors?: string[];
  message?: string;
}

interface SchemaValidationSwitch {
  enabled: boolean;
  toggle: () => void;
}

/** Whether responses are checked against their schemas. The setting is stored on the phone or in the browser. */
export const useRuntimeSchemaValidation = create<SchemaValidationSwitch>()(
  persist(
    (set) => ({
      enabled: true,
      toggle: () => set(({ enabled }) => ({ enabled: !enabled })),
    }),
    { name: 'runtime-schema-validation', storage: createJSONStorage(() => asyncStorageAdapter) },
  ),
);

/**
 * `place` is where the user was when the work began. It names the shard of that organisation, even if the user has moved on to
 * another one.
 */
type UriBuilder = (path: string, place: Place) => string;
let uriBuilder: UriBuilder = (path) => path;
let headersBuilder = (): HeaderMap => ({});

export const setUriBuilder = (builder: UriBuilder): void => {
  uriBuilder = builder;
};

export const setHeadersBuilder = (builder: () => HeaderMap): void => {
  headersBuilder = builder;
};

export const requestNeedsCSRF = (method: string): boolean => ['POST', 'PUT', 'DELETE'].includes(method);

const generateHeaders = (token: CSRFToken | undefined, headers: HeaderMap | undefined): HeaderMap => ({
  Accept: 'application/json',
  ...headersBuilder(),
  ...(token?.csrf_token && { 'X-CSRF-Token': token.csrf_token }),
  ...headers,
});

const errorTexts = (body: unknown): string[] => {
  if (!isRecord(body)) return [];
  const errors = Array.isArray(body.errors) ? body.errors : [body.error];
  return errors.filter(isString);
};

const SESSION_ENDS = [IDLE_TIMEOUT_ERROR, LOGIN_ERROR_PLEASE_TRY_AGAIN];

interface FailedAnswer {
  method: Method;
  path: string;
  response: Response;
  responseJson: unknown;
  schema: z.ZodType;
  shouldNotify?: boolean;
  isReadOnly?: boolean;
}

const logAndThrowResponseError = (answer: FailedAnswer): never => {
  const { method, path, response, responseJson, schema, shouldNotify, isReadOnly } = answer;
  const texts = errorTexts(responseJson);
  if (isReadOnly) texts.push(I18n.t('ADMIN.READ_ONLY.ERROR'));
  // The cloud's own text for an ended session isn't meant for users.
  const errors = texts.some((text) => SESSION_ENDS.includes(text)) ? [SESSION_EXPIRED] : texts;
  // Bodies and headers may contain passwords and tokens, so a report contains only the call, the status and the cloud's texts.
  const message = `${method} ${path}: ${response.status} ${errors.join(', ')}`.trimEnd();
  const error = new ResponseError(message, errors, response.status, isReadOnly);
  if (shouldNotify) notify(error, schema.description);
  throw error;
};

const buildQuery = ({ queryParams, unencodedQueryParams }: RequestOptions): string => {
  const encoded = formatURLQueryParams(queryParams ?? {});
  if (!unencodedQueryParams) return encoded;
  const unencoded = formatURLQueryParams(unencodedQueryParams, undefined, { unencoded: true });
  return queryParams ? `${encoded}&${unencoded}` : unencoded;
};

const withQuery = (url: string, query: string): string => {
  if (isWeb()) return `${url}?${query}`;
  const full = new URL(url);
  full.search = query;
  return full.toString();
};

const isEmpty = (value: unknown): boolean =>
  typeof value === 'object' && value !== null ? Object.keys(value).length === 0 : !value || !isString(value);

const isErrorShaped = (value: unknown): boolean =>
  isEmpty(value) || (isRecord(value) && Object.hasOwn(value, 'error'));

/**
 * Sends one typed request to the cloud. A response that doesn't fit its schema is reported. It's then returned unchanged or, if
 * it's empty or contains an error, `request` throws.
 */
export async function request<S extends z.ZodType>(
  schema: S,
  method: Method,
  path: string,
  options: RequestOptions = {},
): Promise<z.output<S>> {
  const { baseUrl, body, skipCSRF, acceptsErrors, belongsTo = workFor('session') } = options;
  // Another user may have signed in, and this request must not be sent for that user.
  const checkSession = () => {
    if (belongsTo.hasSessionEnded()) throw new Error(SESSION_EXPIRED);
  };
  checkSession();
  const url = baseUrl ? `${baseUrl}${path}` : uriBuilder(path, belongsTo.place);
  const needsToken = requestNeedsCSRF(method) && path !== TOKEN_PATH && !skipCSRF;
  const token = needsToken
    ? await request(CSRFTokenSchema, 'POST', TOKEN_PATH, { baseUrl, belongsTo })
    : undefined;
  checkSession();
  // If the token is missing, a web filter may be emptying all responses. Then nothing could show that the change was made.
  if (needsToken && !token?.csrf_token) throw new Error(INVALID_RESPONSE);

  const headers = new Headers(generateHeaders(token, options.headers));
  // For a form, the platform sets the type itself, with the form's boundary.
  if (isString(body) && !headers.has('Content-Type')) headers.set('Content-Type', 'application/json');
  const response = await apiFetch(withQuery(url, buildQuery(options)), { method, body, headers });
  checkSession();
  checkLoginPage(response);

  // Callers are promised the schema's type, even for a response that wasn't checked against it or doesn't fit.
  const unchecked = (value: unknown) => value as z.output<S>;

  if (!response.ok) {
    const responseJson = await safeParseResponseJson(response);
    // The cloud refuses all changes by users with read-only access, without an error text.
    const isWordless = response.status === 403 && errorTexts(responseJson).length === 0;
    const isReadOnly = isWordless && method !== 'GET' && (await mayOnlyLook(belongsTo.place));
    checkSession();
    return logAndThrowResponseError({ method, path, response, responseJson, schema, isReadOnly });
  }
  options.readHeaders?.(response.headers);
  if (response.status === 204) return unchecked({});
  if (response.headers.get('Content-Type')?.includes('text/plain')) {
    const text = await response.text();
    // An empty text may come from a web filter that empties all responses, unless a token has arrived before.
    if (!text && !token) throw new Error(INVALID_RESPONSE);
    return unchecked(text);
  }

  const answer: unknown = await response.json().catch(rejectInWords);
  if (!useRuntimeSchemaValidation.getState().enabled) return unchecked(answer);

  const checked = await withSpan('Schema Validation', { endpoint: path }, () =>
    schema.safeParseAsync(answer),
  );
  // The response to a read may contain errors beside its data. If the response to a change contains errors, the change wasn't
  // made, even if the response fits a schema that allows any fields.
  const isRefused = method !== 'GET' && !acceptsErrors && errorTexts(answer).some(Boolean);
  if (isRefused || (!checked.success && isErrorShaped(answer))) {
    return logAndThrowResponseError({
      method,
      path,
      response,
      responseJson: answer,
      schema,
      shouldNotify: !checked.success,
    });
  }
  if (checked.success) return checked.data;
  const schemaName = schema.description ?? '';
  const issues = checked.error.issues.slice(0, REPORTED_ISSUES);
  notify(new HTTPResponseTypeError(issues, path, schemaName), schemaName);
  return unchecked(answer);
}
