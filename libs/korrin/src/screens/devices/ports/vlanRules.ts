import { removeSpaces } from '@korrin/domain/units';

const LAST_VLAN = 4094;

const isNumberBesidesZero = (text: string): boolean => Boolean(Number(text));

/** Whether a text is a valid VLAN id. */
export const isVlan = (text: string): boolean => Number(text) >= 1 && Number(text) <= LAST_VLAN;

export const isVoiceVlan = (text: string): boolean => text === '' || isNumberBesidesZero(text);

/** Whether a text is a valid list of the VLANs that a trunk port allows. */
export const isAllowedVlans = (text: string): boolean =>
  isNumberBesidesZero(text) || /^all$/i.test(text) || /^\d+(-\d+)?(,\d+(-\d+)?)*$/.test(removeSpaces(text));

/** Returns null for an empty field, which removes the VLAN. */
export const toVlan = (text: string): number | null => (text === '' ? null : Number(text));
