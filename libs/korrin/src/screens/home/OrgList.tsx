/*
 * Shows the organisations a user can choose from, with a search above them, and hands a pressed
 * one to the caller. Users with the SSO admin flag get a global search whose text stays in this
 * component, and its results replace the list as long as there is text. For other users, the
 * search text goes to the store, and the bar appears only for long lists. The build decides which
 * kind of row is drawn, and a choice of site ends in setNetwork.
 */
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { useRefreshControl } from '@korrin/components/refresh';
import { SearchBar } from '@korrin/components/SearchBar';
import { SPACING } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { searchTextState } from '@korrin/domain/search';
import { makeTranslator } from '@korrin/i18n/scoped';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { currentOrganization, getCurrentNetwork, getOrgCount } from '@korrin/store/selectors/organizations';
import { getIsTavrinSSOAdmin, getSSOAccessOrg } from '@korrin/store/selectors/root';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ListedOrg, OrgRowEnterprise, OrgRowLumo } from './OrgRows';
import { useLumoOrgSearch, useOrgStatuses, useOrgs } from './orgQueries';
import { withCurrentFirst } from './orgStatuses';

const t = makeTranslator({ scope: 'ORGANIZATION' });

/**
 * The limit itself counts as long: 9 organisations show no search bar, 10 show one.
 */
const ORGS_WITH_SEARCH = 10;

/** The organisations in the order in which a chooser shows them. */
export const useListedOrgs = (orgs: readonly ListedOrg[] = []): ListedOrg[] => {
  const { id } = useAppSelector(currentOrganization);
  const isAdmin = useAppSelector(getIsTavrinSSOAdmin);
  const accessOrg = useAppSelector(getSSOAccessOrg);
  const listed = withCurrentFirst(orgs, id);
  // Adds the organisation that was opened through the global search, unless the list already contains it.
  const isFound = isAdmin && accessOrg && !listed.some((org) => org.id === accessOrg.id);
  // The added organisation goes to the very front, ahead of what withCurrentFirst returns. The
  // check by id above matters for the table too, because it uses the id as the key of a row, and
  // keys must not repeat.
  return isFound ? [accessOrg, ...listed] : listed;
};

/** Shown only for a long list: a short one needs no search. */
export const OrgSearchRow = ({ count }: { count: number }) => {
  const { setSearchText } = useActions();
  if (count < ORGS_WITH_SEARCH) return null;
  return (
    <SearchBar
      placeholder={t('SEARCH_PLACEHOLDER')}
      onChangeText={(text) => setSearchText('ORGANIZATIONS', text)}
      testID="ORG_LIST.ORG_SEARCH_BAR"
    />
  );
};

interface OrgListProps {
  onPress: (org: ListedOrg) => void;
  /**
   * Only handed on to OrgRowLumo, which reports the start of a change of site with it.
   */
  setReqPending?: (isPending: boolean) => void;
}

export const OrgList = ({ onPress, setReqPending }: OrgListProps) => {
  const navigation = useNavigation();
  const { setCurrentNetwork } = useActions();
  const { id: currentOrgId } = useAppSelector(currentOrganization);
  const currentNetwork = useAppSelector(getCurrentNetwork);
  // Read from the store and not from the rows on display, so the search bar and the heading for
  // other organisations don't depend on the length of the listed array.
  const count = useAppSelector(getOrgCount);
  const isAdmin = useAppSelector(getIsTavrinSSOAdmin);
  const [orgs, reloadOrgs] = useOrgs();
  const listed = useListedOrgs(orgs);
  const [query, setQuery] = useState('');
  const search = useLumoOrgSearch(query);
  // Clearing the field brings the user's own list back, because an empty query doesn't count as a
  // search.
  const isSearching = isAdmin && query !== '';
  const localText = useAppSelector((state) => searchTextState(state)('ORGANIZATIONS'));
  // Tells a search without a match from a list that is merely empty, for example before it has
  // loaded. Only the first shows the NO_MATCH text.
  const hasSearchText = isSearching || localText !== '';
  const { data: statuses, refetch } = useOrgStatuses();
  const { data: networks } = useOrgNetworks({ organizationId: currentOrgId });
  // One pull reloads both the organisations and their statuses.
  const refreshControl = useRefreshControl(reloadOrgs, refetch);

  const setNetwork = (networkId: string) => {
    setCurrentNetwork(networkId);
    // For another site, the app restarts. For the current one, this screen has to be closed.
    if (networkId === currentNetwork?.id) navigation.goBack();
  };

  const header = isAdmin ? (
    <View style={styles.search}>
      <KvoText textStyle="label">{t('GLOBAL_SEARCH.LABEL')}</KvoText>
      <SearchBar
        placeholder={t('GLOBAL_SEARCH.PLACEHOLDER')}
        onChangeText={setQuery}
        testID="GLOBAL_SEARCH_INPUT"
      />
    </View>
  ) : (
    <OrgSearchRow count={count} />
  );

  const renderRow = (org: ListedOrg, index: number) => {
    // The part that both kinds of row need. As long as the statuses are not loaded, or if they
    // have no entry for this id, the row shows the dormant status.
    const row = {
      org,
      onPress,
      orgStatus: statuses?.[org.id] ?? GeneralStatus.dormant,
      testID: `org-${index}`,
    };
    return __TAVRIN_LUMO__ ? (
      <OrgRowLumo
        {...row}
        currentOrgId={currentOrgId}
        numberOfOrgs={count}
        currentNetworkId={currentNetwork?.id}
        networkData={networks}
        setNetwork={setNetwork}
        setReqPending={setReqPending}
      />
    ) : (
      <OrgRowEnterprise {...row} />
    );
  };

  // The table gets the search as its reading only while it shows the search results, so a search
  // in progress doesn't affect the user's own list.
  return (
    <>
      {header}
      <KvoTable
        testID="ORG_LIST.TABLE"
        data={isSearching ? search.data : listed}
        keyExtractor={({ id }) => id}
        reading={isSearching ? search : []}
        ListEmptyComponent={
          hasSearchText ? <KvoText screenStyles={styles.search}>{t('NO_MATCH')}</KvoText> : null
        }
        refreshControl={refreshControl}
        renderRow={renderRow}
      />
    </>
  );
};

const styles = StyleSheet.create({ search: { padding: SPACING.default } });
