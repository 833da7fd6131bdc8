import { CloseButton } from '@korrin/components/headerButtons';
import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { makeRegistry, type RouteTable } from '@korrin/screens/registry';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

/** The screen that such a stack opens with has no way back of its own. */
const closeOnFirst = (navigation: NavigationProp<ParamListBase>): NativeStackNavigationOptions =>
  navigation.getState().index === 0
    ? { headerLeft: () => <CloseButton onPress={() => navigation.goBack()} /> }
    : {};

/** A tab of the older layout: one native stack over a route table, opening on its first route. `closes` is for a modal. */
export const makeTabStack = (
  table: RouteTable,
  { closes = false } = {},
): ComponentType & { names: readonly string[] } => {
  const Stack = createNativeStackNavigator();
  const routes = makeRegistry(table);
  const TabStack = () => {
    const options = useDefaultScreenOptions();
    return (
      <Stack.Navigator
        screenOptions={({ navigation }) => ({ ...options, ...(closes && closeOnFirst(navigation)) })}
      >
        {routes(Stack)}
      </Stack.Navigator>
    );
  };
  return Object.assign(TabStack, { names: routes.names });
};
