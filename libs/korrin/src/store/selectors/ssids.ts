/** The SSIDs of the current network, with their settings, clients and failed connections. */

import { DevicePolicies, PolicyType } from '@korrin/domain/clientPolicies';
import { isRecord, isString, isText, verifyIsOVDevice } from '@korrin/domain/guards';
import { filterData, searchTextState } from '@korrin/domain/search';
import { SSIDS_SEARCH_FIELDS, SSIDS_SEARCH_KEY } from '@korrin/domain/searchFields';
import { rateOfLimit } from '@korrin/domain/shaping';
import { IP_ASSIGNMENT, isUnconfiguredSSID } from '@korrin/domain/ssidHelpers';
import { convertSSIDSchedule, type SSIDSchedule } from '@korrin/domain/ssidSchedules';
import { createSelector } from 'reselect';
import type { L7FirewallRule, SplashSettings, Ssid, TrafficShapingRule } from '../records';
import type { RootState } from '../state';
import type { MergedClient } from './clientDescriptors';
import { clientsSelector } from './clients';
import { onlineQWsWithPublicIPSelector } from './devices';
import { type BandwidthLimit, GLOBAL_BANDWIDTH, PER_SSID_BANDWIDTH } from './networkSettings';
import { ssidsForCurrentNetwork } from './organizations';
import { currentNetworkState, getClientPolicies, ssidsState } from './root';
import { type DisplayableFailedConnection, getDisplayableFailedConnections } from './wirelessHealth';

/**
 * Object keys are strings at run time, so Object.keys gives '0' and not 0, although lookups by
 * number work.
 */
type BySsid<Value> = Record<number, Value>;

/** An SSID without its clients. */
export interface SlimSsid extends Ssid {
  configured: boolean;
  /**
   * MAC addresses of the clients that are blocked on this SSID, empty if there are none.
   */
  blockedMacs: string[];
}
/**
 * An SSID together with the clients that are on it. It is rebuilt whenever the clients change, so
 * code that needs only settings is better served by SlimSsid.
 */
export interface RichSsid extends Ssid {
  configured: boolean;
  clients: MergedClient[];
}

/**
 * These empty values are shared, so that a selector without data returns the same reference each
 * time and its consumers see no change. Callers must not modify them, since a change would show up
 * everywhere they are returned.
 */
const noMacs: string[] = [];
const noSlimSsids: SlimSsid[] = [];
const noRichSsids: BySsid<RichSsid> = {};
const noSchedule: Partial<SSIDSchedule> = {};
const noFirewallRules: Record<string, L7FirewallRule[]> = {};
const noShapingRules: Record<string, TrafficShapingRule[]> = {};
const noSplashSettings: Record<string, SplashSettings> = {};

/**
 * If two SSIDs had the same number, the later one would win.
 */
const byNumber = <Item extends Ssid>(ssids: readonly Item[]): BySsid<Item> =>
  Object.fromEntries(ssids.map((ssid) => [ssid.number, ssid]));

const onlyConfigured = <Item extends { configured: boolean }>(ssids: readonly Item[]): Item[] =>
  ssids.filter(({ configured }) => configured);

// SSIDs without their clients

export const getBlockedClientsBySSIDs = createSelector([getClientPolicies], (policies): BySsid<string[]> => {
  // Goes through the policies of each client and collects MAC addresses under the SSID number. An
  // SSID that no policy names gets no key at all, so readers need a fallback.
  const blocked: BySsid<string[]> = {};
  for (const { mac, assigned } of policies) {
    for (const policy of Array.isArray(assigned) ? assigned : []) {
      if (!isRecord(policy) || policy.type !== PolicyType.ssid || !isRecord(policy.ssid)) continue;
      // The number is checked before it is converted, because Number(null) is 0, which is the
      // number of a real SSID.
      if (!isText(policy.ssid.number)) continue;
      const number = Number(policy.ssid.number);
      // The entry is made before the policy's name is looked at. An SSID with other policies but
      // no blocked client therefore has an empty list.
      blocked[number] ??= [];
      if (policy.name === DevicePolicies.blocked && isString(mac)) blocked[number].push(mac);
    }
  }
  return blocked;
});

/**
 * Joins the settings with the blocked addresses and leaves clientsSelector out of its inputs.
 * blockedMacs comes after the spread, so the computed list wins over a field of that name in the
 * record, whereas configured comes before it and would give way.
 */
export const slimSsidsSelector = createSelector(
  [ssidsForCurrentNetwork, getBlockedClientsBySSIDs],
  (ssids, blocked): SlimSsid[] =>
    ssids.length === 0
      ? noSlimSsids
      : ssids.map((ssid) => ({
          configured: !isUnconfiguredSSID(ssid),
          ...ssid,
          blockedMacs: blocked[ssid.number] ?? noMacs,
        })),
);
/**
 * Unconfigured SSIDs are missing here, so a lookup by number can give undefined.
 */
export const slimSsidsByIdSelector = createSelector([slimSsidsSelector], (ssids) =>
  byNumber(onlyConfigured(ssids)),
);

/**
 * The SSIDs that are set up for an access point, even if they are turned off. The app gives an SSID only one tag, so only the
 * first tag counts.
 */
export const ssidsOnAccessPoint = createSelector(
  [slimSsidsSelector, (_: RootState, device: { tags?: string[] | null }) => device.tags],
  (ssids, tags) =>
    onlyConfigured(ssids).filter(({ availableOnAllAps, availabilityTags }) => {
      // An SSID without tags has to be ruled out explicitly unless it is available on all access
      // points. With the tags bar and cellar, an access point tagged only cellar doesn't match.
      const tag = availabilityTags?.[0];
      return availableOnAllAps === true || (tag !== undefined && tags?.includes(tag) === true);
    }),
);

// SSIDs with their clients

export const ssidsSelector = createSelector([ssidsForCurrentNetwork, clientsSelector], (ssids, clients) => {
  // Devices that verifyIsOVDevice recognises are dropped once, before the clients are split up, so
  // they count for no SSID.
  const onNetwork = clients.filter((client) => !verifyIsOVDevice(client));
  // Clients are matched with strict equality, so connectedBy has to be a number: '1' would not
  // count for SSID 1.
  return ssids.map(
    (ssid): RichSsid => ({
      clients: onNetwork.filter(({ connectedBy }) => connectedBy === ssid.number),
      configured: !isUnconfiguredSSID(ssid),
      ...ssid,
    }),
  );
});
export const configuredSSIDsSelector = createSelector([ssidsSelector], (ssids) => onlyConfigured(ssids));
export const hasConfiguredWiFiSelector = createSelector(
  [configuredSSIDsSelector],
  (ssids) => ssids.length > 0,
);
export const ssidsByIdSelector = createSelector([configuredSSIDsSelector], (ssids) => byNumber(ssids));
/**
 * Unlike ssidsByIdSelector, this keeps the unconfigured SSIDs too.
 */
export const unfilteredSsidsByIdSelector = createSelector([ssidsSelector], (ssids) =>
  ssids.length === 0 ? noRichSsids : byNumber(ssids),
);
/**
 * Looks only at the enabled flag, so an unconfigured SSID that is turned on is included.
 */
export const ssidsEnabledSelector = createSelector([ssidsSelector], (ssids) =>
  ssids.filter(({ enabled }) => enabled === true),
);
/** The SSIDs with the most clients come first. */
export const sortedSsidsSelector = createSelector([ssidsSelector], (ssids) =>
  [...ssids].sort((a, b) => b.clients.length - a.clients.length),
);
/**
 * The search text is an input of its own, so the filter runs again when either the text or the
 * SSIDs change.
 */
export const filteredSsidsSelector = createSelector(
  [ssidsSelector, (state: RootState) => searchTextState(state)(SSIDS_SEARCH_KEY)],
  (ssids, text) => filterData(ssids, SSIDS_SEARCH_FIELDS, text) ?? [],
);

/** The failed connections of each SSID, by its name. */
export const failedConnectionsForSSIDs = createSelector(
  [configuredSSIDsSelector, getDisplayableFailedConnections],
  (ssids, failures): Record<string, DisplayableFailedConnection[] | undefined> =>
    Object.fromEntries(
      ssids.map(({ name, number }) => [name, failures?.filter(({ ssidNumber }) => ssidNumber === number)]),
    ),
);

// Settings of each SSID

export const ssidSchedulesSelector = createSelector([ssidsForCurrentNetwork], (ssids) =>
  Object.fromEntries(ssids.map(({ number, schedule }) => [number, convertSSIDSchedule(schedule)])),
);
/**
 * The SSID number is the selector's second argument. A number that isn't in the current network
 * gives the shared empty schedule, so callers can read its fields without a check.
 */
export const ssidSchedulesForSsidSelector = createSelector(
  [ssidSchedulesSelector, (_: RootState, ssidNumber: number) => ssidNumber],
  (schedules, ssidNumber): Partial<SSIDSchedule> => schedules[ssidNumber] ?? noSchedule,
);

/**
 * The stored record of the current network, or undefined if no network is selected or nothing is
 * stored for it. It is a plain lookup that creates no objects, so it needs no memoization.
 */
const currentContainer = (state: RootState) => {
  const networkId = currentNetworkState(state);
  return networkId ? ssidsState(state)[networkId] : undefined;
};
/**
 * The result tells two cases apart: undefined means that no network is selected, and an empty
 * object means that the network has no rules stored.
 */
export const firewallLayerRulesOnSSIDsSelector = (state: RootState) =>
  currentNetworkState(state) ? (currentContainer(state)?.firewallLayerRules ?? noFirewallRules) : undefined;
/**
 * Here a missing network and missing rules both give the same empty object.
 */
export const trafficShapingRulesOnSSIDsSelector = (state: RootState) =>
  currentContainer(state)?.trafficShapingRules ?? noShapingRules;
export const splashSettingsOnSSIDsSelector = (state: RootState) =>
  currentContainer(state)?.splashSettings ?? noSplashSettings;

/**
 * Makes a selector for one of the two limit fields. The identifier is copied into each result, so
 * that a consumer can tell which kind of limit it has.
 */
const makeBandwidthSelector = (
  identifier: BandwidthLimit['identifier'],
  field: 'perClientBandwidthLimitUp' | 'perSsidBandwidthLimitUp',
) =>
  createSelector([slimSsidsSelector], (ssids): BySsid<BandwidthLimit> => {
    // A missing limit defaults to 0, and 0 means no limit, so both are dropped. flatMap removes
    // one level of nesting, which is why each pair is wrapped in a second array: a 7 on SSID 1
    // becomes [1, { identifier, limit: 7168 }].
    const limited = onlyConfigured(ssids).flatMap(({ number, [field]: limit = 0 }) =>
      limit > 0 ? [[number, { identifier, limit: rateOfLimit(limit) }]] : [],
    );
    return Object.fromEntries(limited);
  });
export const perClientBandwidthLimitsOnSSIDsSelector = makeBandwidthSelector(
  GLOBAL_BANDWIDTH,
  'perClientBandwidthLimitUp',
);
export const perSSIDBandwidthLimitsSelector = makeBandwidthSelector(
  PER_SSID_BANDWIDTH,
  'perSsidBandwidthLimitUp',
);

// The warning that clients in bridge mode would need public addresses

export const hasInvalidBridgeSSIDSelector = createSelector(
  [ssidsForCurrentNetwork, onlineQWsWithPublicIPSelector],
  (ssids, accessPoints) =>
    accessPoints.length > 0 &&
    ssids.some(({ ipAssignmentMode }) => ipAssignmentMode === IP_ASSIGNMENT.BRIDGE),
);
/**
 * Only a stored false turns the warning off. With || in place of ??, that false would be lost and
 * the warning would come back.
 */
export const canWarnInvalidBridegeModeOnSSID = (state: RootState) =>
  currentContainer(state)?.warnInvalidBridgeMode ?? true;
