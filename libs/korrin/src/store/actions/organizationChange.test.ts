/*
 * Tests how the app enters, changes, loses and leaves an organization, using the real store and
 * action creators against a fake cloud. `cloud` maps each call to its answer, and a test replaces
 * or removes entries to make calls fail. `open` loads the creators together with a store, after
 * which a test dispatches them and compares the state, the calls sent and the use of the live
 * connection. Some tests keep hold of their answers object and change it midway, which changes
 * what the cloud says from then on. Where requests are repeated after a delay, a fake clock
 * replaces the waiting.
 */
import { type Answers, openActionStore } from '@test/actionStore';
import type { Build } from '@test/loadBuild';
import { afterEach, describe, expect, test, vi } from 'vitest';

// The tests replace global functions such as `fetch`, and a replacement must not reach the next
// test.
afterEach(() => vi.unstubAllGlobals());

/**
 * The two organizations are on different shards, so a change between them also shows in the
 * address of the live updates.
 */
const cafe = { id: '11', eid: 'cafe', name: 'Café', shardId: 2 };
const shop = { id: '22', eid: 'shop', name: 'Shop', shardId: 3 };
/**
 * The eid is the id with an "e" before it, so the paths with /n/eN_1 below belong to the network
 * N_1.
 */
const network = (id: string, organizationId: string, name: string) => ({
  id,
  organizationId,
  name,
  eid: `e${id}`,
  productTypes: ['wireless'],
  timeZone: 'UTC',
});

/**
 * The answers of a cloud in good order, keyed by method and path. A call without an entry is
 * refused with "No such path". The Terrace is listed before the Bar, yet the tests expect the app
 * to open at the Bar, N_1, so the order of this list is not what decides.
 */
const cloud: Answers = {
  'GET /api/v1/organizations': [cafe, shop],
  'GET /api/v1/organizations/11': cafe,
  'GET /api/v1/organizations/11/networks': [network('N_2', '11', 'Terrace'), network('N_1', '11', 'Bar')],
  'GET /api/v1/organizations/22/networks': [network('N_9', '22', 'Counter')],
  'GET /testbed/api/v0/organizations/11/nfos/org_nfos': { features: [] },
  'GET /testbed/api/v0/organizations/22/nfos/org_nfos': { features: [] },
  'GET /api/v1/networks/N_1/devices': [{ serial: 'P6AA-AAAA-AAAA' }],
  'GET /n/eN_1/manage/nodes/json': { nodes: {} },
  'GET /o/cafe/manage/security/lumo_skeldra_status': { isSkeldraProvisioned: false },
  'GET /api/v1/networks/N_1/wireless/ssids': [{ number: 0, name: 'Guests', enabled: true }],
  'GET /o/cafe/manage/organization/overview': {},
  'GET /o/shop/manage/organization/overview': {},
  'GET /users': { id: '7', email: 'ann@cafe.example' },
  'GET /n/eN_1/manage/users/access_role': {
    can_write: true,
    is_camera_only_admin: false,
    is_scoped_admin: false,
    is_sensor_only_admin: false,
    monitor_only: false,
  },
};

/**
 * Returns a new object, so `cloud` stays complete for the other tests. Each call that is named
 * here will be refused.
 */
const without = (...calls: string[]): Answers =>
  Object.fromEntries(Object.entries(cloud).filter(([call]) => !calls.includes(call)));

const open = (build: Build, answers: Answers) =>
  openActionStore(build, answers, async () => ({
    ...(await import('./enterOrganization')),
    ...(await import('./switchOrganization')),
    ...(await import('./localState')),
    ...(await import('./organizations')),
    ...(await import('./switchNetwork')),
    ...(await import('./signOut')),
    ...(await import('@korrin/platform/crashReports')),
  }));

/**
 * The last three actions of a sign-in, in this order. They are also expected when something failed
 * to load or the user has no organization, since the app has to leave the sign-in screen then too.
 */
const closing = ['SET_IS_SAML_USER', 'FINISHED_ADDITIONAL_LOGIN_REQUESTS', 'ORG_CHOSEN'];
const user = { id: '7', path: 'n2.cloud.example' };
/**
 * The part of the state that holds the current organization, shard and network.
 */
const where = ({ kvoconf }: { kvoconf: object }) => kvoconf;

describe('after a sign-in', () => {
  test('the app opens on the first network with its devices, wireless networks and live updates', async () => {
    const { dispatch, setInitialEntities, getState, types, calls, comet } = await open({}, cloud);
    dispatch({ type: 'SET_CURRENT_USER', user: 'ann@cafe.example' });
    await dispatch(setInitialEntities('cafe', user));
    expect(types().slice(-3)).toEqual(closing);
    const state = getState();
    expect(where(state)).toMatchObject({
      currentOrganization: '11',
      currentShardId: 2,
      currentNetwork: 'N_1',
    });
    expect(state.preferences['ann@cafe.example']).toMatchObject({ defaultNetwork: 'N_1', homeSSID: 4 });
    const loads = ['GET /api/v1/networks/N_1/devices', 'GET /n/eN_1/manage/nodes/json'];
    // Only the presence of these calls matters. Their order is left open, and other calls may come
    // between them.
    expect(calls()).toEqual(expect.arrayContaining([...loads, 'GET /api/v1/networks/N_1/wireless/ssids']));
    // The 2 is the shard of the café, so the live updates connect to the shard of the organization
    // just opened.
    expect(comet.configure).toHaveBeenCalledWith(expect.objectContaining({ url: '/shard/2/cometd' }));
    expect(state.auth.isAuthenticated).toBe(true);
  });

  // Each row gives the build, the answers, the eid of the session's organization and the errors
  // that should be reported. A lack of networks is reported only for the enterprise build. The eid
  // "bank" fits no organization in the list, which is reported but doesn't keep the app shut.
  test.each<[string, Build, Answers, string, string[]]>([
    [
      'an organization without networks',
      {},
      { ...cloud, 'GET /api/v1/organizations/11/networks': [] },
      'cafe',
      [],
    ],
    [
      'wireless networks that fail to load',
      {},
      without('GET /api/v1/networks/N_1/wireless/ssids'),
      'cafe',
      [],
    ],
    [
      'an enterprise organization without networks',
      { flavour: 'enterprise' },
      { ...cloud, 'GET /api/v1/organizations/11/networks': [] },
      'cafe',
      ['networkId missing'],
    ],
    ['an unknown organization', {}, cloud, 'bank', ['The organization of the session is not in the list']],
  ])('the app opens in spite of %s', async (_name, build, answers, eid, reports) => {
    const { dispatch, setInitialEntities, types, recordedReports } = await open(build, answers);
    dispatch({ type: 'SET_CURRENT_USER', user: 'ann@cafe.example' });
    await dispatch(setInitialEntities(eid, user));
    expect(types().slice(-3)).toEqual(closing);
    expect(recordedReports().map(({ error }) => error)).toEqual(reports.map((text) => new Error(text)));
    // No row ends with loaded wireless networks, so none may be chosen as the home network.
    expect(types()).not.toContain('SET_HOME_SSID');
  });

  test.each<[string, Build, string]>([
    ['networks', {}, 'GET /api/v1/organizations/11/networks'],
    ['devices', {}, 'GET /api/v1/networks/N_1/devices'],
    ['networks of a single sign-on', {}, 'GET /api/v1/organizations/11/networks'],
  ])('a session that is lost while the %s load opens nothing', async (what, build, call) => {
    // The message "Session expired" ends the session, in contrast to "Busy" in other tests, after
    // which the app stays signed in.
    const lost = { ...cloud, [call]: { errors: ['Session expired'] } };
    const { dispatch, getState, types, ...creators } = await open(build, lost);
    // The name of the row selects the kind of sign-in, so a new name for the third row has to keep
    // the word "single".
    await (what.includes('single')
      ? dispatch(creators.setInitialSamlLoginEntities('11'))
      : dispatch(creators.setInitialEntities('cafe', user)));
    expect(types()).toContain('WIPE_REDUX');
    // Without this action the app isn't opened. The wipe alone wouldn't prove that, as a late step
    // of the sign-in could still follow it.
    expect(types()).not.toContain('ORG_CHOSEN');
    expect(getState().auth).toMatchObject({ isAuthenticated: false, errorMessage: 'Session expired' });
  });

  test('a user without organizations is told so', async () => {
    const { dispatch, setInitialEntities, types } = await open({}, { 'GET /api/v1/organizations': [] });
    // Called without an eid. The promise rejects with no reason, and the closing actions are still
    // sent.
    await expect(dispatch(setInitialEntities())).rejects.toBeUndefined();
    expect(types().slice(-3)).toEqual(closing);
  });
});

describe('a call that the cloud refuses during the sign-in', () => {
  afterEach(() => vi.useRealTimers());
  const NETWORKS = 'GET /api/v1/organizations/11/networks';

  /** Signs in while the cloud gives these answers. The cloud works again after a minute, and then an hour passes. */
  const signInDuring = async (trouble: Answers, build: Build = {}) => {
    // A copy that the fake cloud keeps using. Changing this object later, as below, changes the
    // answers to requests that are still to come.
    const answers = { ...cloud, ...trouble };
    const opened = await open(build, answers);
    // The clock has to be replaced before the sign-in, or the repeated requests would wait on real
    // timers.
    vi.useFakeTimers();
    await opened.dispatch(opened.setInitialEntities('cafe', user));
    expect(opened.getState().auth.isAuthenticated).toBe(true);
    // The trouble lasts for this first minute. Requests repeated during it are left out of
    // `laterCalls`.
    await vi.advanceTimersByTimeAsync(60_000);
    const callsBefore = opened.calls().length;
    // Each troubled call also has an entry in `cloud`, so this removes the trouble completely.
    Object.assign(answers, cloud);
    await vi.advanceTimersByTimeAsync(3_600_000);
    return { ...opened, laterCalls: opened.calls().slice(callsBefore) };
  };

  // The trouble can be an error for the networks, an error for the organizations before them, or a
  // page of a Wi-Fi portal that isn't the expected data. All three count as passing, so the app
  // has to ask again.
  test.each<[string, Answers]>([
    ['the networks', { [NETWORKS]: { errors: ['Busy'] } }],
    ['the organizations', { 'GET /api/v1/organizations': { errors: ['Busy'] } }],
    ['a page in place of the networks', { [NETWORKS]: new Response('<html>Welcome to our Wi-Fi</html>') }],
  ])('%s: it is asked again until the app has its network', async (_what, trouble) => {
    const { getState, laterCalls } = await signInDuring(trouble);
    expect(where(getState())).toMatchObject({ currentOrganization: '11', currentNetwork: 'N_1' });
    // Exactly one: the first good answer must end the repetition, although most of an hour is
    // still to pass.
    expect(laterCalls.filter((call) => call === NETWORKS)).toHaveLength(1);
    expect(getState().devices).toHaveProperty('P6AA-AAAA-AAAA');
  });

  // The switches are the only call that fails, and the app still gets its network by the end of
  // the sign-in, with no need to advance a clock.
  test('the feature switches: no first screen needs them', async () => {
    const { dispatch, setInitialEntities, getState } = await open(
      {},
      without('GET /testbed/api/v0/organizations/11/nfos/org_nfos'),
    );
    await dispatch(setInitialEntities('cafe', user));
    expect(where(getState())).toMatchObject({ currentNetwork: 'N_1' });
  });

  // An empty list is a valid answer and status 403 is a final one. Asking again would change
  // neither, so the hour after the first minute must stay without calls.
  test.each<[string, Build, unknown]>([
    ['an organization that has no network', {}, []],
    ['an enterprise organization that has none', { flavour: 'enterprise' }, []],
    ['what is forbidden', {}, new Response('{}', { status: 403 })],
  ])('%s is not asked for again', async (_what, build, answer) => {
    const { laterCalls } = await signInDuring({ [NETWORKS]: answer }, build);
    expect(laterCalls).toEqual([]);
  });

  test('whoever left meanwhile hears no more of it', async () => {
    // The networks fail, so a repeated request is due when the session ends.
    const opened = await open({}, without(NETWORKS));
    vi.useFakeTimers();
    await opened.dispatch(opened.setInitialEntities('cafe', user));
    opened.dispatch({ type: 'WIPE_REDUX' });
    // Empties the record of requests in place, so that only those sent after the wipe count.
    opened.sent.length = 0;
    await vi.advanceTimersByTimeAsync(3_600_000);
    expect(opened.sent).toEqual([]);
  });
});

describe('an app that starts in a session', () => {
  // Brings the store into the state of an earlier session by replaying actions, then lets
  // `findNetwork` do its work. The defaults come before the spread, so a stored action keeps its
  // own type and `meta` if it has them.
  const startWith = async (stored: object[], build: Build = {}, answers = cloud) => {
    const opened = await open(build, answers);
    for (const action of stored) opened.dispatch({ type: '', meta: {}, ...action });
    await opened.dispatch(opened.findNetwork());
    return opened;
  };
  const atTheShop = { type: 'SET_CURRENT_ORGANIZATION', organization: '22' };
  const inBar = { type: 'SET_CURRENT_NETWORK', networkId: 'N_1' };
  const networksOfTheCafe = { type: 'ORG_NETWORKS_GET_SUCCESS', response: [network('N_1', '11', 'Bar')] };

  // In the second row the stored network belongs to the café while the shop is current, so it has
  // to give way to the shop's N_9. In the third row nothing is stored, and the café's N_1 is found
  // as after a sign-in.
  test.each([
    ['without a network', [atTheShop], 'N_9'],
    ['with the network of another organization', [atTheShop, networksOfTheCafe, inBar], 'N_9'],
    ['without an organization', [], 'N_1'],
  ])('%s finds its own', async (_what, stored, expected) => {
    const { getState } = await startWith(stored);
    // The network may arrive after `findNetwork` has finished, hence the wait.
    await vi.waitFor(() => expect(where(getState())).toMatchObject({ currentNetwork: expected }));
  });

  const atTheCafe = { ...atTheShop, organization: '11' };
  const organizations = { type: 'ORG_GET_SUCCESS', response: [cafe, shop] };
  const onTheTerrace = { ...inBar, networkId: 'N_2' };
  const networksOfTheShop = { type: 'ORG_NETWORKS_GET_SUCCESS', response: [network('N_9', '22', 'Counter')] };
  // The store holds the shop's networks while the café is current, as if another tab had written
  // them. The enterprise build can show all networks at once, and then undefined is a proper
  // choice that must not be replaced by a single network.
  test.each<[string, Build, string | undefined]>([
    ['its network', {}, 'N_2'],
    ['all its networks', { flavour: 'enterprise' }, undefined],
  ])(
    'keeps %s when another tab went to another organization with the session',
    async (_what, build, networkId) => {
      const { getState, calls } = await startWith(
        [organizations, networksOfTheShop, atTheCafe, { type: 'SET_CURRENT_NETWORK', networkId }],
        build,
      );
      expect(where(getState())).toMatchObject({ currentOrganization: '11', currentShardId: 2 });
      expect(getState().kvoconf.currentNetwork).toBe(networkId);
      // Two is the number of the café's networks. The shop's list, which was stored before, has
      // one.
      expect(getState().api.orgNetworks).toHaveLength(2);
      // This call takes the session back to the café. Without it the cloud would go on answering
      // for the other tab's organization.
      expect(calls()).toContain('GET /o/cafe/manage/organization/overview');
    },
  );

  test('reads a network of which another tab knew nothing, also where all can be shown at once', async () => {
    // The stored list knows only N_1 while N_2 is current. The list has to be read again before
    // N_2 may be judged as gone, and then it has two entries.
    const stored = [organizations, networksOfTheCafe, atTheCafe, onTheTerrace];
    const { getState } = await startWith(stored, { flavour: 'enterprise' });
    expect(where(getState())).toMatchObject({ currentNetwork: 'N_2' });
    expect(getState().api.orgNetworks).toHaveLength(2);
  });

  test('keeps its network also when the cloud refuses the way back at first', async () => {
    // The way back to the café is refused at first. The current network must outlast the failed
    // attempt and still be N_2 after a later one succeeds.
    const answers = { ...cloud, 'GET /o/cafe/manage/organization/overview': { errors: ['Busy'] } };
    vi.useFakeTimers();
    const { getState } = await startWith(
      [organizations, networksOfTheShop, atTheCafe, onTheTerrace],
      {},
      answers,
    );
    // From here on the way back is open, and an attempt within the next minute has to use it.
    Object.assign(answers, cloud);
    await vi.advanceTimersByTimeAsync(60_000);
    vi.useRealTimers();
    expect(where(getState())).toMatchObject({ currentOrganization: '11', currentNetwork: 'N_2' });
  });

  test('names the network in the place of one that was deleted, and says nothing of its own', async () => {
    // N_5 is in neither organization's list, so the app moves to the Bar and names it to the user.
    // N_2 exists and is kept, so there is nothing to tell.
    for (const [networkId, told] of [
      ['N_5', [['Change site', 'Bar']]],
      ['N_2', []],
    ]) {
      const opened = await open({}, cloud);
      const alerts = vi
        .spyOn(await import('@korrin/domain/platformAlerts'), 'ask')
        .mockResolvedValue('positive');
      for (const action of [organizations, networksOfTheShop, atTheCafe, { ...inBar, networkId }])
        opened.dispatch({ meta: {}, ...action });
      // The argument is what this test adds to the plain call in `startWith`: with it, the user is
      // told about the replacement.
      await opened.dispatch(opened.findNetwork(true));
      expect(alerts.mock.calls).toEqual(told);
    }
  });

  // The second row has no current network. In the enterprise build that is complete, as all
  // networks are shown at once.
  test.each<[string, object[], Build]>([
    ['its network', [atTheCafe, networksOfTheCafe, inBar], {}],
    ['all its networks at once', [atTheCafe, networksOfTheCafe], { flavour: 'enterprise' }],
  ])('with %s asks for nothing', async (_what, stored, build) => {
    // Looks at the requests themselves, so even one that fails would be noticed.
    expect((await startWith(stored, build)).sent).toEqual([]);
  });
});

describe("an organization that is no longer the user's", () => {
  const DELETED = 'GET /api/v1/organizations/11';
  // Status 404 is a definite answer that the organization is gone, unlike the 503 and the page in
  // the table below.
  const gone = Response.json({ errors: ['Gone'] }, { status: 404 });
  // The organization is left only when two things agree: the list of organizations lacks it, and
  // reading it directly gives 404. In the other rows one of them doesn't hold, so the app stays at
  // 11. The list alone is not enough, as the row shows where the café can still be read.
  test.each<[string, Answers, string]>([
    ['is left for another one', { 'GET /api/v1/organizations': [shop], [DELETED]: gone }, '22'],
    [
      "stays when a hotel's page answers for it",
      { 'GET /api/v1/organizations': [], [DELETED]: new Response('<p>Welcome</p>') },
      '11',
    ],
    [
      'stays when the cloud is busy',
      { 'GET /api/v1/organizations': [], [DELETED]: Response.json({ errors: ['Busy'] }, { status: 503 }) },
      '11',
    ],
    ['stays when it can be read all the same', { 'GET /api/v1/organizations': [shop] }, '11'],
    ['stays when nobody can tell', { 'GET /api/v1/organizations': { errors: ['Busy'] } }, '11'],
  ])('%s', async (_what, answers, expected) => {
    const opened = await open({}, { ...cloud, ...answers });
    opened.dispatch({ type: 'ORG_GET_SUCCESS', response: [cafe], meta: {} });
    opened.dispatch({ type: 'SET_CURRENT_ORGANIZATION', organization: '11' });
    // In some rows the action may reject. What counts is the organization that is current
    // afterwards, so the rejection is ignored.
    await opened.dispatch(opened.leaveLostOrganization()).catch(() => undefined);
    expect(where(opened.getState())).toMatchObject({ currentOrganization: expected });
  });

  // The list is empty and the café is gone, so there is no organization to move to and the user is
  // signed out.
  test('ends the session when it was the last one', async () => {
    const opened = await open({}, { 'GET /api/v1/organizations': [], [DELETED]: gone });
    opened.dispatch({ type: 'ORG_CHOSEN' });
    opened.dispatch({ type: 'SET_CURRENT_ORGANIZATION', organization: '11' });
    await opened.dispatch(opened.leaveLostOrganization());
    expect(opened.getState().auth.isAuthenticated).toBe(false);
  });

  // Here the networks answer 404 as well. `findNetwork` has to notice by itself that the
  // organization is lost, and move to the shop.
  test('is left by an app that starts in it without a network', async () => {
    const answers = { ...cloud, 'GET /api/v1/organizations': [shop], [DELETED]: gone };
    const opened = await open({}, { ...answers, 'GET /api/v1/organizations/11/networks': gone });
    opened.dispatch({ type: 'ORG_GET_SUCCESS', response: [cafe], meta: {} });
    opened.dispatch({ type: 'SET_CURRENT_ORGANIZATION', organization: '11' });
    await opened.dispatch(opened.findNetwork());
    expect(where(opened.getState())).toMatchObject({ currentOrganization: '22' });
  });
});

describe('a single sign-on', () => {
  test('gives nobody the name and settings of the user before', async () => {
    // The cloud doesn't tell who the user is. The sign-in still succeeds, but the name left by the
    // former user has to go, or that user's preferences would be applied to somebody else.
    const { dispatch, setInitialSamlLoginEntities, getState } = await open({}, without('GET /users'));
    dispatch({ type: 'SET_CURRENT_USER', user: 'bob@shop.example' });
    await dispatch(setInitialSamlLoginEntities('11'));
    expect(getState().auth.isAuthenticated).toBe(true);
    expect(getState().preferences.currentUser).toBeUndefined();
  });

  test('signs in whoever can read the organization', async () => {
    const { dispatch, setInitialSamlLoginEntities, getState } = await open({}, cloud);
    await dispatch(setInitialSamlLoginEntities('11'));
    expect(getState().auth.isAuthenticated).toBe(true);
    // The name comes from the cloud's answer about the user, as the single sign-on itself passes
    // only the id of the organization.
    expect(getState().preferences).toMatchObject({ currentUser: 'ann@cafe.example', isSamlUser: true });
    expect(getState().userData.networkAccessRoles).toMatchObject({ can_write: true, monitor_only: false });
  });

  test('signs in nobody on the word of a link, whatever an earlier session left', async () => {
    // The fake cloud refuses each call. The café stored by an earlier session must not stand in
    // for a successful read, so the sign-in has to reject.
    const { dispatch, setInitialSamlLoginEntities, getState } = await open({}, {});
    dispatch({ type: 'ORG_GET_SUCCESS', response: [cafe], meta: {} });
    await expect(dispatch(setInitialSamlLoginEntities('11'))).rejects.toBeDefined();
    expect(getState().auth.isAuthenticated).toBe(false);
  });
});

describe('a change of organization', () => {
  // Most tests below begin at the café with N_1 as the current network. Those that alter `answers`
  // afterwards also alter the cloud, since the same object is passed on.
  const signedIn = async (answers: Answers) => {
    const opened = await open({}, answers);
    await opened.dispatch(opened.setInitialEntities('cafe', user));
    return opened;
  };

  test('takes the live updates to the other shard', async () => {
    const { dispatch, setOrg, getState, comet } = await signedIn(cloud);
    await dispatch(setOrg(shop));
    expect(where(getState())).toMatchObject({ currentOrganization: '22', currentShardId: 3 });
    // Still the handshake of the sign-in. The new one must wait until the old connection has
    // reported its end, which the next line plays.
    expect(comet.handshake).toHaveBeenCalledTimes(1);
    comet.hear('/meta/disconnect');
    await vi.waitFor(() => expect(comet.handshake).toHaveBeenCalledTimes(2));
    // The address has changed from shard 2 to shard 3, the shard of the shop.
    expect(comet.configure).toHaveBeenLastCalledWith(expect.objectContaining({ url: '/shard/3/cometd' }));
    expect(comet.isDisconnected()).toBe(false);
  });

  // With an empty list or a failed one there is no network of the shop to choose. N_1 must go all
  // the same, or requests for the shop would name a network of the café.
  test.each<[string, Build, Answers]>([
    ['without networks', { flavour: 'enterprise' }, { 'GET /api/v1/organizations/22/networks': [] }],
    ['whose networks fail to load', {}, { 'GET /api/v1/organizations/22/networks': { errors: ['Busy'] } }],
  ])('to one %s leaves no network of the former', async (_what, build, answers) => {
    const { dispatch, setInitialEntities, orgOverview, getState } = await open(build, {
      ...cloud,
      ...answers,
    });
    await dispatch(setInitialEntities('cafe', user));
    // Makes sure that there was a network to lose. Otherwise the undefined below would prove
    // nothing.
    expect(where(getState())).toMatchObject({ currentNetwork: 'N_1' });
    await dispatch(orgOverview('shop'));
    await vi.waitFor(() => expect(where(getState())).toMatchObject({ currentNetwork: undefined }));
    expect(where(getState())).toMatchObject({ currentOrganization: '22' });
  });

  test('is at one of its networks as soon as they are there, however late its feature switches come', async () => {
    const { dispatch, orgOverview, getState } = await signedIn(cloud);
    const answer = fetch;
    // Installed after the sign-in, so it affects only the change. The request for the feature
    // switches gets a promise that never settles, while other calls go to the earlier `fetch`.
    vi.stubGlobal('fetch', (...call: Parameters<typeof fetch>) =>
      String(call[0]).includes('/nfos/') ? new Promise(() => {}) : answer(...call),
    );
    await dispatch(orgOverview('shop'));
    await vi.waitFor(() => expect(getState().api.orgNetworks).toMatchObject([{ id: 'N_9' }]));
    // Checked without a further wait: the network has to be chosen together with the arrival of
    // the list.
    expect(where(getState())).toMatchObject({ currentNetwork: 'N_9' });
  });

  test('forgets what the cloud told the session of the former', async () => {
    const { dispatch, setOrg } = await signedIn(cloud);
    const { queryClient, useSkeldraAuthToken } = await import('@korrin/api/index');
    // Puts an answer for the café's session into the query cache. The cache is separate from the
    // store, so a change of the store alone wouldn't remove it.
    queryClient.setQueryData(useSkeldraAuthToken.queryKey({}), { token: 'of the café' });
    await dispatch(setOrg(shop));
    expect(queryClient.getQueryData(useSkeldraAuthToken.queryKey({}))).toBeUndefined();
  });

  test('that fails leaves all as it was', async () => {
    const { dispatch, setOrg, orgOverview, setEntitiesAdmin, getState } = await signedIn(
      without('GET /o/shop/manage/organization/overview'),
    );
    // The state after the sign-in, with which each of the three attempts is compared.
    const before = where(getState());
    // The three ways into an organization fail differently: `setOrg` rejects with a text for the
    // user, `orgOverview` passes on the cloud's reason, and `setEntitiesAdmin` resolves. None of
    // them may leave a half-made change.
    await expect(dispatch(setOrg(shop))).rejects.toMatch('An error occurred while fetching organization');
    expect(where(getState())).toEqual(before);
    await expect(dispatch(orgOverview('shop'))).rejects.toBe('No such path');
    expect(where(getState())).toEqual(before);
    await dispatch(setEntitiesAdmin('22', 'shop', 3));
    expect(where(getState())).toEqual(before);
  });

  test('takes no rights along, and brings them back when it fails', async () => {
    const answers = { ...cloud };
    const { dispatch, setOrg, fetchNetworkAccessRoles, getState } = await signedIn(answers);
    const { getIsReadOnlyUser } = await import('../selectors/root');
    await dispatch(fetchNetworkAccessRoles());
    expect(getIsReadOnlyUser(getState())).toBe(false);
    answers['GET /o/shop/manage/organization/overview'] = { errors: ['Busy'] };
    // Not awaited on purpose. The next line looks at the rights while the change is still under
    // way, when the café's rights must no longer apply to the shop.
    const refused = dispatch(setOrg(shop));
    expect(getIsReadOnlyUser(getState())).toBe(true);
    await expect(refused).rejects.toBeDefined();
    // The refused change leaves the user at the café, so the right to write that was held there
    // has to return.
    expect(getIsReadOnlyUser(getState())).toBe(false);
  });

  test('comes before the change to one of its networks', async () => {
    // The shop's network isn't among the café's networks in the store, so the cloud needs an entry
    // for it alone, from which its organization can be learned.
    const { dispatch, switchToNetwork, getState, sent } = await signedIn({
      ...cloud,
      'GET /api/v1/networks/N_9': network('N_9', '22', 'Counter'),
    });
    await dispatch(switchToNetwork('N_9'));
    expect(where(getState())).toMatchObject({ currentOrganization: '22', currentNetwork: 'N_9' });
    await vi.waitFor(() => expect(getState().api.orgNetworks).toHaveLength(1));
    // Checked again after the shop's networks have loaded, as their arrival must not replace the
    // chosen network.
    expect(where(getState())).toMatchObject({ currentNetwork: 'N_9' });
    // The second change goes to the network that is already current and should cost no request.
    sent.length = 0;
    await dispatch(switchToNetwork('N_9'));
    expect(sent).toEqual([]);
  });
});

describe('the rights at a site of two parts', () => {
  const SITE = 'GET /n/eL_1/manage/users/access_role';
  const SENSORS = 'GET /n/eSensors/manage/users/access_role';
  // The two roles below differ from this one only in `can_write`, so the right to write is the one
  // thing that varies.
  const role = cloud['GET /n/eN_1/manage/users/access_role'] as object;
  const writer = { ...role, can_write: true };
  const reader = { ...role, can_write: false };

  const openSite = async () => {
    const answers: Answers = { ...cloud };
    const opened = await open({}, answers);
    await opened.dispatch(opened.setInitialEntities('cafe', user));
    // One site with two eids: its own, eL_1, and eSensors for its sensor part. The roles are asked
    // for separately, at SITE and at SENSORS.
    const site = { ...network('L_1', '11', 'Bar'), ngIds: { sensor: { ngId: '5', ngEid: 'eSensors' } } };
    opened.dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', response: [site] });
    opened.dispatch(opened.setCurrentNetwork('L_1'));
    const { getIsReadOnlyUser } = await import('../selectors/root');
    /** Fetches the user's roles. The request for a part of the site fails unless `now` contains its response. */
    const read = (now: Answers) => {
      // Both entries go first, so an answer from the previous reading can't serve the next one by
      // accident.
      for (const call of [SITE, SENSORS]) delete answers[call];
      Object.assign(answers, now);
      return opened.dispatch(opened.fetchNetworkAccessRoles());
    };
    // `mayWrite` reads the store at each call, so it reflects the latest reading.
    return { ...opened, read, mayWrite: () => !getIsReadOnlyUser(opened.getState()) };
  };

  // One part with the right to write is enough. A part that can't be read keeps its last answer,
  // while status 403 takes its rights away. In the third row the site is read as a reader, then
  // fails and stays so, while the sensors go from writer to reader: no part gives the right any
  // more, so false. In the second row the site fails as a writer and keeps that, so true.
  test.each<[string, Answers[], boolean]>([
    ['stay when no part can be read', [{ [SITE]: writer, [SENSORS]: reader }, {}], true],
    [
      'stay in the part that can not be read',
      [{ [SITE]: writer, [SENSORS]: reader }, { [SENSORS]: reader }],
      true,
    ],
    [
      'go with the part that gave them',
      [{ [SITE]: reader, [SENSORS]: writer }, { [SENSORS]: reader }],
      false,
    ],
    [
      'go where the cloud refuses to name them',
      [{ [SITE]: writer, [SENSORS]: reader }, { [SITE]: new Response('{}', { status: 403 }) }],
      false,
    ],
    ['come back with the connection', [{ [SITE]: reader, [SENSORS]: reader }, {}, { [SITE]: writer }], true],
  ])('%s', async (_name, readings, expected) => {
    const { read, mayWrite } = await openSite();
    // One after the other, because a reading is judged together with what the one before it left.
    for (const reading of readings) await read(reading);
    expect(mayWrite()).toBe(expected);
  });

  test('are those that were asked for last, whichever answer comes first', async () => {
    const { read, mayWrite } = await openSite();
    const answer = fetch;
    let goOn = () => {};
    // Settles only when the test calls `goOn`, which lets it decide when the first answers arrive.
    const held = new Promise<void>((resolve) => {
      goOn = resolve;
    });
    vi.stubGlobal('fetch', async (...call: Parameters<typeof fetch>) => {
      // The cloud answers first and the wait comes after, so the held response already contains
      // the writer's roles and isn't affected by later changes to the answers.
      const answered = await answer(...call);
      await held;
      return answered;
    });
    const first = read({ [SITE]: writer, [SENSORS]: writer });
    // The second reading uses the plain `fetch` again, so it can finish while the first is still
    // held.
    vi.stubGlobal('fetch', answer);
    await read({ [SITE]: reader, [SENSORS]: reader });
    goOn();
    // The older answers arrive last and would give the right to write. They have to be dropped in
    // favour of the later request, which found a reader in both parts.
    await first;
    expect(mayWrite()).toBe(false);
  });
});

test('a VLAN that was chosen in one network is not chosen in the next', async () => {
  const { dispatch, setCurrentNetwork, getState } = await open({}, cloud);
  // Chooses the network and returns the VLAN that is selected right after that.
  const choose = (networkId: string) => {
    dispatch(setCurrentNetwork(networkId));
    return getState().navigation.selectedVlanId;
  };
  choose('N_1');
  dispatch({ type: 'SET_SELECTED_VLAN_ID', payload: { vlanId: 20 } });
  // The elements are evaluated from left to right. Choosing N_1 again is no change, so VLAN 20
  // stays. The move to N_2 brings the selection back to 1.
  expect([choose('N_1'), choose('N_2')]).toEqual([20, 1]);
});

test('a sign-out that the cloud refuses leaves the session', async () => {
  const { dispatch, logoutUser, setInitialEntities, getState, comet } = await open({}, cloud);
  await dispatch(setInitialEntities('cafe', user));
  // `cloud` has no entry for the sign-out, so the call is refused. The session still exists in the
  // cloud then, and the app must go on with its live updates.
  await expect(dispatch(logoutUser())).rejects.toBe('No such path');
  expect(getState().auth.isAuthenticated).toBe(true);
  expect(comet.isDisconnected()).toBe(false);
});

test('a sign-out ends the live updates and empties the store', async () => {
  const { dispatch, logoutUser, setInitialEntities, getState, comet } = await open(
    {},
    { ...cloud, 'POST /login/logout': {} },
  );
  await dispatch(setInitialEntities('cafe', user));
  await dispatch(logoutUser());
  // Reads three separate parts of the store, as data left in one of them would be seen by the next
  // user.
  expect(getState()).toMatchObject({ api: { orgs: [] }, liveBroker: { initialized: false }, devices: {} });
  expect(comet.isDisconnected()).toBe(true);
});
