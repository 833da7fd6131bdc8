/*
 * Draws the status bar: dark content in light mode, light content otherwise. The newer design lays
 * a transparent bar over the app; the older one paints it in the navigation background.
 */
import { useQuellonDesignSystem } from '@korrin/design/adapter';
import { useThemeColors, useThemeMode } from '@korrin/design/legacyThemeHooks';
import { useTheme } from '@korrin/design/theme';
import { StatusBar } from 'react-native';

export default function AppStatusBar() {
  const isNewer = useQuellonDesignSystem();
  const theme = useTheme();
  const { navigation } = useThemeColors();
  return (
    <StatusBar
      barStyle={useThemeMode() === 'light' ? 'dark-content' : 'light-content'}
      translucent={isNewer}
      backgroundColor={isNewer ? theme.color.transparent : navigation?.backgroundPrimary}
    />
  );
}
