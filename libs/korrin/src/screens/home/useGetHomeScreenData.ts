import { calculateTimespanForPresence } from '@korrin/domain/dates';
import { ALL_SSIDS } from '@korrin/domain/homeSsid';
import { allRead } from '@korrin/domain/readings';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import {
  currentOrganization,
  encryptedNetworkIdSelector,
  getNetworkHasClients,
  networkTypesSelector,
} from '@korrin/store/selectors/organizations';
import { isLocationAnalyticsEnabled, timespanState } from '@korrin/store/selectors/preferences';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useCallback } from 'react';
import { useHomeNetwork } from './homeNetwork';

/**
 * Gives the function that loads what the cards show, and rejects when some of that couldn't be read. It is another one whenever
 * it would load something else.
 */
export const useGetHomeScreenData = ({ showingAllNetworks }: { showingAllNetworks: boolean }) => {
  const actions = useActions();
  const networkId = useCurrentNetworkId() ?? '';
  const eid = useAppSelector(encryptedNetworkIdSelector);
  const organizationId = useAppSelector(currentOrganization).id ?? '';
  const timespan = useAppSelector(timespanState);
  const hasPresence = useAppSelector(isLocationAnalyticsEnabled);
  const hasClients = Boolean(useAppSelector(getNetworkHasClients));
  const hasWireless = Boolean(useAppSelector(networkTypesSelector).hasWireless);
  const { homeSSID } = useHomeNetwork();

  return useCallback(async (): Promise<void> => {
    if (!eid) {
      await actions.fetchOrgNetworks(organizationId);
      return;
    }
    // Always: only an answer tells an empty site from one whose hardware nobody has seen yet.
    const work: Promise<unknown>[] = [actions.loadNodesAndStatuses(networkId)];
    if (hasClients) {
      work.push(
        showingAllNetworks
          ? actions.getNetworkUseblocks(networkId, eid, timespan)
          : actions.getSsidUseblocks(networkId, eid, homeSSID, timespan),
        actions.getCounterSets(networkId, eid),
      );
      // There can be thousands of clients, for whom the other cards don't wait.
      actions
        .getClientsAndUseblocks(timespan, showingAllNetworks ? ALL_SSIDS : homeSSID)
        .catch(() => undefined);
    }
    if (hasWireless) work.push(actions.getSsids(networkId));
    if (hasPresence) {
      const { t0, t1 } = calculateTimespanForPresence(timespan);
      work.push(actions.getPresenceData(t0, t1, timespan), actions.getWirelessSettings(networkId));
    }
    work.push(actions.fetchOrgNetworks(organizationId));
    // Other screens show these, and not everybody may read them.
    const others = [
      actions.fetchAdmins(),
      actions.fetchIpsecVPNSettings(),
      actions.fetchOrgs(),
      actions.fetchOrgNFOs(),
      actions.checkAndFetchSkeldraAction(actions.fetchSkeldraForHomeScreen),
    ];
    await Promise.allSettled([...work, ...others]);
    const { error } = await allRead(...work);
    if (!error) return;
    await actions.leaveLostOrganization().catch(() => undefined);
    throw error;
  }, [
    actions,
    networkId,
    eid,
    organizationId,
    timespan,
    homeSSID,
    showingAllNetworks,
    hasPresence,
    hasClients,
    hasWireless,
  ]);
};
