import { workFor } from '@korrin/api/belonging';
import { Schemas } from '@korrin/api/entities';
import { ContentType } from '@korrin/api/headers';
import { config } from '@korrin/domain/buildConfig';
import { SECONDS_IN_A_DAY, SECONDS_IN_A_WEEK, SECONDS_IN_AN_HOUR } from '@korrin/domain/constants';
import { calculateTimespan } from '@korrin/domain/dates';
import { ProductType } from '@korrin/domain/networks';
import { WirelessHealthPath } from '@korrin/domain/wirelessHealth';
import { ActionTypes } from '../actionTypes';
import type { AppThunk, CallAction } from '../hooks';
import type { ManagedDevice, NetworkEvent } from '../records';
import type { PresenceBucket } from '../reducers/health';
import {
  getCurrentOrgEid,
  getNetworkHasOV,
  getNetworkNodeGroupIds,
  getNetworkProductTypes,
  getWirelessNodeGroupEid,
} from '../selectors/organizations';
import { timespanState } from '../selectors/preferences';
import {
  currentNetworkClientTrackingMethod,
  currentNetworkState,
  getCurrentOrganization,
} from '../selectors/root';
import { ClientTrackingMethod } from '../sessionSlices';
import { path, request, requestWithToken, type Success } from './cloudRequest';
import { getNetworkClientTrackingMethod } from './networks';

// Wireless statistics

/** Whether to request the statistics of each client, of each device, or of the whole network. */
export const WirelessHealthRequestType = { clients: 'clients', nodes: 'nodes', summary: 'summary' } as const;
export type WirelessHealthRequestType =
  (typeof WirelessHealthRequestType)[keyof typeof WirelessHealthRequestType];

export const WirelessHealthRequestPath = { clients: 'clients', devices: 'devices' } as const;

export interface WirelessHealthOptions {
  networkId: string;
  t0?: number;
  t1?: number;
  timespan?: number;
  type?: WirelessHealthRequestType;
}

/** The cloud keeps these statistics for a week. */
const sanitizeTimespan = (timespan: number): number => Math.min(timespan, SECONDS_IN_A_WEEK);

const VIEWS = {
  clients: { segment: `${WirelessHealthRequestPath.clients}/`, schema: Schemas.CLIENTS_MAC_ARRAY },
  nodes: { segment: `${WirelessHealthRequestPath.devices}/`, schema: Schemas.NODE_ARRAY },
  summary: { segment: '', schema: undefined },
} as const;

const getWirelessHealthStats = (
  statistic: WirelessHealthPath,
  family: 'CONNECTION_STATS' | 'LATENCY_STATS' | 'FAILED_CONNECTIONS',
  { networkId, t0, t1, timespan, type = WirelessHealthRequestType.summary }: WirelessHealthOptions,
): CallAction => {
  const { segment, schema } = VIEWS[statistic === WirelessHealthPath.failedConnections ? 'summary' : type];
  return request(family, 'GET', `${path`/api/v1/networks/${networkId}/wireless/`}${segment}${statistic}`, {
    queryParams: timespan ? { timespan: sanitizeTimespan(timespan) } : { t0, t1 },
    schema,
    belongsTo: 'period',
    meta: { networkId },
  });
};

export const getConnectionStats = (options: WirelessHealthOptions) =>
  getWirelessHealthStats(WirelessHealthPath.connectionStats, 'CONNECTION_STATS', options);
export const getLatencyStats = (options: WirelessHealthOptions) =>
  getWirelessHealthStats(WirelessHealthPath.latencyStats, 'LATENCY_STATS', options);
export const getFailedConnections = (options: WirelessHealthOptions) =>
  getWirelessHealthStats(WirelessHealthPath.failedConnections, 'FAILED_CONNECTIONS', options);

// Uptime of the network

export const getNetworkHealth = (): AppThunk<Promise<Success>> => (dispatch, getState) => {
  const state = getState();
  const { t0, t1 } = calculateTimespan(timespanState(state));
  return dispatch(
    requestWithToken(
      'NETWORK_HEALTH',
      'POST',
      path`/o/${getCurrentOrgEid(state)}/manage/organization/network_health_time_series_bar`,
      {
        body: { ids: getNetworkNodeGroupIds(state), t0, t1 },
        schema: Schemas.NETWORK_HEALTH_ARRAY,
        belongsTo: 'period',
        meta: { t0, t1 },
      },
    ),
  );
};

// Presence

/** Fetches the number of visitors per hour, or per day if the period is a week or longer. */
export const getPresenceData =
  (
    from: number,
    to: number,
    timespan?: number,
  ): AppThunk<Promise<Success<[number, PresenceBucket][]> | undefined>> =>
  async (dispatch, getState) => {
    const state = getState();
    const networkId = getWirelessNodeGroupEid(state);
    // Only access points detect visitors. A network without any has no presence data.
    if (config.useEphemeral || !networkId) return undefined;
    const t0 = Math.round(from);
    const t1 = Math.round(to);
    const dt = t1 - t0 < SECONDS_IN_A_WEEK ? SECONDS_IN_AN_HOUR : SECONDS_IN_A_DAY;
    return dispatch(
      requestWithToken<[number, PresenceBucket][]>(
        'PRESENCE_DATA',
        'GET',
        path`/nmr/o/${getCurrentOrganization(state)}/manage/reports/presence`,
        {
          queryParams: { t0, t1, dt, networkId },
          noHeaderFill: true,
          meta: { t0, t1, networkId, timespan },
        },
      ),
    );
  };

// Events

export interface NetworkEventsParams {
  networkId: string;
  clientMac?: string;
  clientIp?: string;
  [field: string]: unknown;
}

export const getNetworkEvents =
  (
    params: NetworkEventsParams,
    connectivity = false,
  ): AppThunk<Promise<Success<{ events: NetworkEvent[] } | undefined>>> =>
  async (dispatch, getState) => {
    const { networkId } = params;
    const work = workFor({ network: networkId });
    if (getNetworkProductTypes(getState())?.includes(ProductType.appliance)) {
      try {
        await dispatch(getNetworkClientTrackingMethod(networkId));
      } catch {
        return Promise.reject('Failed to fetch the network client tracking method');
      }
    }
    // In a network that tells its clients apart by IP address, the cloud refuses `clientMac`, and in all others `clientIp`.
    const method = currentNetworkClientTrackingMethod(getState());
    const { clientMac, clientIp, ...others } = params;
    return dispatch(
      request<{ events: NetworkEvent[] } | undefined>(
        connectivity ? 'CONNECTIVITY_DATA' : 'EVENT_DATA',
        'GET',
        path`/api/v1/networks/${networkId}/events`,
        {
          queryParams: {
            ...others,
            ...(method !== ClientTrackingMethod.ip && { clientMac }),
            ...((!method || method === ClientTrackingMethod.ip) && { clientIp }),
          },
          belongsTo: work,
        },
      ),
    );
  };

export const deleteConnectivityEvents = (mac: string) => ({
  type: ActionTypes.DELETE_CONNECTIVITY_EVENTS,
  payload: { mac },
});

// Managed phones and computers

const DEVICE_FIELDS = [
  'ip',
  'batteryEstCharge',
  'ownerUsername',
  'ownerEmail',
  'lastUser',
  'location',
  'imei',
  'lastConnected',
  'phoneNumber',
  'publicIp',
  'bestLat',
  'bestLon',
];

export const getOVDevices =
  (): AppThunk<Promise<Success<ManagedDevice[] | undefined> | undefined>> => async (dispatch, getState) => {
    const state = getState();
    if (!getNetworkHasOV(state)) {
      dispatch({ type: ActionTypes.CLEAR_OV_DEVICES });
      return undefined;
    }
    return dispatch(
      request<ManagedDevice[] | undefined>(
        'OV_DEVICE_LIST_JSON',
        'GET',
        path`/api/v1/networks/${currentNetworkState(state)}/ov/devices`,
        {
          queryParams: { fields: DEVICE_FIELDS },
          headers: { 'Content-Type': ContentType.json },
          belongsTo: 'network',
        },
      ),
    );
  };

type RenamedDevice = Pick<ManagedDevice, 'id' | 'name'>;

export const setOVClientInfo = (client: RenamedDevice) => ({ type: ActionTypes.SET_OV_CLIENT_INFO, client });

const putToManagedDevices =
  (
    family: 'UPDATE_OV_CLIENT' | 'OV_CHECK_IN' | 'OV_LOCK' | 'OV_WIPE',
    command: string,
    body: object,
  ): AppThunk<Promise<Success>> =>
  (dispatch, getState) => {
    const network = path`/api/v1/networks/${currentNetworkState(getState())}`;
    return dispatch(requestWithToken(family, 'PUT', `${network}/ov/${command}`, { body }));
  };

export const updateOVClient =
  (client: RenamedDevice): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { id, name } = client;
    await dispatch(putToManagedDevices('UPDATE_OV_CLIENT', 'devices/fields', { id, deviceFields: { name } }));
    dispatch(setOVClientInfo(client));
  };

export const checkin = (ids: readonly string[]) =>
  putToManagedDevices('OV_CHECK_IN', 'devices/checkin', { ids });
export const lock = (ids: readonly string[], pin?: string) =>
  putToManagedDevices('OV_LOCK', 'devices/lock', { ids, ...(pin && { pin }) });
/** Erases one device; the cloud takes no list here. */
export const wipe = (id: string) => putToManagedDevices('OV_WIPE', 'device/wipe', { id });
