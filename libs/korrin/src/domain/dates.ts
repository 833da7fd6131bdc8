import { I18n } from '@korrin/i18n/translator';
import { MS_IN_A_SECOND, SECONDS_IN_A_DAY, SECONDS_IN_A_MINUTE, SECONDS_IN_AN_HOUR } from './constants';
import { dayjs, readCaseTime } from './dateLibrary';
import { formatDate } from './formatters';
import { isNumber } from './guards';
import { DAYS_IN_A_YEAR, WEEK } from './timespans';

export interface TimeWindow {
  t0: number;
  t1: number;
}

/** A window of time that ends now, in seconds or milliseconds. */
export const calculateTimespan = (span: number, { ms }: { ms?: boolean } = {}): TimeWindow => {
  const t1 = Date.now();
  const t0 = t1 - span * MS_IN_A_SECOND;
  return ms ? { t0, t1 } : { t0: t0 / MS_IN_A_SECOND, t1: t1 / MS_IN_A_SECOND };
};

/** The cloud counts visitors ("presence") by UTC days. Returns the start of the UTC day with the same date as the local day. */
export const convertToUTCStartOfDay = (date: Date | number): number => {
  const local = new Date(date);
  return Date.UTC(local.getFullYear(), local.getMonth(), local.getDate()) / MS_IN_A_SECOND;
};

export const convertToUTCEndOfDay = (date: Date | number): number =>
  convertToUTCStartOfDay(date) + SECONDS_IN_A_DAY - 1;

/** A window of whole days that ends where today begins. */
export const calculateTimespanForPresence = (span: number): TimeWindow => {
  const t1 = convertToUTCStartOfDay(Date.now());
  return { t0: t1 - span, t1 };
};

const yesterday = () => dayjs().subtract(1, 'day');

export const getStartOfYesterdayAsDate = (): Date => yesterday().startOf('day').toDate();
export const getEndOfYesterdayAsDate = (): Date => yesterday().endOf('day').toDate();
export const getOneYearAgoAsDate = (): Date => dayjs().subtract(1, 'year').toDate();

// A range includes its first and its last second, so the two dates are one second less apart than `span`.
export const addTimespanToDate = (date: Date, span: number): Date =>
  new Date(date.getTime() + (span - 1) * MS_IN_A_SECOND);
export const subtractTimespanFromDate = (date: Date, span: number): Date =>
  new Date(date.getTime() - (span - 1) * MS_IN_A_SECOND);

export const isMoreThanOneWeek = (instant: number): boolean =>
  (Date.now() - instant) / MS_IN_A_SECOND > WEEK.value;

export const fromIsoToUnixTimestamp = (text: string): number => dayjs(text).unix();

export const fromSupportCaseTsToDate = (text?: string | null): Date =>
  text ? readCaseTime(text) : new Date();

const SECONDS_IN_A_MONTH = 30 * SECONDS_IN_A_DAY;
const SECONDS_IN_A_YEAR = DAYS_IN_A_YEAR * SECONDS_IN_A_DAY;

const clockOffset = (date: Date): number => date.getTimezoneOffset() * SECONDS_IN_A_MINUTE;

const INTL_UNITS = {
  SECOND: 'second',
  MINUTE: 'minute',
  HOUR: 'hour',
  DAY: 'day',
  MONTH: 'month',
  YEAR: 'year',
} as const;
type ClockUnit = keyof typeof INTL_UNITS;

const distance = (one: Date, other: Date): [count: number, unit: ClockUnit] => {
  const [earlier, later] = one < other ? [one, other] : [other, one];
  const seconds = (later.getTime() - earlier.getTime()) / MS_IN_A_SECOND;
  if (seconds < SECONDS_IN_A_MINUTE) return [seconds, 'SECOND'];
  if (seconds < SECONDS_IN_AN_HOUR) return [seconds / SECONDS_IN_A_MINUTE, 'MINUTE'];
  if (seconds < SECONDS_IN_A_DAY) return [seconds / SECONDS_IN_AN_HOUR, 'HOUR'];
  // Count days by the local clock. Otherwise a change to summer time, whose day has only 23 hours, would make the count too low.
  const onTheClock = seconds - (clockOffset(later) - clockOffset(earlier));
  if (onTheClock < SECONDS_IN_A_MONTH) return [onTheClock / SECONDS_IN_A_DAY, 'DAY'];
  const months = Math.round(onTheClock / SECONDS_IN_A_MONTH);
  if (onTheClock < SECONDS_IN_A_YEAR && months < 12) return [months, 'MONTH'];
  return [Math.max(onTheClock / SECONDS_IN_A_YEAR, 1), 'YEAR'];
};

/** How far away an instant is, as short as "5m". */
export const shorthandTimeFromNow = (instant?: Date | number | null): string | undefined => {
  if (instant === undefined || instant === null) return undefined;
  const [count, unit] = distance(new Date(instant), new Date());
  return `${Math.round(count)}${I18n.t(unit, { scope: 'TIMEUNITS_SHORTHAND' })}`;
};

/** Returns "2 hours ago", and "an hour ago" instead of "1 hour ago". */
export const timeFromNow = (instant: string | number): string => {
  const date = dayjs(instant);
  return date.isValid() ? date.fromNow() : '';
};

/** Like `timeFromNow`, but with "1 hour ago" instead of "an hour ago". */
export const strictTimeFromNow = (instant: string | number): string => {
  const date = dayjs(instant);
  // The JavaScript engine of some phones has no `RelativeTimeFormat`.
  if (!date.isValid() || !Intl.RelativeTimeFormat) return timeFromNow(instant);
  const now = new Date();
  const [count, unit] = distance(date.toDate(), now);
  const direction = date.toDate() > now ? 1 : -1;
  return new Intl.RelativeTimeFormat(dayjs.locale()).format(direction * Math.round(count), INTL_UNITS[unit]);
};

export const makeTimeString = (instant: unknown, zone?: string | null, pattern = 'LT'): string =>
  isNumber(instant) && zone ? formatDate(instant, pattern, { milliseconds: true, tz: zone }) : '';

export const makeDateTimeString = (instant: unknown, zone?: string | null): string =>
  makeTimeString(instant, zone, I18n.t('DATE_FORMATS.ABBR_MONTH_DAY_YEAR_LT'));
