/*
 * Checks how a user's changes to DHCP options are merged with those of somebody else, and which
 * values an option of type `ip` may have. The merge cases write a list as a string with one letter
 * for each option.
 */
import type { DHCPOption } from '@korrin/api/resources/vlans';
import { expect, test } from 'vitest';
import { findOptionFault, withOwnChanges } from './dhcpOptions';

const optionsOf = (values: string): DHCPOption[] =>
  [...values].map((value) => ({ code: '150', type: 'text', value }));

test.each([
  { what: 'nobody else changed them', held: 'ab', wanted: 'xb', expected: 'xb' },
  { what: 'somebody else added one', held: 'abc', wanted: 'abx', expected: 'abcx' },
  { what: 'somebody else removed one', held: 'b', wanted: 'abx', expected: 'bx' },
  { what: 'both changed others', held: 'ac', wanted: 'xb', expected: 'cx' },
  { what: 'the answer to the first save was lost', held: 'bx', wanted: 'bx', expected: 'bx' },
])('DHCP options are saved when $what', ({ held, wanted, expected }) => {
  // The user always opened 'ab'. With 'ac' held and 'xb' wanted, a goes because the user removed
  // it, b stays away because somebody else did, c is kept and x is added: 'cx'.
  expect(withOwnChanges(optionsOf(held), optionsOf('ab'), optionsOf(wanted))).toEqual(optionsOf(expected));
});

const inUse = { type: 'ip', value: 'time.example.com' } as const;
test.each([
  ['192.168.10.5', true],
  ['192.168.10.5, 192.168.10.6', true],
  [inUse.value, true],
  ['ntp.example.com', false],
  ['192.168.10.', false],
  ['...', false],
])('a DHCP option may have the address "%s": %s', (value, isRight) => {
  // The host name in `inUse` passes only because it equals the stored value; another host name is
  // refused.
  expect(findOptionFault({ code: '42', type: 'ip', value }, inUse) === undefined).toBe(isRight);
  expect(findOptionFault({ code: '66', type: 'text', value })).toBeUndefined();
});
