/*
 * Checks the IPv4 helpers with fixed inputs, mostly as tables in which a row holds the arguments
 * and the expected result. The first tests cover masks, block bounds and comparison, on which the
 * later ones for subnets, the port set-up and reservations build. The reservation tests compare
 * whole English sentences, so rewording a translation breaks them too.
 */
import { describe, expect, it } from 'vitest';
import {
  calculateNetworkAddress,
  calculateSubnetRange,
  compareIpAddresses,
  createWan1Body,
  doesSubnetRangeOverlaps,
  dottedDecimalFromSubnetMask,
  extractNetworkPrefixParts,
  extractSubnetMask,
  findInvalidAddressesForGivenRange,
  formatAddressPart,
  getNetworkIdFromSubnetIp,
  indexOfFirstEditableAddressPart,
  ip4ToInt,
  isInSubnet,
  isIPValid,
  isSubnetValid,
  MASK_ROWS,
  SUBNET_REGEX,
  subnetMaskFromDottedDecimal,
  validateIpRange,
} from './ipv4';

// The pattern wants two digits after the slash, so "/08" passes and "/8" doesn't. Leading zeros
// are also allowed in the address parts.
it.each([
  ['10.0.0.0', true],
  ['10.0.0.0/08', true],
  ['007.0.0.199/32', true],
  ['10.0.0.0/8', false],
  ['10.0.0.0/33', false],
  ['256.0.0.0', false],
  ['10.0.0', false],
])('the subnet pattern on %s: %s', (text, expected) => {
  expect(SUBNET_REGEX.test(text)).toBe(expected);
});

// Length 20 puts the boundary in part floor(19 / 8) = 2 with 4 host bits, hence 256 - 16 = 240.
// Lengths out of range give a full or an empty mask instead of an error, and NaN gives zeros
// because its comparisons are all false.
it.each([
  [16, '255.255.0.0'],
  [20, '255.255.240.0'],
  [24, '255.255.255.0'],
  [25, '255.255.255.128'],
  [31, '255.255.255.254'],
  [32, '255.255.255.255'],
  [40, '255.255.255.255'],
  [0, '0.0.0.0'],
  [-3, '0.0.0.0'],
  [Number.NaN, '0.0.0.0'],
])('the mask of length %d is %s', (length, mask) => {
  expect(dottedDecimalFromSubnetMask(length)).toBe(mask);
});

it.each([
  ['255.255.255.0', 24],
  ['255.255.240.0', 20],
  ['255.0.255.0', 16],
  ['255.255.255.1', 24],
  ['255.255', 16],
  ['', 0],
])('the length of mask "%s" is %d', (mask, length) => {
  expect(subnetMaskFromDottedDecimal(mask)).toBe(length);
});

it.each([
  ['192.168.7.9/24', [0xc0a80700, 0xc0a807ff]],
  ['255.255.255.255/32', [0xffffffff, 0xffffffff]],
  ['1.2.3.4/0', [0, 0xffffffff]],
  ['192.168.7.9', undefined],
  ['192.168.7.9/33', undefined],
  ['192.168.7/24', undefined],
  ['', undefined],
])('the range of %s', (cidr, range) => {
  expect(calculateSubnetRange(cidr)).toEqual(range);
});

it('reads the parts of a block', () => {
  expect(extractNetworkPrefixParts('10.1.2.3/24')).toEqual(['10', '1', '2', '3']);
  expect(extractSubnetMask('10.1.2.3/24')).toBe(24);
  expect(extractSubnetMask('10.1.2.3')).toBeNaN();
  // Both give "192,168,7": the prefix length is cut off first, then the fourth part.
  expect(getNetworkIdFromSubnetIp('192.168.7.0/24')).toBe(getNetworkIdFromSubnetIp('192.168.7.55'));
  expect(calculateNetworkAddress('10.1.20.7', '24')).toBe('10.1.20.0');
  expect(calculateNetworkAddress('200.1.20.7', 1)).toBe('128.0.0.0');
  expect(calculateNetworkAddress('nonsense', 24)).toBeNull();
});

it('compares addresses as numbers', () => {
  expect(compareIpAddresses('10.0.0.9', '10.0.0.10')).toBeLessThan(0);
  expect(compareIpAddresses('200.0.0.1', '10.0.0.1')).toBeGreaterThan(0);
  expect(compareIpAddresses('10.0.0.1', 'x')).toBeUndefined();
  expect(ip4ToInt('255.255.255.255')).toBe(0xffffffff);
  // Both bounds belong to a range, so sharing just the 5 is an overlap.
  expect(doesSubnetRangeOverlaps([1, 5], [5, 9])).toBe(true);
  expect(doesSubnetRangeOverlaps([1, 5], [6, 9])).toBe(false);
});

it.each([
  ['10.0.0.1', true],
  ['::1', true],
  ['10.0.0', false],
  ['10.0.0.256', false],
  ['', false],
])('the address "%s" is valid: %s', (address, expected) => {
  expect(isIPValid(address)).toBe(expected);
});

// A missing argument is returned as it is, so the last two rows expect an empty string and not
// `false`.
it.each([
  ['10.0.0.0/24', '10.0.0.255', true],
  ['10.0.0.0/24', '10.0.1.0', false],
  ['10.0.0.0/24', '', ''],
  ['', '10.0.0.1', ''],
])('the block %s holds %s: %s', (cidr, address, expected) => {
  expect(isInSubnet(cidr, address)).toBe(expected);
});

it('refuses a subnet that is in use', () => {
  const used = [calculateSubnetRange('10.0.0.0/16') ?? ([0, 0] as [number, number])];
  expect(isSubnetValid('10.0.7.0/24', used)).toBe(false);
  expect(isSubnetValid('10.1.0.0/24', used)).toBe(true);
  // Without a prefix length the text passes the pattern but has no range to compare, so it is
  // refused. The next case accepts it because an empty list returns before the range is
  // calculated.
  expect(isSubnetValid('10.1.0.0', used)).toBe(false);
  expect(isSubnetValid('10.1.0.0', [])).toBe(true);
});

it('finds the addresses that a new subnet leaves out', () => {
  const addresses = ['10.0.0.0', '10.0.0.1', '10.0.0.255', '10.0.1.0'];
  expect(findInvalidAddressesForGivenRange(addresses, '10.0.0.0/24')).toEqual(['10.0.0.0', '10.0.1.0']);
  expect(findInvalidAddressesForGivenRange(addresses, 'nonsense')).toEqual([]);
});

it('serves the address input', () => {
  expect(['007', '1a2', '', '300', 'x'].map(formatAddressPart)).toEqual(['7', '12', '', '300', '']);
  // The result counts the whole parts that the prefix fixes: 25 / 8 is rounded down to 3. From 32
  // on it is 4, one past the last index, so no part is left to edit.
  expect([null, 16, 24, 25, 32, 40, -1].map(indexOfFirstEditableAddressPart)).toEqual([0, 2, 3, 3, 4, 4, 0]);
  expect(MASK_ROWS.map(({ value }) => value)).toEqual(
    '16 17 18 19 20 21 22 23 24 25 26 27 28 29 30'.split(' '),
  );
});

it('builds the set-up of an internet port', () => {
  const form = {
    usingStaticIp: true,
    vlan: '',
    staticIp: '10.0.0.2',
    staticSubnetMask: '24',
    staticGatewayIp: '10.0.0.1',
    primaryStaticDns: '1.1.1.1',
    secondaryStaticDns: '...',
  };
  expect(createWan1Body(form)).toEqual({
    usingStaticIp: true,
    vlan: null,
    staticIp: '10.0.0.2',
    staticSubnetMask: '255.255.255.0',
    staticGatewayIp: '10.0.0.1',
    staticDns: ['1.1.1.1'],
  });
  // Blank servers are dropped, so a lone secondary server moves to the first place.
  expect(createWan1Body({ ...form, primaryStaticDns: '', secondaryStaticDns: '8.8.8.8' })).toMatchObject({
    staticDns: ['8.8.8.8'],
  });
  expect(createWan1Body({ ...form, usingStaticIp: false, vlan: '7' })).toEqual({
    usingStaticIp: false,
    vlan: '7',
  });
});

describe('a range to reserve', () => {
  it.each([
    ['10.0.0.5', '10.0.0.9', null],
    ['10.0.0.9', '10.0.0.5', 'The first IP address has to come before the last one.'],
    ['10.0.0.9', '10.0.1.5', 'The address 10.0.1.5 is not in the subnet 10.0.0.0/24.'],
    ['10.0.0.0', 'x', 'The address 10.0.0.0 is reserved for the network address.'],
    ['10.0.0.5', '10.0.0.255', 'The address 10.0.0.255 is reserved for the broadcast address.'],
    ['10.0.0.5', 'x', 'Please enter the first and last IP address.'],
    ['10.0.0.2', '10.0.0.9', 'The address 10.0.0.3 is reserved for the QZ hardware.'],
  ])('from %s to %s', (first, last, problem) => {
    expect(validateIpRange(first, last, '10.0.0.0/24', '10.0.0.3')).toBe(problem);
  });
});
