/*
 * Shows one client of a site under a heading and three tabs, and holds the four bottom sheets that
 * act on it. The client is looked up in the list for the global time range, with the last one
 * found as a fallback. The tabs take no props: client, site, access and the functions that switch
 * tabs or open sheets reach them through ClientDetailsContext. Sheets are opened through refs,
 * either from the header buttons or by way of that context.
 */
import { useAlertSettings } from '@korrin/api/resources/alerts';
import { type Client, useClients } from '@korrin/api/resources/clients';
import { useNetwork } from '@korrin/api/resources/organizations';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { EmptyState } from '@korrin/design/EmptyState';
import { Screen } from '@korrin/design/Screen';
import { TabView, type TabViewMethods } from '@korrin/design/TabView';
import { Heading } from '@korrin/design/Text';
import { showNetworkErrorWithRetry, showOkayAlert } from '@korrin/domain/dialogs';
import { failedOf, readAgain } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { followedClients } from '@korrin/store/alertSettings';
import { useCurrentNetworkId, useGlobalTimespan } from '@korrin/store/session';
import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { accessOf } from './access';
import { BlockBottomSheet } from './BlockBottomSheet';
import { ClientDetailsContext, type ClientTab } from './clientDetailsContext';
import { DetailsTab } from './DetailsTab';
import { EditBottomSheet } from './EditBottomSheet';
import { InsightsTab } from './InsightsTab';
import { LimitUsageBottomSheet } from './LimitUsageBottomSheet';
import { SettingsTab } from './SettingsTab';
import { TrackBottomSheet } from './TrackBottomSheet';
import { useGatewayName, useLastingPolicies } from './useClientAccess';

const t = makeTranslator({ scope: 'TAB_TITLES' });
const track = makeTranslator({ scope: 'TRACK_CLIENT' });

/**
 * These elements are created once, when the module loads, so they can't carry data of a particular
 * client. "satisfies" makes the compiler demand an entry for each ClientTab.
 */
const tabs = {
  details: { title: t('DETAILS'), testID: 'DETAILS_TABVIEW_TAB', view: <DetailsTab /> },
  insight: { title: t('INSIGHTS'), testID: 'INSIGHTS_TABVIEW_TAB', view: <InsightsTab /> },
  settings: { title: t('SETTINGS'), testID: 'SETTINGS_TABVIEW_TAB', view: <SettingsTab /> },
} satisfies Record<ClientTab, object>;

export interface ClientDetailsParams {
  id: string;
  /** The client's site, if it isn't the current one. */
  networkId?: string;
}

/** One client: how it is connected, what it uses, and what it may do. */
export const ClientDetailsScreen = () => {
  const params = useScreenParams<'ClientDetails'>();
  const navigation = useNewerNavigation();
  const currentNetworkId = useCurrentNetworkId();
  // A site in the params wins over the current one. The readings below and the sheets all use this
  // value.
  const networkId = params.networkId ?? currentNetworkId;
  const reading = useClients({ networkId, timespan: useGlobalTimespan() });
  const { data: clients } = reading;
  // The policy is matched by clientId when the context value is built. Until the policies arrive,
  // accessOf gets undefined in place of a policy.
  const { data: policies } = useLastingPolicies(networkId);
  const { data: gatewayName } = useGatewayName(networkId);
  const network = useNetwork({ networkId });
  const alertSettings = useAlertSettings({ networkId });
  const tabView = useRef<TabViewMethods>(null);
  const blockSheet = useRef<BottomSheetMethods>(null);
  const limitSheet = useRef<BottomSheetMethods>(null);
  const editSheet = useRef<BottomSheetMethods>(null);
  const trackSheet = useRef<BottomSheetMethods>(null);

  // Another time range loads another list of clients, which may lack this one. With the last known client, the screen keeps its
  // selected tab and the text that the user is typing.
  const [last, setLast] = useState<{ client?: Client; networkId?: string | null }>({});
  const found = clients?.find(({ id }) => id === params.id);
  // Sets state during rendering, which React allows if it comes to an end. Here it does: in the
  // next pass last holds the same client and site, so the condition is false. Without the
  // comparison, the component would render forever.
  if (found && (last.client !== found || last.networkId !== networkId)) {
    setLast({ client: found, networkId });
  }
  // The remembered client counts only for the same site and id. Otherwise, new params could show
  // the previous client under the new id.
  const isSame = last.networkId === networkId && last.client?.id === params.id;
  // While another time range loads and clients is undefined, this client is shown unchanged. Once
  // a list arrives without it, the next line keeps the client but removes its usage.
  const before = isSame ? last.client : undefined;
  // A client that wasn't there in this time range has no usage.
  const client = found ?? (before && clients ? { ...before, usage: undefined } : before);
  const alerts = alertSettings.data?.alerts;
  // Undefined until the alert settings have loaded. The header shows the plain eye until then.
  const isTracked = alerts && followedClients(alerts).some(({ mac }) => mac === client?.mac);

  // The header effect depends on this boolean and not on the client, so a refreshed client object
  // doesn't set the header options again.
  const isKnown = client !== undefined;

  // An effect event sees the latest readings when the button is pressed, though the effect below
  // doesn't list them as dependencies.
  const showClientTracking = useEffectEvent(() => {
    const needed = [network, alertSettings];
    // Tracking needs a site with an appliance. The warning appears only if the product types are
    // known: without network data, the check for failed readings comes next and offers a retry.
    if (network.data && !network.data.productTypes.includes('appliance')) {
      showOkayAlert(track('WARNING.HEADING'), track('WARNING.SUBHEADING'));
    } else if (failedOf(needed).length > 0) {
      void showNetworkErrorWithRetry(() => readAgain(needed));
    } else trackSheet.current?.present();
  });
  // A layout effect runs before the screen is painted, so the header doesn't first appear with
  // outdated buttons.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        isKnown && (
          <Box flexDirection="row" gap="xs" paddingRight="xs">
            <Button.Icon
              icon="Pencil"
              aria-label={I18n.t('EDIT')}
              testID="EDIT_CLIENT_BUTTON"
              onPress={() => editSheet.current?.present()}
            />
            <Button.Icon
              icon={isTracked ? 'EyeSlash' : 'Eye'}
              aria-label={track('TITLE')}
              testID={`TRACK_CLIENT_BUTTON.${isTracked ? 'SLASH' : 'EYE'}`}
              onPress={() => showClientTracking()}
            />
          </Box>
        ),
    });
  }, [navigation, isTracked, isKnown]);

  // Waits only if there is a site to read from and neither a client nor a list. Without a site
  // nothing would end the wait, so that case falls through to the empty state, as does a list that
  // lacks the client.
  if (!client && networkId && !clients) return <Waiting reading={reading} />;
  if (!client || !networkId) return <EmptyState title={I18n.t('DEVICE_NOT_FOUND')} />;
  const sheet = { client, networkId };
  return (
    <ClientDetailsContext
      value={{
        ...sheet,
        access: accessOf(
          policies?.find(({ clientId }) => clientId === client.id),
          Boolean(gatewayName),
        ),
        // The optional calls do nothing while the tab view or a sheet isn't mounted.
        goToTab: (tab) => tabView.current?.goToTab(tab),
        openBlockBottomSheet: () => blockSheet.current?.present(),
        openLimitBottomSheet: () => limitSheet.current?.present(),
      }}
    >
      <Screen.View>
        <Box paddingHorizontal="md">
          <Heading size="h1">{client.description || client.mac}</Heading>
        </Box>
        <TabView ref={tabView} tabs={tabs} />
      </Screen.View>
      <BlockBottomSheet {...sheet} bottomSheetRef={blockSheet} />
      <LimitUsageBottomSheet {...sheet} bottomSheetRef={limitSheet} />
      <EditBottomSheet {...sheet} bottomSheetRef={editSheet} />
      <TrackBottomSheet {...sheet} isTracked={isTracked} bottomSheetRef={trackSheet} />
    </ClientDetailsContext>
  );
};

export default ClientDetailsScreen;
