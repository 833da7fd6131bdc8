/*
 * Keeps the clients of the chosen network with their usage and policies, and in two separate
 * reducers the useblocks of networks and of SSIDs. The client list is put together from several
 * answers, by rules that depend on which app is built; the other answers are filed under a
 * client's id or change a single client. `resolvedState` compares a new state with the held one,
 * so that an answer without news leaves the references as they were. Choosing another network or
 * organization empties the clients but not the useblocks, which only WIPE_REDUX clears.
 */
import { fromIsoToUnixTimestamp } from '@korrin/domain/dates';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { ActionTypes } from '../actionTypes';
import type { NetworkClient, Useblocks } from '../records';
import {
  type AnswerAction,
  createReducer,
  listIn,
  type Normalized,
  RequestStatus,
  reducerHelper,
  resolvedState,
} from '../reducerHelpers';
import { filterBlockedClients, filterClientsLastSeenWithinTimespan } from '../selectors/clientDescriptors';

export * from '@korrin/domain/shapingRules';

export interface ClientPolicy {
  [field: string]: unknown;
}
export interface ClientsState {
  items: Record<string, NetworkClient>;
  clientPolicies: ClientPolicy[];
  /** Triples of unix seconds, received and sent, by client. */
  usageHistories: Record<string, [number, number, number][]>;
  /** Usage by client, then by application. */
  applicationUsages: Record<string, Record<string, { received: number; sent: number }>>;
  /**
   * Follows the requests for the client list only; the usage and policy answers leave it alone.
   */
  status: RequestStatus;
}
/** By network: its id, and its useblocks under each timespan in seconds. */
export interface NetworkUseblocksState {
  /**
   * The id and the timespans are keys side by side, as in `{ id: 'N_1', 86400: {} }`, so a loop
   * over the keys also meets `id`.
   */
  items: Record<string, { id: string; [timespan: number]: Useblocks } | undefined>;
}
/** Keys are "<networkId>:<ssidNumber>:<timespan>". */
export interface SsidUseblocksState {
  items: Record<string, Useblocks | undefined>;
}

interface UsageHistory {
  clientId: string;
  /**
   * `ts` is an ISO string here and is stored as unix seconds.
   */
  usageHistory: { ts: string; received: number; sent: number }[];
}
interface ApplicationUsages {
  clientId: string;
  applicationUsage: { application: string; received: number; sent: number }[];
}

export const initialState: ClientsState = {
  items: {},
  clientPolicies: [],
  usageHistories: {},
  applicationUsages: {},
  status: RequestStatus.neverRun,
};

const setItems = (state: ClientsState, items: ClientsState['items']): ClientsState => ({ ...state, items });
const toInitialState = () => initialState;

/** The list of blocked clients doesn't cover the chosen period, so their known usage for that period stays. */
const withKnownUsage = (listed: ClientsState['items'], known: ClientsState['items']) =>
  Object.fromEntries(
    Object.entries(listed).map(([id, client]) => [
      id,
      { ...client, usage: known[id]?.usage ?? client.usage },
    ]),
  );

// An action has no `response` if the user has chosen another site or period meanwhile.
export const clients = createReducer<ClientsState>(initialState, {
  // The held clients stay in place while the new list is on its way.
  [ActionTypes.CLIENT_LIST_JSON_REQUEST]: (state) => ({ ...state, status: RequestStatus.pending }),
  [ActionTypes.CLIENT_LIST_JSON_SUCCESS]: (
    state,
    {
      response,
      meta,
    }: AnswerAction<ClientsState['items'] | undefined, { timespan: number; isPart?: boolean }>,
  ) => {
    if (!response) return state;
    // The blocked clients arrive in a separate response, which must not replace the other clients.
    const listed = meta?.isPart ? withKnownUsage(response, state.items) : response;
    // Later spreads win, so a record from the answer replaces the held one. In the Lumo app held
    // clients stay if they were seen within the timespan or are blocked: with 7200, one last seen
    // 3 hours ago goes unless it is blocked. In the other app the answer alone counts, except that
    // a partial one is added to all held clients; when `isPart` isn't set, the spread adds
    // nothing.
    const items = __TAVRIN_LUMO__
      ? {
          ...filterClientsLastSeenWithinTimespan(state.items, meta.timespan),
          ...filterBlockedClients(state.items),
          ...listed,
        }
      : { ...(meta?.isPart && state.items), ...listed };
    // Two comparisons are needed. The inner one keeps the `items` reference when the list is
    // unchanged but the status goes from pending to success. The outer one returns `state` itself
    // when the status was the same too.
    return resolvedState(
      { ...state, items: resolvedState(items, state.items), status: RequestStatus.success },
      state,
    );
  },
  [ActionTypes.CLIENT_LIST_JSON_FAILURE]: (state) => ({ ...state, status: RequestStatus.failure }),

  // A client's new series replaces its former one as a whole, and clients that the answer doesn't
  // name keep theirs.
  [ActionTypes.CLIENT_USAGE_HISTORIES_SUCCESS]: (
    state,
    { response }: AnswerAction<UsageHistory[] | undefined>,
  ) => ({
    ...state,
    usageHistories: {
      ...state.usageHistories,
      ...Object.fromEntries(
        listIn(response).map(({ clientId, usageHistory }) => [
          clientId,
          listIn(usageHistory).map(({ ts, received, sent }) => [fromIsoToUnixTimestamp(ts), received, sent]),
        ]),
      ),
    },
  }),
  // `application` becomes the key and is left out of the stored record, which has just `received`
  // and `sent`. If a client's list names an application twice, the last entry counts.
  [ActionTypes.CLIENT_APPLICATION_USAGES_SUCCESS]: (
    state,
    { response }: AnswerAction<ApplicationUsages[] | undefined>,
  ) => ({
    ...state,
    applicationUsages: {
      ...state.applicationUsages,
      ...Object.fromEntries(
        listIn(response).map(({ clientId, applicationUsage }) => [
          clientId,
          Object.fromEntries(
            listIn(applicationUsage).map(({ application, ...usage }) => [application, usage]),
          ),
        ]),
      ),
    },
  }),

  [ActionTypes.SET_CLIENT_INFO]: (state, { client }: { client: NetworkClient }) =>
    setItems(state, reducerHelper(state.items, client.id, client)),
  [ActionTypes.WIRELESS_CLIENT_CONNECTIVITY_EVENTS_SUCCESS]: (
    state,
    { response, meta: { clientId } }: AnswerAction<{ band?: string }[] | undefined, { clientId: string }>,
  ) =>
    // If the client is no longer listed, this must not add an entry that has only a band.
    response && state.items[clientId]
      ? setItems(state, {
          ...state.items,
          [clientId]: { ...state.items[clientId], band: listIn(response)[0]?.band },
        })
      : state,
  // The answer replaces the held policies instead of adding to them.
  [ActionTypes.GET_CLIENT_POLICIES_SUCCESS]: (
    state,
    { response }: AnswerAction<ClientPolicy[] | undefined>,
  ) => (response ? { ...state, clientPolicies: listIn(response) } : state),
  [ActionTypes.DELETE_CLIENT_PII_SUCCESS]: (state, { meta }: AnswerAction<unknown, { clientId: string }>) => {
    // Takes the client out by copying the others, so the held `items` object isn't changed in
    // place.
    const { [meta.clientId]: _, ...others } = state.items;
    return setItems(state, others);
  },

  // The held lists and usage belong to the former period, so they are dropped unless the action
  // says `skipReload`. An action without `meta` drops them too.
  [ActionTypes.SET_TIMESPAN]: (state, { meta }: { meta?: { skipReload?: boolean } }) =>
    meta?.skipReload ? state : initialState,
  [ActionTypes.SET_CURRENT_NETWORK]: toInitialState,
  [ActionTypes.SET_CURRENT_ORGANIZATION]: toInitialState,
  [ActionTypes.WIPE_REDUX]: toInitialState,
});

const noNetworkUseblocks: NetworkUseblocksState = { items: {} };
export const networkUseblocks = createReducer<NetworkUseblocksState>(noNetworkUseblocks, {
  // The answer's networks replace all held ones, so useblocks of a network asked for earlier don't
  // stay.
  [ActionTypes.NETWORK_USEBLOCKS_SUCCESS]: (
    state,
    { response }: AnswerAction<Normalized<{ networkUseblocks: NetworkUseblocksState['items'] }> | undefined>,
  ) => (response ? { items: response.entities.networkUseblocks } : state),
  [ActionTypes.WIPE_REDUX]: () => noNetworkUseblocks,
});

interface SsidUseblocksMeta {
  networkId: string;
  ssidNumber: number;
  timespan: number;
}

const noSsidUseblocks: SsidUseblocksState = { items: {} };
export const ssidUseblocks = createReducer<SsidUseblocksState>(noSsidUseblocks, {
  [ActionTypes.SSID_USEBLOCKS_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<Useblocks, SsidUseblocksMeta>,
  ) => {
    // SSID 0 of network N_1 over a day gives "N_1:0:86400". All three parts are needed, since
    // entries for other networks, SSIDs and timespans stay beside this one.
    const key = `${meta.networkId}:${meta.ssidNumber}:${meta.timespan}`;
    return resolvedState({ items: { ...state.items, [key]: response } }, state);
  },
  [ActionTypes.WIPE_REDUX]: () => noSsidUseblocks,
});
