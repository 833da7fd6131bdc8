/*
 * Connects the e-mail code form to the sign-in. `OTPScreen` holds the typed code and hands it to
 * one of two tasks kept here, one that submits and one that resends; their pending flags go back
 * to the form, which locks itself accordingly.
 */
import { useTask } from '@korrin/components/useTask';
import { showAlert } from '@korrin/domain/dialogs';
import { APP_KEY, makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { currentUserState } from '@korrin/store/selectors/root';
import { useSignInNavigation } from '../navigation';
import { followCode } from '../signInSteps';
import { OTPScreen } from './OTPScreen';

const t = makeTranslator({ scope: 'TWO_FACTOR_AUTH' });

/** Asks for the code that the cloud sent by e-mail. */
export const OTPAuthScreen = () => {
  const navigation = useSignInNavigation();
  const { submitOTPAuth, resendOTPCode } = useActions();
  const email = useAppSelector(currentUserState);
  // `followCode` doesn't resolve while the session is being opened, so the task stays pending and
  // no second code can be sent meanwhile.
  const submission = useTask((code: string) => followCode(navigation, submitOTPAuth(code)));
  const resending = useTask(async () => {
    await resendOTPCode();
    void showAlert(t('EMAIL_RESENT_SUCCESS_TITLE'), t('EMAIL'));
  });

  return (
    <OTPScreen
      submitOTPAuth={submission.run}
      resendOTPCode={resending.run}
      isLoading={submission.isPending}
      isResendingCode={resending.isPending}
    >
      {t(`OTP.${APP_KEY}`, { email })}
    </OTPScreen>
  );
};
