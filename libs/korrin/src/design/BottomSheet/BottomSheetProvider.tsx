import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { SafeAreaProviderCompat } from '@react-navigation/elements';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ToastHost } from '../ToastHost';

/** Shows the modal sheets and the toasts above the app. */
export const BottomSheetProvider = ({ children }: { children: ReactNode }) => (
  // Without `initialMetrics`, the app would be blank for a moment after each mount.
  <SafeAreaProvider initialMetrics={SafeAreaProviderCompat.initialMetrics}>
    <BottomSheetModalProvider>{children}</BottomSheetModalProvider>
    <ToastHost />
  </SafeAreaProvider>
);
