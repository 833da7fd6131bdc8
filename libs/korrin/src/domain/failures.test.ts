/*
 * Checks how failures of any shape become text for users, and how the end of a session is
 * recognised among them. The language is global state that the tests share, so those that switch
 * to German set it back to English.
 */
import { I18n, loadLocale } from '@korrin/i18n/translator';
import { expect, it } from 'vitest';
import { errorMessageParser, failureText, isSessionEnd } from './failures';

const GENERAL =
  'There was a problem making that request. Try again and contact support if the problem continues.';

/** Newer requests reject with an error like this one. Its message is only for crash reports. */
const answered = (...errors: string[]) => Object.assign(new Error('PUT /thing: 422'), { errors });

// Only an `errors` property is read as a list of texts, so a bare list gets the general text. So
// does the `TypeError`, because its name isn't "Error".
it.each<[name: string, failure: unknown, text: string]>([
  ['a text', 'Taken', 'Taken'],
  ["the cloud's texts", answered('Taken', 'Too long'), 'Taken\nToo long'],
  ['an answer without texts', answered(), GENERAL],
  ['an error', new Error('Network error'), 'Network error'],
  ['a message with its answer', { message: 'Taken', response: {} }, 'Taken'],
  ['a bug', new TypeError('x is undefined'), GENERAL],
  ['nothing', undefined, GENERAL],
  ['an empty text', '', GENERAL],
  ['a list', ['Taken'], GENERAL],
])('%s is told in words', (_name, failure, text) => {
  expect(failureText(failure)).toBe(text);
});

it('gives the first text, or all of them between separators', () => {
  expect(errorMessageParser(answered('a', 'b'))).toBe('a');
  expect(errorMessageParser(answered('a', 'b'), ', ')).toBe('a, b');
  // An empty list is still a failure and gets the general text; only a missing failure gives
  // `undefined`.
  expect(errorMessageParser(answered())).toBe(GENERAL);
  expect(errorMessageParser(null)).toBeUndefined();
});

it('knows the end of a session in every language', async () => {
  await loadLocale('de');
  I18n.locale = 'de';
  const told = failureText('Session expired');
  // `isSessionEnd` translates both sides before it compares them. The German text passes through
  // unchanged and the fixed English one becomes German, so both match.
  expect([told, ...[told, 'Session expired'].map(isSessionEnd)]).toEqual(['Sitzung abgelaufen', true, true]);
  I18n.locale = 'en';
});

it('tells in every language that an answer could not be read', async () => {
  await loadLocale('de');
  I18n.locale = 'de';
  // Has to run before the language is set back, because the translation is looked up during the
  // call.
  const told = failureText(new Error('Invalid response'));
  I18n.locale = 'en';
  expect(told).toBe('Ungültige Antwort');
});

it('knows the end of a session from both kinds of requests', () => {
  expect(['Session expired', answered('Session expired')].map(isSessionEnd)).toEqual([true, true]);
  expect(isSessionEnd(answered('Taken'))).toBe(false);
});
