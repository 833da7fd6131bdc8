/*
 * Declares the client screens of two layouts, each as a type that maps route names to parameters
 * and a table that maps the same names to a loader. The type-only imports vanish at compile time,
 * so naming a screen's parameters doesn't pull in its code. That code comes through a dynamic
 * import inside a function, thus not before the function is called. A new screen needs an entry in
 * both the type and the table of its layout.
 */
import type { SwitchQoSRule } from '@korrin/api/resources/switchQosRules';
import { onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { ClientDetailsParams } from './ClientDetailsScreen';
import type { ClientListParams } from './ClientsListScreen';
import type { TrafficShapingRuleParams } from './newer/TrafficShapingRuleScreen';
import type { TrafficShapingRulesParams } from './newer/TrafficShapingRulesScreen';
import type { LocationAnalyticsDateParams } from './presence/ranges';
import type { ApplicationUsageDetailsParams } from './usage/ApplicationUsageDetailsScreen';
import type { ApplicationUsageListParams } from './usage/ApplicationUsageListScreen';
import type { LimitApplicationUsageParams } from './usage/LimitApplicationUsage';
import type { LimitApplicationUsageListParams } from './usage/LimitApplicationUsageListScreen';
import type { LimitClientUsageParams } from './usage/LimitClientUsage';
import type { LimitSSIDUsageParams } from './usage/LimitSSIDUsage';
import type { SetUsageParams } from './usage/SetUsageScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type ClientsRoutes = {
  /**
   * With `| undefined`, a route can be opened without parameters; the others need an object.
   */
  ApplicationUsageList: ApplicationUsageListParams | undefined;
  ApplicationUsageDetails: ApplicationUsageDetailsParams;
  SetUsage: SetUsageParams | undefined;
  LimitClientUsage: LimitClientUsageParams;
  LimitSSIDUsage: LimitSSIDUsageParams;
  LimitApplicationUsageList: LimitApplicationUsageListParams;
  LimitApplicationUsage: LimitApplicationUsageParams;
  ClientList: ClientListParams | undefined;
  /**
   * Loads the same module as ClientList and takes the same parameters, so a change to that screen
   * affects both routes.
   */
  ClientListModal: ClientListParams | undefined;
  ClientDetails: ClientDetailsParams;
  BlockClient: { id: string };
  /**
   * The timespan is in seconds; the screen starts with one day if it is left out.
   */
  LocationAnalytics: { initialTimespan?: number; ssidName?: string } | undefined;
  /**
   * Contains the onConfirm function, so these parameters wouldn't survive being turned into JSON
   * and back.
   */
  LocationAnalyticsDate: LocationAnalyticsDateParams;
};

export const clientsTable = screenTable<ClientsRoutes>()({
  ApplicationUsageList: onDemand(() => import('./usage/ApplicationUsageListScreen')),
  ApplicationUsageDetails: onDemand(() => import('./usage/ApplicationUsageDetailsScreen')),
  SetUsage: onDemand(() => import('./usage/SetUsageScreen')),
  LimitClientUsage: onDemand(() => import('./usage/LimitClientUsage')),
  LimitSSIDUsage: onDemand(() => import('./usage/LimitSSIDUsage')),
  LimitApplicationUsageList: onDemand(() => import('./usage/LimitApplicationUsageListScreen')),
  LimitApplicationUsage: onDemand(() => import('./usage/LimitApplicationUsage')),
  ClientList: onDemand(() => import('./ClientsListScreen')),
  ClientListModal: onDemand(() => import('./ClientsListScreen')),
  ClientDetails: onDemand(() => import('./ClientDetailsScreen')),
  BlockClient: onDemand(() => import('./BlockClientScreen')),
  LocationAnalytics: onDemand(() => import('./presence/LocationAnalyticsScreen')),
  LocationAnalyticsDate: onDemand(() => import('./presence/LocationAnalyticsDateScreen')),
});

/** The newer layout's screens of this folder, and what each is opened with. */
export type NewerClientsRoutes = {
  /**
   * Takes no parameters, unlike the route of the same name in ClientsRoutes.
   */
  ApplicationUsageList: undefined;
  SwitchQoSRule: { rule?: SwitchQoSRule } | undefined;
  SwitchQoSRules: undefined;
  TrafficShapingRules: TrafficShapingRulesParams;
  TrafficShapingRule: TrafficShapingRuleParams;
};

/**
 * The loaders here point into the newer folder. ApplicationUsageList thus leads to another module
 * than in clientsTable, and spreading both tables into one object would let one entry replace the
 * other.
 */
export const newerClientsTable = screenTable<NewerClientsRoutes>()({
  ApplicationUsageList: onDemand(() => import('./newer/ApplicationUsageListScreen')),
  SwitchQoSRule: onDemand(() => import('./newer/SwitchQoSRuleScreen')),
  SwitchQoSRules: onDemand(() => import('./newer/SwitchQoSRulesScreen')),
  TrafficShapingRules: onDemand(() => import('./newer/TrafficShapingRulesScreen')),
  TrafficShapingRule: onDemand(() => import('./newer/TrafficShapingRuleScreen')),
});
