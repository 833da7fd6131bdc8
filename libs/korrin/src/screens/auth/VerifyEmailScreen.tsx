/*
 * Lets a user whose address is unconfirmed either go back to the sign-in or ask for another email.
 * The resend is a mutation that ends in an alert on success as well as on failure, so the user
 * stays on this screen either way. The sign-in answer passed in as response is needed only for its
 * org_eid, which the resend request carries.
 */
import { useResendEmail } from '@korrin/api/resources/accounts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { showAlert, showErrorAlert } from '@korrin/domain/dialogs';
import { failureText } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { SessionAnswer } from '@korrin/store/actions/sessionAnswers';
import { StackActions } from '@react-navigation/native';
import { View } from 'react-native';
import { codeScreenStyles as styles } from './codeScreenStyles';
import { useSignInNavigation } from './navigation';
import { RoundedButton, RoundedButtonType } from './RoundedButton';

const t = makeTranslator({ scope: 'VERIFY_EMAIL' });

/** Shown if the password was correct, but the email address isn't confirmed yet. */
export default function VerifyEmailScreen({ response }: { response: SessionAnswer }) {
  const navigation = useSignInNavigation();
  // While the request runs, isPending disables the resend button, so a second press can't send a
  // second request.
  const resend = useResendEmail({
    onSuccess: () => showAlert(t('RESENT_TITLE'), t('RESENT_MESSAGE')),
    onError: (failure) => showErrorAlert(failureText(failure)),
  });
  // popToTop drops every screen above the first of the stack, however many steps led here.
  return (
    <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
      <KvoText screenStyles={styles.description}>{t('MESSAGE_ENT')}</KvoText>
      <View style={styles.buttons}>
        <RoundedButton onPress={() => navigation.dispatch(StackActions.popToTop())}>
          {t('RETURN_TO_SIGNIN')}
        </RoundedButton>
        <RoundedButton
          buttonType={RoundedButtonType.secondary}
          disabled={resend.isPending}
          onPress={() => resend.mutate({ orgEid: response.org_eid })}
        >
          {t('RESEND')}
        </RoundedButton>
      </View>
    </FullScreenContainerView>
  );
}
