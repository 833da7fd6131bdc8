import { isPlainRecord, isSameContent } from '@korrin/domain/sameContent';
import {
  initialState,
  WirelessHealthContainerKeys,
  WirelessHealthPath,
  type WirelessHealthState,
} from '@korrin/domain/wirelessHealth';
import { ActionTypes } from '../actionTypes';
import type { ManagedDevice, NetworkEvent } from '../records';
import {
  type AnswerAction,
  containsEntity,
  createReducer,
  isNormalized,
  listIn,
  RequestStatus,
  reducerHelper2,
  resolvedState,
} from '../reducerHelpers';

/** One time bucket of a presence report, which counts visitors and passers-by near a site's access points. */
export interface PresenceBucket {
  proximity?: { connected: number; passerby: number; visitors: number };
  /** One row for each class of visit length. */
  sessions?: number[][] | null;
  visitors?: { first_timers: number; daily: number; weekly: number; monthly: number; occasional: number };
}
export interface PresenceReport {
  t0: number;
  t1: number;
  presenceData: { timestamp: number; data: PresenceBucket }[];
}
export interface LocationAnalyticsState {
  /** By node group, then by timespan. The report for a range that the user has picked is stored in the entry itself. */
  items: Record<string, (Partial<PresenceReport> & { [timespan: number]: PresenceReport }) | undefined>;
}
export type EventsState = NetworkEvent[];
export interface OrvantaState {
  status: RequestStatus;
  devices: Record<string, ManagedDevice>;
}

type NetworkMeta = { networkId: string } | undefined;

/** Returns the field in which to store a statistic, and its data: by client or access point, if the response lists them. */
const sortStatistic = (
  statistic: WirelessHealthPath,
  response: unknown,
): [WirelessHealthContainerKeys, unknown] => {
  const { nodes, clients, summary } = WirelessHealthContainerKeys;
  if (!isNormalized(response)) return [summary, response];
  const container = containsEntity(response, nodes) ? nodes : clients;
  const entities = Object.entries(response.entities[container] ?? {});
  const read = (entity: unknown) => (isPlainRecord(entity) ? (entity[statistic] ?? undefined) : undefined);
  return [container, Object.fromEntries(entities.map(([id, entity]) => [id, read(entity)]))];
};

const storeStatistic =
  (statistic: WirelessHealthPath) =>
  (state: WirelessHealthState, { response, meta }: AnswerAction<unknown, NetworkMeta>) => {
    // There is no response if the user has chosen another site or period meanwhile.
    if (!meta || response === undefined) return state;
    const [container, data] =
      statistic === WirelessHealthPath.failedConnections
        ? [WirelessHealthContainerKeys.raw, response]
        : sortStatistic(statistic, response);
    return reducerHelper2(state, [statistic, meta.networkId, container], data);
  };

export const wirelessHealth = createReducer<WirelessHealthState>(initialState, {
  [ActionTypes.CONNECTION_STATS_SUCCESS]: storeStatistic(WirelessHealthPath.connectionStats),
  [ActionTypes.LATENCY_STATS_SUCCESS]: storeStatistic(WirelessHealthPath.latencyStats),
  [ActionTypes.FAILED_CONNECTIONS_SUCCESS]: storeStatistic(WirelessHealthPath.failedConnections),
  [ActionTypes.WIPE_REDUX]: () => initialState,
});

interface PresenceMeta {
  t0: number;
  t1: number;
  /** The network's wireless node group. */
  networkId: string;
  timespan?: number;
}

const noPresence: LocationAnalyticsState = { items: {} };
export const locationAnalytics = createReducer<LocationAnalyticsState>(noPresence, {
  [ActionTypes.PRESENCE_DATA_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<[number, PresenceBucket][], PresenceMeta>,
  ) => {
    const { t0, t1, networkId, timespan } = meta;
    const presenceData = listIn(response).map(([timestamp, data]) => ({ timestamp, data: data ?? {} }));
    const report = { t0, t1, presenceData };
    const entry = { ...state.items[networkId], ...(timespan ? { [timespan]: report } : report) };
    return { items: { ...state.items, [networkId]: entry } };
  },
  [ActionTypes.WIPE_REDUX]: () => noPresence,
});

interface EventsAnswer {
  events?: NetworkEvent[];
}

const readConnected = (event: NetworkEvent): NetworkEvent => {
  const { eventData } = event;
  if (!eventData || !('connected' in eventData)) return event;
  return { ...event, eventData: { ...eventData, connected: eventData.connected === 'true' } };
};

// An action has no response if the user has opened another site meanwhile.
const noEvents: EventsState = [];
export const events = createReducer<EventsState>(noEvents, {
  [ActionTypes.EVENT_DATA_SUCCESS]: (state, { response }: AnswerAction<EventsAnswer | undefined>) => {
    const joined = [...state];
    for (const event of listIn(response?.events)) {
      if (!joined.some((held) => isSameContent(held, event))) joined.push(event);
    }
    return joined;
  },
  [ActionTypes.CONNECTIVITY_DATA_SUCCESS]: (state, { response }: AnswerAction<EventsAnswer | undefined>) =>
    response
      ? listIn(response.events)
          .map(readConnected)
          .filter(({ type, clientDescription }) => type !== 'client_connectivity' || clientDescription)
      : state,
  [ActionTypes.DELETE_CONNECTIVITY_EVENTS]: (state, { payload }: { payload: { mac: string } }) =>
    state.filter(({ eventData }) => eventData?.mac !== payload.mac),
  [ActionTypes.WIPE_REDUX]: () => noEvents,
});

const noManagedDevices: OrvantaState = { status: RequestStatus.neverRun, devices: {} };
export const orvanta = createReducer<OrvantaState>(noManagedDevices, {
  [ActionTypes.OV_DEVICE_LIST_JSON_REQUEST]: (state) => ({ ...state, status: RequestStatus.pending }),
  [ActionTypes.OV_DEVICE_LIST_JSON_SUCCESS]: (
    state,
    { response }: AnswerAction<ManagedDevice[] | undefined>,
  ) => {
    if (!response) return state;
    const devices = Object.fromEntries(listIn(response).map((device) => [device.id, device]));
    return resolvedState(
      { status: RequestStatus.success, devices: resolvedState(devices, state.devices) },
      state,
    );
  },
  [ActionTypes.OV_DEVICE_LIST_JSON_FAILURE]: (state) => ({ ...state, status: RequestStatus.failure }),
  [ActionTypes.SET_OV_CLIENT_INFO]: (state, { client }: { client: Pick<ManagedDevice, 'id' | 'name'> }) => ({
    ...state,
    devices: { ...state.devices, [client.id]: { ...state.devices[client.id], name: client.name } },
  }),
  [ActionTypes.CLEAR_OV_DEVICES]: () => noManagedDevices,
});
