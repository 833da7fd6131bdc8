/*
 * Runs the presence selectors and the helpers exported beside them on small hand-made reports.
 * `bucket` makes the data of one hour, `reportOf` lines such hours up from time 0, and
 * `withReport` stores the result where the selectors look for it. The `busy` state serves the
 * tests of the figures, and `fresh` stands for a store without a report. The last tests need no
 * state: they cover the axis, the legend, the series names and the range of dates.
 */
import { stateWith } from '@test/rootState';
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest';
import type { PresenceBucket, PresenceReport } from '../reducers/health';
import * as presence from './presence';

const fresh = stateWith();
const hour = 3600;

/** A class of visits: its lower bound in minutes, its visitors and their seconds. */
const visits = (from: number, visitors: number, seconds: number) => [
  from,
  from * 2,
  visitors,
  seconds,
  visitors,
];

/**
 * Each change replaces a whole field, so a test that passes `proximity` has to give all of its
 * numbers.
 */
const bucket = (changes: Partial<PresenceBucket> = {}): PresenceBucket => ({
  proximity: { connected: 0, passerby: 0, visitors: 0 },
  sessions: [],
  visitors: { first_timers: 0, daily: 0, weekly: 0, monthly: 0, occasional: 0 },
  ...changes,
});
const reportOf = (...buckets: PresenceBucket[]): PresenceReport => ({
  t0: 0,
  t1: buckets.length * hour,
  presenceData: buckets.map((data, i) => ({ timestamp: i * hour, data })),
});
/**
 * The report is filed under 'cafe', the `eid` of the current network. An entry can hold a report
 * itself, further reports keyed by their timespan in seconds, or both.
 */
const withReport = (entry: PresenceReport | Record<number, PresenceReport>) =>
  stateWith({
    kvoconf: { ...fresh.kvoconf, currentNetwork: 'N_1' },
    api: {
      ...fresh.api,
      orgNetworks: [
        {
          id: 'N_1',
          eid: 'cafe',
          name: 'Café',
          organizationId: '1',
          productTypes: ['wireless'],
          timeZone: 'UTC',
        },
      ],
    },
    locationAnalytics: { items: { cafe: { ...entry } } },
  });

/**
 * The odd rows are deliberate. The class from 1440 minutes lies on the excluded upper bound, so
 * its 9 visitors appear in no bar. The second hour starts with a short row, which leaves its bars
 * at zero, yet the 1200 seconds of its full row still count towards the average.
 */
const busy = withReport(
  reportOf(
    bucket({
      proximity: { connected: 1, passerby: 3, visitors: 1 },
      sessions: [visits(5, 1, 600), visits(20, 2, 1800), visits(1440, 9, 0), [60, 0]],
      visitors: { first_timers: 1, daily: 1, weekly: 0, monthly: 1, occasional: 0 },
    }),
    bucket({ sessions: [[5, 0], visits(60, 4, 1200)] }),
  ),
);

describe('a report', () => {
  it('says who came near', () => {
    // One visitor and three passers-by give 1 / (1 + 3) = 25 percent. The highest single number,
    // 3, sets the vertical axis.
    expect(presence.proximityCardDataSelector(busy)).toEqual({
      summaryData: { numVisitors: 1, captureRate: 25 },
      graphData: [
        { timestamp: 0, connected: 1, passerby: 3, visitors: 1 },
        { timestamp: hour, connected: 0, passerby: 0, visitors: 0 },
      ],
      domain: { x: [0, hour], y: [0, 3] },
    });
  });

  it('says how long they stayed', () => {
    const nobody = { fiveToTwentyMin: 0, twentyToSixtyMin: 0, oneHrToSixHrs: 0, sixPlusHrs: 0 };
    // The rows add up to 600 + 1800 + 0 + 1200 = 3600 seconds, which is 60 minutes for the one
    // visitor. The bars are stacked, so the height is 1 + 2 = 3, and the time axis runs one hour
    // past the last row.
    expect(presence.engagementCardDataSelector(busy)).toEqual({
      summaryData: { averageLength: 60 },
      graphData: [
        { ...nobody, timestamp: 0, fiveToTwentyMin: 1, twentyToSixtyMin: 2 },
        { ...nobody, timestamp: hour },
      ],
      domain: { x: [0, 2 * hour], y: [0, 3] },
    });
  });

  it('says how often they come back', () => {
    // One daily and one monthly visitor against one new visitor make 2 / 3, rounded to 67 percent.
    expect(presence.loyaltyCardDataSelector(busy)).toMatchObject({
      summaryData: { numNewVisitors: 1, returningRate: 67 },
      graphData: [{ firstTime: 1, daily: 1, weekly: 0, occasionally: 1 }, {}],
    });
    expect(presence.locationAnalyticsSummaryCardDataSelector(busy)).toMatchObject({
      summaryData: { numVisitors: 1, averageLength: 60 },
      graphData: [{ timestamp: 0, visitors: 1 }, {}],
    });
  });

  it('without anybody gives rows but no cards', () => {
    // Covers an hour of zeros, an hour without fields and an hour whose sessions are `null`. Each
    // still needs its row in the chart.
    const quiet = withReport(reportOf(bucket(), {}, { sessions: null }));
    expect(presence.engagementGraphDataSelector(quiet)).toHaveLength(3);
    expect(presence.getTotalTimeForBar({ sessions: null })).toBe(0);
    expect(presence.popularTimesGraphDomainSelector(quiet)?.y).toBeUndefined();
    for (const card of [
      presence.proximityCardDataSelector,
      presence.engagementCardDataSelector,
      presence.loyaltyCardDataSelector,
      presence.locationAnalyticsSummaryCardDataSelector,
    ]) {
      // With nobody counted, the shares and the average have no value, and one missing figure is
      // enough to drop a card.
      expect(card(quiet)).toBeUndefined();
      expect(card(fresh)).toBeUndefined();
    }
  });

  it('is read for the timespan that it was fetched for', () => {
    // One entry holds the latest report with one hour and a report for 86400 seconds with three.
    // Asking for 7200 must give nothing instead of falling back to the latest.
    const state = withReport({ ...reportOf(bucket()), 86400: reportOf(bucket(), bucket(), bucket()) });
    expect(presence.proximityGraphDataSelector(state)).toHaveLength(1);
    expect(presence.proximityGraphDataSelector(state, 86400)).toHaveLength(3);
    expect(presence.proximityGraphDataSelector(state, 7200)).toBeUndefined();
  });
});

test('the axis leaves room for the last bar', () => {
  const rows = Array.from({ length: 10 }, (_, i) => ({ timestamp: i * hour }));
  // The span of nine hours is divided by ten rows, so the added step is 0.9 hours.
  expect(presence.getTimespanFromData(rows, true)).toEqual([0, 9 * hour + 0.9 * hour]);
  expect(presence.getTimespanFromData([])).toBeUndefined();
});

test('the legend picks one of all series, and all when none is left', () => {
  const elements = [{ label: 'Connected' }, { label: 'Visitors' }, { label: 'Passersby' }];
  const all = new Set(elements.map(({ label }) => label));
  // While all series are shown, a pick means "only this one". After that, picks add or remove a
  // series.
  const one = presence.updateSelectedElements(all, elements, 'Connected');
  expect(one).toEqual(new Set(['Connected']));
  expect(presence.updateSelectedElements(one, elements, 'Connected')).toEqual(all);
  expect(presence.updateSelectedElements(one, elements, 'Visitors')).toEqual(
    new Set(['Connected', 'Visitors']),
  );
});

test('series go by the texts of the legend, in their colours', () => {
  const [connected] = presence.generateColoredDataKeys(
    presence.getProximityCardDataKeys(),
    presence.PROXIMITY_CARD_COLORS,
    presence.ColorOptions.secondaryCompared,
  );
  // The `y` key has to equal the property name in the translated row below, or the chart finds no
  // values for the series.
  expect(connected).toEqual({ x: 'timestamp', y: 'Connected', color: '#16E4D8' });
  const [row] = presence.translateProximityData(presence.proximityGraphDataSelector(busy)) ?? [];
  expect(row).toEqual({ timestamp: 0, Connected: 1, Passersby: 3, Visitors: 1 });
  expect(presence.labelProximitySummaryData({ numVisitors: 1, captureRate: 25 })).toEqual([
    { label: 'Number of visitors', units: undefined, value: 1 },
    { label: 'Capture rate', units: '%', value: 25 },
  ]);
});

describe('a picked range', () => {
  // Months count from zero, so the clock stands at noon on 31 March and yesterday is the 30th.
  beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 31, 12) }));
  afterEach(() => void vi.useRealTimers());
  const day = (date: number) => new Date(2026, 2, date);

  it('becomes a week long and ends by yesterday', () => {
    const endDate = new Date(2026, 2, 30, 23, 59, 59);
    // Counting the first day, a week from the 1st ends on the 7th. The end keeps its time of
    // 23:59:59.
    expect(presence.makeDateRangeValid({ startDate: day(1), endDate }, 'WEEK')).toEqual({
      startDate: day(1),
      endDate: new Date(2026, 2, 7, 23, 59, 59),
    });
    // A week from the 28th would run into April. The end therefore stays on the 30th and the start
    // moves back to the 24th.
    expect(presence.makeDateRangeValid({ startDate: day(28), endDate }, 'WEEK')).toEqual({
      startDate: day(24),
      endDate,
    });
  });

  it('differs by its dates', () => {
    const range = { startDate: day(1), endDate: day(2) };
    // The two ranges hold different `Date` objects for the same days, so comparing references
    // would fail here.
    expect(presence.checkIfDateRangesDiffer(range, { startDate: day(1), endDate: day(2) })).toBe(false);
    expect(presence.checkIfDateRangesDiffer(range, { startDate: day(1), endDate: day(3) })).toBe(true);
    expect(presence.checkIfDateRangesDiffer(range, { startDate: day(1) })).toBe(true);
    // Without a first range there is nothing to differ from, whereas a missing end date counts as
    // a difference.
    expect(presence.checkIfDateRangesDiffer(undefined, { startDate: day(1) })).toBe(false);
  });
});
