/*
 * Draws its children on a rounded card in the theme's primary background colour, inset from the
 * safe area of the screen.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { BOX_BORDER_RADIUS, SPACING } from '@korrin/domain/constants';
import { platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

interface BoxContainerProps {
  children?: ReactNode;
  /**
   * Applied last, so it can override the card's own margin, radius and background.
   */
  screenStyles?: StyleProp<ViewStyle>;
}

/** The card on which a phone shows the sign-in. */
export const BoxContainer = ({ children, screenStyles }: BoxContainerProps) => {
  // The colour comes from a hook and is therefore added while rendering, as the style sheet below
  // is built just once, when the module loads.
  const { navigation } = useThemeColors();
  return (
    <SafeAreaView style={styles.area}>
      <View style={[styles.box, { backgroundColor: navigation.backgroundPrimary }, screenStyles]}>
        {children}
      </View>
    </SafeAreaView>
  );
};

/**
 * The depth effect differs by platform: iOS draws it from the shadow properties, Android from
 * `elevation`, and the web gets none.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  box: {
    flex: 1,
    margin: SPACING.default,
    borderRadius: BOX_BORDER_RADIUS,
    ...platformSelect<ViewStyle>({
      ios: {
        shadowColor: LEGACY_COLORS.tileShadowColor,
        shadowOpacity: 0.08,
        shadowOffset: { width: 0, height: 6 },
        shadowRadius: 4,
      },
      android: { elevation: 1 },
      web: {},
    }),
  },
});

export default BoxContainer;
