import { COUNTRIES } from '@korrin/domain/countries';
import { removeSpaces } from '@korrin/domain/units';
import { I18n } from '@korrin/i18n/translator';

/** Where the set-up of the backup number stands. */
export enum BackupStatus {
  start = 'start',
  reauthed = 'reauthed',
  smsSent = 'smsSent',
  enabled = 'enabled',
}

export const isPhoneNumber = (text: string): boolean => /^\d{4,13}$/.test(text);
export const isSMSCode = (text: string): boolean => /^\d{6}$/.test(removeSpaces(text));

/** The digits of a number as people write it: "(555) 555-5555", or with the code of the chosen country before it. */
export const digitsOfNumber = (country: string, text: string): string => {
  const phoneCode = COUNTRIES[country]?.phoneCode ?? '';
  const number = text.trim();
  return (number.startsWith(phoneCode) ? number.slice(phoneCode.length) : number).replace(/[\s()./-]/g, '');
};

/** The number as the cloud dials it. */
export const dialledNumber = (country: string, digits: string): string =>
  `${COUNTRIES[country]?.phoneCode ?? ''}${digits}`;

/** The countries whose numbers can get a code; Japan is still being tried out. */
export const diallingCountries = (hasMobileBetaFeatures: boolean): { label: string; value: string }[] =>
  Object.entries(COUNTRIES)
    .filter(([code, { phoneCode }]) => phoneCode && (code !== 'JP' || hasMobileBetaFeatures))
    .map(([value, { name }]) => ({ value, label: I18n.t(name, { scope: 'CREATE_ACCOUNT.COUNTRIES' }) }));
