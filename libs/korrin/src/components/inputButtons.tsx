/*
 * Draws the small pressable controls that accompany text fields: an eye and a worded switch for
 * passwords, a cross that clears, an arrow that opens a choice, and a symbol for fingerprint or
 * face login. The eye, cross and arrow hold no state and pass presses straight to the parent. The
 * worded switch keeps its own state and reports the new value, while the biometric button first
 * asks the phone what it offers. Spacing comes from the shared styles at the end, which a caller's
 * own styles can override.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { leavesFocus, staysInField } from '@korrin/design/pressKeys';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { type BioAuthType, BioAuthTypes, getBioAuthType } from '@korrin/store/actions/biometrics';
import { PROXIMA_SOFT_FONT } from '@korrin/tokens/fonts';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import { TavrinIcon } from './TavrinIcon';
import { Touchable } from './Touchable';
import { LetterSpacing } from './typography';

const passwordButton = makeTranslator({ scope: 'PASSWORD_BUTTON' });

interface RevealPasswordButtonProps {
  /**
   * Owned by the parent: a press changes neither icon nor label until the parent passes the new
   * value back.
   */
  passwordVisible?: boolean;
  onPress?: () => void;
  buttonStyles?: StyleProp<ViewStyle>;
}

export const RevealPasswordButton = ({
  passwordVisible = false,
  onPress,
  buttonStyles,
}: RevealPasswordButtonProps) => (
  <Touchable
    {...staysInField}
    transparentBackground
    onPress={onPress}
    accessibilityLabel={passwordButton(passwordVisible ? 'HIDE_PASSWORD' : 'SHOW_PASSWORD')}
  >
    <View testID="REVEAL_PASSWORD_BUTTON" style={[styles.reveal, buttonStyles]}>
      <TavrinIcon
        name={passwordVisible ? 'eye-slash' : 'eye'}
        size="s"
        color={LEGACY_COLORS.secondaryButton}
      />
    </View>
  </Touchable>
);

interface ClearInputButtonProps {
  onClear?: () => void;
  clearTestID?: string;
  buttonStyles?: StyleProp<ViewStyle>;
  /**
   * Wins over the theme's close button colour when given.
   */
  clearButtonColor?: string;
}

export const ClearInputButton = ({
  onClear,
  clearTestID,
  buttonStyles,
  clearButtonColor,
}: ClearInputButtonProps) => {
  const { closeButton } = useThemeColors();
  return (
    <Touchable
      {...leavesFocus}
      transparentBackground
      testID="CLEAR_INPUT_BTN"
      onPress={onClear}
      accessibilityLabel={I18n.t('RESET')}
    >
      <View style={[styles.accessory, buttonStyles]}>
        <TavrinIcon name="close" size="s" testID={clearTestID} color={clearButtonColor ?? closeButton} />
      </View>
    </Touchable>
  );
};

interface DropDownButtonProps {
  onPress?: () => void;
  testID?: string;
  buttonStyles?: StyleProp<ViewStyle>;
  /**
   * Without it, the arrow takes the theme's subtitle colour, if the theme has one.
   */
  downDownButtonColor?: string;
}

export const DropDownButton = ({
  onPress,
  testID,
  buttonStyles,
  downDownButtonColor,
}: DropDownButtonProps) => {
  const { text } = useThemeColors();
  return (
    <Touchable
      transparentBackground
      testID="DROP_DOWN_BUTTON"
      onPress={onPress}
      accessibilityLabel={I18n.t('CAMERA_ONBOARDING.SELECT_BUTTON_TITLE')}
    >
      <View style={[styles.accessory, buttonStyles]}>
        <TavrinIcon
          name="chevron-down"
          size="xxs"
          testID={testID}
          color={downDownButtonColor ?? text.subtitle?.color}
        />
      </View>
    </Touchable>
  );
};

/**
 * Icon and label are looked up here without a fallback, so a further kind of recognition needs an
 * entry of its own.
 */
const bioAuthIcons = { [BioAuthTypes.touchId]: 'fingerprint', [BioAuthTypes.faceId]: 'face' };

/** Shown only if fingerprint or face recognition is set up on the phone. */
export const BioAuthButton = ({ onPress }: { onPress?: () => void }) => {
  // Undefined until the phone has answered with a kind. The button draws nothing for that long.
  const [kind, setKind] = useState<BioAuthType>();
  const { primary } = useThemeColors().navigation;
  useEffect(() => {
    // The cleanup turns this off, so an answer that comes after it is dropped instead of being
    // written to the state. A failed lookup is swallowed and leaves the button as it was.
    let isShown = true;
    getBioAuthType().then(
      (found) => isShown && setKind(found),
      () => {},
    );
    return () => {
      isShown = false;
    };
  });
  if (!kind) return null;
  return (
    <Touchable
      transparentBackground
      testID="BIO_AUTH"
      onPress={onPress}
      accessibilityLabel={bioAuthIcons[kind]}
    >
      <View>
        <TavrinIcon name={bioAuthIcons[kind]} size="s" color={primary} />
      </View>
    </Touchable>
  );
};

interface ShowHidePasswordButtonProps {
  /**
   * Receives the state after the press, so the first press reports true.
   */
  onPress?: (isShown: boolean) => void;
  buttonStyle?: StyleProp<ViewStyle>;
}

/**
 * The state lives here and starts as hidden. A parent that masks a field has to follow the
 * reported value, since it can't set this one.
 */
export const ShowHidePasswordButton = memo(({ onPress, buttonStyle }: ShowHidePasswordButtonProps) => {
  const [isShown, setIsShown] = useState(false);
  const { navigation } = useThemeColors();
  const toggle = () => {
    // Both calls derive from the value of this render: from false, the state becomes true and the
    // parent hears true. The parent is called outside a state updater, because React may run an
    // updater more than once.
    setIsShown(!isShown);
    onPress?.(!isShown);
  };
  return (
    <Touchable transparentBackground testID="SHOW_HIDE_PASSWORD" onPress={toggle}>
      <View style={[styles.showHide, buttonStyle]}>
        <KvoText
          uppercase
          textStyle="small"
          screenStyles={[styles.showHideText, { color: navigation.primary }]}
        >
          {passwordButton(isShown ? 'HIDE_PASSWORD' : 'SHOW_PASSWORD')}
        </KvoText>
      </View>
    </Touchable>
  );
});

/**
 * Spreading a false build flag adds no keys, so the text keeps its usual font in other builds.
 */
const styles = StyleSheet.create({
  reveal: { paddingVertical: SPACING.small, paddingHorizontal: SPACING.default },
  accessory: { paddingVertical: SPACING.small, paddingLeft: SPACING.default },
  showHide: {
    paddingVertical: SPACING.default,
    paddingHorizontal: SPACING.small,
    justifyContent: 'center',
  },
  showHideText: {
    letterSpacing: LetterSpacing.allCaps,
    ...(__TAVRIN_LUMO__ && PROXIMA_SOFT_FONT),
  },
});
