import { MS_IN_A_SECOND, SECONDS_IN_A_DAY, SECONDS_IN_A_WEEK, SECONDS_IN_AN_HOUR } from './constants';

export const DAYS_IN_A_YEAR = 365;

// In seconds
export const tenMinutes = 600;
export const oneHour = SECONDS_IN_AN_HOUR;
export const twoHours = 7200;
export const twentyFourHours = SECONDS_IN_A_DAY;
export const sevenDays = SECONDS_IN_A_WEEK;
export const oneMonth = 2_592_000;

/** A timespan that pickers offer. `label` is a translation key, and `value` is null for a range that the user picks. */
export interface Timespan {
  label: string;
  value: number | null;
}

export const TWO_HOURS = { label: 'TIMESPANS.TWO_HOURS', value: twoHours } as const;
export const DAY = { label: 'TIMESPANS.DAY', value: twentyFourHours } as const;
export const WEEK = { label: 'TIMESPANS.WEEK', value: sevenDays } as const;
export const MONTH = { label: 'TIMESPANS.MONTH', value: oneMonth } as const;
export const CUSTOM = { label: 'TIMESPANS.CUSTOM', value: null } as const;

export const defaultTimespans = { TWO_HOURS, DAY, WEEK, MONTH } as const;
export const defaultTimespansWithCustom = { ...defaultTimespans, CUSTOM } as const;

export const calculateOneMonthAgoInSeconds = (): number => Date.now() / MS_IN_A_SECOND - oneMonth;
