import { currentTheme } from '@korrin/store/selectors/preferences';
import { themeColors, themeMode } from '@korrin/tokens/legacyTheme';
import useStoreSelector from './useStoreSelector';

/** The name of the current theme. */
export const useTheme = () => useStoreSelector(currentTheme);

export const useThemeColors = () => themeColors(useTheme());

export const useThemeMode = () => themeMode(useTheme());
