import type { Vlan } from '@korrin/api/resources/vlans';
import {
  doesSubnetRangeOverlaps,
  intToIp4,
  ip4ToInt,
  isIPv4,
  isIpReservationConflicting,
  validateIpRange,
} from '@korrin/domain/ipv4';
import { isSameContent, withEntry } from '@korrin/domain/sameContent';
import { getSubnetRanges, isIpInSubnetRange } from '@korrin/domain/subnets';
import { I18n } from '@korrin/i18n/translator';

/** The fields of a VLAN that its editors change. */
export interface VlanSettings {
  id: number;
  name: string;
  applianceIp: string;
  subnet: string;
  /** `undefined` on a gateway without IPv6. */
  ipv6?: { enabled: boolean };
}

export const vlanSettingsOf = ({ id, name, applianceIp, subnet, ipv6 }: Vlan): VlanSettings => ({
  id,
  name,
  applianceIp,
  subnet,
  ...(ipv6 && { ipv6: { enabled: ipv6.enabled } }),
});

/** Returns the VLAN that replaces another one under a new id, with all other settings of the old one. */
export const withNewSettings = (
  { interfaceId: _, networkId: __, ...held }: Vlan,
  { ipv6, ...settings }: VlanSettings,
): Partial<Vlan> & { id: number } => ({
  ...held,
  ...settings,
  ...(ipv6 && { ipv6: { ...held.ipv6, ...ipv6 } }),
});

type Reservations = Pick<Vlan, 'fixedIpAssignments' | 'reservedIpRanges'>;
type ReservedIpRange = Reservations['reservedIpRanges'][number];
type Addressing = Partial<Pick<Vlan, 'subnet' | 'applianceIp'>>;

export const MAC_PATTERN = /^([0-9A-Fa-f]{2}:){5}([0-9A-Fa-f]{2})$/;

/** A MAC address can be typed in upper or lower case. */
const isSameDevice = (mac: string) => (other: string) => other.toLowerCase() === mac.toLowerCase();

/** Returns why an address of a VLAN can't be reserved for a client; `undefined` if it can. */
export const findReservationFault = (
  { subnet = '', applianceIp = '', fixedIpAssignments = {} }: Addressing & Partial<Reservations>,
  mac: string,
  ip: string,
): string | undefined => {
  if (!MAC_PATTERN.test(mac)) return I18n.t('DEVICE_RESERVATIONS.MAC_ERROR');
  if (!isIPv4(ip)) return I18n.t('PORT_FORWARDING_RULE.INVALID_IP');
  const isOwn = isSameDevice(mac);
  const holder = Object.entries(fixedIpAssignments).find(([other, held]) => held.ip === ip && !isOwn(other));
  if (holder) {
    const [other, { name }] = holder;
    return I18n.t('RESERVE_IP_RANGE.TAKEN_ERROR', { ip_address: ip, name: name || other });
  }
  return isIpReservationConflicting(ip, subnet, applianceIp) ?? undefined;
};

// The functions below need the VLAN's current data, because each write replaces a whole map or list. Functions that reserve an
// address throw if the gateway couldn't give it out.

/** Reserves an address for a client, in place of any that was reserved for it before. */
export const withFixedIp = (
  vlan: Addressing & Partial<Reservations>,
  mac: string,
  assignment: Reservations['fixedIpAssignments'][string],
): Pick<Reservations, 'fixedIpAssignments'> => {
  const fault = findReservationFault(vlan, mac, assignment.ip);
  if (fault) throw new Error(fault);
  const { fixedIpAssignments = {} } = vlan;
  const held = Object.keys(fixedIpAssignments).find(isSameDevice(mac));
  return { fixedIpAssignments: { ...fixedIpAssignments, [held ?? mac]: assignment } };
};

export const withoutFixedIp = (
  { fixedIpAssignments = {} }: Partial<Reservations>,
  mac: string,
): Pick<Reservations, 'fixedIpAssignments'> => {
  const { [mac]: _, ...others } = fixedIpAssignments;
  return { fixedIpAssignments: others };
};

const addressesOf = ({ start, end }: ReservedIpRange) => [start, end].map(ip4ToInt) as [number, number];

/** Removes a range, which is found by its content, since ranges have no id. A range that is already gone is no error. */
export const withoutRange = (
  { reservedIpRanges = [] }: Partial<Reservations>,
  deleted: ReservedIpRange,
): Pick<Reservations, 'reservedIpRanges'> => {
  const place = reservedIpRanges.findIndex((range) => isSameContent(range, deleted));
  const isTaken = reservedIpRanges.some((range) =>
    doesSubnetRangeOverlaps(addressesOf(range), addressesOf(deleted)),
  );
  if (place < 0 && isTaken) throw new Error(I18n.t('CHANGED_ELSEWHERE'));
  return { reservedIpRanges: reservedIpRanges.filter((_, index) => index !== place) };
};

/** Reserves a range that is new, or changes the one that was opened. */
export const withRange = (
  { subnet = '', applianceIp = '', reservedIpRanges = [] }: Addressing & Partial<Reservations>,
  range: ReservedIpRange,
  earlier?: { opened?: ReservedIpRange; sent?: ReservedIpRange },
): Pick<Reservations, 'reservedIpRanges'> => {
  const fault = validateIpRange(range.start, range.end, subnet, applianceIp);
  if (fault) throw new Error(fault);
  return { reservedIpRanges: withEntry(reservedIpRanges, range, earlier) };
};

interface Move {
  name: string;
  from: string;
  /** `undefined` if the address can't be reserved in the new subnet. */
  to?: string;
}

/**
 * Moves a VLAN's reserved addresses to the same places in another subnet, or keeps them if the two subnets overlap. Drops those
 * that can't be reserved there.
 */
export const moveReservations = (
  vlan: Addressing & Reservations,
  { subnet, applianceIp }: Pick<VlanSettings, 'subnet' | 'applianceIp'>,
): Reservations & { moves: Move[] } => {
  const { fixedIpAssignments = {}, reservedIpRanges = [] } = vlan;
  if (vlan.subnet === subnet && vlan.applianceIp === applianceIp) {
    return { fixedIpAssignments, reservedIpRanges, moves: [] };
  }
  const [from, to] = getSubnetRanges([vlan, { subnet }]);
  const distance = from && to && !doesSubnetRangeOverlaps(from, to) ? to[0] - from[0] : 0;
  const move = (address: string) => intToIp4(ip4ToInt(address) + distance);

  const devices = Object.entries(fixedIpAssignments).map(([mac, { name, ip }]) => {
    const next = move(ip);
    const isFree = isIpReservationConflicting(next, subnet, applianceIp) === null;
    return {
      name: name || mac,
      from: ip,
      to: isFree ? next : undefined,
      held: [mac, { name, ip: next }] as const,
    };
  });
  const ranges = reservedIpRanges.map(({ comment, start, end }) => {
    const held = { comment, start: move(start), end: move(end) };
    const isInside = [held.start, held.end].every((address) => isIpInSubnetRange(address, subnet));
    return {
      name: comment,
      from: `${start} - ${end}`,
      to: isInside ? `${held.start} - ${held.end}` : undefined,
      held,
    };
  });
  const isKept = ({ to: next }: { to?: string }) => next !== undefined;
  return {
    fixedIpAssignments: Object.fromEntries(devices.filter(isKept).map(({ held }) => held)),
    reservedIpRanges: ranges.filter(isKept).map(({ held }) => held),
    moves: [...devices, ...ranges].filter((one) => one.to !== one.from),
  };
};
