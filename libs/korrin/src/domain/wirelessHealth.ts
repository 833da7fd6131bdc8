/** Names and types for wireless health: its statistics, how they are stored, and the stages of a connection. */
import { makeTranslator } from '@korrin/i18n/scoped';

/** The statistics. The cloud's URLs end with the same words. */
export const WirelessHealthPath = {
  connectionStats: 'connectionStats',
  latencyStats: 'latencyStats',
  failedConnections: 'failedConnections',
  channelUtilization: 'channelUtilization',
} as const;
export type WirelessHealthPath = (typeof WirelessHealthPath)[keyof typeof WirelessHealthPath];

/** Whose data a statistic contains: each client's, each access point's or the whole site's. `raw` is an unchanged list. */
export const WirelessHealthContainerKeys = {
  clients: 'clients',
  nodes: 'nodes',
  summary: 'summary',
  raw: 'raw',
} as const;
export type WirelessHealthContainerKeys =
  (typeof WirelessHealthContainerKeys)[keyof typeof WirelessHealthContainerKeys];

/** How many attempts to connect succeeded, and how many failed at each stage. */
export type ConnectionStats = Readonly<Record<string, number | null | undefined>>;

/** Keyed by traffic class. The average is in milliseconds. */
export type LatencyStats = Readonly<Record<string, { avg?: number | null } | null | undefined>>;

export interface FailedConnection {
  clientMac: string;
  serial: string;
  ssidNumber: number;
  failureStep: string;
  ts?: string | number;
  /** What went wrong, in the cloud's words. */
  type?: string;
  [field: string]: unknown;
}

/** A statistic of one site: for the whole site, for each access point by serial, and for each client by MAC address. */
export interface StatisticViews<Stats> {
  summary?: Stats;
  nodes?: Record<string, Stats>;
  clients?: Record<string, Stats>;
}

type ByNetwork<Held> = Record<string, Held | undefined>;

export interface WirelessHealthState {
  connectionStats: ByNetwork<StatisticViews<ConnectionStats>>;
  latencyStats: ByNetwork<StatisticViews<LatencyStats>>;
  failedConnections: ByNetwork<{ raw?: FailedConnection[] }>;
  channelUtilization: ByNetwork<{ summary?: unknown[] }>;
}

export const initialState: WirelessHealthState = {
  connectionStats: {},
  latencyStats: {},
  failedConnections: {},
  channelUtilization: {},
};

export const KEY_SUCCESS = 'success';

const stageName = makeTranslator({ scope: 'NETWORK_OVERVIEW.WIRELESS_HEALTH.ASSOC_STAGES' });
/** The stages of a connection, in order, with their names. */
export const associationStages: ReadonlyMap<string, string> = new Map([
  ['assoc', stageName('ASSOC')],
  ['auth', stageName('AUTH')],
  ['dhcp', stageName('DHCP')],
  ['dns', stageName('DNS')],
]);

export const getFullStageName = (stage?: string): string | undefined => associationStages.get(stage ?? '');

/** An entry of a map, as a pair. `key` and `value` are the indices of its two parts. */
export type Entry = [key: string, value: number];
export const key = 0;
export const value = 1;

/** Returns the pair with the greatest value, the last one if several are equal. Throws if the first two are missing. */
export const getMaxValueEntry = (
  entries: readonly (Entry | null | undefined)[],
): Entry | null | undefined => {
  if (entries.length > 1 && !entries[0] && !entries[1]) {
    throw new Error('Unable to determine max value from entries');
  }
  let best = entries[0];
  for (const entry of entries) if (entry && !(best && best[value] > entry[value])) best = entry;
  return best;
};

export const getMaxValueEntryKey = (entries: readonly (Entry | null | undefined)[]): string | undefined => {
  const best = getMaxValueEntry(entries);
  return best?.[value] ? best[key] : undefined;
};
