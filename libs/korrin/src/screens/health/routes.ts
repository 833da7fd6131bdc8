/*
 * Declares which health screens each of the two layouts has, which parameters they take, and how
 * their modules are loaded. Each layout pairs a type of routes with a table built from it, and the
 * two share several route names that lead to different screens. The screens are imported inside
 * functions, and the other imports from them are types only, so loading these tables does not load
 * the screens.
 */
import type { DisplayableFailedConnection } from '@korrin/store/selectors/wirelessHealth';
import { onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { DisplayableFailure } from './newer/failedConnections';
import type { PeersOverviewProps } from './PeersOverview';
import type { SecurityEventDetailsParams } from './SecurityEventDetailsScreen';
import type { SecurityEventsListParams } from './SecurityEventsListScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type HealthRoutes = {
  Health: undefined;
  FailedWirelessConnectionsList: { searchPrefill?: string } | undefined;
  /**
   * The same route takes a `DisplayableFailure` in the newer layout. The two types come from
   * different modules, so a change to one does not carry over to the other.
   */
  FailedWirelessConnection: { failedConnection: DisplayableFailedConnection };
  NetworkEventsList: undefined;
  PeersOverview: PeersOverviewProps | undefined;
  SpeedTest: undefined;
  SecurityEventsList: SecurityEventsListParams | undefined;
  SecurityEventDetails: SecurityEventDetailsParams;
  HighEventClientsList: undefined;
  Alerts: undefined;
  /**
   * Parameters are optional here, whereas the newer route of this name requires a `networkId`.
   */
  AlertsSettings: { notificationsEnabled?: boolean } | undefined;
};

/**
 * The empty first call fixes the route type, and the second can then infer the type of the table;
 * TypeScript does not infer the remaining type arguments once some are given.
 */
export const healthTable = screenTable<HealthRoutes>()({
  Health: onDemand(() => import('./HealthScreen')),
  FailedWirelessConnectionsList: onDemand(() => import('./FailedWirelessConnectionsListScreen')),
  FailedWirelessConnection: onDemand(() => import('./FailedWirelessConnectionScreen')),
  NetworkEventsList: onDemand(() => import('./NetworkEventsListScreen')),
  PeersOverview: onDemand(() => import('./PeersOverview')),
  SpeedTest: onDemand(() => import('./speed-test/SpeedTestScreen')),
  SecurityEventsList: onDemand(() => import('./SecurityEventsListScreen')),
  SecurityEventDetails: onDemand(() => import('./SecurityEventDetailsScreen')),
  HighEventClientsList: onDemand(() => import('./HighEventClientsListScreen')),
  Alerts: onDemand(() => import('./AlertsScreen')),
  AlertsSettings: onDemand(() => import('./AlertsSettingsScreen')),
});

/** The newer layout's screens of this folder, and what each is opened with. */
export type NewerHealthRoutes = {
  FailedWirelessConnectionsList: { searchPrefill?: string } | undefined;
  /**
   * The list screen passes its joined row here as it is, so a field added to `DisplayableFailure`
   * reaches the details screen without another request.
   */
  FailedWirelessConnection: { failedConnection: DisplayableFailure };
  AlertsSettings: { networkId: string };
  TrackedClients: { networkId: string };
  Alerts: undefined;
};

export const newerHealthTable = screenTable<NewerHealthRoutes>()({
  FailedWirelessConnectionsList: onDemand(() => import('./newer/FailedWirelessConnectionsListScreen')),
  FailedWirelessConnection: onDemand(() => import('./newer/FailedWirelessConnectionDetailsScreen')),
  Alerts: onDemand(() => import('./newer/AlertsScreen')),
  AlertsSettings: onDemand(() => import('./newer/AlertsSettingsScreen')),
  TrackedClients: onDemand(() => import('./newer/TrackedClientsListScreen')),
});
