/*
 * Runs the loading actions against a cloud that is started for these tests, through the real root
 * reducer and middleware. The `loaders` table pairs each action with a selector and feeds both
 * groups of tests. One group expects the selector's result to change after the load, and the other
 * makes reads fail and expects no loading flag to be left behind. Each action gets a new store
 * that begins with `start`, the state that `beforeAll` saves after signing in and loading the
 * organizations and networks.
 */
import type { Cloud } from '@cloud/main';
import { CAFE, FERNHILL } from '@cloud/world/business';
import { recordedReports } from '@korrin/platform/crashReports';
import { startCloudSession } from '@test/cloudSession';
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { apiMiddleware } from '../callApi';
import type { StoreAction } from '../reducerHelpers';
import { rootReducer } from '../rootReducer';
import * as select from '../selectors/index';
import { setCurrentNetwork, setCurrentOrganization, setCurrentShardId } from '../session';
import type { RootState } from '../state';
import * as load from './creators';

/**
 * `cafe` is passed where an action wants the network's `networkEid`, and `CAFE` where it wants the
 * network's id. Some loaders take both, and not in the same order: `getCounterSets` takes `CAFE`
 * first, `getRuleUseblocks` takes `cafe` first.
 */
const cafe = 'hArb0ac';
const fernhill = 'fHc7Qkb';
const gateway = 'P6ZF-7K3M-B8TD';
const lanSwitch = 'P6HW-4N9P-C2XE';
const accessPoint = 'P6WA-6R5S-D4YF';
const accessPointId = '149624921787003';
const laptop = '3e:06:30:1a:00:12';
/**
 * In seconds, like the timespans that the actions take.
 */
const day = 86_400;
/**
 * In milliseconds, so `getPresenceData` below gets it divided by 1000. It is read once, which
 * gives all entries of the table the same moment.
 */
const now = Date.now();
const ofTheDay = { networkId: CAFE, timespan: day };

/**
 * Narrows the comparison to one device, so a loader passes only if it changes the record of the
 * device it was asked about.
 */
const deviceOf = (serial: string) => (state: RootState) => select.devicesState(state)[serial];

/** Actions that load data, each with the selector by which screens read that data. */
const loaders: Record<string, [action: unknown, find: (state: RootState) => unknown]> = {
  fetchOrgNFOs: [load.fetchOrgNFOs(), select.getNFOs],
  fetchUserData: [load.fetchUserData(), select.getUserEmail],
  getUserProfileSettings: [load.getUserProfileSettings(), select.getTemperatureUnit],
  getMSPOrganziationData: [load.getMSPOrganziationData(fernhill, [FERNHILL]), select.getMSPOrgData],
  fetchLoginSecurity: [load.fetchLoginSecurity(), select.getLoginSecurity],
  getTwoFactorInfo: [load.getTwoFactorInfo(), select.getTwoFactorSecret],
  fetchAdmins: [load.fetchAdmins(), select.adminsState],
  fetchAlertSettings: [load.fetchAlertSettings(), select.alertSettingsSelector],
  getSupportCases: [load.getSupportCases(), select.getUserSupportCases],

  loadNodes: [load.loadNodes(CAFE), select.devicesSelector],
  getDeviceStatuses: [load.getDeviceStatuses(), deviceOf(lanSwitch)],
  fetchDeviceById: [load.fetchDeviceById(accessPointId, 'wLss3ac'), deviceOf(accessPoint)],
  fetchSingleDeviceDetails: [load.fetchSingleDeviceDetails(gateway), deviceOf(gateway)],
  getDeviceClients: [load.getDeviceClients(accessPoint), select.deviceClientsState],
  getDeviceLLDPData: [load.getDeviceLLDPData(accessPoint), deviceOf(accessPoint)],
  getManagementInterface: [load.getManagementInterface(gateway), deviceOf(gateway)],
  getRadioSettings: [load.getRadioSettings(accessPoint), deviceOf(accessPoint)],
  getDeviceUsage: [
    load.getDeviceUsage({ serial: accessPoint, id: accessPointId, networkEid: cafe }),
    select.deviceUsageState,
  ],
  getInventoryDevice: [load.getInventoryDevice(gateway), ({ inventory }) => inventory.selectedDevice],
  getUnusedInventory: [load.getUnusedInventory('shelf'), (state) => select.getList(state, 'shelf')],
  getNodeGroup: [load.getNodeGroup('641762946900443002'), select.getNodeGroups],
  getSwitchPortsJson: [
    load.getSwitchPortsJson('149624921787002', lanSwitch),
    (state) => select.switchPortById(state, '149624921787002_1'),
  ],
  getAppliancePorts: [load.getAppliancePorts(gateway), (state) => select.getQzPorts(state)[gateway]],
  fetchDeviceUplink: [load.fetchDeviceUplink(gateway, 'appliance'), select.getUplinkState],

  getClients: [load.getClients(), select.clientsSelector],
  getClientUsageHistories: [load.getClientUsageHistories([laptop], day), select.getClientUsageHistories],
  getClientApplicationUsages: [
    load.getClientApplicationUsages([laptop], day),
    select.getClientApplicationUsages,
  ],
  fetchClientsOverview: [load.fetchClientsOverview(), select.getClientsOverview],
  getCounterSets: [load.getCounterSets(CAFE, cafe), select.counterSetsState],
  getNetworkUseblocks: [load.getNetworkUseblocks(CAFE, cafe), select.networkUseblocksState],
  getSsidUseblocks: [load.getSsidUseblocks(CAFE, cafe, 0), select.ssidUseblocks],
  getRuleUseblocks: [load.getRuleUseblocks(cafe, CAFE, ['101'], ['a']), select.ruleUseblocksState],

  getConnectionStats: [
    load.getConnectionStats(ofTheDay),
    (state) => select.getConnectionStats(state, { networkId: CAFE }),
  ],
  getLatencyStats: [
    load.getLatencyStats(ofTheDay),
    (state) => select.getLatencyStats(state, { networkId: CAFE }),
  ],
  getFailedConnections: [load.getFailedConnections(ofTheDay), select.getDisplayableFailedConnections],
  getNetworkHealth: [load.getNetworkHealth(), select.networkHealthState],
  getNetworkEvents: [
    load.getNetworkEvents({ networkId: CAFE, productType: 'appliance' }, true),
    select.eventsState,
  ],
  getPresenceData: [
    load.getPresenceData(now / 1000 - day, now / 1000, day),
    select.getLocationAnalyticsState,
  ],

  getSsids: [load.getSsids(CAFE), select.ssidsSelector],
  getSSIDSplashSettings: [load.getSSIDSplashSettings(0), select.splashSettingsOnSSIDsSelector],
  getVlans: [load.getVlans(), select.networksState],
  fetchWarmSpareSettings: [load.fetchWarmSpareSettings(), select.getNetworkWarmSpareSettings],
  fetchVpnStatuses: [load.fetchVpnStatuses(), select.getCurrentNetworkVpn],
  fetchPeerStatuses: [load.fetchPeerStatuses(), select.getVpnPeerEids],
  fetchSiteToSiteVPNSettings: [load.fetchSiteToSiteVPNSettings(), select.getSiteToSiteSettings],
  checkAndFetchSkeldraAction: [
    load.checkAndFetchSkeldraAction(async () => {}),
    select.shouldShowSkeldraUISelector,
  ],
  getTotalRequestCount: [load.getTotalRequestCount(now), select.getTotalBlockedRequests],
  getFirmwareUpgrades: [load.getFirmwareUpgrades(CAFE), select.currentUserPrefsState],
  getWirelessSettings: [load.getWirelessSettings(CAFE), select.currentUserPrefsState],
};

/**
 * Both variables are set in `beforeAll`, so they can be read only inside tests and helpers that
 * run later, not while the table above is built.
 */
let cloud: Cloud;
let start: RootState;

/**
 * `thunk` comes first, so functions are run there and don't reach `apiMiddleware`. What a thunk
 * dispatches passes through the whole chain again. Without `state`, the reducers supply their
 * initial values.
 */
const open = (state?: RootState) => createStore(rootReducer, state, applyMiddleware(thunk, apiMiddleware));

/**
 * Waits for the promise that the action returns, so the state is read after the load has finished.
 * The new store keeps one loader's data from making another loader's test pass.
 */
const run = async (action: unknown) => {
  const store = open(start);
  await store.dispatch(action as StoreAction);
  return store.getState();
};

beforeAll(async () => {
  cloud = await startCloudSession();
  const store = open();
  // The user, shard, organization and network are set before anything is fetched, since many
  // loaders take no ids and depend on the session in the state.
  store.dispatch({ type: 'SET_CURRENT_USER', user: 'ada@fernhill.example' });
  store.dispatch(setCurrentShardId(1));
  store.dispatch(setCurrentOrganization(FERNHILL));
  store.dispatch(setCurrentNetwork(CAFE));
  // The actions run one after the other, so the networks are requested only when the organizations
  // have arrived.
  for (const action of [load.fetchOrgs(), load.fetchOrgNetworks(FERNHILL)]) {
    await store.dispatch(action as unknown as StoreAction);
  }
  // Taken after both loads, so what they brought is part of the baseline and doesn't count as
  // something that a loader found.
  start = store.getState();
});
afterAll(() => cloud.stop());

/** Returns the paths of all values in the state that say that something is being loaded or saved. */
const flagsIn = (value: unknown, path = ''): string[] => {
  // `typeof null` is also 'object', and `Object.entries(null)` would throw.
  if (typeof value === 'object' && value !== null) {
    // The path grows with each level: `{ ssids: { isFetching: true } }` gives `.ssids.isFetching`.
    // Arrays are walked too, with their indexes as keys.
    return Object.entries(value).flatMap(([key, item]) => flagsIn(item, `${path}.${key}`));
  }
  // The pattern is tried on the whole path, so a `true` filed under an id below a key such as
  // `loading` is found as well.
  const isRaised = value === true && /fetching|loading|saving/i.test(path);
  // These two strings count under any key, but only in exactly this spelling.
  return isRaised || value === 'Pending' || value === 'loading' ? [path] : [];
};

test.each(Object.keys(loaders))('what %s loads is found', async (name) => {
  const [action, find] = loaders[name];
  // The comparison is deep, so a new object with the same content as before doesn't pass.
  expect(find(await run(action))).not.toEqual(find(start));
});

// Each kind of failure is one test that goes through the whole table, so a failed expectation
// stops the loop at that loader.
test.each(['refuse', 'error200', 'brokenJson', 'cut'] as const)(
  'no screen waits for ever, and no reducer breaks, when reads meet "%s"',
  async (kind) => {
    // The fault applies to GET requests only and stays until `takeAway` is called, so it covers
    // all loaders in the loop.
    const takeAway = cloud.faults.add({ kind, method: 'GET' });
    for (const [action] of Object.values(loaders)) {
      const store = open(start);
      // An action may reject when its read fails, and that is accepted here. An error thrown
      // directly by `dispatch` is not, because it is raised before `allSettled` gets its argument.
      await Promise.allSettled([store.dispatch(action as StoreAction)]);
      // Compared with the flags of `start` instead of an empty list, so a flag that was raised
      // before the action ran isn't blamed on it.
      expect(flagsIn(store.getState())).toEqual(flagsIn(start));
    }
    takeAway();
    // `allSettled` swallows errors that surface as rejections, so the recorded crash reports are
    // checked too.
    expect(recordedReports()).toEqual([]);
  },
);
