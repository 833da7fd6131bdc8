/*
 * Lets the user enter a one-time code, submit it or ask for another one. Submitting starts the
 * request and hands its promise, with the navigation object, to `followCode`, which is given the
 * outcome to act on. Submitting and resending are guarded by separate flags: `reqPending` comes in
 * through the props, while `loading` is the screen's own state. The default export connects the
 * class to the store and passes it, together with the newer screen, to the replacement adapter.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { KEYBOARD_TYPE } from '@korrin/domain/constants';
import { showAlert, showFailure } from '@korrin/domain/dialogs';
import { APP_KEY, makeTranslator } from '@korrin/i18n/scoped';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import type { SignInOutcome } from '@korrin/store/actions/signIn';
import { currentUserState } from '@korrin/store/selectors/root';
import type { RootState } from '@korrin/store/state';
import { Component } from 'react';
import { View } from 'react-native';
import { connect } from 'react-redux';
import { codeScreenStyles as styles } from './codeScreenStyles';
import { InputRow } from './InputRow';
import type { SignInNavigation } from './navigation';
import { OTPAuthScreen as NewerOTPAuthScreen } from './newer/OTPAuthScreen';
import { RoundedButton, RoundedButtonType } from './RoundedButton';
import { followCode } from './signInSteps';

const t = makeTranslator({ scope: 'TWO_FACTOR_AUTH' });

interface OTPAuthProps extends PendingProps {
  currentUserEmail?: string;
  actions: Actions;
  navigation: SignInNavigation;
}

/** Asks for the code that the cloud sent by e-mail. */
export class OTPAuthScreen extends Component<OTPAuthProps, { pinCode: string; loading: boolean }> {
  /**
   * The code stays a string, so leading zeros survive: "012345" reaches `submitOTPAuth` as
   * "012345", where a number would become 12345. `loading` covers only a resend.
   */
  state = { pinCode: '', loading: false };

  submitOTP = async () => {
    const { actions, reqPending, setReqPending } = this.props;
    // A code works only once, and the keyboard can still submit it while the spinner is shown.
    if (reqPending) return;
    // Set before the request starts, so that a second submit from the keyboard or the button
    // returns at the check above.
    setReqPending(true);
    // `submitOTPAuth` is called first, and its promise is passed on without being awaited here.
    // The flag is cleared only after `followCode` has finished with it.
    await this.pushOrgChoose(actions.submitOTPAuth(this.state.pinCode));
    setReqPending(false);
  };

  pushOrgChoose = (sending: Promise<SignInOutcome>) => followCode(this.props.navigation, sending);

  resend = async () => {
    // The resend button isn't disabled during a request, so this check drops further presses while
    // one is running.
    if (this.state.loading) return;
    this.setState({ loading: true });
    try {
      await this.props.actions.resendOTPCode();
      showAlert(t('EMAIL_RESENT_SUCCESS_TITLE'), t('EMAIL'));
    } catch (failure) {
      // A failed resend ends here, so the screen stays usable and the code typed so far is kept.
      showFailure(failure);
    }
    // Reached after success and after a reported failure alike, so the spinner goes away and
    // another resend is possible.
    this.setState({ loading: false });
  };

  renderResendOTP = () => (
    <RoundedButton buttonType={RoundedButtonType.secondary} onPress={this.resend}>
      {t('RESEND.TITLE_SHORT')}
    </RoundedButton>
  );

  render() {
    const { pinCode, loading } = this.state;
    // The text that explains the code is chosen by `APP_KEY`, so each app key needs its own entry
    // under `OTP`. The spinner here follows `loading` and so belongs to resending.
    return (
      <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
        <KvoText screenStyles={styles.description}>
          {t(`OTP.${APP_KEY}`, { email: this.props.currentUserEmail })}
        </KvoText>
        <InputRow
          value={pinCode}
          onChangeText={(text) => this.setState({ pinCode: text })}
          placeholder={t('ENTER_CODE')}
          keyboardType={KEYBOARD_TYPE.numeric}
          autoComplete="one-time-code"
          textContentType="oneTimeCode"
          autoFocus
          onSubmitEditing={this.submitOTP}
          testID="OTP.CODE"
        >
          {t('CODE')}
        </InputRow>
        <View style={styles.buttons}>
          <RoundedButton onPress={this.submitOTP}>{t('VERIFY')}</RoundedButton>
          {this.renderResendOTP()}
        </View>
        <LoadingSpinner visible={loading} />
      </FullScreenContainerView>
    );
  }
}

/**
 * This is the address stored by the sign-in form, and it's used here only in the explanatory text.
 */
const mapStateToProps = (state: RootState) => ({ currentUserEmail: currentUserState(state) });

/**
 * `connect` is outside `withPendingComponent`, so the store's props pass through that wrapper on
 * their way to the class. The named export is the bare class, and whoever renders it directly must
 * supply the actions and the pending props.
 */
export default withQuellonReplacementAdapter(
  connect(mapStateToProps, basicMapDispatchToProps)(withPendingComponent(OTPAuthScreen)),
  NewerOTPAuthScreen,
);
