import type { PortVlan } from '@korrin/api/schemas';

/** The VLANs of a switch port or a gateway port. Without the field `voiceVlan`, the port can't have a voice VLAN. */
export type PortVlans = Partial<PortVlan>;

/** Returns the number that a text begins with; `undefined` if there is none, or for 0, which is no VLAN. */
export const vlanOf = (typed: string): number | undefined => Number.parseInt(typed, 10) || undefined;

export const textOfVlan = (vlan: number | null | undefined): string => String(vlan ?? '');
