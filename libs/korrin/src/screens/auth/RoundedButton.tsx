import { KvoText } from '@korrin/components/KvoText';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { BUTTON_SIZING, DISABLED_OPACITY, SPACING } from '@korrin/domain/constants';
import type { LegacyTheme } from '@korrin/tokens/legacy/themeTable';
import { BUTTON_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, TouchableOpacity, View, type ViewStyle } from 'react-native';

export enum RoundedButtonType {
  primary,
  secondary,
  tertiary,
  warning,
  success,
}

interface Colors {
  fill?: string;
  border: string;
  label: string;
}

const colorsOf = (type: RoundedButtonType, { navigation, status }: LegacyTheme): Colors => {
  const { primary, tertiary, warning, success } = BUTTON_COLORS;
  switch (type) {
    case RoundedButtonType.secondary:
      return { border: navigation.primary, label: navigation.primary };
    case RoundedButtonType.tertiary:
      return { fill: tertiary.background, border: tertiary.border, label: tertiary.text };
    case RoundedButtonType.warning:
      return { fill: warning.background, border: status.offline.color, label: status.offline.color };
    case RoundedButtonType.success:
      return { fill: success.background, border: success.border, label: success.text };
    default:
      return { fill: navigation.primary, border: navigation.primary, label: primary.text };
  }
};

interface RoundedButtonProps {
  buttonType?: RoundedButtonType;
  buttonStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
  disabled?: boolean;
  onPress?: () => void;
  testID?: string;
}

/** The button of the sign-in screens. */
export const RoundedButton = ({
  buttonType = RoundedButtonType.primary,
  buttonStyle,
  children,
  disabled = false,
  onPress,
  testID,
}: RoundedButtonProps) => {
  const { fill, border, label } = colorsOf(buttonType, useThemeColors());
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      style={[styles.touchable, disabled && styles.disabled]}
      testID={testID}
    >
      <View style={[styles.button, { backgroundColor: fill, borderColor: border }, buttonStyle]}>
        <KvoText screenStyles={[styles.label, { color: label }]}>{children}</KvoText>
      </View>
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({
  touchable: { alignSelf: 'stretch', paddingVertical: SPACING.small },
  disabled: { opacity: DISABLED_OPACITY },
  button: {
    flexDirection: 'row',
    justifyContent: 'center',
    borderRadius: BUTTON_SIZING.borderRadius.default,
    borderWidth: BUTTON_SIZING.borderWidth,
    paddingVertical: BUTTON_SIZING.paddingVertical.default,
    paddingHorizontal: SPACING.small,
  },
  label: { textAlign: 'center' },
});

export default RoundedButton;
