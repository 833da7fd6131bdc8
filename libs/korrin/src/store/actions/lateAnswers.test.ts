import { startCloud } from '@cloud/main';
import { createVisitor } from '@cloud/visitor';
import { CAFE, FERNHILL, KIOSK, ROASTERY } from '@cloud/world/business';
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { currentUserPrefsState } from '../selectors/preferences';
import { store } from '../store';
import { actionCreators } from './index';

vi.mock('@korrin/platform/cometd', async () => (await import('@test/liveClients')).liveCloud);

const { dispatch, getState } = store;
const {
  fetchClientsOverview,
  fetchSkeldraProtection,
  fetchUsageData,
  getFirmwareUpgrades,
  getSkeldraStatus,
  loadNodes,
  loginUser,
  logoutUser,
  orgOverview,
  setCurrentNetwork,
  setOrg,
  setSkeldraProtection,
} = actionCreators;

const cafe = { id: FERNHILL, eid: 'fHc7Qkb', shardId: 1 };
const roastery = { id: ROASTERY, eid: 'rSt2Vmd', shardId: 2 };

let cloud: Awaited<ReturnType<typeof startCloud>>;
let late: { path: string; arrival: Promise<void> } | undefined;
let running = 0;

/** Keeps the next answer of the path until the returned function is called. */
const holdBack = (path: string): (() => void) => {
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  late = { path, arrival };
  return arrive;
};

/** Until all calls have been answered, but for one that is held back. */
const settle = () =>
  vi.waitFor(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5));
    expect(running).toBe(0);
  });

beforeAll(async () => {
  cloud = await startCloud();
  const visitor = createVisitor(cloud.url);
  const send = fetch;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    if (url.startsWith(cloud.url)) return send(url, init);
    running += 1;
    const answer = await visitor.fetch(cloud.url + url, init);
    running -= 1;
    const held = late && url.includes(late.path) ? late : undefined;
    if (held) late = undefined;
    await held?.arrival;
    return answer;
  });
});
afterAll(async () => {
  vi.unstubAllGlobals();
  await cloud.stop();
});

const signIn = async () => {
  await dispatch(loginUser({ email: 'ada@fernhill.example', password: 'flat-white-4' }));
  await vi.waitFor(() => expect(getState().auth.isAuthenticated).toBe(true));
};
beforeEach(async () => {
  dispatch({ type: 'WIPE_REDUX' });
  await signIn();
  dispatch(setCurrentNetwork(CAFE));
});

describe('a network that was left meanwhile', () => {
  test('its devices stay away from those of the next', async () => {
    const arrive = holdBack('/devices');
    const devices = dispatch(loadNodes(CAFE));
    await settle();
    dispatch(setCurrentNetwork(KIOSK));
    await dispatch(loadNodes(KIOSK));
    arrive();
    await devices;
    expect(Object.values(getState().devices).map(({ networkId }) => networkId)).toEqual([KIOSK]);
  });

  test('so does the overview of its clients', async () => {
    const arrive = holdBack('/clients/overview');
    const overview = dispatch(fetchClientsOverview());
    await settle();
    dispatch(setCurrentNetwork(KIOSK));
    const { response } = await dispatch(fetchClientsOverview());
    arrive();
    await overview;
    expect(getState().api.clientsOverview).toBe(response);
  });

  test('so does its DNS protection, from which the next change would start', async () => {
    const arrive = holdBack('/applyProtectionAttempts');
    const change = dispatch(setSkeldraProtection(9102, ['press.example']));
    await settle();
    dispatch(setCurrentNetwork(KIOSK));
    await dispatch(fetchSkeldraProtection());
    arrive();
    await change;
    expect(getState().skeldra.protection?.excludedDomains).toEqual([]);
  });

  test('so does the traffic of its tunnel, which is held by timespan alone', async () => {
    const held = getState().vpns.usageData;
    const arrive = holdBack('/network_graphs');
    const usage = dispatch(fetchUsageData());
    await settle();
    dispatch(setCurrentNetwork(KIOSK));
    arrive();
    await usage;
    expect(getState().vpns.usageData).toBe(held);
  });

  test('so do its settings, which the next would be saved with', async () => {
    const arrive = holdBack('/firmwareUpgrades');
    const settings = dispatch(getFirmwareUpgrades(CAFE));
    await settle();
    dispatch(setCurrentNetwork(KIOSK));
    await dispatch(getFirmwareUpgrades(KIOSK));
    const held = currentUserPrefsState(getState());
    arrive();
    await settings;
    expect(currentUserPrefsState(getState())).toEqual(held);
  });

  test("but not what holds for the organisation's other networks too", async () => {
    const held = getState().skeldra.status;
    const arrive = holdBack('/lumo_skeldra_status');
    const status = dispatch(getSkeldraStatus());
    await settle();
    dispatch(setCurrentNetwork(KIOSK));
    arrive();
    await status;
    expect(getState().skeldra.status).toBeTruthy();
    expect(getState().skeldra.status).not.toBe(held);
  });
});

describe('an organisation that was left meanwhile', () => {
  const whereabouts = () => {
    const { currentOrganization, currentShardId, currentNetwork } = getState().kvoconf;
    const listed = new Set(getState().api.orgNetworks.map(({ organizationId }) => organizationId));
    return { currentOrganization, currentShardId, currentNetwork, listed: [...listed] };
  };
  const atTheCafe = { currentOrganization: FERNHILL, currentShardId: 1, listed: [FERNHILL] };

  test.each([
    '/o/rSt2Vmd/manage/organization/overview',
    '/api/v1/organizations',
    `/api/v1/organizations/${ROASTERY}/networks`,
  ])('stays left, however late %s answers', async (path) => {
    const arrive = holdBack(path);
    const visit = dispatch(orgOverview(roastery.eid));
    await settle();
    await dispatch(orgOverview(cafe.eid));
    await settle();
    arrive();
    await visit;
    await settle();
    expect(whereabouts()).toEqual({ ...atTheCafe, currentNetwork: CAFE });
  });

  test('a failed first try does not undo the second', async () => {
    const arrive = holdBack('/o/rSt2Vmd/');
    cloud.faults.add({ kind: 'refuse', path: '/o/rSt2Vmd/*', count: 1 });
    const firstTry = dispatch(setOrg(roastery));
    await settle();
    await dispatch(setOrg(cafe));
    await dispatch(setOrg(roastery));
    arrive();
    await firstTry;
    expect(whereabouts()).toMatchObject({ currentOrganization: ROASTERY, listed: [ROASTERY] });
  });
});

test('a sign-out that was answered late leaves the next session alone', async () => {
  const arrive = holdBack('/login/logout');
  const signOut = dispatch(logoutUser());
  await settle();
  dispatch({ type: 'WIPE_REDUX' });
  await signIn();
  arrive();
  await signOut;
  expect(getState().auth.isAuthenticated).toBe(true);
});
