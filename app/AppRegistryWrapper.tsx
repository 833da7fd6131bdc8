import { isWeb } from '@korrin/platform/build';
import { wrapRoot } from '@korrin/platform/crashReports';
import { registerRootComponent } from 'expo';
import type { ComponentType } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

const withGestureRoot = (Component: ComponentType): ComponentType =>
  function GestureRoot() {
    return (
      <GestureHandlerRootView style={{ flex: 1 }}>
        <Component />
      </GestureHandlerRootView>
    );
  };

/** Makes a component the app: the crash reporter outside, the phones' gesture root inside. */
export default function AppRegistryWrapper(Root: ComponentType): void {
  registerRootComponent(wrapRoot(isWeb() ? Root : withGestureRoot(Root)));
}
