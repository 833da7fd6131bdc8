import { fewAtATime, queryInTurn } from '@korrin/api/fewAtATime';
import { useNetworkEvent } from '@korrin/api/resources/alerts';
import { useClients } from '@korrin/api/resources/clients';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { FilterBottomSheet, type FilterBottomSheetMethods } from '@korrin/design/shared/FilterSheet';
import { FilterTagList } from '@korrin/design/shared/FilterTagList';
import type { FilterValues } from '@korrin/design/shared/filters';
import { SearchFilterSection } from '@korrin/design/shared/SearchFilterSection';
import { Heading } from '@korrin/design/Text';
import { MS_IN_A_MIN } from '@korrin/domain/constants';
import { ALERTS_LIST_SEARCH_FIELDS, filterData } from '@korrin/domain/listTools';
import { failedOf, type Readings, readAgain } from '@korrin/domain/readings';
import { toList } from '@korrin/domain/units';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { useIsFocused } from '@react-navigation/native';
import { type UseQueryResult, useQueries } from '@tanstack/react-query';
import { useLayoutEffect, useRef, useState } from 'react';
import { AlertFeedList } from '../AlertFeedList';
import { type AlertSubject, type FeedItem, feedOf, isAboutClient } from '../alertFeed';

const allOf = <Data,>(results: UseQueryResult<Data[], unknown>[]) => ({
  lists: results.map(({ data }) => data ?? []),
  isLoading: results.some((result) => result.isLoading),
  readings: results.map(({ data, isSuccess, isFetching, isPaused, error, refetch }) => ({
    data,
    isSuccess,
    isFetching,
    isPaused,
    error,
    refetch,
  })),
});

// A company can have hundreds of sites, so only two are read at a time. Clients are read separately, alongside the alerts.
const readFewHistories = fewAtATime(2);
const readFewClients = fewAtATime(2);

/** The alerts of every site of the company. */
const useFeed = () => {
  const reading = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  const { data: networks = [] } = reading;
  const timespan = useGlobalTimespan();
  // Saving a change of a client, such as its name, waits until all client lists in use are loaded again. While another screen is
  // open, the lists of this screen don't count as in use, so the user doesn't wait for all sites.
  const subscribed = useIsFocused();
  const histories = useQueries({
    queries: networks.map(({ id }) => ({
      ...queryInTurn(readFewHistories, useNetworkEvent, { networkId: id }),
      staleTime: MS_IN_A_MIN,
    })),
    combine: allOf,
    subscribed,
  });
  const namesClient = histories.lists.map((events) => events.some(isAboutClient));
  const clients = useQueries({
    queries: networks.map(({ id }, index) => ({
      ...queryInTurn(readFewClients, useClients, { networkId: id, timespan }),
      staleTime: MS_IN_A_MIN,
      // A site can have thousands of clients, so they are only read for alerts about a client: first at the alert's own site, and
      // then at the others, where the client may be now.
      enabled: namesClient[index] || (!histories.isLoading && namesClient.includes(true)),
    })),
    combine: allOf,
    subscribed,
  });
  return {
    networks,
    missing: networks.filter((_, index) => failedOf(histories.readings[index] ?? []).length > 0),
    reading: [reading, ...histories.readings],
    isLoading: reading.isLoading || histories.isLoading,
    items: feedOf(
      networks.map((network, index) => ({
        network,
        events: histories.lists[index] ?? [],
        clients: clients.lists[index] ?? [],
      })),
    ),
  };
};

const MOST_NAMES = 5;

/** Names the sites whose alerts couldn't be read. Among the other alerts, the user wouldn't notice that they are missing. */
const MissingSites = ({ names, reading }: { names: readonly string[]; reading: Readings }) => (
  <Box paddingHorizontal="sm" paddingTop="sm">
    <List>
      <List.Item
        title={I18n.t('NETWORK_ERROR')}
        description={toList([...names.slice(0, MOST_NAMES), ...(names.length > MOST_NAMES ? ['…'] : [])])}
        rightAccessory={<Button kind="tertiary" text={I18n.t('RETRY')} onPress={() => readAgain(reading)} />}
      />
    </List>
  </Box>
);

/** Lists the alerts of all sites of the company. */
const AlertsScreen = () => {
  const navigation = useNewerNavigation();
  const { navigate } = navigation;
  const { networks, items, isLoading, missing, reading } = useFeed();
  const [searchText, setSearchText] = useState('');
  const [filters, setFilters] = useState<FilterValues>({});
  const filterSheet = useRef<FilterBottomSheetMethods>(null);

  useLayoutEffect(() => {
    navigation.setOptions({
      headerTitle: () => <Heading color="default.textIn.base">{I18n.t('ROOT_TITLES.ALERTS')}</Heading>,
      headerRight: () => (
        <Box paddingRight="sm">
          <Button.Icon
            icon="Gear"
            color="default.textIn.base"
            aria-label={I18n.t('SETTINGS_WORD')}
            onPress={() => navigation.navigate('NetworkSelection', { opens: 'AlertsSettings' })}
          />
        </Box>
      ),
    });
  }, [navigation]);

  const open = (subject: AlertSubject, { networkId }: FeedItem) => {
    switch (subject.kind) {
      case 'client':
        return navigate('ClientDetails', { id: subject.id ?? '', networkId: subject.networkId ?? networkId });
      case 'device':
        return navigate('DeviceDetails', { serial: subject.serial });
      case 'guests':
        return navigate('PresenceReport', { networkId });
      case 'usage':
        return navigate('NetworkUsage', { networkId });
    }
  };

  const { networks: chosen = [] } = filters;
  const optionOf = (name: string | number) => ({ value: name, label: String(name) });
  const ofChosen = items.filter(({ networkName }) => !chosen.length || chosen.includes(networkName));
  return (
    <Screen.View gap="none" testID="ALERTS_SCREEN">
      <SearchFilterSection
        placeholder={I18n.t('ALERTS_CENTER.SEARCH_PLACEHOLDER')}
        searchText={searchText}
        onSearchTextChange={setSearchText}
        onFilterPress={() => filterSheet.current?.present()}
      />
      <FilterTagList filters={{ networks: chosen.map(optionOf) }} onUpdateFilters={setFilters} />
      {items.length > 0 && missing.length > 0 && (
        <MissingSites names={missing.map(({ name }) => name)} reading={reading} />
      )}
      <Box flex={1}>
        <AlertFeedList
          items={filterData(ofChosen, ALERTS_LIST_SEARCH_FIELDS, searchText) ?? []}
          loading={isLoading}
          emptyTitle={I18n.t(
            items.length ? 'ALERTS_CENTER.EMPTY.SEARCH' : 'ALERTS_CENTER.EMPTY.ORGANIZATION',
          )}
          // If there are alerts, an empty list is the result of the filter, and not of a failed request.
          reading={items.length ? [] : reading}
          onOpen={open}
        />
      </Box>
      <FilterBottomSheet
        ref={filterSheet}
        initialFilters={filters}
        availableFilters={{
          networks: {
            label: I18n.t('SORT_FILTER.FILTER_OPTIONS.NETWORK'),
            options: [...new Set(networks.map(({ name }) => name))].map(optionOf),
          },
        }}
        onUpdateFilters={setFilters}
      />
    </Screen.View>
  );
};

export default AlertsScreen;
