/*
 * Checks how the `networks` and `SSIDs` reducers fold server answers into a state keyed by network
 * id. Each test calls a reducer directly with a state and an action, so no store is needed. The
 * fixtures are shared between tests, which works as long as the reducers never change their input.
 * `toBe` therefore matters as much as `toEqual`: it proves that an untouched part kept its
 * reference.
 */
import { expect, test } from 'vitest';
import { ActionTypes } from '../actionTypes';
import { type NetworksState, networks } from './networks';
import { SSIDs, type SsidsState } from './ssids';

const meta = { networkId: 'N_1' };
const office = { id: 1, name: 'Office' };
const guests = { id: 20, name: 'Guests' };
const held: NetworksState = { N_1: { vlans: [office, guests] }, N_2: {} };

test('an update replaces the VLAN whose id is that very number', () => {
  const update = (vlanId: number | string) =>
    networks(held, {
      type: ActionTypes.VLAN_UPDATE_SUCCESS,
      response: { id: 1, name: 'Staff' },
      meta: { ...meta, vlanId },
    });
  expect(update(1).N_1?.vlans).toEqual([{ id: 1, name: 'Staff' }, guests]);
  // The ids are compared strictly, so the string '1' does not match the number 1 and the very same
  // array stays in place.
  expect(update('1').N_1?.vlans).toBe(held.N_1?.vlans);
  expect(update(1).N_2).toBe(held.N_2);
});

test('a new VLAN starts the list of a network that had none', () => {
  const action = { type: ActionTypes.VLANS_CREATE_SUCCESS, response: office, meta: { networkId: 'N_3' } };
  expect(networks(held, action).N_3?.vlans).toEqual([office]);
});

// A row without a list expects the state object itself back. That covers a failed batch, an
// unfinished one and an answer with no status at all.
test.each([
  [{ completed: true, failed: false }, [office, { id: 30, name: 'Guests' }]],
  [{ completed: true, failed: true }, undefined],
  [{ completed: false }, undefined],
  [undefined, undefined],
])('a changed VLAN id after the batch status %j', (status, vlans) => {
  // The new VLAN is read from the second operation, so the first can be empty. Id 20 leaves the
  // list and id 30 joins at its end.
  const next = networks(held, {
    type: ActionTypes.CHANGE_VLAN_ID_SUCCESS,
    response: { status, actions: [{}, { body: { id: 30, name: 'Guests' } }] },
    meta: { ...meta, previousId: 20 },
  });
  if (vlans) expect(next.N_1?.vlans).toEqual(vlans);
  else expect(next).toBe(held);
});

test('shaping rules are known by their first definition, and the answer stays as it was', () => {
  const rule = {
    identifier: 'old',
    definitions: [{ type: 'applicationCategory', value: { id: 'video', name: 'Video' } }],
    perClientBandwidthLimits: { settings: 'network default', bandwidthLimits: {} },
  };
  const answer = { response: { rules: [rule], defaultRulesEnabled: true }, meta: { ...meta, ssidNumber: 2 } };
  const ofGateway = networks({}, { type: ActionTypes.YZ_TRAFFIC_SHAPING_GET_SUCCESS, ...answer });
  const ofSsid = SSIDs({}, { type: ActionTypes.GET_SSID_TRAFFIC_SHAPING_RULES_SUCCESS, ...answer });
  expect(ofGateway.N_1?.trafficShapingRules?.[0].identifier).toBe('video');
  expect(ofSsid.N_1?.trafficShapingRules?.[2][0].identifier).toBe('video');
  // The reducers have to label copies: a changed `rule` here would mean that the action's own
  // payload was mutated.
  expect(rule.identifier).toBe('old');
});

test.each([
  'GET_L3_FIREWALL_RULES',
  'UPDATE_L3_FIREWALL_RULES',
  'YZ_PUT_L7_FIREWALL_RULES',
  'YZ_TRAFFIC_SHAPING_PUT',
])('an answer to %s without rules leaves those that the next change is written with', (family) => {
  const answer = (response: object) => ({ type: `${family}_SUCCESS`, response, meta });
  const rules = [{ policy: 'deny', type: 'host', value: 'dice.example', definitions: [] }];
  const loaded = networks({}, answer({ rules, defaultRulesEnabled: true }));
  // The empty answer carries no rules, so what the first answer stored must survive it.
  expect(networks(loaded, answer({}))).toEqual(loaded);
});

const ssid = (number: number, name = `Café ${number}`) => ({ number, name, enabled: true });
const schedule = { enabled: true, ranges: [], rangesInSeconds: [] };
const ssids: SsidsState = {
  N_1: {
    networkId: 'N_1',
    wireless: [ssid(0), { ...ssid(1), schedule, qrCode: 'drawing' }],
    warnInvalidBridgeMode: false,
    splashSettings: { 1: {} },
  },
  N_2: { networkId: 'N_2', wireless: [ssid(0)] },
};
const listAnswer = (wireless: object[]) => ({
  type: ActionTypes.SSIDS_SUCCESS,
  response: { entities: { ssids: { N_1: { networkId: 'N_1', wireless } } }, result: 'N_1' },
});

test('a fresh list keeps the schedules of its slots and the closed warning, nothing else', () => {
  // Slot 0 takes its new name, and slot 1 gets its schedule back although the answer has none. The
  // `qrCode` and `splashSettings` are dropped.
  const next = SSIDs(ssids, listAnswer([ssid(0, 'New'), ssid(1)]));
  expect(next.N_1).toEqual({
    networkId: 'N_1',
    wireless: [ssid(0, 'New'), { ...ssid(1), schedule }],
    warnInvalidBridgeMode: false,
  });
  expect(next.N_2).toBe(ssids.N_2);
  // The new list sets the length: slot 1 is gone although it held a schedule.
  expect(SSIDs(ssids, listAnswer([ssid(0)])).N_1?.wireless).toHaveLength(1);
});

test('an answer that was not sorted into entities changes nothing', () => {
  expect(SSIDs(ssids, { type: ActionTypes.SSIDS_SUCCESS, response: { N_1: [ssid(0)] } })).toBe(ssids);
});

test('the same list again is no change', () => {
  // `ssid(0)` builds a new but equal object, so this needs a comparison by content.
  const action = { type: ActionTypes.SET_REDUX_SSIDS, networkId: 'N_2', ssids: [ssid(0)] };
  expect(SSIDs(ssids, action)).toBe(ssids);
});

test('a schedule for an SSID that nobody holds is dropped', () => {
  const read = (networkId: string, ssidNumber: number) =>
    SSIDs(ssids, {
      type: ActionTypes.GET_SSID_SCHEDULES_SUCCESS,
      response: { enabled: false },
      meta: { networkId, ssidNumber },
    });
  // N_2 holds slot 0 but no slot 5, and N_9 has no entry, so just the first read is stored.
  expect(read('N_2', 0).N_2?.wireless?.[0].schedule).toEqual({ enabled: false });
  expect(read('N_2', 5)).toBe(ssids);
  expect(read('N_9', 0)).toBe(ssids);
});

test('the end of a session leaves the closed warnings alone', () => {
  expect(SSIDs(ssids, { type: ActionTypes.WIPE_REDUX })).toEqual({
    N_1: { nodeGroupId: 'N_1', warnInvalidBridgeMode: false },
    N_2: { nodeGroupId: 'N_2' },
  });
});
