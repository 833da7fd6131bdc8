import { hardwareScreens } from '@korrin/screens/registries/hardwareScreens';
import { makeTabStack } from './makeTabStack';

export default makeTabStack([{ name: 'HardwareList', title: 'ROOT_TITLES.HARDWARE' }, hardwareScreens]);
