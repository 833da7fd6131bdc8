import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type HealthRoutes = {
  Health: AnyParams;
  FailedWirelessConnectionsList: AnyParams;
  FailedWirelessConnection: AnyParams;
  NetworkEventsList: AnyParams;
  PeersOverview: AnyParams;
  SpeedTest: AnyParams;
  SecurityEventsList: AnyParams;
  SecurityEventDetails: AnyParams;
  HighEventClientsList: AnyParams;
  Alerts: AnyParams;
  AlertsSettings: AnyParams;
};

export const healthTable = screenTable<HealthRoutes>()({});

/** The newer layout's. */
export type NewerHealthRoutes = {
  FailedWirelessConnectionsList: AnyParams;
  FailedWirelessConnection: AnyParams;
  AlertsSettings: AnyParams;
  TrackedClients: AnyParams;
  Alerts: AnyParams;
};

export const newerHealthTable = screenTable<NewerHealthRoutes>()({});
