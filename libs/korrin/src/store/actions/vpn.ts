/*
 * Builds the thunks that read a network's VPN tunnels, peers, outages and usage, and that read and
 * save its VPN settings. Most ids come from the store at the time of the dispatch, so the
 * organization and network have to be chosen first. Peer statuses have to be loaded before
 * outages, because the outage request takes its peers from the store.
 */
import { fewAtATime } from '@korrin/api/fewAtATime';
import { calculateTimespan } from '@korrin/domain/dates';
import { isQZ55 } from '@korrin/domain/deviceModels';
import { MONTH } from '@korrin/domain/timespans';
import { ActionTypes, type RequestFamily } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { NetworkVpn, OutageAnswer, PeerStatusAnswer, UsageAnswer } from '../reducers/vpn';
import { qzDeviceSelector } from '../selectors/devices';
import { getApplianceNodeGroupEid } from '../selectors/organizations';
import { timespanNameSelector, timespanState } from '../selectors/preferences';
import { currentNetworkState, getCurrentOrganization, getOrgNetworksState } from '../selectors/root';
import { getVpnPeerEids } from '../selectors/vpn';
import { inCurrentNetwork, path, request, requestWithToken, type Success } from './cloudRequest';

/**
 * Nothing here reads a single field of the settings, so their shape stays open.
 */
type Settings = Record<string, unknown>;

/**
 * A function, so that the span is calculated for each request and not once when the module loads.
 */
const lastMonth = () => calculateTimespan(MONTH.value, { ms: true });

// The current network's tunnels

const fetchOfNetwork =
  (
    family: RequestFamily,
    resource: 'statuses' | 'stats',
  ): AppThunk<Promise<Success<NetworkVpn[] | undefined>>> =>
  (dispatch, getState) => {
    // The path names the whole organization, and only `networkIds` limits the request to the
    // current network.
    const organizationId = getCurrentOrganization(getState());
    return dispatch(
      request<NetworkVpn[] | undefined>(
        family,
        'GET',
        path`/api/v1/organizations/${organizationId}/appliance/vpn/${resource}`,
        {
          queryParams: { networkIds: [currentNetworkState(getState())] },
          belongsTo: 'network',
        },
      ),
    );
  };

export const fetchVpnStatuses = () => fetchOfNetwork('ORG_VPN_STATUS', 'statuses');
export const fetchVpnStats = () => fetchOfNetwork('ORG_VPN_STAT', 'stats');

export const fetchPeerStatuses =
  (): AppThunk<Promise<Success<PeerStatusAnswer | undefined>>> => (dispatch, getState) => {
    // `meta` keeps the eid that was asked for, since another network may be current when the
    // answer arrives.
    const eid = getApplianceNodeGroupEid(getState());
    return dispatch(
      request<PeerStatusAnswer | undefined>(
        'VPN_PEER_STATUS',
        'GET',
        path`/n/${eid}/manage/vpn/fetch_details/${eid}`,
        {
          queryParams: lastMonth(),
          belongsTo: 'network',
          meta: { eid },
        },
      ),
    );
  };

/** Requests the outages of all peers in the last peer-status response. The console expects a bare "+" between their eids. */
const fetchOutages =
  (span: object): AppThunk<Promise<Success<OutageAnswer | undefined>>> =>
  (dispatch, getState) => {
    const source = getApplianceNodeGroupEid(getState());
    // Each eid is encoded on its own before the join, so `a/b` and `c` give `a%2Fb+c`. The result
    // goes into `unencodedQueryParams`, as a second encoding would turn `%` into `%25` and the
    // separator into `%2B`.
    const ids = getVpnPeerEids(getState()).map(encodeURIComponent).join('+');
    return dispatch(
      request<OutageAnswer | undefined>(
        'VPN_PEER_OUTAGE',
        'GET',
        path`/n/${source}/manage/vpn/peer_outages`,
        {
          queryParams: { ...span, source },
          unencodedQueryParams: { ids },
          belongsTo: 'period',
        },
      ),
    );
  };

export const fetchPeerOutageData = () => fetchOutages(lastMonth());
export const fetchPeerOutageDataWithTimespan = (timespan: number) => fetchOutages({ timespan });

export const fetchUsageData =
  (): AppThunk<Promise<Success<UsageAnswer | undefined>>> => (dispatch, getState) => {
    // The eid and the timespan are read in one go, so `meta` describes this very request even if
    // the user picks another period before the answer arrives.
    const eid = getApplianceNodeGroupEid(getState());
    return dispatch(
      request<UsageAnswer | undefined>('VPN_USAGE_DATA', 'GET', path`/n/${eid}/manage/vpn/network_graphs`, {
        queryParams: { ts: timespanState(getState()), ids: eid },
        belongsTo: 'network',
        meta: { eid, timespan: timespanNameSelector(getState()) },
      }),
    );
  };

// Settings

const ipsecPath = (networkId: string) => path`/api/v1/networks/${networkId}/appliance/clientVpn/ipsec`;
const siteToSitePath = (networkId: string) => path`/api/v1/networks/${networkId}/appliance/vpn/siteToSiteVpn`;

/**
 * Takes a path function instead of a path, because the network id is known only when
 * `inCurrentNetwork` supplies it. The same id then goes into the path and into `meta`.
 */
const write = (family: RequestFamily, pathOf: (networkId: string) => string) => (body: object) =>
  inCurrentNetwork((networkId) =>
    requestWithToken<Settings>(family, 'PUT', pathOf(networkId), { body, meta: { networkId } }),
  );

/** Only the larger gateway offers a client VPN. For any other network, empty settings are stored without a request. */
export const fetchIpsecVPNSettings =
  (): AppThunk<Promise<Success<Settings> | undefined>> => async (dispatch, getState) => {
    const networkId = currentNetworkState(getState());
    // Rejects without a reason, so callers can't count on an error object here.
    if (networkId === null || networkId === undefined) return Promise.reject();
    const meta = { networkId };
    if (isQZ55(qzDeviceSelector(getState()))) {
      return dispatch(request<Settings>('GET_IPSEC_VPN_SETTINGS', 'GET', ipsecPath(networkId), { meta }));
    }
    // Has the same type and `meta` as the answer to a real request, so reducers need no special
    // case. Callers can tell the difference by the undefined result.
    dispatch({ type: ActionTypes.GET_IPSEC_VPN_SETTINGS_SUCCESS, response: {}, meta });
    return undefined;
  };
export const updateIpsecVPNSettings = write('UPDATE_IPSEC_VPN_SETTINGS', ipsecPath);

const siteToSiteSettingsOf = (networkId: string) =>
  request<Settings>('GET_SITE_TO_SITE_VPN_SETTINGS', 'GET', siteToSitePath(networkId), {
    meta: { networkId },
  });

export const fetchSiteToSiteVPNSettings = (networkId?: string) =>
  inCurrentNetwork(siteToSiteSettingsOf, networkId);
export const updateSiteToSiteVPNSettings = write('UPDATE_SITE_TO_SITE_VPN_SETTINGS', siteToSitePath);

/** Rejects after all requests if any has failed. The request for a network without a gateway always fails. */
export const fetchAllSiteToSiteVPNSettings =
  (): AppThunk<Promise<Success<Settings>[]>> => async (dispatch, getState) => {
    // While no networks are loaded, the result is an empty list and no request is made.
    const networks = getOrgNetworksState(getState()) ?? [];
    // All readings share this one limiter. One made inside `map` would hold back nothing, as each
    // would see a single request.
    const readFew = fewAtATime();
    const readings = networks.map(({ id }) => readFew(() => dispatch(fetchSiteToSiteVPNSettings(id))));
    // `Promise.all` alone would reject at the first failure while other requests are still
    // running. After this line all have settled, so it returns the answers in the order of
    // `networks` or rejects.
    await Promise.allSettled(readings);
    return Promise.all(readings);
  };
