/*
 * Loads the presence report of a site and reduces it to headline figures and three sets of chart
 * rows. `usePresence` first needs the site's record, because the report is requested by the id of
 * its wireless node group. `summarizePresence` is a plain function that takes the report, and its
 * row timestamps are in milliseconds, as `usePresenceTimeFormatter` expects for its dates.
 */
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { type PresenceReport, usePresenceReport } from '@korrin/api/resources/presence';
import { MS_IN_A_SECOND, SECONDS_IN_A_DAY } from '@korrin/domain/constants';
import { dayjs } from '@korrin/domain/dateLibrary';
import { useCachedTimestampFormatter } from '@korrin/domain/units';
import { nodeGroupsOf } from '@korrin/store/selectors/organizations';
import { countVisitorsInSessionsBetweenBounds, getTotalTimeForBar } from '@korrin/store/selectors/presence';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';

/** Who came near the access points of a site; by default, of the current site. */
export const usePresence = (networkId?: string) => {
  const currentNetworkId = useCurrentNetworkId();
  const organizationId = useCurrentOrganizationId();
  const network = useOrgNetwork({ organizationId, networkId: networkId ?? currentNetworkId });
  const networkEid = nodeGroupsOf(network.data)?.wireless?.ngEid;
  // Waits until a wireless node group is known. A site that has none gets no report, and
  // `summarizePresence` then falls back to its empty default.
  const report = usePresenceReport(
    { organizationId, networkEid: networkEid ?? '', timespan: useGlobalTimespan() },
    { enabled: Boolean(networkEid) },
  );
  return {
    report: report.data,
    reading: [network, report],
    isFetching: network.isFetching || report.isFetching,
  };
};

/**
 * The second argument is the remainder, not the whole: 10 visitors and 80 passers-by give 10 / 90,
 * about 11.1%. The check for 0 also covers 0 / 0, which would be NaN.
 */
const shareOf = (part: number, rest: number): number => (part === 0 ? 0 : (part / (part + rest)) * 100);

/** The figures and chart rows of a report. */
export const summarizePresence = (report: PresenceReport = []) => {
  // Filled as a side effect of the `map` below, so the totals are complete only after it has run.
  const totals = { visitors: 0, passersby: 0, newVisitors: 0, returning: 0, seconds: 0 };
  const rows = report.map(([time, { proximity, sessions, visitors }]) => {
    const { first_timers: firstTime, daily, weekly, monthly, occasional } = visitors;
    totals.visitors += proximity.visitors;
    totals.passersby += proximity.passerby;
    totals.newVisitors += firstTime;
    totals.returning += daily + weekly + monthly + occasional;
    totals.seconds += getTotalTimeForBar({ sessions });
    const timestamp = time * MS_IN_A_SECOND;
    // The bounds are minutes, so 360 to 1440 means six hours to a day. Sessions outside the four
    // ranges still add their seconds to the average visit. In the loyalty rows, monthly and
    // occasional visitors share one figure.
    return {
      proximity: { timestamp, ...proximity },
      engagement: {
        timestamp,
        fiveToTwentyMin: countVisitorsInSessionsBetweenBounds(sessions, 5, 20),
        twentyToSixtyMin: countVisitorsInSessionsBetweenBounds(sessions, 20, 60),
        oneHrToSixHrs: countVisitorsInSessionsBetweenBounds(sessions, 60, 360),
        sixPlusHrs: countVisitorsInSessionsBetweenBounds(sessions, 360, 1440),
      },
      loyalty: { timestamp, firstTime, daily, weekly, occasionally: monthly + occasional },
    };
  });
  return {
    visitors: totals.visitors,
    newVisitors: totals.newVisitors,
    captureRate: shareOf(totals.visitors, totals.passersby),
    returningShare: shareOf(totals.returning, totals.newVisitors),
    averageVisitSeconds: totals.visitors && totals.seconds / totals.visitors,
    proximity: rows.map((row) => row.proximity),
    engagement: rows.map((row) => row.engagement),
    loyalty: rows.map((row) => row.loyalty),
  };
};

/** A length of time in words: "15 minutes". */
export const formatVisitLength = (seconds: number): string => dayjs(0).to(seconds * MS_IN_A_SECOND, true);

/** The cloud's days begin at midnight UTC. West of Greenwich, that is still the day before in local time. */
const formatAsDay = (time: number | string | Date) => dayjs.utc(Number(time)).locale('en').format('MM/DD');

export const usePresenceTimeFormatter = (): typeof formatAsDay => {
  const timespan = useGlobalTimespan();
  const formatAsTime = useCachedTimestampFormatter(timespan);
  // A timespan of exactly one day still gets times; longer ones get dates. The time formatter is
  // created in both cases, as hooks can't be called conditionally.
  return timespan > SECONDS_IN_A_DAY ? formatAsDay : formatAsTime;
};
