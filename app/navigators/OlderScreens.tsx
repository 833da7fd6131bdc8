import { queryClient } from '@korrin/api/queries';
import { CloseButton } from '@korrin/components/headerButtons';
import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { useReading } from '@korrin/components/useReading';
import { Waiting } from '@korrin/components/Waiting';
import { useGetHomeScreenData } from '@korrin/screens/home/useGetHomeScreenData';
import { addHardwareScreens } from '@korrin/screens/registries/addHardwareScreens';
import { healthScreens } from '@korrin/screens/registries/healthScreens';
import { securityScreens } from '@korrin/screens/registries/securityScreens';
import { makeRegistry } from '@korrin/screens/registry';
import { ScreenBoundary } from '@korrin/screens/ScreenBoundary';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { areDevicesRead } from '@korrin/store/selectors/devices';
import {
  encryptedNetworkIdSelector,
  getNetworkHasWireless,
  ssidsForCurrentNetwork,
} from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { settingsTable } from './SettingsStack';

const Stack = createNativeStackNavigator();
export const routes = makeRegistry([...settingsTable, addHardwareScreens, healthScreens, securityScreens]);

/**
 * Older screens need data in the store that the older layout's Home loads, so the first older screen that opens here loads it
 * too. The screens wait only for the site, its devices and its Wi-Fi networks. If the store has these, they are only refreshed.
 */
const useHomeData = () => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const networkId = useCurrentNetworkId();
  const { fetchOrgNetworks, loadNodesAndStatuses, getSsids, setCurrentNetwork } = useActions();
  const loadHome = useGetHomeScreenData({ showingAllNetworks: true });
  const eid = useAppSelector(encryptedNetworkIdSelector);
  const hasWireless = useAppSelector(getNetworkHasWireless);
  const hasSsids = useAppSelector(ssidsForCurrentNetwork).length > 0;
  const areDevicesKnown = useAppSelector(areDevicesRead);
  const isKnown = !networkId || (Boolean(eid) && areDevicesKnown && (hasSsids || !hasWireless));

  const refresh = () =>
    Promise.all([
      fetchOrgNetworks(organizationId),
      networkId && loadNodesAndStatuses(networkId),
      networkId && hasWireless && getSsids(networkId),
    ]);
  // `eid` arrives with the site's record. Then the data is loaded again.
  const reading = useReading(() => (isKnown ? refresh() : loadHome()), `${networkId} ${eid}`);
  // Once open, the screens stay, even if a later request fails: the user may be typing.
  const [isOpen, setIsOpen] = useState(false);
  if (!isOpen && (isKnown || (eid && reading.isSuccess))) setIsOpen(true);
  // The record of a site that another administrator has deleted never arrives. The user continues with all sites.
  const isGone = !isOpen && reading.isSuccess && Boolean(networkId) && !eid;
  useEffect(() => {
    if (isGone) setCurrentNetwork(null);
  }, [isGone, setCurrentNetwork]);
  return { reading, isOpen };
};

interface Opened {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<ParamListBase>;
}

const noButton = () => null;

/** The first screen of this stack has no Back button, so it gets a Close button. */
const closeOnFirst = ({ navigation, route }: Opened): NativeStackNavigationOptions => {
  if (navigation.getState().routes[0]?.key !== route.key) return {};
  // This screen has a Close button of its own, which may ask the user before it closes the screen.
  if (route.name === 'AddHardware') return { headerBackVisible: false, headerLeft: noButton };
  return { headerLeft: () => <CloseButton onPress={() => navigation.goBack()} /> };
};

/** Shows the older layout's screens over the newer layout, for features that the newer one has no screen for. */
export default function OlderScreens() {
  const options = useDefaultScreenOptions();
  const { reading, isOpen } = useHomeData();
  // The screens behind this one may show data that was changed here, so they load it again.
  useEffect(() => () => void queryClient.invalidateQueries(), []);
  return (
    <ScreenBoundary>
      <Stack.Navigator
        screenOptions={(opened) => ({ ...options, ...closeOnFirst(opened) })}
        screenLayout={({ children }) => (isOpen ? children : <Waiting reading={reading} />)}
      >
        {routes(Stack)}
      </Stack.Navigator>
    </ScreenBoundary>
  );
}
