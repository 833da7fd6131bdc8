/*
 * These tests check how sensor lists, events, readings and alert profiles are merged into what is
 * already held. They look mostly at what must survive or disappear: sensors of another network, a
 * fetching mark after its request has ended, charts of another metric, and profiles after a failed
 * request.
 */
import { expect, test } from 'vitest';
import { ActionTypes } from '../actionTypes';
import { type SensorStatsState, sensorAlertProfiles, sensorEvents, sensorStats, sensors } from './sensors';

test('a list drops the sensors of other networks and keeps older ones of its own', () => {
  const list = (networkId: string, ...serials: string[]) => ({
    type: ActionTypes.SENSORS_SUCCESS,
    response: { sensors: serials.map((serial) => ({ serial })) },
    meta: { networkId },
  });
  // The second list lacks A, which must stay because it belongs to the same network.
  const state = [list('N_1', 'A'), list('N_1', 'B')].reduce(sensors, {});
  expect(Object.keys(state)).toEqual(['A', 'B']);
  expect(sensors(state, list('N_2', 'C'))).toEqual({ C: { serial: 'C', networkId: 'N_2' } });
});

/**
 * Each value gets a later day than the one before it, so the expected time tells which event was
 * picked.
 */
const waterEvents = (...values: string[]) => ({
  type: ActionTypes.WATER_RELATED_EVENTS_SUCCESS,
  response: values.map((value, i) => ({
    type: 'yn_water_detection',
    occurredAt: `2024-01-0${i + 1}T00:00:00Z`,
    eventData: { value },
  })),
  meta: { sensorSerial: 'A' },
});

test('the first event with water tells when it was detected', () => {
  const wet = sensorEvents({}, waterEvents('0.0', '1.0'));
  expect(wet.A).toMatchObject({ lastWaterDetectedAt: '2024-01-02T00:00:00Z' });
  // A later answer without water must clear the detected time, and not keep the old one.
  expect(sensorEvents(wet, waterEvents('0.0')).A).toMatchObject({ lastWaterDetectedAt: undefined });
});

/**
 * Carries the sensor under both names, so the same meta serves the event actions and the reading
 * actions.
 */
const meta = { sensorSerial: 'A', serial: 'A', metric: 'temperature' };
test.each([
  'DOOR_RELATED_EVENTS',
  'SENSOR_EVENTS',
  'WATER_RELATED_EVENTS',
  'SENSOR_STATS_LATEST',
  'LATEST_WATER_DETECTION_STAT',
  'SENSOR_STATS_COUNT_BY_VALUE',
])('a failure ends the fetching of %s, and so does an empty answer', (family) => {
  const start = { type: `${family}_REQUEST`, meta };
  const [events, stats] = [sensorEvents({}, start), sensorStats({}, start)];
  // Makes sure that the request did set a mark in one of the two reducers. Otherwise the checks
  // below would pass without testing anything.
  expect(JSON.stringify([events, stats])).toContain('true');
  for (const outcome of ['FAILURE', 'SUCCESS']) {
    // Both outcomes start from the same fetching state, and the response is an empty object
    // instead of the usual content.
    const end = { type: `${family}_${outcome}`, response: {}, meta };
    expect(JSON.stringify([sensorEvents(events, end), sensorStats(stats, end)])).not.toContain('true');
  }
});

test('readings are filed under the sensors that they come from', () => {
  // The meta names only A, but the reading of B must go to B. The time of 60.9 seconds is cut to
  // 60.
  const state = sensorStats(undefined, {
    type: ActionTypes.LATEST_WATER_DETECTION_STAT_SUCCESS,
    response: [
      { serial: 'A', ts: '1970-01-01T00:01:00.900Z', value: 1 },
      { serial: 'B', ts: '1970-01-01T00:02:00Z', value: 0 },
    ],
    meta: { serial: 'A', metric: 'water_detection' },
  });
  expect(state).toMatchObject({
    A: { water_detection: { latest: { value: 1, timestamp: 60 } } },
    B: { water_detection: { latest: { value: 0, timestamp: 120 } } },
  });
});

test('clearing a metric empties its charts alone', () => {
  // The charts have keys made of metric, aggregate and timespan, while the latest reading lies
  // under the bare metric. Clearing must empty the first kind and spare the second.
  const held: SensorStatsState = {
    A: { 'temperature:avg:7200': { avg: 20 }, 'humidity:avg:7200': { avg: 40 }, temperature: { latest: {} } },
  };
  const clear = { type: ActionTypes.CLEAR_SENSOR_STAT_METRIC, serial: 'A', metric: 'temperature' };
  expect(sensorStats(held, clear).A).toEqual({ ...(held.A as object), 'temperature:avg:7200': {} });
  // No chart with 'max' is held, so nothing may change, not even the object.
  expect(sensorStats(held, { ...clear, agg: 'max', timespan: 7200 })).toBe(held);
});

test('alert profiles outlast a failure', () => {
  const loaded = sensorAlertProfiles(undefined, {
    type: ActionTypes.SENSOR_ALERT_PROFILES_SUCCESS,
    response: [{ id: '7', serials: ['A'] }],
  });
  // The failure must change the status alone and leave the loaded profiles, which are keyed by
  // their id.
  const failed = sensorAlertProfiles(loaded, { type: ActionTypes.SENSOR_ALERT_PROFILES_FAILURE });
  expect(failed).toEqual({ alertProfiles: { 7: { id: '7', serials: ['A'] } }, status: 'failure' });
});
