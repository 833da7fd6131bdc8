import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';
import type { CreateSSIDParams } from './CreateSSIDScreen';
import type { SSIDsListParams } from './SSIDsListScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type WirelessRoutes = {
  SSIDsList: SSIDsListParams | undefined;
  CreateSSID: CreateSSIDParams | undefined;
  SSIDDetails: { ssidNumber: number };
  SSIDConfigure: { ssidNumber: number; ssidName?: string };
  SSIDSharePDF: AnyParams;
  SSIDPassword: AnyParams;
  SSIDSchedules: AnyParams;
  NATBridge: { ssidNumber: number; ssidName?: string };
  SSIDRadioSettings: AnyParams;
  WPASettings: { ssidNumber: number };
  VlanTagging: { ssidNumber: number };
  ClientIsolation: { ssidNumber: number };
};

export const wirelessTable = screenTable<WirelessRoutes>()({
  SSIDsList: onDemand(() => import('./SSIDsListScreen')),
  CreateSSID: onDemand(() => import('./CreateSSIDScreen')),
  SSIDDetails: onDemand(() => import('./SSIDDetailsScreen')),
  SSIDConfigure: onDemand(() => import('./SSIDConfigureScreen')),
  NATBridge: onDemand(() => import('./NATBridgeScreen')),
  ClientIsolation: onDemand(() => import('./ClientIsolationScreen')),
  WPASettings: onDemand(() => import('./WPASettingsScreen')),
  VlanTagging: onDemand(() => import('./VlanTaggingScreen')),
});

/** The newer layout's. */
export type NewerWirelessRoutes = {
  Ssid: AnyParams;
  AddSsid: AnyParams;
  WirelessMode: AnyParams;
  RadioSettings: AnyParams;
  WPASettings: AnyParams;
  WirelessSettings: AnyParams;
  GeneratePDF: AnyParams;
  PasswordSettings: AnyParams;
};

export const newerWirelessTable = screenTable<NewerWirelessRoutes>()({});
