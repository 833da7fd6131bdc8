/*
 * Draws the health card for a site's VPN peers: a count of those reachable now beside a status
 * icon, and a bar over the chosen timespan. The counts, the peers and the outage samples come from
 * separate store selectors, and `GraphAndVPNs` merges the samples of the peers into one timeline
 * before they become bar segments. The default export frames this with a `SummaryCard` and a row
 * leading to `PeersOverview`, and renders nothing when there are no peers.
 */
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { KvoText } from '@korrin/components/KvoText';
import { LegacySingleBarGraph } from '@korrin/components/LegacySingleBarGraph';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { LumoStatus } from '@korrin/domain/enums';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useAppSelector } from '@korrin/store/hooks';
import {
  getNetworkOfflinePeers,
  getNetworkOnlinePeers,
  getNetworkPeersStatus,
  getOutageData,
} from '@korrin/store/selectors/vpn';
import { useGlobalTimespan } from '@korrin/store/session';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import CaptionBox from './CaptionBox';
import { BESIDE_BAR } from './NetworkUptime';
import { getPeerGraphDataLumo, lumoMapPeerGraphDataToNonQuellonColors } from './peerGraphs';
import { StatusIconWrapper } from './StatusIconWrapper';
import type { HealthCardProps } from './useHealthData';
import { useMeasuredWidth } from './useMeasuredWidth';

const t = makeTranslator({ scope: 'VPN_HEALTH_OVERVIEW' });

/** Shows how many of the other sites can be reached now, and a bar of the times at which all of them could be reached. */
export const GraphAndVPNs = () => {
  // A missing count is taken as 0, so the sum below stays a number: 3 online and no offline count
  // give `3 / 3` with a good status.
  const reachable = useAppSelector(getNetworkOnlinePeers) ?? 0;
  const unreachable = useAppSelector(getNetworkOfflinePeers) ?? 0;
  const outages = useAppSelector(getOutageData);
  const peers = useAppSelector(getNetworkPeersStatus);
  const timespan = useGlobalTimespan();
  const { width, onLayout } = useMeasuredWidth(BESIDE_BAR);

  // Each sample is copied with its peer's id, since the merged list no longer tells whose it is.
  // Joining the peers one after the other can yield times such as 10, 30, 20, so the sort restores
  // 10, 20, 30. It reorders the fresh array from `flatMap`, not the arrays in the store.
  const samples = peers
    .flatMap(({ networkId }) =>
      (outages[networkId] ?? []).map((sample) => ({ ...sample, peerId: networkId })),
    )
    .sort((a, b) => a.ts - b.ts);
  const bar = lumoMapPeerGraphDataToNonQuellonColors(getPeerGraphDataLumo(samples, timespan));
  return (
    <View style={styles.row}>
      <CaptionBox caption={t('OVERALL')}>
        <StatusIconWrapper status={unreachable === 0 ? LumoStatus.good : LumoStatus.bad}>
          <KvoText textStyle="bigNumber">{`${reachable} / ${reachable + unreachable}`}</KvoText>
        </StatusIconWrapper>
      </CaptionBox>
      <View style={styles.graph} onLayout={onLayout}>
        {bar.length > 0 ? (
          <LegacySingleBarGraph data={bar} graphStyles={{ width, height: 12 }} />
        ) : (
          <KvoText screenStyles={styles.noData}>{t('NO_DATA')}</KvoText>
        )}
      </View>
    </View>
  );
};

/** Whether the other sites of the VPN can be reached. */
const SiteToSiteHealthOverview = ({ isLoading, reading }: Partial<HealthCardProps>) => {
  const { navigate } = useScreenNavigation();
  const peers = useAppSelector(getNetworkPeersStatus);
  // The hooks must stay above this return, because React needs the same hook calls on every
  // render, with or without peers.
  if (peers.length === 0) return null;
  return (
    <SummaryCard
      heading={t('TITLE')}
      subheading={t('SUBHEADING')}
      context="siteToSiteVPNHealthOverview"
      loading={isLoading}
      reading={reading}
      testID="SITE_TO_SITE_HEALTH_OVERVIEW_CARD"
    >
      <GraphAndVPNs />
      <DisclosureRow isFullButton screenStyles={styles.details} onPress={() => navigate('PeersOverview')}>
        {t('SITE_DETAILS')}
      </DisclosureRow>
    </SummaryCard>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  graph: { flex: 1, minWidth: 0 },
  details: { paddingHorizontal: 0 },
  noData: { color: LEGACY_COLORS.secondaryTextColor },
});

export default SiteToSiteHealthOverview;
