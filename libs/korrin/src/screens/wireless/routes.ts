import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type WirelessRoutes = {
  SSIDsList: AnyParams;
  CreateSSID: AnyParams;
  SSIDDetails: AnyParams;
  SSIDConfigure: AnyParams;
  SSIDSharePDF: AnyParams;
  SSIDPassword: AnyParams;
  SSIDSchedules: AnyParams;
  NATBridge: AnyParams;
  SSIDRadioSettings: AnyParams;
  WPASettings: { ssidNumber: number };
  VlanTagging: { ssidNumber: number };
  ClientIsolation: AnyParams;
};

export const wirelessTable = screenTable<WirelessRoutes>()({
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
