/*
 * Checks the pure rules of the home screen: stepping through the Wi-Fi networks, dropping a
 * dragged row and turning usage blocks into chart points. No component is rendered.
 */
import { TIMESTAMP_KEY } from '@korrin/domain/constants';
import { expect, it, vi } from 'vitest';
import { dropPlace } from './dropPlace';
import { stepHomeSSID } from './homeNetwork';
import { usageSeries } from './usageSeries';

/**
 * Only 0 and 2 can be shown alone, as 1 is not enabled and 3 is not configured.
 */
const slots = [
  { number: 0, configured: true, enabled: true },
  { number: 1, configured: true, enabled: false },
  { number: 2, configured: true, enabled: true },
  { number: 3, configured: false, enabled: true },
];
/**
 * Has to equal `MAX_SSIDS`, since with no slots at all stepping can end nowhere else.
 */
const ALL = 4;

it.each([
  ['right', 1, [0, 2, ALL, 0]],
  ['left', -1, [2, 0, ALL, 2]],
] as const)(
  'steps to the %s over networks that are off, and by way of all of them',
  (_, direction, steps) => {
    let current = ALL;
    for (const next of steps) {
      current = stepHomeSSID(current, direction, slots);
      expect(current).toBe(next);
    }
    expect(stepHomeSSID(ALL, direction, [])).toBe(ALL);
  },
);

// The first and the fourth row draw nothing.
const heights = [0, 100, 80, 0, 300];

// Row 2 starts at 100. The middle of row 1 is at 50, so a top of 49 passes it. The middle of row 4
// is at 180 + 150 = 330, and a top of 251 puts the bottom at 331.
it.each([
  ['let go where it was', 2, 100, 2],
  ['not yet over half of the row above', 2, 51, 2],
  ['over half of the row above', 2, 49, 1],
  ['above everything', 2, -500, 1],
  ['not yet over half of the row below', 2, 249, 2],
  ['over half of the row below, past the one that nobody sees', 2, 251, 4],
  ['below everything', 1, 5000, 4],
])('a dragged row %s takes its place', (_, from, top, place) => {
  expect(dropPlace(heights, from, top)).toBe(place);
});

it('draws usage as rates, two blocks of one time as one', () => {
  // The clock is in milliseconds and matches `t1`, which is in seconds.
  vi.setSystemTime(10_000_000);
  const source = {
    t0: 9000,
    t1: 10_000,
    netuseblocks: [
      [9000, 0, 0],
      [9500, 100, 0],
      [9500, 100, 50],
      [10_000, 0, 0],
    ],
  };
  const { points, max, domain } = usageSeries(source, 1000, ['Down', 'Up']);
  // The two blocks at 9500 add up to 200, spread over the 500 seconds since 9000.
  expect(max).toBeCloseTo((200 * 8192) / 500);
  expect(domain).toEqual({ x: [9_000_000, 10_000_000], y: [0, max] });
  const times = points.filter((point) => 'Up' in point).map((point) => point[TIMESTAMP_KEY]);
  expect(times.length).toBeGreaterThan(2);
  expect(Math.max(...times)).toBeGreaterThanOrEqual(10_000_000);

  // Without `t0` and `t1` there is no range to draw.
  expect(usageSeries({ netuseblocks: source.netuseblocks }, 1000, ['Down', 'Up'])).toMatchObject({
    points: [],
    domain: { x: [0, 0] },
  });
  vi.useRealTimers();
});
