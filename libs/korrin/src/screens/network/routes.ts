import type { SwitchQoSRule } from '@korrin/api/resources/switchPorts';
import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';
import type { ConfigureVlanParams } from './ConfigureVlanScreen';
import type { DeviceIpAssignmentParams } from './DeviceIpAssignmentScreen';
import type { DeviceReservationParams } from './DeviceReservationScreen';
import type { DHCPOptionParams } from './DHCPOptionsScreen';
import type { DeviceChoiceParams } from './deviceChoice';

/** The older layout's screens of this folder, and what each is opened with. */
export type NetworkRoutes = {
  ConfigureVlan: ConfigureVlanParams | undefined;
  LocalAddressing: undefined;
  ReservedAddresses: undefined;
  ReserveIPRange: undefined;
  DeviceReservation: DeviceReservationParams;
  DHCPServer: undefined;
  DHCPOption: DHCPOptionParams;
  DNSServers: undefined;
  WirelessSettings: AnyParams;
  ClientVPNSettingsWrapper: AnyParams;
  SiteToSiteVPNSettingsWrapper: AnyParams;
  VlansList: { readOnly?: boolean } | undefined;
  PortForwarding: AnyParams;
  PortForwardingRule: AnyParams;
  DeviceIpAssignment: DeviceIpAssignmentParams;
  ManualDeviceInput: DeviceChoiceParams;
  SwitchQoSRule: { rule?: SwitchQoSRule } | undefined;
  SwitchQoSRulesList: undefined;
};

export const networkTable = screenTable<NetworkRoutes>()({
  ConfigureVlan: onDemand(() => import('./ConfigureVlanScreen')),
  LocalAddressing: onDemand(() => import('./LocalAddressingScreen')),
  ReservedAddresses: onDemand(() => import('./ReservedAddressesScreen')),
  ReserveIPRange: onDemand(() => import('./ReserveIPRangeScreen')),
  DeviceReservation: onDemand(() => import('./DeviceReservationScreen')),
  DHCPServer: onDemand(() => import('./DHCPServerScreen')),
  DHCPOption: onDemand(() => import('./DHCPOptionsScreen')),
  DNSServers: onDemand(() => import('./DNSServersScreen')),
  VlansList: onDemand(() => import('./VlansListScreen')),
  DeviceIpAssignment: onDemand(() => import('./DeviceIpAssignmentScreen')),
  ManualDeviceInput: onDemand(() => import('./ManualDeviceInputScreen')),
  SwitchQoSRule: onDemand(() => import('./SwitchQoSRuleScreen')),
  SwitchQoSRulesList: onDemand(() => import('./SwitchQoSRulesListScreen')),
});

/** The newer layout's. */
export type NewerNetworkRoutes = {
  SiteToSiteVPN: AnyParams;
};

export const newerNetworkTable = screenTable<NewerNetworkRoutes>()({});
