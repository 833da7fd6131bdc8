import type { SignInOutcome } from '@korrin/store/actions/signIn';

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
