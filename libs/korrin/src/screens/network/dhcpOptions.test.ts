import type { DHCPOption } from '@korrin/api/resources/vlans';
import { expect, test } from 'vitest';
import { withOwnChanges } from './dhcpOptions';

const optionsOf = (values: string): DHCPOption[] =>
  [...values].map((value) => ({ code: '150', type: 'text', value }));

test.each([
  { what: 'nobody else changed them', held: 'ab', wanted: 'xb', expected: 'xb' },
  { what: 'somebody else added one', held: 'abc', wanted: 'abx', expected: 'abcx' },
  { what: 'somebody else removed one', held: 'b', wanted: 'abx', expected: 'bx' },
  { what: 'both changed others', held: 'ac', wanted: 'xb', expected: 'cx' },
  { what: 'the answer to the first save was lost', held: 'bx', wanted: 'bx', expected: 'bx' },
])('DHCP options are saved when $what', ({ held, wanted, expected }) => {
  expect(withOwnChanges(optionsOf(held), optionsOf('ab'), optionsOf(wanted))).toEqual(optionsOf(expected));
});
