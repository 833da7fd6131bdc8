/*
 * Wraps a single route in a registry, so that stacks can include it like a larger group.
 */
import { makeRegistry } from '../registry';

export const onboardingSetupCompleteScreen = makeRegistry([
  { name: 'SetupComplete', title: 'ONBOARDING_FULLSTACK.SETUP_COMPLETE.TITLE' },
]);
