/*
 * Checks the failure shares, the status on both sides of each threshold, and the latency groups.
 */
import { expect, it } from 'vitest';
import { buildData, getDisplayableConnectionStats, getStatusFromRatio } from './connectionStats';

it('tells the failures of each stage in the order of a connection, whatever the order of the answer', () => {
  // The counts add up to 100, so 10 failures are a share of 0.1; the absent DHCP count is read as
  // 0.
  const stats = getDisplayableConnectionStats({ success: 80, dns: 5, assoc: 10, auth: 5 });
  expect(stats.map(({ name, failed }) => [name, failed])).toEqual([
    ['Association', 0.1],
    ['Authentication', 0.05],
    ['DHCP', 0],
    ['DNS', 0.05],
  ]);
});

// Percentages are rounded first: 51 / 200 is 25.5%, which becomes 26 and so passes the limit of
// 25.
it.each([
  [0, 'online'],
  [50 / 200, 'online'],
  [51 / 200, 'alerting'],
  [100 / 200, 'alerting'],
  [101 / 200, 'offline'],
  [1, 'offline'],
  [0 / 0, 'dormant'],
])('a share of %f failures is %s', (failed, status) => {
  expect(getStatusFromRatio(failed)).toBe(status);
});

it('sorts latencies into quick, passable and slow', () => {
  const slices = buildData({ '0': 5, '16': 1, '32': 2, '256': 3, '2048': 1 });
  expect(slices.map(({ y }) => y)).toEqual([6, 2, 4]);
});
