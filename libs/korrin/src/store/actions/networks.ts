/*
 * Creates the thunks with which the app reads and changes networks in the cloud, along with action
 * batches and the state of the gateway's uplinks and spare. Many requests pass through `callFor`,
 * which puts the network's path before the resource and the network's id into `meta`.
 * `callForCurrent` takes that id from the store, and the gateway calls get theirs through
 * `inCurrentNetwork`, which also accepts the id of another network. Nothing is kept here: an
 * answer comes back as the promise of the dispatched thunk, and its request family and `meta`
 * describe it to the reducers.
 */
import type { RequestFamily } from '../actionTypes';
import { wrapApiActionWithCSRF } from '../callApi';
import type { AppThunk } from '../hooks';
import type { L7FirewallRule, OrgNetwork, TrafficShapingRule } from '../records';
import type { BatchAnswer, TrafficShapingSettings } from '../reducers/networks';
import { currentOrganization, getNetworkTimezone } from '../selectors/organizations';
import { currentNetworkState, getCurrentOrganization } from '../selectors/root';
import type { CallDescriptor } from '../sendCall';
import { inCurrentNetwork, path, request, requestWithToken, type Success } from './cloudRequest';
import { getOrgCookie } from './organizations';

export type NetworkId = string | null | undefined;
type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';
type Settings = Record<string, unknown>;

/**
 * Has no slash at the end, because callers append a resource that starts with one. For N_1 and
 * "/settings", `callFor` thus requests /api/v1/networks/N_1/settings, and an empty resource means
 * the network itself.
 */
export const networkPath = (networkId: NetworkId) => path`/api/v1/networks/${networkId}`;

/** Requests a resource of one network. `meta` tells the reducers which network the response is about. */
export const callFor = <Response>(
  networkId: NetworkId,
  family: RequestFamily,
  method: Method,
  resource: string,
  body?: object,
  meta?: object,
): AppThunk<Promise<Success<Response>>> =>
  requestWithToken<Response>(family, method, networkPath(networkId) + resource, {
    body,
    meta: { networkId, ...meta },
  });

/**
 * The network is looked up when the thunk is dispatched, not when it is created. An action that is
 * created early and dispatched after a change of network therefore goes to the new one.
 */
export const callForCurrent =
  <Response>(
    ...[family, method, resource, body, meta]: [RequestFamily, Method, string, object?, object?]
  ): AppThunk<Promise<Success<Response>>> =>
  (dispatch, getState) =>
    dispatch(callFor<Response>(currentNetworkState(getState()), family, method, resource, body, meta));

// Whole networks

export const getNetwork =
  (networkId: string, tempShardId?: string): AppThunk<Promise<Success<OrgNetwork>>> =>
  (dispatch) =>
    dispatch(request<OrgNetwork>('GET_NETWORK', 'GET', networkPath(networkId), { tempShardId }));

export const createLumoNetwork =
  (name: string): AppThunk<Promise<Success>> =>
  async (dispatch, getState) => {
    // Read before the await below, so the time zone is the one that the store held when the user
    // asked for the network.
    const body = { name, time_zone: getNetworkTimezone(getState()) };
    // The cloud uses the session's organisation, which another browser tab may have changed. So choose the organisation again.
    const { eid } = currentOrganization(getState());
    // The creation must wait for this. If the choice of the organisation fails, the await throws
    // and no network is created. Without an eid the step is skipped, and the session's
    // organisation stays as it is.
    if (eid) await dispatch(getOrgCookie(eid));
    return dispatch(requestWithToken('CREATE_LUMO_NETWORK', 'POST', '/lumo/create_network', { body }));
  };

export const deleteNetwork = (networkId: string) =>
  requestWithToken('DELETE_NETWORK', 'DELETE', networkPath(networkId));

/**
 * The empty resource addresses the network itself. The body has just the fields that the caller
 * passes.
 */
export const updateNetwork = (fields: Partial<OrgNetwork>) =>
  callForCurrent<OrgNetwork>('UPDATE_NETWORK', 'PUT', '', fields);

/**
 * The time zone is passed twice: in the body for the cloud, and in `meta` so that the reducers can
 * read the requested value without relying on the response.
 */
export const updateTimeZone = (timeZone: string) =>
  callForCurrent<OrgNetwork>('UPDATE_TIME_ZONE', 'PUT', '', { timeZone }, { timeZone });

export const getNetworkClientTrackingMethod = (networkId: string) =>
  request<{ clientTrackingMethod?: string }>(
    'NETWORK_TRACK_SETTINGS',
    'GET',
    `${networkPath(networkId)}/appliance/settings`,
  );

// Settings

export const fetchNetworkSettings =
  (): AppThunk<Promise<Success<Settings> | undefined>> => async (dispatch, getState) => {
    const networkId = currentNetworkState(getState());
    // Without a current network nothing is sent and the promise resolves with undefined, so
    // callers have to expect a result without a response.
    return networkId === null || networkId === undefined
      ? undefined
      : dispatch(callFor<Settings>(networkId, 'GET_NETWORK_SETTINGS', 'GET', '/settings'));
  };

export const setNetworkSettings = (settings: Settings) =>
  inCurrentNetwork((networkId) =>
    callFor<Settings>(networkId, 'SET_NETWORK_SETTINGS', 'PUT', '/settings', settings),
  );

// The security gateway's rules

const callForGateway = <Response>(
  family: RequestFamily,
  method: Method,
  resource: string,
  body?: object,
  otherId?: string,
) =>
  inCurrentNetwork(
    (networkId) => callFor<Response>(networkId, family, method, `/appliance${resource}`, body),
    otherId,
  );

interface WebBlocking {
  rules: L7FirewallRule[];
}
/**
 * Also describes the changes that may be sent. `updateQZTrafficShapingRules` takes a part of it,
 * so `defaultRulesEnabled` can be sent without the rules.
 */
interface TrafficShaping {
  rules: TrafficShapingRule[];
  defaultRulesEnabled: boolean;
}

/**
 * Relative to the gateway: `callForGateway` puts "/appliance" before it. The read and the update
 * share it, and only their methods differ.
 */
const L7_RULES = '/firewall/l7FirewallRules';

/**
 * The explicit undefined fills the place of the body, so that `networkId` arrives as `otherId`.
 */
export const getQZLayer7FirewallRules = (networkId?: string) =>
  callForGateway<WebBlocking>('YZ_GET_L7_FIREWALL_RULES', 'GET', L7_RULES, undefined, networkId);
/**
 * Takes the bare list and wraps it, since the cloud exchanges the rules as an object with the key
 * `rules`. The update of the shaping rules below takes such an object directly.
 */
export const updateQZLayer7FirewallRules = (rules: L7FirewallRule[], networkId?: string) =>
  callForGateway<WebBlocking>('YZ_PUT_L7_FIREWALL_RULES', 'PUT', L7_RULES, { rules }, networkId);

const SHAPING_RULES = '/trafficShaping/rules';

export const getQZTrafficShapingRules = (networkId?: string) =>
  callForGateway<TrafficShaping>('YZ_TRAFFIC_SHAPING_GET', 'GET', SHAPING_RULES, undefined, networkId);
export const updateQZTrafficShapingRules = (changes: Partial<TrafficShaping>, networkId?: string) =>
  callForGateway<TrafficShaping>('YZ_TRAFFIC_SHAPING_PUT', 'PUT', SHAPING_RULES, changes, networkId);

export const getQZTrafficShapingSettings = () =>
  callForGateway<TrafficShapingSettings>('GET_QZ_TRAFFIC_SHAPING_SETTINGS', 'GET', '/trafficShaping');
/** A limit of 0 means no limit. */
export const setQZTrafficShapingSettings = (settings: TrafficShapingSettings) =>
  callForGateway<TrafficShapingSettings>(
    'SET_QZ_TRAFFIC_SHAPING_SETTINGS',
    'PUT',
    '/trafficShaping',
    settings,
  );

// Action batches

export interface BatchOperation {
  /** A path of the cloud's API without "/api/v1". */
  resource: string;
  /** "create", "update" or "destroy". */
  operation: string;
  body?: object;
}

/** Returns the body of a batch request. The response to a synchronous batch arrives after all its operations have run. */
export const batchBody = (actions: BatchOperation[], synchronous: boolean): string =>
  JSON.stringify({ confirmed: true, synchronous, actions });

/** Sends an action batch, and rejects with its errors when the cloud could not run it. */
export const batch =
  <Body = unknown>(
    description: Omit<CallDescriptor, 'endpoint'>,
  ): AppThunk<Promise<Success<BatchAnswer<Body>>>> =>
  async (dispatch, getState) => {
    // The organisation is the one that is current at the dispatch. Callers can't choose it,
    // because the type of `description` leaves out `endpoint`.
    const endpoint = path`/api/v1/organizations/${getCurrentOrganization(getState())}/actionBatches`;
    const success = await dispatch(wrapApiActionWithCSRF<BatchAnswer<Body>>({ ...description, endpoint }));
    const { status } = success.response;
    // A request can succeed although its batch failed, so the status in the body decides. An
    // answer without a status counts as a success.
    if (!status?.failed) return success;
    // Several errors become one text: ['a', 'b'] rejects with "a, b". If the errors aren't a list,
    // the promise rejects with undefined, so callers need a text of their own for that case.
    return Promise.reject(Array.isArray(status.errors) ? status.errors.join(', ') : undefined);
  };

// The gateway's uplinks and its spare

export const fetchWarmSpareSettings = (): AppThunk<Promise<Success<Settings>>> => (dispatch, getState) => {
  // Read once, so that the path and `meta` name the same network.
  const networkId = currentNetworkState(getState());
  return dispatch(
    request<Settings>('NETWORK_WARM_SPARE', 'GET', `${networkPath(networkId)}/appliance/warmSpare`, {
      meta: { networkId },
    }),
  );
};

/**
 * Asks for a single device through a filter that takes a list. The serial number also goes into
 * `meta`, which connects the response with the device.
 */
export const fetchDeviceUplink =
  (serialNumber: string, product: string): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(
      request(
        'DEVICE_UPLINK',
        'GET',
        path`/api/v1/organizations/${getCurrentOrganization(getState())}/${product}/uplink/statuses`,
        { queryParams: { serials: [serialNumber] }, meta: { serialNumber } },
      ),
    );
