/*
 * Checks small helpers from several modules that take loosely typed input: type guards, text
 * parsing, the device schema, nested lookup, query strings and the test for all SSIDs. The cases
 * centre on values that are easily confused, such as 0, null, NaN and empty lists.
 */
import { expect, it } from 'vitest';
import { DeviceSchema } from './deviceSchemas';
import { discriminate, isNotifiableError, isNumber, isText, parseString } from './guards';
import { isAllSSIDs } from './homeSsid';
import { nestedValueExists } from './nested';
import { formatURLQueryParams } from './queryString';

it('tells kinds of values apart', () => {
  expect([Number.NaN, Number.POSITIVE_INFINITY, '1'].map(isNumber)).toEqual([false, true, false]);
  expect(isText('1')).toBe(true);
  const cases = [{ name: 'a', message: 'b' }, { message: 'b' }, null, 'text', new Error('x'), 3];
  // An object needs both a name and a message, so the second case fails. A bare string passes.
  expect(cases.map(isNotifiableError)).toEqual([true, false, false, true, true, false]);
  expect([{ type: 'a' }, { type: 'b' }].filter(discriminate('type', 'a'))).toEqual([{ type: 'a' }]);
});

// Numbers are tried before words, and parsing stops at the first character that doesn't fit, so
// 12abc gives 12.
it.each([
  ['42', 42],
  ['0.5', 0.5],
  ['TRUE', true],
  ['False', false],
  ['12abc', 12],
  ['word', 'word'],
  ['', ''],
])('reads the configuration text %j', (text, value) => expect(parseString(text)).toBe(value));

it('wants the whole device and gives its id as text', () => {
  const device = {
    id: 7,
    lat: 1,
    lng: 2,
    address: '',
    tags: [],
    networkId: 'N_1',
    serial: 'S',
    model: 'QW15',
    mac: 'm',
    firmware: 'f',
    networkEid: 'e',
  };
  expect(DeviceSchema.parse(device).id).toBe('7');
  for (const field of ['lat', 'address', 'tags', 'networkEid', 'firmware']) {
    expect(DeviceSchema.safeParse({ ...device, [field]: undefined }).success).toBe(false);
  }
});

it('follows a path as far as it goes', () => {
  const device = { alerts: [{ name: 'gateway', count: 0 }] };
  expect(nestedValueExists(device, ['alerts', 0, 'name'], '')).toBe('gateway');
  // The stored 0 is a found value, so the fallback 5 must not replace it.
  expect(nestedValueExists(device, ['alerts', 0, 'count'], 5)).toBe(0);
  expect(nestedValueExists(device, ['alerts', 1, 'name'], '')).toBe('');
  expect(nestedValueExists(null, ['alerts'], 'none')).toBe('none');
});

it.each([
  [{ ids: [1, 2] }, 'ids%5B%5D=1&ids%5B%5D=2', 'ids[]=1&ids[]=2'],
  [
    { status: 'online', tags: ['a b', 'c'], filter: { type: 'ap' }, none: null, empty: [] },
    'status=online&tags%5B%5D=a%20b&tags%5B%5D=c&filter%5Btype%5D=ap',
    'status=online&tags[]=a b&tags[]=c&filter[type]=ap',
  ],
  [{ a: null, b: [] }, '', ''],
  [[1, 2], '', ''],
  ['text', '', ''],
  [{ on: false, n: 0 }, 'on=false&n=0', 'on=false&n=0'],
])('writes %j as a query', (value, encoded, unencoded) => {
  // Null and empty lists leave no key behind, whereas false and 0 are written. A list or text at
  // the top level gives an empty query.
  expect(formatURLQueryParams(value)).toBe(encoded);
  expect(formatURLQueryParams(value, undefined, { unencoded: true })).toBe(unencoded);
});

it('knows every way in which "all SSIDs" is stored', () => {
  // A missing value, -1 and 4 all mean every SSID, while 0 is an ordinary one despite being falsy.
  expect([undefined, null, -1, 4, 0, 3].map(isAllSSIDs)).toEqual([true, true, true, true, false, false]);
});
