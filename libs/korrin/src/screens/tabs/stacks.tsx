/*
 * Builds one native stack navigator for each tab. makeTabStack puts the root screen first, inside
 * a ScreenBoundary, and lets the tab's registry add the other routes to the same navigator. This
 * runs once per tab when the module loads, and the results are what the tab list mounts.
 */
import { openOlder } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { I18n } from '@korrin/i18n/translator';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { type NewerRoutes, newerScreens } from '../newerScreens';
import type { Registry } from '../registry';
import { ScreenBoundary } from '../ScreenBoundary';
import { alertsRoutes, configureRoutes, helpRoutes, insightsRoutes, monitorRoutes } from './groups';
import { useDefaultScreenOptions, useTabScreenOptions } from './headers';

/** A tab of the newer layout: its root screen, then every route that is opened from there. */
const makeTabStack = (
  root: keyof NewerRoutes,
  routes: Registry,
  rootOptions?: NativeStackNavigationOptions,
): ComponentType & { names: readonly string[] } => {
  // Created outside the components, since a new navigator on each render would be a new component
  // type and would remount the whole tab.
  const Stack = createNativeStackNavigator();
  const Screen = newerScreens[root] as ComponentType;
  const RootScreen = () => (
    <ScreenBoundary>
      <Screen />
    </ScreenBoundary>
  );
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
  // Puts the route names on the component itself, so they can be read without rendering the tab.
  return Object.assign(TabStack, { names: routes.names });
};

export const MonitorStack = makeTabStack('Monitor', monitorRoutes, {
  // The label is translated when the header renders, not when the module loads.
  headerRight: () => (
    <Box paddingRight="sm">
      <Button.Icon
        icon="Gauge"
        color="inverse.text.base"
        aria-label={I18n.t('SETTINGS.USAGE.SPEED_TEST.TITLE')}
        onPress={() => openOlder('SpeedTest')}
      />
    </Box>
  ),
});
export const InsightsStack = makeTabStack('Insights', insightsRoutes);
export const HelpStack = makeTabStack('Help', helpRoutes);
export const ConfigureStack = makeTabStack('Configure', configureRoutes);
export const AlertsStack = makeTabStack('Alerts', alertsRoutes);
