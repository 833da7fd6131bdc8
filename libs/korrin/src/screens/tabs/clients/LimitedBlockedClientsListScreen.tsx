/*
 * Lists the clients of the current site that are held back by a policy, with a search field and a
 * filter by kind of policy. `policyRows` joins the policies with the clients, the SSIDs and the
 * gateway's name, and the rows then pass through two filters: first the chosen kinds, then the
 * search text. The filter sheet and the tags below the search field both change the same `chosen`
 * state through `choose`, so they stay in step.
 */
import { useClients } from '@korrin/api/resources/clients';
import { useConfiguredLumoSsids } from '@korrin/api/resources/ssids';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { FilterBottomSheet, type FilterBottomSheetMethods } from '@korrin/design/shared/FilterSheet';
import { FilterTagList } from '@korrin/design/shared/FilterTagList';
import type { FilterValues } from '@korrin/design/shared/filters';
import { SearchFilterSection } from '@korrin/design/shared/SearchFilterSection';
import { filterData } from '@korrin/domain/listTools';
import { addNewlinesWhereCommaDetected } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useGlobalTimespan } from '@korrin/store/session';
import { useRef, useState } from 'react';
import { type PolicyKind, policyKinds, policyRows } from './policyRows';
import { useClientPolicies, useGatewayName } from './useClientAccess';

const t = makeTranslator({ scope: 'CLIENTS_LIST' });

const labels = { Blocked: 'BLOCKED_LABEL', Limited: 'LIMITED_LABEL' } as const;
const optionOf = (kind: PolicyKind) => ({ value: kind, label: t(labels[kind]) });

/** The clients that are blocked or limited at the current site, and where. */
export const LimitedBlockedClientsListScreen = () => {
  // The screen can be opened without parameters. With an SSID number, `policyRows` narrows the
  // list to that SSID.
  const { ssidNumber } = useScreenParams<'LimitedBlockedClients'>() ?? {};
  const { navigate } = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  // The list takes its loading and failure state from this reading alone. The three readings below
  // only add to the rows, which are built from whatever has arrived.
  const policies = useClientPolicies(networkId);
  const { data: clients } = useClients({ networkId, timespan: useGlobalTimespan() });
  const { data: ssids } = useConfiguredLumoSsids({ networkId });
  const { data: gatewayName } = useGatewayName(networkId);
  const [chosen, setChosen] = useState<readonly PolicyKind[]>([]);
  const [searchText, setSearchText] = useState('');
  const filterSheet = useRef<FilterBottomSheetMethods>(null);

  // Filters `policyKinds` instead of storing the given values, so the result has the fixed order
  // of that list, without duplicates or unknown values. If `policyTypes` is missing, the filter is
  // cleared.
  const choose = ({ policyTypes = [] }: FilterValues) =>
    setChosen(policyKinds.filter((kind) => policyTypes.includes(kind)));
  // An empty choice means no filter. One matching kind is enough to keep a row, and the row keeps
  // its whole subtitle: with "Limited" chosen, a client that is blocked on one SSID and limited on
  // another still shows both lines.
  const rows = policyRows({ policies: policies.data, clients, ssids, gatewayName }, ssidNumber).filter(
    ({ kinds }) => chosen.length === 0 || kinds.some((kind) => chosen.includes(kind)),
  );
  // Looks at the site's policies and not at the rows. If there are policies but the SSID, the
  // kinds or the search text hide them all, the title is that of a search without results.
  const emptyTitle = t(`LIMITED_AND_BLOCKED_LIST.${policies.data?.length ? 'EMPTY_SEARCH' : 'EMPTY'}`);
  return (
    <Screen.View gap="none">
      <SearchFilterSection
        placeholder={t('LIMITED_AND_BLOCKED_LIST.SEARCH_PLACEHOLDER')}
        searchText={searchText}
        onSearchTextChange={setSearchText}
        onFilterPress={() => filterSheet.current?.present()}
      />
      <FilterTagList filters={{ policyTypes: chosen.map(optionOf) }} onUpdateFilters={choose} />
      <Box flex={1}>
        <List.FlashList
          data={filterData(rows, ['mac', 'name', 'subtitle'], searchText) ?? []}
          loading={policies.isFetching}
          getItemData={({ id, name, subtitle, status }) => ({
            title: name,
            description: addNewlinesWhereCommaDetected(subtitle.join(',')),
            leftAccessory: <Status size={20} status={status === 'Online' ? 'positive' : 'negative'} />,
            onPress: () => navigate('ClientDetails', { id }),
          })}
          reading={policies}
          emptyState={{ title: emptyTitle }}
        />
      </Box>
      <FilterBottomSheet
        ref={filterSheet}
        initialFilters={{ policyTypes: chosen }}
        availableFilters={{
          policyTypes: {
            label: I18n.t('SORT_FILTER.FILTER_OPTIONS.POLICY_TYPE'),
            options: policyKinds.map(optionOf),
          },
        }}
        onUpdateFilters={choose}
      />
    </Screen.View>
  );
};

export default LimitedBlockedClientsListScreen;
