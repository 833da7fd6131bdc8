/** The geometry of charts: places, ticks and paths. Draws nothing by itself. */

import {
  MS_IN_A_MIN,
  SECONDS_IN_A_DAY,
  SECONDS_IN_A_MINUTE,
  SECONDS_IN_AN_HOUR,
} from '@korrin/domain/constants';

export type Range = readonly [from: number, to: number];

/** A point of a line. Without a `y`, the line has a gap there. */
export interface Point {
  x: number;
  y: number | null;
}

/** Returns a function that converts a value of the first range to the same place in the second one. */
export const makeScale =
  ([from, to]: Range, [start, end]: Range) =>
  (value: number): number =>
    to === from ? (start + end) / 2 : start + ((value - from) / (to - from)) * (end - start);

/** Returns the least and the greatest value; `undefined` if there are none. */
export const extentOf = (values: Iterable<number | null>): Range | undefined => {
  let least = Number.POSITIVE_INFINITY;
  let greatest = Number.NEGATIVE_INFINITY;
  for (const value of values) {
    if (value === null) continue;
    if (value < least) least = value;
    if (value > greatest) greatest = value;
  }
  return least <= greatest ? [least, greatest] : undefined;
};

/** Allows for rounding errors: 0.3 / 0.1 is a little less than 3. */
const ROUNDING = 1e-9;

const multiplesWithin = ([from, to]: Range, step: number): number[] => {
  const first = Math.ceil(from / step - ROUNDING);
  const last = Math.floor(to / step + ROUNDING);
  return Array.from({ length: Math.max(last - first + 1, 0) }, (_, index) =>
    Number(((first + index) * step).toPrecision(14)),
  );
};

/** Returns at most `count` + 1 round numbers within the range. If the range has no length, returns its only value. */
export const roundTicks = (domain: Range, count = 5): number[] => {
  const span = domain[1] - domain[0];
  if (!(span > 0)) return [domain[0]];
  const power = 10 ** Math.floor(Math.log10(span / count));
  const factor = [1, 2, 5].find((candidate) => candidate * power >= span / count) ?? 10;
  return multiplesWithin(domain, factor * power);
};

const timeSteps = [
  ...[1, 5, 10, 15, 30].map((minutes) => minutes * SECONDS_IN_A_MINUTE),
  ...[1, 2, 3, 4, 6, 12].map((hours) => hours * SECONDS_IN_AN_HOUR),
  ...[1, 2, 3, 7, 14, 30, 90, 180, 365].map((days) => days * SECONDS_IN_A_DAY),
];
/** Numbers below the first limit can't be current times. Numbers above the second are in milliseconds, not in seconds. */
const LEAST_SECONDS = 1e8;
const LEAST_MILLISECONDS = 1e11;

/** Converts a time to what the local clock shows, as if that were UTC. `byClock` converts it back. */
const onClock = (time: number): number => time - new Date(time).getTimezoneOffset() * MS_IN_A_MIN;
const byClock = (shown: number): number => {
  const clock = new Date(shown);
  return new Date(
    clock.getUTCFullYear(),
    clock.getUTCMonth(),
    clock.getUTCDate(),
    clock.getUTCHours(),
    clock.getUTCMinutes(),
  ).getTime();
};

/**
 * Returns at most `count` + 1 full minutes, hours or days within the range, which is in seconds or milliseconds. If the range is
 * too short or too long for that, or doesn't contain times, returns round numbers.
 */
export const timeTicks = (domain: Range, count = 5): number[] => {
  const second = domain[1] > LEAST_MILLISECONDS ? 1000 : 1;
  const [from, to] = domain.map((time) => (time / second) * 1000);
  if (!(to > from)) return [domain[0]];
  // Calculated in local time, so that midnight stays midnight when daylight saving time begins or ends.
  const clock: Range = [onClock(from), onClock(to)];
  const span = (clock[1] - clock[0]) / 1000;
  const step = timeSteps.find((candidate) => candidate >= span / count);
  if (!step || span < SECONDS_IN_A_MINUTE || domain[0] < LEAST_SECONDS) return roundTicks(domain, count);
  const ticks = multiplesWithin(clock, step * 1000).map(byClock);
  return [...new Set(ticks)]
    .filter((tick) => tick >= from && tick <= to)
    .map((tick) => (tick / 1000) * second);
};

const at = (x: number, y: number): string => `${Number(x.toFixed(2))},${Number(y.toFixed(2))}`;

const runsOf = (points: readonly Point[]): { x: number; y: number }[][] => {
  const runs: { x: number; y: number }[][] = [[]];
  for (const { x, y } of points) {
    if (y === null) runs.push([]);
    else runs[runs.length - 1].push({ x, y });
  }
  return runs.filter(({ length }) => length > 0);
};

/** A single value between two gaps becomes a line without length, which shows as a dot because of its round ends. */
const polyline = ([first, ...others]: { x: number; y: number }[]): string =>
  `M${[first, ...(others.length > 0 ? others : [first])].map(({ x, y }) => at(x, y)).join('L')}`;

export const linePath = (points: readonly Point[]): string => runsOf(points).map(polyline).join('');

/** Returns the path of the area between the line and its base. */
export const areaPath = (points: readonly Point[], base: number): string =>
  runsOf(points)
    .map((run) => `${polyline(run)}L${at(run[run.length - 1].x, base)}L${at(run[0].x, base)}Z`)
    .join('');

interface Ring {
  /** The x and y of the ring's centre. */
  center: number;
  radius: number;
  /** 0 draws a pie. */
  innerRadius: number;
}

/** Returns a path for each slice of a ring, clockwise from the top, with sizes in proportion to the values. */
export const ringPaths = (values: readonly number[], { center, radius, innerRadius }: Ring): string[] => {
  const sizes = values.map((value) => Math.max(value || 0, 0));
  const total = sizes.reduce((sum, size) => sum + size, 0);
  const place = (distance: number, turn: number) => {
    const angle = 2 * Math.PI * turn;
    return at(center + distance * Math.sin(angle), center - distance * Math.cos(angle));
  };
  // Drawn in two halves, since SVG doesn't draw an arc that ends where it begins.
  const arc = (distance: number, from: number, to: number) =>
    [(from + to) / 2, to]
      .map((turn) => `A${distance},${distance} 0 0 ${to > from ? 1 : 0} ${place(distance, turn)}`)
      .join('');

  let end = 0;
  return sizes.map((size) => {
    if (size === 0) return '';
    const start = end;
    end += size / total;
    const outer = `M${place(radius, start)}${arc(radius, start, end)}`;
    return `${outer}L${place(innerRadius, end)}${arc(innerRadius, end, start)}Z`;
  });
};

/** Returns the pieces of a bar. Each is at least one pixel wide, so that it can be seen. */
export const barPieces = (fractions: readonly number[], width: number): { x: number; width: number }[] => {
  let x = 0;
  return fractions.map((fraction) => {
    const piece = { x, width: Math.max(Math.round(width * (fraction || 0)), 1) };
    x += piece.width;
    return piece;
  });
};
