/*
 * Builds a tab's stack from its own health entry, followed by the health registry and two
 * registries that other stacks share.
 */
import { hardwareScreens } from '@korrin/screens/registries/hardwareScreens';
import { healthScreens } from '@korrin/screens/registries/healthScreens';
import { skeldraScreens } from '@korrin/screens/registries/skeldraScreens';
import { makeTabStack } from './makeTabStack';

export default makeTabStack([
  { name: 'Health', title: 'ROOT_TITLES.HEALTH' },
  healthScreens,
  hardwareScreens,
  skeldraScreens,
]);
