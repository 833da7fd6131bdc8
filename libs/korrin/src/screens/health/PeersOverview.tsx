/*
 * Loads the state of a VPN's peers into the store, joins it there by network ID and draws one row
 * per peer. The fetched results aren't used directly: the actions fill the store, and the
 * selectors bring peers, latencies and outages back into the component. `Header` and `renderPeer`
 * are plain functions without hooks, so they get all they need as arguments. The flag
 * `__TAVRIN_LUMO__` decides between two layouts: one has a time picker, latencies, wide bars and a
 * registry card, the other has a search field and short bars.
 */
import { workFor } from '@korrin/api/belonging';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { LegacySingleBarGraph } from '@korrin/components/LegacySingleBarGraph';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { TimePicker } from '@korrin/components/TimePicker';
import { useReading } from '@korrin/components/useReading';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { isNumber } from '@korrin/domain/guards';
import { ProductType } from '@korrin/domain/networks';
import { VPN_KEY } from '@korrin/domain/searchFields';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { VpnPeer } from '@korrin/store/reducers/vpn';
import { productTypeDevicesSelector } from '@korrin/store/selectors/devices';
import { getNetworkName } from '@korrin/store/selectors/organizations';
import { timespanState } from '@korrin/store/selectors/preferences';
import {
  getNetworkHasVpns,
  getNetworkPeersStatus,
  getOutageData,
  getPeerLatency,
  Reachability,
} from '@korrin/store/selectors/vpn';
import { useCurrentNetworkId } from '@korrin/store/session';
import { StyleSheet, View } from 'react-native';
import { LiveWhileShown } from '../ports/LiveWhileShown';
import { getPeerGraphData, getPeerGraphDataLumo, lumoMapPeerGraphDataToNonQuellonColors } from './peerGraphs';
import { RegistryInfoCard } from './RegistryInfoCard';
import { useMeasuredWidth } from './useMeasuredWidth';

const t = makeTranslator({ scope: 'VPN_HEALTH_OVERVIEW' });

const LONGEST_NAME = 15;
const BAR_HEIGHT = 12;

/**
 * The two apps build their bars with different functions. A row accepts the result of either and
 * hands it to the graph unchanged.
 */
type PeerBar =
  ReturnType<typeof lumoMapPeerGraphDataToNonQuellonColors> | ReturnType<typeof getPeerGraphData>;

/**
 * `latency` stays undefined for a peer without a value, and the lumo row then shows the text for
 * unknown.
 */
interface PeerRow extends VpnPeer {
  latency?: number;
  data: PeerBar;
}

/**
 * Called as a function and not used as a JSX tag, hence the positional arguments. Only the lumo
 * text takes `siteName`.
 */
export const Header = (numPeers: number, siteName: string) => (
  <KvoText textStyle="subheader" accessibilityRole="header" screenStyles={styles.header}>
    {__TAVRIN_LUMO__
      ? t('SITES_SCREEN.SUBHEADER', { numPeers, siteName })
      : I18n.t('VPN_DETAILS_SCREEN.OVERVIEW_TAB.SUBHEADER', { numPeers })}
  </KvoText>
);

/** `width` is that of the bar, which the enterprise app keeps short. */
export const renderPeer = ({ reachability, networkName, latency, data }: PeerRow, width: number) => {
  // Any state other than `reachable` gets the bad icon, so a peer whose state isn't known doesn't
  // look healthy.
  const dot = (
    <StatusIcon status={reachability === Reachability.reachable ? GeneralStatus.good : GeneralStatus.bad} />
  );
  const bar = <LegacySingleBarGraph roundCorners data={data} graphStyles={{ width, height: BAR_HEIGHT }} />;
  // The enterprise row fits on one line, with the bar after the name, and shows no latency.
  if (!__TAVRIN_LUMO__) {
    return (
      <View style={[styles.row, styles.line]}>
        {dot}
        <KvoText screenStyles={styles.enterpriseName}>{networkName}</KvoText>
        {bar}
      </View>
    );
  }
  // The lumo row puts the bar on its own line below the name. The latency is tested for being a
  // number and not for being truthy, so that 0 is shown as a value.
  return (
    <View style={styles.row}>
      <View style={styles.line}>
        {dot}
        <KvoText truncation={LONGEST_NAME} screenStyles={styles.name}>
          {networkName}
        </KvoText>
        <KvoText textStyle="smallSecondary">
          {t('AVERAGE_LATENCY')}
          {isNumber(latency) ? t('LATENCY_VALUE', { latency }) : I18n.t('UNKNOWN')}
        </KvoText>
      </View>
      {bar}
    </View>
  );
};

/**
 * Both props serve the table's own refresh and belong to the parent. They are separate from the
 * reading in this component, which covers its first load and a change of the time span.
 */
export interface PeersOverviewProps {
  onRefresh?: () => unknown;
  isRefreshing?: boolean;
}

/** Lists the other sites of the VPN: whether each can be reached, and when its tunnel was up. */
const PeersOverview = ({ onRefresh, isRefreshing = false }: PeersOverviewProps) => {
  const actions = useActions();
  const peers = useAppSelector(getNetworkPeersStatus);
  const latencies = useAppSelector(getPeerLatency);
  const outages = useAppSelector(getOutageData);
  const timespan = useAppSelector(timespanState);
  const siteName = useAppSelector(getNetworkName);
  // Takes the first appliance of the network. If there is none, `gateway` is undefined and the
  // registry card is left out.
  const [gateway] = useAppSelector((state) => productTypeDevicesSelector(state, ProductType.appliance));
  const { width, onLayout } = useMeasuredWidth(0);

  // The three requests run one after the other. The first is outside the `try`, so its failure
  // reaches the reading, while a failure of the later two is swallowed and leaves the reading
  // successful.
  const loadData = async () => {
    // Taken before the first `await`, and asked again before each further request, so that a load
    // which is no longer wanted stops between two steps.
    const { isWanted } = workFor('period');
    await actions.fetchVpnStatuses();
    try {
      // The request for the outages needs the peers from `fetchPeerStatuses`.
      if (isWanted()) await actions.fetchPeerStatuses();
      if (isWanted()) await actions.fetchPeerOutageDataWithTimespan(timespan);
    } catch {
      // The sites are listed without their bars.
    }
  };
  // The health tab has already loaded this data, unless the user has opened this screen by its URL or reloaded the page.
  const reading = useReading(loadData, useCurrentNetworkId(), useAppSelector(getNetworkHasVpns));
  const handleTimespanChange = (chosen: number | null) => {
    // Nothing chosen, which includes 0, leaves the time span and the loaded data as they are.
    if (!chosen) return;
    actions.setTimespan(chosen);
    void reading.refetch();
  };

  // The peers decide which rows exist, and the other two sources are looked up by `networkId`. If
  // there are peers A and B but outages only for A, there are still two rows, and the graph
  // function for B gets undefined. The spread comes first, so that `latency` and `data` win over
  // fields of the same name in the peer.
  const rows = peers.map((peer): PeerRow => {
    const samples = outages[peer.networkId];
    return {
      ...peer,
      latency: latencies[peer.networkId],
      data: __TAVRIN_LUMO__
        ? lumoMapPeerGraphDataToNonQuellonColors(getPeerGraphDataLumo(samples, timespan))
        : getPeerGraphData(samples, timespan),
    };
  });
  // A lumo row has a padding of `SPACING.default` on both sides, which the bar can't use. If that
  // were 16, a list 400 wide would leave 400 - 2 * 16 = 368. A change to the padding in
  // `styles.row` must be repeated here.
  const barWidth = __TAVRIN_LUMO__ ? width - 2 * SPACING.default : 100;
  // `onLayout` sits on the view around both the spinner and the table, so the width is measured
  // even while the data is loading. The spinner replaces the table during later fetches too, not
  // just the first.
  return (
    <FullScreenContainerView>
      {__TAVRIN_LUMO__ && <TimePicker timespan={timespan} setTimespan={handleTimespanChange} />}
      <View style={styles.list} onLayout={onLayout}>
        {reading.isFetching ? (
          <KvoSpinner style={styles.spinner} />
        ) : (
          <KvoTable
            data={rows}
            reading={reading}
            ListHeaderComponent={Header(rows.length, siteName)}
            renderRow={(row) => renderPeer(row, barWidth)}
            keyExtractor={({ networkId }) => networkId}
            onRefresh={onRefresh}
            refreshing={isRefreshing}
            onSearchChange={__TAVRIN_LUMO__ ? undefined : (text) => actions.setSearchText(VPN_KEY, text)}
          />
        )}
      </View>
      {__TAVRIN_LUMO__ && gateway && (
        <LiveWhileShown>
          <RegistryInfoCard applianceId={gateway.id} />
        </LiveWhileShown>
      )}
    </FullScreenContainerView>
  );
};

/**
 * `enterpriseName` has a fixed share of the line, so that the bars start at the same place however
 * long the names are.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  spinner: { flex: 1, alignSelf: 'center', justifyContent: 'center' },
  header: { margin: SPACING.default },
  row: { paddingHorizontal: SPACING.default, paddingVertical: SPACING.small, rowGap: SPACING.small },
  line: { flexDirection: 'row', alignItems: 'center', columnGap: SPACING.small },
  name: { flex: 1 },
  enterpriseName: { width: '45%' },
});

export default PeersOverview;
