import { workFor } from '@korrin/api/belonging';
import { queryClient } from '@korrin/api/queries';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { InlineAlert } from '@korrin/components/alerts';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { LocationAnalyticsSummaryCard } from '@korrin/components/LocationAnalyticsSummaryCard';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RefreshButton } from '@korrin/components/RefreshButton';
import { useTheme } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { confirmDeleteWarning, showFailure } from '@korrin/domain/dialogs';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { ALL_SSIDS } from '@korrin/domain/homeSsid';
import { launchLumoWebApp } from '@korrin/domain/links';
import { getLocationAnalyticsProps } from '@korrin/domain/presenceCards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { isWeb } from '@korrin/platform/build';
import { sendSetHomeNetworkEvent } from '@korrin/store/actions/analytics';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { clientsSelector, counterSetsState } from '@korrin/store/selectors/clients';
import { onlineQWsWithPublicIPSelector } from '@korrin/store/selectors/devices';
import { getHighEventIpsCount, shouldShowSkeldraUISelector } from '@korrin/store/selectors/dnsSecurity';
import { networkUseblocksSelector } from '@korrin/store/selectors/networkSettings';
import { getNetworkTimezone, getOrgNetworksCount } from '@korrin/store/selectors/organizations';
import {
  ExpandableCardKeys,
  getHomeScreenCardsOrder,
  isLocationAnalyticsEnabled,
  timespanState,
} from '@korrin/store/selectors/preferences';
import { locationAnalyticsSummaryCardDataSelector } from '@korrin/store/selectors/presence';
import {
  getTotalBlockedRequests,
  networkUseblocksLoadingState,
  ssidUseblocksLoadingState,
} from '@korrin/store/selectors/root';
import { canWarnInvalidBridegeModeOnSSID, hasInvalidBridgeSSIDSelector } from '@korrin/store/selectors/ssids';
import { ssidUseblocksState } from '@korrin/store/selectors/usage';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import { ClientsOverview } from './ClientsOverview';
import { DraggableList } from './DraggableList';
import { ExpandableSummaryCard } from './ExpandableSummaryCard';
import { useHomeNetwork } from './homeNetwork';
import { QuickActionsCard } from './QuickActionsCard';
import { SecurityMeasuresSummary } from './SecurityMeasuresSummary';
import { UsageChart } from './UsageChart';
import { UsagePieChart } from './UsagePieChart';
import { useHasDevices } from './useHasDevices';

const t = makeTranslator({ scope: 'HOME' });
const feedback = makeTranslator({ scope: 'FEEDBACK_REQUEST' });
const webApp = makeTranslator({ scope: 'WEBAPP.ALERT' });
const visitors = makeTranslator({ scope: 'LOCATION_ANALYTICS.SUMMARY_CARD' });

const PIE_SECTIONS = 4;

interface HomeDataProps {
  /** The home screen loads its data. */
  reqPending: boolean;
  setReqPending: (isPending: boolean) => void;
}

const allVisible = {
  hasUnreadInvalidBridgeSSIDAlert: true,
  hasUnreadAlert: true,
  hasUnreadWebappAlert: true,
};

/** Starts the load; settles when it has ended, so that a button can say so. */
const useRefresh = ({ reqPending, setReqPending }: HomeDataProps) => {
  const waiting = useRef<(() => void)[]>([]);
  useEffect(() => {
    if (reqPending) return;
    for (const end of waiting.current.splice(0)) end();
  }, [reqPending]);
  return () =>
    new Promise<void>((resolve) => {
      waiting.current.push(resolve);
      setReqPending(true);
    });
};

/** The cards of the home screen in the user's own order. */
export const DraggableHomeScreenCards = ({ reqPending, setReqPending }: HomeDataProps) => {
  const { navigate } = useScreenNavigation();
  const actions = useActions();
  const theme = useTheme();
  const order = useAppSelector(getHomeScreenCardsOrder);
  const { homeSSID, showingAllNetworks, slot } = useHomeNetwork();
  const networkId = useCurrentNetworkId();
  const organizationId = useCurrentOrganizationId();
  const networksCount = useAppSelector(getOrgNetworksCount);
  const timespan = useAppSelector(timespanState);
  const timezone = useAppSelector(getNetworkTimezone);
  const hasDevices = useHasDevices(reqPending);
  const clients = useAppSelector(clientsSelector);
  const counterSets = useAppSelector(counterSetsState);
  const networkUsage = useAppSelector(networkUseblocksSelector);
  const networkUsageIsFetching = useAppSelector(networkUseblocksLoadingState);
  const ssidUsage = useAppSelector((state) => ssidUseblocksState(state, { ssidNumber: homeSSID }));
  const ssidUsageIsFetching = useAppSelector(ssidUseblocksLoadingState);
  const hasSecurity = useAppSelector(shouldShowSkeldraUISelector);
  const blockedRequests = useAppSelector(getTotalBlockedRequests);
  const highEventIps = useAppSelector(getHighEventIpsCount);
  const presence = useAppSelector((state) => locationAnalyticsSummaryCardDataSelector(state, timespan));
  const hasPresence = useAppSelector(isLocationAnalyticsEnabled);
  const hasInvalidBridge = useAppSelector(hasInvalidBridgeSSIDSelector);
  const mayWarnOfBridge = useAppSelector(canWarnInvalidBridegeModeOnSSID);
  const publicAccessPoints = useAppSelector(onlineQWsWithPublicIPSelector);
  const refresh = useRefresh({ reqPending, setReqPending });
  const [visible, setVisible] = useState(allVisible);
  const [isDeleting, setIsDeleting] = useState(false);

  const ssidName = slot?.name ?? '';
  const tellNetwork = () => sendSetHomeNetworkEvent(homeSSID);
  const closeAlertCard = (name: keyof typeof allVisible) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setVisible((current) => ({ ...current, [name]: false }));
  };

  const showOrgChooseModal = (allowClose = true) => {
    tellNetwork();
    navigate('OrgChoose', { allowClose });
  };
  const deleteNetwork = async () => {
    if (!networkId) return;
    const [company, site] = [workFor('organization'), workFor('network')];
    setIsDeleting(true);
    try {
      await actions.deleteNetwork(networkId);
      void analytics.logEvent('delete_new_network');
      // Or the chooser would still offer the site.
      await Promise.allSettled([
        organizationId && company.isWanted() && actions.fetchOrgNetworks(organizationId),
        queryClient.invalidateQueries({ queryKey: useOrgNetworks.queryKeyRoot, refetchType: 'all' }),
      ]);
      // Whoever has gone to another site meanwhile has chosen already.
      if (site.isWanted()) showOrgChooseModal(false);
    } catch (failure) {
      void showFailure(failure);
    } finally {
      setIsDeleting(false);
    }
  };

  const openApplications = () => {
    tellNetwork();
    navigate('ApplicationUsageList', showingAllNetworks ? undefined : { ssidName, ssidNumber: homeSSID });
  };
  const clientFilter = (all: MergedClient[]): MergedClient[] =>
    showingAllNetworks
      ? CUSTOM_FILTERS.TIMESPAN_CLIENTS(timespan)(all)
      : CUSTOM_FILTERS.SSID_CLIENTS(homeSSID)(CUSTOM_FILTERS.TIMESPAN_CLIENTS_HOME(timespan)(all));

  /** A card that has nothing to show keeps its place in the order. */
  const renderCard = (key: string, dragging?: boolean): ReactNode => {
    if (key === ExpandableCardKeys.securityMeasures) {
      return showingAllNetworks && hasSecurity ? (
        <SecurityMeasuresSummary
          securityEventsCount={blockedRequests}
          highEventsClientsCount={highEventIps}
          loading={reqPending}
          onPressSecurityEvents={() => {
            tellNetwork();
            navigate('SecurityEventsList');
          }}
          onPressHighEvents={() => {
            tellNetwork();
            navigate('HighEventClientsList');
          }}
          dragging={dragging}
        />
      ) : null;
    }
    if (!hasDevices) return null;
    switch (key) {
      case ExpandableCardKeys.quickActions:
        return <QuickActionsCard dragging={dragging} />;
      case ExpandableCardKeys.clientsOverview:
        return (
          <ClientsOverview
            clients={clients}
            counterSets={counterSets}
            customFilter={clientFilter}
            ssidNumber={showingAllNetworks ? ALL_SSIDS : homeSSID}
            navigate={(route, params) => {
              tellNetwork();
              if (route === 'ClientList') navigate('ClientList', params);
              else {
                navigate('ApplicationUsageList', {
                  ssidNumber: showingAllNetworks ? ALL_SSIDS : homeSSID,
                  ssidName: showingAllNetworks ? '' : ssidName,
                });
              }
            }}
            loading={reqPending}
            context="deviceInfo"
            dragging={dragging}
          />
        );
      case ExpandableCardKeys.usageChart:
        return networkUsage ? (
          <UsageChart
            networkUsage={networkUsage}
            ssidUsage={ssidUsage}
            {...{ networkUsageIsFetching, ssidUsageIsFetching, timespan, timezone }}
            {...{ showingAllNetworks, dragging }}
          />
        ) : null;
      case ExpandableCardKeys.applicationUsage:
        return (
          <ExpandableSummaryCard
            heading={t('APPLICATIONS.TITLE')}
            subheading={t('APPLICATIONS.SUBTITLE')}
            loading={reqPending}
            savePreferencesKey={key}
            dragging={dragging}
          >
            <UsagePieChart
              rusage={(showingAllNetworks ? networkUsage : ssidUsage)?.rusage ?? {}}
              counterSets={counterSets}
              numSections={PIE_SECTIONS}
              theme={theme}
              chartStyle={styles.pie}
              onPress={openApplications}
            />
          </ExpandableSummaryCard>
        );
      case ExpandableCardKeys.locationAnalytics:
        return presence && hasPresence ? (
          <ExpandableSummaryCard
            heading={visitors('HEADING')}
            subheading={visitors('SUBHEADING')}
            loading={reqPending}
            context="visitorInfo"
            savePreferencesKey={key}
            dragging={dragging}
          >
            <LocationAnalyticsSummaryCard
              {...getLocationAnalyticsProps(slot, presence)}
              timespan={timespan}
              onPress={() => {
                tellNetwork();
                navigate('LocationAnalytics', { ssidName, initialTimespan: timespan });
              }}
            />
          </ExpandableSummaryCard>
        ) : null;
      default:
        return null;
    }
  };

  const reorderHomeCards = (from: number, to: number) => {
    const next = [...order];
    next.splice(to, 0, ...next.splice(from, 1));
    actions.setHomeScreenCardsOrder(next);
  };

  const header = (
    <>
      {isWeb() && <RefreshButton onRefresh={refresh} />}
      {hasDevices ? (
        <InlineAlert
          visible={hasInvalidBridge && mayWarnOfBridge && visible.hasUnreadInvalidBridgeSSIDAlert}
          preferenceKey="INVALID_BRIDGE_SSID_ALERT"
          alertTitle={I18n.t('WARNING')}
          alertMessage={I18n.t('IN_INVALID_BRIDGE_WARNING', {
            qws: publicAccessPoints.join(I18n.t('CONJUNCTIONS.AND')),
          })}
          onExit={() => {
            if (networkId) actions.setWarnInvalidBridgeMode(false);
            closeAlertCard('hasUnreadInvalidBridgeSSIDAlert');
          }}
          screenStyles={styles.alert}
        />
      ) : (
        <NextStepsMessage
          message={I18n.t('HARDWARE_EMPTY_STATE.MESSAGE')}
          buttonText={I18n.t('HARDWARE_EMPTY_STATE.BUTTON')}
          onPress={() => {
            tellNetwork();
            navigate('AddHardware', { isOnboarding: false });
          }}
          deleteText={networksCount > 1 ? t('DELETE.BUTTON') : undefined}
          deleteAction={() => confirmDeleteWarning(deleteNetwork, t('DELETE.CONFIRM'))}
          disabled={reqPending}
        />
      )}
    </>
  );
  const footer = (
    <>
      {!isWeb() && (
        <InlineAlert
          visible={visible.hasUnreadWebappAlert}
          preferenceKey="TRY_WEB_APP"
          alertTitle={webApp('TITLE')}
          alertMessage={webApp('MESSAGE')}
          primaryButtonText={webApp('PRIMARY_BUTTON_TITLE')}
          onPrimaryPress={launchLumoWebApp}
          onExit={() => closeAlertCard('hasUnreadWebappAlert')}
          screenStyles={styles.alert}
        />
      )}
      <InlineAlert
        visible={visible.hasUnreadAlert}
        preferenceKey="FEEDBACK_REQUEST"
        alertTitle={feedback('TITLE')}
        alertMessage={feedback('MESSAGE')}
        primaryButtonText={feedback('PRIMARY_BUTTON_TITLE')}
        onPrimaryPress={() => {
          tellNetwork();
          navigate('SupportCenter');
        }}
        secondaryButtonText={feedback('SECONDARY_BUTTON_TITLE')}
        onSecondaryPress={() => {
          tellNetwork();
          navigate('Wish');
        }}
        onExit={() => closeAlertCard('hasUnreadAlert')}
        screenStyles={styles.alert}
      />
    </>
  );
  return (
    <View style={styles.list}>
      <DraggableList
        data={order}
        renderItem={renderCard}
        onReorder={reorderHomeCards}
        onRefresh={() => setReqPending(true)}
        refreshing={reqPending}
        listHeader={header}
        listFooter={footer}
        contentContainerStyle={styles.content}
      />
      <LoadingSpinner visible={isDeleting} />
    </View>
  );
};

const styles = StyleSheet.create({
  list: { flex: 1 },
  // The last card can be read above a banner, too.
  content: { paddingBottom: SPACING.extraLarge * 3 },
  alert: { marginTop: SPACING.default },
  pie: { marginLeft: SPACING.small },
});
