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

/** Whether the current site blocks requests to dangerous websites. */
const useIsProtected = (): boolean => {
  const { data: organization } = useOrganization({ organizationId: useCurrentOrganizationId() });
  const { data: service } = useSkeldraStatus({ orgEid: organization?.eid });
  const { data: protection } = useSkeldraProtection({ networkId: useCurrentNetworkId() });
  return Boolean(
    service?.isSkeldraProvisioned && service.isSkeldraEnabled && protection?.skeldraProtectionEnabled,
  );
};

/**
 * Stores the first token that is fetched after the screen has mounted, or after a change of organisation has emptied the store. A
 * cached token may be another organisation's. Later tokens are ignored, because each new token would load the figures again.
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

/** The health of the current site. */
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
