/*
 * Defines cards of the home screen and the table that finds a card by its key. The cards defined
 * here read their data from the store themselves, and take from outside only whether the screen
 * loads and whether the card is being dragged. `useHomeNetwork` tells them which Wi-Fi network is
 * chosen, and with it they pick the figures of the whole site or those of one network. Some render
 * null when their data or their feature is absent. Those that lead to another screen call
 * `tellNetwork` first and then navigate.
 */
import { LocationAnalyticsSummaryCard } from '@korrin/components/LocationAnalyticsSummaryCard';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useTheme } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { ALL_SSIDS } from '@korrin/domain/homeSsid';
import { getLocationAnalyticsProps } from '@korrin/domain/presenceCards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { RequestStatus } from '@korrin/store/reducerHelpers';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { clientsSelector, counterSetsState } from '@korrin/store/selectors/clients';
import { getHighEventIpsCount, shouldShowSkeldraUISelector } from '@korrin/store/selectors/dnsSecurity';
import { networkUseblocksSelector } from '@korrin/store/selectors/networkSettings';
import { getNetworkTimezone } from '@korrin/store/selectors/organizations';
import {
  ExpandableCardKeys,
  isLocationAnalyticsEnabled,
  timespanState,
} from '@korrin/store/selectors/preferences';
import { locationAnalyticsSummaryCardDataSelector } from '@korrin/store/selectors/presence';
import {
  getClientRequestStatus,
  getTotalBlockedRequests,
  networkUseblocksLoadingState,
  ssidUseblocksLoadingState,
} from '@korrin/store/selectors/root';
import { ssidUseblocksState } from '@korrin/store/selectors/usage';
import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import { ClientsOverview } from './ClientsOverview';
import { ExpandableSummaryCard } from './ExpandableSummaryCard';
import { useHomeNetwork } from './homeNetwork';
import { QuickActionsCard } from './QuickActionsCard';
import { SecurityMeasuresSummary } from './SecurityMeasuresSummary';
import { UsageChart } from './UsageChart';
import { UsagePieChart } from './UsagePieChart';

const applications = makeTranslator({ scope: 'HOME.APPLICATIONS' });
const visitors = makeTranslator({ scope: 'LOCATION_ANALYTICS.SUMMARY_CARD' });

const PIE_SECTIONS = 4;

interface HomeCardProps {
  /** True while the home screen loads its data. */
  loading: boolean;
  dragging?: boolean;
}

/** The usage of the whole site, and that of the Wi-Fi network that is chosen on the home screen. */
const useUsage = () => {
  const { homeSSID, showingAllNetworks } = useHomeNetwork();
  const networkUsage = useAppSelector(networkUseblocksSelector);
  // Hooks must run in the same order at every render, so this one runs even if all networks are
  // shown. `homeSSID` is `MAX_SSIDS` then, and `usage` doesn't take the result.
  const ssidUsage = useAppSelector((state) => ssidUseblocksState(state, { ssidNumber: homeSSID }));
  // Both parts are returned beside `usage`, because the usage chart takes the two separately,
  // while the pie needs just the one that fits the choice.
  return { networkUsage, ssidUsage, usage: showingAllNetworks ? networkUsage : ssidUsage };
};

/**
 * Shows the security figures of the whole site. They aren't split by Wi-Fi network, so the card
 * disappears as soon as a single one is chosen.
 */
const SecurityCard = (props: HomeCardProps) => {
  const { navigate } = useScreenNavigation();
  const { showingAllNetworks, tellNetwork } = useHomeNetwork();
  const hasSecurity = useAppSelector(shouldShowSkeldraUISelector);
  const blockedRequests = useAppSelector(getTotalBlockedRequests);
  const highEventIps = useAppSelector(getHighEventIpsCount);
  // This return has to stay below the hooks. Above them, the number of hooks would change when the
  // user switches between one network and all of them, and React would throw.
  if (!showingAllNetworks || !hasSecurity) return null;
  return (
    <SecurityMeasuresSummary
      {...props}
      securityEventsCount={blockedRequests}
      highEventsClientsCount={highEventIps}
      onPressSecurityEvents={() => {
        tellNetwork();
        navigate('SecurityEventsList');
      }}
      onPressHighEvents={() => {
        tellNetwork();
        navigate('HighEventClientsList');
      }}
    />
  );
};

/**
 * Hands the unfiltered clients to the overview together with a filter, and turns the overview's
 * wish to navigate into a route with the right parameters.
 */
const ClientsCard = ({ loading, dragging }: HomeCardProps) => {
  const { navigate } = useScreenNavigation();
  const { homeSSID, showingAllNetworks, slot, tellNetwork } = useHomeNetwork();
  const timespan = useAppSelector(timespanState);
  const clients = useAppSelector(clientsSelector);
  const counterSets = useAppSelector(counterSetsState);
  const status = useAppSelector(getClientRequestStatus);
  // An empty list counts as not read yet. Together with the request status it decides between the
  // loading state and the error text, so a failed refresh keeps the clients that are already there
  // on show.
  const isUnread = clients.length === 0;
  // `homeSSID` would be `MAX_SSIDS` for all networks, but the overview and the usage list get
  // `ALL_SSIDS` for that case.
  const ssidNumber = showingAllNetworks ? ALL_SSIDS : homeSSID;

  // For one network the clients are narrowed twice, first by time span and then by network. The
  // time span filter differs between the two branches, so they can't share that step.
  const customFilter = (all: MergedClient[]): MergedClient[] =>
    showingAllNetworks
      ? CUSTOM_FILTERS.TIMESPAN_CLIENTS(timespan)(all)
      : CUSTOM_FILTERS.SSID_CLIENTS(homeSSID)(CUSTOM_FILTERS.TIMESPAN_CLIENTS_HOME(timespan)(all));
  return (
    <ClientsOverview
      clients={clients}
      counterSets={counterSets}
      customFilter={customFilter}
      ssidNumber={ssidNumber}
      navigate={(route, params) => {
        tellNetwork();
        // The list of clients gets the overview's own parameters. Any other route ends at the
        // usage by application, where those parameters are dropped and replaced by the chosen
        // network.
        if (route === 'ClientList') navigate('ClientList', params);
        else {
          // The name is empty for all networks, and also when the chosen number has no entry among
          // the slots.
          const ssidName = showingAllNetworks ? '' : (slot?.name ?? '');
          navigate('ApplicationUsageList', { ssidNumber, ssidName });
        }
      }}
      // There can be thousands of clients, so the home screen doesn't wait for them, and only this card shows that they load.
      loading={loading || (isUnread && status === RequestStatus.pending)}
      emptyText={isUnread && status === RequestStatus.failure ? I18n.t('NETWORK_ERROR') : undefined}
      context="deviceInfo"
      dragging={dragging}
    />
  );
};

/**
 * Leaves out `loading`, because the chart gets a separate fetching state for the site's usage and
 * for that of the single network.
 */
const UsageCard = ({ dragging }: HomeCardProps) => {
  const { showingAllNetworks } = useHomeNetwork();
  const { networkUsage, ssidUsage } = useUsage();
  const networkUsageIsFetching = useAppSelector(networkUseblocksLoadingState);
  const ssidUsageIsFetching = useAppSelector(ssidUseblocksLoadingState);
  const timespan = useAppSelector(timespanState);
  const timezone = useAppSelector(getNetworkTimezone);
  // The site's usage is required even when a single network is shown. Without it the card draws
  // nothing, whatever `ssidUsage` holds.
  if (!networkUsage) return null;
  return (
    <UsageChart
      {...{ networkUsage, ssidUsage, networkUsageIsFetching, ssidUsageIsFetching }}
      {...{ timespan, timezone, showingAllNetworks, dragging }}
    />
  );
};

/**
 * Shows the usage by application as a pie inside a card that can be expanded. While no usage is
 * known the pie gets an empty object, so the card keeps its frame and headings.
 */
const ApplicationsCard = (props: HomeCardProps) => {
  const { navigate } = useScreenNavigation();
  const { homeSSID, showingAllNetworks, slot, tellNetwork } = useHomeNetwork();
  const { usage } = useUsage();
  const counterSets = useAppSelector(counterSetsState);
  const theme = useTheme();
  const open = () => {
    tellNetwork();
    const ofSsid = { ssidName: slot?.name ?? '', ssidNumber: homeSSID };
    // Without parameters the list opens for the whole site. The name and number go along just for
    // a single network.
    navigate('ApplicationUsageList', showingAllNetworks ? undefined : ofSsid);
  };
  return (
    <ExpandableSummaryCard
      {...props}
      heading={applications('TITLE')}
      subheading={applications('SUBTITLE')}
      savePreferencesKey={ExpandableCardKeys.applicationUsage}
    >
      <UsagePieChart
        rusage={usage?.rusage ?? {}}
        counterSets={counterSets}
        numSections={PIE_SECTIONS}
        theme={theme}
        chartStyle={styles.pie}
        onPress={open}
      />
    </ExpandableSummaryCard>
  );
};

/**
 * Shows the visitor figures for the chosen time span, and nothing while there are no figures or
 * the feature is turned off.
 */
const VisitorsCard = (props: HomeCardProps) => {
  const { navigate } = useScreenNavigation();
  const { slot, tellNetwork } = useHomeNetwork();
  const timespan = useAppSelector(timespanState);
  // The time span is an argument of the selector, so another choice of it also selects other
  // figures here.
  const presence = useAppSelector((state) => locationAnalyticsSummaryCardDataSelector(state, timespan));
  const isEnabled = useAppSelector(isLocationAnalyticsEnabled);
  if (!presence || !isEnabled) return null;
  return (
    <ExpandableSummaryCard
      {...props}
      heading={visitors('HEADING')}
      subheading={visitors('SUBHEADING')}
      context="visitorInfo"
      savePreferencesKey={ExpandableCardKeys.locationAnalytics}
    >
      <LocationAnalyticsSummaryCard
        {...getLocationAnalyticsProps(slot, presence)}
        timespan={timespan}
        onPress={() => {
          tellNetwork();
          // The time span goes along, so that the next screen can start with the one whose figures
          // the user has just pressed.
          navigate('LocationAnalytics', { ssidName: slot?.name ?? '', initialTimespan: timespan });
        }}
      />
    </ExpandableSummaryCard>
  );
};

/**
 * What the table below holds for a key. The table's type allows undefined, so code that looks up a
 * key from a stored order has to handle one without a card.
 */
interface HomeCard {
  Card: ComponentType<HomeCardProps>;
  /** True if the card has something to show at a site without hardware, too. */
  needsNoHardware?: true;
}

/** The user's order of the cards is a list of these keys. A card that has nothing to show keeps its place in that order. */
export const homeCards: Readonly<Record<string, HomeCard | undefined>> = {
  [ExpandableCardKeys.securityMeasures]: { Card: SecurityCard, needsNoHardware: true },
  [ExpandableCardKeys.quickActions]: { Card: QuickActionsCard },
  [ExpandableCardKeys.clientsOverview]: { Card: ClientsCard },
  [ExpandableCardKeys.usageChart]: { Card: UsageCard },
  [ExpandableCardKeys.applicationUsage]: { Card: ApplicationsCard },
  [ExpandableCardKeys.locationAnalytics]: { Card: VisitorsCard },
};

/**
 * The constant stands below the components that use it. That works because they read it when they
 * render, after the whole module has run.
 */
const styles = StyleSheet.create({ pie: { marginLeft: SPACING.small } });
