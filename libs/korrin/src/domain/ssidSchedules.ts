/** An SSID's weekly schedule as the cloud keeps it, as its editor shows it, and as it is written back. */

import { SECONDS_IN_A_DAY, SECONDS_IN_A_WEEK, SECONDS_IN_AN_HOUR } from './constants';
import { convert24HourTo12Hour } from './formatters';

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

/** One day of the editor: on from `from` to `to` when active, else off in that time; equal times are a whole day. */
export interface ScheduleRow {
  isActive?: boolean;
  from?: string;
  to?: string;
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

/** The days that a range touches. */
const daysBetween = (startDay: string | undefined, endDay: string | undefined): (string | undefined)[] => {
  if (startDay === endDay) return [startDay];
  if (startDay === undefined) return [];
  const start = weekdayOf(startDay);
  if (endDay === undefined) return WEEKDAYS.slice(start);
  const between = WEEKDAYS.filter((_, day) => day > start && day < weekdayOf(endDay));
  return [startDay, endDay, ...between];
};

/** A range that goes on into the next week is two: what it leaves of this week's end, and of its beginning. */
const splitAtWeekEnd = (ranges: readonly OutageRange[]): OutageRange[] => {
  const goesOn = ({ startDay, endDay }: OutageRange) =>
    endDay !== undefined && weekdayOf(endDay) < weekdayOf(startDay);
  return [
    // A day's first outage stands first.
    ...ranges.filter(goesOn).map((range) => ({ ...range, startDay: WEEKDAYS[0], startTime: MIDNIGHT })),
    ...ranges.map((range) => (goesOn(range) ? { ...range, endDay: undefined, endTime: MIDNIGHT } : range)),
  ];
};

type Piece = [from: string, to: string];

const rowOf = (pieces: Piece[] = []): ScheduleRow => {
  const [first, second, third] = pieces;
  if (third) return {};
  if (second) return { isActive: true, from: first[1], to: second[0] };
  if (first) return { isActive: false, from: first[0], to: first[1] };
  return { isActive: true, from: MIDNIGHT, to: MIDNIGHT };
};

/** The rows of the editor for a converted schedule. */
export const formatSSIDSchedule = (schedule?: SSIDSchedule | null): ScheduleRows => {
  if (!schedule || Object.keys(schedule).length === 0) return {};
  const pieces = new Map<string | undefined, Piece[]>();
  const add = (day: string | undefined, from: string, to: string) =>
    pieces.set(day, [...(pieces.get(day) ?? []), [from, to]]);

  for (const { startDay, startTime, endDay, endTime } of splitAtWeekEnd(schedule.ranges ?? [])) {
    if (startDay === endDay && startTime === endTime) continue;
    const days = daysBetween(startDay, endDay);
    for (const day of days) {
      if (days.length === 1) add(day, startTime, endTime);
      else if (day === startDay) add(day, startTime, MIDNIGHT);
      else if (day !== endDay) add(day, MIDNIGHT, MIDNIGHT);
      else if (endTime !== MIDNIGHT) add(day, MIDNIGHT, endTime);
    }
  }
  return Object.fromEntries(WEEKDAYS.map((day) => [day, rowOf(pieces.get(day))]));
};

const dayTimeToSeconds = (dayStart: number, clockText = MIDNIGHT): number => {
  const [, hour, minutes, marker] = /^(\d+):(\d+) (am|pm)$/.exec(clockText) ?? [];
  const hours = (Number(hour) % 12) + (marker === 'pm' ? 12 : 0);
  return dayStart + hours * SECONDS_IN_AN_HOUR + Number(minutes) * 60;
};

const outagesOf = ({ isActive, from, to }: ScheduleRow, dayStart: number): OutageInSeconds[] => {
  const dayEnd = dayStart + SECONDS_IN_A_DAY;
  if (from === to) return isActive ? [] : [{ start: dayStart, end: dayEnd }];
  const start = dayTimeToSeconds(dayStart, from);
  const end = to === MIDNIGHT ? dayEnd : dayTimeToSeconds(dayStart, to);
  // On from the evening to the morning is off in between, and the other way round.
  if (end < start) return outagesOf({ isActive: !isActive, from: to, to: from }, dayStart);
  if (!isActive) return [{ start, end }];
  const before = { start: dayStart, end: start };
  return to === MIDNIGHT ? [before] : [before, { start: end, end: dayEnd }];
};

/** The cloud takes no end at the very end of the week. */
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

/** The editor's rows as the cloud takes them. */
export const formatScheduleToOutagesInSeconds = (rows: ScheduleRows): OutageInSeconds[] =>
  mergeOutages(
    Object.entries(rows).flatMap(([day, row]) =>
      outagesOf(row, weekdayOf(day) * SECONDS_IN_A_DAY).map(removeMaxTime),
    ),
  );
