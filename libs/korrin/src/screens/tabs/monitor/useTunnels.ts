import { type OrgNetwork, useOrgNetworks } from '@korrin/api/resources/organizations';
import { usePeerOutageData, useVpnStatuses } from '@korrin/api/resources/vpn';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';

/** The console identifies a tunnel by the node group of the site's gateway, or by the site if it has no node groups. */
const tunnelIdOf = (network: OrgNetwork | undefined): string | undefined =>
  network?.ngIds?.appliance?.ngEid ?? network?.eid;

/** Returns how well the current site reaches the organisation's other sites, now and over the chosen timespan. */
export const useTunnels = () => {
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const networks = useOrgNetworks({ organizationId });
  const statuses = useVpnStatuses({ organizationId });
  const network = networks.data?.find(({ id }) => id === networkId);
  const tunnelId = tunnelIdOf(network);
  const outages = usePeerOutageData({
    networkEid: tunnelId,
    timespan: useGlobalTimespan(),
    peerEids: networks.data?.filter((other) => other !== network).map((other) => tunnelIdOf(other) ?? ''),
  });
  return {
    siteName: network?.name ?? '',
    tunnelId,
    peers: statuses.data?.find((status) => status.networkId === networkId)?.tavrinVpnPeers,
    outages: outages.data,
    reading: [networks, statuses, outages],
    isLoading: [networks, statuses, outages].some((query) => query.isLoading),
    /** Returns the tunnel id of a peer, which is another site. */
    idOfPeer: (peerId: string) => tunnelIdOf(networks.data?.find(({ id }) => id === peerId)) ?? '',
  };
};
