/*
 * Stores what the cloud says about organisations, their networks, clients and feature switches,
 * and the state of the live broker connection. Each reducer picks its own actions, and three of
 * them are combined into `api`. They differ in how an answer meets held data: some replace it,
 * some merge by key and some match by id. All of them go back to their start value on
 * `WIPE_REDUX`.
 */
import { combineReducers } from 'redux';
import { ActionTypes } from '../actionTypes';
import type { FeatureSwitch, Organization, OrgNetwork } from '../records';
import { type AnswerAction, createReducer, listIn, resolvedState } from '../reducerHelpers';

export type ClientsOverviewState = Record<string, unknown>;
/** Which features the cloud turns on or off, by organisation. */
export type NfosState = Record<string, FeatureSwitch[] | undefined>;
export type MspOrgDataState = Record<string, unknown>;
export interface LiveBrokerState {
  connected: boolean;
  initialized: boolean;
  /** The request published for each subscription. */
  publishData: Record<string, Record<string, unknown>>;
}

const noOverview: ClientsOverviewState = {};
/**
 * An answer replaces the whole overview, and a missing body keeps the held one.
 */
export const clientsOverview = createReducer<ClientsOverviewState>(noOverview, {
  [ActionTypes.CLIENTS_OVERVIEW_FETCH_SUCCESS]: (
    state,
    { response }: AnswerAction<ClientsOverviewState | undefined>,
  ) => response ?? state,
  [ActionTypes.WIPE_REDUX]: () => noOverview,
});

const noOrgs: Organization[] = [];
export const orgs = createReducer<Organization[]>(noOrgs, {
  [ActionTypes.ORG_GET_SUCCESS]: (state, { response }: AnswerAction<Organization[]>) => {
    // With B and C held and A and B answered, the result is B, C, A: the held B wins over the
    // answered one.
    const held = new Set(state.map(({ id }) => id));
    return [...state, ...listIn(response).filter(({ id }) => !held.has(id))];
  },
  // Takes out the held organisation and appends the answered one, so there is no duplicate but the
  // order can change. A body without an id leaves the state as it is.
  [ActionTypes.ORG_BY_ID_GET_SUCCESS]: (state, { response }: AnswerAction<Organization>) =>
    response.id ? [...state.filter(({ id }) => id !== response.id), response] : state,
  [ActionTypes.SET_ORGANIZATION_NAME_SUCCESS]: (state, { response }: AnswerAction<Organization>) => {
    // The body of a successful response can be empty.
    if (!response.id) return state;
    // A held organisation is merged in place, so fields that the answer omits stay. `map` alone
    // would lose an organisation that is not held yet.
    return state.some(({ id }) => id === response.id)
      ? state.map((org) => (org.id === response.id ? { ...org, ...response } : org))
      : [...state, response];
  },
  [ActionTypes.WIPE_REDUX]: () => noOrgs,
});

const changeNetwork = (state: OrgNetwork[], networkId: string, change: Partial<OrgNetwork>): OrgNetwork[] =>
  state.map((network) => (network.id === networkId ? { ...network, ...change } : network));

const noOrgNetworks: OrgNetwork[] = [];
export const orgNetworks = createReducer<OrgNetwork[]>(noOrgNetworks, {
  // The answered list replaces the held one, and a body that is not a list gives an empty list.
  [ActionTypes.ORG_NETWORKS_GET_SUCCESS]: (_, { response }: AnswerAction<OrgNetwork[]>) => listIn(response),
  [ActionTypes.UPDATE_TIME_ZONE_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<OrgNetwork, { networkId: string }>,
  ) => changeNetwork(state, meta.networkId, { timeZone: response.timeZone }),
  // Unlike the time zone update, this merges all fields of the answer into the network.
  [ActionTypes.UPDATE_NETWORK_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<Partial<OrgNetwork>, { networkId: string }>,
  ) => changeNetwork(state, meta.networkId, response),
  [ActionTypes.WIPE_REDUX]: () => noOrgNetworks,
});

/**
 * The property names here become the keys of the combined state, so renaming one moves its data.
 */
export const api = combineReducers({ clientsOverview, orgs, orgNetworks });
export type ApiState = ReturnType<typeof api>;

const noNfos: NfosState = {};
export const nfos = createReducer<NfosState>(noNfos, {
  [ActionTypes.GET_NFOS_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<{ features: FeatureSwitch[] }, { organizationId: string }>,
  ) => ({ ...state, [meta.organizationId]: response.features }),
  [ActionTypes.WIPE_REDUX]: () => noNfos,
});

const noMspData: MspOrgDataState = {};
export const mspOrgData = createReducer<MspOrgDataState>(noMspData, {
  // Merges by top-level key: a key that is answered again is replaced whole.
  [ActionTypes.GET_MSP_ORGANIZATION_DATA_SUCCESS]: (state, { response }: AnswerAction<MspOrgDataState>) => ({
    ...state,
    ...response,
  }),
  [ActionTypes.WIPE_REDUX]: () => noMspData,
});

const disconnected: LiveBrokerState = { connected: false, initialized: false, publishData: {} };
export const liveBroker = createReducer<LiveBrokerState>(disconnected, {
  [ActionTypes.LB_INIT]: (state) => ({ ...state, initialized: true }),
  [ActionTypes.LB_CONNECTED]: (state) => ({ ...state, connected: true }),
  // A lost connection keeps `initialized` and `publishData`, whereas `LB_DISCONNECT` resets all
  // three fields.
  [ActionTypes.LB_DISCONNECTED]: (state) => ({ ...state, connected: false }),
  // `resolvedState` gets the held state as well, so that a request equal to the stored one returns
  // that state and causes no change.
  [ActionTypes.LB_ADD_PUBLISH_DATA]: (
    state,
    { id, request }: { id: string; request: Record<string, unknown> },
  ) => resolvedState({ ...state, publishData: { ...state.publishData, [id]: request } }, state),
  // Copies the remaining requests into a new object, so the held one is not changed.
  [ActionTypes.LB_REMOVE_PUBLISH_DATA]: (state, { id }: { id: string }) => {
    const { [id]: _, ...publishData } = state.publishData;
    return { ...state, publishData };
  },
  [ActionTypes.LB_DISCONNECT]: () => disconnected,
  [ActionTypes.WIPE_REDUX]: () => disconnected,
});
