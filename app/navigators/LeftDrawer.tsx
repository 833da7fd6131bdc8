/*
 * Draws the drawer in which the user picks an organisation and then one of its sites, and carries
 * out that choice. Both lists come from queries, while the current selection comes from the store,
 * where null stands for all sites and `ALL_NETWORKS` represents it in the list. A choice updates
 * the store, and the new site id then comes back through the hooks and decides which selector
 * opens. Choosing a site also leads to the `Monitor` screen and closes the drawer, whereas
 * choosing an organisation leaves it open for the next step.
 */
import { queryClient } from '@korrin/api/queries';
import { useOrganizationDeviceStatsOverview } from '@korrin/api/resources/devices';
import { useOrganizations, useOrgNetworks } from '@korrin/api/resources/organizations';
import PressableOpacity from '@korrin/components/PressableOpacity';
import { useThemeMode } from '@korrin/design/legacyThemeHooks';
import { BorderedProductIcon } from '@korrin/design/ProductIcon';
import { RefreshControl } from '@korrin/design/RefreshControl';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import {
  type DrawerItem,
  DrawerSelector,
  type DrawerSelectorMethods,
} from '@korrin/design/shared/DrawerSelector';
import { useTheme } from '@korrin/design/theme';
import { holdFocus } from '@korrin/design/windowFocus';
import { SPACING } from '@korrin/domain/constants';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { navRef } from '@korrin/domain/navRef';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { appSelect, isWeb } from '@korrin/platform/build';
import { useLeaveGoneNetwork } from '@korrin/screens/tabs/useLeaveGoneNetwork';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { setOrg } from '@korrin/store/actions/switchOrganization';
import { useAppDispatch } from '@korrin/store/hooks';
import { getCurrentNetworkId, useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { store } from '@korrin/store/store';
import { type DrawerContentComponentProps, useDrawerStatus } from '@react-navigation/drawer';
import { useEffect, useRef } from 'react';
import { Image, View } from 'react-native';
import { TabIcon } from './TabBarIcon';
import { accountPicture } from './tabPictures';

/** The entry for all sites in the list of sites. Its name follows the current language. */
export const ALL_NETWORKS: DrawerItem = {
  id: 'ALL',
  // A getter, because a plain property would keep the language that was set when the module
  // loaded.
  get name() {
    return I18n.t('HOME.ALL_NETWORKS');
  },
};

interface StatusCounts {
  online?: number;
  alerting?: number;
  offline?: number;
}

/** The worst status that any device of a site has. */
export const getNetworkStatus = (counts?: StatusCounts) => {
  // The order of the checks makes the worst status win: { online: 5, alerting: 1, offline: 0 }
  // passes the first check, since 0 is falsy, and gives 'warning'. Missing counts, or zeros
  // throughout, give 'neutral'.
  if (counts?.offline) return 'negative';
  if (counts?.alerting) return 'warning';
  return counts?.online ? 'positive' : 'neutral';
};

/**
 * The light of one row in the list of sites. 'ALL' is no real site id, so that row sends
 * `undefined` and asks for the organisation without naming a site.
 */
const NetworkLight = ({ networkId }: { networkId: string }) => {
  const organizationId = useCurrentOrganizationId();
  const { data } = useOrganizationDeviceStatsOverview({
    organizationId,
    networkId: networkId === ALL_NETWORKS.id ? undefined : networkId,
  });
  return <Status status={getNetworkStatus(data?.counts.byStatus)} />;
};

const logos = appSelect({
  lumo: { light: require('../assets/logo-large.png'), dark: require('../assets/logo-medium-white.png') },
  enterprise: {
    light: require('../assets/enterprise-logo-large.png'),
    dark: require('../assets/enterprise-logo-medium-white.png'),
  },
});

/** Hides the closed drawer from the Tab key and from screen readers, once it has slid away. Only browsers know these styles. */
const unreachable: object = {
  visibility: 'hidden',
  transitionProperty: 'visibility',
  transitionDelay: '300ms',
};

/** The drawer of the newer layout, in which the user chooses the organisation and the site. */
export const LeftDrawer = ({ navigation }: Pick<DrawerContentComponentProps, 'navigation'>) => {
  const dispatch = useAppDispatch();
  const isOpen = useDrawerStatus() === 'open';
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const organizations = useOrganizations({});
  const networks = useOrgNetworks({ organizationId });
  const iconColor = useTheme().color.default.text.medium.base;
  const drawer = useRef<View>(null);
  const organizationSelector = useRef<DrawerSelectorMethods>(null);
  const networkSelector = useRef<DrawerSelectorMethods>(null);
  useLeaveGoneNetwork();
  useEffect(() => (isOpen ? holdFocus(drawer.current) : undefined), [isOpen]);

  useEffect(() => {
    // Runs on mount and after each change of site, also when the change comes from outside the
    // drawer. With a site selected the list of sites opens, otherwise the list of organisations.
    (networkId ? networkSelector : organizationSelector).current?.open();
  }, [networkId]);

  const chooseOrganization = (id: string) => {
    const organization = organizations.data?.find((one) => one.id === id);
    // Without loaded data, or with an id that the list doesn't have, nothing happens.
    if (!organization) return;
    // Choosing the current organisation again switches nothing and just moves on to its sites.
    if (id === organizationId) {
      networkSelector.current?.open();
      return;
    }
    afterExitQuestions(async () => {
      // Neither analytics call is awaited, so the switch doesn't wait for them.
      void analytics.setUserProperty('kvo_org_id', id);
      void analytics.setUserProperty('organization_id', id);
      try {
        await dispatch(setOrg(organization));
        // The new organisation opens with all its sites, unless the user has chosen one meanwhile.
        if (!getCurrentNetworkId(store.getState())) dispatch(setCurrentNetwork(null));
      } catch {
        // The former organisation stays selected, and the drawer stays open.
      }
    });
  };

  const chooseNetwork = (id: string) => {
    // Unsaved changes belong to a site, so ask about them only when the user leaves one.
    if (networkId && id !== networkId) afterExitQuestions(() => openNetwork(id));
    else openNetwork(id);
  };

  const openNetwork = (id: string) => {
    const isAll = id === ALL_NETWORKS.id;
    // With site 'a' selected, choosing 'a' again skips this block and only shows `Monitor`. 'ALL'
    // always enters it, even when all sites are already shown, so the selectors are set again
    // although `networkId` doesn't change and the effect above doesn't run.
    if (isAll || id !== networkId) {
      // All sites open the organisations and close the sites, and a single site does the reverse.
      // The effect above only opens a selector, so the closing happens here.
      organizationSelector.current?.[isAll ? 'open' : 'close']();
      networkSelector.current?.[isAll ? 'close' : 'open']();
      dispatch(setCurrentNetwork(isAll ? null : id));
    }
    // With `pop`, a `Monitor` screen that is already in the tab's stack is returned to, and the
    // screens above it are removed, instead of a second one being pushed.
    navRef.navigate('MonitorTab', { screen: 'Monitor', pop: true });
    navigation.closeDrawer();
  };

  /** For phones only: on the web, `SideNavBar` has this button. */
  const openAccount = () => {
    navigation.closeDrawer();
    navRef.navigate('Account');
  };

  const refreshNetworks = () => {
    void networks.refetch();
    // The root key matches the device counts of every site, so the lights refresh together with
    // the list.
    void queryClient.invalidateQueries({ queryKey: useOrganizationDeviceStatsOverview.queryKeyRoot });
  };

  return (
    <View ref={drawer} tabIndex={-1} style={[{ flex: 1 }, isWeb() && !isOpen && unreachable]}>
      <Screen.SafeAreaView edges={['top', 'bottom']} gap="none">
        <Image
          source={useThemeMode() === 'light' ? logos.light : logos.dark}
          style={{ width: 125, height: 44, margin: SPACING.medium }}
          resizeMode="contain"
        />
        <DrawerSelector
          ref={organizationSelector}
          title={I18n.t('DRAWER.ORGANIZATION')}
          titleIcon={<BorderedProductIcon name="organization" color={iconColor} />}
          items={organizations.data}
          selected={organizationId}
          refreshControl={
            <RefreshControl
              refreshing={organizations.isRefetching}
              onRefresh={() => void organizations.refetch()}
            />
          }
          onSelect={(id) => void chooseOrganization(id)}
          testID="ORGANIZATION_SELECTOR"
        />
        <DrawerSelector
          ref={networkSelector}
          title={I18n.t('DRAWER.NETWORK')}
          titleIcon={<BorderedProductIcon name="network" color={iconColor} />}
          items={[ALL_NETWORKS, ...(networks.data ?? [])]}
          renderItemIcon={({ id }) => <NetworkLight networkId={id} />}
          selected={networkId ?? ALL_NETWORKS.id}
          refreshControl={<RefreshControl refreshing={networks.isRefetching} onRefresh={refreshNetworks} />}
          onSelect={chooseNetwork}
          testID="NETWORK_SELECTOR"
        />
        {!isWeb() && (
          <PressableOpacity
            accessibilityLabel={I18n.t('ROOT_TITLES.ACCOUNT')}
            onPress={openAccount}
            style={{ marginTop: 'auto', alignSelf: 'flex-start', padding: SPACING.default }}
          >
            <TabIcon icon={accountPicture} />
          </PressableOpacity>
        )}
      </Screen.SafeAreaView>
    </View>
  );
};
