/*
 * Shows a password as it is or as a fixed row of dots, and draws nothing if there is none.
 * `showPassword` decides the text, whether it can be selected and, in Lumo, its colour.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { LETTER_SPACING } from '@korrin/domain/constants';
import { __TAVRIN_LUMO__, appSelect } from '@korrin/platform/build';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { KvoText } from './KvoText';
import { FONT_SIZES } from './typography';

interface HiddenPWTextProps {
  psk?: string | null;
  showPassword?: boolean;
  screenStyle?: StyleProp<TextStyle>;
}

/** Always eight dots, so that they don't reveal the length of the password. */
const DOTS = '●'.repeat(8);

export const HiddenPWText = ({ psk, showPassword = false, screenStyle }: HiddenPWTextProps) => {
  const { text } = useThemeColors();
  // Null, undefined and an empty string all end here, so dots never stand for a missing password.
  // The hook has to stay above this return.
  if (!psk) return null;
  // Used only in Lumo. The colour comes last in the style list, so a colour in `screenStyle` has
  // no effect.
  const lumoColor = showPassword ? LEGACY_COLORS.textColor : LEGACY_COLORS.secondaryTextColor;
  return (
    <KvoText
      textStyle="monospace"
      selectable={showPassword}
      ellipsizeMode="tail"
      screenStyles={[styles.text, screenStyle, { color: __TAVRIN_LUMO__ ? lumoColor : text.default.color }]}
    >
      {showPassword ? psk : DOTS}
    </KvoText>
  );
};

const styles = StyleSheet.create({
  text: appSelect<TextStyle, TextStyle>({
    lumo: {
      fontSize: normalizedFontSize(16),
      letterSpacing: LETTER_SPACING.allCaps,
      backgroundColor: LEGACY_COLORS.lightGrayBackground,
      padding: 6,
      borderRadius: 6,
      overflow: 'hidden',
    },
    enterprise: { fontSize: FONT_SIZES.default },
  }),
});

export default HiddenPWText;
