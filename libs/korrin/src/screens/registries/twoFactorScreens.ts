import IntroTwoFactorScreen from '../auth/IntroTwoFactorScreen';
import SetupTwoFactorScreen from '../auth/SetupTwoFactorScreen';
import SuccessTwoFactorScreen from '../auth/SuccessTwoFactorScreen';
import VerifyTwoFactorScreen from '../auth/VerifyTwoFactorScreen';
import { makeRegistry } from '../registry';

export const twoFactorScreens = makeRegistry([
  {
    name: 'IntroTwoFactor',
    screen: IntroTwoFactorScreen,
    title: 'ONBOARDING_FULLSTACK.INTRO_TWO_FACTOR.TITLE',
    modal: (params) => Boolean(params?.['presentedModally']),
  },
  {
    name: 'SetupTwoFactor',
    screen: SetupTwoFactorScreen,
    title: 'ONBOARDING_FULLSTACK.SETUP_TWO_FACTOR.TITLE',
  },
  {
    name: 'VerifyTwoFactor',
    screen: VerifyTwoFactorScreen,
    title: 'ONBOARDING_FULLSTACK.VERIFY_TWO_FACTOR.TITLE',
  },
  {
    name: 'SuccessTwoFactor',
    screen: SuccessTwoFactorScreen,
    title: 'ONBOARDING_FULLSTACK.INTRO_TWO_FACTOR.TITLE',
  },
]);
