/*
 * Gives the platform's refresh spinner the theme's colour, through `tintColor` on iOS and `colors`
 * on Android, whatever the caller passes.
 */
import { RefreshControl as PlatformRefreshControl, type RefreshControlProps } from 'react-native';
import { useTheme } from './theme';

export const RefreshControl = (props: RefreshControlProps) => {
  const color = useTheme().color.interact.icon.weak.base;
  return <PlatformRefreshControl {...props} tintColor={color} colors={[color]} />;
};
