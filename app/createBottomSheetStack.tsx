import { KvoActionSheet } from '@korrin/components/sheets';
import { withForwardedNavigationParams } from '@korrin/components/withForwardedNavigationParams';
import type { StackNavigator } from '@korrin/screens/registry';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

const ActionSheet = withForwardedNavigationParams()(KvoActionSheet);

/** The route that shows an action sheet over all other screens. */
export const actionSheetRoute = (Stack: StackNavigator) => (
  <Stack.Screen
    name="ActionSheet"
    component={ActionSheet}
    options={{
      presentation: 'transparentModal',
      animation: 'none',
      gestureEnabled: false,
      headerShown: false,
    }}
  />
);

/** Wraps a navigator in a stack, so that any of its screens can open an action sheet. */
export default function createBottomSheetStack(Component: ComponentType): ComponentType {
  const Stack = createNativeStackNavigator();
  return function BottomSheetStack() {
    return (
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="BottomSheetDefault" component={Component} />
        {actionSheetRoute(Stack)}
      </Stack.Navigator>
    );
  };
}
