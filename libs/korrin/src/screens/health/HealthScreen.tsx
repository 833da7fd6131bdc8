import { workFor } from '@korrin/api/belonging';
import { useSiteToSiteVPNSettings } from '@korrin/api/resources/vpn';
import { FullScreenContainerView } from '@korrin/components/containers';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { TimePicker } from '@korrin/components/TimePicker';
import { centredContent } from '@korrin/design/centred';
import { SPACING } from '@korrin/domain/constants';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { hasQZDevices } from '@korrin/store/selectors/devices';
import { timespanState } from '@korrin/store/selectors/preferences';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { useHasAlphaFeatures } from '@korrin/store/useNFOs';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import { AssociationStatsCard } from './AssociationStatsCard';
import { FailedConnectionsCard } from './FailedConnectionsCard';
import { LatencyStatsCard } from './LatencyStatsCard';
import { NetworkEventsCard } from './NetworkEventsCard';
import NetworkUptime from './NetworkUptime';
import SiteToSiteHealthOverview from './SiteToSiteHealthOverview';

const nothing = { failures: false, association: false, latency: false, siteToSite: false };
type Part = keyof typeof nothing;

/** Loads what the cards show, one request after the other. A card whose request fails goes on to show its spinner. */
const useHealthData = () => {
  const actions = useActions();
  const networkId = useAppSelector(currentNetworkState);
  const timespan = useAppSelector(timespanState);
  const { data: vpn } = useSiteToSiteVPNSettings({ networkId });
  const isHub = vpn?.mode === 'hub';
  const [loading, setLoading] = useState(nothing);

  const getData = async () => {
    if (!networkId) return undefined;
    let failure: { error: unknown } | undefined;
    const options = { networkId, timespan };
    const { isWanted } = workFor('period');
    const load = async (part: Part, ...requests: (() => Promise<unknown>)[]) => {
      try {
        for (const request of requests) if (isWanted()) await request();
        // The load for the period chosen meanwhile has its own answers to wait for.
        if (isWanted()) setLoading((current) => ({ ...current, [part]: false }));
      } catch (error) {
        // The other cards are loaded all the same.
        failure = { error };
      }
    };
    setLoading({ failures: true, association: true, latency: true, siteToSite: true });
    await load('failures', actions.getNetworkHealth, () => actions.getFailedConnections(options));
    await load('association', () => actions.getConnectionStats(options));
    await load('latency', () => actions.getLatencyStats(options));
    // The outages are asked for the peers that the answer before names.
    const ofVpn = [
      actions.fetchVpnStatuses,
      actions.fetchPeerStatuses,
      () => actions.fetchPeerOutageDataWithTimespan(timespan),
    ];
    await load('siteToSite', ...(isHub ? ofVpn : []));
    return failure;
  };
  const load = useEffectEvent(getData);
  useEffect(() => void load(), [networkId, timespan, isHub]);
  return { loading, timespan, refresh: getData };
};

/** How the current network fares: its uptime, the other sites, and how well clients connect. */
const HealthScreen = () => {
  const { setTimespan } = useActions();
  const { loading, timespan, refresh } = useHealthData();
  const hasGateway = useAppSelector(hasQZDevices);
  const hasAlphaFeatures = useHasAlphaFeatures();
  return (
    <FullScreenContainerView>
      <RefreshControlScrollView onRefresh={refresh} contentContainerStyle={[centredContent, styles.content]}>
        <TimePicker timespan={timespan} setTimespan={(seconds) => seconds && setTimespan(seconds)} />
        <NetworkUptime />
        <SiteToSiteHealthOverview isLoading={loading.siteToSite} />
        <LatencyStatsCard isLoading={loading.latency} />
        <FailedConnectionsCard isLoading={loading.failures} />
        {hasAlphaFeatures && hasGateway && <NetworkEventsCard />}
        <AssociationStatsCard isLoading={loading.association} />
      </RefreshControlScrollView>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ content: { paddingBottom: SPACING.extraLarge } });

export default HealthScreen;
