import { type AnyParams, screenTable } from '../screenTable';

/** The screens of this folder, and what each is opened with. */
export type NewerTabsRoutes = {
  Monitor: AnyParams;
  Insights: AnyParams;
  Help: AnyParams;
  Configure: AnyParams;
  ClientList: AnyParams;
  ClientDetails: AnyParams;
  NetworkUsage: AnyParams;
  PresenceReport: AnyParams;
  SiteToSiteDetails: AnyParams;
  Administrators: AnyParams;
  AddAdministrator: AnyParams;
  LimitedBlockedClients: AnyParams;
  WebBlocking: AnyParams;
  BlockWebsite: AnyParams;
  NetworkSelection: AnyParams;
  ReserveDevice: AnyParams;
  DnsServer: AnyParams;
  AddVlan: AnyParams;
  DHCPServer: AnyParams;
  EditVlan: AnyParams;
  ReserveIpAddress: AnyParams;
  ReservedAddresses: AnyParams;
  Vlan: AnyParams;
};

export const newerTabsTable = screenTable<NewerTabsRoutes>()({});
