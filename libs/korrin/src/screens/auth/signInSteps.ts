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

/** The screen that goes on with a sign-in; none while its session is being opened. */
export const nextStep = (answer: SignInOutcome): Step | undefined => {
  if (!answer) return undefined;
  // The session stays shut until the address is confirmed.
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

/** Tells why a step failed. Without the session that the password began there is only the form, which says so. */
export const failStep = (navigation: SignInNavigation, failure: unknown): void => {
  if (isSessionEnd(failure)) {
    if (navigation.isFocused()) navigation.dispatch(StackActions.popToTop());
    store.dispatch(setAuthFail(SESSION_EXPIRED));
  } else if (failure && navigation.isFocused()) {
    // A refused code is told in the form itself, and comes without a reason.
    void showFailure(failure);
  }
};

/**
 * Goes on with a sign-in once a code is answered, unless the user has left the screen. A code works once, and a second
 * attempt would end the session that the first is opening: so it settles only when the screen may take another.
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
