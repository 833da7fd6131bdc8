/*
 * Runs the store's own actions against a simulated cloud and checks what an answer may still
 * change once the user has moved on. The stubbed `fetch` hands each relative call to a visitor of
 * that cloud and can park one finished answer until a test releases it. A test holds back a path,
 * starts the call, waits for the rest to settle, moves on, then releases the answer and compares
 * the state. Store and cloud are shared by all tests; only the store is wiped between them.
 */
import { startCloud } from '@cloud/main';
import { createVisitor } from '@cloud/visitor';
import { CAFE, FERNHILL, KIOSK, ROASTERY } from '@cloud/world/business';
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { currentUserPrefsState } from '../selectors/preferences';
import { store } from '../store';
import { actionCreators } from './index';

// Vitest hoists this call above the imports, so the factory has to import its helper itself.
vi.mock('@korrin/platform/cometd', async () => (await import('@test/liveClients')).liveCloud);

const { dispatch, getState } = store;
const {
  fetchClientsOverview,
  fetchSkeldraProtection,
  fetchUsageData,
  getClients,
  getClientUsageHistories,
  getFirmwareUpgrades,
  getNetworkUseblocks,
  getSkeldraStatus,
  loadNodes,
  loginUser,
  logoutUser,
  orgOverview,
  setCurrentNetwork,
  setOrg,
  setSkeldraProtection,
  setTimespan,
} = actionCreators;

/**
 * `setOrg` takes these objects as they are, whereas `orgOverview` gets only the `eid` and looks
 * the rest up in the store.
 */
const cafe = { id: FERNHILL, eid: 'fHc7Qkb', shardId: 1 };
const roastery = { id: ROASTERY, eid: 'rSt2Vmd', shardId: 2 };

let cloud: Awaited<ReturnType<typeof startCloud>>;
let late: { path: string; arrival: Promise<void> } | undefined;
/**
 * Calls that the cloud hasn't answered yet. A parked answer no longer counts, or `settle` could
 * never finish while one is held.
 */
let running = 0;

/** Keeps the next answer of the path until the returned function is called. */
const holdBack = (path: string): (() => void) => {
  // The promise runs its executor at once, so this placeholder is replaced before the function
  // returns.
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  late = { path, arrival };
  return arrive;
};

/** Waits until all calls have been answered, except one that is held back. */
const settle = () =>
  vi.waitFor(async () => {
    // The pause lets follow-up calls start; a count of zero between two calls of a chain would
    // otherwise pass for the end.
    await new Promise((resolve) => setTimeout(resolve, 5));
    expect(running).toBe(0);
  });

beforeAll(async () => {
  cloud = await startCloud();
  const visitor = createVisitor(cloud.url);
  // Taken before the stub is installed, or the stub would call itself.
  const send = fetch;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    if (url.startsWith(cloud.url)) return send(url, init);
    running += 1;
    // The cloud has fully handled the call before the hold begins: only the delivery is late, not
    // its effect there.
    const answer = await visitor.fetch(cloud.url + url, init);
    running -= 1;
    const held = late && url.includes(late.path) ? late : undefined;
    // One hold catches one answer. It is cleared before the wait, so the next call to the same
    // path passes freely, as when the second network loads its devices.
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
  /** Switches to another network while the call is in flight. The returned function lets the answer arrive. */
  const leaveDuring = async (path: string, call: () => Promise<unknown>) => {
    const arrive = holdBack(path);
    const answered = call();
    await settle();
    dispatch(setCurrentNetwork(KIOSK));
    // A function and not the promise itself: returning `answered` from an async function would
    // wait for it here, before anyone could release the answer.
    return async () => {
      arrive();
      await answered;
    };
  };

  test('its devices stay away from those of the next', async () => {
    const arrive = await leaveDuring('/devices', () => dispatch(loadNodes(CAFE)));
    await dispatch(loadNodes(KIOSK));
    await arrive();
    expect(Object.values(getState().devices).map(({ networkId }) => networkId)).toEqual([KIOSK]);
  });

  test('so does the overview of its clients', async () => {
    const arrive = await leaveDuring('/clients/overview', () => dispatch(fetchClientsOverview()));
    const { response } = await dispatch(fetchClientsOverview());
    await arrive();
    expect(getState().api.clientsOverview).toBe(response);
  });

  test('so does its DNS protection, from which the next change would start', async () => {
    const arrive = await leaveDuring('/applyProtectionAttempts', () =>
      dispatch(setSkeldraProtection(9102, ['press.example'])),
    );
    await dispatch(fetchSkeldraProtection());
    await arrive();
    expect(getState().skeldra.protection?.excludedDomains).toEqual([]);
  });

  test('so does the traffic of its tunnel, which is held by timespan alone', async () => {
    // No second call is made here, so the same reference afterwards proves that the late answer
    // wrote nothing.
    const held = getState().vpns.usageData;
    const arrive = await leaveDuring('/network_graphs', () => dispatch(fetchUsageData()));
    await arrive();
    expect(getState().vpns.usageData).toBe(held);
  });

  test('so do its settings, which the next would be saved with', async () => {
    const arrive = await leaveDuring('/firmwareUpgrades', () => dispatch(getFirmwareUpgrades(CAFE)));
    await dispatch(getFirmwareUpgrades(KIOSK));
    const held = currentUserPrefsState(getState());
    await arrive();
    expect(currentUserPrefsState(getState())).toEqual(held);
  });

  test("but not what holds for the organisation's other networks too", async () => {
    // The counter-example: this late answer must be stored, so the state has to be filled and
    // differ from the object held before.
    const held = getState().skeldra.status;
    const arrive = await leaveDuring('/lumo_skeldra_status', () => dispatch(getSkeldraStatus()));
    await arrive();
    expect(getState().skeldra.status).toBeTruthy();
    expect(getState().skeldra.status).not.toBe(held);
  });
});

describe('a past period that was left meanwhile', () => {
  const [WEEK, DAY] = [604_800, 86_400];
  test.each<[string, (timespan: number) => Promise<unknown>, () => unknown]>([
    ['client_list_json', () => dispatch(getClients()), () => getState().clients.items],
    [
      'usageHistories',
      (timespan) => dispatch(getClientUsageHistories(['k74a27c'], timespan)),
      () => getState().clients.usageHistories,
    ],
    [
      'network_useblocks',
      (timespan) => dispatch(getNetworkUseblocks(CAFE, 'hArb0ac', timespan)),
      () => getState().networkUseblocks,
    ],
  ])('leaves %s to the one that is shown', async (path, read, held) => {
    // `getClients` is given no timespan, so the store's has to change before each read; the other
    // two rows also receive it as an argument.
    dispatch(setTimespan(WEEK));
    const arrive = holdBack(path);
    const answered = read(WEEK);
    await settle();
    dispatch(setTimespan(DAY));
    await read(DAY);
    const shown = held();
    arrive();
    await answered;
    expect(held()).toEqual(shown);
  });
});

describe('an organisation that was left meanwhile', () => {
  const whereabouts = () => {
    const { currentOrganization, currentShardId, currentNetwork } = getState().kvoconf;
    // The set folds networks of one organisation into one id; a leftover from another would show
    // as a second entry.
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
    // `orgOverview` ignores the current organisation, but the first visit made the roastery
    // current before its first answer, so this is a real switch back.
    await dispatch(orgOverview(cafe.eid));
    await settle();
    arrive();
    await visit;
    // `visit` may resolve while the loading that it started in the background still runs.
    await settle();
    expect(whereabouts()).toEqual({ ...atTheCafe, currentNetwork: CAFE });
  });

  test('a failed first try does not undo the second', async () => {
    const arrive = holdBack('/o/rSt2Vmd/');
    // Only the first try is refused, and its refusal is what gets held; the third switch, to the
    // same organisation, succeeds. Undoing the first try now would bring back the café.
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
  // The new session starts while the old sign-out is still pending, so the flag checked at the end
  // belongs to the new one.
  dispatch({ type: 'WIPE_REDUX' });
  await signIn();
  arrive();
  await signOut;
  expect(getState().auth.isAuthenticated).toBe(true);
});
