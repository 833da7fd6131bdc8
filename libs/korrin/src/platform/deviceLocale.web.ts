/** The browser's first language as it writes it, such as "fr-CA". */
export const getDeviceLocale = (): string =>
  typeof navigator === 'undefined' || !navigator.language
    ? Intl.DateTimeFormat().resolvedOptions().locale
    : navigator.language;

export const getTimeZone = (): string => Intl.DateTimeFormat().resolvedOptions().timeZone;
