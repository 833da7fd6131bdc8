/** The site-to-site VPN: the current network's peers, the state of their tunnels, and the settings. */

import { ProductType } from '@korrin/domain/networks';
import { searchTextState } from '@korrin/domain/search';
import { VPN_KEY } from '@korrin/domain/searchFields';
import { partialStringMatch } from '@korrin/domain/searchMatching';
import { createSelector } from 'reselect';
import type { OrgNetwork } from '../records';
import type { VpnPeer, VpnUsagePoint } from '../reducers/vpn';
import type { RootState } from '../state';
import { getOrgNetworks } from './organizations';
import { timespanNameSelector } from './preferences';
import {
  currentNetworkState,
  getIpsecSettingsByNetworkId,
  getOrgNetworksState,
  getPeerStatuses,
  getSiteToSiteSettingsByNetworkId,
  getVpnOutageData,
  getVpns,
  getVpnUsage,
} from './root';

export enum Reachability {
  reachable = 'reachable',
  unreachable = 'unreachable',
}
/**
 * The value for no VPN is `off` here but `none` in `Modes`; `spoke` and `hub` are the same strings
 * in both.
 */
export enum VpnMode {
  spoke = 'spoke',
  hub = 'hub',
  off = 'off',
}
/** The part that a network plays in the site-to-site VPN. */
export enum Modes {
  none = 'none',
  spoke = 'spoke',
  hub = 'hub',
}

/**
 * These empty values are shared constants, so a selector that falls back to one returns the same
 * object each time and its readers see no change.
 */
const noPeers: VpnPeer[] = [];
const noUsage: VpnUsagePoint[] = [];
const noSettings: Record<string, unknown> = {};

export const getIsFetchingVpn = ({ vpns }: RootState) => vpns.isFetching;

/**
 * Gives undefined both when no network is chosen and when the chosen one has no record yet. The
 * selectors for peers below all start from this record.
 */
export const getCurrentNetworkVpn = createSelector([getVpns, currentNetworkState], (vpns, networkId) =>
  networkId ? vpns?.[networkId] : undefined,
);
/**
 * Has three outcomes: undefined while the records or the current network are missing, otherwise
 * true or false for whether that network has a record.
 */
export const getNetworkHasVpns = createSelector([getVpns, currentNetworkState], (vpns, networkId) =>
  vpns && networkId ? Boolean(vpns[networkId]) : undefined,
);

/**
 * The search text is an input of its own, so the list is filtered again only when the record or
 * the text changes. With no text the stored array itself is returned, so callers must not sort or
 * change it in place.
 */
export const getNetworkPeersStatus = createSelector(
  [getCurrentNetworkVpn, (state: RootState) => searchTextState(state)(VPN_KEY)],
  (vpn, text) => {
    const peers = vpn?.tavrinVpnPeersReachability ?? noPeers;
    return text ? peers.filter(({ networkName }) => partialStringMatch(networkName, text)) : peers;
  },
);

/**
 * Builds one memoised counter per reachability. No record counts as 0, but a record without a list
 * of peers gives undefined, so the two cases can be told apart.
 */
const makePeerCounter = (wanted: Reachability) =>
  createSelector([getCurrentNetworkVpn], (vpn) =>
    vpn ? vpn.tavrinVpnPeersReachability?.filter(({ reachability }) => reachability === wanted).length : 0,
  );
export const getNetworkOnlinePeers = makePeerCounter(Reachability.reachable);
export const getNetworkOfflinePeers = makePeerCounter(Reachability.unreachable);

export const getVpnPeerIds = createSelector([getCurrentNetworkVpn], (vpn) =>
  (vpn?.tavrinVpnPeersReachability ?? noPeers).map(({ networkId }) => networkId),
);
export const getVpnPeerEids = createSelector([getPeerStatuses], (statuses) => Object.keys(statuses ?? {}));

/** Returns the peers' values by network id. The keys of `byPeer` are eids of the peers' gateway node groups or networks. */
const fileByNetwork = <Value, Result>(
  byPeer: Record<string, Value | undefined> | undefined,
  networks: readonly OrgNetwork[] | undefined,
  read: (value: Value) => Result,
): Record<string, Result | undefined> => {
  // A peer without a matching network is left out, so the result can have fewer entries than
  // `byPeer`. If two eids lead to the same network, for instance its node group's and its own, the
  // one that comes later in `byPeer` overwrites the earlier.
  const filed: Record<string, Result | undefined> = {};
  for (const [peerEid, value] of Object.entries(byPeer ?? {})) {
    // Both eids are tried on each network in turn, so the first network in the list that fits by
    // either one is taken.
    const network = networks?.find(
      ({ eid, ngIds }) => ngIds?.[ProductType.appliance]?.ngEid === peerEid || eid === peerEid,
    );
    if (network && value !== undefined) filed[network.id] = read(value);
  }
  return filed;
};

export const getOutageData = createSelector([getVpnOutageData, getOrgNetworksState], (outages, networks) =>
  fileByNetwork(outages, networks, (series) => series),
);
export const getPeerLatency = createSelector([getPeerStatuses, getOrgNetworksState], (statuses, networks) =>
  fileByNetwork(statuses, networks, ({ avg_lat }) => avg_lat),
);

/**
 * Usage is stored by the name of the timespan, so choosing another timespan switches to its
 * points, or to none if they aren't loaded.
 */
export const getVpnUsageData = createSelector(
  [getVpnUsage, timespanNameSelector],
  (usage, timespan) => usage?.[timespan] ?? noUsage,
);

// Settings

export const getIpsecSettings = createSelector(
  [currentNetworkState, getIpsecSettingsByNetworkId],
  (networkId, settings) => (networkId ? settings?.[networkId] : undefined),
);
export const getSiteToSiteSettings = createSelector(
  [currentNetworkState, getSiteToSiteSettingsByNetworkId],
  (networkId, settings) => (networkId ? settings?.[networkId] : undefined),
);
/**
 * Keeps the order and length of the list of networks: entry 2 here is network 2 there. A network
 * without settings gets the shared empty object rather than a gap, as with `[{ mode: 'spoke' },
 * {}]` when only the first has any.
 */
export const getAllSiteToSiteSettings = createSelector(
  [getOrgNetworks, getSiteToSiteSettingsByNetworkId],
  (networks, settings) => networks?.map(({ id }) => settings?.[id] ?? noSettings) ?? [],
);
/**
 * Only a hub counts. A spoke gives false, and so do settings that aren't loaded.
 */
export const HasNetworkSiteToSiteVPNEnabled = createSelector(
  [getSiteToSiteSettings],
  (settings) => settings?.mode === Modes.hub,
);
