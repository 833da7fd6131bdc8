/*
 * Keeps the settings of each network in one record keyed by network id, and updates them from
 * successful server answers. Apart from the wipe and the change of a VLAN id, the handlers are
 * built with `fill`, which finds the entry named by `meta.networkId` and merges in the fields that
 * a small reader function returns. `answersOf` registers one such handler under both the read and
 * the write of a resource. A VLAN id change goes its own way, since its answer can report a failed
 * batch and must then leave the state alone.
 */
import { setIdentifierOnRules } from '@korrin/domain/shapingRules';
import { ActionTypes } from '../actionTypes';
import type { DhcpSubnet, L3FirewallRule, L7FirewallRule, TrafficShapingRule, Vlan } from '../records';
import { type AnswerAction, createReducer, type Handlers } from '../reducerHelpers';

export interface TrafficShapingSettings {
  globalBandwidthLimits?: { limitUp?: number; limitDown?: number };
}
export interface NetworkEntry {
  vlans?: Vlan[];
  dhcpSubnets?: Record<string, DhcpSubnet> | DhcpSubnet[];
  l3FirewallRules?: L3FirewallRule[];
  webBlockingRules?: L7FirewallRule[];
  trafficShapingRules?: TrafficShapingRule[];
  defaultRulesEnabled?: boolean;
  trafficShapingSettings?: TrafficShapingSettings;
  settings?: { localStatusPage?: { authentication?: { username?: string } }; [field: string]: unknown };
}
/** What the screens configure, by network. */
export type NetworksState = Record<string, NetworkEntry | undefined>;

/** The cloud's response to an action batch: its result, and its operations as the app has sent them. */
export interface BatchAnswer<Body = unknown> {
  status?: { completed?: boolean; failed?: boolean; errors?: unknown };
  actions?: { body?: Body }[];
}

interface NetworkMeta {
  networkId: string;
}
interface VlanMeta extends NetworkMeta {
  vlanId: number;
}
interface ShapingAnswer {
  rules?: TrafficShapingRule[];
  defaultRulesEnabled?: boolean;
}

/**
 * Serves as both the start value and the result of a wipe, so wiping an empty state hands back the
 * same reference.
 */
const noNetworks: NetworksState = {};

/** Returns the list of a response, or the previous list if the response has none. */
const listOr = <Item>(answered: Item[] | null | undefined, held: Item[] | undefined): Item[] | undefined =>
  Array.isArray(answered) ? answered : held;

/**
 * Merges a response into the entry of its network. Screens save whole lists of rules. If a response without a list were read as
 * an empty list, the next change would delete all rules.
 */
const fill =
  <Response, Meta extends NetworkMeta = NetworkMeta>(
    read: (response: Response, entry: NetworkEntry, meta: Meta) => NetworkEntry,
  ) =>
  (state: NetworksState, { response, meta }: AnswerAction<Response, Meta>): NetworksState => {
    const entry = state[meta.networkId] ?? {};
    // Fields that `read` leaves out keep their held value, while a field returned as `undefined`
    // overwrites it. The state and the entry are new objects even when nothing differs.
    return { ...state, [meta.networkId]: { ...entry, ...read(response, entry, meta) } };
  };

/** For a resource whose reads and writes have the same kind of response. */
const answersOf = (types: readonly string[], change: Handlers<NetworksState>[string]) =>
  Object.fromEntries(types.map((type) => [type, change]));

/**
 * Looks the VLAN up by the id in `meta`, not by that of the answer. Without a match it returns no
 * fields, so `fill` keeps the list as it is.
 */
const replaceVlan = (vlan: Vlan, { vlans = [] }: NetworkEntry, { vlanId }: VlanMeta): NetworkEntry => {
  const replaced = vlans.find(({ id }) => id === vlanId);
  return replaced ? { vlans: vlans.map((held) => (held === replaced ? vlan : held)) } : {};
};

const changeVlanId = (
  state: NetworksState,
  { response, meta }: AnswerAction<BatchAnswer<Vlan>, NetworkMeta & { previousId: number }>,
): NetworksState => {
  const { status, actions = [] } = response;
  // The batch counts as done with `completed` true and `failed` either false or absent. Any other
  // status returns the same state object, which `fill` could not do.
  if (status?.completed !== true || status.failed === true) return state;
  const entry = state[meta.networkId];
  // The second operation of the batch carries the new VLAN. If it has no body, the old VLAN is
  // still taken out and nothing is added.
  const created = actions[1]?.body;
  // With VLANs 1 and 20 held, `previousId` 20 and a created VLAN 30, the list becomes 1, 30.
  const others = (entry?.vlans ?? []).filter(({ id }) => id !== meta.previousId);
  return { ...state, [meta.networkId]: { ...entry, vlans: created ? [...others, created] : others } };
};

/**
 * A created VLAN goes to the end of the list, and a deleted one is filtered out by the id in
 * `meta`. Shaping rules are copied one by one first, so that the identifiers from
 * `setIdentifierOnRules` do not land on the objects of the action. `defaultRulesEnabled` falls
 * back with `??`, so an answered `false` still replaces a held `true`. DHCP subnets and settings
 * are taken over whole, with no merge into the held ones.
 */
export const networks = createReducer<NetworksState>(noNetworks, {
  [ActionTypes.VLANS_GET_SUCCESS]: fill((answer: Vlan[], { vlans }) => ({ vlans: listOr(answer, vlans) })),
  [ActionTypes.VLANS_CREATE_SUCCESS]: fill((vlan: Vlan, { vlans = [] }) => ({ vlans: [...vlans, vlan] })),
  [ActionTypes.VLAN_UPDATE_SUCCESS]: fill(replaceVlan),
  [ActionTypes.VLANS_DELETE_SUCCESS]: fill((_: unknown, { vlans = [] }, { vlanId }: VlanMeta) => ({
    vlans: vlans.filter(({ id }) => id !== vlanId),
  })),
  [ActionTypes.CHANGE_VLAN_ID_SUCCESS]: changeVlanId,
  [ActionTypes.GET_DHCP_SUBNET_SUCCESS]: fill((dhcpSubnets: NetworkEntry['dhcpSubnets']) => ({
    dhcpSubnets,
  })),
  ...answersOf(
    [ActionTypes.YZ_GET_L7_FIREWALL_RULES_SUCCESS, ActionTypes.YZ_PUT_L7_FIREWALL_RULES_SUCCESS],
    fill(({ rules }: { rules?: L7FirewallRule[] }, { webBlockingRules }) => ({
      webBlockingRules: listOr(rules, webBlockingRules),
    })),
  ),
  ...answersOf(
    [ActionTypes.YZ_TRAFFIC_SHAPING_GET_SUCCESS, ActionTypes.YZ_TRAFFIC_SHAPING_PUT_SUCCESS],
    fill(({ rules, defaultRulesEnabled }: ShapingAnswer, held) => ({
      trafficShapingRules: Array.isArray(rules)
        ? setIdentifierOnRules(rules.map((rule) => ({ ...rule })))
        : held.trafficShapingRules,
      defaultRulesEnabled: defaultRulesEnabled ?? held.defaultRulesEnabled,
    })),
  ),
  ...answersOf(
    [
      ActionTypes.GET_QZ_TRAFFIC_SHAPING_SETTINGS_SUCCESS,
      ActionTypes.SET_QZ_TRAFFIC_SHAPING_SETTINGS_SUCCESS,
    ],
    fill((settings: TrafficShapingSettings) => ({ trafficShapingSettings: { ...settings } })),
  ),
  ...answersOf(
    [ActionTypes.GET_L3_FIREWALL_RULES_SUCCESS, ActionTypes.UPDATE_L3_FIREWALL_RULES_SUCCESS],
    fill((answer: { rules?: L3FirewallRule[] } | undefined, { l3FirewallRules }) => ({
      l3FirewallRules: listOr(answer?.rules, l3FirewallRules),
    })),
  ),
  ...answersOf(
    [ActionTypes.GET_NETWORK_SETTINGS_SUCCESS, ActionTypes.SET_NETWORK_SETTINGS_SUCCESS],
    fill((settings: NetworkEntry['settings']) => ({ settings })),
  ),
  [ActionTypes.WIPE_REDUX]: () => noNetworks,
});
