import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type ClientsRoutes = {
  ApplicationUsageList: AnyParams;
  ApplicationUsageDetails: AnyParams;
  SetUsage: AnyParams;
  LimitClientUsage: AnyParams;
  LimitSSIDUsage: AnyParams;
  LimitApplicationUsageList: AnyParams;
  LimitApplicationUsage: AnyParams;
  ClientList: AnyParams;
  ClientListModal: AnyParams;
  ClientDetails: AnyParams;
  BlockClient: AnyParams;
  LocationAnalytics: AnyParams;
  LocationAnalyticsDate: AnyParams;
};

export const clientsTable = screenTable<ClientsRoutes>()({});

/** The newer layout's. */
export type NewerClientsRoutes = {
  SwitchQoSRule: AnyParams;
  SwitchQoSRules: AnyParams;
  TrafficShapingRules: AnyParams;
  TrafficShapingRule: AnyParams;
};

export const newerClientsTable = screenTable<NewerClientsRoutes>()({});
