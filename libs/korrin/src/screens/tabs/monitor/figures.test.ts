/*
 * Checks the figures on the monitor cards at their boundaries. Each test passes plain numbers
 * through the pure functions of figures and uptime, without rendering anything, and compares the
 * status, rate or bar that comes out.
 */
import { expect, test } from 'vitest';
import { associationRates, countHighEventDevices, failureStatus, latencyStatus } from './figures';
import { uptimeOf, uptimeStatus } from './uptime';

test('says from which figure on a network is slow or turns people away', () => {
  expect([0, 9, 10].map(failureStatus)).toEqual(['positive', 'warning', 'negative']);
  // An average of 0 counts as no measurement, like undefined. 32 already leaves 'positive', while
  // 256 still belongs to 'warning'.
  const statuses = [undefined, 0, 31.9, 32, 256, 256.5].map(latencyStatus);
  expect(statuses).toEqual(['disabled', 'disabled', 'positive', 'warning', 'warning', 'negative']);
});

test('finds the devices with many blocked requests only where some stand out', () => {
  // The 30 in the short list isn't counted, but the 60 among eight values is.
  const lists = [[], [7, 7], [0, 0], [5, 4, 30], [5, 6, 5, 6, 5, 6, 5, 60]];
  expect(lists.map(countHighEventDevices)).toEqual([0, 0, 0, 0, 1]);
});

test('tells how many got past each step, and nothing where nobody tried', () => {
  // The total is 100, and each rate is measured against it: 20 failures at PSK give 0.8, although
  // 10 attempts had already failed before. The missing dhcp counts as 0 failures.
  const rates = associationRates({ assoc: 10, auth: 20, dns: 5, success: 65 });
  expect(rates?.map(({ step, rate }) => [step, rate])).toEqual([
    ['ASSOC', 0.9],
    ['PSK', 0.8],
    ['DHCP', 1],
    ['DNS', 0.95],
  ]);
  expect(associationRates({ assoc: 0, success: 0 })).toBeUndefined();
});

test('shows at a glance whether a network was up', () => {
  const markOf = (...statuses: number[]) =>
    uptimeStatus(uptimeOf([...statuses, 4].map((status, index) => [index * 600, status])));
  // markOf adds a closing sample, so 4, 4, 4, 1 means three of four equal stretches up, a ratio of
  // 0.75.
  expect([markOf(4), markOf(4, 4, 4, 1), markOf(1)]).toEqual(['positive', 'warning', 'negative']);
  expect([markOf(0), uptimeStatus(uptimeOf([]))]).toEqual(['disabled', 'disabled']);
});

test('shares the uptime bar out by time', () => {
  const bar = (...samples: [number, number][]) => {
    const { ratio, segments, times } = uptimeOf(samples);
    return [ratio, segments.map(({ percentage, color }) => `${percentage} ${color}`), times];
  };
  const [up, down] = ['positive.bg.base', 'negative.bg.base'];
  expect(bar([0, 4], [600, 1], [1200, 4])).toEqual([0.5, [`0.5 ${up}`, `0.5 ${down}`], [0, 600, 1200]]);
  expect(bar([600, 4])).toEqual([1, [`1 ${up}`], [600, 600, 600]]);
  expect(bar()).toEqual([0, [], []]);
});
