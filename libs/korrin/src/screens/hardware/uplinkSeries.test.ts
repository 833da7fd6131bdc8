/*
 * Checks the window, the unit conversion and the empty result of `formatUplinkData`.
 */
import { expect, it } from 'vitest';
import { formatUplinkData } from './uplinkSeries';

it('draws the latest minute of an uplink, and nothing where there is none', () => {
  // Sample 0 holds the peak of 999, but the last 60 of 100 samples start at 40, so `max` comes
  // from sample 99.
  const samples = Array.from({ length: 100 }, (_, i) => [i, { in: i === 0 ? 999 : i, out: 1 }]);
  const { download, upload, max } = formatUplinkData(samples);
  expect(download[0]).toEqual({ x: 40, y: 40 * 8192 });
  expect(upload).toHaveLength(60);
  expect(max).toBe(99 * 8192);
  expect(formatUplinkData(undefined)).toEqual({ download: [], upload: [], max: 0 });
});
