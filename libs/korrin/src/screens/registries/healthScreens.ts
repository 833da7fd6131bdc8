/*
 * Groups the routes about connection failures, network events and peers. FailedWirelessConnection
 * gets no title from its entry.
 */
import { makeRegistry } from '../registry';

export const healthScreens = makeRegistry([
  { name: 'FailedWirelessConnectionsList', title: 'FAILED_CONNECTIONS_LIST.TITLE' },
  { name: 'FailedWirelessConnection' },
  { name: 'NetworkEventsList', title: 'NETWORK_EVENTS_LIST.TITLE' },
  { name: 'PeersOverview', title: 'SITES_OVERVIEW.TITLE' },
]);
