import { getCalendars, getLocales } from 'expo-localization';

/** The phone's first language as the system writes it, such as "fr-CA". */
export const getDeviceLocale = (): string => getLocales()[0].languageTag;

export const getTimeZone = (): string =>
  getCalendars()[0].timeZone ?? Intl.DateTimeFormat().resolvedOptions().timeZone;
