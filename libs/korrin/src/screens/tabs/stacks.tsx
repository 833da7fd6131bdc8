import { Box, Button } from '@korrin/design';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import PlainPage from '../PlainPage';
import type { Registry } from '../registry';
import { alertsRoutes, configureRoutes, helpRoutes, insightsRoutes, monitorRoutes } from './groups';
import { useDefaultScreenOptions, useTabScreenOptions } from './headers';

/** A tab of the newer layout: its root screen, then every route that is opened from there. */
const makeTabStack = (
  root: string,
  Screen: ComponentType,
  routes: Registry,
  rootOptions?: NativeStackNavigationOptions,
): ComponentType => {
  const Stack = createNativeStackNavigator();
  return function TabStack() {
    return (
      <Stack.Navigator screenOptions={useDefaultScreenOptions()}>
        <Stack.Screen name={root} component={Screen} options={{ ...useTabScreenOptions(), ...rootOptions }} />
        {routes(Stack)}
      </Stack.Navigator>
    );
  };
};

export const MonitorStack = makeTabStack('Monitor', PlainPage, monitorRoutes, {
  headerRight: () => (
    <Box paddingRight="sm">
      <Button.Icon icon="Gauge" color="inverse.text.base" />
    </Box>
  ),
});
export const InsightsStack = makeTabStack('Insights', PlainPage, insightsRoutes);
export const HelpStack = makeTabStack('Help', PlainPage, helpRoutes);
export const ConfigureStack = makeTabStack('Configure', PlainPage, configureRoutes);
export const AlertsStack = makeTabStack('Alerts', PlainPage, alertsRoutes);
