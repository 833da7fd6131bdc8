/*
 * Writes page cookies for the path `/` that expire 365 days after the latest write.
 */
import { deletePageCookie, writeCookieText } from './documentCookies';

export { deletePageCookie };

const YEAR = 365 * 24 * 60 * 60 * 1000;

export const writePageCookie = (name: string, value: string): void =>
  writeCookieText(name, value, { path: '/', expires: new Date(Date.now() + YEAR).toUTCString() });
