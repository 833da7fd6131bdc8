/*
 * Draws a button in one of four types, with a spinner in place of the label while it loads. The
 * look is laid on in layers, and later ones win: the body of the type, the theme's override, the
 * caller's `screenStyles`, then the fixed layout, the height and the fading. The label's colour is
 * built up the same way. Whether a type has an entry in `bodies` decides both its fill and its
 * label colour, so the two have to be changed together.
 */
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useTheme } from '@korrin/design/legacyThemeHooks';
import { BUTTON_SIZING, SPACING } from '@korrin/domain/constants';
import { isString } from '@korrin/domain/guards';
import { themeColors, themeMode } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { KvoText } from './KvoText';

/**
 * The constant and the type share a name, so `ButtonType` serves both as a set of values and as
 * the union of them. A new type without an entry in `bodies` is drawn like the primary one.
 */
export const ButtonType = {
  primary: 'primary',
  secondary: 'secondary',
  destructive: 'destructive',
  tertiary: 'tertiary',
} as const;
export type ButtonType = (typeof ButtonType)[keyof typeof ButtonType];

export interface RoundedButtonProps {
  children?: ReactNode;
  buttonType?: ButtonType;
  onPress?: () => void;
  disabled?: boolean;
  /** Shows a spinner in place of the label and takes no presses. */
  loading?: boolean;
  /**
   * Applied after `screenStyles`, so it wins over a height given there.
   */
  height?: number;
  /**
   * Wins over a font size in `textStyles`, and also sets the height of the line that is held while
   * loading.
   */
  fontSize?: number;
  /**
   * Goes to the visible body, whereas `containerStyles` goes to the touchable around it, which
   * includes the vertical padding.
   */
  screenStyles?: StyleProp<ViewStyle>;
  containerStyles?: StyleProp<ViewStyle>;
  textStyles?: StyleProp<TextStyle>;
  testID?: string;
}

/** An invisible character that keeps the line as high as its label was. */
const LINE_HOLDER = '\u200B';

/**
 * What a theme may change for one type of button. A null fill and a missing one mean different
 * things, so they mustn't be merged into one case.
 */
interface Override {
  button?: { backgroundColor?: string | null; borderColor?: string };
  buttonText?: { color?: string };
}

/** If a theme's colour is null, the button has no fill. If it's missing, the button keeps its own fill. */
const overrideOf = ({ backgroundColor, ...border }: Override['button'] = {}): ViewStyle =>
  backgroundColor === undefined ? border : { ...border, backgroundColor: backgroundColor ?? 'transparent' };

/**
 * While loading, the label isn't drawn, so its text is handed over as the accessibility label.
 * This works only for children that are a plain string; for others no label is set.
 */
export const RoundedButton = ({
  children,
  buttonType = ButtonType.primary,
  onPress,
  disabled = false,
  loading = false,
  height,
  fontSize,
  screenStyles,
  containerStyles,
  textStyles,
  testID,
}: RoundedButtonProps) => {
  const theme = useTheme();
  const { navigation, roundedButtons } = themeColors(theme);
  // The wider type allows a lookup with any button type. A theme without an entry for it gives
  // undefined, and the button then keeps its own colours.
  const overrides: Partial<Record<ButtonType, Override>> = roundedButtons;
  const override = overrides[buttonType];
  // Loading blocks presses and fades the button just as `disabled` does, so a second press can't
  // start the action again.
  const isOff = disabled || loading;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={loading && isString(children) ? children : undefined}
      accessibilityState={{ disabled: isOff, busy: loading }}
      testID={testID}
      disabled={isOff}
      onPress={onPress}
      style={[styles.touchable, containerStyles]}
    >
      <View
        style={[
          bodies[buttonType] ?? primaryBody,
          !(buttonType in bodies) && { backgroundColor: navigation.primary },
          overrideOf(override?.button),
          // The fixed border is hardly seen on a dark page.
          buttonType === ButtonType.secondary &&
            themeMode(theme) === 'dark' && { borderColor: navigation.primary },
          screenStyles,
          styles.content,
          height !== undefined && { height },
          isOff && styles.off,
        ]}
      >
        {loading ? (
          <View style={styles.spinner}>
            <KvoSpinner
              size="small"
              style={styles.spinnerInLine}
              color={buttonType === ButtonType.primary ? LEGACY_COLORS.spinnerWhite : LEGACY_COLORS.spinner}
            />
            <KvoText screenStyles={[textStyles, fontSize !== undefined && { fontSize }]}>
              {LINE_HOLDER}
            </KvoText>
          </View>
        ) : (
          <KvoText
            screenStyles={[
              styles.label,
              { color: labelColor(buttonType, navigation.primary) },
              override?.buttonText,
              textStyles,
              fontSize !== undefined && { fontSize },
            ]}
          >
            {children}
          </KvoText>
        )}
      </View>
    </TouchableOpacity>
  );
};

/**
 * `content` comes after the caller's `screenStyles`, so the label stays centred in a row whatever
 * they say about direction or alignment.
 */
const styles = StyleSheet.create({
  touchable: {
    paddingVertical: SPACING.small,
    alignSelf: 'stretch',
    justifyContent: 'center',
    // In a row, a long label goes on in the next line.
    maxWidth: '100%',
  },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  off: { opacity: 0.5 },
  spinner: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: SPACING.small },
  // The spinner is a little higher than the line of text whose place it takes.
  spinnerInLine: { marginVertical: -SPACING.tiny },
  label: { textAlign: 'center' },
});

const { borderRadius, borderWidth, paddingVertical } = BUTTON_SIZING;

/**
 * Has no fill, because that colour depends on the theme and is added at render.
 */
const primaryBody: ViewStyle = {
  borderRadius: borderRadius.default,
  paddingVertical: paddingVertical.primary,
  paddingHorizontal: SPACING.small,
};

/**
 * The primary type is left out on purpose of the lookup: a type missing here counts as filled. An
 * entry for it would take away the theme's fill and turn its white label into the link colour.
 */
const bodies: Partial<Record<ButtonType, ViewStyle>> = StyleSheet.create({
  secondary: {
    backgroundColor: LEGACY_COLORS.primaryButtonLighter,
    borderColor: LEGACY_COLORS.primaryButtonLightBorder,
    borderWidth,
    borderRadius: borderRadius.default,
    paddingVertical: paddingVertical.default,
    paddingHorizontal: SPACING.small,
  },
  destructive: {
    backgroundColor: LEGACY_COLORS.badStatusBackground,
    borderColor: LEGACY_COLORS.portAlertingColor,
    borderWidth,
    borderRadius: borderRadius.default,
    paddingVertical: paddingVertical.default,
    paddingHorizontal: SPACING.small,
  },
  tertiary: {
    backgroundColor: LEGACY_COLORS.fullTransparent,
    paddingVertical: paddingVertical.default,
  },
});

/**
 * Destructive is tested first, since it has an entry in `bodies` and would otherwise get the link
 * colour. Of the others, primary gets white, and secondary and tertiary get `linkColor`. The
 * theme's override and `textStyles` can still replace the result.
 */
const labelColor = (buttonType: ButtonType, linkColor: string): string => {
  if (buttonType === ButtonType.destructive) return LEGACY_COLORS.portAlertingColor;
  const isFilled = !(buttonType in bodies);
  return isFilled ? LEGACY_COLORS.whiteText : linkColor;
};

export default RoundedButton;
