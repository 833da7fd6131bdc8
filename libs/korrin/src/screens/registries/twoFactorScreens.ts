/*
 * Groups the routes for setting up two-factor authentication, of which only the first can be a
 * modal.
 */
import { makeRegistry } from '../registry';

export const twoFactorScreens = makeRegistry([
  {
    name: 'IntroTwoFactor',
    title: 'ONBOARDING_FULLSTACK.INTRO_TWO_FACTOR.TITLE',
    // A truthy flag opens it as a modal; without params it is a page.
    modal: (params) => Boolean(params?.['presentedModally']),
  },
  {
    name: 'SetupTwoFactor',
    title: 'ONBOARDING_FULLSTACK.SETUP_TWO_FACTOR.TITLE',
  },
  {
    name: 'VerifyTwoFactor',
    title: 'ONBOARDING_FULLSTACK.VERIFY_TWO_FACTOR.TITLE',
  },
  {
    name: 'SuccessTwoFactor',
    title: 'ONBOARDING_FULLSTACK.INTRO_TWO_FACTOR.TITLE',
  },
]);
