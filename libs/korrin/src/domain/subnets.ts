/** Proposes subnets, counts their addresses, and finds and moves them in firewall rules. */

import {
  ALLOWED_MASKS,
  ALLOWED_SUBNET_MASK_MIN,
  calculateNetworkAddress,
  calculateSubnetRange,
  doesSubnetRangeOverlaps,
  extractNetworkPrefix,
  extractNetworkPrefixParts,
  extractSubnetMask,
  IP_ADDRESS_PART_COUNT,
  IP_ADDRESS_PART_SIZE,
  IPV4_BIT_SIZE,
  intToIp4,
  ip4ToInt,
  isInSubnet,
  type SubnetRange,
} from './ipv4';

/** The prefix lengths that a VLAN can be given. */
export const SUBNET_VALUES: readonly number[] = ALLOWED_MASKS.map(Number);

/** The subnet of the VLAN that each new site starts with. */
export const DEFAULT_VLAN_SUBNET = '192.168.128.0/24';
const PRIVATE_BLOCKS = [{ subnet: '192.168.0.0/16' }, { subnet: '10.0.0.0/8' }, { subnet: '172.16.0.0/12' }];

type Range = Readonly<SubnetRange>;

/** Returns the address ranges of VLANs. A VLAN without a valid subnet is left out. */
export const getSubnetRanges = (vlans: readonly { subnet?: string | null }[]): SubnetRange[] =>
  vlans.flatMap(({ subnet }) => {
    const range = subnet ? calculateSubnetRange(subnet) : undefined;
    return range ? [range] : [];
  });

/** Returns the start of the first free block of this size between two addresses. */
const findFreeBlock = (used: readonly Range[], size: number, [first, last]: Range): number | undefined => {
  let start = Math.ceil(first / size) * size;
  while (start + size - 1 <= last) {
    const block: SubnetRange = [start, start + size - 1];
    const taken = used.find((range) => doesSubnetRangeOverlaps(range, block));
    if (!taken) return start;
    start = Math.ceil((taken[1] + 1) / size) * size;
  }
  return undefined;
};

/**
 * Returns the wanted subnet, or the next free private one of its size. If all are taken, returns the wanted one, which the cloud
 * then refuses.
 */
export const findValidSubnet = (used: readonly Range[], wanted: string): string => {
  const range = calculateSubnetRange(wanted);
  if (!range) return wanted;
  const [start, end] = range;
  const blocks = getSubnetRanges(PRIVATE_BLOCKS);
  const home = blocks.find((block) => doesSubnetRangeOverlaps(block, range)) ?? range;
  for (const place of [[start, home[1]] as const, home, ...blocks]) {
    const free = findFreeBlock(used, end - start + 1, place);
    if (free !== undefined) return `${intToIp4(free)}/${extractSubnetMask(wanted)}`;
  }
  return wanted;
};

interface SiteToSiteSettings {
  subnets?: readonly { localSubnet: string }[];
}

/** Returns the gateway's address in a subnet, the first that a device can have; `undefined` for an invalid subnet. */
export const getApplianceIpFromSubnet = (subnet: string): string | undefined => {
  const range = calculateSubnetRange(subnet);
  return range && intToIp4(range[0] + 1);
};

/** Returns a subnet for a new VLAN, and its gateway. If possible, it overlaps none of the given ranges or the sites' subnets. */
export const getNextValidIPv4Subnet = (
  siteToSiteSettings: readonly SiteToSiteSettings[],
  usedRanges: readonly Range[] = [],
): { subnet: string; applianceIp: string } => {
  const shared = siteToSiteSettings.flatMap(({ subnets = [] }) =>
    getSubnetRanges(subnets.map(({ localSubnet }) => ({ subnet: localSubnet }))),
  );
  const subnet = findValidSubnet([...usedRanges, ...shared], DEFAULT_VLAN_SUBNET);
  return { subnet, applianceIp: intToIp4(ip4ToInt(subnet) + 1) };
};

/** The first and the last address, and the gateway's. */
const ADDRESSES_WITHOUT_DEVICE = 3;

/** Returns how many addresses of a subnet are left for everything except the gateway. */
export const calculateNumberOfIPAddresses = (prefixLength: number): number =>
  Math.max(2 ** (IPV4_BIT_SIZE - prefixLength) - ADDRESSES_WITHOUT_DEVICE, 0);

interface Reservations {
  reservedIpRanges?: readonly { start: string; end: string }[];
  fixedIpAssignments?: Readonly<Record<string, unknown>>;
}

export const getTotalReservedIps = ({ reservedIpRanges = [], fixedIpAssignments = {} }: Reservations) =>
  reservedIpRanges.reduce(
    (total, { start, end }) => total + ip4ToInt(end) - ip4ToInt(start) + 1,
    Object.keys(fixedIpAssignments).length,
  );

/** Returns how all addresses of a subnet begin, such as "192.168.128.", so that the user types only the rest. */
export const getImmutableAddressPart = (subnet: string): string => {
  const fixed = Math.floor(extractSubnetMask(subnet) / IP_ADDRESS_PART_SIZE);
  const parts = extractNetworkPrefixParts(subnet).slice(0, fixed);
  return parts.map((part, index) => (index < IP_ADDRESS_PART_COUNT - 1 ? `${part}.` : part)).join('');
};

export const isIpInSubnetRange = (address: string, subnet: string): boolean =>
  isInSubnet(subnet, address) === true;

/** The subnet in which an address lies, or nothing while the address is being typed. */
export const getSubnetOfAddress = (address: string, prefixLength: number): string | undefined => {
  const network = calculateNetworkAddress(address, prefixLength);
  return network === null ? undefined : `${network}/${prefixLength}`;
};

/** Returns a placeholder for an address in the gateway's subnet: "192.168.128.x". */
export const getAddressPlaceholder = (applianceIp: string | undefined): string | undefined => {
  const parts = applianceIp?.split('.') ?? [];
  return parts.length < IP_ADDRESS_PART_COUNT ? applianceIp : [...parts.slice(0, -1), 'x'].join('.');
};

// Firewall rules. Each side of a rule names networks (addresses or subnets), with commas between them

/**
 * Returns what a network in a rule becomes when a subnet moves. The subnet itself always becomes the new one. Addresses and parts
 * inside it keep their position, as reserved addresses do, but a part at its start that is at least as large as the new subnet
 * becomes the whole new subnet. Any other network stays as it is, and so do addresses and parts if the two subnets overlap or the
 * new one has no room for them.
 */
const networkAfterMove = (network: string, from: string, to: string): string => {
  const [address, length = String(IPV4_BIT_SIZE)] = network.trim().split('/');
  const [part, before, after] = [`${address}/${length}`, from, to].map(calculateSubnetRange);
  if (!part || !before || !after || part[0] < before[0] || part[1] > before[1]) return network;
  const distance = doesSubnetRangeOverlaps(before, after) ? 0 : after[0] - before[0];
  const isWhole = part[1] === before[1] || (distance !== 0 && part[1] + distance >= after[1]);
  if (part[0] === before[0] && isWhole) return to;
  if (distance === 0 || part[1] + distance > after[1]) return network;
  const next = intToIp4(part[0] + distance);
  return network.includes('/') ? `${next}/${length}` : next;
};

/** Replaces a subnet that has moved in the networks of a rule. */
export const withSubnetMoved = (networks: string, from: string, to: string): string => {
  const moved = networks.split(',').map((network) => networkAfterMove(network, from, to));
  return moved.join(',') === networks ? networks : [...new Set(moved)].join(',');
};

interface RuleSides {
  srcCidr?: string;
  destCidr?: string;
}

/**
 * Returns the subnets in the rules, even those of deleted VLANs: a new VLAN with such a subnet would get what the deleted one was
 * allowed. Ranges of /16 or larger, such as all private addresses, are left out.
 */
export const getNamedRanges = (rules: readonly RuleSides[]): SubnetRange[] => {
  const networks = rules.flatMap(({ srcCidr = '', destCidr = '' }) => `${srcCidr},${destCidr}`.split(','));
  const subnets = networks.map((network) => network.trim());
  return getSubnetRanges(
    subnets
      .map((subnet) => ({ subnet: subnet.includes('/') ? subnet : `${subnet}/${IPV4_BIT_SIZE}` }))
      .filter(({ subnet }) => extractSubnetMask(subnet) > ALLOWED_SUBNET_MASK_MIN),
  );
};

/** Whether one of the networks begins inside the subnet, as the subnet itself and all parts of it do. */
export const namesAddressOf = (networks: string, subnet: string): boolean =>
  networks.split(',').some((network) => isIpInSubnetRange(extractNetworkPrefix(network.trim()), subnet));

/** Whether one of the networks contains the whole subnet. */
export const coversSubnet = (networks: string, subnet: string): boolean => {
  const [own] = getSubnetRanges([{ subnet }]);
  const ranges = getSubnetRanges(networks.split(',').map((network) => ({ subnet: network.trim() })));
  return own !== undefined && ranges.some(([first, last]) => first <= own[0] && own[1] <= last);
};
