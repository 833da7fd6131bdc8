import { getColorScheme, onColorSchemeChange } from '@korrin/platform/window';
import { useAppSelector } from '@korrin/store/hooks';
import { currentTheme } from '@korrin/store/selectors/preferences';
import { themeColors, themeMode } from '@korrin/tokens/legacyTheme';
import { THEMES } from '@korrin/tokens/themeNames';
import { useSyncExternalStore } from 'react';

const watchNothing = () => () => {};

/** Returns the name of the current theme. If the app follows the system's theme, the caller renders again when that changes. */
export const useTheme = () => {
  const theme = useAppSelector(currentTheme);
  const followsDevice = theme === THEMES.system;
  const deviceTheme = useSyncExternalStore(
    followsDevice ? onColorSchemeChange : watchNothing,
    getColorScheme,
  );
  return followsDevice ? (deviceTheme ?? theme) : theme;
};

export const useThemeColors = () => themeColors(useTheme());

export const useThemeMode = () => themeMode(useTheme());
