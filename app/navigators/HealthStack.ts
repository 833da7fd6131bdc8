import { hardwareScreens } from '@korrin/screens/registries/hardwareScreens';
import { skeldraScreens } from '@korrin/screens/registries/skeldraScreens';
import { makeTabStack } from './makeTabStack';

export default makeTabStack([
  { name: 'Health', title: 'ALERTS_SCREEN.TITLE.LUMO' },
  { name: 'FailedWirelessConnectionsList', title: 'FAILED_CONNECTIONS_LIST.TITLE' },
  { name: 'FailedWirelessConnection' },
  { name: 'NetworkEventsList', title: 'NETWORK_EVENTS_LIST.TITLE' },
  { name: 'PeersOverview', title: 'SITES_OVERVIEW.TITLE' },
  hardwareScreens,
  skeldraScreens,
]);
