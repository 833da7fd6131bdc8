/*
 * Builds the stack of the home tab, whose own `Home` entry hides the header, from single screens
 * and shared registries in one list.
 */
import { addHardwareScreens } from '@korrin/screens/registries/addHardwareScreens';
import { hardwareScreens } from '@korrin/screens/registries/hardwareScreens';
import { securityScreens } from '@korrin/screens/registries/securityScreens';
import { skeldraScreens } from '@korrin/screens/registries/skeldraScreens';
import { makeTabStack } from './makeTabStack';

/**
 * Registries sit in the array beside single entries, so screens that other stacks also need, such
 * as `hardwareScreens`, are declared once and not copied here.
 */
export default makeTabStack([
  { name: 'Home', headerHidden: true },
  {
    name: 'OrgChoose',
    staysOnMove: true,
    modal: true,
    title: 'SETTINGS.ADVANCED.CHANGE_LUMO_ORG.TITLE',
  },
  { name: 'CreateNetwork', staysOnMove: true, modal: true, title: 'CREATE_SITE.TITLE' },
  securityScreens,
  { name: 'SupportCenter', isNavigator: true, modal: true, headerHidden: true },
  { name: 'Wish', modal: true },
  { name: 'WhatsNewList', title: 'WHATS_NEW.TITLE' },
  { name: 'WhatsNewDetail' },
  { name: 'Account', title: 'ROOT_TITLES.ACCOUNT' },
  { name: 'SpeedTest', title: 'SETTINGS.USAGE.SPEED_TEST.TITLE' },
  hardwareScreens,
  addHardwareScreens,
  skeldraScreens,
]);
