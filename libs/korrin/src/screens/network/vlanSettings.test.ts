/*
 * Checks the plain functions behind a move of a VLAN, without a screen or a cloud. Tables of
 * subnets show which port forwarding rules and reserved addresses survive a move, and which faults
 * a reservation can have. The last tests cover edits of a list that may have changed since it was
 * read. The fixtures are shared, so the functions must not modify what they are given.
 */
import { expect, it } from 'vitest';
import { findLostRules } from './vlanMoves';
import { findReservationFault, moveReservations, withFixedIp, withoutRange, withRange } from './vlanSettings';

const rules = ['10.1.2.0', '10.1.2.7', '10.1.2.200', '10.1.3.7'].map((lanIp) => ({ lanIp }));

it.each([
  ['10.1.2.0/24', '10.9.0.0/24', ['10.1.2.0', '10.1.2.7', '10.1.2.200']],
  ['10.1.2.0/24', '10.1.2.0/25', ['10.1.2.0', '10.1.2.200']],
  ['10.1.2.0/24', '10.1.0.0/16', []],
  ['10.1.2.0/25', '10.9.0.0/24', ['10.1.2.0', '10.1.2.7']],
  ['10.1.2.0/23', '10.9.0.0/24', ['10.1.2.0', '10.1.2.7', '10.1.2.200', '10.1.3.7']],
  ['10.4.0.0/24', '10.9.0.0/24', []],
])('a VLAN that moves from %s to %s leaves the rules for %j behind', (before, after, lost) => {
  expect(findLostRules(rules, before, after).map(({ lanIp }) => lanIp)).toEqual(lost);
});

const vlan = {
  id: 1,
  interfaceId: '81',
  name: 'Default',
  networkId: 'N_1',
  subnet: '10.0.0.0/24',
  applianceIp: '10.0.0.1',
  dhcpHandling: 'Run a DHCP server',
  dnsNameservers: 'upstream_dns',
  fixedIpAssignments: {
    'bc:ad:0c:12:34:56': { ip: '10.0.0.5', name: 'Printer' },
    'bc:ad:0c:12:34:57': { ip: '10.0.0.200', name: 'Camera' },
  },
  reservedIpRanges: [{ start: '10.0.0.1', end: '10.0.0.4', comment: 'Hardware' }],
};

// The first case is the printer itself with its MAC address in capitals, so its own reservation is
// no conflict. The address .1 fails because it lies in the reserved range from .1 to .4.
it.each([
  ['BC:AD:0C:12:34:56', '10.0.0.5', undefined],
  ['bc:ad:0c:12:34:58', '10.0.0.5', 'The address 10.0.0.5 is taken by Printer.'],
  ['bc:ad:0c:12:34:58', '10.0.0.1', 'The address 10.0.0.1 is reserved for the QZ hardware.'],
  ['bc:ad:0c:12:34:58', '10.0.1.7', 'The address 10.0.1.7 is not in the subnet 10.0.0.0/24.'],
  ['bc:ad:0c:12:34:58', '10.0.0.', 'That IP address is not valid.'],
  ['hello', '10.0.0.7', 'That MAC address is not valid.'],
])('the device %s at %s: %s', (mac, ip, fault) => {
  expect(findReservationFault(vlan, mac, ip)).toBe(fault);
});

it.each([
  ['10.9.0.0/24', ['10.9.0.5', '10.9.0.200', '10.9.0.1 - 10.9.0.4']],
  ['10.0.0.0/25', ['10.0.0.5', undefined, '10.0.0.1 - 10.0.0.4']],
  ['10.0.0.0/16', ['10.0.0.5', '10.0.0.200', '10.0.0.1 - 10.0.0.4']],
])('in the subnet %s the reserved addresses are %j', (subnet, expected) => {
  const { moves, ...held } = moveReservations(vlan, { subnet, applianceIp: subnet.replace(/0.\d+$/, '1') });
  const { reservedIpRanges, fixedIpAssignments } = held;
  const addresses = Object.values(fixedIpAssignments).map(({ ip }) => ip);
  const ranges = reservedIpRanges.map(({ start, end }) => `${start} - ${end}`);
  expect([...addresses, ...ranges]).toEqual(expected.filter(Boolean));
  const before = ['10.0.0.5', '10.0.0.200', '10.0.0.1 - 10.0.0.4'];
  expect(moves.map(({ from }) => from)).toEqual(before.filter((one, index) => one !== expected[index]));
});

it('gives a device one address, however its own is typed', () => {
  const fixedIpAssignments = { 'bc:ad:0c:12:34:56': { ip: '10.0.0.5', name: 'Printer' } };
  const assignment = { ip: '10.0.0.6', name: 'Label printer' };
  expect(withFixedIp({ fixedIpAssignments }, 'BC:AD:0C:12:34:56', assignment)).toEqual({
    fixedIpAssignments: { 'bc:ad:0c:12:34:56': assignment },
  });
});

it('takes away the range that was meant, wherever it stands by now, and no other', () => {
  const [first, second] = ['10', '20'].map((part) => ({
    start: `10.0.0.${part}`,
    end: `10.0.0.${part}`,
    comment: part,
  }));
  // The ranges stand in reverse order, so removing by position would take the wrong one. A range
  // that is already gone is no error, as the next line shows.
  expect(withoutRange({ reservedIpRanges: [second, first] }, first)).toEqual({ reservedIpRanges: [second] });
  expect(withoutRange({ reservedIpRanges: [second] }, first)).toEqual({ reservedIpRanges: [second] });
  // Another administrator has made the range longer, so it's neither deleted nor added a second time.
  const vlan = {
    subnet: '10.0.0.0/24',
    applianceIp: '10.0.0.1',
    reservedIpRanges: [{ ...first, end: '10.0.0.15' }],
  };
  expect(() => withoutRange(vlan, first)).toThrow('in the meantime');
  expect(() => withRange(vlan, { ...first, comment: 'Tills' }, { opened: first })).toThrow('in the meantime');
});
