import { UPTIME_COLOR_STATUSES } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { isNumber } from '@korrin/domain/guards';

/** From 0 to 4: no data, offline, alerting, a device offline, online. It indexes `UPTIME_COLOR_STATUSES`. */
type UptimeStatus = number;
const NO_DATA = 0;
const ONLINE = 4;

/** The site's health over a window of time. All times are in milliseconds. */
export interface HealthWindow {
  t0: number;
  t1: number;
  /** Pairs of a time and the status from then on. */
  data: readonly unknown[];
}

export interface UptimeSegment {
  xaxis: { from: number; to: number };
  status: UptimeStatus;
}

const isSample = (entry: unknown): entry is [time: number, status: UptimeStatus] =>
  Array.isArray(entry) && isNumber(entry[0]) && UPTIME_COLOR_STATUSES[entry[1]] !== undefined;

/** Returns the periods between the samples, each with its status. Before the first sample, the status is unknown. */
const stretchesOf = ({ t0, t1, data }: HealthWindow) => {
  const samples = data.filter(isSample).sort(([a], [b]) => a - b);
  const starts = [
    { from: t0, status: NO_DATA },
    ...samples.map(([time, status]) => ({ from: Math.min(Math.max(time, t0), t1), status })),
  ];
  return starts
    .map((start, index) => ({ ...start, to: starts[index + 1]?.from ?? t1 }))
    .filter(({ from, to }) => to > from);
};

/** Returns the share of the known time in which the whole site was online; NaN if nothing is known. */
export const computeGoodPercent = (window: HealthWindow): number => {
  let known = 0;
  let up = 0;
  for (const { from, to, status } of stretchesOf(window)) {
    if (status > NO_DATA) known += to - from;
    if (status === ONLINE) up += to - from;
  }
  return up / known;
};

const worseOf = (a: UptimeStatus, b: UptimeStatus): UptimeStatus => (a && b ? Math.min(a, b) : a || b);

/** Returns the segments of the bar. Each point of the bar shows the worst status of its time. */
export const computeBarGraph = ({ width, ...window }: HealthWindow & { width: number }): UptimeSegment[] => {
  const { t0, t1 } = window;
  const stretches = stretchesOf(window);
  const points = Math.max(1, Math.floor(width));
  const segments: UptimeSegment[] = [];
  let first = 0;
  for (let point = 0; point < points && stretches.length > 0; point += 1) {
    const from = t0 + ((t1 - t0) * point) / points;
    const to = t0 + ((t1 - t0) * (point + 1)) / points;
    while (first < stretches.length - 1 && stretches[first].to <= from) first += 1;
    let { status } = stretches[first];
    for (let next = first + 1; next < stretches.length && stretches[next].from < to; next += 1) {
      status = worseOf(status, stretches[next].status);
    }
    const last = segments.at(-1);
    if (last?.status === status) last.xaxis.to = to;
    else segments.push({ xaxis: { from, to }, status });
  }
  return segments;
};

export const statusForUptimePercent = (ratio?: number): GeneralStatus => {
  if (!isNumber(ratio)) return GeneralStatus.dormant;
  if (ratio >= 0.95) return GeneralStatus.good;
  return ratio >= 0.5 ? GeneralStatus.alerting : GeneralStatus.bad;
};
