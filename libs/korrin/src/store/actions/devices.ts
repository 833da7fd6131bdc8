/*
 * Reads, changes, claims and removes network devices through the cloud, and checks whether the
 * phone can reach a device locally. Functions that need nothing from the store return a request
 * action directly, while the others are thunks that first read the current network, the
 * organization or a device from the state. Two families of address are in use: paths under /api/v1
 * name a device by its serial, and the console's paths name it by the console's own id.
 * `fetchDeviceById` bridges the two by asking the console for the serial first. The field lists at
 * the top decide what the console reports about each device.
 */
import { Schemas } from '@korrin/api/entities';
import { ContentType } from '@korrin/api/headers';
import { isSessionEnd } from '@korrin/domain/failures';
import { createWan1Body, type StaticIpForm } from '@korrin/domain/ipv4';
import { getProductType } from '@korrin/domain/modelLists';
import { ProductType, URLPrepends } from '@korrin/domain/networks';
import { WEEK } from '@korrin/domain/timespans';
import { I18n } from '@korrin/i18n/translator';
import { notify } from '@korrin/platform/crashReports';
import { filePart } from '@korrin/platform/uploads';
import { requestTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { Device, DeviceClient, DeviceUsage } from '../records';
import type { Normalized } from '../reducerHelpers';
import { deviceByIdSelector } from '../selectors/devices';
import {
  encryptedNetworkIdSelector,
  getCurrentOrgEid,
  getNetworkNodeGroupEids,
} from '../selectors/organizations';
import { currentNetworkState, getCurrentOrganization } from '../selectors/root';
import { path, readList, request, requestWithToken, type Success } from './cloudRequest';
import { setDevice } from './localState';
import { batch, batchBody } from './networks';
import { getInventoryDevice, type InventoryDevice } from './ports';

/**
 * The names are sent as they stand in the `f` parameter of `fetchNodesJSON`; a trailing `#` is
 * part of the name.
 */
const statusFields = [
  'alerts',
  'config_fetch_at#',
  'config_new_at#',
  'config_status',
  'has_firmware_eco',
  'has_tagged_firmware_eco',
  'ip',
];
/**
 * `fetchIsGateway` asks for the first of these on its own, so renaming it here means changing it
 * there too.
 */
const wirelessFields = ['is_gateway', 'channels'];
const sensorFields = [
  'supports_humidity',
  'supports_temperature',
  'supports_water_detection',
  'supports_button_release',
  'supports_door',
  'has_probe',
  'supports_co2',
  'supports_tvoc',
  'supports_pm25',
  'supports_ambient_noise',
  'supports_iaq_index',
  'supports_power',
];

/** The requested fields of each device. The keys are the console's ids of the devices. */
export interface NodesAnswer {
  /**
   * `serial` is optional because an answer holds just the fields that were asked for, and
   * `fetchIsGateway` doesn't ask for it.
   */
  nodes: Record<string, { serial?: string; [field: string]: unknown }>;
}

/**
 * Undefined is allowed on purpose: a missing serial is reported at run time by `reportMissing`
 * instead of being refused by the compiler.
 */
type Serial = string | undefined;

/**
 * Only reports and never throws, so the calling function still goes on to build its request.
 * `creator` tells the crash report which function was called without a serial.
 */
const reportMissing = (serial: Serial, creator: string): void => {
  if (serial === undefined) notify(`undefined serial for ${creator}`);
};

// Reading a device

export const fetchDeviceBySerial = (serial: Serial, tempShardId?: string) => {
  // The check runs when the action is created, not when it is dispatched.
  reportMissing(serial, 'fetchDeviceBySerial');
  return request<Device>('FETCH_DEVICE_BY_SERIAL', 'GET', path`/api/v1/devices/${serial}`, { tempShardId });
};

/**
 * Sends the same GET as `fetchDeviceBySerial`, but under its own action family, so that the store
 * can tell the two apart. It has no shard option.
 */
export const fetchSingleDeviceDetails = (serial: Serial) => {
  reportMissing(serial, 'fetchSingleDeviceDetails');
  return request<Device>('FETCH_SINGLE_DEVICE_DETAILS', 'GET', path`/api/v1/devices/${serial}`);
};

/**
 * Unwraps the device for callers that don't want the whole success action. An undefined serial is
 * reported twice, once under this name at creation and once by `fetchDeviceBySerial` at dispatch.
 */
export const fetchByDeviceSerialString = (serial: Serial): AppThunk<Promise<Device>> => {
  reportMissing(serial, 'fetchByDeviceSerialString');
  return async (dispatch) => (await dispatch(fetchDeviceBySerial(serial))).response;
};

/**
 * `serial` isn't sent to the server. It only travels in `meta`, next to the answer, whose keys are
 * the console's ids. When `ids` is undefined, the parameter is left out of the query altogether.
 */
export const fetchNodesJSON = (
  eid: string,
  fields: readonly string[],
  serial?: string,
  ids?: string | readonly string[],
  tempShardId?: string,
) =>
  request<NodesAnswer>('NODES_JSON', 'GET', path`/n/${eid}/manage/nodes/json`, {
    queryParams: { f: [...fields], ...(ids !== undefined && { ids }) },
    meta: { serial },
    tempShardId,
  });

/** Requests the fields from all node groups of the current network at once, except the one for Orvanta. */
const fetchFromNodeGroups =
  (fields: readonly string[]): AppThunk<Promise<Success<NodesAnswer>[]>> =>
  (dispatch, getState) => {
    // Without node groups the list is empty, so no request is sent and the result is an empty
    // array.
    const eids = getNetworkNodeGroupEids(getState(), true) ?? [];
    // The answers come in the order of the ids. One failed request rejects the whole result,
    // although the other requests still run to their end.
    return Promise.all(eids.map((eid) => dispatch(fetchNodesJSON(eid, fields))));
  };

/**
 * Device types aren't looked up here, so the fields of all types are requested together: 7 for the
 * status, the serial, 12 for sensors and 2 for wireless make 22 names per node group.
 */
export const getDeviceStatuses = () =>
  fetchFromNodeGroups([...statusFields, 'serial', ...sensorFields, ...wirelessFields]);
/**
 * The ids are the keys of the answer, and `serial` pairs each of them with its device. The sensor
 * abilities come along in the same request.
 */
export const getDeviceIds = () => fetchFromNodeGroups([...sensorFields, 'serial']);
export const fetchIsGateway = () => fetchFromNodeGroups(['is_gateway']);

/**
 * `belongsTo` ties the answer to the network that was asked about, not to the one that is current
 * when the answer arrives. `countDevices` has to handle the case that the user has left it.
 */
export const loadNodes =
  (networkId: string | undefined): AppThunk<Promise<Success<Normalized>>> =>
  (dispatch) =>
    dispatch(
      request<Normalized>('NODES', 'GET', path`/api/v1/networks/${networkId}/devices`, {
        callback: readList,
        schema: Schemas.NODE_ARRAY,
        meta: { networkId },
        belongsTo: { network: networkId },
      }),
    );

/** Asks the cloud how many devices a network has. The store's list may be outdated or missing. */
export const countDevices =
  (networkId: string): AppThunk<Promise<number>> =>
  async (dispatch) => {
    const { response } = await dispatch(loadNodes(networkId));
    // There is no response if the user has switched to another network meanwhile.
    if (!Array.isArray(response?.result)) throw new Error(I18n.t('NETWORK_ERROR'));
    // A network without devices has an empty list and gives 0, which is different from the error
    // above.
    return response.result.length;
  };

export const loadNodesAndStatuses =
  (networkId: string | undefined): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      // The statuses are fetched for the node groups of the current network in the store, whatever
      // `networkId` says. Callers must therefore make the network current before they dispatch
      // this.
      await Promise.all([dispatch(loadNodes(networkId)), dispatch(getDeviceStatuses())]);
    } catch (failure) {
      // The end of a session is passed on unchanged so that callers can still recognise it. Any
      // other failure becomes one translated text.
      return Promise.reject(isSessionEnd(failure) ? failure : I18n.t('NETWORK_ERROR'));
    }
  };

/**
 * Types that are missing here have no fields beyond the status fields.
 */
const fieldsByType: Partial<Record<ProductType, readonly string[]>> = {
  [ProductType.wireless]: wirelessFields,
  [ProductType.sensor]: sensorFields,
};

export const fetchSingleDeviceStatus =
  (nodeGroupEid: string, nodeId: string): AppThunk<Promise<Success<NodesAnswer>>> =>
  (dispatch, getState) => {
    // The caller knows only the console's id, so the model and serial are taken from the store's
    // copy of the device.
    const { model, serial } = deviceByIdSelector(getState(), { id: nodeId });
    const productType = getProductType(model);
    // An unknown product type, or one without an entry, adds nothing. A switch is thus asked for
    // the 7 status fields, a wireless device for 9 and a sensor for 19.
    const ownFields = (productType && fieldsByType[productType]) ?? [];
    return dispatch(fetchNodesJSON(nodeGroupEid, [...statusFields, ...ownFields], serial, nodeId));
  };

/** Finds a device by the console's id, on the current shard unless another one is named. */
export const fetchDeviceById =
  (nodeId: string, nodeGroupEid: string, tempShardId?: string): AppThunk<Promise<Success<Device>>> =>
  async (dispatch) => {
    // Only the serial is needed from this first answer. Both requests get the same `tempShardId`,
    // because the device has to be read on the shard where it was found.
    const { response } = await dispatch(
      fetchNodesJSON(nodeGroupEid, ['serial'], undefined, nodeId, tempShardId),
    );
    const { serial } = response.nodes[nodeId];
    // `fetchDeviceBySerial` would report a missing serial too, but this report names the function
    // in which it got lost.
    reportMissing(serial, 'fetchDeviceById');
    return dispatch(fetchDeviceBySerial(serial, tempShardId));
  };

/**
 * The address names only the device, so the id of the current network, read at dispatch, goes
 * along in `meta`.
 */
export const getDHCPSubnets =
  (serial: string): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(
      request('GET_DHCP_SUBNET', 'GET', path`/api/v1/devices/${serial}/appliance/dhcp/subnets`, {
        meta: { networkId: currentNetworkState(getState()) },
      }),
    );

/**
 * In seconds, the unit in which the clients' endpoint gets its `timespan`.
 */
const TWO_MINUTES = 120;

export const getDeviceClients = (serial: string, timespan = TWO_MINUTES) =>
  request<DeviceClient[]>('DEVICE_CLIENTS', 'GET', path`/api/v1/devices/${serial}/clients`, {
    queryParams: { timespan },
    meta: { id: serial },
  });

export const getDeviceLLDPData = (serial: string) =>
  request<Device['lldp']>('DEVICE_LLDP', 'GET', path`/api/v1/devices/${serial}/lldpCdp`, {
    meta: { serialNumber: serial },
  });

/**
 * The console's address and query need `networkEid` and `id`, but the result is filed under the
 * serial.
 */
export const getDeviceUsage = (
  { serial, id, networkEid }: Pick<Device, 'serial' | 'id' | 'networkEid'>,
  timespan: number = WEEK.value,
) =>
  request('DEVICE_USAGE', 'GET', path`/n/${networkEid}/manage/nodes/show3_graph_data`, {
    queryParams: { for_new_node_details: true, id, timespan },
    schema: Schemas.DEVICE_USAGE,
    // The timespan itself becomes the key, so usages of different periods don't share a field.
    // With a timespan of 86400, the result is an object with the serial as `id` and the usage
    // under `86400`.
    callback: (usage: DeviceUsage) => ({ id: serial, [timespan]: usage }),
  });

// Changing devices

export const updateDevice =
  (serial: string, fields: Partial<Device>): AppThunk<Promise<ReturnType<typeof setDevice>>> =>
  async (dispatch) => {
    // The store is changed only after the cloud has accepted the change. If the request fails, the
    // old values stay.
    const { response } = await dispatch(
      requestWithToken<Device>('UPDATE_DEVICE', 'PUT', path`/api/v1/devices/${serial}`, { body: fields }),
    );
    // The response is spread last, so the cloud's values win over the ones that were sent. If name
    // A and note B are sent and only name C comes back, the store gets name C and note B.
    return dispatch(setDevice({ ...fields, ...response }));
  };

/** `deviceChanges` contains the fields to change, by the serial of the device. */
export const updateMultipleDevices =
  (deviceChanges: Record<string, Partial<Device>>): AppThunk<Promise<Success | undefined>> =>
  async (dispatch) => {
    // Each device becomes one action of the batch. These resources start at `/devices`, without
    // the `/api/v1` that single requests have.
    const actions = Object.entries(deviceChanges).map(([serial, body]) => ({
      resource: path`/devices/${serial}`,
      operation: 'update' as const,
      body,
    }));
    // With nothing to change no request is sent, and callers get undefined instead of a success
    // action.
    if (actions.length === 0) return undefined;
    return dispatch(
      batch({
        types: requestTypes('BATCH_UPDATE_DEVICE'),
        config: { method: 'POST', body: batchBody(actions, true) },
        meta: { deviceChanges },
      }),
    );
  };

/**
 * Shared by the reading and the writing request, so that both use the same address.
 */
const radioSettings = (serial: string) => path`/api/v1/devices/${serial}/wireless/radio/settings`;

export const getRadioSettings = (serial: string) =>
  requestWithToken<Record<string, unknown>>('GET_HARDWARE_RADIO_SETTINGS', 'GET', radioSettings(serial), {
    meta: { serialNumber: serial },
  });

/**
 * `settings` is sent as it is, without any check here. The serial goes into `meta` just as in
 * `getRadioSettings`.
 */
export const setRadioSettings = (serial: string, settings: object) =>
  requestWithToken<Record<string, unknown>>('SET_HARDWARE_RADIO_SETTINGS', 'PUT', radioSettings(serial), {
    body: settings,
    meta: { serialNumber: serial },
  });

const managementInterface = (serial: string) => path`/api/v1/devices/${serial}/managementInterface`;

export const getManagementInterface = (serial: string) =>
  request<Record<string, unknown>>('MANAGEMENT_INTERFACE', 'GET', managementInterface(serial), {
    meta: { nodeSerial: serial },
  });

/**
 * Only the `wan1` part is sent, and `createWan1Body` turns the form's values into the shape for
 * it.
 */
export const updateManagementInterface = (serial: string, form: StaticIpForm) =>
  requestWithToken('UPDATE_MANAGEMENT_INTERFACE', 'PUT', managementInterface(serial), {
    body: { wan1: createWan1Body(form) },
  });

// Claiming and removing

export const removeDevice =
  (serial: string, ownNetworkId?: string): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken(
        'REMOVE_NODE',
        'POST',
        path`/api/v1/networks/${ownNetworkId ?? currentNetworkState(getState())}/devices/remove`,
        { body: { serial }, meta: { serial } },
      ),
    );

/**
 * Takes the console's id of the device, whereas `claimDevice` takes a serial. It concerns the
 * organization's inventory; `removeDevice` takes a device out of a network.
 */
export const unclaimDevice =
  (nodeId: string | undefined): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken(
        'INVENTORY_REMOVE',
        'POST',
        path`/o/${getCurrentOrgEid(getState())}/manage/organization/unclaim_devices`,
        { body: { items: [nodeId] } },
      ),
    );

export const claimDevice = (organizationId: string, serial: string) =>
  requestWithToken('INVENTORY_CLAIM', 'POST', path`/api/v1/organizations/${organizationId}/claim`, {
    body: { serials: [serial] },
  });

/**
 * The order matters: the claim must be finished before the inventory is asked about the device. A
 * failed claim rejects, and the lookup is then not made.
 */
export const claimAndFetchDevice =
  (serial: string): AppThunk<Promise<InventoryDevice>> =>
  async (dispatch, getState) => {
    const organizationId = getCurrentOrganization(getState());
    // Without a current organization the claim is skipped and reported, but the lookup below still
    // runs.
    if (organizationId) await dispatch(claimDevice(organizationId, serial));
    else notify('organizationId not defined for claimAndFetchDevice');
    return (await dispatch(getInventoryDevice(serial))).response;
  };

export const addNodes =
  (nodes: readonly object[]): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken(
        'ADD_NODES',
        'POST',
        path`/n/${encryptedNetworkIdSelector(getState())}/manage/node_group/add_nodes`,
        { body: { nodes } },
      ),
    );

// The mounting photo

const createPhotoForm = async (nodeId: string, uri: string): Promise<FormData> => {
  const form = new FormData();
  // The file name is derived from the id, so node 12 gives `12-mounting-photo.jpg`. The type is
  // given as JPEG whatever the uri ends in.
  const file = await filePart(uri, `${nodeId}-mounting-photo.jpg`, 'image/jpeg');
  form.append('image', file);
  return form;
};

export const updateDevicePhoto = (
  serial: string,
  nodeId: string,
  uri: string,
): AppThunk<Promise<Success>> => {
  // The form is prepared as soon as the action is created, and the thunk then waits for it. A
  // failure to read the photo therefore rejects the dispatched thunk, before any upload starts.
  const form = createPhotoForm(nodeId, uri);
  return async (dispatch) =>
    dispatch(
      requestWithToken('NODE_IMAGE_UPLOAD', 'POST', path`/nodes/${nodeId}/node_images`, {
        body: await form,
        headers: { Accept: 'application/json', 'Content-Type': ContentType.multipart },
        noHeaderFill: true,
        meta: { nodeSerial: serial },
      }),
    );
};

/**
 * The address needs only the image's own id. The serial in `meta` tells which device the image
 * belonged to.
 */
export const deleteDevicePhoto = (serial: string, imageId: string) =>
  requestWithToken('NODE_IMAGE_DELETE', 'DELETE', path`/node_images/${imageId}`, {
    meta: { nodeSerial: serial },
  });

// The page that a device serves on its own network

const statusPages: Partial<Record<string, URLPrepends>> = {
  [ProductType.appliance]: URLPrepends.lspWired,
  [ProductType.switch]: URLPrepends.lspSwitch,
  [ProductType.wireless]: URLPrepends.lspWireless,
};

/** Stores whether the phone can reach the given device on the local network, or which one if none is given. Never rejects. */
export const checkLSPConnection =
  (serial?: string, productType?: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // A type with a page of its own uses that page. Without such a type, a missing serial means
    // that any device will do, while a given serial leaves `prepend` undefined: a sensor with a
    // serial is not checked at all.
    const prepend = statusPages[productType ?? ''] ?? (serial ? undefined : URLPrepends.lspAny);
    if (!prepend) return;
    try {
      await dispatch(request('LSP_CONNECTION', 'GET', '/index.json', { prepend, meta: { serial } }));
    } catch {
      // The failed request has already updated the store.
    }
  };
