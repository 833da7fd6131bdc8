/*
 * Shows a dialog with a heading, an optional message, the translated steps and two buttons. It
 * keeps no state: the parent decides through `visible` when it shows, and a button press only runs
 * the parent's callback. A parent that wants a press to close the dialog must therefore change
 * `visible` itself.
 */
import { InfoModal } from '@korrin/components/InfoModal';
import { KvoText } from '@korrin/components/KvoText';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { WrappingButtonRow } from '@korrin/components/WrappingRow';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { sizeSelect } from '@korrin/tokens/legacyTheme';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'TROUBLESHOOTING_MODAL' });

// Translated only once, when this file is loaded, so these texts don't follow a later change of the language.
const PRIMARY = t('PRIMARY');
const SECONDARY = t('SECONDARY');

interface TroubleshootingModalProps {
  visible: boolean;
  /**
   * The default label stands in only when this is undefined. An empty string is passed on and
   * leaves the button without text.
   */
  primaryText?: string;
  /**
   * Runs for the first button, which is drawn with `ButtonType.secondary`; the second one uses
   * `ButtonType.tertiary`. The names of these props give the order of the buttons, not their
   * style.
   */
  onPrimaryPress: () => void;
  secondaryText?: string;
  onSecondaryPress: () => void;
  /** Shown above the steps. */
  customMessage?: string;
  onExit?: () => void;
}

/** First steps against a problem, and where to find more help. */
export const TroubleshootingModal = ({
  visible,
  primaryText = PRIMARY,
  onPrimaryPress,
  secondaryText = SECONDARY,
  onSecondaryPress,
  customMessage,
  onExit,
}: TroubleshootingModalProps) => (
  <InfoModal visible={visible} onExit={onExit}>
    <KvoText textStyle="subheading">Troubleshooting</KvoText>
    {customMessage ? <KvoText textStyle="subheading">{customMessage}</KvoText> : null}
    <KvoText
      textStyle={sizeSelect({ small: 'small', medium: 'small', default: 'default' } as const)}
      screenStyles={styles.steps}
    >
      {I18n.t('TROUBLESHOOTING_STEPS')}
    </KvoText>
    <WrappingButtonRow>
      <RoundedButton buttonType={ButtonType.secondary} onPress={onPrimaryPress} screenStyles={styles.button}>
        {primaryText}
      </RoundedButton>
      <RoundedButton buttonType={ButtonType.tertiary} onPress={onSecondaryPress} screenStyles={styles.button}>
        {secondaryText}
      </RoundedButton>
    </WrappingButtonRow>
  </InfoModal>
);

const styles = StyleSheet.create({
  steps: { marginVertical: SPACING.default },
  button: { paddingHorizontal: SPACING.default },
});

export default TroubleshootingModal;
