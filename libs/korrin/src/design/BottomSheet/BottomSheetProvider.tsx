import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { SafeAreaProviderCompat } from '@react-navigation/elements';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ToastHost } from '../ToastHost';

/** Draws the modal sheets of everything below it, and the toasts, above the app. */
export const BottomSheetProvider = ({ children }: { children: ReactNode }) => (
  // Without them the app would be empty for a moment, each time that this is drawn anew.
  <SafeAreaProvider initialMetrics={SafeAreaProviderCompat.initialMetrics}>
    <BottomSheetModalProvider>{children}</BottomSheetModalProvider>
    <ToastHost />
  </SafeAreaProvider>
);
