import { KvoActionSheet } from '@korrin/components/sheets';
import { withForwardedNavigationParams } from '@korrin/components/withForwardedNavigationParams';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

/** Puts a navigator under a route from which any of its screens can raise an action sheet over everything. */
export default function createBottomSheetStack(Component: ComponentType): ComponentType {
  const Stack = createNativeStackNavigator();
  const ActionSheet = withForwardedNavigationParams()(KvoActionSheet);
  return function BottomSheetStack() {
    return (
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="BottomSheetDefault" component={Component} />
        <Stack.Screen
          name="ActionSheet"
          component={ActionSheet}
          options={{ presentation: 'transparentModal', animation: 'none', gestureEnabled: false }}
        />
      </Stack.Navigator>
    );
  };
}
