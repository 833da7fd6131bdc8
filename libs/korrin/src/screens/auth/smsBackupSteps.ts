import { COUNTRIES } from '@korrin/domain/countries';
import { removeSpaces } from '@korrin/domain/units';
import { I18n } from '@korrin/i18n/translator';

/** The steps of setting up the backup number. */
export enum BackupStatus {
  start = 'start',
  reauthed = 'reauthed',
  smsSent = 'smsSent',
  enabled = 'enabled',
}

export const isPhoneNumber = (text: string): boolean => /^\d{4,13}$/.test(text);
export const isSMSCode = (text: string): boolean => /^\d{6}$/.test(removeSpaces(text));

/** Returns the digits of a phone number such as "(555) 555-5555", without the code of the chosen country. */
export const digitsOfNumber = (country: string, text: string): string => {
  const phoneCode = COUNTRIES[country]?.phoneCode ?? '';
  const number = text.trim();
  return (number.startsWith(phoneCode) ? number.slice(phoneCode.length) : number).replace(/[\s()./-]/g, '');
};

/** Returns the number with the country's code, as the cloud dials it. */
export const dialledNumber = (country: string, digits: string): string =>
  `${COUNTRIES[country]?.phoneCode ?? ''}${digits}`;

/** The countries whose numbers can get a code. Japan needs the beta features. */
export const diallingCountries = (hasMobileBetaFeatures: boolean): { label: string; value: string }[] =>
  Object.entries(COUNTRIES)
    .filter(([code, { phoneCode }]) => phoneCode && (code !== 'JP' || hasMobileBetaFeatures))
    .map(([value, { name }]) => ({ value, label: I18n.t(name, { scope: 'CREATE_ACCOUNT.COUNTRIES' }) }));
