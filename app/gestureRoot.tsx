import type { ComponentType } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** On phones, gestures work only inside such a root. */
export const withGestureRoot = (Component: ComponentType): ComponentType =>
  function GestureRoot() {
    return (
      <GestureHandlerRootView style={{ flex: 1 }}>
        <Component />
      </GestureHandlerRootView>
    );
  };
