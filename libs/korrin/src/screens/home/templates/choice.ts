import { dayjs } from '@korrin/domain/dateLibrary';
import { validFilename } from '@korrin/domain/strings';

/** The two kinds of networks in a template. */
export type NetworkKind = 'ssid' | 'vlan';

/** Adds or removes a key. The rest keep their order, which is that of their texts. */
export const toggled = <Key extends string | number>(keys: readonly Key[], key: Key): Key[] =>
  keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key].sort();

/** What the cloud is told of a choice: nothing when all are chosen. */
export const chosenIds = (chosen: readonly number[], shown: readonly unknown[]): string | undefined =>
  chosen.length === shown.length ? undefined : chosen.join(',');

/** The name of the network and the day, in English everywhere: "MainOffice_05Dec2026". */
export const defaultFilename = (networkName: string, day: Date = new Date()): string => {
  const name = Array.from(networkName).filter((sign) => sign !== ' ' && validFilename(sign));
  return `${name.join('')}_${dayjs(day).locale('en').format('DDMMMYYYY')}`;
};
