/*
 * Shows an activity indicator whose default colour depends on the app flavour, with enterprise
 * taking it from the theme.
 */
import { appSelect } from '@korrin/platform/build';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { ActivityIndicator, type ActivityIndicatorProps, type StyleProp, type ViewStyle } from 'react-native';
import { useTheme } from './legacyThemeHooks';

interface KvoSpinnerProps {
  animating?: boolean;
  size?: ActivityIndicatorProps['size'];
  /**
   * Null and undefined both select the flavour's colour.
   */
  color?: string | null;
  style?: StyleProp<ViewStyle>;
  /** Fills the parent's height whatever `style` says. */
  fillHeight?: boolean;
}

const KvoSpinner = ({ animating = true, size = 'large', color, style, fillHeight }: KvoSpinnerProps) => {
  const theme = useTheme();
  const flavourColor = appSelect({
    lumo: LEGACY_COLORS.spinner,
    enterprise: themeColors(theme).navigation.primary,
  });
  // The height comes last in the style array, so it overrides a height in style.
  return (
    <ActivityIndicator
      testID="KVO_SPINNER"
      animating={animating}
      size={size}
      color={color ?? flavourColor}
      style={[style, fillHeight && { height: '100%' }]}
    />
  );
};

/**
 * Memo compares props by reference, so an inline style object still causes a new render.
 */
export default memo(KvoSpinner);
