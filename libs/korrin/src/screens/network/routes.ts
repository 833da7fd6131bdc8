import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type NetworkRoutes = {
  ConfigureVlan: AnyParams;
  LocalAddressing: AnyParams;
  ReservedAddresses: AnyParams;
  ReserveIPRange: AnyParams;
  DeviceReservation: AnyParams;
  DHCPServer: AnyParams;
  DHCPOption: AnyParams;
  DNSServers: AnyParams;
  WirelessSettings: AnyParams;
  ClientVPNSettingsWrapper: AnyParams;
  SiteToSiteVPNSettingsWrapper: AnyParams;
  VlansList: AnyParams;
  PortForwarding: AnyParams;
  PortForwardingRule: AnyParams;
  DeviceIpAssignment: AnyParams;
  ManualDeviceInput: AnyParams;
  SwitchQoSRule: AnyParams;
  SwitchQoSRulesList: AnyParams;
};

export const networkTable = screenTable<NetworkRoutes>()({});

/** The newer layout's. */
export type NewerNetworkRoutes = {
  SiteToSiteVPN: AnyParams;
};

export const newerNetworkTable = screenTable<NewerNetworkRoutes>()({});
