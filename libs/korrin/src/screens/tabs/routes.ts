/*
 * Ties each route name of the tabs to its parameters and to the module that holds its screen. The
 * type describes what a caller must pass, and the table says what to import for the same name, so
 * a new screen needs an entry in both. The parameter types come in through type-only imports,
 * which vanish when compiled and so don't load the screens early.
 */
import type { Vlan } from '@korrin/api/resources/vlans';
import { onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { ClientDetailsParams } from './clients/ClientDetailsScreen';
import type { ClientListParams } from './clients/listParams';
import type { BlockWebsiteParams } from './configure/BlockWebsiteScreen';
import type { WebBlockingParams } from './configure/WebBlockingScreen';
import type { NetworkSelectionParams } from './NetworkSelectionScreen';

/** The screens of this folder and the Help tab's first screen, and what each is opened with. */
export type NewerTabsRoutes = {
  /**
   * A plain undefined means that the route takes no parameters. Where undefined is one of two
   * choices, as for ClientList, the parameters may be left out, so that screen must cope without
   * them. The other routes can't be opened without theirs.
   */
  Monitor: undefined;
  Insights: undefined;
  Help: undefined;
  Configure: undefined;
  ClientList: ClientListParams | undefined;
  ClientDetails: ClientDetailsParams;
  NetworkUsage: { networkId?: string } | undefined;
  PresenceReport: { networkId?: string } | undefined;
  SiteToSiteDetails: undefined;
  Administrators: { passedSuccessMessage?: string } | undefined;
  AddAdministrator: undefined;
  LimitedBlockedClients: { ssidNumber?: number } | undefined;
  WebBlocking: WebBlockingParams | undefined;
  BlockWebsite: BlockWebsiteParams;
  NetworkSelection: NetworkSelectionParams;
  /**
   * Carries the whole VLAN as the caller held it, while the other VLAN routes pass only an id and
   * leave the reading to the screen.
   */
  ReserveDevice: { vlan: Vlan; mac?: string };
  DnsServer: { vlanId: number };
  AddVlan: undefined;
  DHCPServer: { vlanId: number };
  EditVlan: { vlanId: number };
  ReserveIpAddress: { vlanId: number; reservedIpIndex?: number };
  ReservedAddresses: { vlanId: number };
  Vlan: { vlanId: number };
};

/**
 * The empty first call fixes the route type, and the second lets TypeScript infer the table's own
 * type, since it can't infer only some of a call's type arguments. Each import sits inside a
 * function, so a module is loaded only when that function is called. Keep the paths as literals,
 * because bundlers need them to find the modules.
 */
export const newerTabsTable = screenTable<NewerTabsRoutes>()({
  Help: onDemand(() => import('../settings-support/newer/HelpScreen')),
  Insights: onDemand(() => import('./insights/InsightsScreen')),
  NetworkUsage: onDemand(() => import('./insights/NetworkUsageScreen')),
  PresenceReport: onDemand(() => import('./insights/PresenceReportScreen')),
  Configure: onDemand(() => import('./configure/ConfigureRoot')),
  Administrators: onDemand(() => import('./configure/AdministratorListScreen')),
  AddAdministrator: onDemand(() => import('./configure/AddAdministratorScreen')),
  WebBlocking: onDemand(() => import('./configure/WebBlockingScreen')),
  BlockWebsite: onDemand(() => import('./configure/BlockWebsiteScreen')),
  NetworkSelection: onDemand(() => import('./NetworkSelectionScreen')),
  Monitor: onDemand(() => import('./monitor/MonitorScreen')),
  ClientList: onDemand(() => import('./clients/ClientListScreen')),
  ClientDetails: onDemand(() => import('./clients/ClientDetailsScreen')),
  LimitedBlockedClients: onDemand(() => import('./clients/LimitedBlockedClientsListScreen')),
  SiteToSiteDetails: onDemand(() => import('./monitor/SiteToSiteDetailsScreen')),
  ReserveDevice: onDemand(() => import('./vlans/ReserveDeviceScreen')),
  DnsServer: onDemand(() => import('./vlans/DnsServerScreen')),
  AddVlan: onDemand(() => import('./vlans/AddVlanScreen')),
  DHCPServer: onDemand(() => import('./vlans/DHCPServerScreen')),
  EditVlan: onDemand(() => import('./vlans/EditVlanScreen')),
  ReserveIpAddress: onDemand(() => import('./vlans/ReserveIpAddressScreen')),
  ReservedAddresses: onDemand(() => import('./vlans/ReservedAddressesScreen')),
  Vlan: onDemand(() => import('./vlans/VlanDetailsScreen')),
});
