/*
 * Checks the sums, shares and visit lengths that `summarizePresence` derives from hand-made hours,
 * and how an average visit is put into words.
 */
import type { PresenceReport } from '@korrin/api/resources/presence';
import { expect, it } from 'vitest';
import { formatVisitLength, summarizePresence } from './presence';

type Sessions = PresenceReport[number][1]['sessions'];

const hour = (
  passerby: number,
  visitors: number,
  sessions: Sessions = [],
  first_timers = 0,
  occasional = 0,
): PresenceReport[number] => [
  3600,
  {
    proximity: { connected: 1, passerby, visitors },
    sessions,
    visitors: { first_timers, daily: 0, weekly: 0, monthly: 1, occasional },
  },
];

it('sums up who came, stayed and returned', () => {
  const summary = summarizePresence([
    hour(30, 10, [
      [0, 5, 7, 700, 7],
      [5, 20, 4, 2300, 4],
      [20, 60, 3, 3000, 3],
      [1440, 9999, 1, 3000, 1],
    ]),
    hour(50, 0, [], 2, 4),
  ]);
  // 10 visitors and 30 + 50 passers-by make 10 / 90. Two monthly and four occasional visitors
  // against two new ones make 6 / 8 = 75%. The sessions' 9000 seconds over 10 visitors make 900.
  expect(summary).toMatchObject({
    visitors: 10,
    newVisitors: 2,
    captureRate: (10 / 90) * 100,
    returningShare: 75,
    averageVisitSeconds: 900,
  });
  // The sessions that start at 0 and at 1440 minutes fall into none of the four groups.
  expect(summary.engagement[0]).toEqual({
    timestamp: 3_600_000,
    fiveToTwentyMin: 4,
    twentyToSixtyMin: 3,
    oneHrToSixHrs: 0,
    sixPlusHrs: 0,
  });
  expect(formatVisitLength(summary.averageVisitSeconds)).toBe('15 minutes');
});

it('has no shares where nobody came', () => {
  for (const report of [undefined, [hour(12, 0)]]) {
    expect(summarizePresence(report)).toMatchObject({ captureRate: 0, averageVisitSeconds: 0 });
  }
});
