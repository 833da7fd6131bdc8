import { expect, it } from 'vitest';
import {
  getInitials,
  hostIn,
  isWebAddress,
  noneIfFalsey,
  stringEqualsNumber,
  stringIsEmail,
  stringIsURL,
  stringToList,
  validFilename,
} from './strings';

it.each([
  ['see https://example.com for more', true],
  ['http://localhost', false],
  ['http://localhost:8080', true],
  ['HTTPS://example.com', false],
  ['https://example.COM', false],
])('%s holds an address: %s', (text, isURL) => expect(stringIsURL(text)).toBe(isURL));

it.each([
  ['https://fernhill.restaurant/menu', true],
  ['http://192.168.20.5/welcome', true],
  ['HTTPS://Gäste.example?from=wifi ', true],
  ['https://not a site', false],
  ['fernhill.example', false],
  ['https:///menu', false],
  ["javascript:open('https://example.com')", false],
])('%s is an address: %s', (text, isAddress) => expect(isWebAddress(text)).toBe(isAddress));

it.each([
  ['ann@example.com', true],
  ['"ann lee"@example.com', true],
  ['ann@[10.0.0.1]', true],
  ['a..b@example.com', false],
  ['ann@example', false],
  ['ann@example.c', false],
  ['ann@example.com.', false],
  [undefined, false],
])('%s is an e-mail address: %s', (text, isEmail) => expect(stringIsEmail(text)).toBe(isEmail));

it.each([
  [' https://www.example.com/shop?x=1 ', 'www.example.com'],
  ['ftp://ann:word@example.com:21/a', 'example.com'],
  ['example.com?to=a@b.example', 'example.com'],
  ['192.168.10.1:8080', '192.168.10.1'],
  ['http://[fe80::1]:80/', 'fe80::1'],
  ['fe80::1', 'fe80::1'],
  ['https://', ''],
])('finds in "%s" the host %s', (address, host) => expect(hostIn(address)).toBe(host));

it('handles small texts', () => {
  expect(stringEqualsNumber('12abc', 12)).toBe(true);
  expect(stringEqualsNumber('abc', 0)).toBe(false);
  expect(stringToList(' a \n\n b')).toEqual(['a', 'b']);
  expect([getInitials('Ada Lovelace Byron'), getInitials('Ada  Lovelace'), getInitials()]).toEqual([
    'AL',
    'A',
    '',
  ]);
  expect(getInitials('🍀 Ada')).toBe('🍀A');
  expect([noneIfFalsey(0), noneIfFalsey('x')]).toEqual(['None', 'x']);
  expect(['a b-c_d', 'a.b', 'a/b', ''].map(validFilename)).toEqual([true, false, false, false]);
});
