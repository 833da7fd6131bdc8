import { type NewerClientsRoutes, newerClientsTable } from './clients/routes';
import { type NewerDevicesRoutes, newerDevicesTable } from './devices/routes';
import { type NewerGuestRoutes, newerGuestTable } from './guest/routes';
import { type NewerHealthRoutes, newerHealthTable } from './health/routes';
import { type NewerNetworkRoutes, newerNetworkTable } from './network/routes';
import type { ScreenTable } from './screenTable';
import { type NewerSettingsSupportRoutes, newerSettingsSupportTable } from './settings-support/routes';
import { type NewerTabsRoutes, newerTabsTable } from './tabs/routes';
import { type NewerWirelessRoutes, newerWirelessTable } from './wireless/routes';

/** The params of each route of the newer layout. */
export type NewerRoutes = NewerDevicesRoutes &
  NewerWirelessRoutes &
  NewerGuestRoutes &
  NewerClientsRoutes &
  NewerHealthRoutes &
  NewerNetworkRoutes &
  NewerTabsRoutes &
  NewerSettingsSupportRoutes;

/** The screen of each route of the newer layout. */
export const newerScreens: ScreenTable<NewerRoutes> = {
  ...newerDevicesTable,
  ...newerWirelessTable,
  ...newerGuestTable,
  ...newerClientsTable,
  ...newerHealthTable,
  ...newerNetworkTable,
  ...newerTabsTable,
  ...newerSettingsSupportTable,
};
