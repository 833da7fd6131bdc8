import { I18n } from '@korrin/i18n/translator';
import ipaddr from 'ipaddr.js';
import { BITS_IN_A_BYTE } from './constants';
import { removeNonDigits } from './strings';

export const MAX_ADDRESS_PART_LENGTH = 3;
export const MAX_SUBNET_MASK_PART_LENGTH = 2;
export const IPV4_BIT_SIZE = 32;
export const IP_ADDRESS_PART_COUNT = 4;
export const IP_ADDRESS_WITH_SUBNET_MAX_PART_COUNT = 5;
export const IP_ADDRESS_PART_SIZE = 8;
export const IP_ADDRESS_PART_MAX = 255;
/** Shifted right by 0 to 8 bits, the low byte is 0, 128, 192 and so on: the values that a part of a subnet mask can have. */
export const IP_ADDRESSES_USABLE = 0xff00;
export const SUBNET_MASK_INDEX = 4;
export const SUBNET_REGEX =
  /^([01]?\d\d?|2[0-4]\d|25[0-5])(?:\.(?:[01]?\d\d?|2[0-4]\d|25[0-5])){3}(?:\/[0-2]\d|\/3[0-2])?$/;
export const DEFAULT_SUBNET_MASK_INT = 256;
export const ALLOWED_SUBNET_MASK_MIN = 16;
export const ALLOWED_SUBNET_MASK_MAX = 30;

export const ALLOWED_MASKS: readonly string[] = Array.from(
  { length: ALLOWED_SUBNET_MASK_MAX - ALLOWED_SUBNET_MASK_MIN + 1 },
  (_, i) => String(ALLOWED_SUBNET_MASK_MIN + i),
);
export const MASK_ROWS: readonly { label: string; value: string }[] = ALLOWED_MASKS.map((mask) => ({
  label: mask,
  value: mask,
}));

/** The first and the last address of a block, as 32-bit numbers. */
export type SubnetRange = [first: number, last: number];

export const isIPv4 = (text: string): boolean => ipaddr.IPv4.isValidFourPartDecimal(text);

export const isIPValid = (text: string): boolean => isIPv4(text) || ipaddr.IPv6.isValid(text);

export const ip4ToInt = (address: string): number =>
  address.split('.').reduce((sum, part) => sum * 256 + Number.parseInt(part, 10), 0);

export const intToIp4 = (value: number): string =>
  [24, 16, 8, 0].map((shift) => (value >>> shift) & IP_ADDRESS_PART_MAX).join('.');

/** The block's bounds, its network and broadcast addresses included. */
export const calculateSubnetRange = (cidr: string): SubnetRange | undefined => {
  const [address, length = '', ...rest] = cidr.split('/');
  if (rest.length || !isIPv4(address) || !/^\d{1,2}$/.test(length) || Number(length) > IPV4_BIT_SIZE) {
    return undefined;
  }
  const size = 2 ** (IPV4_BIT_SIZE - Number(length));
  const first = Math.floor(ip4ToInt(address) / size) * size;
  return [first, first + size - 1];
};

/** Whether a text is an IPv4 or IPv6 address, with or without a prefix length. */
export const isAddressOrSubnet = (text: string): boolean =>
  isIPValid(text) || calculateSubnetRange(text) !== undefined || ipaddr.IPv6.isValidCIDR(text);

export const doesSubnetRangeOverlaps = (a: Readonly<SubnetRange>, b: Readonly<SubnetRange>): boolean =>
  a[0] <= b[1] && b[0] <= a[1];

export const extractNetworkPrefix = (cidr: string): string => cidr.split('/')[0];

export const extractNetworkPrefixParts = (cidr: string): string[] => extractNetworkPrefix(cidr).split('.');

export const extractSubnetMask = (cidr: string): number => Number.parseInt(cidr.split('/')[1] ?? '', 10);

export const dottedDecimalFromSubnetMask = (length: number): string => {
  const boundary = Math.floor((length - 1) / IP_ADDRESS_PART_SIZE);
  const hostBits = IP_ADDRESS_PART_SIZE * (boundary + 1) - length;
  return Array.from({ length: IP_ADDRESS_PART_COUNT }, (_, i) => {
    if (i === boundary) return 256 - 2 ** hostBits;
    return i < boundary ? IP_ADDRESS_PART_MAX : 0;
  }).join('.');
};

const countMaskBits = (part: number): number => {
  for (let bits = 0; bits <= IP_ADDRESS_PART_SIZE; bits += 1) {
    if (((IP_ADDRESSES_USABLE >> bits) & IP_ADDRESS_PART_MAX) === part) return bits;
  }
  return Number.NaN;
};

/** Converts a mask such as "255.255.255.0" to its prefix length, up to the first invalid part. */
export const subnetMaskFromDottedDecimal = (mask: string): number => {
  let length = 0;
  for (const part of mask.split('.').slice(0, IP_ADDRESS_PART_COUNT)) {
    const bits = countMaskBits(Number.parseInt(part, 10));
    if (Number.isNaN(bits)) break;
    length += bits;
  }
  return length;
};

export const calculateNetworkAddress = (address: string, length: number | string): string | null => {
  const range = calculateSubnetRange(`${address}/${length}`);
  return range ? intToIp4(range[0]) : null;
};

export const compareIpAddresses = (a: string, b: string): number | undefined =>
  isIPv4(a) && isIPv4(b) ? ip4ToInt(a) - ip4ToInt(b) : undefined;

const holds = (cidr: string, address: string): boolean => {
  const range = calculateSubnetRange(cidr);
  if (!range || !isIPv4(address)) return false;
  const value = ip4ToInt(address);
  return range[0] <= value && value <= range[1];
};

type Text = string | null | undefined;

/** Whether a block contains an address. If one of them is missing, the result is that missing value, which is falsy. */
export const isInSubnet = (cidr: Text, address: Text) => cidr && address && holds(cidr, address);

export const isSubnetValid = (cidr: string, usedRanges: readonly Readonly<SubnetRange>[]): boolean => {
  if (!SUBNET_REGEX.test(cidr)) return false;
  if (usedRanges.length === 0) return true;
  const range = calculateSubnetRange(cidr);
  return range !== undefined && !usedRanges.some((used) => doesSubnetRangeOverlaps(range, used));
};

/** Returns the addresses that are outside the block, or are its first one, which is the network address. */
export const findInvalidAddressesForGivenRange = (addresses: readonly string[], cidr: string): string[] => {
  const range = calculateSubnetRange(cidr);
  if (!range) return [];
  const [first, last] = range;
  return addresses.filter((address) => ip4ToInt(address) <= first || ip4ToInt(address) > last);
};

/** Returns the same text for all addresses with the same first three parts. */
export const getNetworkIdFromSubnetIp = (address: string): string =>
  extractNetworkPrefixParts(address).slice(0, 3).join(',');

export const indexOfFirstEditableAddressPart = (length: number | null): number =>
  length === null ? 0 : Math.floor(Math.min(Math.max(length, 0), IPV4_BIT_SIZE) / BITS_IN_A_BYTE);

export const formatAddressPart = (typed: string): string => {
  const digits = removeNonDigits(typed);
  return digits ? String(Number.parseInt(digits, 10)) : '';
};

/** Whether nothing is typed. An empty address input returns only dots. A host name counts as typed, even without a digit. */
export const isBlankAddress = (typed: string | null | undefined): boolean => !/[^\s./]/.test(typed ?? '');

/** Whether the address input can show a text: a whole or half-typed IPv4 address, but no name, list or IPv6 address. */
export const fitsAddressInput = (text: string): boolean => /^[\d./]*$/.test(text);

export interface StaticIpForm {
  usingStaticIp: boolean;
  vlan?: string | null;
  staticIp?: string;
  /** The length of the prefix, as text. */
  staticSubnetMask?: string;
  staticGatewayIp?: string;
  primaryStaticDns?: string;
  secondaryStaticDns?: string;
}

/** Returns the settings of a gateway's internet port in the form that the cloud expects. */
export const createWan1Body = ({
  usingStaticIp,
  vlan,
  staticIp,
  staticSubnetMask = '',
  staticGatewayIp,
  primaryStaticDns,
  secondaryStaticDns,
}: StaticIpForm) => {
  const body = { usingStaticIp, vlan: vlan || null };
  if (!usingStaticIp) return body;
  return {
    ...body,
    staticIp,
    staticSubnetMask: dottedDecimalFromSubnetMask(Number.parseInt(staticSubnetMask, 10)),
    staticGatewayIp,
    staticDns: [primaryStaticDns ?? '', secondaryStaticDns ?? ''].filter((server) => !isBlankAddress(server)),
  };
};

const reservedFor = (holder: 'NETWORK' | 'BROADCAST' | 'QZ', address: string): string =>
  I18n.t(`RESERVE_IP_RANGE.${holder}_ADDRESS_ERROR`, { ip_address: address });

/** Returns why an address can't be reserved in a subnet; null if it can, or if it isn't a complete IPv4 address. */
export const isIpReservationConflicting = (
  address: string,
  subnet: string,
  applianceIp: string,
): string | null => {
  const range = calculateSubnetRange(subnet);
  if (!isIPv4(address)) return null;
  const value = ip4ToInt(address);
  if (range && (value < range[0] || value > range[1])) {
    return I18n.t('RESERVE_IP_RANGE.SUBNET_ERROR', { ip_address: address, subnet });
  }
  if (value === range?.[0]) return reservedFor('NETWORK', address);
  if (value === range?.[1]) return reservedFor('BROADCAST', address);
  return value === ip4ToInt(applianceIp) ? reservedFor('QZ', address) : null;
};

/** The first thing that keeps a range of addresses from being reserved, or null. */
export const validateIpRange = (
  first: string,
  last: string,
  subnet: string,
  applianceIp: string,
): string | null => {
  const conflict =
    isIpReservationConflicting(first, subnet, applianceIp) ??
    isIpReservationConflicting(last, subnet, applianceIp);
  if (conflict) return conflict;
  if (!isIPv4(first) || !isIPv4(last)) return I18n.t('RESERVE_IP_RANGE.ENTER_IP_ERROR');
  if (ip4ToInt(first) > ip4ToInt(last)) return I18n.t('RESERVE_IP_RANGE.ORDER_ERROR');
  const gateway = ip4ToInt(applianceIp);
  return ip4ToInt(first) <= gateway && gateway <= ip4ToInt(last) ? reservedFor('QZ', applianceIp) : null;
};
