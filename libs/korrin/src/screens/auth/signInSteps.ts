import type { SignInOutcome } from '@korrin/store/actions/signIn';
import { watchSession } from '@korrin/store/callApi';
import { onSessionEnd } from '@korrin/store/sessionEnd';
import { StackActions } from '@react-navigation/native';
import type { ScreenNavigation } from './navigation';
import { showFailure } from './showFailure';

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

/**
 * Goes on with a sign-in once a code is answered, unless the user has left the screen. A code works once, and a second
 * attempt would end the session that the first is opening: so it settles only when the screen may take another.
 */
export const followCode = async (
  navigation: ScreenNavigation,
  sending: Promise<SignInOutcome>,
): Promise<void> => {
  const hasSessionEnded = watchSession();
  try {
    const answer = await sending;
    if (!answer) return untilSessionEnds();
    const step = nextStep(answer);
    if (step && navigation.isFocused()) navigation.navigate(...step);
  } catch (failure) {
    if (!navigation.isFocused()) return;
    // No code is of use without the session that the password began.
    if (hasSessionEnded()) navigation.dispatch(StackActions.popToTop());
    showFailure(failure);
  }
};
