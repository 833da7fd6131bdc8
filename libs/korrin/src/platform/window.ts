/*
 * Reads the window's size, colour scheme and safe area from React Native, for code that isn't a
 * component.
 */
import { Appearance, Dimensions, StatusBar } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

export interface WindowSize {
  width: number;
  height: number;
}
export interface Insets {
  top: number;
  bottom: number;
  left: number;
  right: number;
}
export type ColorScheme = 'light' | 'dark' | null;

/**
 * Anything but the two known names becomes null, so callers handle a single value for "no
 * preference".
 */
const known = (scheme: unknown): ColorScheme => (scheme === 'light' || scheme === 'dark' ? scheme : null);

export const getWindowSize = (): WindowSize => {
  // `Dimensions` also returns scales, which are left out here.
  const { width, height } = Dimensions.get('window');
  return { width, height };
};

export const getColorScheme = (): ColorScheme => known(Appearance.getColorScheme());

/**
 * The listener hears only changes; read the scheme at the start with `getColorScheme`. Call the
 * returned function to stop.
 */
export const onColorSchemeChange = (listener: (scheme: ColorScheme) => void): (() => void) => {
  const subscription = Appearance.addChangeListener(({ colorScheme }) => listener(known(colorScheme)));
  return () => subscription.remove();
};

/** The safe area for code outside of `SafeAreaProvider`. */
export const getSafeAreaFallback = (): Insets =>
  initialWindowMetrics?.insets ?? { top: StatusBar.currentHeight ?? 0, bottom: 0, left: 0, right: 0 };
