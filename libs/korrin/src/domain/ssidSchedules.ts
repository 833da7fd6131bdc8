/** An SSID's weekly schedule as the cloud keeps it, as its editor shows it, and as it is written back. */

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

/** One day of the editor: on from `from` to `to` when active, else off in that time; equal times are a whole day. */
export interface ScheduleRow {
  isActive?: boolean;
  from?: string;
  to?: string;
  /** In place of the others: the times off of a day that has more of them than can be edited. */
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

const outagesOf = ({ isActive, from, to }: ScheduleRow, dayStart: number): OutageInSeconds[] => {
  const dayEnd = dayStart + SECONDS_IN_A_DAY;
  if (from === to) return isActive ? [] : [{ start: dayStart, end: dayEnd }];
  const start = clockToSeconds(dayStart, from);
  const end = to === MIDNIGHT ? dayEnd : clockToSeconds(dayStart, to);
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

/** Splits what goes on over the end of the day or week that it lies in. */
const within = (start: number, end: number, first: number, last: number): OutageInSeconds[] =>
  end < start
    ? [
        { start: first, end },
        { start, end: last },
      ]
    : [{ start, end }];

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

/** When the network is off, in the order of the week. The ranges know no whole day: they count where there is no more. */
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

/** "12:00 pm - 1:00 pm", whichever day that is. */
export const spellOutage = ({ start, end }: OutageInSeconds): string =>
  [start, end].map((time) => toClock(time % SECONDS_IN_A_DAY)).join(' - ');

/** The row that says so, if one can. */
const rowOf = (outages: OutageInSeconds[], dayStart: number): ScheduleRow => {
  const [first, second] = outages;
  if (!first) return { isActive: true, from: MIDNIGHT, to: MIDNIGHT };
  // Who is open from the evening until after midnight has set it so, and not when the network is off.
  const isOpenAtNight =
    first.start > dayStart &&
    first.end < dayStart + SECONDS_IN_A_DAY &&
    first.end - first.start > SECONDS_IN_A_DAY / 2;
  const isActive = Boolean(second) || isOpenAtNight;
  const [from, to] = isActive ? [first.end, (second ?? first).start] : [first.start, first.end];
  const row = { isActive, from: toClock(from - dayStart), to: toClock(to - dayStart) };
  return isSameContent(outagesOf(row, dayStart), outages) ? row : { outages };
};

/** The rows of the editor for a schedule, as the cloud gives it or converted. */
export const formatSSIDSchedule = (schedule?: SSIDSchedule | null): ScheduleRows => {
  if (!schedule || Object.keys(schedule).length === 0) return {};
  const outages = outagesOfSchedule(schedule);
  return Object.fromEntries(
    WEEKDAYS.map((day, index) => {
      const dayStart = index * SECONDS_IN_A_DAY;
      const dayEnd = dayStart + SECONDS_IN_A_DAY;
      const ofDay = outages
        .map(({ start, end }) => ({ start: Math.max(start, dayStart), end: Math.min(end, dayEnd) }))
        .filter(({ start, end }) => start < end);
      return [day, rowOf(ofDay, dayStart)];
    }),
  );
};

/** The editor's rows as the cloud takes them. */
export const formatScheduleToOutagesInSeconds = (rows: ScheduleRows): OutageInSeconds[] =>
  mergeOutages(
    Object.entries(rows).flatMap(([day, row]) =>
      (row.outages ?? outagesOf(row, weekdayOf(day) * SECONDS_IN_A_DAY)).map(removeMaxTime),
    ),
  );
