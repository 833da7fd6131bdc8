/*
 * Subscribes to the toast store and draws the current message as a rounded box that fades in near
 * the top or bottom edge. Text and position come from the store, and nothing is timed here: the
 * box goes when the store has no toast. Touches pass through to the page below.
 */
import { DesignTokens } from '@korrin/tokens/designTokens';
import { useContext, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { AboveAll } from './AboveAll';
import { Text } from './Text';
import { currentToast, onToastChange } from './toast';

const entering = {
  animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: 200,
} as const;

/** Shows the toasts above everything else. The app renders this component once. */
export const ToastHost = () => {
  // `currentToast` has to return the same object until the toast changes, or React would render
  // again and again. It also serves as the snapshot for server rendering.
  const toast = useSyncExternalStore(onToastChange, currentToast, currentToast);
  // Read from the context directly, because `useSafeAreaInsets` throws without a provider. Here,
  // missing insets count as 0.
  const insets = useContext(SafeAreaInsetsContext);
  // With a bottom inset of 34, the toast is 106 from the edge. A toast without a position goes to
  // the bottom.
  const place =
    toast?.position === 'top' ? { top: (insets?.top ?? 0) + 16 } : { bottom: (insets?.bottom ?? 0) + 72 };
  // The live region is present even without a toast, since screen readers announce changes inside
  // a region that they already know. The box is keyed by its text, so a different text mounts a
  // new box and fades in again, while the same text doesn't.
  return (
    <View aria-live="polite" style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}>
      {toast && (
        <AboveAll isModal={false}>
          <View
            style={{
              position: 'absolute',
              left: 16,
              right: 16,
              alignItems: 'center',
              pointerEvents: 'none',
              ...place,
            }}
          >
            <Animated.View
              key={toast.text}
              style={[
                {
                  maxWidth: 480,
                  paddingHorizontal: 16,
                  paddingVertical: 10,
                  borderRadius: 12,
                  // The same dark grey in every theme: darker than a light page, and lighter than a dark one.
                  backgroundColor: DesignTokens.ColorNeutral15,
                  boxShadow: '0px 4px 12px rgba(0, 0, 0, 0.25)',
                },
                entering,
              ]}
            >
              <Text size="p2" color="inverse.text.base" textAlign="center">
                {toast.text}
              </Text>
            </Animated.View>
          </View>
        </AboveAll>
      )}
    </View>
  );
};
