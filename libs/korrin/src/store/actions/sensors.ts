/*
 * Builds the actions with which the app reads sensors, their roles, alert profiles, events and
 * latest readings from the cloud. The request thunks hand a request family, a method and a path to
 * `request` or `requestWithToken` and return the promise of the dispatch. Some take the network id
 * as an argument, others read the current network from the state at the moment they are
 * dispatched. Event and reading requests go through two private helpers, which the exported
 * functions call with a fixed family. The chart-clearing actions at the end send nothing and only
 * describe what to empty.
 */
import { isSessionEnd } from '@korrin/domain/failures';
import { DOOR_RELATED_EVENT_TYPES, SensorEventType } from '@korrin/domain/sensorEvents';
import { SensorMetrics } from '@korrin/domain/sensors';
import { I18n } from '@korrin/i18n/translator';
import { ActionTypes, type RequestFamily } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type {
  SensorAlertProfile,
  SensorEvent,
  SensorReading,
  SensorRecord,
  SensorRelationship,
} from '../reducers/sensors';
import { encryptedNetworkIdSelector } from '../selectors/organizations';
import { currentNetworkState } from '../selectors/root';
import { path, request, requestWithToken, type Success } from './cloudRequest';
import { getDeviceStatuses } from './devices';

export { ButtonPressEventValue, SensorEventType } from '@korrin/domain/sensorEvents';

// Sensors and their relationships with other devices

interface SensorList {
  sensors: SensorRecord[];
}

/**
 * Asks for up to 1000 sensors in a single page, and no further page is requested here. The type
 * allows an undefined response, so callers have to handle a missing list.
 */
export const getSensors =
  (networkId: string): AppThunk<Promise<Success<SensorList | undefined>>> =>
  (dispatch) =>
    dispatch(
      request<SensorList | undefined>('SENSORS', 'GET', path`/api/v1/networks/${networkId}/sensors`, {
        queryParams: { perPage: 1000 },
        meta: { networkId },
        belongsTo: { network: networkId },
      }),
    );

/**
 * Starts both requests at once and resolves without a value when both are done. If one fails, the
 * promise rejects straight away, but the other request still runs to its end.
 */
export const getSensorsAndDeviceStatuses =
  (networkId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await Promise.all([dispatch(getDeviceStatuses()), dispatch(getSensors(networkId))]);
    } catch (failure) {
      // The end of a session is passed on unchanged so that callers can still recognise it. Any
      // other failure becomes the translated network error, a plain string without the original
      // details.
      return Promise.reject(isSessionEnd(failure) ? failure : I18n.t('NETWORK_ERROR'));
    }
  };

export const getSensorRoles =
  (): AppThunk<Promise<Success<SensorRelationship[]>>> => (dispatch, getState) => {
    // Read inside the thunk, so the request uses the network that is current when the action is
    // dispatched, not when it was created.
    const networkId = currentNetworkState(getState());
    return dispatch(
      request<SensorRelationship[]>(
        'SENSOR_ROLES',
        'GET',
        path`/api/v1/networks/${networkId}/sensor/relationships`,
        { meta: { networkId } },
      ),
    );
  };

// Alerts

export const getSensorAlertProfiles =
  (): AppThunk<Promise<Success<SensorAlertProfile[] | undefined>>> => (dispatch, getState) => {
    const networkId = currentNetworkState(getState());
    return dispatch(
      request<SensorAlertProfile[] | undefined>(
        'SENSOR_ALERT_PROFILES',
        'GET',
        path`/api/v1/networks/${networkId}/sensors/alerts/profiles`,
        { meta: { networkId }, belongsTo: 'network' },
      ),
    );
  };

/**
 * This path takes the encrypted network id from the state, unlike the `/api/v1` paths, which use
 * the plain one.
 */
export const testSensorAlert =
  (alert_config_id: string): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken(
        'TEST_SENSOR_ALERT',
        'POST',
        path`/n/${encryptedNetworkIdSelector(getState())}/manage/sensor_alert_test/deliver`,
        { queryParams: { alert_config_id } },
      ),
    );

// Events

const ALL_EVENT_TYPES: readonly string[] = [
  SensorEventType.Door,
  SensorEventType.DoorTamper,
  SensorEventType.WaterDetection,
  SensorEventType.WaterCableConnection,
  SensorEventType.Humidity,
  SensorEventType.Temperature,
  SensorEventType.Co2,
  SensorEventType.AmbientNoise,
  SensorEventType.IaqIndex,
  SensorEventType.Pm25,
  SensorEventType.Tvoc,
  SensorEventType.ButtonRelease,
  SensorEventType.RealPower,
  SensorEventType.Current,
  SensorEventType.Voltage,
  SensorEventType.ApparentPower,
  SensorEventType.PowerFactor,
  SensorEventType.Frequency,
];
/**
 * A subset of the list above, so these events also appear among all events of a sensor.
 */
const WATER_EVENT_TYPES: readonly string[] = [
  SensorEventType.WaterDetection,
  SensorEventType.WaterCableConnection,
];

/**
 * Requests events that ended before now; the time is taken on dispatch, so dispatching the same
 * thunk again also covers newer events. `meta` gets a `listId` key only if one was given: with "a"
 * it is `{ sensorSerial, listId: "a" }`, without one just `{ sensorSerial }`.
 */
const getEnvironmentalEvents =
  (
    networkId: string,
    sensorSerial: string,
    includedEventTypes: readonly string[],
    family: RequestFamily,
    perPage?: number,
    listId?: string,
  ): AppThunk<Promise<Success<SensorEvent[]>>> =>
  (dispatch) =>
    dispatch(
      request<SensorEvent[]>(family, 'GET', path`/api/v1/networks/${networkId}/environmental/events`, {
        queryParams: {
          sensorSerial,
          includedEventTypes,
          verbose: true,
          endingBefore: new Date().toISOString(),
          perPage,
        },
        meta: { sensorSerial, ...(listId !== undefined && { listId }) },
      }),
    );

/** With a list id, further pages can be fetched. */
export const getAllEnvironmentalEvents = (networkId: string, sensorSerial: string, listId?: string) =>
  getEnvironmentalEvents(networkId, sensorSerial, ALL_EVENT_TYPES, 'SENSOR_EVENTS', 10, listId);
/**
 * Passes no list id, so `meta` names only the sensor.
 */
export const getRecentWaterRelatedEvents = (networkId: string, sensorSerial: string) =>
  getEnvironmentalEvents(networkId, sensorSerial, WATER_EVENT_TYPES, 'WATER_RELATED_EVENTS', 5);
export const getRecentDoorRelatedEvents = (networkId: string, sensorSerial: string) =>
  getEnvironmentalEvents(networkId, sensorSerial, DOOR_RELATED_EVENT_TYPES, 'DOOR_RELATED_EVENTS', 5);

// Latest readings

type LatestReading = SensorReading & { serial: string };

/**
 * The endpoint takes a list of serials, so the single serial is wrapped in an array and the
 * response is a list too. `meta` repeats metric and serial, which tells the response's handlers
 * what was asked for.
 */
const getLatestStats =
  (
    networkId: string,
    serial: string,
    metric: string,
    family: RequestFamily,
  ): AppThunk<Promise<Success<LatestReading[]>>> =>
  (dispatch) =>
    dispatch(
      request<LatestReading[]>(
        family,
        'GET',
        path`/api/v1/networks/${networkId}/sensors/stats/latestBySensor`,
        { queryParams: { metric, serials: [serial] }, meta: { metric, serial } },
      ),
    );

export const getLatestStatForSensor = (networkId: string, serial: string, metric: string) =>
  getLatestStats(networkId, serial, metric, 'SENSOR_STATS_LATEST');
export const getLatestWaterDetectionStatForSensor = (networkId: string, serial: string) =>
  getLatestStats(networkId, serial, SensorMetrics.waterDetection, 'LATEST_WATER_DETECTION_STAT');

/** Returns an action creator that empties a sensor's charts of this metric. */
export const clearSensorStatForMetricForSerial = (metric: string) => (serial: string) => ({
  type: ActionTypes.CLEAR_SENSOR_STAT_METRIC,
  serial,
  metric,
});
/**
 * The metric is fixed once, when the module loads. Calling this with "Q1" gives an action with
 * serial "Q1" and the temperature metric.
 */
export const clearTemperatureStatForSensor = clearSensorStatForMetricForSerial(SensorMetrics.temperature);
export const clearHumidityStatForSensor = clearSensorStatForMetricForSerial(SensorMetrics.humidity);
export const clearWaterDetectionStatForSensor = clearSensorStatForMetricForSerial(
  SensorMetrics.waterDetection,
);
