/*
 * Holds what the store knows about sensors: the sensors themselves, their alert profiles, events,
 * relationships and readings, each in a reducer of its own. The reducers share no state, and
 * WIPE_REDUX puts each back to its starting object. Events and readings come in from several
 * separate fetches, so setEvents and setStat merge just the fields of one action into the right
 * entry and leave the results of the other fetches. State is copied along the changed path and not
 * written in place.
 */
import { fromIsoToUnixTimestamp } from '@korrin/domain/dates';
import { isPlainRecord } from '@korrin/domain/sameContent';
import { SensorEventType, WATER_DETECTED_VAL } from '@korrin/domain/sensorEvents';
import { ActionTypes } from '../actionTypes';
import { type AnswerAction, createReducer, listIn } from '../reducerHelpers';

// The sensors of a network

export interface SensorRecord {
  serial: string;
  /** The network whose list contained the sensor. */
  networkId: string;
  /** The sensor's current alerts, by metric. */
  alertingOn?: Record<string, unknown>;
}
export type SensorsState = Record<string, SensorRecord>;

interface NetworkMeta {
  networkId: string;
}

/**
 * This one object is both the first state and the state after a wipe, so writing into it would
 * spoil later resets.
 */
const noSensors: SensorsState = {};
export const sensors = createReducer<SensorsState>(noSensors, {
  [ActionTypes.SENSORS_SUCCESS]: (
    state,
    { response, meta: { networkId } }: AnswerAction<{ sensors?: SensorRecord[] } | undefined, NetworkMeta>,
  ) => {
    // There is no response if the user has opened another site meanwhile.
    if (!response) return state;
    // Sensors of other networks drop out here, so after an answer the state covers a single
    // network.
    const ofNetwork = Object.entries(state).filter(([, sensor]) => sensor.networkId === networkId);
    // networkId comes after the copy, so it wins over one in the response. The filter above
    // depends on it at the next answer.
    const listed = listIn(response.sensors).map((sensor) => [sensor.serial, { ...sensor, networkId }]);
    // Later pairs win. If A and B are held for the network and the answer lists B and C, the
    // result is A as held, B entirely as answered, and C.
    return Object.fromEntries([...ofNetwork, ...listed]);
  },
  [ActionTypes.WIPE_REDUX]: () => noSensors,
});

// Alert profiles

export interface SensorAlertCondition {
  /** The metric, as a text or a list. */
  type: string | string[];
  unit?: string;
  threshold?: number;
}
export interface SensorAlertProfile {
  id: string;
  serials: string[];
  conditions?: SensorAlertCondition[];
}
export interface SensorAlertProfilesState {
  /**
   * Null means that no list has arrived yet, whereas an empty object means that an empty list has.
   */
  alertProfiles: Record<string, SensorAlertProfile> | null;
  status: 'idle' | 'loading' | 'success' | 'failure';
}

const noProfiles: SensorAlertProfilesState = { alertProfiles: null, status: 'idle' };
export const sensorAlertProfiles = createReducer<SensorAlertProfilesState>(noProfiles, {
  [ActionTypes.SENSOR_ALERT_PROFILES_REQUEST]: (state) => ({ ...state, status: 'loading' }),
  // Without a response the status still becomes success and the held profiles stay, even if they
  // are null. An answered list replaces the whole map, so profiles that it lacks disappear.
  [ActionTypes.SENSOR_ALERT_PROFILES_SUCCESS]: (
    { alertProfiles },
    { response }: AnswerAction<SensorAlertProfile[] | undefined>,
  ) => ({
    alertProfiles: response
      ? Object.fromEntries(listIn(response).map((profile) => [profile.id, profile]))
      : alertProfiles,
    status: 'success',
  }),
  [ActionTypes.SENSOR_ALERT_PROFILES_FAILURE]: (state) => ({ ...state, status: 'failure' }),
  [ActionTypes.WIPE_REDUX]: () => noProfiles,
});

// Events

export interface SensorEvent {
  type: string;
  occurredAt: string;
  eventData?: { value?: string };
}
export interface SensorEventsEntry {
  historical?: SensorEvent[];
  lastWaterDetectedAt?: string;
  /**
   * Kept for each sensor, while the flags of the other fetches stand beside the entries and apply
   * to all sensors together.
   */
  isFetchingDoorRelatedEvents?: boolean;
}
interface SensorEventsFlags {
  isFetchingSensorEvents?: boolean;
  isFetchingWaterRelatedEvents?: boolean;
  isFetchingLastWaterDetected?: boolean;
}
/** Contains the entries by serial, and beside them the fetch flags. */
export interface SensorEventsState extends SensorEventsFlags {
  /**
   * The union includes boolean because TypeScript requires the named flags to fit the index
   * signature. Code that looks up a serial must therefore rule out a flag first.
   */
  [serial: string]: SensorEventsEntry | boolean | undefined;
}

interface EventMeta {
  sensorSerial: string;
}
type EventsAction = AnswerAction<SensorEvent[], EventMeta>;

/**
 * Merges fields into one sensor's entry and flags into the state around it in one step. A field
 * passed as undefined still overwrites the held value, so leave the key out to keep it.
 */
const setEvents = (
  state: SensorEventsState,
  { sensorSerial }: EventMeta,
  fields: SensorEventsEntry,
  flags: SensorEventsFlags = {},
): SensorEventsState => {
  const held = state[sensorSerial];
  return { ...state, ...flags, [sensorSerial]: { ...(isPlainRecord(held) && held), ...fields } };
};

const isWaterDetected = ({ type, eventData }: SensorEvent): boolean =>
  type === SensorEventType.WaterDetection && eventData?.value === WATER_DETECTED_VAL;

const flagEvents = (flags: SensorEventsFlags) => (state: SensorEventsState) => ({ ...state, ...flags });

const noEvents: SensorEventsState = {};
export const sensorEvents = createReducer<SensorEventsState>(noEvents, {
  [ActionTypes.DOOR_RELATED_EVENTS_REQUEST]: (state, { meta }: EventsAction) =>
    setEvents(state, meta, { isFetchingDoorRelatedEvents: true }),
  // Door, water and general event fetches all write to historical, so the answer that arrives last
  // decides what the sensor's history contains.
  [ActionTypes.DOOR_RELATED_EVENTS_SUCCESS]: (state, { response, meta }: EventsAction) =>
    setEvents(state, meta, { isFetchingDoorRelatedEvents: false, historical: listIn(response) }),
  [ActionTypes.DOOR_RELATED_EVENTS_FAILURE]: (state, { meta }: EventsAction) =>
    setEvents(state, meta, { isFetchingDoorRelatedEvents: false }),
  [ActionTypes.SENSOR_EVENTS_REQUEST]: flagEvents({ isFetchingSensorEvents: true }),
  [ActionTypes.SENSOR_EVENTS_SUCCESS]: (state, { response, meta }: EventsAction) =>
    setEvents(state, meta, { historical: listIn(response) }, { isFetchingSensorEvents: false }),
  [ActionTypes.SENSOR_EVENTS_FAILURE]: flagEvents({ isFetchingSensorEvents: false }),
  [ActionTypes.WATER_RELATED_EVENTS_REQUEST]: flagEvents({ isFetchingWaterRelatedEvents: true }),
  [ActionTypes.WATER_RELATED_EVENTS_SUCCESS]: (state, { response, meta }: EventsAction) => {
    const historical = listIn(response);
    // This is the first match in the order of the answer, which is not sorted here. Without a
    // match the value is undefined, and setEvents then clears the time held before.
    const lastWaterDetectedAt = historical.find(isWaterDetected)?.occurredAt;
    return setEvents(
      state,
      meta,
      { historical, lastWaterDetectedAt },
      { isFetchingWaterRelatedEvents: false },
    );
  },
  [ActionTypes.WATER_RELATED_EVENTS_FAILURE]: flagEvents({ isFetchingWaterRelatedEvents: false }),
  [ActionTypes.WIPE_REDUX]: () => noEvents,
});

// Relationships between sensors and other devices

export interface SensorRelationship {
  device: { serial: string };
  relationships?: { livestream?: { relatedDevices?: { serial: string }[] } };
}
/** By network, then by serial. */
export type SensorRolesState = Record<string, Record<string, SensorRelationship> | undefined>;

const noRoles: SensorRolesState = {};
export const sensorRoles = createReducer<SensorRolesState>(noRoles, {
  // Replaces the map of this network as a whole and leaves the other networks alone. If two items
  // name the same device serial, the later one stays.
  [ActionTypes.SENSOR_ROLES_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<SensorRelationship[], NetworkMeta>,
  ) => ({
    ...state,
    [meta.networkId]: Object.fromEntries(listIn(response).map((role) => [role.device.serial, role])),
  }),
  [ActionTypes.WIPE_REDUX]: () => noRoles,
});

// Readings

export interface SensorReading {
  value?: number;
  ts?: string;
  timestamp?: number;
}
/** A metric's latest reading and counts. An entry with the key "metric:aggregation:timespan" contains a chart series instead. */
export interface SensorStatEntry {
  latest?: SensorReading;
  isFetchingLatest?: boolean;
  countByValue?: Record<string, number>;
  isFetchingCountByValue?: boolean;
  data?: { value: number; timestamp: number }[];
  avg?: number;
  max?: number;
  min?: number;
  t0?: number;
  t1?: number;
}
/** Contains the entries by serial and metric, and beside them the fetch flag. */
export interface SensorStatsState {
  isFetchingLatestWaterDetectionStat?: boolean;
  [serial: string]: Record<string, SensorStatEntry> | boolean | undefined;
}

interface StatMeta {
  serial: string;
  metric: string;
}
type StatAction<Response = unknown> = AnswerAction<Response, StatMeta>;
type LatestReading = SensorReading & { serial: string };

const statsOf = (state: SensorStatsState, serial: string): Record<string, SensorStatEntry> => {
  const held = state[serial];
  return typeof held === 'object' ? held : {};
};

/**
 * Merges fields into the entry of one metric and copies all three levels above them. If latest is
 * held and isFetchingLatest is passed, the entry then has both, so the old reading remains
 * available during a fetch.
 */
const setStat = (
  state: SensorStatsState,
  { serial, metric }: StatMeta,
  fields: SensorStatEntry,
): SensorStatsState => {
  const stats = statsOf(state, serial);
  return { ...state, [serial]: { ...stats, [metric]: { ...stats[metric], ...fields } } };
};

const flagStat =
  (fields: SensorStatEntry) =>
  (state: SensorStatsState, { meta }: StatAction) =>
    setStat(state, meta, fields);

const flagWater = (isFetchingLatestWaterDetectionStat: boolean) => (state: SensorStatsState) => ({
  ...state,
  isFetchingLatestWaterDetectionStat,
});

/** Empties one chart series. Without `agg`, empties all series of the metric. */
const clearSeries = (
  state: SensorStatsState,
  { serial, metric, agg, timespan }: StatMeta & { agg?: string; timespan?: number },
): SensorStatsState => {
  // The colon protects the metric's own entry and metrics with longer names: for temp, the prefix
  // matches temp:avg:60 but neither temp nor tempOutside:avg:60. With agg the key must match
  // exactly, so the caller has to pass the timespan as well.
  const isMeant = (key: string) =>
    agg === undefined ? key.startsWith(`${metric}:`) : key === `${metric}:${agg}:${timespan}`;
  const stats = statsOf(state, serial);
  const cleared = Object.keys(stats).filter(isMeant);
  if (cleared.length === 0) return state;
  // The keys stay, each with an empty entry in place of its series.
  return { ...state, [serial]: { ...stats, ...Object.fromEntries(cleared.map((key) => [key, {}])) } };
};

const noStats: SensorStatsState = {};
export const sensorStats = createReducer<SensorStatsState>(noStats, {
  [ActionTypes.SENSOR_STATS_LATEST_REQUEST]: flagStat({ isFetchingLatest: true }),
  // If the answer has no reading for the requested sensor, latest becomes undefined and the older
  // reading is gone.
  [ActionTypes.SENSOR_STATS_LATEST_SUCCESS]: (state, { response, meta }: StatAction<LatestReading[]>) =>
    setStat(state, meta, {
      isFetchingLatest: false,
      latest: listIn(response).find(({ serial }) => serial === meta.serial),
    }),
  [ActionTypes.SENSOR_STATS_LATEST_FAILURE]: flagStat({ isFetchingLatest: false }),
  [ActionTypes.LATEST_WATER_DETECTION_STAT_REQUEST]: flagWater(true),
  // One answer covers several sensors, so only the metric comes from meta and each reading names
  // its own serial. The reduce starts from the state with the flag already cleared, so an empty
  // list also ends the fetch. Each further reading builds on the result of the one before.
  [ActionTypes.LATEST_WATER_DETECTION_STAT_SUCCESS]: (
    state,
    { response, meta: { metric } }: StatAction<(LatestReading & { ts: string })[]>,
  ) =>
    listIn(response).reduce<SensorStatsState>(
      (next, { serial, ts, ...reading }) =>
        setStat(next, { serial, metric }, { latest: { ...reading, timestamp: fromIsoToUnixTimestamp(ts) } }),
      flagWater(false)(state),
    ),
  [ActionTypes.LATEST_WATER_DETECTION_STAT_FAILURE]: flagWater(false),
  [ActionTypes.SENSOR_STATS_COUNT_BY_VALUE_REQUEST]: flagStat({ isFetchingCountByValue: true }),
  // Makes a lookup from the rows, in which the numbers become text keys: a row with sensor_value 1
  // and count 4 gives { '1': 4 }.
  [ActionTypes.SENSOR_STATS_COUNT_BY_VALUE_SUCCESS]: (
    state,
    { response, meta }: StatAction<{ sensor_value: number; count: number }[]>,
  ) =>
    setStat(state, meta, {
      isFetchingCountByValue: false,
      countByValue: Object.fromEntries(
        listIn(response).map(({ sensor_value, count }) => [sensor_value, count]),
      ),
    }),
  [ActionTypes.SENSOR_STATS_COUNT_BY_VALUE_FAILURE]: flagStat({ isFetchingCountByValue: false }),
  [ActionTypes.CLEAR_SENSOR_STAT_METRIC]: clearSeries,
  [ActionTypes.WIPE_REDUX]: () => noStats,
});
