/*
 * Draws a spinner with an optional title, subtitle and button over its parent, or nothing while
 * `visible` is false. It is an absolutely positioned view, not a native modal, so it fills just
 * the parent that contains it and has to come after the siblings it should cover. Visibility
 * belongs to the caller: pressing the button calls `buttonOnPress` and hides nothing by itself.
 */
import { KvoText } from '@korrin/components/KvoText';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { centredContent } from '@korrin/design/centred';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { StyleSheet, View } from 'react-native';

interface LoadingModalProps {
  title?: string;
  subtitle?: string;
  visible?: boolean;
  buttonTitle?: string;
  /**
   * Without this callback no button is drawn, so passing `buttonTitle` alone has no effect.
   */
  buttonOnPress?: () => void;
}

/** Covers the screen during a long wait, and says what is awaited. */
export const LoadingModal = ({
  title,
  subtitle,
  visible = false,
  buttonTitle = I18n.t('SKIP'),
  buttonOnPress,
}: LoadingModalProps) => {
  // Has to stay above the early return, because React needs the same hooks in the same order on
  // each render and `visible` can change between renders.
  const { navigation, spinnerColor } = useThemeColors();
  if (!visible) return null;
  // Either text alone is enough to switch from the spinner's own background style to the theme's
  // primary navigation background.
  const hasText = Boolean(title || subtitle);
  return (
    <View
      role="status"
      style={[styles.cover, hasText ? { backgroundColor: navigation.backgroundPrimary } : spinnerColor]}
    >
      <KvoSpinner />
      {title && (
        <KvoText textStyle="heading" screenStyles={styles.text}>
          {title}
        </KvoText>
      )}
      {subtitle && <KvoText screenStyles={styles.text}>{subtitle}</KvoText>}
      {buttonOnPress && (
        <RoundedButton
          buttonType={ButtonType.secondary}
          onPress={buttonOnPress}
          containerStyles={[centredContent, styles.button]}
        >
          {buttonTitle}
        </RoundedButton>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACING.large,
  },
  text: { textAlign: 'center', marginTop: SPACING.default },
  button: { marginTop: SPACING.large },
});

export default LoadingModal;
