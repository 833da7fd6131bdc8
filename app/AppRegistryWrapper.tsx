import { wrapRoot } from '@korrin/platform/crashReports';
import { registerRootComponent } from 'expo';
import type { ComponentType } from 'react';
import { withGestureRoot } from './gestureRoot';

/** Makes a component the app: the crash reporter outside, the phones' gesture root inside. */
export default function AppRegistryWrapper(Root: ComponentType): void {
  registerRootComponent(wrapRoot(withGestureRoot(Root)));
}
