import { type AuthRoutes, authTable } from './auth/routes';
import { type ClientsRoutes, clientsTable } from './clients/routes';
import { type GuestRoutes, guestTable } from './guest/routes';
import { type HardwareRoutes, hardwareTable } from './hardware/routes';
import { type HealthRoutes, healthTable } from './health/routes';
import { type HomeRoutes, homeTable } from './home/routes';
import { type LiveToolsRoutes, liveToolsTable } from './live-tools/routes';
import { type NetworkRoutes, networkTable } from './network/routes';
import { type OnboardingRoutes, onboardingTable } from './onboarding/routes';
import { type PortsRoutes, portsTable } from './ports/routes';
import type { ScreenTable } from './screenTable';
import { type SettingsSupportRoutes, settingsSupportTable } from './settings-support/routes';
import { type WirelessRoutes, wirelessTable } from './wireless/routes';

/** The params of each route of the older layout. */
export type OlderRoutes = HomeRoutes &
  PortsRoutes &
  HardwareRoutes &
  WirelessRoutes &
  GuestRoutes &
  ClientsRoutes &
  HealthRoutes &
  OnboardingRoutes &
  NetworkRoutes &
  SettingsSupportRoutes &
  LiveToolsRoutes &
  AuthRoutes;

/** The screen of each route of the older layout. */
export const olderScreens: ScreenTable<OlderRoutes> = {
  ...homeTable,
  ...portsTable,
  ...hardwareTable,
  ...wirelessTable,
  ...guestTable,
  ...clientsTable,
  ...healthTable,
  ...onboardingTable,
  ...networkTable,
  ...settingsSupportTable,
  ...liveToolsTable,
  ...authTable,
};
