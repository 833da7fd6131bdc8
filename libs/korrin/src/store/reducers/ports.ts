/*
 * Stores the ports of switches and of gateways in two separate reducers, which differ in how they
 * find a port. Switch ports are keyed by id: a list replaces the ports of its switch, while single
 * and batch answers are converted from the public field names and laid over the held port. Gateway
 * ports are keyed by position, and their three sources all go through `mergePositions`, so live
 * data and settings add to the same record. A wipe empties both.
 */
import { qzPortVlanSettingsIndexForNum } from '@korrin/domain/appliancePorts';
import type { PrivateSwitchPort } from '@korrin/domain/portHelpers';
import {
  convertToPrivateAPIPort,
  normalizeSTPGuard,
  normalizeSwitchPort,
  type PublicSwitchPortFields,
} from '@korrin/domain/portHelpers';
import { ActionTypes } from '../actionTypes';
import type { AppliancePort } from '../records';
import { type AnswerAction, createReducer, deepMerge, listIn } from '../reducerHelpers';

type SwitchPorts = Record<string, PrivateSwitchPort>;
/** Switch ports by switch, then by port id. */
export type SwitchPortsState = Record<string, SwitchPorts | undefined>;
type AppliancePorts = Record<string, AppliancePort>;
/** Gateway ports by serial, then by position; position 0 is port 1, the internet port. */
export type QzPortsState = Record<string, AppliancePorts | undefined>;

interface BatchAnswer {
  status?: { failed?: boolean };
  actions?: { resource: string; body: PublicSwitchPortFields }[];
}

/** The batch identifies a port by its number, the store by an id that ends in this number. */
const mergeBatch = (
  state: SwitchPortsState,
  { response, meta }: AnswerAction<BatchAnswer, { serialNumber: string; portIds: string[] }>,
): SwitchPortsState => {
  // Only an explicit `failed: true` refuses the batch. An answer without a status is merged like a
  // successful one.
  if (response.status?.failed === true) return state;
  const updates = (response.actions ?? []).flatMap(({ resource, body }) => {
    // '/devices/S/switch/ports/11' gives '11'. A resource without '/ports/' gives undefined, and
    // its action is dropped below.
    const number = resource.split('/ports/')[1];
    // The underscore makes the whole number count: '1' finds '9_1' but not '9_11'.
    const portId = meta.portIds.find((id) => id === number || id.endsWith(`_${number}`));
    return number && portId ? [[portId, convertToPrivateAPIPort(body)] as const] : [];
  });
  return {
    ...state,
    [meta.serialNumber]: deepMerge(state[meta.serialNumber] ?? {}, Object.fromEntries(updates)),
  };
};

const noSwitchPorts: SwitchPortsState = {};
export const switchPorts = createReducer<SwitchPortsState>(noSwitchPorts, {
  [ActionTypes.SWITCH_PORTS_JSON_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<SwitchPorts, { id: string }>,
  ) => {
    // The ports are copied before they are normalized, so that the answer itself keeps its values.
    // A missing answer leaves the switch with no ports.
    const copies = Object.entries(response ?? {}).map(([id, port]) => [id, { ...port }] as const);
    return { ...state, [meta.id]: normalizeSwitchPort(Object.fromEntries(copies)) };
  },
  [ActionTypes.UPDATE_SWITCH_PORT_SUCCESS]: (
    state,
    {
      response,
      meta: { serialNumber, portId },
    }: AnswerAction<PublicSwitchPortFields, { serialNumber: string; portId: string }>,
  ) => {
    // `stp_guard` comes last so that the normalized value wins over the held and the converted
    // one. An answer without `stpGuard` thus gives 'disabled'.
    const port = {
      ...state[serialNumber]?.[portId],
      ...convertToPrivateAPIPort(response),
      stp_guard: normalizeSTPGuard(response.stpGuard),
    };
    return { ...state, [serialNumber]: { ...state[serialNumber], [portId]: port } };
  },
  [ActionTypes.BATCH_UPDATE_SWITCH_PORT_SUCCESS]: mergeBatch,
  [ActionTypes.WIPE_REDUX]: () => noSwitchPorts,
});

/** Merges the given records into the ports at these positions. */
const mergePositions = (
  state: QzPortsState,
  serial: string,
  records: readonly (readonly [position: number, record: Partial<AppliancePort>])[],
): QzPortsState => {
  const held = state[serial] ?? {};
  // The number is derived from the position, 0 giving 1, but a number in the record wins. Fields
  // that the record lacks stay as they were held.
  const merged = records.map(
    ([position, record]) =>
      [position, { ...held[position], number: position + 1, ...record } satisfies AppliancePort] as const,
  );
  return { ...state, [serial]: { ...held, ...Object.fromEntries(merged) } };
};

interface GatewayMeta {
  serial: string;
}

const noQzPorts: QzPortsState = {};
export const qzPorts = createReducer<QzPortsState>(noQzPorts, {
  // Live records are placed by their order, and their keys are ignored. The number is set after
  // the record's fields, so it fits the position whatever the record says.
  [ActionTypes.QZ_PORTS_UPDATE]: (
    state,
    { serial, liveData }: { serial: string; liveData?: Record<string, Partial<AppliancePort>> | null },
  ) =>
    mergePositions(
      state,
      serial,
      Object.values(liveData ?? {}).map((record, i) => [i, { ...record, number: i + 1 }]),
    ),
  // The response starts with port 2, so port 1 is added here.
  [ActionTypes.GET_APPLIANCE_PORTS_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<AppliancePort[], GatewayMeta>,
  ) =>
    mergePositions(state, meta.serial, [
      [0, { number: 1 }],
      ...listIn(response).map((port, i) => [i + 1, port] as const),
    ]),
  [ActionTypes.UPDATE_APPLIANCE_PORT_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<AppliancePort, GatewayMeta>,
  ) => mergePositions(state, meta.serial, [[qzPortVlanSettingsIndexForNum(response.number), response]]),
  [ActionTypes.WIPE_REDUX]: () => noQzPorts,
});
