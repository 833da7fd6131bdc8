import { I18n } from '@korrin/i18n/translator';
import { isString } from './guards';

/** Whether a text begins with this whole number, such as the number of a port. */
export const stringEqualsNumber = (text: string, number: number): boolean =>
  Number.parseInt(text, 10) === number;

const URL_PATTERN =
  /https?:\/\/(www\.)?[-a-zA-Z0-9@:%._\\+~#=]{2,256}((\.[a-z]{2,6})|(:\d{1,}))\b([-a-zA-Z0-9@:%_\\+.~#?&//=]*)/;

/** Whether a text contains the URL of a web page. Overlooks some hosts, such as "example.restaurant". */
export const stringIsURL = (text: string): boolean => URL_PATTERN.test(text);

/** Whether the whole text is the URL of a web page, with any host. A URL with another scheme could run a script. */
export const isWebAddress = (text: string): boolean => /^\s*https?:\/\/[^\s/?#]+([/?#]|\s*$)/i.test(text);

/** Returns the host from a URL that the user has typed or pasted, since only a host can be pinged. */
export const hostIn = (address: string): string => {
  const [place] = address
    .trim()
    .replace(/^([a-z][a-z\d+.-]*:)?\/\//i, '')
    .split(/[/?#]/);
  const host = place.slice(place.lastIndexOf('@') + 1);
  // An IPv6 address has colons of its own, and brackets where a port follows.
  return host.replace(/^\[(.*)\](:\d*)?$/, '$1').replace(/^([^:]*):\d*$/, '$1');
};

export function removeNonDigits(text: string): string;
export function removeNonDigits(text?: string | null): string | null | undefined;
export function removeNonDigits(text?: string | null): string | null | undefined {
  return text ? text.replace(/[^0-9]/g, '') : text;
}

/** Returns the lines of a text without the empty ones. */
export const stringToList = (text: string): string[] =>
  text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);

const EMAIL_PATTERN =
  /^(([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*)|(".+"))@((\[[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\])|(([a-zA-Z\-0-9]+\.)+[a-zA-Z]{2,}))$/;

export const stringIsEmail = (value: unknown): boolean => isString(value) && EMAIL_PATTERN.test(value);

/** Ignores capitals, as the cloud does: users may type their address in capitals. */
export const isSameEmail = (a?: string | null, b?: string | null): boolean =>
  Boolean(a) && a?.toLowerCase() === b?.toLowerCase();

/** The value, or the word "None". */
export const noneIfFalsey = <T>(value: T): T | string => value || I18n.t('NONE');

export const getInitials = (name?: string | null, count: number = 2): string =>
  (name ?? '')
    .split(' ')
    .slice(0, count)
    .map(([first = '']) => first)
    .join('');

export const validFilename = (text: string): boolean => /^[^~)('!*<>:;,?"*|/\\.]+$/.test(text);
