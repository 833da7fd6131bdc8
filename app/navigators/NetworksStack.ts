/*
 * Builds a tab's stack from the shared registry `networkScreens` alone.
 */
import { networkScreens } from '@korrin/screens/registries/networkScreens';
import { makeTabStack } from './makeTabStack';

export default makeTabStack([networkScreens]);
