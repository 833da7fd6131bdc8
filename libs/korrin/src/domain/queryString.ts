import { isRecord } from './guards';

export interface QueryStringOptions {
  /** Leaves brackets and values as they are. */
  unencoded?: boolean;
}

const isLeftOut = (value: unknown): boolean =>
  value === null || value === undefined || (Array.isArray(value) && value.length === 0);

/**
 * Returns a query string without "?". Lists become `ids[]=1&ids[]=2`, records `filter[status]=online`, with encoded brackets.
 * Spaces become %20, as the cloud expects, while `URLSearchParams` would write "+".
 */
export const formatURLQueryParams = (
  value: unknown,
  prefix?: string,
  options: QueryStringOptions = {},
): string => {
  if (Array.isArray(value)) {
    return prefix ? value.map((item) => formatURLQueryParams(item, `${prefix}[]`, options)).join('&') : '';
  }
  if (isRecord(value)) {
    return Object.entries(value)
      .filter(([, item]) => !isLeftOut(item))
      .map(([key, item]) => formatURLQueryParams(item, prefix ? `${prefix}[${key}]` : key, options))
      .join('&');
  }
  if (!prefix) return '';
  const text = String(value);
  return options.unencoded
    ? `${prefix}=${text}`
    : `${encodeURIComponent(prefix)}=${encodeURIComponent(text)}`;
};
