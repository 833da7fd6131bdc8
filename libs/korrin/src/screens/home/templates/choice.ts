import { dayjs } from '@korrin/domain/dateLibrary';
import { validFilename } from '@korrin/domain/strings';

/** The two kinds of networks in a template. */
export type NetworkKind = 'ssid' | 'vlan';

/** Adds or removes a key. After adding one, the keys are sorted as texts. */
export const toggled = <Key extends string | number>(keys: readonly Key[], key: Key): Key[] =>
  keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key].sort();

/** Returns the chosen ids as the cloud expects them: `undefined` stands for all. */
export const chosenIds = (chosen: readonly number[], shown: readonly unknown[]): string | undefined =>
  chosen.length === shown.length ? undefined : chosen.join(',');

/** The site's name and the date, whose month is always in English: "MainOffice_05Dec2026". */
export const defaultFilename = (networkName: string, day: Date = new Date()): string => {
  const name = Array.from(networkName).filter((sign) => sign !== ' ' && validFilename(sign));
  return `${name.join('')}_${dayjs(day).locale('en').format('DDMMMYYYY')}`;
};
