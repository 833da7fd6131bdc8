/*
 * Holds the SSIDs of each network, together with the firewall rules, shaping rules and splash
 * settings that are fetched for single SSIDs. Whole lists come in through takeLists or
 * SET_REDUX_SSIDS. Answers about one SSID go either through fileBySsid into a map beside the list,
 * or through changeSsid into the list itself. The second way needs the list to be loaded first,
 * the first way does not.
 */
import { isPlainRecord } from '@korrin/domain/sameContent';
import { setIdentifierOnRules } from '@korrin/domain/shapingRules';
import { ActionTypes } from '../actionTypes';
import type { L7FirewallRule, SplashSettings, Ssid, TrafficShapingRule } from '../records';
import { type AnswerAction, createReducer, type Normalized, resolvedState } from '../reducerHelpers';

export interface SsidsEntry {
  networkId?: string;
  nodeGroupId?: string;
  /** Missing after a sign-out, and until the list has been loaded. */
  wireless?: Ssid[];
  warnInvalidBridgeMode?: boolean;
  firewallLayerRules?: Record<string, L7FirewallRule[]>;
  trafficShapingRules?: Record<string, TrafficShapingRule[]>;
  splashSettings?: Record<string, SplashSettings>;
}
/**
 * The actions address an entry by network ID. A wipe writes the same key back into the entry as
 * nodeGroupId.
 */
export type SsidsState = Record<string, SsidsEntry | undefined>;

interface SsidMeta {
  networkId: string;
  ssidNumber: number;
}
type SsidAnswer<Response> = AnswerAction<Response, SsidMeta>;

const noSsids: SsidsState = {};

/** Keeps the schedules, which are loaded separately for each SSID, and the flag of the bridge-mode warning. */
const carryOver = (fresh: SsidsEntry, held: SsidsEntry | undefined): SsidsEntry =>
  held
    ? {
        ...fresh,
        warnInvalidBridgeMode: held.warnInvalidBridgeMode,
        wireless: fresh.wireless?.map((ssid, slot) =>
          held.wireless?.[slot] ? { ...ssid, schedule: held.wireless[slot].schedule } : ssid,
        ),
      }
    : fresh;

const takeLists = (
  state: SsidsState,
  { response }: AnswerAction<Partial<Normalized<{ ssids?: Record<string, SsidsEntry> }>>>,
): SsidsState => {
  const answered = response?.entities?.ssids;
  if (!answered) return state;
  // Only the entries named in the answer are rebuilt. carryOver pairs old and new SSIDs by their
  // position in the list, so both lists must have the same order.
  const entries = Object.entries(answered).map(([id, fresh]) => [id, carryOver(fresh, state[id])]);
  return { ...state, ...Object.fromEntries(entries) };
};

/** Stores a response about one SSID under the SSID's number. If the response lacks the data, the old data stays. */
const fileBySsid =
  <Response>(field: keyof SsidsEntry, read: (response: Response) => unknown) =>
  (state: SsidsState, { response, meta }: SsidAnswer<Response>): SsidsState => {
    const entry = state[meta.networkId];
    const held = entry?.[field];
    const bySsid = isPlainRecord(held) ? held : {};
    // Only null and undefined fall back to the old data, so an empty rule list does replace the
    // old rules. If 0 is held and an answer for SSID 2 arrives, the map then has both 0 and 2.
    const filed = { ...bySsid, [meta.ssidNumber]: read(response) ?? bySsid[meta.ssidNumber] };
    return { ...state, [meta.networkId]: { ...entry, [field]: filed } };
  };

const changeSsid = (
  state: SsidsState,
  { networkId, ssidNumber }: SsidMeta,
  fields: Partial<Ssid>,
): SsidsState => {
  const entry = state[networkId];
  // The SSID number serves as the index in the list. If the list or the slot is missing, the
  // change is dropped and the state stays the same object.
  if (!entry?.wireless?.[ssidNumber]) return state;
  const wireless = entry.wireless.map((held, slot) => (slot === ssidNumber ? { ...held, ...fields } : held));
  return { ...state, [networkId]: { ...entry, wireless } };
};

const fileFirewallRules = fileBySsid(
  'firewallLayerRules',
  ({ rules }: { rules?: L7FirewallRule[] }) => rules,
);
/**
 * Missing rules pass through as undefined, which lets fileBySsid keep the old ones. The rules are
 * copied so that setIdentifierOnRules works on objects separate from those of the response.
 */
const fileShapingRules = fileBySsid(
  'trafficShapingRules',
  ({ rules }: { rules?: TrafficShapingRule[] }) =>
    rules && setIdentifierOnRules(rules.map((rule) => ({ ...rule }))),
);
const fileSplashSettings = fileBySsid('splashSettings', (settings) => settings);
const setSchedule = (state: SsidsState, { response, meta }: SsidAnswer<Ssid['schedule']>): SsidsState =>
  changeSsid(state, meta, { schedule: response });

export const SSIDs = createReducer<SsidsState>(noSsids, {
  // resolvedState receives the previous state as well as the new one, and its result is what gets
  // stored.
  [ActionTypes.SET_REDUX_SSIDS]: (state, { networkId, ssids }: { networkId: string; ssids: Ssid[] }) =>
    resolvedState({ ...state, [networkId]: { ...state[networkId], networkId, wireless: ssids } }, state),
  [ActionTypes.SSIDS_SUCCESS]: takeLists,
  [ActionTypes.GET_SSID_L7_FIREWALL_RULES_SUCCESS]: fileFirewallRules,
  [ActionTypes.UPDATE_SSID_L7_FIREWALL_RULES_SUCCESS]: fileFirewallRules,
  [ActionTypes.GET_SSID_TRAFFIC_SHAPING_RULES_SUCCESS]: fileShapingRules,
  [ActionTypes.UPDATE_SSID_TRAFFIC_SHAPING_RULES_SUCCESS]: fileShapingRules,
  [ActionTypes.GET_SSID_SPLASH_SETTINGS_SUCCESS]: fileSplashSettings,
  [ActionTypes.UPDATE_SSID_SPLASH_SETTINGS_SUCCESS]: fileSplashSettings,
  [ActionTypes.GET_SSID_SCHEDULES_SUCCESS]: setSchedule,
  [ActionTypes.UPDATE_SSID_SCHEDULES_SUCCESS]: setSchedule,
  [ActionTypes.SET_SSID_QR_CODE]: (state, { qrCode, ...slot }: SsidMeta & { qrCode: string }) =>
    changeSsid(state, slot, { qrCode }),
  // Also works before the list has been loaded: an unknown network gets an entry with just this
  // flag, which carryOver later preserves.
  [ActionTypes.UPDATE_WARN_INVALID_BRIDGE_MODE]: (
    state,
    { networkId, warnInvalidBridgeMode }: { networkId: string; warnInvalidBridgeMode: boolean },
  ) => ({ ...state, [networkId]: { ...state[networkId], warnInvalidBridgeMode } }),
  // If the user has closed the warning, it also stays closed in the next session.
  [ActionTypes.WIPE_REDUX]: (state) =>
    Object.fromEntries(
      Object.entries(state).map(([nodeGroupId, entry]) => [
        nodeGroupId,
        { nodeGroupId, warnInvalidBridgeMode: entry?.warnInvalidBridgeMode },
      ]),
    ),
});
