import { wrapRoot } from '@korrin/platform/crashReports';
import { registerRootComponent } from 'expo';
import type { ComponentType } from 'react';
import { withGestureRoot } from './gestureRoot';

/** Registers the app's root component, inside the crash reporter and the gesture root. */
export default function AppRegistryWrapper(Root: ComponentType): void {
  registerRootComponent(wrapRoot(withGestureRoot(Root)));
}
