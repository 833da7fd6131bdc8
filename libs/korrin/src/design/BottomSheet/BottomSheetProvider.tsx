import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ToastHost } from '../ToastHost';

/** Draws the modal sheets of everything below it, and the toasts, above the app. */
export const BottomSheetProvider = ({ children }: { children: ReactNode }) => (
  <SafeAreaProvider>
    <BottomSheetModalProvider>{children}</BottomSheetModalProvider>
    <ToastHost />
  </SafeAreaProvider>
);
