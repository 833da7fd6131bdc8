/*
 * Checks the thresholds, the share of good time and the merging of bar segments on windows that
 * start at time 0, so that sample times read as hours into the window.
 */
import { expect, it } from 'vitest';
import { computeBarGraph, computeGoodPercent, statusForUptimePercent } from './uptime';

const HOUR = 3_600_000;
const window = (data: unknown[], hours = 10, width = 100) => ({ t0: 0, t1: hours * HOUR, data, width });

it.each([
  [0.95, 'online'],
  [0.9499, 'alerting'],
  [0.5, 'alerting'],
  [0.4999, 'offline'],
  [0, 'offline'],
  [Number.NaN, 'dormant'],
  [undefined, 'dormant'],
])('an uptime of %s is %s', (ratio, status) => {
  expect(statusForUptimePercent(ratio)).toBe(status);
});

it('counts the known time alone, and as up the time without any trouble', () => {
  // Hours 0 to 2 are unknown, 2 to 6 online, and 6 to 10 in trouble: 4 of 8 known hours.
  const data = [
    [2 * HOUR, 4],
    [6 * HOUR, 1],
    [8 * HOUR, 3],
  ];
  expect(computeGoodPercent(window(data))).toBe(0.5);
  // A sample from before the window holds from its start.
  expect(computeGoodPercent(window([[-HOUR, 4]]))).toBe(1);
  expect(computeGoodPercent(window([[0, 0]]))).toBeNaN();
  expect(computeGoodPercent(window([]))).toBeNaN();
});

it('makes a bar of the whole window, in which a short outage stays to be seen', () => {
  const month = 720;
  // Each of the 100 points covers 7.2 hours, so six minutes offline colour one whole point.
  const data = [
    [0, 4],
    [360 * HOUR, 1],
    [360.1 * HOUR, 4],
    [361 * HOUR, 4],
  ];
  const segments = computeBarGraph(window(data, month, 100));
  expect(segments.map(({ status }) => status)).toEqual([4, 1, 4]);
  expect(segments[1].xaxis.to - segments[1].xaxis.from).toBeCloseTo((month * HOUR) / 100);
  expect([segments[0].xaxis.from, segments[2].xaxis.to]).toEqual([0, month * HOUR]);
});
