/*
 * Groups the routes for adding hardware, for a stack to render among its own.
 */
import { makeRegistry } from '../registry';

export const addHardwareScreens = makeRegistry([
  {
    name: 'AddHardware',
    title: 'ONBOARDING_FULLSTACK.ADD_HARDWARE.TITLE',
    // Any truthy value makes it a modal; without params it is a page.
    modal: (params) => Boolean(params?.['presentedModally']),
  },
  { name: 'QRLocation', modal: true, title: 'ONBOARDING_FULLSTACK.QR_CODE.TITLE' },
  { name: 'ScannedHardware', title: 'ONBOARDING_FULLSTACK.SCANNED_HARDWARE.TITLE' },
]);
