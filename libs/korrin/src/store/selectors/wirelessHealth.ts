/*
 * Turns the stored wireless health statistics into figures and names for the screens. The
 * selectors with the suffix `Selector` work on the wireless health slice alone and take the
 * network, access point or client as props. `overState` and `overProblems` wrap them for the whole
 * state, filling in the current network and, for the latter, the SSIDs and devices needed to name
 * the result. The list of failed connections builds on the wrapped selectors and joins each
 * failure with its client, access point and SSID.
 */
import { enterpriseDeviceName } from '@korrin/domain/deviceModels';
import { isNumber } from '@korrin/domain/guards';
import { filterData, searchTextState } from '@korrin/domain/search';
import {
  FAILED_WIRELESS_CLIENTS_SEARCH_FIELDS,
  FAILED_WIRELESS_CLIENTS_SEARCH_KEY,
} from '@korrin/domain/searchFields';
import {
  type ConnectionStats,
  type Entry,
  type FailedConnection,
  getFullStageName,
  getMaxValueEntryKey,
  initialState,
  KEY_SUCCESS,
  type StatisticViews,
  type WirelessHealthState,
} from '@korrin/domain/wirelessHealth';
import { createSelector } from 'reselect';
import type { Device, Ssid } from '../records';
import type { RootState } from '../state';
import { clientName } from './clientDescriptors';
import { clientsByMac } from './clients';
import { ssidsForCurrentNetwork } from './organizations';
import { currentNetworkState, devicesState } from './root';

export {
  getFullStageName,
  key,
  value,
  WirelessHealthContainerKeys,
  WirelessHealthPath,
} from '@korrin/domain/wirelessHealth';

export interface WirelessHealthProps {
  networkId?: string | null;
  /** Selects the statistics of one access point. */
  serial?: string;
  /** Selects the statistics of one client. */
  clientMac?: string;
}
/**
 * The failures hold only SSID numbers and serials. These two lookups turn them into a name or a
 * device, and without them the result is undefined.
 */
interface ProblemProps extends WirelessHealthProps {
  ssidsByNumber?: readonly Ssid[];
  devicesBySerial?: Readonly<Record<string, Device>>;
}

/**
 * The slice may be undefined; the selectors then read `initialState` instead.
 */
type Slice = WirelessHealthState | undefined;
type Props = WirelessHealthProps | undefined;

const networkOf = (props: Props): string => props?.networkId ?? '';

/** Returns the statistics of one access point or client, or those of the whole network. */
const chooseView = <Stats>(
  views: StatisticViews<Stats> = {},
  { serial, clientMac }: WirelessHealthProps = {},
): Stats | undefined => {
  // The access point comes first: if both a serial and a client are given, the client is ignored.
  if (serial) return views.nodes?.[serial];
  return clientMac ? views.clients?.[clientMac] : views.summary;
};

const connectionStatsOf = ({ connectionStats }: Slice = initialState, props: Props) =>
  chooseView(connectionStats?.[networkOf(props)], props);

/**
 * With `{ assoc: 2, auth: 1, dhcp: 1, dns: 0, success: 16 }` the total is 20 and the ratio (20 -
 * 16) / 20 = 0.2. Every field counts as attempts, so a field of another kind in these statistics
 * would distort the total.
 */
const failureRatio = (stats: ConnectionStats = {}): number | undefined => {
  const { success } = stats;
  const total = Object.values(stats).reduce<number>((sum, count) => sum + (count ?? 0), 0);
  // Without a success count, or with no attempts at all, there is no ratio. The check on `total`
  // also prevents a division by zero.
  return isNumber(success) && total ? (total - success) / total : undefined;
};

export const getFailedConnectionsRatioSelector = createSelector([connectionStatsOf], failureRatio);
/**
 * Stays undefined when there is no failure ratio, so that missing data doesn't look like complete
 * success.
 */
export const getSuccessConnectionsRatioSelector = createSelector(
  [getFailedConnectionsRatioSelector],
  (ratio) => (ratio === undefined ? undefined : 1 - ratio),
);
export const getMostCommonFailureStepSelector = createSelector([connectionStatsOf], (stats = {}) => {
  // Success has to be taken out first, or it would win on any network that works well.
  const failures = Object.entries(stats).filter(([stage]) => stage !== KEY_SUCCESS);
  return getFullStageName(getMaxValueEntryKey(failures.map(([stage, count]) => [stage, count ?? 0])));
});

export const getLatencyStatsSelector = ({ latencyStats }: Slice = initialState, props: Props) =>
  chooseView(latencyStats?.[networkOf(props)], props);
export const getAveragePacketLatencySelector = createSelector([getLatencyStatsSelector], (stats) => {
  // A traffic class that is missing, null or has an average of 0 had no traffic and is left out,
  // since it would pull the result down.
  const averages = Object.values(stats ?? {}).flatMap((traffic) =>
    traffic?.avg && traffic.avg > 0 ? [traffic.avg] : [],
  );
  if (averages.length === 0) return undefined;
  // Each class weighs the same, however much traffic it had: 10 and 21 give 15.5, rounded to 16.
  return Math.round(averages.reduce((sum, average) => sum + average, 0) / averages.length);
});

export const getFailedConnectionsSelector = ({ failedConnections }: Slice = initialState, props: Props) => {
  const raw = failedConnections?.[networkOf(props)]?.raw;
  // A response that couldn't be parsed is stored as an empty record.
  return Array.isArray(raw) ? raw : undefined;
};

/**
 * Returns pairs of a value and its number of failures. The values become strings as object keys,
 * and keys that are whole numbers are listed in ascending order, whatever the order of the
 * failures. This decides which SSID comes last in a tie.
 */
const countBy = (failures: readonly FailedConnection[], field: 'ssidNumber' | 'serial'): Entry[] => {
  const counts: Record<string, number> = {};
  for (const { [field]: value } of failures) counts[String(value)] = (counts[String(value)] ?? 0) + 1;
  return Object.entries(counts);
};

// Callers pass a new props object each time, so the memoised selectors take its values as separate inputs.
const serialOf = (_: Slice, props?: ProblemProps) => props?.serial;
/**
 * Selects by the client's MAC, which both of the selectors for the most trouble use to narrow the
 * failures.
 */
const clientMacOf = (_: Slice, props?: ProblemProps) => props?.clientMac;
const ssidsOf = (_: Slice, props?: ProblemProps) => props?.ssidsByNumber;
const devicesOf = (_: Slice, props?: ProblemProps) => props?.devicesBySerial;

export const getMostProblematicSSIDSelector = createSelector(
  [getFailedConnectionsSelector, serialOf, clientMacOf, ssidsOf],
  (failures = [], serial, clientMac, ssidsByNumber): string | undefined => {
    // Here the client comes first and the serial is ignored if both are given, the reverse of
    // `chooseView`.
    const narrowed = failures.filter((failure) => {
      if (clientMac) return failure.clientMac === clientMac;
      return !serial || failure.serial === serial;
    });
    const ssidNumber = getMaxValueEntryKey(countBy(narrowed, 'ssidNumber'));
    // The number serves as an index, so `ssidsByNumber` must hold each SSID at the position of its
    // number. It is converted back because the count's keys are strings.
    return ssidNumber === undefined ? undefined : ssidsByNumber?.[Number(ssidNumber)]?.name;
  },
);

/**
 * Takes all access points of the network, whatever serial or client the props name, because they
 * are to be compared with each other.
 */
const nodeStatsOf = ({ connectionStats }: Slice = initialState, props: Props) =>
  connectionStats?.[networkOf(props)]?.nodes;

export const getMostProblematicAPSelector = createSelector(
  [nodeStatsOf, getFailedConnectionsSelector, serialOf, clientMacOf, devicesOf],
  (nodes = {}, failures = [], serial, clientMac, devicesBySerial): Device | undefined => {
    // With one access point already chosen there is nothing to compare.
    if (serial || !devicesBySerial) return undefined;
    // For one client, the access point with the most of its failures is sought. For the network it
    // is the one with the greatest share of failures, so 1 of 2 attempts (0.5) outweighs 4 of 20
    // (0.2). Counts and shares never mix, as each call uses one of them. An access point without a
    // ratio is entered as 0.
    const entries = clientMac
      ? countBy(
          failures.filter((failure) => failure.clientMac === clientMac),
          'serial',
        )
      : Object.entries(nodes).map(([node, stats]): Entry => [node, failureRatio(stats) ?? 0]);
    // Gives undefined if no entry stands out or if the device isn't in the lookup.
    return devicesBySerial[getMaxValueEntryKey(entries) ?? ''];
  },
);
export const getMostProblematicAPIdentifierSelector = createSelector(
  [getMostProblematicAPSelector],
  (device) => device && enterpriseDeviceName(device),
);

// The same selectors for the whole state, by default for the current network

const sliceOf = ({ wirelessHealth }: RootState) => wirelessHealth;

/**
 * Makes a selector for the whole state out of one for the slice. The props are spread last, so a
 * `networkId` from the caller replaces the current network, and so does one that is passed as
 * undefined.
 */
const overState =
  <Result>(select: (slice: Slice, props: Props) => Result) =>
  (state: RootState, props?: WirelessHealthProps): Result =>
    select(sliceOf(state), { networkId: currentNetworkState(state), ...props });

export const getConnectionStats = overState(connectionStatsOf);
export const getFailedConnectionsRatio = overState(getFailedConnectionsRatioSelector);
export const getSuccessConnectionsRatio = overState(getSuccessConnectionsRatioSelector);
export const getMostCommonFailureStep = overState(getMostCommonFailureStepSelector);
export const getLatencyStats = overState(getLatencyStatsSelector);
export const getAveragePacketLatency = overState(getAveragePacketLatencySelector);
export const getFailedConnections = overState(getFailedConnectionsSelector);

/**
 * A shared array, so that a network without data yields the same object on each call.
 */
const noUtilization: unknown[] = [];
export const getChannelUtilizationStats = overState(
  ({ channelUtilization } = initialState, props) =>
    channelUtilization?.[networkOf(props)]?.summary ?? noUtilization,
);

/**
 * Works like `overState` but also supplies the lookups for names. A caller can replace any of the
 * three defaults through its props.
 */
const overProblems =
  <Result>(select: (slice: Slice, props: ProblemProps) => Result) =>
  (state: RootState, props?: ProblemProps): Result =>
    select(sliceOf(state), {
      networkId: currentNetworkState(state),
      ssidsByNumber: ssidsForCurrentNetwork(state),
      devicesBySerial: devicesState(state),
      ...props,
    });

export const getMostProblematicSSID = overProblems(getMostProblematicSSIDSelector);
export const getMostProblematicAP = overProblems(getMostProblematicAPSelector);
export const getMostProblematicAPIdentifier = overProblems(getMostProblematicAPIdentifierSelector);
export {
  getMostProblematicAP as getMostProblematicAPHelper,
  getMostProblematicSSID as getMostProblematicSSIDHelper,
};

// The list of failed connections

export interface DisplayableFailedConnection
  extends Pick<FailedConnection, 'clientMac' | 'serial' | 'ssidNumber' | 'ts' | 'type'> {
  /**
   * The name of the device, or the text that `enterpriseDeviceName` gives for an access point that
   * isn't among the devices, which is "unknown".
   */
  apName: string;
  apMac?: string;
  clientName: string;
  /**
   * The full name of the stage, such as "Authentication" for a stored `auth`.
   */
  failureStep?: string;
  /**
   * Undefined if the current network has no SSID with this number.
   */
  ssidName?: string;
}

/**
 * Stands in for a device that isn't in the store, so that a failure at a removed access point is
 * still listed.
 */
const UNKNOWN_ACCESS_POINT = { mac: 'unknown' };

/**
 * The first input passes on the state alone, so the list is always that of the current network. It
 * remains undefined until failures are loaded, which lets a screen tell "not loaded" from "none".
 */
export const getDisplayableFailedConnections = createSelector(
  [(state: RootState) => getFailedConnections(state), clientsByMac, ssidsForCurrentNetwork, devicesState],
  (failures, byMac, ssids, devices): DisplayableFailedConnection[] | undefined =>
    failures?.map((failure) => {
      const accessPoint: { name?: string | null; mac?: string } =
        devices[failure.serial] ?? UNKNOWN_ACCESS_POINT;
      // If the client isn't known, its MAC serves as its name.
      const client = byMac[failure.clientMac];
      return {
        ...failure,
        apName: enterpriseDeviceName(accessPoint),
        apMac: accessPoint.mac,
        clientName: client ? clientName(client) : (failure.clientMac ?? ''),
        failureStep: getFullStageName(failure.failureStep),
        ssidName: ssids[failure.ssidNumber]?.name,
      };
    }),
);

const noFailures: DisplayableFailedConnection[] = [];
/**
 * The search runs on the joined list, so it can find names that the raw failures don't contain,
 * such as that of a client. Missing failures become an empty list here.
 */
export const getFilteredDisplayableFailedConnections = createSelector(
  [
    getDisplayableFailedConnections,
    (state: RootState) => searchTextState(state)(FAILED_WIRELESS_CLIENTS_SEARCH_KEY),
  ],
  (failures = noFailures, text) =>
    filterData(failures, FAILED_WIRELESS_CLIENTS_SEARCH_FIELDS, text) ?? noFailures,
);
