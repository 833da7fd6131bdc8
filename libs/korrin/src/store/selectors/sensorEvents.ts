/** Which sensors alert, what happened to them, and the statistics of their readings. */

import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { DOOR_RELATED_EVENT_TYPES, WATER_RELATED_EVENT_TYPES } from '@korrin/domain/sensorEvents';
import { Agg, DoorValues, SensorMetrics, TemperatureUnits } from '@korrin/domain/sensors';
import { createSelector } from 'reselect';
import type { Device } from '../records';
import type {
  SensorAlertCondition,
  SensorAlertProfile,
  SensorEvent,
  SensorEventsEntry,
  SensorRecord,
  SensorStatEntry,
} from '../reducers/sensors';
import type { RootState } from '../state';
import { timespanState } from './preferences';
import {
  currentNetworkState,
  devicesState,
  getAllSensorEvents,
  getAllSensorStats,
  getSensorAlertProfilesState,
  getSensorRoles,
  getSensors,
  getTemperatureUnit,
} from './root';
import { celsiusToFahrenheit, fahrenheitToCelsius } from './sensorLabels';

export {
  DOOR_RELATED_EVENT_TYPES,
  SensorEventTypes,
  WATER_ABSENT_VAL,
  WATER_DETECTED_VAL,
  WATER_RELATED_EVENT_TYPES,
} from '@korrin/domain/sensorEvents';

const VISIBLE_EVENTS = 5;

// These defaults are always the same objects, so that missing data doesn't look like a change.
const noSensors: SensorRecord[] = [];
const noSensorDevices: (SensorRecord & Device)[] = [];
const noDevice: Partial<Device> = {};
const noProfiles: SensorAlertProfile[] = [];
const noEntry: SensorEventsEntry = {};
const noEvents: SensorEvent[] = [];
const noStats: Record<string, SensorStatEntry> = {};
const noStat: SensorStatEntry = {};
const noCounts: Record<string, number> = {};
const noPoints: ChartPoint[] = [];

/** A missing value stays missing; 0 degrees are a value. */
const toFahrenheit = <Value>(value: Value): Value | number =>
  typeof value === 'number' ? celsiusToFahrenheit(value) : value;

/**
 * `filter` and `flatMap` build a new array on each run. Swapping an empty one for the shared
 * constant keeps the reference equal, so selectors that take the result as input don't recompute.
 */
const orEmpty = <Item>(items: Item[], empty: Item[]): Item[] => (items.length > 0 ? items : empty);

// Sensors and their alerts

export const getAlertingSensors = createSelector([getSensors], (sensors) =>
  Object.fromEntries(
    Object.entries(sensors).filter(([, { alertingOn }]) => Object.keys(alertingOn ?? {}).length > 0),
  ),
);
/**
 * A change to any sensor rebuilds the object above even if nothing alerts. `orEmpty` stops that
 * change here, before it reaches the selectors built on this list.
 */
export const getAlertingSensorsAsList = createSelector([getAlertingSensors], (sensors) =>
  orEmpty(Object.values(sensors), noSensors),
);

/**
 * Each call creates a selector with its own cache, so it is called once per metric when the module
 * loads, not while selecting. A sensor counts as soon as the metric is a key of `alertingOn`; the
 * value under the key is not looked at.
 */
const getAlertingSensorsForMetric = (metric: string) =>
  createSelector([getAlertingSensorsAsList], (sensors) =>
    orEmpty(
      sensors.filter(({ alertingOn }) => Object.hasOwn(alertingOn ?? {}, metric)),
      noSensors,
    ),
  );
export const getAlertingTemperatureSensors = getAlertingSensorsForMetric(SensorMetrics.temperature);
export const getAlertingHumiditySensors = getAlertingSensorsForMetric(SensorMetrics.humidity);
export const getAlertingWaterDetectionSensors = getAlertingSensorsForMetric(SensorMetrics.waterDetection);

/**
 * Joins the two records by serial. A device that is not a sensor is left out, and so is a sensor
 * without a device, which is why a lookup by serial can give undefined.
 */
export const getSensorDevices = createSelector(
  [devicesState, getSensors],
  (devices, sensors): Record<string, Device | undefined> =>
    Object.fromEntries(
      Object.keys(sensors).flatMap((serial) => (devices[serial] ? [[serial, devices[serial]]] : [])),
    ),
);
export const getSensorDevicesAsList = createSelector([getSensorDevices], (devices) =>
  Object.values(devices).filter((device) => device !== undefined),
);
export const getSensorDeviceForSerial = (state: RootState, serial: string): Partial<Device> =>
  getSensorDevices(state)[serial] ?? noDevice;

/**
 * The flag's name is built from the metric, as in `supports_temperature`, and it must be exactly
 * `true`; a missing flag means no support.
 */
const hasSensorsForMetric = (metric: string) =>
  createSelector([getSensorDevicesAsList], (devices) =>
    devices.some((device) => device[`supports_${metric}`] === true),
  );
export const hasTemperatureSensors = hasSensorsForMetric(SensorMetrics.temperature);
export const hasHumiditySensors = hasSensorsForMetric(SensorMetrics.humidity);
export const hasWaterDetectionSensors = hasSensorsForMetric(SensorMetrics.waterDetection);

export const getAlertingSensorDevicesAsList = createSelector(
  [getAlertingSensorsAsList, getSensorDevices],
  (sensors, devices) =>
    orEmpty(
      sensors.flatMap((sensor) => {
        const device = devices[sensor.serial];
        // An alerting sensor without a device is dropped. Where both records have a field of the
        // same name, the device's value wins because it is spread last.
        return device ? [{ ...sensor, ...device }] : [];
      }),
      noSensorDevices,
    ),
);

// Alert profiles

export const selectAlertProfilesForSensor = createSelector(
  [getSensorDeviceForSerial, getSensorAlertProfilesState],
  ({ alertProfileIds }, { alertProfiles }) =>
    alertProfileIds?.flatMap((id) => alertProfiles?.[id] ?? []) ?? noProfiles,
);
/**
 * Reselect passes the same arguments to each input selector, so the second one merely hands the
 * metric on to the result function. Profiles without conditions add nothing, and a condition
 * without a type is dropped.
 */
export const selectAlertProfileConditions = createSelector(
  [selectAlertProfilesForSensor, (_: RootState, _serial: string, metric: string) => metric],
  (profiles, metric) =>
    profiles.flatMap(({ conditions }) => conditions ?? []).filter(({ type }) => type?.includes(metric)),
);

/**
 * Returns the condition itself when there is nothing to convert: no numeric threshold, the user's
 * own unit, or a unit that is not a temperature. Otherwise it returns a copy, so the profile in
 * the store stays untouched. For a Fahrenheit user 30 °C becomes 86, and for a Celsius user 86 °F
 * becomes 30.
 */
const convertThreshold = (condition: SensorAlertCondition, userUnit: string): SensorAlertCondition => {
  const { unit, threshold } = condition;
  if (typeof threshold !== 'number' || unit === userUnit) return condition;
  if (unit === TemperatureUnits.celsius) return { ...condition, threshold: celsiusToFahrenheit(threshold) };
  return unit === TemperatureUnits.fahrenheit
    ? { ...condition, threshold: fahrenheitToCelsius(threshold) }
    : condition;
};
/**
 * Fixes the metric of the three-argument selector above. The conversion is a separate step, so a
 * change of the user's unit repeats the mapping but not the search for the conditions.
 */
export const selectTemperatureAlertProfileConditions = createSelector(
  [
    (state: RootState, serial: string) =>
      selectAlertProfileConditions(state, serial, SensorMetrics.temperature),
    getTemperatureUnit,
  ],
  (conditions, unit) => conditions.map((condition) => convertThreshold(condition, unit)),
);

// Events

export const getSensorEventsForSerial = (state: RootState, serial: string): SensorEventsEntry => {
  const entry = getAllSensorEvents(state)[serial];
  // A serial without an entry reads as the shared empty entry, so the selectors below can take its
  // fields without a check and get a stable reference.
  return typeof entry === 'object' ? entry : noEntry;
};
export const getHistoricalEventsForSerial = (state: RootState, serial: string) =>
  getSensorEventsForSerial(state, serial).historical ?? noEvents;
export const getLastWaterDetectedAt = (state: RootState, serial: string) =>
  getSensorEventsForSerial(state, serial).lastWaterDetectedAt;
export const getIsFetchingDoorRelatedEvents = (state: RootState, serial: string) =>
  getSensorEventsForSerial(state, serial).isFetchingDoorRelatedEvents;

const makeEventsSelector = (types: readonly string[]) =>
  createSelector([getHistoricalEventsForSerial], (events) =>
    events.filter(({ type }) => types.includes(type)),
  );
export const getWaterRelatedEvents = makeEventsSelector(WATER_RELATED_EVENT_TYPES);
export const getDoorRelatedEvents = makeEventsSelector(DOOR_RELATED_EVENT_TYPES);

/**
 * The timespan is in seconds, so 604800 reaches back seven days. Old events are removed before the
 * cut to five; the other way round they would take up places. The stored order is kept, not
 * sorted, and an unreadable date compares as false and drops out.
 */
const findVisible = (events: readonly SensorEvent[], timespan: number): SensorEvent[] => {
  const start = Date.now() - timespan * MS_IN_A_SECOND;
  return events.filter(({ occurredAt }) => new Date(occurredAt).getTime() > start).slice(0, VISIBLE_EVENTS);
};
/**
 * The clock is read only when the events or the timespan differ from the cached ones. Until then
 * the same list comes back, even if time has moved on.
 */
export const getVisibleWaterRelatedEvents = createSelector(
  [getWaterRelatedEvents, timespanState],
  findVisible,
);
export const getVisibleDoorRelatedEvents = createSelector([getDoorRelatedEvents, timespanState], findVisible);

/** The camera that shows the place of the sensor. */
export const getCameraSerialRelatedToSensor = (
  state: RootState,
  { sensorSerial }: { sensorSerial: string },
): string | undefined => {
  // Roles are found by network first and by sensor serial second. Any link of the chain may be
  // absent, and the result is then undefined. Of several related devices the first one is taken.
  const role = getSensorRoles(state)[currentNetworkState(state) ?? '']?.[sensorSerial];
  return role?.relationships?.livestream?.relatedDevices?.[0]?.serial;
};

// Latest readings and counts

export const getSensorStatsByMetricForSerial = (state: RootState, serial: string) => {
  const stats = getAllSensorStats(state)[serial];
  return typeof stats === 'object' ? stats : noStats;
};
/**
 * Takes the metric first, so that selectors for a fixed metric can be made from it, as for water
 * and doors below. The shared `noStat` matters to `getLatestSensorStat`: a new empty object per
 * call would make it recompute each time.
 */
export const getSensorStatForMetric =
  (metric: string) =>
  (state: RootState, serial: string): SensorStatEntry =>
    getSensorStatsByMetricForSerial(state, serial)[metric] ?? noStat;
export const getSensorWaterDetectionStat = getSensorStatForMetric(SensorMetrics.waterDetection);
export const getSensorDoorStat = getSensorStatForMetric(SensorMetrics.door);

/**
 * Memoized because the result is a new object; callers get the same one back until the stat, the
 * metric or the unit changes.
 */
export const getLatestSensorStat = createSelector(
  [
    (state: RootState, serial: string, metric: string) => getSensorStatForMetric(metric)(state, serial),
    (_: RootState, _serial: string, metric: string) => metric,
    getTemperatureUnit,
  ],
  ({ latest, isFetchingLatest }, metric, unit) => {
    // Stored temperatures are in Celsius, so only a Fahrenheit user needs a conversion. A latest
    // value of 0 becomes 32, while a missing one stays undefined.
    const isConverted = metric === SensorMetrics.temperature && unit === TemperatureUnits.fahrenheit;
    return { value: isConverted ? toFahrenheit(latest?.value) : latest?.value, isFetchingLatest };
  },
);
export const getLatestDoorStatData = (state: RootState, serial: string) =>
  getSensorDoorStat(state, serial).latest;
export const getIsFetchingLatestDoorStatData = (state: RootState, serial: string) =>
  getSensorDoorStat(state, serial).isFetchingLatest;
export const getIsFetchingDoorCountByValue = (state: RootState, serial: string) =>
  getSensorDoorStat(state, serial).isFetchingCountByValue;
export const getDoorCountByValue = (state: RootState, serial: string) =>
  getSensorDoorStat(state, serial).countByValue ?? noCounts;
/**
 * Counts are kept per door value. A sensor without counts, or without one for open doors, gives 0.
 */
export const getNumOpenDoors = (state: RootState, serial: string): number =>
  getDoorCountByValue(state, serial)[DoorValues.open] ?? 0;

// Charts for the period that the user has chosen

export interface ChartPoint {
  avg: number;
  timestamp: number;
  max?: number;
  min?: number;
}
type Series = SensorStatEntry | undefined;

/**
 * The key joins metric, aggregate and the user's period, such as `temperature:avg:604800`, so a
 * change of the period picks another stored series. A missing series stays undefined here, without
 * a default, because `toPoints` and `toSummary` decide by that what to do.
 */
const makeSeriesSelector = (agg: Agg) => (state: RootState, serial: string, metric: string) =>
  getSensorStatsByMetricForSerial(state, serial)[`${metric}:${agg}:${timespanState(state)}`];
const averages = makeSeriesSelector(Agg.Avg);
const maxima = makeSeriesSelector(Agg.Max);
const minima = makeSeriesSelector(Agg.Min);

/**
 * The averages set the number of points and their timestamps. Maxima and minima are matched by
 * position, not by timestamp, so the series must run in step. Averages of 5 and 6 with a single
 * minimum of 4 give one point with `min: 4` and one without `min`.
 */
const toPoints = (average: Series, maximum: Series, minimum: Series): ChartPoint[] => {
  if (!average) return noPoints;
  return (average.data ?? []).map(({ value, timestamp }, i) => {
    // Tested by type below, so that 0 is kept and an absent number leaves the field out
    // altogether.
    const max = maximum?.data?.[i]?.value;
    const min = minimum?.data?.[i]?.value;
    return {
      avg: value,
      timestamp,
      ...(typeof max === 'number' && { max }),
      ...(typeof min === 'number' && { min }),
    };
  });
};

/**
 * Gives undefined without averages. A separate series of maxima or minima takes precedence over
 * the extremes in the averages: with `min: 1` there and `min: 0` in the minima, the result is 0.
 */
const toSummary = (average: Series, maximum: Series, minimum: Series) =>
  average && {
    avg: average.avg,
    current: average.latest?.value,
    max: maximum ? maximum.max : average.max,
    min: minimum ? minimum.min : average.min,
    t0: average.t0,
    t1: average.t1,
  };

export const getSensorChartData = createSelector([averages, maxima, minima], toPoints);
export const getSensorMetaData = createSelector([averages, maxima, minima], toSummary);

/** The cloud sends temperatures in degrees Celsius. */
const inUnit = (series: Series, unit: string): Series => {
  // For other units the series goes through as the same object, in Celsius as stored.
  if (!series || unit !== TemperatureUnits.fahrenheit) return series;
  // Builds a copy because the series belongs to the store. The remaining fields, such as `t0` and
  // `t1`, are carried over unchanged by the spread.
  const { avg, max, min, data, latest } = series;
  return {
    ...series,
    avg: toFahrenheit(avg),
    max: toFahrenheit(max),
    min: toFahrenheit(min),
    data: data?.map((point) => ({ ...point, value: toFahrenheit(point.value) })),
    latest: latest && { ...latest, value: toFahrenheit(latest.value) },
  };
};

/**
 * Converts the three series first and builds second, so `toPoints` and `toSummary` need to know
 * nothing about units. An average of 10 °C reaches them as 50 for a Fahrenheit user.
 */
const makeTemperatureSelector = <Result>(
  build: (average: Series, maximum: Series, minimum: Series) => Result,
) =>
  createSelector([averages, maxima, minima, getTemperatureUnit], (average, maximum, minimum, unit) =>
    build(inUnit(average, unit), inUnit(maximum, unit), inUnit(minimum, unit)),
  );
export const getSensorTemperatureCharData = makeTemperatureSelector(toPoints);
export const getSensorTemperatureMetaData = makeTemperatureSelector(toSummary);
