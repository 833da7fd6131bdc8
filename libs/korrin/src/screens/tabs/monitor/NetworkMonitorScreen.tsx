import {
  useSkeldraAuthToken,
  useSkeldraProtection,
  useSkeldraStatus,
} from '@korrin/api/resources/dnsSecurity';
import { useOrganization, useOrgNetworks } from '@korrin/api/resources/organizations';
import { useSiteToSiteVPNSettings } from '@korrin/api/resources/vpn';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Screen } from '@korrin/design/Screen';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useSkeldraAuthTokenStore } from '@korrin/store/skeldraAuthToken';
import { useRef } from 'react';
import { DeviceOverviewCard } from '../../devices/DeviceOverviewCard';
import { ClientsOverviewCard } from '../../health/newer/ClientsOverviewCard';
import { NetworkUptime } from './NetworkUptime';
import { NoNetworks } from './NoNetworks';
import { SecurityMeasuresCard } from './SecurityMeasuresCard';
import { SiteToSiteVpnCard } from './SiteToSiteVpnCard';
import { ConnectionStatsCard, FailedConnectionsCard, WirelessLatencyCard } from './wirelessCards';

/** Whether requests to dangerous sites are blocked here. */
const useIsProtected = (): boolean => {
  const { data: organization } = useOrganization({ organizationId: useCurrentOrganizationId() });
  const { data: service } = useSkeldraStatus({ orgEid: organization?.eid });
  const { data: protection } = useSkeldraProtection({ networkId: useCurrentNetworkId() });
  return Boolean(
    service?.isSkeldraProvisioned && service.isSkeldraEnabled && protection?.skeldraProtectionEnabled,
  );
};

/**
 * Keeps the first token that is fetched while the screen is there, and the first after a change of organisation, which
 * empties the store. One from the cache may be another organisation's, and the cloud makes a new one at each call.
 */
const useFreshToken = (): void => {
  const { accessToken, setAccessToken } = useSkeldraAuthTokenStore();
  const isFresh = useRef(false);
  useSkeldraAuthToken(
    {},
    {
      onSuccess: ({ token }) => {
        if (!isFresh.current || !accessToken) setAccessToken(token);
        isFresh.current = true;
      },
    },
  );
};

/** How the current network is doing. */
export const NetworkMonitorScreen = () => {
  const networkId = useCurrentNetworkId();
  const networks = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  const { data: vpn } = useSiteToSiteVPNSettings({ networkId });
  useFreshToken();
  const isProtected = useIsProtected();

  if (!networks.data) return <Waiting reading={networks} />;
  if (networks.data.length === 0) {
    return (
      <Screen addDefaultPadding>
        <NoNetworks />
      </Screen>
    );
  }
  return (
    <Screen addDefaultPadding testID="NETWORK_MONITOR_SCREEN">
      <DeviceOverviewCard networkId={networkId ?? undefined} />
      <NetworkUptime />
      {isProtected && <SecurityMeasuresCard />}
      <ClientsOverviewCard />
      <WirelessLatencyCard />
      <FailedConnectionsCard />
      <ConnectionStatsCard />
      {vpn?.mode !== 'none' && <SiteToSiteVpnCard />}
    </Screen>
  );
};
