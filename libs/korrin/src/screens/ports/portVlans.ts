import type { PortVlan } from '@korrin/api/schemas';

/** The VLANs of a port of either kind. A port without the field for it has no voice VLAN. */
export type PortVlans = Partial<PortVlan>;

/** The whole number that a text begins with. No VLAN has the number 0. */
export const vlanOf = (typed: string): number | undefined => Number.parseInt(typed, 10) || undefined;

export const textOfVlan = (vlan: number | null | undefined): string => String(vlan ?? '');
