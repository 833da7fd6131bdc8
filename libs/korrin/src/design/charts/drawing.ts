/** The geometry of charts: places, ticks and paths. Draws nothing by itself. */

import {
  MS_IN_A_MIN,
  SECONDS_IN_A_DAY,
  SECONDS_IN_A_MINUTE,
  SECONDS_IN_AN_HOUR,
} from '@korrin/domain/constants';

export type Range = readonly [from: number, to: number];

/** A point of a line; one without a height interrupts it. */
export interface Point {
  x: number;
  y: number | null;
}

/** Places the values of a domain evenly on a stretch of the drawing. */
export const makeScale =
  ([from, to]: Range, [start, end]: Range) =>
  (value: number): number =>
    to === from ? (start + end) / 2 : start + ((value - from) / (to - from)) * (end - start);

/** The least and the greatest of the values, or nothing without any. */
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

/** Fractions such as 0.3 / 0.1 miss their whole number by a little. */
const ROUNDING = 1e-9;

const multiplesWithin = ([from, to]: Range, step: number): number[] => {
  const first = Math.ceil(from / step - ROUNDING);
  const last = Math.floor(to / step + ROUNDING);
  return Array.from({ length: Math.max(last - first + 1, 0) }, (_, index) =>
    Number(((first + index) * step).toPrecision(14)),
  );
};

/** Round values of a domain, at most one more than `count`. */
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
/** Numbers below are no times of our days; above the second one, they count milliseconds. */
const LEAST_SECONDS = 1e8;
const LEAST_MILLISECONDS = 1e11;

/** What a clock on the wall shows, as if it stood in Greenwich; and the first moment at which it shows that. */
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

/** Full hours or days of a stretch of time, at most one more than `count`. Takes seconds and milliseconds. */
export const timeTicks = (domain: Range, count = 5): number[] => {
  const second = domain[1] > LEAST_MILLISECONDS ? 1000 : 1;
  const [from, to] = domain.map((time) => (time / second) * 1000);
  if (!(to > from)) return [domain[0]];
  // Midnight stays midnight where the clocks change in between.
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

/** A value between two gaps is a line that ends where it begins, of which the round ends are left. */
const polyline = ([first, ...others]: { x: number; y: number }[]): string =>
  `M${[first, ...(others.length > 0 ? others : [first])].map(({ x, y }) => at(x, y)).join('L')}`;

export const linePath = (points: readonly Point[]): string => runsOf(points).map(polyline).join('');

/** What lies between the line and its base. */
export const areaPath = (points: readonly Point[], base: number): string =>
  runsOf(points)
    .map((run) => `${polyline(run)}L${at(run[run.length - 1].x, base)}L${at(run[0].x, base)}Z`)
    .join('');

interface Ring {
  /** Of the drawing's square: the centre lies at this distance from both edges. */
  center: number;
  radius: number;
  /** 0 draws a pie. */
  innerRadius: number;
}

/** The slices of a ring, clockwise from the top, as large as their values. */
export const ringPaths = (values: readonly number[], { center, radius, innerRadius }: Ring): string[] => {
  const sizes = values.map((value) => Math.max(value || 0, 0));
  const total = sizes.reduce((sum, size) => sum + size, 0);
  const place = (distance: number, turn: number) => {
    const angle = 2 * Math.PI * turn;
    return at(center + distance * Math.sin(angle), center - distance * Math.cos(angle));
  };
  // In two halves, since an arc that ends where it begins is not drawn.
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

/** The pieces of a bar made of fractions of its width; each can be seen, however small. */
export const barPieces = (fractions: readonly number[], width: number): { x: number; width: number }[] => {
  let x = 0;
  return fractions.map((fraction) => {
    const piece = { x, width: Math.max(Math.round(width * (fraction || 0)), 1) };
    x += piece.width;
    return piece;
  });
};
