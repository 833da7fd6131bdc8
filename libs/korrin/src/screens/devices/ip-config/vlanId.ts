import { DEFAULT_VLAN } from '@korrin/domain/constants';

/** The VLAN that was typed, the default one when nothing was, and undefined when it is no number. */
export const readVlan = (typed: string): number | undefined => {
  const text = typed.trim();
  if (!text) return DEFAULT_VLAN;
  return /^\d+$/.test(text) ? Number(text) : undefined;
};
