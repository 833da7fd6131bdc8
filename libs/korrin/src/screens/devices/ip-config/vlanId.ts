import { DEFAULT_VLAN } from '@korrin/domain/constants';

/** Returns the typed VLAN id, the default one if nothing was typed, or `undefined` if the text isn't a number. */
export const readVlan = (typed: string): number | undefined => {
  const text = typed.trim();
  if (!text) return DEFAULT_VLAN;
  return /^\d+$/.test(text) ? Number(text) : undefined;
};
