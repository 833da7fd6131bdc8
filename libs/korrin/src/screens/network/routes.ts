/*
 * Maps the names of this folder's network screens to the modules that hold them, for an older and
 * a newer layout. For each layout, a type says which parameters a screen is opened with, and a
 * table built against that type says how to load it. A new screen needs an entry in both, under
 * the same name.
 */
import type { SwitchQoSRule } from '@korrin/api/resources/switchQosRules';
import { onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { ConfigureVlanParams } from './ConfigureVlanScreen';
import type { DeviceIpAssignmentParams } from './DeviceIpAssignmentScreen';
import type { DeviceReservationParams } from './DeviceReservationScreen';
import type { DHCPOptionParams } from './DHCPOptionsScreen';
import type { DeviceChoiceParams } from './deviceChoice';

/** The older layout's screens of this folder, and what each is opened with. */
export type NetworkRoutes = {
  /**
   * `undefined` in a union means that the screen can also be opened without parameters.
   */
  ConfigureVlan: ConfigureVlanParams | undefined;
  LocalAddressing: undefined;
  ReservedAddresses: undefined;
  ReserveIPRange: undefined;
  DeviceReservation: DeviceReservationParams;
  DHCPServer: undefined;
  DHCPOption: DHCPOptionParams;
  DNSServers: undefined;
  WirelessSettings: undefined;
  ClientVPNSettingsWrapper: undefined;
  SiteToSiteVPNSettingsWrapper: undefined;
  VlansList: { readOnly?: boolean } | undefined;
  PortForwarding: undefined;
  /**
   * An index into the list, since these rules have no id. Without it, the screen adds a new rule.
   */
  PortForwardingRule: { ruleIndex?: number } | undefined;
  DeviceIpAssignment: DeviceIpAssignmentParams;
  ManualDeviceInput: DeviceChoiceParams;
  /**
   * Hands over the rule itself, unlike `PortForwardingRule`, which gets an index.
   */
  SwitchQoSRule: { rule?: SwitchQoSRule } | undefined;
  SwitchQoSRulesList: undefined;
};

/**
 * TypeScript can't infer one type argument of a call while another is given, so the routes go to a
 * first call and the table to a second. Each `import` sits in a function, so building the table
 * loads no screen.
 */
export const networkTable = screenTable<NetworkRoutes>()({
  ConfigureVlan: onDemand(() => import('./ConfigureVlanScreen')),
  LocalAddressing: onDemand(() => import('./LocalAddressingScreen')),
  ReservedAddresses: onDemand(() => import('./ReservedAddressesScreen')),
  ReserveIPRange: onDemand(() => import('./ReserveIPRangeScreen')),
  DeviceReservation: onDemand(() => import('./DeviceReservationScreen')),
  DHCPServer: onDemand(() => import('./DHCPServerScreen')),
  DHCPOption: onDemand(() => import('./DHCPOptionsScreen')),
  DNSServers: onDemand(() => import('./DNSServersScreen')),
  WirelessSettings: onDemand(() => import('./WirelessSettingsScreen')),
  ClientVPNSettingsWrapper: onDemand(() => import('./ClientVPNSettingsScreen')),
  SiteToSiteVPNSettingsWrapper: onDemand(() => import('./SiteToSiteVPNSettingsScreen')),
  PortForwarding: onDemand(() => import('./PortForwardingScreen')),
  PortForwardingRule: onDemand(() => import('./PortForwardingRuleScreen')),
  VlansList: onDemand(() => import('./VlansListScreen')),
  DeviceIpAssignment: onDemand(() => import('./DeviceIpAssignmentScreen')),
  ManualDeviceInput: onDemand(() => import('./ManualDeviceInputScreen')),
  SwitchQoSRule: onDemand(() => import('./SwitchQoSRuleScreen')),
  SwitchQoSRulesList: onDemand(() => import('./SwitchQoSRulesListScreen')),
});

/** The newer layout's screens of this folder, and what each is opened with. */
export type NewerNetworkRoutes = {
  SiteToSiteVPN: undefined;
};

/**
 * The paths stay literal so that a bundler can find the modules. The older layout has its own
 * screen for these settings, under another name.
 */
export const newerNetworkTable = screenTable<NewerNetworkRoutes>()({
  SiteToSiteVPN: onDemand(() => import('./newer/SiteToSiteVPNScreen')),
});
