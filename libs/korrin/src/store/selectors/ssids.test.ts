/*
 * Builds small root states by hand and runs the SSID selectors on them. The SSIDs are stored under
 * network N_1, and kvoconf selects that network, because the selectors read only the current one.
 * Most tests share one state with three SSIDs, while the others replace slices or build their own.
 */
import { stateWith } from '@test/rootState';
import { expect, test } from 'vitest';
import type { Ssid } from '../records';
import type { RootState } from '../state';
import {
  canWarnInvalidBridegeModeOnSSID,
  filteredSsidsSelector,
  getBlockedClientsBySSIDs,
  hasInvalidBridgeSSIDSelector,
  perClientBandwidthLimitsOnSSIDsSelector,
  slimSsidsSelector,
  sortedSsidsSelector,
  ssidSchedulesForSsidSelector,
  ssidsOnAccessPoint,
  unfilteredSsidsByIdSelector,
} from './ssids';

const fresh = stateWith();
const kvoconf = { ...fresh.kvoconf, currentNetwork: 'N_1' };
const ssid = (number: number, name: string, fields: Partial<Ssid> = {}): Ssid => ({
  number,
  name,
  enabled: false,
  ...fields,
});
/**
 * The slices are spread last, so a test can add clients or devices, or replace the SSIDs
 * themselves.
 */
const withSsids = (wireless: Ssid[], slices: Partial<RootState> = {}) =>
  stateWith({ kvoconf, ssids: { N_1: { networkId: 'N_1', wireless } }, ...slices });

const state = withSsids([
  ssid(0, 'Café', { availabilityTags: ['bar', 'cellar'], perClientBandwidthLimitUp: 0 }),
  ssid(1, 'Enable', { availableOnAllAps: true, perClientBandwidthLimitUp: 7 }),
  ssid(2, 'Unconfigured SSID 3', { availableOnAllAps: true, enabled: true }),
]);

test('a network without SSIDs gives the same empty results for ever', () => {
  // Two separate states make the selectors compute twice. toBe compares references, so this passes
  // only if both runs return the same shared empty value.
  const [one, other] = [withSsids([]), withSsids([])];
  expect(slimSsidsSelector(one)).toBe(slimSsidsSelector(other));
  expect(unfilteredSsidsByIdSelector(one)).toBe(unfilteredSsidsByIdSelector(other));
});

test('blocked clients are listed by SSID', () => {
  const onSsid = (number: number, policy: object) => ({ type: 'ssid', ssid: { number }, ...policy });
  // The policy on SSID 1 isn't a block, yet it still gives that SSID an entry, with an empty list.
  const assigned = [onSsid(1, { groupPolicyId: '100' }), onSsid(2, { name: 'Blocked' })];
  const clientPolicies = [{ mac: 'aa:bb', assigned }, { mac: 'cc:dd' }];
  const blocked = withSsids([ssid(2, 'Café')], { clients: { ...fresh.clients, clientPolicies } });
  expect(getBlockedClientsBySSIDs(blocked)).toEqual({ 1: [], 2: ['aa:bb'] });
  expect(slimSsidsSelector(blocked)[0].blockedMacs).toEqual(['aa:bb']);
});

test.each([
  [['bar'], ['Café', 'Enable']],
  [['cellar'], ['Enable']],
  [undefined, ['Enable']],
])('an access point tagged %j broadcasts %j', (tags, names) => {
  // SSID 2 is available everywhere but never listed, because its name marks it as unconfigured.
  // The tag cellar doesn't bring in Café, as it is only Café's second tag.
  expect(ssidsOnAccessPoint(state, { tags }).map(({ name }) => name)).toEqual(names);
});

test('a search finds names and the word enabled', () => {
  const search = { SSIDS: 'enab' };
  // SSID 1 matches by its name although it is turned off, and SSID 2 matches because it is
  // enabled.
  expect(filteredSsidsSelector({ ...state, search }).map(({ number }) => number)).toEqual([1, 2]);
});

test('clients count for the SSID that they are on', () => {
  const client = { id: 'k1', mac: 'aa:bb', connectedBy: 1, lastSeen: new Date() };
  const busy = { ...state, clients: { ...fresh.clients, items: { k1: client } } };
  // SSIDs 0 and 2 both have no clients, and the stable sort keeps them in their stored order.
  expect(sortedSsidsSelector(busy).map(({ number, clients }) => [number, clients.length])).toEqual([
    [1, 1],
    [0, 0],
    [2, 0],
  ]);
});

test('a limit is one above zero, whoever has set it', () => {
  // SSID 0 has a limit of 0 and SSID 2 has none, so both are left out. The 7 of SSID 1 becomes 7 ×
  // 1024 = 7168.
  expect(perClientBandwidthLimitsOnSSIDsSelector(state)).toEqual({
    1: { identifier: 'global-bandwidth', limit: 7168 },
  });
});

test('an SSID without a schedule has an empty one', () => {
  expect(ssidSchedulesForSsidSelector(state, 0)).toEqual({});
});

test('bridge mode is wrong behind a public address, until the warning is closed', () => {
  const accessPoint = {
    serial: 'P6AA',
    name: 'Bar',
    model: 'QW17',
    productType: 'wireless',
    networkId: 'N_1',
    status: 'online',
    hasNATRouter: false,
    is_gateway: true,
  };
  const bridged = [ssid(0, 'Café', { ipAssignmentMode: 'Bridge mode' })];
  expect(hasInvalidBridgeSSIDSelector(withSsids(bridged))).toBe(false);
  expect(hasInvalidBridgeSSIDSelector(withSsids(bridged, { devices: { P6AA: accessPoint } }))).toBe(true);
  // Nothing is stored about the warning here, and that counts as still open.
  expect(canWarnInvalidBridegeModeOnSSID(state)).toBe(true);
  const closed = stateWith({ kvoconf, ssids: { N_1: { warnInvalidBridgeMode: false } } });
  expect(canWarnInvalidBridegeModeOnSSID(closed)).toBe(false);
});
