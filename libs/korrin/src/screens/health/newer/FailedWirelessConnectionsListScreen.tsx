/*
 * Joins four sources into one searchable list: the failures themselves, and the clients, devices
 * and SSIDs that put names to the addresses and numbers in them. `useFailures` loads and joins
 * them, and the screen filters the joined rows by the search text, so a search also finds the
 * names. The network has to be resolved before the clients, whose request needs its `eid`; the
 * other sources do not wait for it. Pressing a row hands the joined failure to the details screen.
 */
import { mapFromPrivateToPublicEndpoint, usePrivateClientListJson } from '@korrin/api/resources/clients';
import { useDevices } from '@korrin/api/resources/devices';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { useSsids } from '@korrin/api/resources/ssids';
import { useFailedConnections } from '@korrin/api/resources/wirelessStats';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { SearchBar } from '@korrin/design/SearchBar';
import { Text } from '@korrin/design/Text';
import { timeFromNow } from '@korrin/domain/dates';
import { filterData } from '@korrin/domain/search';
import { FAILED_WIRELESS_CLIENTS_SEARCH_FIELDS } from '@korrin/domain/searchFields';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { useState } from 'react';
import { formatClientsByMac, formatDevicesBySerial, formatFailedConnections } from './failedConnections';

const t = makeTranslator({ scope: 'NETWORK_OVERVIEW.WIRELESS_HEALTH.FAILED_CONNECTIONS' });

/**
 * The join runs on each render with whatever has arrived, as `formatFailedConnections` takes
 * missing lookups as empty. Rows could thus be built from the failures alone, and `isLoading`
 * tells the list that names are still to come.
 */
const useFailures = () => {
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const network = useOrgNetwork({ organizationId, networkId });
  const networkEid = network.data?.eid ?? '';
  const failures = useFailedConnections({ networkId, timespan: useGlobalTimespan() });
  const clients = usePrivateClientListJson(
    { networkEid },
    {
      enabled: Boolean(networkEid),
      // A failure names its client only by MAC address, so the answer is first brought into the
      // public shape and then keyed by that address.
      select: (answer) => formatClientsByMac(mapFromPrivateToPublicEndpoint(answer)),
    },
  );
  const devices = useDevices(
    { organizationId, networkId: networkId ?? undefined },
    { select: formatDevicesBySerial },
  );
  const ssids = useSsids({ networkId });
  // The network is not among these sources: it counts for the first load, but it is neither
  // fetched again by a refresh nor reported as refreshing.
  const sources = [failures, clients, devices, ssids];
  return {
    failures: formatFailedConnections(failures.data, clients.data, devices.data, ssids.data),
    // The clients need the site's `eid`, so this waits for the site, too. Without clients, the list shows addresses, not names.
    isLoading: [network, ...sources].some((source) => source.isLoading),
    reading: failures,
    isRefreshing: sources.some(({ isRefetching }) => isRefetching),
    refresh: () => {
      for (const source of sources) {
        // The clients are left out while there is no `networkEid`, in line with `enabled` above;
        // otherwise a refresh could ask for the clients of a site that is not known yet.
        if (source !== clients || networkEid) void source.refetch();
      }
    },
  };
};

/** Lists the failed attempts to connect to the Wi-Fi, with the reasons. */
export const FailedWirelessConnectionsListScreen = () => {
  // The screen may be opened without any parameters, hence the empty object to destructure.
  const { searchPrefill = '' } = useScreenParams<'FailedWirelessConnectionsList'>() ?? {};
  const { navigate } = useNewerNavigation();
  // The prefill is only the initial state. From then on the text belongs to the user, and a later
  // change of the parameter does not overwrite it.
  const [searchText, setSearchText] = useState(searchPrefill);
  const { failures, isLoading, reading, isRefreshing, refresh } = useFailures();
  return (
    <Screen.View gap="none">
      <Box paddingHorizontal="sm" paddingTop="sm">
        <SearchBar
          testID="SEARCH_BAR"
          placeholder={t('SEARCH')}
          value={searchText}
          onChangeText={setSearchText}
        />
      </Box>
      <Box flex={1}>
        <List.FlashList
          testID="FAILED_CONNECTION_LIST"
          data={filterData(failures, FAILED_WIRELESS_CLIENTS_SEARCH_FIELDS, searchText)}
          loading={isLoading}
          refreshing={isRefreshing}
          onRefresh={refresh}
          getItemData={(failure) => ({
            title: failure.clientName,
            description: timeFromNow(failure.ts),
            children: [
              t('REASON', { reason: failure.failureStep }),
              t('AP', { ap: failure.apName }),
              t('SSID', { ssid: failure.ssidName }),
            ].map((line) => (
              <Text key={line} size="p3" color="light">
                {line}
              </Text>
            )),
            onPress: () => navigate('FailedWirelessConnection', { failedConnection: failure }),
          })}
          reading={reading}
          emptyState={{ title: I18n.t('FAILED_CONNECTIONS_CARD.STATUS_TEXT.POSITIVE') }}
        />
      </Box>
    </Screen.View>
  );
};

export default FailedWirelessConnectionsListScreen;
