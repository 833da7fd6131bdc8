import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { StackActions, useNavigation } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import { type ComponentType, useEffect, useRef } from 'react';
import { type NewerRoutes, newerScreens } from '../newerScreens';
import PlainPage from '../PlainPage';
import type { Registry } from '../registry';
import { ScreenBoundary } from '../ScreenBoundary';
import { alertsRoutes, configureRoutes, helpRoutes, insightsRoutes, monitorRoutes } from './groups';
import { useDefaultScreenOptions, useTabScreenOptions } from './headers';

/**
 * Whoever goes over to all networks, or to another organisation, leaves what was opened for the former network in every
 * tab. A change to another network begins all tabs anew by itself.
 */
const useReturnWithoutNetwork = (): void => {
  const navigation = useNavigation();
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const before = useRef({ organizationId, networkId });
  useEffect(() => {
    const hasMoved =
      before.current.organizationId !== organizationId || before.current.networkId !== networkId;
    before.current = { organizationId, networkId };
    if (hasMoved && !networkId && navigation.getState()?.index) navigation.dispatch(StackActions.popToTop());
  }, [navigation, organizationId, networkId]);
};

/** A tab of the newer layout: its root screen, then every route that is opened from there. */
const makeTabStack = (
  root: keyof NewerRoutes,
  routes: Registry,
  rootOptions?: NativeStackNavigationOptions,
): ComponentType & { names: readonly string[] } => {
  const Stack = createNativeStackNavigator();
  const Screen = (newerScreens[root] ?? PlainPage) as ComponentType;
  const RootScreen = () => {
    useReturnWithoutNetwork();
    return (
      <ScreenBoundary>
        <Screen />
      </ScreenBoundary>
    );
  };
  const TabStack = () => (
    <Stack.Navigator screenOptions={useDefaultScreenOptions()}>
      <Stack.Screen
        name={root}
        component={RootScreen}
        options={{ ...useTabScreenOptions(), ...rootOptions }}
      />
      {routes(Stack)}
    </Stack.Navigator>
  );
  return Object.assign(TabStack, { names: routes.names });
};

export const MonitorStack = makeTabStack('Monitor', monitorRoutes, {
  headerRight: () => (
    <Box paddingRight="sm">
      <Button.Icon icon="Gauge" color="inverse.text.base" />
    </Box>
  ),
});
export const InsightsStack = makeTabStack('Insights', insightsRoutes);
export const HelpStack = makeTabStack('Help', helpRoutes);
export const ConfigureStack = makeTabStack('Configure', configureRoutes);
export const AlertsStack = makeTabStack('Alerts', alertsRoutes);
