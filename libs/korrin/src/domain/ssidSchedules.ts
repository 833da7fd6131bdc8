/** Converts an SSID's weekly schedule from the cloud's form to that of the editor, and back. */

import { SECONDS_IN_A_DAY, SECONDS_IN_A_WEEK, SECONDS_IN_AN_HOUR } from './constants';
import { convert24HourTo12Hour } from './formatters';
import { isSameContent } from './sameContent';

/** A time during which the SSID is off, in seconds from the start of Sunday. */
export interface OutageInSeconds {
  start: number;
  end: number;
}

/** A time during which the SSID is off, by weekday and clock. */
export interface OutageRange {
  startDay?: string;
  startTime: string;
  endDay?: string;
  endTime: string;
}

export interface SSIDSchedule {
  enabled?: boolean;
  ranges?: OutageRange[];
  rangesInSeconds?: OutageInSeconds[];
}

export const WEEKDAYS = [
  'sunday',
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
  'saturday',
] as const;
export type Weekday = (typeof WEEKDAYS)[number];

/**
 * One day in the editor. If `isActive`, the SSID is on from `from` to `to`, otherwise it's off in that time. Equal times mean the
 * whole day. If `to` is earlier than `from`, it's a time of the next morning.
 */
export interface ScheduleRow {
  isActive?: boolean;
  from?: string;
  to?: string;
  /** Replaces the other fields on a day that has more off times than the editor can show. */
  outages?: OutageInSeconds[];
}
export type ScheduleRows = Partial<Record<Weekday, ScheduleRow>>;

const MIDNIGHT = '12:00 am';

const dayNames: readonly (string | undefined)[] = WEEKDAYS;
const weekdayOf = (day: string | undefined): number => dayNames.indexOf(day);

/** A range that lacks a time begins or ends at midnight. */
const toClockText = (time: string | null | undefined): string =>
  time ? convert24HourTo12Hour(time) : MIDNIGHT;

/** The stored schedule with lower-case days and 12-hour times. */
export function convertSSIDSchedule(schedule: SSIDSchedule): Required<SSIDSchedule>;
export function convertSSIDSchedule(schedule?: SSIDSchedule | null): Required<SSIDSchedule> | undefined;
export function convertSSIDSchedule(schedule?: SSIDSchedule | null): Required<SSIDSchedule> | undefined {
  if (!schedule) return undefined;
  const { enabled, ranges, rangesInSeconds } = schedule;
  return {
    enabled: enabled ?? false,
    rangesInSeconds: rangesInSeconds ?? [],
    ranges: (ranges ?? []).map(({ startDay, startTime, endDay, endTime }) => ({
      startDay: startDay?.toLowerCase(),
      startTime: toClockText(startTime),
      endDay: endDay?.toLowerCase(),
      endTime: toClockText(endTime),
    })),
  };
}

/** Reads "5:15 pm", and "17:15" as well. */
const clockToSeconds = (dayStart: number, clock?: string): number => {
  const [, hour, minutes, marker] = /^(\d+):(\d+)(?: (am|pm))?$/.exec(clock || MIDNIGHT) ?? [];
  const hours = marker ? (Number(hour) % 12) + (marker === 'pm' ? 12 : 0) : Number(hour);
  return dayStart + hours * SECONDS_IN_AN_HOUR + Number(minutes) * 60;
};

/** Returns when the SSID is off on a day. `night` is the time after the following midnight during which it's still on. */
const hoursOf = (row: ScheduleRow, dayStart: number): { off: OutageInSeconds[]; night?: OutageInSeconds } => {
  const { isActive, from, to, outages } = row;
  if (outages) return { off: outages };
  const dayEnd = dayStart + SECONDS_IN_A_DAY;
  if (from === to) return { off: isActive ? [] : [{ start: dayStart, end: dayEnd }] };
  const start = clockToSeconds(dayStart, from);
  const clock = to === MIDNIGHT ? dayEnd : clockToSeconds(dayStart, to);
  const end = clock < start ? clock + SECONDS_IN_A_DAY : clock;
  if (!isActive) return { off: [{ start, end }] };
  const before = { start: dayStart, end: start };
  if (end < dayEnd) return { off: [before, { start: end, end: dayEnd }] };
  return { off: [before], night: end > dayEnd ? { start: dayEnd, end } : undefined };
};

/** The cloud accepts no time that ends exactly at the end of the week. */
const removeMaxTime = ({ start, end }: OutageInSeconds): OutageInSeconds => ({
  start,
  end: end === SECONDS_IN_A_WEEK ? SECONDS_IN_A_WEEK - 1 : end,
});

const isOutagesOverlap = (one: OutageInSeconds, next: OutageInSeconds): boolean =>
  one.end >= next.start && one.start <= next.end;

const mergeOutages = (outages: OutageInSeconds[]): OutageInSeconds[] => {
  const merged: OutageInSeconds[] = [];
  for (const outage of outages.sort((a, b) => a.start - b.start || a.end - b.end)) {
    const last = merged.at(-1);
    if (last && isOutagesOverlap(last, outage)) {
      merged[merged.length - 1] = { start: last.start, end: Math.max(last.end, outage.end) };
    } else {
      merged.push(outage);
    }
  }
  return merged;
};

/** Splits a time in two if it continues past the end of its day or week. */
const within = (start: number, end: number, first: number, last: number): OutageInSeconds[] =>
  end < start
    ? [
        { start: first, end },
        { start, end: last },
      ]
    : [{ start, end }];

/** The time after Saturday's midnight belongs to the start of the week. */
const inWeek = ({ start, end }: OutageInSeconds): OutageInSeconds[] =>
  end > SECONDS_IN_A_WEEK
    ? within(start % SECONDS_IN_A_WEEK, end % SECONDS_IN_A_WEEK, 0, SECONDS_IN_A_WEEK)
    : [{ start, end }];

const without = (outages: OutageInSeconds[], night: OutageInSeconds): OutageInSeconds[] =>
  outages.flatMap((outage) =>
    outage.end <= night.start || outage.start >= night.end
      ? [outage]
      : [
          { start: outage.start, end: night.start },
          { start: night.end, end: outage.end },
        ].filter(({ start, end }) => start < end),
  );

const outagesOfRange = ({ startDay, startTime, endDay, endTime }: OutageRange): OutageInSeconds[] => {
  const dayStart = weekdayOf(startDay?.toLowerCase()) * SECONDS_IN_A_DAY;
  if (dayStart < 0) return [];
  const start = clockToSeconds(dayStart, startTime);
  if (endDay === undefined) return [{ start, end: SECONDS_IN_A_WEEK }];
  const end = clockToSeconds(weekdayOf(endDay.toLowerCase()) * SECONDS_IN_A_DAY, endTime);
  return startDay === endDay
    ? within(start, end, dayStart, dayStart + SECONDS_IN_A_DAY)
    : within(start, end, 0, SECONDS_IN_A_WEEK);
};

/**
 * Returns when the SSID is off, in order. In ranges by weekday, midnight may be the start or the end of the day, so ranges in
 * seconds are preferred.
 */
const outagesOfSchedule = ({ ranges = [], rangesInSeconds = [] }: SSIDSchedule): OutageInSeconds[] => {
  const outages =
    rangesInSeconds.length > 0
      ? rangesInSeconds.flatMap(({ start, end }) => within(start, end, 0, SECONDS_IN_A_WEEK))
      : ranges.flatMap(outagesOfRange);
  return mergeOutages(
    outages
      .filter(({ start, end }) => start < end)
      .map(({ start, end }) => ({ start, end: end === SECONDS_IN_A_WEEK - 1 ? SECONDS_IN_A_WEEK : end })),
  );
};

const toClock = (seconds: number): string =>
  convert24HourTo12Hour(
    `${Math.floor(seconds / SECONDS_IN_AN_HOUR)}:${Math.floor((seconds % SECONDS_IN_AN_HOUR) / 60)}`,
  );

/** Returns "12:00 pm - 1:00 pm", without the day. */
export const spellOutage = ({ start, end }: OutageInSeconds): string =>
  [start, end].map((time) => toClock(time % SECONDS_IN_A_DAY)).join(' - ');

/** Converts the editor's rows to the off times that the cloud expects. */
export const formatScheduleToOutagesInSeconds = (rows: ScheduleRows): OutageInSeconds[] => {
  const hours = Object.entries(rows).map(([day, row]) => hoursOf(row, weekdayOf(day) * SECONDS_IN_A_DAY));
  const off = mergeOutages(hours.flatMap((day) => day.off.flatMap(inWeek)).map(removeMaxTime));
  return hours.flatMap(({ night }) => (night ? inWeek(night) : [])).reduce(without, off);
};

/** Returns the editor's row for a day with these off times. If a row can't express them, it contains them unchanged. */
const rowOf = (outages: OutageInSeconds[], dayStart: number): ScheduleRow => {
  const [first, second] = outages;
  if (!first) return { isActive: true, from: MIDNIGHT, to: MIDNIGHT };
  const [from, to] = second ? [first.end, second.start] : [first.start, first.end];
  const row = { isActive: Boolean(second), from: toClock(from - dayStart), to: toClock(to - dayStart) };
  return isSameContent(hoursOf(row, dayStart).off, outages) ? row : { outages };
};

/** If an SSID is on after midnight and then off for at least this long, the hours after midnight belong to the evening before. */
const LONG_BREAK = 6 * SECONDS_IN_AN_HOUR;

/**
 * Returns the rows of a week in which the hours after midnight belong to the evening before, as in the opening hours of a bar.
 */
const nightRowsOf = (days: OutageInSeconds[][]): ScheduleRow[] => {
  const nights = days.map(([first], day) => {
    const [before, another] = days.at(day - 1) ?? [];
    if (!first || !before || another) return undefined;
    const end = first.start % SECONDS_IN_A_DAY;
    const opening = before.end % SECONDS_IN_A_DAY;
    return end > 0 && end < opening && first.end - first.start >= LONG_BREAK ? end : undefined;
  });
  return days.map(([first, ...others], day) => {
    const dayStart = day * SECONDS_IN_A_DAY;
    const outages = first ? [nights[day] ? { ...first, start: dayStart } : first, ...others] : [];
    const night = nights[(day + 1) % days.length];
    return night
      ? { isActive: true, from: toClock(first.end - dayStart), to: toClock(night) }
      : rowOf(outages, dayStart);
  });
};

const weekOf = (rows: ScheduleRow[]): ScheduleRows =>
  Object.fromEntries(WEEKDAYS.map((day, index) => [day, rows[index]]));

/** Returns the editor's rows for a schedule, which is either the cloud's or the result of `convertSSIDSchedule`. */
export const formatSSIDSchedule = (schedule?: SSIDSchedule | null): ScheduleRows => {
  if (!schedule || Object.keys(schedule).length === 0) return {};
  const outages = outagesOfSchedule(schedule);
  const days = WEEKDAYS.map((_, index) => {
    const dayStart = index * SECONDS_IN_A_DAY;
    const dayEnd = dayStart + SECONDS_IN_A_DAY;
    return outages
      .map(({ start, end }) => ({ start: Math.max(start, dayStart), end: Math.min(end, dayEnd) }))
      .filter(({ start, end }) => start < end);
  });
  const plain = weekOf(days.map((ofDay, index) => rowOf(ofDay, index * SECONDS_IN_A_DAY)));
  const withNights = weekOf(nightRowsOf(days));
  const hasSameHours = isSameContent(
    formatScheduleToOutagesInSeconds(withNights),
    formatScheduleToOutagesInSeconds(plain),
  );
  return hasSameHours ? withNights : plain;
};
