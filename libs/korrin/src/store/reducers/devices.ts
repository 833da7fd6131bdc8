/*
 * Keeps the devices by serial, along with smaller slices for clients, node groups, uplinks, warm
 * spares, the selected inventory device and floor plans. Each answer knows a part of a device, so
 * many handlers turn theirs into pairs of serial and fields and hand them to `mergeAll`, directly
 * or through `merge`. The two full lists go through `replaceDevices` instead, which also removes
 * the devices they don't name. Handlers that may receive the same data again pass their result to
 * `resolvedState`, which gives back the held state if nothing differs. WIPE_REDUX returns each
 * slice to its own empty constant.
 */
import { tagsAsArray } from '@korrin/domain/deviceModels';
import { indexObjectsByKey, normalizeObjectByKey } from '@korrin/domain/keyedRecords';
import { hasNATRouter } from '@korrin/domain/ssidHelpers';
import { ActionTypes } from '../actionTypes';
import type { Device, DeviceClient, NodeGroup, Uplink } from '../records';
import { type AnswerAction, createReducer, listIn, type Normalized, resolvedState } from '../reducerHelpers';

/** Devices by serial. */
export type DevicesState = Record<string, Device>;
/** The clients seen by each device, by the serial that was asked for. */
export type DeviceClientsState = Record<string, DeviceClient[] | undefined>;
export type NodeGroupsState = Record<string, NodeGroup | undefined>;
export type UplinkState = Record<string, Uplink[] | undefined>;
export type WarmSpareSettingsState = Record<string, Record<string, unknown> | undefined>;
export interface InventoryState {
  selectedDevice: Record<string, unknown> | null;
}
/** Floor plans by network, then by their own id. */
export type FloorPlansState = Record<string, Record<string, Record<string, unknown>> | undefined>;

type Changes = Partial<Device>;

/**
 * Lays each pair's fields over the device with that serial. A pair without a serial is skipped,
 * and a serial that isn't known yet gets a new record, so callers that must not add devices have
 * to check first.
 */
const mergeAll = (
  state: DevicesState,
  changes: readonly (readonly [serial: string | undefined, changes: Changes])[],
): DevicesState => {
  const next = { ...state };
  for (const [serial, fields] of changes) {
    // Reads from `next`, not `state`, so two pairs for one serial add up. `serial` is written too,
    // so that a new record has it even if the fields lack it. A field that is present as
    // `undefined` overwrites the held value.
    if (serial) next[serial] = { ...next[serial], serial, ...fields };
  }
  // Without a single usable serial the held object is returned, so its readers see no change.
  // Otherwise the result is a new object, even if its values are equal.
  return changes.some(([serial]) => serial) ? next : state;
};

const merge = (state: DevicesState, serial: string | undefined, changes: Changes): DevicesState =>
  mergeAll(state, [[serial, changes]]);

/**
 * The serial comes from the answer, not from the question. Without a response it is `undefined`,
 * and `mergeAll` then leaves the state as it is.
 */
const mergeAnswer = (state: DevicesState, { response }: AnswerAction<Device>): DevicesState =>
  merge(state, response?.serial, response);

/** Removes the devices that aren't in the list, and updates the others. */
const replaceDevices = (
  state: DevicesState,
  { response }: AnswerAction<Normalized<{ nodes?: Record<string, Device> }> | undefined>,
): DevicesState => {
  // There is no response if the user has opened another site meanwhile.
  if (!response) return state;
  const listed = Object.entries(response.entities.nodes ?? {}).map(([serial, answer]) => {
    // Fields that the list doesn't carry, such as `id` from another answer, are kept from the held
    // device. `hasNATRouter` is also worked out from this merged record, since the answer alone
    // may lack a field it needs.
    const merged = { ...state[serial], ...answer };
    // The list lacks fields that were cleared, so they are set to `undefined` here. Even then, the record has an `images` field,
    // by which the device's screen recognises that this list has been loaded.
    const { name, notes, images, tags } = answer;
    // A missing value stays `undefined`, which clears the held tags, while a string becomes an
    // array of words: ' front  door ' gives ['front', 'door'], and an empty string gives an empty
    // array.
    const words = tags === undefined ? undefined : [...tagsAsArray(tags)];
    return [
      serial,
      { ...merged, name, notes, images, tags: words, hasNATRouter: hasNATRouter(merged) },
    ] as const;
  });
  // Built from the listed devices alone, which is how the others disappear.
  return resolvedState<DevicesState>(Object.fromEntries(listed), state);
};

const mergeNodeFields = (
  state: DevicesState,
  { response, meta }: AnswerAction<{ nodes?: Record<string, Changes> } | null, { serial?: string }>,
): DevicesState => {
  const changes = Object.entries(response?.nodes ?? {}).map(([id, fields]) => {
    // The serial that was asked for comes first; the node's own is used if the question named
    // none. A node with neither is skipped by `mergeAll`.
    const serial = meta?.serial ?? fields.serial;
    const isBehindRouter = hasNATRouter({ ...state[serial ?? ''], ...fields });
    return [serial, { ...fields, id, hasNATRouter: isBehindRouter }] as const;
  });
  // `mergeAll` makes a new object for equal values too, so the comparison is needed to keep the
  // reference when an answer repeats itself.
  return resolvedState(mergeAll(state, changes), state);
};

interface SerialMeta {
  serialNumber: string;
}
interface NodeMeta {
  nodeSerial: string;
}

/**
 * Serves both reading and saving. The answer replaces the held radio settings whole and is filed
 * under the serial of the question.
 */
const storeRadioSettings = (
  state: DevicesState,
  { response, meta }: AnswerAction<Record<string, unknown>, SerialMeta>,
): DevicesState => merge(state, meta.serialNumber, { radioSettings: response });

/** Stores whether the local status page was reached. Without a serial, this is for all devices. */
const setReachable = (
  state: DevicesState,
  serial: string | undefined,
  isReachable: (device: Device | undefined) => boolean,
): DevicesState =>
  mergeAll(
    state,
    (serial ? [serial] : Object.keys(state)).map((key) => [key, { lspConnected: isReachable(state[key]) }]),
  );

interface SensorAlertProfile {
  id: string;
  serials?: string[];
}

/**
 * Adds each profile's id to the sensors it names. Ids are only ever added here: a profile that a
 * later answer leaves out stays on the device.
 */
const addAlertProfiles = (
  state: DevicesState,
  { response }: AnswerAction<SensorAlertProfile[] | null>,
): DevicesState => {
  // Collects the ids by serial first, so that each device is merged once with its full list.
  const profileIds = new Map<string, string[]>();
  for (const { id, serials } of listIn(response)) {
    for (const serial of listIn(serials)) {
      // Without this check `mergeAll` would create a record for a serial that isn't among the
      // devices.
      if (state[serial]) {
        // The map comes before the state, so that several profiles in one answer add up: with p
        // and then q naming A, the second round starts from ['p'].
        const held = profileIds.get(serial) ?? state[serial].alertProfileIds ?? [];
        // The set keeps the order and drops an id that is already there.
        profileIds.set(serial, [...new Set([...held, id])]);
      }
    }
  }
  return mergeAll(
    state,
    [...profileIds].map(([serial, alertProfileIds]) => [serial, { alertProfileIds }]),
  );
};

interface DeviceStatusEntry {
  serial: string;
  status?: string;
}

const noDevices: DevicesState = {};
export const devices = createReducer<DevicesState>(noDevices, {
  [ActionTypes.NODES_SUCCESS]: replaceDevices,
  [ActionTypes.ORG_WIDE_DEVICES_SUCCESS]: replaceDevices,
  [ActionTypes.NODES_JSON_SUCCESS]: mergeNodeFields,
  [ActionTypes.FETCH_DEVICE_BY_SERIAL_SUCCESS]: mergeAnswer,
  [ActionTypes.FETCH_SINGLE_DEVICE_DETAILS_SUCCESS]: mergeAnswer,
  [ActionTypes.UPDATE_DEVICE_SUCCESS]: mergeAnswer,
  [ActionTypes.SET_DEVICE]: (state, { device }: { device: Device }) => merge(state, device.serial, device),
  // The stored values are those sent with the request, in `meta`, as the answer is read only to
  // see whether the batch was refused. If it failed, no device changes.
  [ActionTypes.BATCH_UPDATE_DEVICE_SUCCESS]: (
    state,
    {
      response,
      meta,
    }: AnswerAction<{ status?: { failed?: boolean } }, { deviceChanges: Record<string, Changes> }>,
  ) => (response?.status?.failed === true ? state : mergeAll(state, Object.entries(meta.deviceChanges))),
  [ActionTypes.MANAGEMENT_INTERFACE_SUCCESS]: (state, { response, meta }: AnswerAction<Changes, NodeMeta>) =>
    merge(state, meta.nodeSerial, response),
  [ActionTypes.GET_HARDWARE_RADIO_SETTINGS_SUCCESS]: storeRadioSettings,
  [ActionTypes.SET_HARDWARE_RADIO_SETTINGS_SUCCESS]: storeRadioSettings,
  [ActionTypes.DEVICE_LLDP_SUCCESS]: (state, { response, meta }: AnswerAction<Device['lldp'], SerialMeta>) =>
    merge(state, meta.serialNumber, { lldp: response }),
  // `id` is written after the URLs, so it wins over a key of that name among them. An answer with
  // id 3 and a thumbnail gives `{ thumbnail: 'x', id: 3 }`, which replaces the former images.
  [ActionTypes.NODE_IMAGE_UPLOAD_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<{ id: unknown; image_urls?: Record<string, unknown> }, NodeMeta>,
  ) => merge(state, meta.nodeSerial, { images: { ...response.image_urls, id: response.id } }),
  // The key stays, with the value `undefined`, just as `replaceDevices` leaves it for a device
  // without images.
  [ActionTypes.NODE_IMAGE_DELETE_SUCCESS]: (state, { meta }: AnswerAction<unknown, NodeMeta>) =>
    merge(state, meta.nodeSerial, { images: undefined }),
  [ActionTypes.REMOVE_NODE_SUCCESS]: (state, { meta }: AnswerAction<unknown, { serial: string }>) => {
    const { [meta.serial]: _, ...others } = state;
    return others;
  },
  [ActionTypes.LSP_CONNECTION_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<{ config?: { mac?: unknown } } | null, { serial?: string }>,
  ) => {
    const mac = response?.config?.mac;
    // The check of `mac` matters for devices whose own `mac` is unknown: without it, an answer
    // that names nobody would match them, as `undefined` equals `undefined`. If no serial was
    // asked for, each device is compared, and those that don't match are set to false.
    return setReachable(state, meta.serial, (device) => Boolean(mac) && String(mac) === device?.mac);
  },
  [ActionTypes.LSP_CONNECTION_FAILURE]: (state, { meta }: { meta: { serial?: string } }) =>
    setReachable(state, meta.serial, () => false),
  // Merges the status into the device. A serial that isn't known yet gets a record with just these
  // two fields.
  [ActionTypes.ORG_DEVICE_STATUSES_SUCCESS]: (
    state,
    { response }: AnswerAction<DeviceStatusEntry[] | null>,
  ) =>
    mergeAll(
      state,
      listIn(response).map(({ serial, status }) => [serial, { status }]),
    ),
  // The answer's `status` is stored under another name, so that it doesn't overwrite the one from
  // ORG_DEVICE_STATUSES_SUCCESS.
  [ActionTypes.FETCH_ONBOARDING_STATUS_SUCCESS]: (
    state,
    { response }: AnswerAction<DeviceStatusEntry[] | null>,
  ) =>
    mergeAll(
      state,
      listIn(response).map(({ serial, status }) => [serial, { wirelessOnboardingStatus: status }]),
    ),
  // A claimed device's record replaces the held one whole, so nothing remains from before the
  // claim. An answer without `new_nodes` adds nothing.
  [ActionTypes.ONBAORDING_BATCH_CLAIM_SUCCESS]: (
    state,
    { response }: AnswerAction<{ new_nodes?: Record<string, Device> }>,
  ) => ({ ...state, ...response.new_nodes }),
  [ActionTypes.SENSOR_ALERT_PROFILES_SUCCESS]: addAlertProfiles,
  [ActionTypes.WIPE_REDUX]: () => noDevices,
});

const noDeviceClients: DeviceClientsState = {};
export const deviceClients = createReducer<DeviceClientsState>(noDeviceClients, {
  [ActionTypes.DEVICE_CLIENTS_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<DeviceClient[], { id: string }>,
  ) => ({ ...state, [meta.id]: listIn(response) }),
  [ActionTypes.WIPE_REDUX]: () => noDeviceClients,
});

const noNodeGroups: NodeGroupsState = {};
export const nodeGroups = createReducer<NodeGroupsState>(noNodeGroups, {
  // A single group is filed under the id that was asked for, while a list uses each group's own
  // `id`.
  [ActionTypes.NODE_GROUP_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<NodeGroup, { nodeGroupId: string }>,
  ) => ({ ...state, [meta.nodeGroupId]: response }),
  // Adds to the held groups and updates them; a group that is missing from the list stays.
  [ActionTypes.GET_NODE_GROUPS_SUCCESS]: (state, { response }: AnswerAction<NodeGroup[]>) => ({
    ...state,
    ...normalizeObjectByKey(listIn(response), 'id'),
  }),
  [ActionTypes.WIPE_REDUX]: () => noNodeGroups,
});

const noUplinks: UplinkState = {};
export const uplink = createReducer<UplinkState>(noUplinks, {
  // Reads the first entry of the answer only. An empty answer stores `undefined`, which replaces
  // the uplinks held for that serial.
  [ActionTypes.DEVICE_UPLINK_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<{ uplinks?: Uplink[] }[] | null, SerialMeta>,
  ) => ({ ...state, [meta.serialNumber]: listIn(response)[0]?.uplinks }),
  [ActionTypes.WIPE_REDUX]: () => noUplinks,
});

const noWarmSpares: WarmSpareSettingsState = {};
export const warmSpareSettings = createReducer<WarmSpareSettingsState>(noWarmSpares, {
  [ActionTypes.NETWORK_WARM_SPARE_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<Record<string, unknown>, { networkId: string }>,
  ) => ({ ...state, [meta.networkId]: response }),
  [ActionTypes.WIPE_REDUX]: () => noWarmSpares,
});

const noInventory: InventoryState = { selectedDevice: null };
/**
 * Holds one device at a time: each answer replaces the one before.
 */
export const inventory = createReducer<InventoryState>(noInventory, {
  [ActionTypes.GET_INVENTORY_DEVICE_SUCCESS]: (
    state,
    { response }: AnswerAction<Record<string, unknown>>,
  ) => ({ ...state, selectedDevice: response }),
  [ActionTypes.WIPE_REDUX]: () => noInventory,
});

const noFloorPlans: FloorPlansState = {};
export const floorPlans = createReducer<FloorPlansState>(noFloorPlans, {
  // The plans of the network are replaced as a whole, so a plan that is no longer in the answer
  // goes, while other networks keep theirs.
  [ActionTypes.FLOORPLANS_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<Record<string, unknown>[], { networkId?: string }>,
  ) =>
    meta?.networkId
      ? { ...state, [meta.networkId]: indexObjectsByKey(listIn(response), 'floorPlanId') }
      : state,
  [ActionTypes.WIPE_REDUX]: () => noFloorPlans,
});
