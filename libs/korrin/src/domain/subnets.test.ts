import { expect, it } from 'vitest';
import { calculateSubnetRange } from './ipv4';
import {
  calculateNumberOfIPAddresses,
  findValidSubnet,
  getAddressPlaceholder,
  getImmutableAddressPart,
  getNextValidIPv4Subnet,
  getSubnetOfAddress,
  getSubnetRanges,
  getTotalReservedIps,
  isIpInSubnetRange,
  SUBNET_VALUES,
  withSubnetMoved,
} from './subnets';

const used = (...subnets: string[]) => getSubnetRanges(subnets.map((subnet) => ({ subnet })));
const site = (...subnets: string[]) => ({ subnets: subnets.map((localSubnet) => ({ localSubnet })) });

it.each([
  ['nothing', [], '192.168.128.0/24', '192.168.128.1'],
  ['a VLAN', ['192.168.128.0/24'], '192.168.129.0/24', '192.168.129.1'],
  ['a part of a subnet', ['192.168.128.64/26', '192.168.129.128/25'], '192.168.130.0/24', '192.168.130.1'],
  ['the upper half of the block', ['192.168.128.0/17'], '192.168.0.0/24', '192.168.0.1'],
  ['the whole block', ['192.168.0.0/16', '10.0.0.0/30'], '10.0.1.0/24', '10.0.1.1'],
])('beside %s a new VLAN gets a subnet of its own', (_, subnets, subnet, applianceIp) => {
  expect(getNextValidIPv4Subnet([], used(...subnets))).toEqual({ subnet, applianceIp });
  // The subnets of other sites are taken, too, even if those sites don't share them over the VPN.
  expect(getNextValidIPv4Subnet([{}, site(...subnets)])).toEqual({ subnet, applianceIp });
});

it.each([
  [[], '172.16.10.0/24'],
  [['172.16.0.0/20'], '172.16.16.0/24'],
  [['172.16.10.0/23', '172.16.12.0/22', '172.16.16.0/20', '172.16.32.0/19'], '172.16.64.0/24'],
  [['10.0.0.0/8', '172.16.0.0/12', '192.168.0.0/16'], '172.16.10.0/24'],
])('with %j in use the subnet is %s', (subnets, expected) => {
  expect(findValidSubnet(used(...subnets), '172.16.10.0/24')).toBe(expected);
});

it('leaves subnets out that cannot be read', () => {
  expect(getSubnetRanges([{ subnet: '' }, {}, { subnet: 'x' }, { subnet: '10.0.0.0/24' }])).toEqual([
    calculateSubnetRange('10.0.0.0/24'),
  ]);
});

it('counts addresses', () => {
  expect([24, 30, 32].map(calculateNumberOfIPAddresses)).toEqual([253, 1, 0]);
  expect(SUBNET_VALUES).toContain(24);
  const reservedIpRanges = [{ start: '192.168.128.10', end: '192.168.128.20' }];
  expect(getTotalReservedIps({ reservedIpRanges, fixedIpAssignments: { a: {}, b: {} } })).toBe(13);
  expect(getTotalReservedIps({ reservedIpRanges: [], fixedIpAssignments: {} })).toBe(0);
});

it.each([
  ['192.168.128.0/24', '192.168.128.'],
  ['10.20.16.0/20', '10.20.'],
  ['10.0.0.7/32', '10.0.0.7'],
  ['10.0.0.0', ''],
])('the addresses of %s begin with "%s"', (subnet, start) => {
  expect(getImmutableAddressPart(subnet)).toBe(start);
});

it('reads addresses that are being typed', () => {
  expect(getSubnetOfAddress('10.1.20.7', 24)).toBe('10.1.20.0/24');
  expect(getSubnetOfAddress('10.1.', 24)).toBeUndefined();
  expect(isIpInSubnetRange('10.1.20.7', '10.1.20.0/24')).toBe(true);
  expect(isIpInSubnetRange('10.1.21.7', '10.1.20.0/24')).toBe(false);
  expect(['10.0.5.1', '10.0.5', undefined].map(getAddressPlaceholder)).toEqual([
    '10.0.5.x',
    '10.0.5',
    undefined,
  ]);
});

it.each([
  ['10.1.2.0/24', '10.5.0.0/24'],
  ['10.9.0.0/24, 10.1.2.0/24', '10.9.0.0/24,10.5.0.0/24'],
  ['10.1.2.9', '10.5.0.9'],
  ['10.1.2.64/26', '10.5.0.64/26'],
  ['10.1.0.0/16', '10.1.0.0/16'],
  ['ads.example.com', 'ads.example.com'],
])('a rule for %s is one for %s once 10.1.2.0/24 has become 10.5.0.0/24', (before, after) => {
  expect(withSubnetMoved(before, '10.1.2.0/24', '10.5.0.0/24')).toBe(after);
});

it('leaves a rule for an address alone that the new subnet has, or has no room for', () => {
  expect(withSubnetMoved('10.1.2.9/32', '10.1.2.0/24', '10.1.2.0/23')).toBe('10.1.2.9/32');
  expect(withSubnetMoved('10.1.2.200/32', '10.1.2.0/24', '10.5.0.0/25')).toBe('10.1.2.200/32');
  expect(withSubnetMoved('10.1.2.128/25', '10.1.2.0/24', '10.5.0.64/26')).toBe('10.1.2.128/25');
});

it('makes a rule for a part that is larger than the new subnet one for all of it', () => {
  expect(withSubnetMoved('10.1.2.0/25', '10.1.2.0/24', '10.5.0.64/26')).toBe('10.5.0.64/26');
});
