/*
 * Lays a spinner over its parent while `visible` is true, and renders nothing otherwise.
 */
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { coverPresses } from '@korrin/design/windowFocus';
import { appSelect } from '@korrin/platform/build';
import { LEGACY_COLORS, SPINNER } from '@korrin/tokens/palettes';
import { memo, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface LoadingSpinnerProps {
  visible?: boolean;
  screenStyles?: StyleProp<ViewStyle>;
}

/** Covers its parent while something is awaited, so that nothing under it can be pressed. */
export const LoadingSpinner = memo(({ visible = false, screenStyles }: LoadingSpinnerProps) => {
  const { spinnerColor } = useThemeColors();
  const overlay = useRef<View>(null);
  // The effect runs after the overlay is mounted, so the ref is set by then. What `coverPresses`
  // returns serves as the cleanup, which React runs when the spinner is hidden or unmounted.
  useEffect(() => (visible ? coverPresses(overlay.current) : undefined), [visible]);
  // Must stay below the hooks, which React needs in the same order on each render.
  if (!visible) return null;
  return (
    <View ref={overlay} style={[styles.overlay, spinnerColor, screenStyles]}>
      <KvoSpinner />
    </View>
  );
});

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: appSelect({
      lumo: LEGACY_COLORS.spinnerBackgroundWhite,
      enterprise: SPINNER.background,
    }),
  },
});

export default LoadingSpinner;
