import type { Vlan } from '@korrin/api/resources/vlans';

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

// Each write replaces the whole map or list, so these want the VLAN as the cloud holds it now.

/** Gives a device one address for good, in place of the one that it may have had. */
export const withFixedIp = (
  { fixedIpAssignments = {} }: Partial<Reservations>,
  mac: string,
  assignment: Reservations['fixedIpAssignments'][string],
): Pick<Reservations, 'fixedIpAssignments'> => {
  // Typed in capitals, it is still the same device.
  const held = Object.keys(fixedIpAssignments).find((key) => key.toLowerCase() === mac.toLowerCase());
  return { fixedIpAssignments: { ...fixedIpAssignments, [held ?? mac]: assignment } };
};

export const withoutFixedIp = (
  { fixedIpAssignments = {} }: Partial<Reservations>,
  mac: string,
): Pick<Reservations, 'fixedIpAssignments'> => {
  const { [mac]: _, ...others } = fixedIpAssignments;
  return { fixedIpAssignments: others };
};

export const withRange = (
  { reservedIpRanges = [] }: Partial<Reservations>,
  range: ReservedIpRange,
): Pick<Reservations, 'reservedIpRanges'> => ({ reservedIpRanges: [...reservedIpRanges, range] });

/** Ranges have no id, and may have moved in their list since it was read. */
export const withoutRange = (
  { reservedIpRanges = [] }: Partial<Reservations>,
  { start, end, comment }: ReservedIpRange,
): Pick<Reservations, 'reservedIpRanges'> => {
  const place = reservedIpRanges.findIndex(
    (range) => range.start === start && range.end === end && range.comment === comment,
  );
  return { reservedIpRanges: reservedIpRanges.filter((_, index) => index !== place) };
};
