import { showAlert, showFailure } from '@korrin/domain/dialogs';
import { APP_KEY, makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { currentUserState } from '@korrin/store/selectors/root';
import { useState } from 'react';
import { useSignInNavigation } from '../navigation';
import { followCode } from '../signInSteps';
import { OTPScreen } from './OTPScreen';

const t = makeTranslator({ scope: 'TWO_FACTOR_AUTH' });

/** Asks for the code that the cloud sent by e-mail. */
export const OTPAuthScreen = () => {
  const navigation = useSignInNavigation();
  const { submitOTPAuth, resendOTPCode } = useActions();
  const email = useAppSelector(currentUserState);
  const [isLoading, setIsLoading] = useState(false);
  const [isResendingCode, setIsResendingCode] = useState(false);

  const submit = async (code: string) => {
    if (isLoading || isResendingCode) return;
    setIsLoading(true);
    await followCode(navigation, submitOTPAuth(code));
    setIsLoading(false);
  };

  const resend = async () => {
    setIsResendingCode(true);
    try {
      await resendOTPCode();
      showAlert(t('EMAIL_RESENT_SUCCESS_TITLE'), t('EMAIL'));
    } catch (failure) {
      showFailure(failure);
    }
    setIsResendingCode(false);
  };

  return (
    <OTPScreen
      submitOTPAuth={submit}
      resendOTPCode={resend}
      isLoading={isLoading}
      isResendingCode={isResendingCode}
    >
      {t(`OTP.${APP_KEY}`, { email })}
    </OTPScreen>
  );
};
