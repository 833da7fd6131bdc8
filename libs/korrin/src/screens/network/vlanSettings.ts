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

/** What the editors of a VLAN change of its record. */
export interface VlanSettings {
  id: number;
  name: string;
  applianceIp: string;
  subnet: string;
  /** Nothing on a gateway that has no IPv6. */
  ipv6?: { enabled: boolean };
}

export const vlanSettingsOf = ({ id, name, applianceIp, subnet, ipv6 }: Vlan): VlanSettings => ({
  id,
  name,
  applianceIp,
  subnet,
  ...(ipv6 && { ipv6: { enabled: ipv6.enabled } }),
});

/** The VLAN that takes the place of another one under a new id, with all that the other one held. */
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

/** Typed in capitals, it is still the same device. */
const isSameDevice = (mac: string) => (other: string) => other.toLowerCase() === mac.toLowerCase();

/** Why a device can't have an address of a VLAN for good, or nothing. */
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

// Each write replaces the whole map or list, so these want the VLAN as the cloud holds it now. They fail, with the reason in
// words, when the gateway couldn't give out what is wanted.

/** Gives a device one address for good, in place of the one that it may have had. */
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

/** Ranges have no id, and may have moved in their list since it was read. One that is gone already is no fault. */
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
  /** Nothing when the new subnet has no such address. */
  to?: string;
}

/** What becomes of a VLAN's reserved addresses in another subnet: they keep their places there, as far as it has them. */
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
