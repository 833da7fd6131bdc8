/*
 * Checks the status bars for one tunnel and for several together, and the conversion of their
 * colours. The clock is frozen, because the bars end at the current time and the expected shares
 * depend on it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { getPeerGraphData, getPeerGraphDataLumo, lumoMapPeerGraphDataToNonQuellonColors } from './peerGraphs';

// The clock stands at 1,000,000 ms, which is second 1000. With the timespan of 100 used below,
// each bar covers the seconds 900 to 1000.
beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => void vi.useRealTimers());

type Point = [ts: number, status: number, peerId?: string];
const points = (list: Point[]) => list.map(([ts, status, peerId]) => ({ ts, status, peerId }));
/**
 * Rounds away floating-point noise and keeps the colour only up to its first dot, so
 * `positive.icon.base` is compared as `positive`.
 */
const pairs = (segments: { percentage: number; color?: string }[]) =>
  segments.map(({ percentage, color }) => [Math.round(percentage * 100) / 100, color?.split('.')[0]]);

it.each<[string, Point[], unknown[]]>([
  ['nothing', [], []],
  [
    'an hour up, then down',
    [
      [950, 4],
      [975, 1],
    ],
    [
      [0.75, 'online'],
      [0.25, 'offline'],
    ],
  ],
  [
    'older samples alone',
    [
      [100, 1],
      [200, 4],
    ],
    [[1, 'online']],
  ],
  [
    'two ways of being down',
    [
      [950, 1],
      [960, 2],
    ],
    [
      [0.6, 'offline'],
      [0.4, 'offline'],
    ],
  ],
])('draws one tunnel: %s', (_, samples, bar) => {
  // In the first case with samples, the status 4 from 950 also fills the time before it: (975 -
  // 900) / 100 gives 0.75 up, and the remaining 25 seconds give 0.25 down.
  expect(pairs(getPeerGraphData(points(samples), 100))).toEqual(bar);
});

it.each<[string, Point[], unknown[]]>([
  ['nothing', [], []],
  [
    'one peer',
    [
      [920, 4],
      [950, 1],
    ],
    [
      [0.2, 'dormant'],
      [0.3, 'positive'],
      [0.5, 'negative'],
    ],
  ],
  [
    'two that come to disagree',
    [
      [900, 4, 'a'],
      [900, 4, 'b'],
      [960, 1, 'b'],
    ],
    [
      [0.6, 'positive'],
      [0.4, 'negative'],
    ],
  ],
  ['a peer that was up long before', [[300, 4]], [[1, 'positive']]],
])('draws all tunnels together: %s', (_, samples, bar) => {
  // Unlike the single tunnel, the time before the first sample is dormant here: 900 to 920 gives
  // 0.2. When peer `b` fails at 960 while `a` stays up, the bar turns negative for the last 0.4.
  expect(pairs(getPeerGraphDataLumo(points(samples), 100))).toEqual(bar);
});

it('hands the older bars their own colours', () => {
  // A missing colour is treated like the dormant one, so both end as `offlineBar`, while the
  // negative one ends as `offline`.
  const colors = ['positive.icon.base', 'dormant.icon.base', undefined, 'negative.icon.base'];
  const mapped = lumoMapPeerGraphDataToNonQuellonColors(colors.map((color) => ({ percentage: 0.25, color })));
  expect(mapped.map(({ color }) => color)).toEqual(['goodBar', 'offlineBar', 'offlineBar', 'offline']);
});
