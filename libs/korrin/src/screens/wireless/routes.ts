import { onDemand } from '../onDemand';
import { perNetwork } from '../perNetwork';
import { screenTable } from '../screenTable';
import type { CreateSSIDParams } from './CreateSSIDScreen';
import type { GeneratePDFParams } from './newer/GeneratePDFScreen';
import type { SSIDsListParams } from './SSIDsListScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type WirelessRoutes = {
  SSIDsList: SSIDsListParams | undefined;
  CreateSSID: CreateSSIDParams | undefined;
  SSIDDetails: { ssidNumber: number };
  SSIDConfigure: { ssidNumber: number; ssidName?: string };
  SSIDSharePDF: { ssidNumber: number };
  SSIDPassword: { ssidNumber: number };
  SSIDSchedules: { ssidNumber: number };
  NATBridge: { ssidNumber: number; ssidName?: string };
  SSIDRadioSettings: { ssidNumber: number };
  WPASettings: { ssidNumber: number };
  VlanTagging: { ssidNumber: number };
  ClientIsolation: { ssidNumber: number };
};

export const wirelessTable = screenTable<WirelessRoutes>()({
  SSIDsList: onDemand(() => import('./SSIDsListScreen')),
  CreateSSID: perNetwork(onDemand(() => import('./CreateSSIDScreen'))),
  SSIDDetails: perNetwork(onDemand(() => import('./SSIDDetailsScreen'))),
  SSIDConfigure: perNetwork(onDemand(() => import('./SSIDConfigureScreen'))),
  SSIDSharePDF: perNetwork(onDemand(() => import('./SSIDSharePDFScreen'))),
  SSIDSchedules: perNetwork(onDemand(() => import('./SSIDSchedulesScreen'))),
  SSIDPassword: perNetwork(onDemand(() => import('./SSIDPasswordScreen'))),
  SSIDRadioSettings: perNetwork(onDemand(() => import('./SSIDRadioSettingsScreen'))),
  NATBridge: perNetwork(onDemand(() => import('./NATBridgeScreen'))),
  ClientIsolation: perNetwork(onDemand(() => import('./ClientIsolationScreen'))),
  WPASettings: perNetwork(onDemand(() => import('./WPASettingsScreen'))),
  VlanTagging: perNetwork(onDemand(() => import('./VlanTaggingScreen'))),
});

/** The newer layout's. */
export type NewerWirelessRoutes = {
  Ssid: { ssidNumber: number };
  AddSsid: undefined;
  WirelessMode: { ssidNumber: number };
  RadioSettings: { ssidNumber: number };
  WPASettings: { ssidNumber: number };
  WirelessSettings: undefined;
  GeneratePDF: GeneratePDFParams;
  PasswordSettings: { ssidNumber: number };
};

export const newerWirelessTable = screenTable<NewerWirelessRoutes>()({
  Ssid: perNetwork(onDemand(() => import('./newer/SSIDScreen'))),
  PasswordSettings: perNetwork(onDemand(() => import('./newer/PasswordSettingsScreen'))),
  WPASettings: perNetwork(onDemand(() => import('./newer/WPASettingsScreen'))),
  RadioSettings: perNetwork(onDemand(() => import('./newer/RadioSettingsScreen'))),
  WirelessMode: perNetwork(onDemand(() => import('./newer/WirelessModeScreen'))),
  WirelessSettings: perNetwork(onDemand(() => import('./newer/WirelessSettingsScreen'))),
  AddSsid: onDemand(() => import('./newer/AddSSIDScreen')),
  GeneratePDF: perNetwork(onDemand(() => import('./newer/GeneratePDFScreen'))),
});
