import { isRecord } from '@korrin/domain/guards';
import { appSelect, flavorSelect } from '@korrin/platform/build';
import { getBuildNumber, getVersion } from '@korrin/platform/deviceInfo';
import LinkHeader from 'http-link-header';

export type HeaderMap = Record<string, string>;

export const Method = { get: 'GET', post: 'POST', put: 'PUT', delete: 'DELETE' } as const;
export type Method = (typeof Method)[keyof typeof Method];

export const Accept = { json: 'application/json', text: 'text/html' } as const;

export const ContentType = {
  multipart: 'multipart/form-data',
  urlEncoded: 'application/x-www-form-urlencoded',
  json: 'application/json',
} as const;

/** Error texts by which the cloud says that the session is over. */
export const IDLE_TIMEOUT_ERROR = 'idle_timeout_session_expired';
export const LOGIN_ERROR_PLEASE_TRY_AGAIN = 'Login error, please try again!';

/** When the session has ended, the cloud may redirect a request to this page. The response then looks successful. */
const LOGIN_PAGE = 'login/zadudozaz_login';

export const isLoginPage = ({ url }: Pick<Response, 'url'>): boolean => url.includes(LOGIN_PAGE);

export const xTavrinUserAgent = {
  'X-Tavrin-User-Agent': appSelect({
    lumo: 'ZadudozazMobile.Lumo',
    enterprise: 'ZadudozazMobile.Enterprise/RN',
  }),
};
export const xTavrinUserAgentVersion = { 'X-Tavrin-User-Agent-Version': getVersion() };
export const xTavrinUserAgentBuildNumber = { 'X-Tavrin-User-Agent-Build-Number': getBuildNumber() };
export const xTavrinAppFlavor = {
  'X-Tavrin-User-Agent-Mobile-App-Flavor': flavorSelect({
    nightly: 'nightly',
    debug: 'debug',
    production: 'production',
  }),
};
export const xTavrinUserAgentInfo = {
  ...xTavrinUserAgent,
  ...xTavrinUserAgentVersion,
  ...xTavrinUserAgentBuildNumber,
  ...xTavrinAppFlavor,
};

/** Tells the cloud which app calls and which level of its mobile API it speaks. */
export const buildAppHeaders = (): HeaderMap => ({
  'X-Zadudozaz-Mobile-API-Level': '8',
  ...xTavrinUserAgentInfo,
});

export interface HeaderConfig {
  headers?: HeaderMap;
  method?: Method;
  /** Keeps the caller's own "Accept" and "Content-Type". */
  noHeaderFill?: boolean;
}

export const createHeaders = ({ headers, method, noHeaderFill }: HeaderConfig): HeaderMap => ({
  ...headers,
  ...buildAppHeaders(),
  ...(method === Method.post && { 'X-Requested-With': 'XMLHttpRequest' }),
  ...(!noHeaderFill && { Accept: Accept.json, 'Content-Type': ContentType.json }),
});
export default createHeaders;

/** Returns the URLs of the neighbouring pages of a list, by their relation, such as "next". Throws on a malformed header. */
export const parseLinkHeader = (headers: Headers): HeaderMap => {
  const link = headers.get('link');
  if (!link) return {};
  return Object.fromEntries(LinkHeader.parse(link).refs.map(({ rel, uri }) => [rel, uri]));
};

export const makeFormBody = (fields?: object | null): string =>
  Object.entries(fields ?? {})
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');

/** Returns a promise that a screen can cancel when it unmounts. It then never settles, but the work itself goes on. */
export const makeCancelablePromise = <T>(work: Promise<T>): { promise: Promise<T>; cancel: () => true } => {
  let cancelled = false;
  const promise = new Promise<T>((resolve, reject) => {
    work.then(
      (value) => {
        if (!cancelled) resolve(value);
      },
      (reason) => {
        if (!cancelled) reject(reason);
      },
    );
  });
  const cancel = (): true => {
    cancelled = true;
    return true;
  };
  return { promise, cancel };
};

/** The error tree of the sign-up service as lines of text. */
export const parseActivationError = (error: unknown, nested = false): string => {
  if (typeof error === 'string') return `${error}\n`;
  if (!isRecord(error) || !Array.isArray(error.items)) return '';
  const items = error.items.map((item) => parseActivationError(item, true)).join('');
  return `${nested ? '\n' : ''}${error.title ?? ''}\n${items}`;
};

/** Whether the response with the CSRF token sends the user to the set-up of SMS codes. */
export const requiresTwoFactor = (response: unknown): boolean => {
  const state = isRecord(response) && response.state;
  if (!isRecord(state) || !isRecord(state.options)) return false;
  return state.destination === 'sms_auth_config' && state.options.xhr_text === 'need sms auth';
};
