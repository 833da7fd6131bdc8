/*
 * Runs the sensor selectors over one fixture state and over a copy that differs only in a user who
 * reads Celsius. Sensor A carries the device, profile, events and statistics, while B has no alert
 * and C alerts without having a device. The numbers expected from the plain fixture are in
 * Fahrenheit, so they depend on the user data that `stateWith` fills in, and the series are found
 * only while its timespan is 604800 seconds.
 */
import { stateWith } from '@test/rootState';
import { expect, test } from 'vitest';
import {
  getAlertingHumiditySensors,
  getAlertingSensorDevicesAsList,
  getAlertingTemperatureSensors,
  getLatestSensorStat,
  getNumOpenDoors,
  getSensorChartData,
  getSensorTemperatureMetaData,
  getVisibleDoorRelatedEvents,
  selectTemperatureAlertProfileConditions,
} from './sensorEvents';

const sensor = (serial: string, alertingOn: Record<string, boolean>) => ({
  serial,
  networkId: 'N_1',
  alertingOn,
});
const condition = (unit: string, threshold: number) => ({ type: ['temperature'], unit, threshold });
const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();
const door = (days: number) => ({ type: 'yn_door', occurredAt: daysAgo(days) });
const { userData } = stateWith();

const state = stateWith({
  sensors: {
    A: sensor('A', { humidity: true }),
    B: sensor('B', {}),
    C: sensor('C', { humidity: true }),
  },
  devices: { A: { serial: 'A', name: 'Cellar', alertProfileIds: ['7', '8'] } },
  sensorAlertProfiles: {
    alertProfiles: {
      7: { id: '7', serials: ['A'], conditions: [condition('celsius', 30), condition('fahrenheit', 86)] },
    },
    status: 'success',
  },
  sensorEvents: { A: { historical: [8, 1, 1, 1, 1, 1, 1].map(door) } },
  sensorStats: {
    A: {
      temperature: { latest: { value: 0 } },
      'temperature:avg:604800': {
        avg: 10,
        min: 1,
        max: 2,
        data: [5, 6].map((value) => ({ value, timestamp: 1 })),
      },
      'temperature:min:604800': { min: 0, data: [{ value: 4, timestamp: 1 }] },
    },
  },
});
const celsius = { ...state, userData: { ...userData, temperature_unit: 'celsius' as const } };

test('alerting sensors are found by metric, and listed with their devices', () => {
  expect(getAlertingHumiditySensors(state).map(({ serial }) => serial)).toEqual(['A', 'C']);
  // Two separate states without a temperature alert must give the very same array, hence `toBe`
  // and not `toEqual`.
  expect(getAlertingTemperatureSensors(state)).toBe(getAlertingTemperatureSensors(stateWith()));
  expect(getAlertingSensorDevicesAsList(state)).toMatchObject([{ serial: 'A', name: 'Cellar' }]);
});

test('thresholds come in the unit of the user', () => {
  const thresholds = (from: typeof state) =>
    selectTemperatureAlertProfileConditions(from, 'A').map(({ threshold }) => threshold);
  // The device lists profile 8, which has no record, so just the two conditions of profile 7
  // count: 30 °C becomes 30 * 9 / 5 + 32 = 86, and 86 °F stays as it is.
  expect(thresholds(state)).toEqual([86, 86]);
  expect(thresholds(celsius)).toEqual([30, 30]);
});

test('events show within the timespan, five at most', () => {
  // Seven events are stored. The one from 8 days ago lies outside the period, and the first five
  // of the other six are returned.
  const events = getVisibleDoorRelatedEvents(state, 'A');
  expect(events).toEqual(getVisibleDoorRelatedEvents(state, 'A'));
  expect(events).toHaveLength(5);
  expect(events[0].occurredAt > daysAgo(2)).toBe(true);
});

test('freezing point is a value', () => {
  expect(getLatestSensorStat(state, 'A', 'temperature').value).toBe(32);
  expect(getLatestSensorStat(celsius, 'A', 'temperature').value).toBe(0);
  // The minimum is the 0 °C of the series of minima, not the 1 in the averages. There is no series
  // of maxima, so the 2 in the averages gives 35.6.
  expect(getSensorTemperatureMetaData(state, 'A', 'temperature')).toMatchObject({
    avg: 50,
    min: 32,
    max: 35.6,
  });
  expect(getNumOpenDoors(state, 'A')).toBe(0);
});

test('chart points lack what the shorter series lack', () => {
  expect(getSensorChartData(state, 'A', 'temperature')).toEqual([
    { avg: 5, timestamp: 1, min: 4 },
    { avg: 6, timestamp: 1 },
  ]);
});
