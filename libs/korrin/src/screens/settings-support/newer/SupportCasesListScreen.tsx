/*
 * Lists the support cases that carry the user's email, split into an open and a closed tab.
 * `useOwnCases` first looks up a site, then requests the cases with that site's `eid`. The screen
 * divides the result and shares it through a context, from which each tab takes its half, so the
 * tabs themselves need no more than a status. Within a tab the cases are grouped by company, with
 * the current company at the top. A banner with the support hours floats above both lists.
 */
import { type SupportCase, useSupportCases } from '@korrin/api/resources/accounts';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { openOlder, useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { centredContent } from '@korrin/design/centred';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Alert } from '@korrin/design/Status';
import { TabView, type TabViewMethods } from '@korrin/design/TabView';
import { Heading, Text } from '@korrin/design/Text';
import { useTheme } from '@korrin/design/theme';
import { fromSupportCaseTsToDate } from '@korrin/domain/dates';
import { failedOf, type Readings } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId, useCurrentOrganizationId, useCurrentUserEmail } from '@korrin/store/session';
import { createContext, useContext, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import { isClosed, timeSince } from '../supportCaseTexts';
import { useOpenCase } from './useOpenCase';

const t = makeTranslator({ scope: 'SUPPORT_CENTER.VARAz3' });

type CaseTab = 'open' | 'closed';

interface SupportCasesListValue {
  /** `undefined` while loading. */
  openCases?: readonly SupportCase[];
  closedCases?: readonly SupportCase[];
  /**
   * The requests behind the cases, from which the tabs tell loading from failure.
   */
  reading?: Readings;
  goToTab: (key: CaseTab) => void;
}

/**
 * Without a provider both lists are undefined and nothing has failed, so a tab would show itself
 * as loading.
 */
export const SupportCasesListContext = createContext<SupportCasesListValue>({ goToTab: () => {} });
export const useSupportCasesListContext = () => useContext(SupportCasesListContext);

const twoDigits = (value: number) => String(value).padStart(2, '0');
/** Formats a date as "05/17/23". */
const dateOf = (timestamp: string) => {
  const date = fromSupportCaseTsToDate(timestamp);
  // `getMonth()` counts from 0, hence the 1 that is added. The year keeps its last two digits:
  // 2023 gives 23, and 2005 gives 5, which is padded to "05".
  return [date.getMonth() + 1, date.getDate(), date.getFullYear() % 100].map(twoDigits).join('/');
};

/**
 * An open case shows how long ago it was created, a closed one two dates. The date of closing is
 * taken from the last modification.
 */
const describe = ({ createdDate, lastModifiedDate, status }: SupportCase) => {
  const opened = t('ROW_DESCRIPTION.OPEN');
  return isClosed({ status })
    ? `${opened}: ${dateOf(createdDate)} | ${t('ROW_DESCRIPTION.CLOSED')}: ${dateOf(lastModifiedDate)}`
    : `${opened}: ${timeSince(createdDate)}`;
};

export const SupportCasesListTab = ({ status }: { status: CaseTab }) => {
  const { openCases, closedCases, reading = [] } = useSupportCasesListContext();
  const organizationId = useCurrentOrganizationId();
  // Undefined means that the cases haven't arrived, unlike an empty list. The list below counts as
  // loading just while they are undefined and no request has failed; without the second condition,
  // a failure would leave it loading forever.
  const cases = status === 'open' ? openCases : closedCases;
  // A group has just a label and its cases, so the first case stands for the company. Groups are
  // formed by name, which means that companies with the same name share one.
  const isOwn = ({ data: [first] }: { data: SupportCase[] }) => first?.organization.id === organizationId;
  return (
    <List.FlashList
      reading={reading}
      loading={!cases && failedOf(reading).length === 0}
      data={cases ?? []}
      emptyState={{ title: t('NO_DATA', { scope: 'SUPPORT_CENTER' }) }}
      groupBy={({ organization }) => organization.name}
      sortGroupBy={(a, b) => {
        // If one of the two groups is the current company's, it goes first whatever its label.
        if (isOwn(a) !== isOwn(b)) return isOwn(a) ? -1 : 1;
        if (a.label === b.label) return 0;
        // Compares character codes and not by language, so "Zeta" comes before "alpha".
        return a.label > b.label ? 1 : -1;
      }}
      getItemData={(supportCase) => ({
        title: supportCase.subject,
        description: describe(supportCase),
        leftAccessory: <Icon name={status === 'open' ? 'ChatCircleText' : 'Archive'} />,
        onPress: () => openOlder('SupportCaseDetails', { supportCase, caseNumber: supportCase.caseNumber }),
      })}
      // Room to scroll the last rows out from under the banner.
      ListFooterComponent={<Box paddingBottom="xl" />}
    />
  );
};

/**
 * The elements get no cases as props. They read them from the context, which is why `tabs` can be
 * called without arguments.
 */
const tabs = () =>
  ({
    open: { title: t('TAB_TITLES.OPEN'), view: <SupportCasesListTab status="open" /> },
    closed: { title: t('TAB_TITLES.CLOSED'), view: <SupportCasesListTab status="closed" /> },
  }) satisfies Record<CaseTab, object>;

/**
 * Lies over the bottom of the list. `pointerEvents="none"` lets touches through to the rows
 * beneath, which couldn't be pressed or scrolled there otherwise.
 */
const SupportHours = () => {
  const { SizeInputPaddingHorizMd: edge } = useTheme();
  return (
    <View pointerEvents="none" style={{ position: 'absolute', left: 0, right: 0, bottom: edge }}>
      <View style={[centredContent, { paddingHorizontal: edge }]}>
        <Box backgroundColor="info.bg.strong.base" borderRadius="md" padding="sm" gap="2xs">
          <Box flexDirection="row" alignItems="center" gap="xs">
            <Alert status="informational" />
            <Text weight="bold">{t('SUPPORT_INFO.LABEL', { scope: 'SUPPORT_CENTER' })}</Text>
          </Box>
          <Box paddingLeft="xl">
            <Text>{t('SUPPORT_INFO.DESCRIPTION')}</Text>
          </Box>
        </Box>
      </View>
    </View>
  );
};

/**
 * Two requests in a row: the second needs the `eid` that the first selects from the company's
 * sites.
 */
const useOwnCases = (): { cases?: readonly SupportCase[]; reading: Readings } => {
  const networkId = useCurrentNetworkId();
  const userEmail = useCurrentUserEmail() ?? '';
  const networks = useOrgNetworks(
    { organizationId: useCurrentOrganizationId() },
    // If all sites are chosen, any of them will do: the cases are the same in each.
    { select: (all) => all.find(({ id }) => !networkId || id === networkId)?.eid },
  );
  // The answer is narrowed to the cases whose `suppliedEmail` equals the user's, so cases supplied
  // with another address don't appear.
  const cases = useSupportCases(
    { encryptedNetworkId: networks.data, userEmail },
    { select: (all) => all.filter(({ suppliedEmail }) => suppliedEmail === userEmail) },
  );
  // Both requests are reported. If the lookup of the site fails, the tabs can show that failure
  // and don't wait for cases.
  return { cases: cases.data, reading: [networks, cases] };
};

/** The user's support cases, the open ones and the archive. */
export const SupportCasesListScreen = () => {
  const navigation = useNewerNavigation();
  const { cases, reading } = useOwnCases();
  const tabView = useRef<TabViewMethods>(null);
  // The effect event keeps the handler out of the dependencies below, so the header is set once
  // per `navigation` and still calls the latest handler.
  const openCase = useEffectEvent(useOpenCase());
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => <Button.Nav text="New" trailingIcon="Plus" onPress={() => openCase()} />,
    });
  }, [navigation]);
  // Both lists come from the same cases and the same test, so a case is in exactly one of them.
  // Until the cases arrive both stay undefined, which the tabs take as loading.
  return (
    <SupportCasesListContext
      value={{
        openCases: cases?.filter((supportCase) => !isClosed(supportCase)),
        closedCases: cases?.filter(isClosed),
        reading,
        goToTab: (key) => tabView.current?.goToTab(key),
      }}
    >
      <Screen.View>
        <Box padding="sm">
          <Heading size="h1">{t('TITLE')}</Heading>
        </Box>
        <TabView ref={tabView} tabs={tabs()} />
        <SupportHours />
      </Screen.View>
    </SupportCasesListContext>
  );
};

export default SupportCasesListScreen;
