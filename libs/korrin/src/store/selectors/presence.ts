/** The figures, chart rows and axes of the presence cards, which show a site's visitors, from the report in the store. */
import {
  SESSION_LENGTH,
  TIME_LOWER_BOUND_IDX,
  TOTAL_SESSION_TIME_IDX,
  UNIQUE_VISITORS_IDX,
} from '@korrin/api/presenceRows';
import { SECONDS_IN_A_MINUTE, SECONDS_IN_AN_HOUR } from '@korrin/domain/constants';
import { createSelector } from 'reselect';
import type { PresenceBucket, PresenceReport } from '../reducers/health';
import type { RootState } from '../state';
import { getWirelessNodeGroupEid } from './organizations';
import { getLocationAnalyticsState } from './root';

export * from '@korrin/domain/presenceCards';

/** The selectors below take a report's timespan. Without one, they read the report that `LocationAnalyticsScreen` loaded last. */
export const getNetworkLocationAnalytics = (
  state: RootState,
  timespan?: number,
): Partial<PresenceReport> | undefined => {
  // Reports are filed by the `eid` of the wireless node group, so without such a group there is
  // nothing to read.
  const nodeGroup = getWirelessNodeGroupEid(state);
  const entry = nodeGroup ? getLocationAnalyticsState(state)?.items?.[nodeGroup] : undefined;
  // A timespan of 0 counts as none. If the entry has no report for the given timespan, the result
  // is `undefined` and not the latest report.
  return timespan ? entry?.[timespan] : entry;
};

// Visits

type Sessions = PresenceBucket['sessions'];

/**
 * The lower bound is included and the upper one excluded, so neighbouring classes never count a
 * row twice: a row from 20 minutes belongs to 20–60, not to 5–20. The length of the first row
 * decides for the whole list. If it is too short, the result is 0 even when full rows follow.
 */
export const countVisitorsInSessionsBetweenBounds = (
  sessions: Sessions,
  low: number,
  high: number,
): number =>
  sessions?.length && sessions[0].length >= SESSION_LENGTH
    ? sessions
        .filter((row) => row[TIME_LOWER_BOUND_IDX] >= low && row[TIME_LOWER_BOUND_IDX] < high)
        .reduce((sum, row) => sum + (row[UNIQUE_VISITORS_IDX] ?? 0), 0)
    : 0;

/**
 * Checks each row by itself, unlike the count above. Full rows after a short one still add their
 * seconds.
 */
export const getTotalTimeForBar = ({ sessions }: PresenceBucket): number =>
  (sessions ?? [])
    .filter((row) => row.length >= SESSION_LENGTH)
    .reduce((sum, row) => sum + row[TOTAL_SESSION_TIME_IDX], 0);

// Figures

const makeNonnegativeValue = (value: number): number | undefined =>
  value >= 0 ? Math.round(value) : undefined;
/**
 * `NaN` fails both comparisons and so becomes `undefined`, as does a number outside the range. The
 * check comes before the rounding.
 */
const makeValidPercentage = (value: number): number | undefined =>
  value >= 0 && value <= 100 ? Math.round(value) : undefined;

/** Returns the share of `part` in the sum of both numbers, in percent. */
const shareOf = (part: number | undefined, rest: number | undefined): number | undefined =>
  part === undefined || rest === undefined || part + rest === 0
    ? undefined
    : makeValidPercentage((part / (part + rest)) * 100);

/**
 * Keeps "no report" apart from "nobody came": missing rows give `undefined`, rows full of zeros
 * give 0.
 */
const sumOf = <Row>(rows: readonly Row[] | undefined, read: (row: Row) => number): number | undefined =>
  rows && makeNonnegativeValue(rows.reduce((sum, row) => sum + read(row), 0));

// Axes

interface Timed {
  /**
   * Seconds, the unit in which the axis step is added.
   */
  timestamp: number;
}
export interface ChartDomain {
  x: [number, number];
  /** If this is missing, the chart chooses its own range. */
  y?: [number, number];
}

/** `extend` leaves room for the last bar. */
export const getTimespanFromData = (
  rows: readonly Timed[] | undefined,
  extend = false,
): [number, number] | undefined => {
  // An empty list has no first row to read, so it is treated like a missing one.
  if (!rows?.length) return undefined;
  // The ends are taken by position, so the rows must already be in order of time.
  const first = rows[0].timestamp;
  const last = rows[rows.length - 1].timestamp;
  // Divides by the number of rows, not by the gaps between them: ten hourly rows span 9 hours and
  // give a step of 0.9 hours. For one or two rows a full hour is assumed.
  const step = rows.length > 2 ? (last - first) / rows.length : SECONDS_IN_AN_HOUR;
  return [first, extend ? last + step : last];
};

/**
 * `heightOf` has to match the way the chart is drawn: the largest value for separate series, the
 * sum for stacked ones.
 */
const makeValidDomain = <Row extends Timed>(
  rows: readonly Row[] | undefined,
  heightOf: (row: Row) => number,
  extend: boolean,
): ChartDomain | undefined => {
  const x = getTimespanFromData(rows, extend);
  if (!rows || !x) return undefined;
  const maximum = rows.reduce((highest, row) => Math.max(highest, heightOf(row)), 0);
  // If all heights are zero, only `y` is left out. The domain itself still exists, so it doesn't
  // hide a card.
  return { x, y: maximum > 0 ? [0, maximum] : undefined };
};

/**
 * Makes a separate memoised selector on each call. An optional timespan given to it is passed on
 * to `getNetworkLocationAnalytics`. A report without buckets gives `undefined` instead of an empty
 * list, and the figures, axes and cards built on the rows rely on that.
 */
const makeRowsSelector = <Row>(read: (bucket: PresenceBucket) => Row) =>
  createSelector([getNetworkLocationAnalytics], (report) =>
    report?.presenceData?.length
      ? report.presenceData.map(({ timestamp, data }) => ({ timestamp, ...read(data) }))
      : undefined,
  );

// Visitors and passers-by

const nobody = { connected: 0, passerby: 0, visitors: 0 };

export const proximityGraphDataSelector = makeRowsSelector(({ proximity }) => {
  // Spreading a missing `proximity` adds nothing, so the zeros remain. A field that is present
  // replaces its zero.
  const { connected, passerby, visitors } = { ...nobody, ...proximity };
  return { connected, passerby, visitors };
});
export const numberOfVisitorsSelector = createSelector([proximityGraphDataSelector], (rows) =>
  sumOf(rows, ({ visitors }) => visitors),
);
export const numberOfPassersbySelector = createSelector([proximityGraphDataSelector], (rows) =>
  sumOf(rows, ({ passerby }) => passerby),
);
/**
 * The order of the inputs matters, because `shareOf` takes the part first. 1 visitor and 3
 * passers-by give 25, and connected devices play no role.
 */
export const captureRateSelector = createSelector(
  [numberOfVisitorsSelector, numberOfPassersbySelector],
  shareOf,
);
export const proximityDataDomainSelector = createSelector([proximityGraphDataSelector], (rows) =>
  makeValidDomain(
    rows,
    ({ connected, passerby, visitors }) => Math.max(connected, passerby, visitors),
    false,
  ),
);
/**
 * A card is complete or absent. The tests compare with `undefined`, because 0 is a valid figure.
 */
export const proximityCardDataSelector = createSelector(
  [numberOfVisitorsSelector, captureRateSelector, proximityGraphDataSelector, proximityDataDomainSelector],
  (numVisitors, captureRate, graphData, domain) =>
    numVisitors === undefined || captureRate === undefined || !graphData || !domain
      ? undefined
      : { summaryData: { numVisitors, captureRate }, graphData, domain },
);

// Length of visits

export const engagementGraphDataSelector = makeRowsSelector(({ sessions }) => ({
  fiveToTwentyMin: countVisitorsInSessionsBetweenBounds(sessions, 5, 20),
  twentyToSixtyMin: countVisitorsInSessionsBetweenBounds(sessions, 20, 60),
  oneHrToSixHrs: countVisitorsInSessionsBetweenBounds(sessions, 60, 360),
  sixPlusHrs: countVisitorsInSessionsBetweenBounds(sessions, 360, 1440),
}));
/** Minutes. */
export const averageVisitLengthSelector = createSelector(
  [getNetworkLocationAnalytics, numberOfVisitorsSelector],
  (report, numVisitors) => {
    // Zero visitors must stop here as well, or the division below would be by zero.
    if (!report?.presenceData?.length || !numVisitors) return undefined;
    const seconds = report.presenceData.reduce((sum, { data }) => sum + getTotalTimeForBar(data), 0);
    // 3600 seconds and one visitor give 3600 / (1 * 60) = 60. The visitors come from the proximity
    // counts, not from the session rows.
    return makeNonnegativeValue(seconds / (numVisitors * SECONDS_IN_A_MINUTE));
  },
);
/**
 * The four classes are stacked in one bar, so its height is their sum.
 */
export const engagementDataDomainSelector = createSelector([engagementGraphDataSelector], (rows) =>
  makeValidDomain(
    rows,
    ({ fiveToTwentyMin, twentyToSixtyMin, oneHrToSixHrs, sixPlusHrs }) =>
      fiveToTwentyMin + twentyToSixtyMin + oneHrToSixHrs + sixPlusHrs,
    true,
  ),
);
export const engagementCardDataSelector = createSelector(
  [averageVisitLengthSelector, engagementGraphDataSelector, engagementDataDomainSelector],
  (averageLength, graphData, domain) =>
    averageLength === undefined || !graphData || !domain
      ? undefined
      : { summaryData: { averageLength }, graphData, domain },
);

// New and returning visitors

const noVisits = { first_timers: 0, daily: 0, weekly: 0, monthly: 0, occasional: 0 };

export const loyaltyGraphDataSelector = makeRowsSelector(({ visitors }) => {
  const { first_timers: firstTime, daily, weekly, monthly, occasional } = { ...noVisits, ...visitors };
  // Monthly and occasional visitors share one series, so the chart has four series for five stored
  // counts.
  return { firstTime, daily, weekly, occasionally: monthly + occasional };
});
export const numberOfNewVisitorsSelector = createSelector([loyaltyGraphDataSelector], (rows) =>
  sumOf(rows, ({ firstTime }) => firstTime),
);
export const numberOfRepeatVisitorsSelector = createSelector([loyaltyGraphDataSelector], (rows) =>
  sumOf(rows, ({ daily, weekly, occasionally }) => daily + weekly + occasionally),
);
/**
 * Repeat visitors are the part here and new ones the rest: 2 and 1 give 66.7, rounded to 67.
 */
export const returningVisitorsPercentageSelector = createSelector(
  [numberOfRepeatVisitorsSelector, numberOfNewVisitorsSelector],
  shareOf,
);
export const loyaltyDataDomainSelector = createSelector([loyaltyGraphDataSelector], (rows) =>
  makeValidDomain(
    rows,
    ({ firstTime, daily, weekly, occasionally }) => firstTime + daily + weekly + occasionally,
    true,
  ),
);
export const loyaltyCardDataSelector = createSelector(
  [
    numberOfNewVisitorsSelector,
    returningVisitorsPercentageSelector,
    loyaltyGraphDataSelector,
    loyaltyDataDomainSelector,
  ],
  (numNewVisitors, returningRate, graphData, domain) =>
    numNewVisitors === undefined || returningRate === undefined || !graphData || !domain
      ? undefined
      : { summaryData: { numNewVisitors, returningRate }, graphData, domain },
);

// The summary card

export const popularTimesGraphDataSelector = makeRowsSelector(({ proximity }) => ({
  visitors: proximity?.visitors ?? 0,
}));
/**
 * This chart shows visitors only, so passers-by don't stretch its axis.
 */
export const popularTimesGraphDomainSelector = createSelector([popularTimesGraphDataSelector], (rows) =>
  makeValidDomain(rows, ({ visitors }) => visitors, true),
);
/**
 * Without visitors the average is `undefined`, so this card disappears even though `numVisitors`
 * is a valid 0.
 */
export const locationAnalyticsSummaryCardDataSelector = createSelector(
  [
    numberOfVisitorsSelector,
    averageVisitLengthSelector,
    popularTimesGraphDataSelector,
    popularTimesGraphDomainSelector,
  ],
  (numVisitors, averageLength, graphData, domain) =>
    numVisitors === undefined || averageLength === undefined || !graphData || !domain
      ? undefined
      : { summaryData: { numVisitors, averageLength }, graphData, domain },
);
