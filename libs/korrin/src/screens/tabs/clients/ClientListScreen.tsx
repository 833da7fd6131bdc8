/*
 * Lists the clients of one site, with a search field, an online/offline filter and a link to each
 * client's details. ClientListScreen first settles the site, from the params or the session, and
 * shows NetworkChoice if there is none. In ClientList the rows pass through rowsOf, then the
 * filter state, then the text search. The tags and the filter sheet both read the same chosen
 * values and report changes through choose.
 */
import { useClients } from '@korrin/api/resources/clients';
import { useOrgNetwork, useOrgNetworks } from '@korrin/api/resources/organizations';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { FilterBottomSheet, type FilterBottomSheetMethods } from '@korrin/design/shared/FilterSheet';
import { FilterTagList } from '@korrin/design/shared/FilterTagList';
import type { FilterValues } from '@korrin/design/shared/filters';
import { SearchFilterSection } from '@korrin/design/shared/SearchFilterSection';
import { useFilteredState } from '@korrin/domain/filterState';
import { datePattern, dayAndTime, formatDate } from '@korrin/domain/formatters';
import { filterData } from '@korrin/domain/listTools';
import { CLIENTS_LIST_SEARCH_FIELDS } from '@korrin/domain/searchFields';
import { getTimespanName } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { useRef, useState } from 'react';
import { clientListFilterConfiguration, filtersOf, rowsOf } from './clientFilters';
import type { ClientListParams } from './listParams';

const t = makeTranslator({ scope: 'CLIENTS_LIST' });
const filterText = makeTranslator({ scope: 'SORT_FILTER' });

/** Asks for a site while none is chosen. */
const NetworkChoice = ({ onChoose }: { onChoose: (networkId: string) => void }) => {
  // The reading is passed to the list along with its data.
  const networks = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  return (
    <Screen.View>
      <List.FlashList
        label={I18n.t('ALERT_SETTINGS.SELECT_NETWORK')}
        data={networks.data}
        reading={networks}
        getItemData={({ id, name }) => ({ title: name, onPress: () => onChoose(id) })}
        emptyState={{ title: I18n.t('ALERT_SETTINGS.EMPTY') }}
      />
    </Screen.View>
  );
};

/** The clients that were connected at a site during the chosen period. */
const ClientList = ({ networkId, params }: { networkId: string; params: ClientListParams }) => {
  const { navigate } = useNewerNavigation();
  const timespan = useGlobalTimespan();
  // Supplies the time zone for the "last seen" texts. The list counts as loading until this
  // reading is done too, not just the clients.
  const network = useOrgNetwork({ organizationId: useCurrentOrganizationId(), networkId });
  const clients = useClients({ networkId, timespan });
  const [searchText, setSearchText] = useState('');
  const filterSheet = useRef<FilterBottomSheetMethods>(null);
  // customFilter is applied to the rows before they get here, so it has no tag and the user can't
  // remove it in the sheet.
  const { filters, filteredData, setFilters } = useFilteredState(
    filtersOf(params),
    rowsOf(clients.data ?? [], params.customFilter),
    { filterConfiguration: clientListFilterConfiguration },
  );
  // The search sees just the rows that the filters let through. The count in the list's label is
  // taken from this result.
  const shown = filterData(filteredData, CLIENTS_LIST_SEARCH_FIELDS, searchText) ?? [];

  // Copies the Set into an array for the tags and the sheet. Without a status filter it is empty.
  const chosen = [...(filters.get('isOnline') ?? [])];
  // Builds a new Map instead of changing the old one. { isOnline: ['online'] } gives one entry
  // with a Set of 'online'. An empty or missing list gives an empty Map, with no entry for
  // isOnline. The Map has no other keys, whatever filters were there before.
  const choose = ({ isOnline = [] }: FilterValues) =>
    setFilters(new Map(isOnline.length ? [['isOnline', new Set(isOnline.map(String))]] : []));

  // Looks at the unfiltered reading: if the site had clients but the filters or the search hide
  // them all, the text is about the filters. Otherwise it names the period in which no clients
  // were found.
  const emptyTitle = clients.data?.length
    ? filterText('EMPTY')
    : t('NO_CLIENTS_FOUND', { timespan: getTimespanName(timespan) });
  return (
    <Screen.View gap="none">
      <SearchFilterSection
        placeholder={t('SEARCH_PLACEHOLDER')}
        searchText={searchText}
        onSearchTextChange={setSearchText}
        onFilterPress={() => filterSheet.current?.present()}
      />
      <FilterTagList filters={{ isOnline: chosen.map((value) => ({ value })) }} onUpdateFilters={choose} />
      <Box flex={1}>
        <List.FlashList
          testID="CLIENT_LIST"
          data={shown}
          label={I18n.t(shown.length > 1 ? 'RESULTS.MANY' : 'RESULTS.ONE', { num: shown.length })}
          loading={network.isLoading || clients.isLoading}
          refreshing={clients.isRefetching}
          onRefresh={() => void clients.refetch()}
          getItemData={({ id, description, mac, lastSeen, status }) => ({
            title: description || mac,
            description: t('LAST_SEEN_AT', {
              date: formatDate(lastSeen, datePattern('MMM Do, hh:mm a', dayAndTime()), {
                tz: network.data?.timeZone,
              }),
            }),
            leftAccessory: <Status size={20} status={status === 'Online' ? 'positive' : 'negative'} />,
            // Passes on the param, not the resolved site. If it is undefined, the details screen
            // falls back to the current site by itself.
            onPress: () => navigate('ClientDetails', { id, networkId: params.networkId }),
          })}
          reading={clients}
          emptyState={{ title: emptyTitle }}
        />
      </Box>
      <FilterBottomSheet
        ref={filterSheet}
        initialFilters={{ isOnline: chosen }}
        availableFilters={{
          isOnline: {
            label: filterText('FILTER_OPTIONS.STATUS'),
            options: [
              { value: 'online', label: t('FILTER_VALUES.ONLINE') },
              { value: 'offline', label: t('FILTER_VALUES.OFFLINE') },
            ],
          },
        }}
        onUpdateFilters={choose}
      />
    </Screen.View>
  );
};

/** The key resets the list if it's opened again with other kinds of filters. */
export const ClientListScreen = () => {
  // The screen can be opened without params.
  const params = useScreenParams<'ClientList'>() ?? {};
  const { setParams } = useNewerNavigation();
  const currentNetworkId = useCurrentNetworkId();
  const networkId = params.networkId ?? currentNetworkId;
  // The choice goes into this route's params and leaves the current site as it is. The next render
  // then finds networkId and shows the list.
  if (!networkId) return <NetworkChoice onChoose={(id) => setParams({ networkId: id })} />;
  // Only the names of the filters count. A lone isOnline gives the key "isOnline" whatever its
  // values are, so the search text and filters survive a change of values. Another set of names
  // mounts a new list.
  const key = Object.keys(params.initialFilters ?? {}).join();
  return <ClientList key={key} networkId={networkId} params={params} />;
};

export default ClientListScreen;
