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
 * Returns a function that loads the cards' data, and rejects if a request in `work` fails. The function changes whenever it would
 * load other data.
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
    // The devices are always read: only a response shows whether the site has hardware.
    const work: Promise<unknown>[] = [actions.loadNodesAndStatuses(networkId)];
    if (hasClients) {
      work.push(
        showingAllNetworks
          ? actions.getNetworkUseblocks(networkId, eid, timespan)
          : actions.getSsidUseblocks(networkId, eid, homeSSID, timespan),
        actions.getCounterSets(networkId, eid),
      );
      // There can be thousands of clients, so the other cards don't wait for them.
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
    // The home screen works without this data, and not every user may read it, so failures are ignored.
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
