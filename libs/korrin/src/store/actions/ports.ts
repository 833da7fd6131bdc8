/*
 * Builds the requests for switch and gateway ports, live tools on a device, node groups, unused
 * inventory and floor plans. Some functions take all they need as arguments. Others are thunks
 * that read the current network, organisation, switch node group or timespan from the store when
 * they are dispatched, so that choice must already be made by then. Changes to switch ports enter
 * through one function, which converts the settings and then picks a single or a batch request.
 * Where an action needs to be tied to a device, list or network, the id travels in `meta`.
 */
import { Schemas } from '@korrin/api/entities';
import { DEFAULT_PAGE_SIZE } from '@korrin/domain/constants';
import { calculateTimespan } from '@korrin/domain/dates';
import type { PrivateSwitchPort } from '@korrin/domain/portHelpers';
import { convertToPublicAPIPort, type PublicSwitchPortFields } from '@korrin/domain/portHelpers';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { ActionTypes, requestTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { AppliancePort, NodeGroup } from '../records';
import { getSwitchNodeGroupEid } from '../selectors/organizations';
import { timespanState } from '../selectors/preferences';
import { currentNetworkState, getCurrentOrganization } from '../selectors/root';
import { path, request, requestWithToken, type Success } from './cloudRequest';
import { batch, batchBody } from './networks';

// Switch ports

/** Stores the ports of a switch under `id`, which is the switch's serial. */
export const getSwitchPortsJson =
  (nodeId: string | undefined, id: string): AppThunk<Promise<Success<Record<string, PrivateSwitchPort>>>> =>
  (dispatch, getState) => {
    // One snapshot supplies both the node group and the timespan.
    const state = getState();
    return dispatch(
      request<Record<string, PrivateSwitchPort>>(
        'SWITCH_PORTS_JSON',
        'GET',
        path`/n/${getSwitchNodeGroupEid(state)}/manage/nodes/ports_json`,
        {
          queryParams: { node_id: nodeId, ...calculateTimespan(timespanState(state)), aggregates: false },
          jsonPResponse: !__TAVRIN_LUMO__,
          meta: { id },
        },
      ),
    );
  };

export const getSwitchPorts = ({ serial }: { serial: string }) =>
  request('SWITCH_PORTS', 'GET', path`/api/v1/devices/${serial}/switchPorts`, {
    schema: Schemas.SWITCH_PORTS,
    // The answer is a bare list of ports, so the serial is added here to tell which switch they
    // belong to.
    callback: (ports: object[]) => ({ ports, id: serial }),
  });

/** The console names a port by an id that ends in its number. */
const numberIn = (portId: unknown): string | undefined =>
  typeof portId === 'string' ? portId.split('_')[1] || undefined : undefined;

/**
 * Accepts both forms of port id: `abc_7` becomes `7` in the URL, while a plain `7` has no
 * underscore and is used as it stands. `meta` keeps the id exactly as the caller gave it.
 */
const updateSingleSwitchPort = (serial: string, portId: string, settings: PublicSwitchPortFields) =>
  requestWithToken<PublicSwitchPortFields>(
    'UPDATE_SWITCH_PORT',
    'PUT',
    path`/api/v1/devices/${serial}/switch/ports/${numberIn(portId) ?? portId}`,
    { body: settings, meta: { serialNumber: serial, portId } },
  );

const updateMultipleSwitchPorts =
  (
    serial: string,
    portIds: readonly string[],
    body: PublicSwitchPortFields,
  ): AppThunk<Promise<Success | undefined>> =>
  async (dispatch) => {
    // Ids without an underscore yield no number and are left out, unlike in the single update. For
    // `['abc_3', 'abc_4']` this gives two actions, for ports 3 and 4, which share the same body.
    const actions = portIds
      .map(numberIn)
      .filter((number) => number !== undefined)
      .map((number) => ({
        resource: path`/devices/${serial}/switch/ports/${number}`,
        operation: 'update' as const,
        body,
      }));
    // With no usable id there is nothing to send, so the promise resolves to `undefined` without a
    // request.
    if (actions.length === 0) return undefined;
    return dispatch(
      batch({
        types: requestTypes('BATCH_UPDATE_SWITCH_PORT'),
        config: { method: 'POST', body: batchBody(actions, false) },
        meta: { serialNumber: serial, portIds },
      }),
    );
  };

/** Gives one port, or several, the same settings. */
export const updateSwitchPorts =
  (
    serial: string,
    portIds: string | readonly string[] | undefined,
    settings: PrivateSwitchPort,
  ): AppThunk<Promise<Success | undefined>> =>
  async (dispatch) => {
    const publicSettings = convertToPublicAPIPort(settings);
    // A lone id, a list and `undefined` all become a list, so the choice below depends on its
    // length alone.
    const ids = typeof portIds === 'string' ? [portIds] : (portIds ?? []);
    // The batch is used from two ids upwards. A list of one, such as `['abc_3']`, goes through the
    // single update, just like the string `'abc_3'`.
    if (ids.length > 1) return dispatch(updateMultipleSwitchPorts(serial, ids, publicSettings));
    return ids[0] ? dispatch(updateSingleSwitchPort(serial, ids[0], publicSettings)) : undefined;
  };

// Ports of the security gateway

export const getAppliancePorts =
  (serial: string): AppThunk<Promise<Success<AppliancePort[]>>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken(
        'GET_APPLIANCE_PORTS',
        'GET',
        path`/api/v1/networks/${currentNetworkState(getState())}/appliance/ports`,
        { meta: { serial } },
      ),
    );

/**
 * The URL names the current network and the port but not the device; the serial goes only into
 * `meta`. Dispatch this while the gateway's own network is the current one. Only the fields
 * present in `settings` are passed on.
 */
export const updateAppliancePort =
  (
    serial: string,
    portId: string | number,
    settings: Partial<AppliancePort>,
  ): AppThunk<Promise<Success<AppliancePort>>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken(
        'UPDATE_APPLIANCE_PORT',
        'PUT',
        path`/api/v1/networks/${currentNetworkState(getState())}/appliance/ports/${portId}`,
        { body: settings, meta: { serial } },
      ),
    );

/**
 * A plain action without a request: the caller already holds the live data, and `null` or
 * `undefined` is passed on unchanged.
 */
export const setQZportData = (liveData: object | null | undefined, serial: string) => ({
  type: ActionTypes.QZ_PORTS_UPDATE,
  liveData,
  serial,
});

// Live tools

const BLINK_SECONDS = 5;

/**
 * The network prefix is optional. Node `42` gives `/n/N1/manage/nodes/blink_leds_data/42` with the
 * eid `N1`, and `/manage/nodes/blink_leds_data/42` without one.
 */
export const blinkLED = (nodeId: string, networkEid?: string) =>
  requestWithToken(
    'LT',
    'POST',
    `${networkEid ? path`/n/${networkEid}` : ''}${path`/manage/nodes/blink_leds_data/${nodeId}`}`,
    { queryParams: { duration: BLINK_SECONDS } },
  );

/**
 * The port is sent as given, in a list of one. It doesn't pass through `numberIn`, so an id such
 * as `abc_7` would go out whole.
 */
export const cycleSwitchPort = (serial: string, port: string | number) =>
  requestWithToken('LT_CYCLE_PORT', 'POST', path`/api/v1/devices/${serial}/switch/ports/cycle`, {
    body: { ports: [port] },
  });

/**
 * Shares the `LT` action family with `blinkLED`, so the action type alone doesn't tell the two
 * apart.
 */
export const restart = (serial: string) =>
  requestWithToken('LT', 'POST', path`/api/v1/devices/${serial}/reboot`);

// Node groups, inventory and floor plans

export const getNodeGroup = (nodeGroupId: string) =>
  request<NodeGroup>('NODE_GROUP', 'GET', path`/node_groups/${nodeGroupId}`, {
    queryParams: { id: nodeGroupId, 'with[with_firmware]': true },
    meta: { nodeGroupId },
  });

/** A device in the organisation's inventory. */
export interface InventoryDevice {
  serial: string;
  mac?: string;
  model?: string;
  name?: string | null;
  networkId?: string | null;
  /**
   * Other fields of the answer are let through as `unknown`, so code must check their type before
   * use.
   */
  [field: string]: unknown;
}

export const getInventoryDevice =
  (serial: string): AppThunk<Promise<Success<InventoryDevice>>> =>
  (dispatch, getState) =>
    dispatch(
      request<InventoryDevice>(
        'GET_INVENTORY_DEVICE',
        'GET',
        path`/api/v1/organizations/${getCurrentOrganization(getState())}/inventoryDevices/${serial}`,
      ),
    );

export const UsedState = { unused: 'unused' } as const;

/**
 * Both inventory requests differ only in their action family and search text. `listId` goes into
 * `meta`, so that the answers for different lists can be told apart. The type of `queryParams` has
 * no `usedState`, which keeps the spread from replacing the filter.
 */
const inventoryDevices =
  (
    family: 'GET_UNUSED_INVENTORY' | 'SEARCH_INVENTORY',
    listId: string,
    queryParams: { search?: string; perPage: number },
  ): AppThunk<Promise<Success<InventoryDevice[]>>> =>
  (dispatch, getState) =>
    dispatch(
      request<InventoryDevice[]>(
        family,
        'GET',
        path`/api/v1/organizations/${getCurrentOrganization(getState())}/inventoryDevices`,
        { queryParams: { usedState: UsedState.unused, ...queryParams }, meta: { listId } },
      ),
    );

export const getUnusedInventory = (listId: string, perPage = DEFAULT_PAGE_SIZE) =>
  inventoryDevices('GET_UNUSED_INVENTORY', listId, { perPage });

export const searchUnusedInventory = (listId: string, search?: string, perPage = DEFAULT_PAGE_SIZE) =>
  inventoryDevices('SEARCH_INVENTORY', listId, { search, perPage });

/**
 * Takes the network from the caller, not from the store, and repeats it in `meta`.
 */
export const getFloorPlans = (networkId: string) =>
  request<Record<string, unknown>[]>('FLOORPLANS', 'GET', path`/api/v1/networks/${networkId}/floorPlans`, {
    meta: { networkId },
  });
