/*
 * Draws what stands at the end of a row: an arrow by default, or a text or element in its place.
 * The arrow's glyph depends on the app and the platform, its colour on the theme unless the caller
 * sets one.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isText } from '@korrin/domain/guards';
import { appSelect, platformSelect } from '@korrin/platform/build';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { KvoText } from './KvoText';
import { type ArrowDirection, arrowDirection } from './rowConstants';
import { TavrinIcon } from './TavrinIcon';

const chevrons: Record<ArrowDirection, string> = {
  arrowDown: 'chevron-down',
  arrowRight: 'chevron-forward',
};
const androidArrows: Record<ArrowDirection, string> = {
  arrowDown: 'md-arrow-down',
  arrowRight: 'md-arrow-forward',
};
/**
 * Picked once when the module loads. Only the enterprise app on Android uses the `md-` arrows.
 */
const glyphs = appSelect({
  lumo: chevrons,
  enterprise: platformSelect({ ios: chevrons, android: androidArrows, web: chevrons }),
});

export interface DisclosureIconProps {
  /** In place of the arrow; null draws nothing. */
  icon?: ReactNode;
  /**
   * Wins over `icon`: even a custom one isn't drawn.
   */
  hide?: boolean;
  iconDirection?: ArrowDirection;
  iconColor?: string;
  /** Used only if `icon` is a text. */
  style?: StyleProp<TextStyle>;
}

/** The arrow of a row that opens something. */
export const DisclosureIcon = memo(
  ({
    icon,
    hide = false,
    iconDirection = arrowDirection.arrowRight,
    iconColor,
    style,
  }: DisclosureIconProps) => {
    const { navigation } = useThemeColors();
    // Only null means "draw nothing"; an undefined `icon` gets the arrow. The theme hook stays
    // above this return so that it runs in each render.
    if (hide || icon === null) return null;

    const color = iconColor ?? appSelect({ lumo: navigation.secondary, enterprise: navigation.primary });
    const arrow = (
      <TavrinIcon
        name={glyphs[iconDirection]}
        size={iconDirection === arrowDirection.arrowDown ? 18 : 22}
        color={color}
      />
    );
    // A text takes the arrow's colour, which `style` can override. Another element is drawn as it
    // is, so `iconColor` doesn't reach it.
    return (
      <View style={styles.box}>
        {isText(icon) ? <KvoText screenStyles={[{ color }, style]}>{icon}</KvoText> : (icon ?? arrow)}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  box: { marginHorizontal: SPACING.default, alignSelf: 'center', flexShrink: 1 },
});

export default DisclosureIcon;
