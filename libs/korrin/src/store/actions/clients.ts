/*
 * Creates the store actions that load a network's clients, usage, policies and connection events,
 * and that send changes to clients. Loaders build an encoded path, often from the current network
 * in the state, and pass it to `request` with the metadata that the answer itself lacks.
 * `belongsTo` ties an answer to what the user was looking at, so that a late one doesn't end up
 * among another network's clients. The two changes that touch stored clients first wait for the
 * cloud, then check that they are still wanted, and then write through `setClientInfo`.
 */
import { type BelongsTo, workFor, workOf } from '@korrin/api/belonging';
import { Schemas } from '@korrin/api/entities';
import { Accept, ContentType } from '@korrin/api/headers';
import { mapFromPrivateToPublicEndpoint } from '@korrin/api/resources/clients';
import { calculateTimespan } from '@korrin/domain/dates';
import { ALL_SSIDS } from '@korrin/domain/homeSsid';
import { RUSAGE_KEY } from '@korrin/domain/rusage';
import { sevenDays } from '@korrin/domain/timespans';
import { I18n } from '@korrin/i18n/translator';
import { ActionTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { CounterSet, NetworkClient, Useblocks } from '../records';
import type { ClientPolicy } from '../reducers/clients';
import { encryptedNetworkIdSelector } from '../selectors/organizations';
import { timespanState } from '../selectors/preferences';
import { currentNetworkState, getTimespan } from '../selectors/root';
import { slimSsidsSelector } from '../selectors/ssids';
import { path, request, requestWithToken, type Success } from './cloudRequest';
import { chunkArray, setClientInfo } from './localState';

export { chunkArray, setClientInfo } from './localState';

type ClientMap = Record<string, NetworkClient>;
/**
 * Derived from the mapper's parameter, so the two can't drift apart.
 */
type ClientListAnswer = Parameters<typeof mapFromPrivateToPublicEndpoint>[0];

// Clients

export const getClientsPrivateEndpoint =
  (
    blocked?: boolean,
    filter: number = ALL_SSIDS,
    timespan?: number,
  ): AppThunk<Promise<Success<ClientMap | undefined>>> =>
  (dispatch, getState) => {
    // One endpoint gives both lists. The blocked list sends just `filter=listed` and ignores the
    // other two arguments. The normal list sends the SSID number as `filter` and falls back to the
    // timespan in the state: `getClients(0)` with seven days stored asks for
    // `filter=0&timespan=604800`.
    const state = getState();
    return dispatch(
      request<ClientMap | undefined>(
        'CLIENT_LIST_JSON',
        'GET',
        path`/n/${encryptedNetworkIdSelector(state)}/manage/usage/client_list_json`,
        {
          queryParams: blocked
            ? { filter: 'listed' }
            : { filter, timespan: timespan ?? timespanState(state) },
          meta: {
            networkId: currentNetworkState(state),
            ssids: slimSsidsSelector(state),
            timespan: getTimespan(state),
            isPart: blocked === true,
          },
          // Turns the rows into a map whose keys are the client ids. `getClientsAndUseblocks`
          // relies on those keys.
          callback: (answer: ClientListAnswer) => mapFromPrivateToPublicEndpoint(answer),
          belongsTo: 'period',
        },
      ),
    );
  };

/**
 * `filter` is an SSID number. Leaving it out selects all SSIDs through the default of the creator
 * above.
 */
export const getClients = (filter?: number, timespan?: number) =>
  getClientsPrivateEndpoint(false, filter, timespan);
export const getBlockedClients = () => getClientsPrivateEndpoint(true);

export const fetchClientsOverview =
  (): AppThunk<Promise<Success<Record<string, unknown> | undefined>>> => (dispatch, getState) => {
    const state = getState();
    // `path` encodes inserted values, so the query is added to the finished path below and not
    // passed in as a value.
    const overview = path`/api/v1/networks/${currentNetworkState(state)}/clients/overview`;
    return dispatch(
      request<Record<string, unknown> | undefined>(
        'CLIENTS_OVERVIEW_FETCH',
        'GET',
        `${overview}?timespan=${timespanState(state)}`,
        { belongsTo: 'period' },
      ),
    );
  };

interface ConnectivityEvent {
  band?: string;
}

export const getWirelessClientConnectivityEvents =
  (client: { id?: string }): AppThunk<Promise<Success<ConnectivityEvent[] | undefined>>> =>
  (dispatch, getState) => {
    const networkId = currentNetworkState(getState());
    const { id: clientId } = client;
    // Checked before `requestWithToken`, so that neither the token nor a path with a missing id is
    // requested. The reason is a translated text.
    if (!networkId || !clientId) return Promise.reject(I18n.t('NETWORK_ERROR'));
    // Asks for at most three events, of the type "connection". The events as typed here don't name
    // their client, so `meta` carries its id to the reducers.
    return dispatch(
      requestWithToken<ConnectivityEvent[] | undefined>(
        'WIRELESS_CLIENT_CONNECTIVITY_EVENTS',
        'GET',
        path`/api/v1/networks/${networkId}/wireless/clients/${clientId}/connectivityEvents`,
        {
          queryParams: { perPage: 3, types: ['connection'] },
          meta: { clientId },
          belongsTo: 'network',
        },
      ),
    );
  };

/** Changes the client's name. */
export const updateClient =
  (client: Partial<NetworkClient> & { id: string }): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const networkEid = encryptedNetworkIdSelector(getState());
    // Must be taken before the first `await`, while the network being edited is still the current
    // one. Taken later, it would describe wherever the user has gone by then.
    const { isWanted } = workFor('network');
    // The name goes out twice, as `description` and as `desc`. If the client has no description,
    // `desc` is undefined and JSON leaves it out.
    await dispatch(
      requestWithToken('UPDATE_CLIENT', 'POST', path`/n/${networkEid}/manage/usage/update_lcd`, {
        body: { ...client, desc: client.description },
      }),
    );
    // Reached only when the cloud accepted the change, since a failure rejects above. The store
    // gets the values that were sent, not the answer.
    if (isWanted()) dispatch(setClientInfo(client));
  };

/** Makes a device ping one of its clients. With a request id, returns the result of an earlier call. */
export const getClientPing = (
  networkEid: string,
  nodeId: string,
  client: string,
  reqid?: string | number | null,
) => {
  const form = new FormData();
  // An empty string, 0, null and undefined all count as no request id. The spread below then adds
  // nothing, and the call goes out without a body or headers of its own.
  if (reqid) form.append('reqid', String(reqid));
  return requestWithToken(
    'CLIENT_PING',
    'POST',
    path`/n/${networkEid}/manage/nodes/clientarping_data/${nodeId}`,
    {
      queryParams: { client },
      ...(reqid && {
        body: form,
        headers: { Accept: Accept.json, 'Content-Type': ContentType.multipart },
        noHeaderFill: true,
      }),
    },
  );
};

// Policies

type PoliciesThunk = AppThunk<Promise<Success<ClientPolicy[] | undefined>>>;

/**
 * Shared by both policy loaders, so their answers arrive under the same action types. The timespan
 * is read when the action is dispatched, not when it's created.
 */
const fetchPolicies =
  (endpoint: string): PoliciesThunk =>
  (dispatch, getState) =>
    dispatch(
      request<ClientPolicy[] | undefined>('GET_CLIENT_POLICIES', 'GET', endpoint, {
        queryParams: { timespan: timespanState(getState()) },
        belongsTo: 'period',
      }),
    );

export const getClientPolicies = (networkId: string) =>
  fetchPolicies(path`/api/v1/networks/${networkId}/clients/policies`);

/**
 * A thunk, because the current network must be read at dispatch. The creator above gets its
 * network from the caller.
 */
export const getClientPoliciesNewEndpoint = (): PoliciesThunk => (dispatch, getState) =>
  dispatch(fetchPolicies(path`/api/v1/networks/${currentNetworkState(getState())}/policies/byClient`));

/**
 * Sent to the cloud as it is. After success, `ids` also decides which stored clients are updated.
 */
export interface PolicyChange {
  /** The ids of the clients whose policy changes. */
  ids: string[];
  access?: string;
  group_policy?: string | number;
  /** A policy for each SSID number, and for "wired". */
  custom_policy?: Record<string, string>;
  blocked_msg?: string;
}

/**
 * `belongsTo` says what must still be current when the answer arrives for the store to change.
 * Callers that work in another scope than the network pass their own.
 */
export const setManyPolicies =
  (networkEid: string, body: PolicyChange, belongsTo: BelongsTo = 'network'): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { isWanted } = workOf(belongsTo);
    const { response } = await dispatch(
      requestWithToken<Partial<NetworkClient>>(
        'SET_MANY_POLICIES',
        'POST',
        path`/n/${networkEid}/manage/usage/set_many_policies`,
        { body },
      ),
    );
    // The answer describes the policy, not one client, so it's copied to each id. `id` comes last
    // so that nothing in the answer can replace it. For ids a and b and the answer `{
    // wiredGroupNum: '1' }`, both clients get group 1.
    if (isWanted()) for (const id of body.ids) dispatch(setClientInfo({ ...response, id }));
  };

// The clients' usage

const CLIENTS_PER_REQUEST = 200;

/**
 * SSID 0 is a real SSID, so the test is against undefined and not for truthiness. "All SSIDs" is
 * expressed by leaving the parameter out. Clients a and b, 7200 and SSID 0 give `clients=a,b`,
 * `timespan=7200` and `ssidNumber=0`.
 */
const buildUsageQueryParams = (clientIds: readonly string[], timespan: number, ssidNumber?: number) => ({
  clients: clientIds.join(','),
  timespan,
  ...(ssidNumber !== undefined && ssidNumber !== ALL_SSIDS && { ssidNumber }),
});

/**
 * The two usage resources take the same arguments and differ in request family and last path
 * segment, so one factory makes both creators.
 */
const makeUsageCreator =
  (family: 'CLIENT_USAGE_HISTORIES' | 'CLIENT_APPLICATION_USAGES', resource: string) =>
  (
    clientIds?: readonly string[] | null,
    timespan?: number | null,
    ssidNumber?: number,
  ): AppThunk<Promise<Success>> =>
  (dispatch, getState) => {
    const networkId = currentNetworkState(getState());
    // Rejects without a reason and sends nothing. A timespan of 0 counts as missing.
    if (!networkId || !clientIds?.length || !timespan) return Promise.reject();
    return dispatch(
      request(family, 'GET', path`/api/v1/networks/${networkId}/clients/${resource}`, {
        queryParams: buildUsageQueryParams(clientIds, timespan, ssidNumber),
        belongsTo: 'period',
      }),
    );
  };

export const getClientUsageHistories = makeUsageCreator('CLIENT_USAGE_HISTORIES', 'usageHistories');
export const getClientApplicationUsages = makeUsageCreator('CLIENT_APPLICATION_USAGES', 'applicationUsage');

/**
 * The ids travel in the query, so they are split to limit the length of each address. All requests
 * start at once: 450 ids make three chunks and six requests. The results keep that order,
 * histories before applications for each chunk. One failure rejects the whole, although requests
 * already sent carry on.
 */
export const getClientUsage =
  (
    clientIds: readonly string[],
    timespan: number = sevenDays,
    ssidNumber: number = ALL_SSIDS,
  ): AppThunk<Promise<Success[]>> =>
  (dispatch) =>
    Promise.all(
      chunkArray(clientIds, CLIENTS_PER_REQUEST).flatMap((chunk) => [
        dispatch(getClientUsageHistories(chunk, timespan, ssidNumber)),
        dispatch(getClientApplicationUsages(chunk, timespan, ssidNumber)),
      ]),
    );

/** Loads the network's clients with their usage, then the blocked clients. */
export const getClientsAndUseblocks =
  (
    timespan: number = sevenDays,
    ssidNumber: number = ALL_SSIDS,
  ): AppThunk<Promise<Success<ClientMap | undefined>>> =>
  async (dispatch, getState) => {
    // Read once, so that the start and finish actions name the same network even if the user moves
    // on in between.
    const meta = { networkId: currentNetworkState(getState()) };
    dispatch({ type: ActionTypes.CLIENTS_AND_USEBLOCKS_START, meta });
    try {
      // `timespan` isn't passed on: the list uses the one in the state, and the argument applies
      // to the usage.
      const { response } = await dispatch(getClients(ssidNumber));
      const clientIds = Object.keys(response ?? {});
      if (clientIds.length > 0) await dispatch(getClientUsage(clientIds, timespan, ssidNumber));
      // The `await` matters. Without it, `finally` would run as soon as the request was sent, and
      // loading would end before the blocked clients arrived.
      return await dispatch(getBlockedClients());
    } finally {
      dispatch({ type: ActionTypes.CLIENTS_AND_USEBLOCKS_FINISH, meta });
    }
  };

// Usage of a network, of an SSID, and by the rules that sort traffic into applications

const NETWORK_USEBLOCKS = 'network_useblocks';
const usagePath = (networkEid: string, resource: string) => path`/n/${networkEid}/manage/usage/${resource}`;

export const getNetworkUseblocks = (networkId: string, networkEid: string, timespan: number = sevenDays) =>
  request('NETWORK_USEBLOCKS', 'GET', usagePath(networkEid, NETWORK_USEBLOCKS), {
    queryParams: { timespan, denormalize: 't' },
    schema: Schemas.NETWORK_USEBLOCKS,
    // Gives the answer an id for the schema and files it under its timespan, for example `{ id:
    // 'N_1', 86400: … }`, so that different timespans don't share a slot.
    callback: (useblocks: Useblocks) => ({ id: networkId, [timespan]: useblocks }),
    belongsTo: 'period',
  });

/**
 * Same resource as for the whole network, narrowed by `filter`. The answer is passed on unwrapped,
 * so `meta` supplies the network, SSID and timespan it's stored by.
 */
export const getSsidUseblocks = (
  networkId: string,
  networkEid: string,
  ssidNumber: number,
  timespan: number = sevenDays,
) =>
  request<Useblocks>('SSID_USEBLOCKS', 'GET', usagePath(networkEid, NETWORK_USEBLOCKS), {
    queryParams: { filter: ssidNumber, timespan },
    meta: { networkId, ssidNumber, timespan },
  });

interface RuleUseblocksAnswer {
  allnode?: { nruseblocks?: object };
}

export const getRuleUseblocks = (
  networkEid: string,
  id: string,
  ruleIds: readonly (string | number)[],
  sources: readonly string[],
  timespan: number = sevenDays,
  ssid: number = ALL_SSIDS,
  belongsTo: BelongsTo = 'period',
) => {
  // Computed when the creator is called, so an action kept for later would ask for an outdated
  // window.
  const { t0, t1 } = calculateTimespan(timespan);
  return request('RULE_USEBLOCKS', 'GET', usagePath(networkEid, 'rule_useblocks'), {
    queryParams: {
      csid: String(RUSAGE_KEY),
      csrid: ruleIds.join(' '),
      f: 'netruseblocks',
      src: sources.join(' '),
      ssid,
      t0,
      t1,
    },
    schema: Schemas.RULE_USEBLOCKS,
    // Filed under the length of the window and not its start and end, so a repeated request lands
    // in the same slot. An answer without usage becomes an empty object.
    callback: ({ allnode }: RuleUseblocksAnswer) => ({ id, [timespan]: allnode?.nruseblocks ?? {} }),
    belongsTo,
  });
};

export const getCounterSets = (networkId: string, networkEid: string) =>
  request<Record<string, CounterSet>>('COUNTER_SETS', 'GET', usagePath(networkEid, 'counter_sets'), {
    meta: { networkId },
  });
