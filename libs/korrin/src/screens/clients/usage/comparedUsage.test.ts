/*
 * Checks that `comparedUsage` brings series with different times onto common rows in ascending
 * order.
 */
import { expect, it } from 'vitest';
import { comparedUsage } from './comparedUsage';

const HOUR = 3600;
const hours = (...amounts: number[]) => amounts.map((amount, hour) => [hour * HOUR, amount, 0]);

it('tells both rates at each time, whatever times they were counted at', () => {
  const whole = hours(0, 90, 90, 90, 90);
  const part = whole.map(([time]) => [time - 600, 45, 0]);
  const rows = comparedUsage({ t0: 0, t1: 4 * HOUR }, { whole, part, none: undefined });
  const middle = rows.filter(({ timestamp }) => timestamp > HOUR * 1000 && timestamp < 3 * HOUR * 1000);
  expect(middle.length).toBeGreaterThan(1);
  // 90 in an hour makes 90 × 8 × 1024 / 3600 = 204.8 bits per second, and 45 makes 102.4.
  for (const row of middle) expect(row).toMatchObject({ whole: 204.8, part: 102.4, none: 0 });
  expect(rows.map(({ timestamp }) => timestamp)).toEqual(
    rows.map(({ timestamp }) => timestamp).sort((a, b) => a - b),
  );
});
