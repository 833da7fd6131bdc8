import { removeSpaces } from '@korrin/domain/units';

const LAST_VLAN = 4094;

const isNumberBesidesZero = (text: string): boolean => Boolean(Number(text));

/** Whether a text names a VLAN. */
export const isVlan = (text: string): boolean => Number(text) >= 1 && Number(text) <= LAST_VLAN;

export const isVoiceVlan = (text: string): boolean => text === '' || isNumberBesidesZero(text);

/** Whether a text says which VLANs a trunk lets through. */
export const isAllowedVlans = (text: string): boolean =>
  isNumberBesidesZero(text) || /^all$/i.test(text) || /^\d+(-\d+)?(,\d+(-\d+)?)*$/.test(removeSpaces(text));

/** An emptied field takes the VLAN away. */
export const toVlan = (text: string): number | null => (text === '' ? null : Number(text));
