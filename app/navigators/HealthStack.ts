import { hardwareScreens } from '@korrin/screens/registries/hardwareScreens';
import { healthScreens } from '@korrin/screens/registries/healthScreens';
import { skeldraScreens } from '@korrin/screens/registries/skeldraScreens';
import { makeTabStack } from './makeTabStack';

export default makeTabStack([
  { name: 'Health', title: 'ALERTS_SCREEN.TITLE.LUMO' },
  healthScreens,
  hardwareScreens,
  skeldraScreens,
]);
