/*
 * Checks the chart geometry as plain numbers and path strings, without rendering anything. The
 * expected paths are exact, so a change in rounding or in the order of points fails here too.
 */
import { describe, expect, it, vi } from 'vitest';
import { areaPath, barPieces, linePath, ringPaths, roundTicks, timeTicks } from './drawing';

describe('ticks', () => {
  it.each([
    [
      [0, 7],
      [0, 2, 4, 6],
    ],
    [
      [0, 0.3],
      [0, 0.1, 0.2, 0.3],
    ],
    [
      [-40, 960],
      [0, 200, 400, 600, 800],
    ],
    [[5, 5], [5]],
  ] as const)('of %j are %j', (domain, ticks) => {
    // For 0 to 0.3, the step is 0.1, and the exact comparison also shows that 3 * 0.1 is rounded
    // back to 0.3.
    expect(roundTicks(domain)).toEqual(ticks);
  });

  it.each([1, 1000])('fall on local midnights, whether a second counts %i', (second) => {
    const start = new Date(2026, 2, 3, 10, 17).getTime() / 1000;
    const ticks = timeTicks([start * second, (start + 5 * 86_400) * second]);
    // Five days from 3 March, 10:17, contain the midnights of 4 to 8 March.
    expect(ticks).toHaveLength(5);
    expect(new Date((ticks[0] / second) * 1000)).toEqual(new Date(2026, 2, 4));
  });

  it.each([
    ['spring', 2, 26],
    ['autumn', 9, 22],
  ])('stay midnights when the clocks change in %s', (_, month, day) => {
    vi.stubEnv('TZ', 'Europe/Berlin');
    const midnights = Array.from({ length: 7 }, (_, index) => new Date(2026, month, day + index).getTime());
    // Seven midnights are six days apart on the clock, so a count of 6 gives steps of one day,
    // although one of the days has 23 or 25 hours.
    const ticks = timeTicks([midnights[0], midnights[6]], 6);
    // Restored before the check, so that a failure can't leave the time zone changed for other
    // tests.
    vi.unstubAllEnvs();
    expect(ticks).toEqual(midnights);
  });
});

it('interrupts a line and its area where a value is missing', () => {
  const points = [1, 2, null, 4].map((y, x) => ({ x, y }));
  expect(linePath(points)).toBe('M0,1L1,2M3,4L3,4');
  expect(areaPath(points, 9)).toBe('M0,1L1,2L1,9L0,9ZM3,4L3,4L3,9L3,9Z');
});

it('draws a single slice as a whole ring, and none for nothing', () => {
  const [whole, none] = ringPaths([3, 0], { center: 10, radius: 10, innerRadius: 5 });
  expect(whole).toBe('M10,0A10,10 0 0 1 10,20A10,10 0 0 1 10,0L10,5A5,5 0 0 0 10,15A5,5 0 0 0 10,5Z');
  expect(none).toBe('');
});

it('keeps the smallest piece of a bar visible', () => {
  // 0 and `NaN` both get one pixel, and the pieces after them move along: the last starts at 50 +
  // 1 + 1 = 52.
  expect(barPieces([0.25, 0, Number.NaN, 0.5], 200)).toEqual([
    { x: 0, width: 50 },
    { x: 50, width: 1 },
    { x: 51, width: 1 },
    { x: 52, width: 100 },
  ]);
});
