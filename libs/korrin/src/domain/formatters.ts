import { I18n, MomentLocale } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { notify } from '@korrin/platform/crashReports';
import type { ManipulateType } from 'dayjs';
import { CLIENT, CLIENTS } from './constants';
import { dayjs, readCaseTime, zoneOffset } from './dateLibrary';
import { isNotifiableError, isNumber, isString } from './guards';
import { formatNumber } from './numberFormat';
import { DAY } from './timespans';

export interface DateOptions {
  /** Name of a time zone; by default that of the phone or browser. */
  tz?: string | null;
  /** Language of the text, for values that aren't numbers. */
  locale?: string | null;
  /** Whether a number counts milliseconds. */
  milliseconds?: boolean;
}

export type DateValue = Date | string | number | null | undefined;

const dateLocales: Readonly<Record<string, string>> = MomentLocale;

const readDate = (value: DateValue, { locale, milliseconds }: DateOptions) => {
  if (isNumber(value)) return milliseconds ? dayjs(value) : dayjs.unix(value);
  // For `undefined`, the library would return the current time.
  const date = dayjs(value ?? null);
  return locale ? date.locale(dateLocales[locale] ?? locale) : date;
};

/** A date in the date library's pattern, such as "MMM D" or "LT". Numbers are unix seconds, unless `milliseconds` is set. */
export const formatDate = (value: DateValue, pattern: string, options: DateOptions = {}): string => {
  try {
    const date = readDate(value, options);
    if (!date.isValid()) return '';
    if (!options.tz) return date.format(pattern);
    // Format as UTC, because the user's own time zone may skip an hour that exists in `tz`.
    return date.utc().add(zoneOffset(options.tz, date.valueOf()), 'ms').format(pattern);
  } catch (error) {
    // The zone comes from the cloud, and the JavaScript engine may not know it.
    if (isNotifiableError(error)) {
      notify(error, (report: { metadata: Record<string, unknown> }) => {
        report.metadata = { sec: value, options, format: pattern };
      });
    }
    return '';
  }
};

/** An English date pattern would read wrongly in another language, so `others` is for all other languages. */
export const datePattern = (english: string, others: string): string =>
  I18n.currentLocale().startsWith('en') ? english : others;

/** Returns the pattern for a day with its time, as the app's language writes them. */
export const dayAndTime = (): string => `${I18n.t('DATE_FORMATS.ABBR_MONTH_DAY_YEAR')} LT`;

export const formatTime = (value: DateValue, options?: DateOptions): string =>
  formatDate(value, I18n.t('DATE_FORMATS.ABBR_HOUR_MINUTE'), options);

export const formatMonthDay = (value: DateValue, options?: DateOptions): string =>
  formatDate(value, I18n.t('DATE_FORMATS.ABBR_MONTH_DAY'), options);

/** The date and time of a support case. */
export const formatDateString = (text: string, tz?: string | null): string =>
  formatDate(
    Math.floor(readCaseTime(text).getTime() / 1000),
    I18n.t('DATE_FORMATS.ABBR_MONTH_DAY_YEAR_HOUR_MINUTE_24_HOUR'),
    { tz },
  );

/** The label of a time axis: days for long spans, the time of day for short ones. */
export const chartDateFormatter = (
  value: DateValue,
  span: number,
  tz?: string | null,
  milliseconds: boolean = false,
): string =>
  formatDate(value, span > DAY.value ? I18n.t('DATE_FORMATS.ABBR_MONTH_DAY') : 'LT', { tz, milliseconds });

/** "13:05" as "1:05 pm". */
export const convert24HourTo12Hour = (text: string): string => {
  const [hours, minutes] = text.split(':').map(Number);
  const hour = hours % 24;
  return `${hour % 12 || 12}:${String(minutes).padStart(2, '0')} ${hour < 12 ? 'am' : 'pm'}`;
};

/** "1:05 pm" as that time of the first day of 1970. */
export const formatTimeStringToDate = (clockText: string): Date => {
  const [hourText, rest = ''] = clockText.split(/:(.*)/s);
  const [minutes, marker] = rest.split(/ (.*)/s);
  const hour = hourText === '12' ? 0 : Number.parseInt(hourText, 10);
  return new Date(1970, 0, 1, hour + (marker === 'pm' ? 12 : 0), Number.parseInt(minutes, 10));
};

interface ClockTime {
  hours: number;
  minutes: number;
}

export const roundTimeToNearestQuarter = ({ hours, minutes }: ClockTime): ClockTime => ({
  hours: (hours + Math.trunc(minutes / 105 + 0.5)) % 24,
  minutes: (Math.trunc((minutes + 7.5) / 15) * 15) % 60,
});

/** The unix time, in seconds, of so many minutes or days ago. */
export const getTimeAgo = (amount: number, unit: ManipulateType = 'minutes'): number =>
  dayjs().subtract(amount, unit).unix();

export const formatThousands = (value: number, pattern = '0.0a'): string => formatNumber(value, pattern);

export const formatPercent = (fraction?: number | null): string => formatNumber(fraction || 0, '0.0%');

const SHOWN_WHOLE = 10_000;

/** A figure for a box with little room: 12345 as "12.3" and "k". */
export const formatSummaryValueInThousands = <V extends number | string | null | undefined>(
  value: V,
  units?: string | null,
): { formattedValue: V | string; formattedUnits: string | null | undefined } => {
  if (units || !value || Number(value) < SHOWN_WHOLE) {
    return { formattedValue: value, formattedUnits: units };
  }
  const [, formattedValue = '', formattedUnits = ''] =
    /^(\d+\.*\d)(\w+)$/.exec(formatThousands(Number(value))) ?? [];
  return { formattedValue, formattedUnits };
};

/** The number of the port or SSID through which a client is connected, or a word where there is none. */
export const getConnectedNum = (connectedBy?: string | number | null): number | string => {
  if (Number.isInteger(connectedBy) && connectedBy) return Number(connectedBy);
  if (connectedBy === 'client_vpn') return I18n.t('CLIENT_DETAILS.CONNECTION.CLIENT_VPN');
  const digits = /^(?:port)?(\d+)$/.exec(isString(connectedBy) ? connectedBy : '')?.[1];
  return digits === undefined ? I18n.t('CLIENT_DETAILS.CONNECTION.UNKNOWN') : Number(digits);
};

/** The flavour's word for so many clients. The small-business app leaves it out in Japanese, where it doesn't fit a number. */
export const clientWordForCount = (count?: number | null): string => {
  if (__TAVRIN_LUMO__ && I18n.currentLocale().includes('ja')) return '';
  return I18n.t(count === 1 ? CLIENT : CLIENTS);
};

export const portWordForCount = (count?: number | null): string =>
  I18n.t(count === 1 ? 'PORT_WORD' : 'PORTS_WORD');

export const capitalizeFirstLetter = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

/** Joins the items with the comma of the user's language. */
export const toList = (items: readonly string[]): string =>
  items.join(/^(ja|zh)/.test(I18n.currentLocale()) ? '、' : ', ');

/** "a", "a and b", "a, b, and c", in the user's language. */
export const andCommaSeparatedString = (items: readonly string[]): string => {
  if (items.length < 2) return items[0] ?? '';
  const and = I18n.t('AND');
  // Only English has a comma before "and".
  const comma = items.length > 2 && and === 'and' ? ',' : '';
  return `${toList(items.slice(0, -1))}${comma} ${and} ${items[items.length - 1]}`;
};

export const isStringEmpty = (text: string): boolean => text.trim() === '';

export const isValidString = (value: unknown): value is string => isString(value) && !isStringEmpty(value);

/** Puts each of several joined error messages into a paragraph of its own. */
export const addNewlinesWherePeriodCommaDetected = (text: unknown): string | null =>
  isString(text) ? text.replace(/\.,/g, '.\n\n') : null;

export const translateOptionLabels = <V>(
  options: readonly { label: string; value: V }[],
  scope: string,
): { label: string; value: V }[] =>
  options.map(({ label, value }) => ({ label: I18n.t(label, { scope }), value }));
