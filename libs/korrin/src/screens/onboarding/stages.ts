import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.NEXT_BUTTON' });

export interface StageConfig {
  nextStage: OnboardingStage;
  /** Label of the button that leads there. */
  nextButtonText: string;
}

const screens: Partial<Record<OnboardingStage, string>> = {
  introTwoFactor: 'IntroTwoFactor',
  setupTwoFactor: 'SetupTwoFactor',
  verifyTwoFactor: 'VerifyTwoFactor',
  successTwoFactor: 'SuccessTwoFactor',
  setupComplete: 'SetupComplete',
};

export const getOnboardingScreen = (stage?: OnboardingStage): string =>
  (stage && screens[stage]) ?? 'GetStarted';

/** What follows a stage of the two-factor set-up. */
export const getNextOnboardingStageConfig = (
  stage: OnboardingStage,
  { skipTwoFactor = false }: { skipTwoFactor?: boolean } = {},
): StageConfig => {
  const { setupTwoFactor, verifyTwoFactor, successTwoFactor, setupComplete, exit } = OnboardingStage;
  switch (stage) {
    case OnboardingStage.introTwoFactor:
      return skipTwoFactor
        ? { nextStage: setupComplete, nextButtonText: t('FINISH') }
        : { nextStage: setupTwoFactor, nextButtonText: t('SETUP_TWO_FACTOR') };
    case setupTwoFactor:
      return { nextStage: verifyTwoFactor, nextButtonText: t('VERIFY_TWO_FACTOR') };
    case verifyTwoFactor:
      return { nextStage: successTwoFactor, nextButtonText: t('VERIFY_TWO_FACTOR') };
    case successTwoFactor:
      return { nextStage: setupComplete, nextButtonText: t('FINISH') };
    default:
      return { nextStage: exit, nextButtonText: '' };
  }
};
