/*
 * Shows the presence figures of a period as three cards, with a picker for preset periods and a
 * text that leads to custom dates. The period lives in the screen's state; a hook turns it into a
 * time window and requests the report, and the cards read the answer from the store through
 * selectors. So the cards keep showing the held report while another one loads. Requests for a new
 * period and those from a refresh share one queue and run one after another.
 */
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { TimePicker } from '@korrin/components/TimePicker';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { centredContent } from '@korrin/design/centred';
import { MS_IN_A_SECOND, SECONDS_IN_A_DAY, SPACING } from '@korrin/domain/constants';
import {
  calculateTimespanForPresence,
  convertToUTCEndOfDay,
  convertToUTCStartOfDay,
} from '@korrin/domain/dates';
import { showFailure } from '@korrin/domain/dialogs';
import {
  ColorOptions,
  type DataKey,
  type DateRange,
  ENGAGEMENT_CARD_COLORS,
  generateColoredDataKeys,
  getEngagementCardDataKeys,
  getLoyaltyCardDataKeys,
  getProximityCardDataKeys,
  LOYALTY_CARD_COLORS,
  labelEngagementSummaryData,
  labelLoyaltySummaryData,
  labelProximitySummaryData,
  PROXIMITY_CARD_COLORS,
  translateEngagementData,
  translateLoyaltyData,
  translateProximityData,
} from '@korrin/domain/presenceCards';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import {
  engagementCardDataSelector,
  loyaltyCardDataSelector,
  proximityCardDataSelector,
} from '@korrin/store/selectors/presence';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KvoDateRangeText } from './KvoDateRangeText';
import { EngagementDataCard, LoyaltyDataCard, ProximityDataCard } from './LocationDataCard';
import { type ComparisonTimespan, getYesterday } from './ranges';

interface Period {
  /** In seconds, up to the start of today; null if the user has chosen the dates. */
  timespan: number | null;
  dateRange: DateRange;
  comparedDateRange?: DateRange;
  comparisonTimespan?: ComparisonTimespan;
}

/**
 * A preset wins over the dates. Chosen dates are widened to whole days in UTC, from the start of
 * the first to the end of the last. If either date is missing, the window is computed from the
 * timespan, or from 0 when that is null.
 */
const windowOf = ({ timespan, dateRange: { startDate, endDate } }: Period) =>
  timespan || !startDate || !endDate
    ? calculateTimespanForPresence(timespan ?? 0)
    : { t0: convertToUTCStartOfDay(startDate), t1: convertToUTCEndOfDay(endDate) };

/**
 * Converts the distance between chosen dates from milliseconds: dates exactly two days apart give
 * 172,800,000 / 1,000 = 172,800. A preset is in seconds already.
 */
const computeTimespanForGraph = ({ timespan, dateRange: { startDate, endDate } }: Period): number =>
  timespan || (Number(endDate) - Number(startDate)) / MS_IN_A_SECOND;

/**
 * While comparing, the same keys are colored twice in the same order, because the card pairs both
 * lists by index. Otherwise comparedDataKeys is absent, and the card's legend shows one color per
 * series.
 */
const coloredKeys = (
  dataKeys: readonly DataKey[],
  colors: Parameters<typeof generateColoredDataKeys>[1],
  isCompared: boolean,
) =>
  isCompared
    ? {
        dataKeys: generateColoredDataKeys(dataKeys, colors, ColorOptions.primaryCompared),
        comparedDataKeys: generateColoredDataKeys(dataKeys, colors, ColorOptions.secondaryCompared),
      }
    : { dataKeys: generateColoredDataKeys(dataKeys, colors) };

/** Loads the report of the period, and loads it again when the user chooses another period. */
const usePresenceReport = (period: Period) => {
  const { getPresenceData } = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const [isPending, setIsPending] = useState(true);

  // The store contains only the latest response. Each request waits for the previous one, so that the last report stays.
  const latest = useRef<Promise<unknown>>(Promise.resolve());
  const getData = async () => {
    // The window is fixed when the request is queued, not when its turn comes.
    const { t0, t1 } = windowOf(period);
    const report = latest.current.then(() => getPresenceData(t0, t1));
    // Keeps the queue going after a failure: without this catch, one rejected request would make
    // the following ones reject without being sent. The caller still gets the rejection through
    // `report`.
    latest.current = report.catch(() => undefined);
    return cancelablePromise(report);
  };
  // Counts loads, but no refreshes. Otherwise a refresh during a load would leave the load's spinner on the screen.
  const loads = useRef(0);
  // An effect event sees the period of the latest render, so the effect below can call it without
  // listing it as a dependency.
  const load = useEffectEvent(async () => {
    loads.current += 1;
    // Remembers which load this is. If load 2 starts while load 1 is waiting, load 1 finds 2 in
    // the counter when it ends and leaves the spinner for load 2 to hide.
    const own = loads.current;
    setIsPending(true);
    // The reason is wrapped in an object so that even a rejection with undefined counts as a
    // failure. It is held back so that the spinner can be hidden before the message is awaited.
    let failure: { reason: unknown } | undefined;
    await getData().catch((reason: unknown) => {
      failure = { reason };
    });
    if (loads.current === own) setIsPending(false);
    if (failure) await showFailure(failure.reason);
  });
  const { timespan, dateRange } = period;
  // Dates are compared by identity here, so new Date objects trigger a load even if they stand for
  // the same days.
  useEffect(() => {
    void load();
  }, [timespan, dateRange.startDate, dateRange.endDate]);

  const refresh = async () => {
    try {
      await getData();
    } catch (reason) {
      void showFailure(reason);
      // Rethrown so that the promise given to the scroll view rejects too, instead of looking like
      // a success.
      throw reason;
    }
  };
  return { isPending, refresh };
};

/** How many people pass by, come in, stay and return. */
export const LocationAnalyticsScreen = ({ initialTimespan }: { initialTimespan?: number }) => {
  const navigation = useCloseButton({ side: 'headerLeft' });
  const proximity = useAppSelector((state) => proximityCardDataSelector(state));
  const engagement = useAppSelector((state) => engagementCardDataSelector(state));
  const loyalty = useAppSelector((state) => loyaltyCardDataSelector(state));
  const [period, setPeriod] = useState<Period>(() => {
    const yesterday = getYesterday();
    return {
      timespan: initialTimespan ?? SECONDS_IN_A_DAY,
      dateRange: yesterday,
      comparedDateRange: yesterday,
    };
  });
  const { isPending, refresh } = usePresenceReport(period);
  const { timespan, dateRange, comparedDateRange, comparisonTimespan } = period;
  const isCompared = comparisonTimespan !== undefined;

  // A preset ends the comparison, while null, which stands for custom dates, keeps it. The dates
  // stay in both cases.
  const setTimespan = (next: number | null) =>
    setPeriod({ ...period, timespan: next, comparisonTimespan: next ? undefined : comparisonTimespan });
  const navigateToCustomDateScreen = () =>
    navigation.navigate('LocationAnalyticsDate', {
      initialDateRange: dateRange,
      initialComparedDateRange: comparedDateRange,
      initialComparisonTimespan: comparisonTimespan,
      // Runs later, from the date screen, hence the update from the current period and not from
      // the one captured here. The timespan isn't touched, since the text that leads there is
      // shown only without a preset. Omitted arguments overwrite the old comparison with
      // undefined.
      onConfirm: (range, comparedRange, comparison) =>
        setPeriod((current) => ({
          ...current,
          dateRange: range,
          comparedDateRange: comparedRange,
          comparisonTimespan: comparison,
        })),
    });

  const graphTimespan = computeTimespanForGraph(period);
  return (
    <View style={styles.fill}>
      <RefreshControlScrollView
        onRefresh={refresh}
        contentContainerStyle={[centredContent, styles.content]}
        testID="LocationAnalyticsScreen ScrollView"
      >
        <TimePicker
          showCustom
          timespan={timespan}
          setTimespan={setTimespan}
          testID="LocationAnalyticsScreen TimePicker"
        />
        {!timespan && (
          <KvoDateRangeText
            dateRange={dateRange}
            comparedDateRange={isCompared ? comparedDateRange : undefined}
            onPress={navigateToCustomDateScreen}
            testID="LocationAnalyticsScreen KvoDateRangeText"
          />
        )}
        {proximity && (
          <ProximityDataCard
            summaryData={labelProximitySummaryData(proximity.summaryData)}
            graphData={translateProximityData(proximity.graphData)}
            domain={proximity.domain}
            timespan={graphTimespan}
            {...coloredKeys(getProximityCardDataKeys(), PROXIMITY_CARD_COLORS, isCompared)}
            testID="ProximityDataCard"
          />
        )}
        {engagement && (
          <EngagementDataCard
            summaryData={labelEngagementSummaryData(engagement.summaryData)}
            graphData={translateEngagementData(engagement.graphData)}
            domain={engagement.domain}
            timespan={graphTimespan}
            {...coloredKeys(getEngagementCardDataKeys(), ENGAGEMENT_CARD_COLORS, isCompared)}
            testID="EngagementDataCard"
          />
        )}
        {loyalty && (
          <LoyaltyDataCard
            summaryData={labelLoyaltySummaryData(loyalty.summaryData)}
            graphData={translateLoyaltyData(loyalty.graphData)}
            domain={loyalty.domain}
            timespan={graphTimespan}
            {...coloredKeys(getLoyaltyCardDataKeys(), LOYALTY_CARD_COLORS, isCompared)}
            testID="LoyaltyDataCard"
          />
        )}
        {!isPending && !proximity && !engagement && !loyalty && (
          <KvoText screenStyles={styles.nothing}>{I18n.t('USAGE_CHART.NO_DATA')}</KvoText>
        )}
      </RefreshControlScrollView>
      <LoadingSpinner visible={isPending} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingBottom: SPACING.large },
  nothing: { margin: SPACING.large, textAlign: 'center' },
});

export default LocationAnalyticsScreen;
