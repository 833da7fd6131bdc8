/*
 * Has the user prove the authenticator with a code, then turns the second factor on and hands the
 * one-time codes to the next onboarding screen. The two steps must come in this order: verify sets
 * the verified state, and the button for enable is disabled without it. Both share the reqPending
 * flag from the pending wrapper, so neither can start while the other runs. The store and the
 * route decide together whether the company already demands a second factor, which tells enable if
 * it has to switch that demand on.
 */
import { queryClient } from '@korrin/api/queries';
import { useAdmins } from '@korrin/api/resources/admins';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { KvoText } from '@korrin/components/KvoText';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { showAlert, showFailure } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import { UncheckedCode } from '@korrin/store/actions/signOut';
import { userNeedsTFA } from '@korrin/store/selectors/admins';
import { isUserReadOnly } from '@korrin/store/selectors/root';
import type { RootState } from '@korrin/store/state';
import { View } from 'react-native';
import { connect } from 'react-redux';
import { BaseOnboardingScreen, type OnboardingScreenProps } from '../onboarding/BaseOnboardingScreen';
import { getNextOnboardingStageConfig } from '../onboarding/stages';
import { type OnboardingDataProps, withOnboardingData } from '../onboarding/withOnboardingData';
import { CodeField } from './CodeField';
import { codeScreenStyles as styles } from './codeScreenStyles';
import { SuccessMark } from './SuccessMark';

const t = makeTranslator({ scope: 'VERIFY_TWO_FACTOR' });

interface VerifyTwoFactorProps extends OnboardingScreenProps, PendingProps, OnboardingDataProps {
  actions: Actions;
  completeOnboarding: () => unknown;
  /** True if the company asks for a second factor, according to the route's params or the store. */
  forcingTwoFactor?: boolean;
  isReadOnly: boolean;
}

/**
 * Lives only as long as the screen; the code is sent for checking but isn't written to the store
 * from here.
 */
interface VerifyTwoFactorState {
  pinCode: string;
  verified: boolean;
}

/** Turns the second factor on after a code has shown that the authenticator works. */
export class VerifyTwoFactorScreen extends BaseOnboardingScreen<VerifyTwoFactorProps, VerifyTwoFactorState> {
  state: VerifyTwoFactorState = { pinCode: '', verified: false };

  /**
   * Looks up what follows this stage, so the order of the onboarding steps is kept in the stages
   * module and not here.
   */
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.verifyTwoFactor);

  /**
   * This and the two handlers below are arrow functions in fields, so they keep their this when
   * passed on as bare props.
   */
  onChangePin = (pinCode: string) => this.setState({ pinCode });

  /**
   * Only checks the code. Nothing is turned on until the user presses the footer button, which
   * runs enable.
   */
  verify = async () => {
    const { actions, reqPending, setReqPending } = this.props;
    if (reqPending) return;
    setReqPending(true);
    try {
      await actions.verifyTwoFactorWorks(this.state.pinCode);
      this.setState({ verified: true });
    } catch (failure) {
      // Takes back an earlier success: if a first code passed and a second one fails, the footer
      // button is disabled again.
      this.setState({ verified: false });
      // The message about a wrong code is kept for real refusals. An unchecked code or an ended
      // session shows the failure itself.
      if (failure instanceof UncheckedCode || isSessionEnd(failure)) void showFailure(failure);
      else showAlert(I18n.t('ERROR'), t('PIN.INVALID_PIN'));
    }
    setReqPending(false);
  };

  /**
   * If enableTwoFactor fails, the outer catch shows the failure and the user stays here, free to
   * press again. Once it has succeeded, the flow moves on to the next screen.
   */
  enable = async () => {
    const { actions, forcingTwoFactor, isReadOnly, reqPending, setReqPending } = this.props;
    if (reqPending) return;
    setReqPending(true);
    try {
      const { response } = await actions.enableTwoFactor();
      // The codes are the keys of the one_time_codes object; its values aren't used.
      const oneTimeCodes = Object.keys(response.one_time_codes);
      // Marks the cached admin queries as stale, since they were loaded before the second factor
      // was on. It isn't awaited, so a slow reload doesn't hold up the recovery codes.
      void queryClient.invalidateQueries({ queryKey: useAdmins.queryKeyRoot });
      // Skipped if the company already demands a second factor, and for read-only users.
      if (!forcingTwoFactor && !isReadOnly) {
        // Goes on even if this fails: the next screen shows the recovery codes, which can't be shown again.
        await actions.updateLoginSecurity({ enforceTwoFactorAuth: true }).catch(showFailure);
      }
      // The codes travel as parameters to the next stage, so this must come after they were read
      // from the response.
      this.onPrimaryPress({ oneTimeCodes, forcingTwoFactor });
    } catch (failure) {
      showFailure(failure);
    }
    setReqPending(false);
  };

  renderBody() {
    const { pinCode, verified } = this.state;
    return (
      <>
        <DefaultHeader title={t('HEADER.TITLE')} description={t('HEADER.DESCRIPTION')} />
        <CodeField
          value={pinCode}
          onChangeText={this.onChangePin}
          placeholder={t('PIN.PLACEHOLDER')}
          onSubmitEditing={this.verify}
        />
        <View style={styles.buttons}>
          <RoundedButton buttonType={ButtonType.secondary} onPress={this.verify}>
            {t('VERIFY_BUTTON')}
          </RoundedButton>
        </View>
        <View aria-live="polite">
          {verified && (
            <SuccessMark>
              <KvoText textStyle="secondary" screenStyles={styles.centered}>
                {t('PIN_VERIFIED')}
              </KvoText>
            </SuccessMark>
          )}
        </View>
      </>
    );
  }

  /**
   * The button depends on the verified state alone; a press during a running request is dropped by
   * enable itself.
   */
  getFooterData() {
    return {
      buttons: [
        <RoundedButton key="enable" disabled={!this.state.verified} onPress={this.enable}>
          {t('ENABLE_BUTTON')}
        </RoundedButton>,
      ],
    };
  }
}

/**
 * Either source is enough: a route parameter of false or undefined still gives true if the store
 * says that the user needs a second factor.
 */
const mapStateToProps = (state: RootState, { forcingTwoFactor }: { forcingTwoFactor?: boolean }) => ({
  forcingTwoFactor: forcingTwoFactor || userNeedsTFA(state),
  isReadOnly: isUserReadOnly(state),
});

/**
 * The wrappers supply the props that the class reads but no caller passes: connect the actions and
 * store values, withPendingComponent the reqPending pair.
 */
export default connect(
  mapStateToProps,
  basicMapDispatchToProps,
)(withPendingComponent(withOnboardingData(VerifyTwoFactorScreen)));
