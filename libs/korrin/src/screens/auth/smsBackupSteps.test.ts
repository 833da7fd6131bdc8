/*
 * Pins the edge cases of phone numbers and codes: the shortest and longest accepted lengths, and
 * how a country's dialling code is cut off and put back.
 */
import { expect, it } from 'vitest';
import { dialledNumber, diallingCountries, digitsOfNumber, isPhoneNumber, isSMSCode } from './smsBackupSteps';

it.each([
  ['123', false],
  ['1234', true],
  ['1234567890123', true],
  ['12345678901234', false],
  ['555 1234', false],
  ['+15551234', false],
])('%s as a phone number: %s', (text, isNumber) => expect(isPhoneNumber(text)).toBe(isNumber));

it.each([
  ['12345', false],
  ['123456', true],
  ['123 456', true],
  ['12345a', false],
])('%s as a code: %s', (text, isCode) => expect(isSMSCode(text)).toBe(isCode));

// The British number keeps its +44, since only the code of the chosen country is cut off. Its plus
// sign stays as well, as only white space, brackets, dots, slashes and hyphens are removed.
it.each([
  ['(555) 555-5555', '5555555555'],
  ['+1 555.555.5555', '5555555555'],
  ['+44 7700 900123', '+447700900123'],
])('%s has the digits %s in the United States', (text, digits) =>
  expect(digitsOfNumber('US', text)).toBe(digits),
);

it('dials with the code of the country', () => {
  expect(dialledNumber('GB', '7700900123')).toBe('+447700900123');
});

it('offers Japan only to those who try it out', () => {
  const everyday = diallingCountries(false).map(({ value }) => value);
  expect(everyday).toEqual(['CA', 'FR', 'DE', 'IT', 'MX', 'ES', 'GB', 'US']);
  expect(diallingCountries(true)).toHaveLength(everyday.length + 1);
});
