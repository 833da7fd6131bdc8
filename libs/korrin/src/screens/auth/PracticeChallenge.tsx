import { KvoText } from '@korrin/components/KvoText';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { toBase64 } from '@korrin/platform/base64';
import { randomBytes } from '@korrin/platform/random';
import { StyleSheet, View } from 'react-native';
import { RoundedButton, RoundedButtonType } from './RoundedButton';

/** Shown instead of a captcha in a build without a captcha service, such as one for the local cloud. */
export const PracticeChallenge = ({ onMessage }: { onMessage: (message: string) => void }) => {
  const { modal } = useThemeColors();
  return (
    <View role="dialog" aria-label="Captcha" style={[styles.card, { backgroundColor: modal.background }]}>
      <KvoText textStyle="subheading">Are you human?</KvoText>
      <KvoText screenStyles={styles.text}>
        This build has no captcha service, so this practice challenge takes your word for it.
      </KvoText>
      <RoundedButton onPress={() => onMessage(`practice-${toBase64(randomBytes(24))}`)}>
        I am human
      </RoundedButton>
      <RoundedButton buttonType={RoundedButtonType.secondary} onPress={() => onMessage('cancel')}>
        Cancel
      </RoundedButton>
    </View>
  );
};

const styles = StyleSheet.create({
  card: { width: '90%', maxWidth: 360, padding: SPACING.large, borderRadius: 6 },
  text: { marginVertical: SPACING.default },
});
