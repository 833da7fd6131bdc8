import { isPlainRecord } from '@korrin/domain/sameContent';
import { ActionTypes, type RequestFamily, requestTypes } from '../actionTypes';
import type { CounterSet, DeviceUsage, RuleUseblocks } from '../records';
import {
  type AnswerAction,
  createReducer,
  deepMerge,
  type Normalized,
  resolvedState,
} from '../reducerHelpers';

/** A choice in a nested selection list. */
export interface NestedModalData {
  next?: { entries?: unknown; [field: string]: unknown };
  [field: string]: unknown;
}
/** The period of the last response, and its entries by network id, such as "N_1" or "L_1". */
export interface NetworkHealthEntities {
  t0?: number;
  t1?: number;
  [id: string]: unknown;
}
export interface EntitiesState {
  /** By network. */
  groupPolicies: Record<string, Record<string, unknown> | undefined>;
  networkCounterSets: Record<string, Record<string, CounterSet | undefined> | undefined>;
  /** By serial, then by timespan. */
  deviceUsage: Record<string, Record<string, DeviceUsage | undefined> | undefined>;
  networkHealth: NetworkHealthEntities;
  ruleUseblocks: RuleUseblocks;
  inventory?: Record<string, { unused?: Record<string, unknown>[] } | undefined>;
  nestedModalData?: NestedModalData | null;
  [entityType: string]: unknown;
}

const noEntities: EntitiesState = {
  groupPolicies: {},
  networkCounterSets: {},
  deviceUsage: {},
  networkHealth: {},
  ruleUseblocks: {},
};

/** The counter set that counts by application. */
const APPLICATIONS = '19';

function withRuleIds(
  counterSets: Record<string, CounterSet | undefined>,
): Record<string, CounterSet | undefined> {
  const applications = counterSets[APPLICATIONS];
  const ruleIdsByName = Object.fromEntries(
    Object.entries(applications?.rules ?? {}).map(([id, { name }]) => [name, id]),
  );
  return { ...counterSets, [APPLICATIONS]: { ...applications, ruleIdsByName } };
}

const heldElsewhere = (state: EntitiesState): EntitiesState => state;

interface HealthEntities {
  networkHealth?: Record<string, unknown>;
  localeHealth?: Record<string, unknown>;
}

export const entities = createReducer<EntitiesState>(
  noEntities,
  {
    [ActionTypes.ADMINS_SUCCESS]: heldElsewhere,
    [ActionTypes.NETWORK_USEBLOCKS_SUCCESS]: heldElsewhere,
    [ActionTypes.NODES_SUCCESS]: heldElsewhere,
    [ActionTypes.SET_CLIENT_INFO]: heldElsewhere,
    [ActionTypes.SET_REDUX_SSIDS]: heldElsewhere,
    [ActionTypes.SSIDS_SUCCESS]: heldElsewhere,

    [ActionTypes.SET_NESTED_MODAL_DATA]: (
      state,
      { nestedModalData }: { nestedModalData: NestedModalData },
    ) => ({ ...state, nestedModalData }),
    [ActionTypes.CLEAR_NESTED_MODAL_DATA]: (state) => ({ ...state, nestedModalData: null }),
    [ActionTypes.NETWORK_HEALTH_SUCCESS]: (
      state,
      { response, meta }: AnswerAction<Normalized<HealthEntities> | undefined, { t0: number; t1: number }>,
    ) =>
      // There is no response if the user has chosen another site or period meanwhile.
      response
        ? {
            ...state,
            networkHealth: {
              t0: meta.t0 * 1000,
              t1: meta.t1 * 1000,
              ...response.entities.networkHealth,
              ...response.entities.localeHealth,
            },
          }
        : state,
    [ActionTypes.SET_TIMESPAN]: (state) => ({ ...state, networkHealth: {} }),
    [ActionTypes.COUNTER_SETS_SUCCESS]: (
      state,
      { response, meta }: AnswerAction<Record<string, CounterSet | undefined>, { networkId: string }>,
    ) => ({
      ...state,
      networkCounterSets: { ...state.networkCounterSets, [meta.networkId]: withRuleIds(response) },
    }),
    // Each series is replaced as a whole. Merging would keep the end of a previous series that was longer.
    [ActionTypes.RULE_USEBLOCKS_SUCCESS]: (
      state,
      { response }: AnswerAction<Normalized<{ ruleUseblocks?: RuleUseblocks }> | undefined>,
    ) => {
      const answered = Object.entries(response?.entities.ruleUseblocks ?? {});
      const fresh = answered.map(([id, spans]) => [id, { ...state.ruleUseblocks?.[id], ...spans }]);
      return { ...state, ruleUseblocks: { ...state.ruleUseblocks, ...Object.fromEntries(fresh) } };
    },
    [ActionTypes.WIPE_REDUX]: () => noEntities,
  },
  (state = noEntities, { response }) =>
    isPlainRecord(response) && isPlainRecord(response.entities)
      ? resolvedState(deepMerge(state, response.entities), state)
      : state,
);

const FLAGS = [
  'networkUseblocksFetching',
  'clientsFetching',
  'clientsAndUseBlocksFetching',
  'applicationUseblocksFetching',
  'ssidUseblocksFetching',
  'switchPortJsonFetching',
  'fetchingNodes',
] as const;
type Flag = (typeof FLAGS)[number];

export interface LoadingState extends Record<Flag, boolean> {
  skeldraFetching: 'loading' | 'finished' | 'failed';
  /** The network that each flag is about, if its request names one. */
  askedFor: { [flag in Flag]?: string };
  /** The network whose devices were loaded last, if that succeeded. For other networks, the store may just lack the devices. */
  nodesOf?: string;
}

const setFlags = <Value>(flags: readonly Flag[], value: Value) =>
  Object.fromEntries(flags.map((flag) => [flag, value])) as Record<Flag, Value>;

const notLoading: LoadingState = { ...setFlags(FLAGS, false), skeldraFetching: 'finished', askedFor: {} };

interface AboutNetwork {
  meta?: { networkId?: string };
}

const start =
  (...flags: Flag[]) =>
  (state: LoadingState, { meta }: AboutNetwork): LoadingState => ({
    ...state,
    ...setFlags(flags, true),
    askedFor: { ...state.askedFor, ...setFlags(flags, meta?.networkId) },
  });

/** Clears the flags, unless a later request for another network has set them again. */
const finish =
  (...flags: Flag[]) =>
  (state: LoadingState, { meta }: AboutNetwork): LoadingState => ({
    ...state,
    ...setFlags(
      flags.filter((flag) => state.askedFor[flag] === meta?.networkId),
      false,
    ),
  });

const follow = (family: RequestFamily, flag: Flag) => {
  const [request, success, failure] = requestTypes(family);
  return { [request]: start(flag), [success]: finish(flag), [failure]: finish(flag) };
};

const setSkeldra =
  (skeldraFetching: LoadingState['skeldraFetching']) =>
  (state: LoadingState): LoadingState => ({ ...state, skeldraFetching });

export const loading = createReducer<LoadingState>(notLoading, {
  ...follow('NETWORK_USEBLOCKS', 'networkUseblocksFetching'),
  ...follow('CLIENT_LIST_JSON', 'clientsFetching'),
  ...follow('RULE_USEBLOCKS', 'applicationUseblocksFetching'),
  ...follow('SSID_USEBLOCKS', 'ssidUseblocksFetching'),
  ...follow('SWITCH_PORTS_JSON', 'switchPortJsonFetching'),
  ...follow('NODES', 'fetchingNodes'),
  [ActionTypes.NODES_SUCCESS]: (state, action: AboutNetwork & { response?: unknown }) => ({
    ...finish('fetchingNodes')(state, action),
    // There is no response if the user has opened another site meanwhile.
    ...(action.response !== undefined && { nodesOf: action.meta?.networkId }),
  }),
  [ActionTypes.NODES_FAILURE]: (state, action: AboutNetwork) => ({
    ...finish('fetchingNodes')(state, action),
    nodesOf: undefined,
  }),
  [ActionTypes.CLIENTS_AND_USEBLOCKS_START]: start('clientsFetching', 'clientsAndUseBlocksFetching'),
  [ActionTypes.CLIENTS_AND_USEBLOCKS_FINISH]: finish('clientsFetching', 'clientsAndUseBlocksFetching'),
  [ActionTypes.SKELDRA_FETCHING_REQUEST]: setSkeldra('loading'),
  [ActionTypes.SKELDRA_FETCHING_SUCCESS]: setSkeldra('finished'),
  [ActionTypes.SKELDRA_FETCHING_FAILURE]: setSkeldra('failed'),
  [ActionTypes.WIPE_REDUX]: () => notLoading,
});

/** A list that the cloud returns page by page. */
export interface PaginatedList {
  data?: unknown[];
  nextPage?: string;
  prevPage?: string;
  isFirstPage: boolean;
  isLastPage: boolean;
  /** Grows whenever the first page is loaded, so that further pages of the old list can be recognised. */
  refreshId: number;
}
export type PaginationState = Record<string, PaginatedList | undefined>;

interface PageMeta {
  listId: string;
  refreshId: number;
  /** The page that was asked for. */
  url?: string;
}

const linksOf = ({ linkHeader }: AnswerAction) => {
  const { next: nextPage, prev: prevPage } = linkHeader ?? {};
  return { nextPage, prevPage, isFirstPage: prevPage === undefined, isLastPage: nextPage === undefined };
};

const firstPage = (
  state: PaginationState,
  action: AnswerAction<unknown[], { listId?: string }>,
): PaginationState => {
  const { listId } = action.meta;
  if (listId === undefined) return state;
  const refreshId = (state[listId]?.refreshId ?? 0) + 1;
  return { ...state, [listId]: { data: action.response, ...linksOf(action), refreshId } };
};

/** Adds a page to a list. If the list's `link` field no longer contains the page's URL, the page was added before. */
const furtherPage =
  (link: 'nextPage' | 'prevPage') =>
  (state: PaginationState, action: AnswerAction<unknown[] | undefined, PageMeta>): PaginationState => {
    const { listId, refreshId, url } = action.meta;
    const list = state[listId];
    if (!list?.data || !action.response || list.refreshId !== refreshId) return state;
    if (url !== undefined && url !== list[link]) return state;
    return { ...state, [listId]: { ...list, data: [...list.data, ...action.response], ...linksOf(action) } };
  };

const noLists: PaginationState = {};
export const pagination = createReducer<PaginationState>(noLists, {
  [ActionTypes.SENSOR_EVENTS_SUCCESS]: firstPage,
  [ActionTypes.GET_UNUSED_INVENTORY_SUCCESS]: firstPage,
  [ActionTypes.SEARCH_INVENTORY_SUCCESS]: firstPage,
  [ActionTypes.GET_NEXT_PAGE_SUCCESS]: furtherPage('nextPage'),
  [ActionTypes.GET_PREV_PAGE_SUCCESS]: furtherPage('prevPage'),
  [ActionTypes.CLEAR_PAGINATION]: (state, { meta }: { meta: { listId: string } }) => {
    const { [meta.listId]: _, ...others } = state;
    return others;
  },
  [ActionTypes.WIPE_REDUX]: () => noLists,
});

/** Search texts by search key. */
export type SearchState = Record<string, string | undefined>;

const noSearches: SearchState = {};
export const search = createReducer<SearchState>(noSearches, {
  [ActionTypes.SET_SEARCH_TEXT]: (
    state,
    { searchKey, searchText }: { searchKey: string; searchText: string },
  ) => ({ ...state, [searchKey]: searchText }),
  [ActionTypes.CLEAR_SEARCH_TEXT]: (state, { searchKey }: { searchKey: string }) =>
    resolvedState({ ...state, [searchKey]: '' }, state),
  [ActionTypes.WIPE_REDUX]: () => noSearches,
});
