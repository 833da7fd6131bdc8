import type { ComponentType } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** Phones hear of gestures below such a root alone. */
export const withGestureRoot = (Component: ComponentType): ComponentType =>
  function GestureRoot() {
    return (
      <GestureHandlerRootView style={{ flex: 1 }}>
        <Component />
      </GestureHandlerRootView>
    );
  };
