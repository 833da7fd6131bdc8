/*
 * Lists the user's support cases by organization, with the current organization first and the
 * others under a second heading. One read supplies all cases; they are grouped by organization
 * name and split into open and closed, and the search text is applied only when a group is drawn.
 * Both tables share that read, and pulling down repeats it. The header gets a button that leads to
 * a new case.
 */
import type { SupportCase } from '@korrin/api/resources/accounts';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { SearchBar } from '@korrin/components/SearchBar';
import { FONT_SIZES } from '@korrin/components/typography';
import { centredContent } from '@korrin/design/centred';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { filterData } from '@korrin/domain/search';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useAppSelector } from '@korrin/store/hooks';
import { SupportCaseStatusOptions } from '@korrin/store/reducers/support';
import { currentOrganizationName } from '@korrin/store/selectors/organizations';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { InfoBannerExpandable } from './InfoBannerExpandable';
import { SupportCaseListRowWrapper } from './SupportCaseListRow';
import { SupportCaseStatus } from './SupportCaseStatus';
import { useSupportCase } from './supportCases';
import { isClosed } from './supportCaseTexts';

const t = makeTranslator({ scope: 'SUPPORT_CENTER' });

/**
 * The search looks at these fields of a case only, so words from its messages find nothing.
 */
const SEARCH_FIELDS = ['caseNumber', 'subject'];

interface OrgCases {
  orgName: string;
  openCasesForOrg: SupportCase[];
  closedCasesForOrg: SupportCase[];
}

/**
 * Groups the cases in one pass. Groups stand in the order in which their organization first
 * appears, and cases keep their order within each list. For example, an open case of A, a closed
 * one of B and a closed one of A give A with one open and one closed case, then B with one closed
 * case.
 */
const groupByOrg = (cases: readonly SupportCase[]): OrgCases[] => {
  const groups = new Map<string, OrgCases>();
  for (const supportCase of cases) {
    const orgName = supportCase.organization.name;
    const group = groups.get(orgName) ?? { orgName, openCasesForOrg: [], closedCasesForOrg: [] };
    // Setting a group that is already in the map changes neither the group nor its place. The push
    // below works on the same object that the map holds, so nothing has to be stored afterwards.
    groups.set(orgName, group);
    (isClosed(supportCase) ? group.closedCasesForOrg : group.openCasesForOrg).push(supportCase);
  }
  return [...groups.values()];
};

export const NewSupportCasesButton = () => {
  const { navigate } = useScreenNavigation();
  return (
    <RoundedButton
      fontSize={FONT_SIZES.default}
      height={36}
      onPress={() => navigate('SearchSubject')}
      containerStyles={styles.newCase}
      textStyles={styles.oneLine}
    >
      {t('OPEN_CASE_BUTTON')}
    </RoundedButton>
  );
};

/**
 * Without cases it draws nothing, so that no status tag stands above an empty section. The status
 * is passed in by the caller and isn't read from the cases.
 */
const CaseSection = ({ cases, status }: { cases: readonly SupportCase[]; status: string }) =>
  cases.length > 0 && (
    <View style={styles.section}>
      <View style={styles.tag}>
        <SupportCaseStatus status={status} />
      </View>
      {cases.map((supportCase) => (
        <SupportCaseListRowWrapper key={supportCase.caseNumber} supportCase={supportCase} />
      ))}
    </View>
  );

/**
 * The search narrows the two sections but not the list of organizations, so the title of an
 * organization stays even if none of its cases match.
 */
const OrgRow = ({ group, searchText }: { group: OrgCases; searchText: string }) => {
  const { text } = useThemeColors();
  return (
    <DropDownRow
      noMargin
      openInitially
      useDefaultTextStyle
      title={group.orgName}
      titleTextStyle={[text.default, styles.company]}
    >
      <CaseSection
        cases={filterData(group.openCasesForOrg, SEARCH_FIELDS, searchText) ?? []}
        status={SupportCaseStatusOptions.supportPending}
      />
      <CaseSection
        cases={filterData(group.closedCasesForOrg, SEARCH_FIELDS, searchText) ?? []}
        status={SupportCaseStatusOptions.closed}
      />
    </DropDownRow>
  );
};

const Heading = ({ children }: { children: string }) => (
  <View style={[styles.heading, { borderColor: useThemeColors().border.borderColor }]}>
    <KvoText textStyle="label" accessibilityRole="header">
      {children}
    </KvoText>
  </View>
);

const NoData = () => (
  <KvoText textStyle="secondary" screenStyles={styles.noData}>
    {` ${t('NO_DATA')}`}
  </KvoText>
);

/** The user's support cases, of this company and of the others. */
export default function SupportCasesListScreen() {
  const navigation = useScreenNavigation();
  const company = useAppSelector(currentOrganizationName);
  const reading = useSupportCase();
  const { data: cases, refetch, isFetching } = reading;
  const [searchText, setSearchText] = useState('');
  // A layout effect sets the button before the screen is painted, so the header doesn't first
  // appear without it.
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <NewSupportCasesButton /> });
  }, [navigation]);

  const groups = groupByOrg(cases ?? []);
  // The current organization is recognised by its name, the same key that groupByOrg uses. If it
  // has no cases, own is undefined; its table then gets an empty list, and the filter below keeps
  // every group.
  const own = groups.find(({ orgName }) => orgName === company);
  const others = groups.filter((group) => group !== own);
  // The tables don't scroll by themselves, because the surrounding scroll view moves the whole
  // page and handles the refresh. An empty list shows NoData.
  const drawCases = (shown: readonly OrgCases[]) => (
    <KvoTable
      scrollEnabled={false}
      data={shown}
      keyExtractor={({ orgName }) => orgName}
      renderRow={(group) => <OrgRow group={group} searchText={searchText} />}
      reading={reading}
      emptyComponent={<NoData />}
    />
  );
  // The second heading and its table wait until there are cases to divide. Until then, only the
  // first table shows the state of the read that both have in common.
  return (
    <RefreshControlScrollView
      contentContainerStyle={centredContent}
      onRefresh={refetch}
      refreshing={isFetching}
    >
      <InfoBannerExpandable
        alertText={t('SUPPORT_INFO.LABEL')}
        expandedText={t('SUPPORT_INFO.DESCRIPTION')}
        textStyle="defaultSpacedLines"
      />
      <SearchBar withSearchBarBorder placeholder={t('SEARCH_PLACEHOLDER')} onChangeText={setSearchText} />
      <Heading>{t('ORGANIZATION.CURRENT')}</Heading>
      {drawCases(own ? [own] : [])}
      {cases && (
        <>
          <Heading>{t('ORGANIZATION.OTHERS')}</Heading>
          {drawCases(others)}
        </>
      )}
    </RefreshControlScrollView>
  );
}

const styles = StyleSheet.create({
  newCase: { marginRight: SPACING.small },
  oneLine: { whiteSpace: 'nowrap' } as object,
  company: { marginLeft: SPACING.default },
  heading: {
    paddingHorizontal: SPACING.default,
    paddingTop: SPACING.large,
    paddingBottom: SPACING.small,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  noData: { textAlign: 'center', padding: SPACING.default },
  section: { marginBottom: SPACING.default },
  tag: { marginHorizontal: SPACING.default },
});
