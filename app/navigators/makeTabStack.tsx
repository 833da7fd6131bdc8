import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { makeRegistry, type RouteTable } from '@korrin/screens/registry';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

/** A tab of the older layout: one native stack over a route table, opening on its first route. */
export const makeTabStack = (table: RouteTable): ComponentType & { names: readonly string[] } => {
  const Stack = createNativeStackNavigator();
  const routes = makeRegistry(table);
  const TabStack = () => (
    <Stack.Navigator screenOptions={useDefaultScreenOptions()}>{routes(Stack)}</Stack.Navigator>
  );
  return Object.assign(TabStack, { names: routes.names });
};
