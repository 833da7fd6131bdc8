/** The vocabulary of wireless health: its statistics, how they are held, and the stages of a connection. */
import { makeTranslator } from '@korrin/i18n/scoped';

/** The statistics; the same words end the cloud's paths. */
export const WirelessHealthPath = {
  connectionStats: 'connectionStats',
  latencyStats: 'latencyStats',
  failedConnections: 'failedConnections',
  channelUtilization: 'channelUtilization',
} as const;
export type WirelessHealthPath = (typeof WirelessHealthPath)[keyof typeof WirelessHealthPath];

/** Whose records a statistic holds: each client's, each access point's, the network's, or a list as it came. */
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

/** By traffic class; the average is in milliseconds. */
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

/** One network's statistic: its own, and those of its access points by serial and of its clients by MAC address. */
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
/** What a connection goes through, in this order, with the name of each stage. */
export const associationStages: ReadonlyMap<string, string> = new Map([
  ['assoc', stageName('ASSOC')],
  ['auth', stageName('AUTH')],
  ['dhcp', stageName('DHCP')],
  ['dns', stageName('DNS')],
]);

export const getFullStageName = (stage?: string): string | undefined => associationStages.get(stage ?? '');

/** A pair of a map's entries, and the places of its two parts. */
export type Entry = [key: string, value: number];
export const key = 0;
export const value = 1;

/** The pair with the greatest value; of equal ones, the last. */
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
