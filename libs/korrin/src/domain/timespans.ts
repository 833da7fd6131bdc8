export const MS_IN_A_SECOND = 1000;
export const SECONDS_IN_A_DAY = 86_400;
export const DAYS_IN_A_YEAR = 365;

// In seconds
export const tenMinutes = 600;
export const oneHour = 3600;
export const twoHours = 7200;
export const twentyFourHours = 86_400;
export const sevenDays = 604_800;
export const oneMonth = 2_592_000;

/** A span that pickers offer; `label` is a translation key, and no value stands for a range that the user picks. */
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
