/*
 * Keeps what is known about VPN tunnels: a record for each network, peer statuses, outages, usage
 * series and two kinds of settings. Each handler turns one server answer into a new state, and the
 * table at the end binds handlers to action types. Statistics and statuses arrive separately but
 * meet in the same record, so their peer lists need different names. Answers for records, peer
 * statuses, outages and usage may lack a response, and the data held so far then stays.
 */
import { ActionTypes } from '../actionTypes';
import { type AnswerAction, createReducer, listIn } from '../reducerHelpers';

export interface VpnPeer {
  networkId: string;
  networkName: string;
  reachability?: string;
}
export interface VpnRecord {
  /** The peers from the statistics. */
  tavrinVpnPeers?: VpnPeer[];
  /** The peers from the statuses. */
  tavrinVpnPeersReachability?: VpnPeer[];
}
export interface VpnUsagePoint {
  ts: number;
  usage: number;
  latency50: number;
  latency90: number;
}
export interface VpnOutagePoint {
  ts: number;
  status: number | string;
}
export interface VpnPeerStatus {
  peer_status: string | number;
  avg_lat: number;
}
type Settings = Record<string, unknown>;

export interface VpnsState {
  /**
   * Keyed by network id. Holds just the networks of the latest answer with a response.
   */
  vpns: Record<string, VpnRecord | undefined>;
  /**
   * Keyed by peer id and replaced as a whole by each answer.
   */
  peerStatus: Record<string, VpnPeerStatus | undefined>;
  /**
   * Keyed by timespan, not by `eid`, so a timespan holds one series at a time.
   */
  usageData: Record<string, VpnUsagePoint[] | undefined>;
  /**
   * Each series is in ascending order of `ts`.
   */
  outageData: Record<string, VpnOutagePoint[] | undefined>;
  /**
   * Keyed by network id. This is the only part that WIPE_REDUX empties.
   */
  ipsecSettings: Record<string, Settings | undefined>;
  siteToSiteSettings: Record<string, Settings | undefined>;
  isFetching: boolean;
}

export const initialState: VpnsState = {
  vpns: {},
  peerStatus: {},
  usageData: {},
  outageData: {},
  ipsecSettings: {},
  siteToSiteSettings: {},
  isFetching: false,
};

/**
 * A record as the server sends it. `takeRecords` turns `networkId` into the key and drops it from
 * the stored record.
 */
export type NetworkVpn = VpnRecord & { networkId: string };
export interface PeerStatusAnswer {
  details?: { peers?: (VpnPeerStatus & { id: string })[] };
}
export type OutageAnswer = Record<string, [ts: number, status: number | string][]>;
export type UsageAnswer = Record<
  string,
  [ts: number, usage: number, latency50: number, latency90: number][] | undefined
>;

/** Merges statuses and statistics into one record for each site. Both call their peers the same; `rename` keeps them apart. */
const takeRecords =
  (rename: (record: VpnRecord) => VpnRecord) =>
  (state: VpnsState, { response }: AnswerAction<NetworkVpn[] | undefined>): VpnsState => ({
    ...state,
    isFetching: false,
    // There is no response if the user has opened another site meanwhile.
    vpns: response
      ? Object.fromEntries(
          listIn(response).map(({ networkId, ...record }) => [
            networkId,
            { ...state.vpns[networkId], ...rename(record) },
          ]),
        )
      : state.vpns,
  });

/**
 * Moves the peers of a status answer to their own field, so that they don't overwrite those of the
 * statistics. Without peers, the new field is left out rather than set to undefined, because an
 * undefined value would erase the reachability already stored.
 */
const nameReachability = ({ tavrinVpnPeers, ...record }: VpnRecord): VpnRecord =>
  tavrinVpnPeers ? { ...record, tavrinVpnPeersReachability: tavrinVpnPeers } : record;

const takePeerStatuses = (
  state: VpnsState,
  { response }: AnswerAction<PeerStatusAnswer | undefined>,
): VpnsState => {
  // Returning the same object tells subscribers that nothing has changed.
  if (!response) return state;
  const peers = listIn(response.details?.peers);
  return {
    ...state,
    peerStatus: Object.fromEntries(
      peers.map(({ id, peer_status, avg_lat }) => [id, { peer_status, avg_lat }]),
    ),
  };
};

const takeOutages = (state: VpnsState, { response }: AnswerAction<OutageAnswer | undefined>): VpnsState => {
  if (!response) return state;
  // `map` creates a new array, so the sort doesn't touch the response. Pairs at 20 and 10 are
  // stored as 10, 20.
  const series = Object.entries(response).map(([eid, pairs]) => [
    eid,
    listIn(pairs)
      .map(([ts, status]) => ({ ts, status }))
      .sort((a, b) => a.ts - b.ts),
  ]);
  return { ...state, outageData: Object.fromEntries(series) };
};

const takeUsage = (
  state: VpnsState,
  { response, meta }: AnswerAction<UsageAnswer | undefined, { eid: string; timespan: string }>,
): VpnsState => {
  if (!response) return state;
  // The answer may cover several ids, but only the one that was asked for is kept. If it is
  // absent, an empty series is stored, which differs from undefined for a timespan never loaded.
  const series = (response[meta.eid] ?? []).map(([ts, usage, latency50, latency90]) => ({
    ts,
    usage,
    latency50,
    latency90,
  }));
  return { ...state, usageData: { ...state.usageData, [meta.timespan]: series } };
};

/**
 * Serves reading and updating alike: the response of either becomes the network's settings as a
 * whole, without merging into the old ones. Settings of other networks stay.
 */
const takeSettings =
  (kind: 'ipsecSettings' | 'siteToSiteSettings') =>
  (state: VpnsState, { response, meta }: AnswerAction<Settings, { networkId: string }>): VpnsState => ({
    ...state,
    [kind]: { ...state[kind], [meta.networkId]: response },
  });

const startFetching = (state: VpnsState): VpnsState => ({ ...state, isFetching: true });
const stopFetching = (state: VpnsState): VpnsState => ({ ...state, isFetching: false });

/** At a sign-out, removes the settings of the client VPN, which contain its secret. The state of the tunnels stays. */
const forgetSecrets = (state: VpnsState): VpnsState =>
  Object.keys(state.ipsecSettings).length > 0 ? { ...state, ipsecSettings: {} } : state;

/**
 * Statistics keep their field names, so their `rename` returns the record as it is; statuses go
 * through `nameReachability`. WIPE_REDUX is bound to `forgetSecrets` instead of a return to
 * `initialState`, so the other data outlives the session.
 */
const vpns = createReducer<VpnsState>(initialState, {
  [ActionTypes.ORG_VPN_STAT_REQUEST]: startFetching,
  [ActionTypes.ORG_VPN_STATUS_REQUEST]: startFetching,
  [ActionTypes.ORG_VPN_STAT_SUCCESS]: takeRecords((record) => record),
  [ActionTypes.ORG_VPN_STATUS_SUCCESS]: takeRecords(nameReachability),
  [ActionTypes.VPN_PEER_STATUS_SUCCESS]: takePeerStatuses,
  [ActionTypes.VPN_PEER_OUTAGE_SUCCESS]: takeOutages,
  [ActionTypes.VPN_USAGE_DATA_SUCCESS]: takeUsage,
  [ActionTypes.GET_IPSEC_VPN_SETTINGS_SUCCESS]: takeSettings('ipsecSettings'),
  [ActionTypes.UPDATE_IPSEC_VPN_SETTINGS_SUCCESS]: takeSettings('ipsecSettings'),
  [ActionTypes.GET_SITE_TO_SITE_VPN_SETTINGS_SUCCESS]: takeSettings('siteToSiteSettings'),
  [ActionTypes.UPDATE_SITE_TO_SITE_VPN_SETTINGS_SUCCESS]: takeSettings('siteToSiteSettings'),
  [ActionTypes.ORG_VPN_STAT_FAILURE]: stopFetching,
  [ActionTypes.ORG_VPN_STATUS_FAILURE]: stopFetching,
  [ActionTypes.VPN_PEER_STATUS_FAILURE]: stopFetching,
  [ActionTypes.VPN_PEER_OUTAGE_FAILURE]: stopFetching,
  [ActionTypes.VPN_USAGE_DATA_FAILURE]: stopFetching,
  [ActionTypes.WIPE_REDUX]: forgetSecrets,
});
export default vpns;
