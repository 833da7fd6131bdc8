import type { SignInOutcome } from '@korrin/store/actions/signIn';

type Step = [screen: string, params?: object];

const orgChoose: Step = ['OrgChoose', { initialLogin: true }];

const steps: Readonly<Record<string, Step>> = {
  one_time_password: ['OTPAuth'],
  two_factor: ['TwoFactorAuth'],
  sms: ['TwoFactorAuth'],
  org_choose: orgChoose,
  two_factor_onboarding: ['IntroTwoFactor', { isOnboarding: false, forcingTwoFactor: true }],
};

/** The screen that goes on with a sign-in of this mode. */
export const nextStepOf = (mode: string): Step | undefined =>
  Object.hasOwn(steps, mode) ? steps[mode] : undefined;

/** The screen that follows a code; none while the session is being opened. */
export const stepAfterCode = (answer: SignInOutcome): Step | undefined => {
  if (!answer) return undefined;
  if ('success' in answer) return ['VerifyEmail', { response: answer }];
  return answer.mode === 'org_choose' ? orgChoose : undefined;
};
