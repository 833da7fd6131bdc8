import PlainHardwareList from '@korrin/screens/live-tools/PlainHardwareList';
import { hardwareScreens } from '@korrin/screens/registries/hardwareScreens';
import { makeTabStack } from './makeTabStack';

export default makeTabStack([
  { name: 'HardwareList', screen: PlainHardwareList, title: 'ROOT_TITLES.HARDWARE' },
  hardwareScreens,
]);
