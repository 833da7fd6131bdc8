/*
 * Fetches wireless statistics from the cloud and offers them as query hooks. For each resource, a
 * URL template serves both as the base query key and as the address that `buildUrl` fills, and
 * `request` gets the zod schema of the response together with the query parameters. Failed
 * connections and channel utilization first adjust the timespan or the interval to what the cloud
 * can deliver. The hook for a single access point builds on the one for channel utilization and
 * reshapes its result into one series per band.
 */
import { oneHour, oneMonth, sevenDays, tenMinutes } from '@korrin/domain/timespans';
import { z } from 'zod';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Connection statistics of the network and of each client

const networkConnectionStatsUrl = '/api/v1/networks/{networkId}/wireless/connectionStats';
const clientConnectionStatsUrl = '/api/v1/networks/{networkId}/wireless/clients/connectionStats';

/** Attempts that failed at each step, and those that succeeded. */
export const NetworkConnectionsStatsSchema = z.object({
  assoc: z.number(),
  auth: z.number(),
  dhcp: z.number(),
  dns: z.number(),
  success: z.number(),
});
export type NetworkConnectionsStats = z.output<typeof NetworkConnectionsStatsSchema>;

/**
 * An entry is identified by the client's `mac` and holds the same counts as the statistics of the
 * whole network.
 */
export const ClientBySerialConnectionStatSchema = z.object({
  mac: z.string(),
  connectionStats: NetworkConnectionsStatsSchema,
});

export const ClientConnectionStatsSchema = z.array(ClientBySerialConnectionStatSchema);

interface StatsVariables {
  networkId: string;
  timespan?: number;
}

/**
 * Taking `networkId` out of the variables keeps it out of the query string, since the path already
 * contains it. With `networkId` "N_1" and a `timespan` of 3600, the path is
 * /api/v1/networks/N_1/wireless/connectionStats and 3600 is the only query parameter.
 */
const fetchNetworkConnectionsStats = ({ networkId, ...queryParams }: StatsVariables) =>
  request(NetworkConnectionsStatsSchema, 'GET', buildUrl(networkConnectionStatsUrl, { networkId }), {
    queryParams,
  });

const fetchClientConnectionStats = ({ networkId, ...queryParams }: StatsVariables) =>
  request(ClientConnectionStatsSchema, 'GET', buildUrl(clientConnectionStatsUrl, { networkId }), {
    queryParams,
  });

/**
 * The query has to wait for `networkId`, because `buildUrl` turns a missing id into an empty
 * segment and the path would contain "networks//wireless".
 */
export const useNetworkConnectionsStats = createQuery({
  baseQueryKey: networkConnectionStatsUrl,
  queryFn: fetchNetworkConnectionsStats,
  requiredVariables: ['networkId'],
});

export const useClientConnectionStats = createQuery({
  baseQueryKey: clientConnectionStatsUrl,
  queryFn: fetchClientConnectionStats,
  requiredVariables: ['networkId'],
});

// Connections that failed

const failedConnectionsUrl = '/api/v1/networks/{networkId}/wireless/failedConnections';

/**
 * `failureStep` and `type` are plain texts, so a value that the app doesn't know still parses.
 * `ts` also stays a text and isn't converted to a date.
 */
export const FailedConnectionSchema = z.object({
  clientMac: z.string(),
  failureStep: z.string(),
  radio: z.number(),
  serial: z.string(),
  ssidNumber: z.number(),
  ts: z.string(),
  type: z.string(),
  vlan: z.number(),
});
export type FailedConnection = z.output<typeof FailedConnectionSchema>;

export const FailedConnectionsSchema = z.array(FailedConnectionSchema);

/** The cloud keeps failed connections for a week. */
const fetchFailedConnections = (variables: StatsVariables) =>
  request(FailedConnectionsSchema, 'GET', buildUrl(failedConnectionsUrl, variables), {
    queryParams: { timespan: variables.timespan ? Math.min(variables.timespan, sevenDays) : undefined },
  });

/**
 * A caller may ask for a month, but the request then has `sevenDays` as its timespan. A timespan
 * that is missing or 0 is sent as undefined.
 */
export const useFailedConnections = createQuery({
  baseQueryKey: failedConnectionsUrl,
  queryFn: fetchFailedConnections,
  requiredVariables: ['networkId'],
});

// Latency by kind of traffic

const wirelessLatencyUrl = '/api/v1/networks/{networkId}/wireless/latencyStats';

/**
 * The keys of `rawDistribution` are 0 and the powers of two from 1 to 2048. All are required, so a
 * response that lacks one of them fails to parse.
 */
export const TrafficSchema = z.object({
  /** In milliseconds. */
  avg: z.number(),
  rawDistribution: z.object({
    '0': z.number(),
    '1': z.number(),
    '2': z.number(),
    '4': z.number(),
    '8': z.number(),
    '16': z.number(),
    '32': z.number(),
    '64': z.number(),
    '128': z.number(),
    '256': z.number(),
    '512': z.number(),
    '1024': z.number(),
    '2048': z.number(),
  }),
});

export const WirelessLatencySchema = z.object({
  backgroundTraffic: TrafficSchema,
  bestEffortTraffic: TrafficSchema,
  videoTraffic: TrafficSchema,
  voiceTraffic: TrafficSchema,
});
export type WirelessLatency = z.output<typeof WirelessLatencySchema>;

/**
 * `buildUrl` reads only the names in its template, so it can take all the variables. The query
 * parameters are then picked by name, or `networkId` would be sent twice.
 */
const fetchWirelessLatency = (variables: StatsVariables) =>
  request(WirelessLatencySchema, 'GET', buildUrl(wirelessLatencyUrl, variables), {
    queryParams: { timespan: variables.timespan },
  });

export const useWirelessLatency = createQuery({
  baseQueryKey: wirelessLatencyUrl,
  queryFn: fetchWirelessLatency,
  requiredVariables: ['networkId'],
});

// Utilisation of the access points' channels

const channelUtilizationUrl =
  '/api/v1/organizations/{organizationId}/wireless/devices/channelUtilization/history/byDevice/byInterval';

const PercentageSchema = z.object({ percentage: z.number() });

/**
 * Each entry is one device in one interval, with its bands nested inside. The enum is closed: a
 * single entry with another band makes the whole response fail.
 */
export const ChannelUtilizationSchema = z
  .array(
    z.object({
      startTs: z.string(),
      endTs: z.string(),
      mac: z.string(),
      serial: z.string(),
      byBand: z.array(
        z.object({
          band: z.enum(['2.4', '5']),
          wifi: PercentageSchema,
          nonWifi: PercentageSchema,
          total: PercentageSchema,
        }),
      ),
    }),
  )
  .describe('ChannelUtilizationSchema');
export type ChannelUtilization = z.output<typeof ChannelUtilizationSchema>;

interface ChannelUtilizationVariables {
  organizationId: MaybeId;
  networkIds?: string[];
  serials?: string[];
  timespan?: number;
  interval?: number;
}

/** Over a month or more the cloud has hourly numbers at best. */
const fetchChannelUtilization = ({ organizationId, ...queryParams }: ChannelUtilizationVariables) => {
  const { timespan, interval } = queryParams;
  // Only the combination of a long timespan and a fine interval is changed: `oneMonth` with
  // `tenMinutes` is requested with `oneHour`. An interval that is left out stays out, and one
  // above `tenMinutes` is sent as it is.
  const isTooFine = timespan && timespan >= oneMonth && interval !== undefined && interval <= tenMinutes;
  return request(ChannelUtilizationSchema, 'GET', buildUrl(channelUtilizationUrl, { organizationId }), {
    queryParams: isTooFine ? { ...queryParams, interval: oneHour } : queryParams,
  });
};

/**
 * No variables are required here, although `organizationId` may be unknown. Callers hold the query
 * back with `enabled`, as `useChannelUtilizationByDevice` does.
 */
export const useChannelUtilization = createQuery({
  baseQueryKey: channelUtilizationUrl,
  queryFn: fetchChannelUtilization,
});

/** Converts the response for one access point to two series, for 2.4 GHz and 5 GHz. */
export const filterChannelUtilizationByDevice = (intervals: ChannelUtilization = []) => {
  // The ids come from the first entry and later entries aren't compared with it, so the intervals
  // must all belong to one access point. An empty response gives undefined and not an object with
  // empty series.
  const [first] = intervals;
  if (!first) return undefined;
  // An interval without the wanted band adds no point, so the series can differ in length. If the
  // first of two intervals has both bands and the second only "5", `wifi0` has one point and
  // `wifi1` has two.
  const seriesOf = (wanted: string) =>
    intervals.flatMap(({ startTs, endTs, byBand }) =>
      byBand
        .filter(({ band }) => band === wanted)
        .map(({ total, wifi, nonWifi }) => ({
          utilization: total.percentage,
          wifi: wifi.percentage,
          non_wifi: nonWifi.percentage,
          start_ts: startTs,
          end_ts: endTs,
        })),
    );
  return { mac: first.mac, serial: first.serial, wifi0: seriesOf('2.4'), wifi1: seriesOf('5') };
};

/**
 * `serials` should hold a single serial, since the selected result has the ids of one device only.
 * An empty list holds the query back just as a missing one does. From `oneMonth` on, the interval
 * is already `oneHour`, so the fetch function leaves it alone.
 */
export const useChannelUtilizationByDevice = ({
  organizationId,
  networkIds,
  serials,
  timespan,
}: Omit<ChannelUtilizationVariables, 'interval'>) =>
  useChannelUtilization(
    {
      organizationId,
      networkIds,
      serials,
      timespan,
      interval: timespan && timespan >= oneMonth ? oneHour : tenMinutes,
    },
    {
      enabled: Boolean(organizationId && networkIds?.length && serials?.length),
      select: filterChannelUtilizationByDevice,
    },
  );
