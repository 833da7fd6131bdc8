/*
 * Lists the applications, or their categories, with their share of the traffic, for the site or
 * for one Wi-Fi network. `useUsage` requests the traffic and, if needed, the counter sets, and
 * reports progress and failure as `reading`. The rows take a separate path:
 * `applicationUsageSelector` derives them from the store, so they remain visible if a reload
 * fails. A press on a row opens the details screen with the same SSID.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { SetUsageButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { isGraphColor, LegacySingleBarGraph } from '@korrin/components/LegacySingleBarGraph';
import { ListRow } from '@korrin/components/ListRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { EllipsizeMode } from '@korrin/components/rowConstants';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { NAME_LINES } from '@korrin/components/UsageRow';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { PerfScreenNames, usePerfTrace } from '@korrin/design/screenTraces';
import { SPACING } from '@korrin/domain/constants';
import { formatPercent } from '@korrin/domain/formatters';
import { allRead } from '@korrin/domain/readings';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { counterSetsState } from '@korrin/store/selectors/clients';
import { getNetworkHasClients } from '@korrin/store/selectors/organizations';
import {
  type ApplicationUsageRow,
  applicationUsageSelector,
  assignColors,
} from '@korrin/store/selectors/usage';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useUsageSource } from './useUsageSource';

const t = makeTranslator({ scope: 'USAGE_ROW.enterprise' });

const barSize = { width: 120, height: 12 };

/**
 * With a `group`, the category takes the first subtitle and the share moves to the second. Without
 * one, the share moves up to the first, so no empty line is left between.
 */
const UsageRow = ({
  children,
  group,
  usage,
  percent,
  color,
  onPress,
}: ApplicationUsageRow & { onPress: () => void }) => {
  // The bar gets its colour only if `isGraphColor` accepts it for the colours of the present
  // theme. Otherwise the colour is left `undefined` and the choice falls to the graph.
  const { graphColors } = useThemeColors();
  const { value, unit } = formatAndParseKibibytes(usage);
  const share = t('PERCENT_OF_USAGE', { usage: `${value} ${unit}`, percentage: formatPercent(percent) });
  return (
    <ListRow
      numberOfLines={NAME_LINES}
      ellipsizeMode={EllipsizeMode.middle}
      subtitle1={group ? t('CATEGORY', { category: group }) : share}
      subtitle2={group ? share : undefined}
      accessory={
        <LegacySingleBarGraph
          roundCorners
          graphStyles={barSize}
          data={[{ percentage: percent, color: isGraphColor(color, graphColors) ? color : undefined }]}
        />
      }
      rowStyles={styles.row}
      leftStyle={styles.left}
      rightStyle={styles.right}
      onPress={onPress}
    >
      {children || I18n.t('APPLICATION_USAGE.UNKNOWN')}
    </ListRow>
  );
};

/** Loads the traffic when the screen opens, and again when the user refreshes the list. */
const useUsage = (ssidNumber: number | undefined) => {
  const actions = useActions();
  const { networkId, eid, timespan } = useUsageSource('ApplicationUsageListScreen');
  const hasClients = useAppSelector(getNetworkHasClients);
  // One counter set of any kind is enough to skip the request for them, even when the user
  // refreshes.
  const hasCounterSets = Object.keys(useAppSelector(counterSetsState)).length > 0;
  const [, stopTrace] = usePerfTrace(PerfScreenNames.applicationUsageListScreen);
  // Starts as true if there are clients, because the first render comes before the effect that
  // loads. The list would otherwise report success with no rows for a moment.
  const [isPending, setIsPending] = useState(hasClients === true);
  const [error, setError] = useState<unknown>(null);
  // Serves the first load, the refresh gesture and the retry. Without clients it requests nothing,
  // leaves the state alone and returns `undefined`, but still stops the trace.
  const load = async () => {
    let outcome: { error: unknown } | undefined;
    if (hasClients) {
      setIsPending(true);
      // If a request fails, the data in the store stays.
      outcome = await allRead(
        ssidNumber !== undefined && Number.isInteger(ssidNumber)
          ? actions.getSsidUseblocks(networkId, eid, ssidNumber, timespan)
          : actions.getNetworkUseblocks(networkId, eid, timespan),
        // Applications can't be listed without their names, which the counter sets contain.
        hasCounterSets || actions.getCounterSets(networkId, eid),
      );
      // Also stores the absence of an error, which clears the failure of an earlier attempt.
      setError(outcome.error);
      setIsPending(false);
    }
    // Stands outside the condition so that the trace also ends when there was nothing to request.
    void stopTrace();
    return outcome;
  };
  // The effect event reads the current `timespan` and `hasClients` without making them
  // dependencies.
  const open = useEffectEvent(load);
  // Runs on opening and when the network or the SSID changes. `void` discards the promise, since
  // an effect may return nothing but a cleanup function.
  useEffect(() => void open(), [networkId, ssidNumber]);
  // `isSuccess` is derived, not stored: it is true when no load is running and the last one had no
  // error. It therefore also holds when there are no clients and nothing was requested, which lets
  // the table show its empty text.
  return { load, reading: { isSuccess: !isPending && !error, isFetching: isPending, error, refetch: load } };
};

export interface ApplicationUsageListParams {
  /** Shows the traffic of one Wi-Fi network only. */
  ssidNumber?: number;
  ssidName?: string;
  /** Groups the applications by category. */
  groupApplications?: boolean;
}

/** The applications that use the internet connection, highest usage first. */
export const ApplicationUsageListScreen = (params: ApplicationUsageListParams) => {
  const { ssidNumber, ssidName } = params;
  const navigation = useScreenNavigation();
  // The selector gets all the params, so `groupApplications` takes effect here and has no
  // influence on what is requested.
  const usage = useAppSelector((state) => applicationUsageSelector(state, params));
  const { load, reading } = useUsage(ssidNumber);
  useLayoutEffect(() => {
    // Builds without this flag keep the header that the navigator gives the screen. They get no
    // section headers either, as the same flag decides that below.
    if (!__TAVRIN_LUMO__) return;
    navigation.setOptions({
      headerRight: () => <SetUsageButton onPress={() => navigation.navigate('SetUsage')} />,
    });
  }, [navigation]);

  // The selector's rows are copied first, so that colours written to a row don't change objects
  // that the selector may hand out again.
  const rows = assignColors(usage.map((row) => ({ ...row })));
  // With an `ssidName` the rows form one section under that name: `Guest` and three rows give `{
  // Guest: [row, row, row] }`. An empty list stays a plain array, since a section without rows
  // would still put a heading on the screen.
  return (
    <FullScreenContainerView>
      <KvoTable<ApplicationUsageRow>
        scrollViewTestID="APPLICATION_USAGE_LIST.SCROLL_VIEW"
        data={ssidName && rows.length > 0 ? { [ssidName]: rows } : rows}
        renderRow={(row) => <UsageRow {...row} />}
        onPress={({ id }) =>
          navigation.navigate('ApplicationUsageDetails', { applicationId: id, ssidName, ssidNumber })
        }
        renderSectionHeader={
          __TAVRIN_LUMO__
            ? ({ section: { key } }) => (
                <SectionListHeader
                  withHorizontalMargin
                  heading={I18n.t('ON_FOO_SECTION_HEADER', { section_name: key })}
                />
              )
            : undefined
        }
        onRefresh={load}
        refreshing={reading.isFetching}
        reading={reading}
        emptyComponent={<KvoText screenStyles={styles.none}>{I18n.t('USAGE_PIE.UNAVAILABLE')}</KvoText>}
      />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  left: { flex: 1, width: 'auto' },
  right: { width: 'auto', flexGrow: 0, flexShrink: 0 },
  row: { paddingLeft: SPACING.default, paddingRight: SPACING.large },
  none: { margin: SPACING.default },
});

export default ApplicationUsageListScreen;
