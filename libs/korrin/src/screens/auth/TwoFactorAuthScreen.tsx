import { BannerAlert } from '@korrin/components/alerts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { InfoModal } from '@korrin/components/InfoModal';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { SwitchRow } from '@korrin/components/switchRows';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { TouchableText } from '@korrin/components/TouchableText';
import { useTask } from '@korrin/components/useTask';
import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { KEYBOARD_TYPE, SPACING } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { LumoStatus } from '@korrin/domain/enums';
import { makeTranslator } from '@korrin/i18n/scoped';
import { __TAVRIN_LUMO__, isWeb } from '@korrin/platform/build';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import {
  currentUserState,
  errorMessageState,
  smsBackupState,
  smsPrimaryState,
} from '@korrin/store/selectors/root';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { codeScreenStyles } from './codeScreenStyles';
import { InputRow } from './InputRow';
import { useSignInNavigation } from './navigation';
import { TwoFactorAuthScreen as NewerTwoFactorAuthScreen } from './newer/TwoFactorAuthScreen';
import { RoundedButton, RoundedButtonType } from './RoundedButton';
import { SMSTypes, useResendSMS } from './resendOptions';
import { failStep, followCode } from './signInSteps';
import { useEmailOtpBackup } from './useEmailOtpBackup';

const t = makeTranslator({ scope: 'TWO_FACTOR_AUTH' });

interface LostCodeModalProps {
  visible: boolean;
  onExit: () => void;
  /** The last digits of the backup number, if a code can still be sent to it. */
  backupDigits?: string | null;
  canSendEmail: boolean;
  onSendSMS: () => void;
  onSendEmail: () => void;
}

/** For a user who has lost the authenticator: offers other ways to get a code. */
const LostCodeModal = ({
  visible,
  onExit,
  backupDigits,
  canSendEmail,
  onSendSMS,
  onSendEmail,
}: LostCodeModalProps) => (
  <InfoModal visible={visible} onExit={onExit}>
    <KvoText textStyle="subheading">{t('LOST_TFA_MODAL.TITLE')}</KvoText>
    <KvoText screenStyles={styles.modalText}>
      {backupDigits
        ? t('LOST_TFA_MODAL.BODY_BACKUP', { lastTwoDigits: backupDigits })
        : t(canSendEmail ? 'LOST_TFA_MODAL.BODY' : 'EMAIL')}
    </KvoText>
    {backupDigits && <RoundedButton onPress={onSendSMS}>{t('LOST_TFA_MODAL.BUTTON_BACKUP')}</RoundedButton>}
    {canSendEmail && (
      <RoundedButton
        buttonType={backupDigits ? RoundedButtonType.secondary : RoundedButtonType.primary}
        onPress={onSendEmail}
      >
        {t('LOST_TFA_MODAL.EMAIL_BACKUP')}
      </RoundedButton>
    )}
  </InfoModal>
);

/** Asks for the code from an authenticator app, a text message or an email. */
export const TwoFactorAuthScreen = () => {
  const navigation = useSignInNavigation();
  const { submitTwoFactorAuth, resendSMSCode, storeTFARememberMe, setResetTFAFlow } = useActions();
  const { status } = useThemeColors();
  const smsPrimary = useAppSelector(smsPrimaryState);
  const resend = useResendSMS();
  const smsBackup = useAppSelector(smsBackupState);
  const errorMessage = useAppSelector(errorMessageState);
  const userEmail = useAppSelector(currentUserState);
  const emailBackup = useEmailOtpBackup({
    onSuccess: () => {
      // The user may have gone back, and another user may be signing in.
      if (!navigation.isFocused()) return;
      setResetTFAFlow();
      setHasAskedEmail(true);
    },
    onError: (failure) => failStep(navigation, failure),
  });

  const [code, setCode] = useState('');
  const [isRemembered, setIsRemembered] = useState(false);
  const [isLostCodeShown, setIsLostCodeShown] = useState(false);
  const [hasAskedEmail, setHasAskedEmail] = useState(false);
  const [hasSentBackupSMS, setHasSentBackupSMS] = useState(false);

  const verification = useTask(() => followCode(navigation, submitTwoFactorAuth(code, isRemembered)));

  const remember = (value: boolean) => {
    setIsRemembered(value);
    storeTFARememberMe(value);
  };

  // In both functions below, the screen mentions a code only after the cloud has sent it.
  const sendCodeViaBackupSMS = async () => {
    setIsLostCodeShown(false);
    try {
      await resendSMSCode(SMSTypes.primary);
      setHasSentBackupSMS(true);
    } catch (failure) {
      showFailure(failure);
    }
  };

  const sendEmailBackupOTP = () => {
    setIsLostCodeShown(false);
    if (!emailBackup.isPending) emailBackup.mutate();
  };

  const instruction = () => {
    if (smsPrimary || hasSentBackupSMS) return t('SMS', { smsNumber: smsPrimary || smsBackup });
    return hasAskedEmail ? t('EMAIL') : t('APP');
  };

  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll contentContainerStyle={codeScreenStyles.content}>
        {!__TAVRIN_LUMO__ && <KvoText screenStyles={styles.error}>{errorMessage}</KvoText>}
        {__TAVRIN_LUMO__ && hasAskedEmail && (
          <BannerAlert
            alertType={LumoStatus.good}
            alertText={t('EMAIL_SENT_ALERT', { userEmail })}
            customIcon={<TavrinIcon name="check-circle" size={16} color={status.online.color} />}
          />
        )}
        <KvoText screenStyles={codeScreenStyles.description}>{instruction()}</KvoText>
        <InputRow
          value={code}
          onChangeText={setCode}
          placeholder={t('ENTER_CODE')}
          keyboardType={KEYBOARD_TYPE.numeric}
          autoComplete="one-time-code"
          textContentType="oneTimeCode"
          autoFocus
          onSubmitEditing={verification.run}
          testID="TWO_FACTOR.CODE"
        >
          {t('CODE')}
        </InputRow>
        {isWeb() && (
          <SwitchRow value={isRemembered} onValueChange={remember} testID="TWO_FACTOR.REMEMBER">
            {t('REMEMBER')}
          </SwitchRow>
        )}
        <View style={codeScreenStyles.buttons}>
          <RoundedButton onPress={verification.run}>{t('VERIFY')}</RoundedButton>
          {smsPrimary && (
            <RoundedButton buttonType={RoundedButtonType.secondary} onPress={resend}>
              {t('RESEND.TITLE_SHORT')}
            </RoundedButton>
          )}
          {__TAVRIN_LUMO__ && (
            <View style={styles.lostCode}>
              <TouchableText text={t('LOST_TFA_BUTTON')} onPress={() => setIsLostCodeShown(true)} />
            </View>
          )}
        </View>
      </FullScreenContainerView>
      {__TAVRIN_LUMO__ && (
        <LostCodeModal
          visible={isLostCodeShown}
          onExit={() => setIsLostCodeShown(false)}
          backupDigits={hasSentBackupSMS ? undefined : smsBackup}
          canSendEmail={!hasAskedEmail}
          onSendSMS={sendCodeViaBackupSMS}
          onSendEmail={sendEmailBackupOTP}
        />
      )}
      <LoadingSpinner visible={verification.isPending} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  error: { marginHorizontal: SPACING.default, marginTop: SPACING.default },
  modalText: { marginVertical: SPACING.default },
  lostCode: { alignItems: 'center', marginTop: SPACING.default },
});

export default withQuellonReplacementAdapter(TwoFactorAuthScreen, NewerTwoFactorAuthScreen);
