/*
 * Builds a tab's stack from two entries of its own, the hardware list and site creation, and two
 * shared registries.
 */
import { hardwareScreens } from '@korrin/screens/registries/hardwareScreens';
import { skeldraScreens } from '@korrin/screens/registries/skeldraScreens';
import { makeTabStack } from './makeTabStack';

export default makeTabStack([
  { name: 'HardwareList', title: 'ROOT_TITLES.HARDWARE' },
  { name: 'CreateNetwork', staysOnMove: true, modal: true, title: 'CREATE_SITE.TITLE' },
  hardwareScreens,
  skeldraScreens,
]);
