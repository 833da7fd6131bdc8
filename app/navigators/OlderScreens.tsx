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
 * Older screens find in the store what the older layout has loaded for Home before anybody opens them. Here the first of them
 * loads it, and waits for what it can't do without; the later ones read that again.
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
  // Only with its record comes the address under which the console knows the site.
  const reading = useReading(() => (isKnown ? refresh() : loadHome()), `${networkId} ${eid}`);
  // What is open stays, also when a later reading fails: somebody may be typing.
  const [isOpen, setIsOpen] = useState(false);
  if (!isOpen && (isKnown || (eid && reading.isSuccess))) setIsOpen(true);
  // A site that somebody else has deleted never gets its record. The user goes on with all sites.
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

/** The screen that was opened first has no way back of its own. */
const closeOnFirst = ({ navigation, route }: Opened): NativeStackNavigationOptions => {
  if (navigation.getState().routes[0]?.key !== route.key) return {};
  // This screen has a Close button of its own, which asks first.
  if (route.name === 'AddHardware') return { headerBackVisible: false, headerLeft: noButton };
  return { headerLeft: () => <CloseButton onPress={() => navigation.goBack()} /> };
};

/** The older layout's screens over the newer layout, for whatever that has no screen of its own for. */
export default function OlderScreens() {
  const options = useDefaultScreenOptions();
  const { reading, isOpen } = useHomeData();
  // What was changed here is on show behind it.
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
