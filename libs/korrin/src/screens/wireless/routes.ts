/*
 * Pairs the wireless screens of both layouts with the parameters they are opened with. The two
 * route types give the parameters by screen name, and the two tables give the module to load for
 * the same names. The parameter types are imported with `import type`, which leaves nothing at run
 * time, so the screens' code isn't pulled in with the tables.
 */
import { onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { CreateSSIDParams } from './CreateSSIDScreen';
import type { GeneratePDFParams } from './newer/GeneratePDFScreen';
import type { SSIDsListParams } from './SSIDsListScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type WirelessRoutes = {
  /**
   * The union with undefined lets the screen be opened without parameters.
   */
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

/**
 * The route type is given in a first call and the table in a second, since TypeScript can't infer
 * some type arguments of a call while others are written out. Each `import()` sits in a function,
 * so a module isn't requested until that function is called.
 */
export const wirelessTable = screenTable<WirelessRoutes>()({
  SSIDsList: onDemand(() => import('./SSIDsListScreen')),
  CreateSSID: onDemand(() => import('./CreateSSIDScreen')),
  SSIDDetails: onDemand(() => import('./SSIDDetailsScreen')),
  SSIDConfigure: onDemand(() => import('./SSIDConfigureScreen')),
  SSIDSharePDF: onDemand(() => import('./SSIDSharePDFScreen')),
  SSIDSchedules: onDemand(() => import('./SSIDSchedulesScreen')),
  SSIDPassword: onDemand(() => import('./SSIDPasswordScreen')),
  SSIDRadioSettings: onDemand(() => import('./SSIDRadioSettingsScreen')),
  NATBridge: onDemand(() => import('./NATBridgeScreen')),
  ClientIsolation: onDemand(() => import('./ClientIsolationScreen')),
  WPASettings: onDemand(() => import('./WPASettingsScreen')),
  VlanTagging: onDemand(() => import('./VlanTaggingScreen')),
});

/** The newer layout's screens of this folder, and what each is opened with. */
export type NewerWirelessRoutes = {
  Ssid: { ssidNumber: number };
  AddSsid: undefined;
  WirelessMode: { ssidNumber: number };
  RadioSettings: { ssidNumber: number };
  WPASettings: { ssidNumber: number };
  WirelessSettings: undefined;
  /**
   * Takes more than a number: the share sheet passes the network's name, password and QR code
   * along with it.
   */
  GeneratePDF: GeneratePDFParams;
  PasswordSettings: { ssidNumber: number };
};

/**
 * WPASettings is a name in both tables but leads to different modules, here the one in `newer`. A
 * screen added to the type above needs its entry here.
 */
export const newerWirelessTable = screenTable<NewerWirelessRoutes>()({
  Ssid: onDemand(() => import('./newer/SSIDScreen')),
  PasswordSettings: onDemand(() => import('./newer/PasswordSettingsScreen')),
  WPASettings: onDemand(() => import('./newer/WPASettingsScreen')),
  RadioSettings: onDemand(() => import('./newer/RadioSettingsScreen')),
  WirelessMode: onDemand(() => import('./newer/WirelessModeScreen')),
  WirelessSettings: onDemand(() => import('./newer/WirelessSettingsScreen')),
  AddSsid: onDemand(() => import('./newer/AddSSIDScreen')),
  GeneratePDF: onDemand(() => import('./newer/GeneratePDFScreen')),
});
