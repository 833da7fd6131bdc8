import { showFailure } from '@korrin/domain/dialogs';
import { isSessionEnd, SESSION_EXPIRED } from '@korrin/domain/failures';
import type { SignInOutcome } from '@korrin/store/actions/signIn';
import { setAuthFail } from '@korrin/store/actions/signOut';
import { onSessionEnd } from '@korrin/store/sessionEnd';
import { store } from '@korrin/store/store';
import { StackActions } from '@react-navigation/native';
import type { SignInNavigation } from './navigation';

type Step = [screen: string, params?: object];

const steps: Readonly<Record<string, Step>> = {
  one_time_password: ['OTPAuth'],
  two_factor: ['TwoFactorAuth'],
  sms: ['TwoFactorAuth'],
  org_choose: ['OrgChoose', { initialLogin: true }],
  two_factor_onboarding: ['IntroTwoFactor', { isOnboarding: false, forcingTwoFactor: true }],
};

/**
 * Returns the next screen of a sign-in; `undefined` if the session is already being opened, or if the app doesn't know the step.
 */
export const nextStep = (answer: SignInOutcome): Step | undefined => {
  if (!answer) return undefined;
  // An answer with `success` means that the user has yet to confirm the email address.
  if ('success' in answer) return ['VerifyEmail', { response: answer }];
  return Object.hasOwn(steps, answer.mode) ? steps[answer.mode] : undefined;
};

const untilSessionEnds = () =>
  new Promise<void>((resolve) => {
    const forget = onSessionEnd(() => {
      forget();
      resolve();
    });
  });

/** Shows why a step has failed. If the session that the password started has ended, returns to the form, which says so. */
export const failStep = (navigation: SignInNavigation, failure: unknown): void => {
  if (isSessionEnd(failure)) {
    if (navigation.isFocused()) navigation.dispatch(StackActions.popToTop());
    store.dispatch(setAuthFail(SESSION_EXPIRED));
  } else if (failure && navigation.isFocused()) {
    // If the sign-in failed without an error to show, `failure` is empty.
    void showFailure(failure);
  }
};

/**
 * Continues a sign-in after the user has submitted a code, unless the user has left the screen. While the session is being
 * opened, a second attempt would end it. So this resolves only when the screen may submit another code.
 */
export const followCode = async (
  navigation: SignInNavigation,
  sending: Promise<SignInOutcome>,
): Promise<void> => {
  try {
    const answer = await sending;
    if (!answer) return untilSessionEnds();
    const step = nextStep(answer);
    if (step && navigation.isFocused()) navigation.navigate(...step);
  } catch (failure) {
    failStep(navigation, failure);
  }
};
