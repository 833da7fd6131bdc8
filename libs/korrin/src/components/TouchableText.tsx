/*
 * Draws a pressable text that is announced as a button and takes its colour from the theme's
 * navigation colours.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type StyleProp, StyleSheet, type TextStyle, TouchableOpacity } from 'react-native';
import { KvoText } from './KvoText';
import type { TextStyleName } from './typography';

interface TouchableTextProps {
  text?: string;
  textStyle?: TextStyleName;
  /**
   * Applied after the link colour and the transparent background, so it can replace both.
   */
  screenStyles?: StyleProp<TextStyle>;
  /**
   * The text looks the same and is still announced as a button without it.
   */
  onPress?: () => void;
  testID?: string;
}

/** A text in the colour of links. */
export const TouchableText = ({
  text,
  textStyle = 'small',
  screenStyles,
  onPress,
  testID,
}: TouchableTextProps) => {
  const { primary } = useThemeColors().navigation;
  return (
    <TouchableOpacity testID={testID} onPress={onPress} accessibilityRole="button">
      <KvoText textStyle={textStyle} screenStyles={[styles.text, { color: primary }, screenStyles]}>
        {text}
      </KvoText>
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({
  text: { backgroundColor: LEGACY_COLORS.fullTransparent },
});

export default TouchableText;
