import { type Answers, openActionStore } from '@test/actionStore';
import type { Build } from '@test/loadBuild';
import { afterEach, describe, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllGlobals());

const cafe = { id: '11', eid: 'cafe', name: 'Café', shardId: 2 };
const shop = { id: '22', eid: 'shop', name: 'Shop', shardId: 3 };
const network = (id: string, organizationId: string, name: string) => ({
  id,
  organizationId,
  name,
  eid: `e${id}`,
  productTypes: ['wireless'],
  timeZone: 'UTC',
});

const cloud: Answers = {
  'GET /api/v1/organizations': [cafe, shop],
  'GET /api/v1/organizations/11': cafe,
  'GET /api/v1/organizations/11/networks': [network('N_2', '11', 'Terrace'), network('N_1', '11', 'Bar')],
  'GET /api/v1/organizations/22/networks': [network('N_9', '22', 'Counter')],
  'GET /testbed/api/v0/organizations/11/nfos/org_nfos': { features: [] },
  'GET /testbed/api/v0/organizations/22/nfos/org_nfos': { features: [] },
  'GET /api/v1/networks/N_1/devices': [{ serial: 'Q2AA-AAAA-AAAA' }],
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

const without = (...calls: string[]): Answers =>
  Object.fromEntries(Object.entries(cloud).filter(([call]) => !calls.includes(call)));

const open = (build: Build, answers: Answers) =>
  openActionStore(build, answers, async () => ({
    ...(await import('./initialEntities')),
    ...(await import('./switchNetwork')),
    ...(await import('./signOut')),
    ...(await import('@korrin/platform/crashReports')),
  }));

const closing = ['SET_IS_SAML_USER', 'FINISHED_ADDITIONAL_LOGIN_REQUESTS', 'ORG_CHOSEN'];
const user = { id: '7', path: 'n2.cloud.example' };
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
    expect(calls()).toEqual(expect.arrayContaining([...loads, 'GET /api/v1/networks/N_1/wireless/ssids']));
    expect(comet.configure).toHaveBeenCalledWith(expect.objectContaining({ url: '/shard/2/cometd' }));
    expect(state.auth.isAuthenticated).toBe(true);
  });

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
    expect(types()).not.toContain('SET_HOME_SSID');
  });

  test.each<[string, Build, string]>([
    ['networks', {}, 'GET /api/v1/organizations/11/networks'],
    ['devices', {}, 'GET /api/v1/networks/N_1/devices'],
    ['networks of a single sign-on', {}, 'GET /api/v1/organizations/11/networks'],
  ])('a session that is lost while the %s load opens nothing', async (what, build, call) => {
    const lost = { ...cloud, [call]: { errors: ['Session expired'] } };
    const { dispatch, getState, types, ...creators } = await open(build, lost);
    await (what.includes('single')
      ? dispatch(creators.setInitialSamlLoginEntities('11'))
      : dispatch(creators.setInitialEntities('cafe', user)));
    expect(types()).toContain('WIPE_REDUX');
    expect(types()).not.toContain('ORG_CHOSEN');
    expect(getState().auth).toMatchObject({ isAuthenticated: false, errorMessage: 'Session expired' });
  });

  test('a user without organizations is told so', async () => {
    const { dispatch, setInitialEntities, types } = await open({}, { 'GET /api/v1/organizations': [] });
    await expect(dispatch(setInitialEntities())).rejects.toBeUndefined();
    expect(types().slice(-3)).toEqual(closing);
  });
});

describe('a single sign-on', () => {
  test('signs in whoever can read the organization', async () => {
    const { dispatch, setInitialSamlLoginEntities, getState } = await open({}, cloud);
    await dispatch(setInitialSamlLoginEntities('11'));
    expect(getState().auth.isAuthenticated).toBe(true);
    expect(getState().preferences).toMatchObject({ currentUser: 'ann@cafe.example', isSamlUser: true });
    expect(getState().userData.networkAccessRoles).toMatchObject({ can_write: true, monitor_only: false });
  });

  test('signs in nobody on the word of a link, whatever an earlier session left', async () => {
    const { dispatch, setInitialSamlLoginEntities, getState } = await open({}, {});
    dispatch({ type: 'ORG_GET_SUCCESS', response: [cafe], meta: {} });
    await expect(dispatch(setInitialSamlLoginEntities('11'))).rejects.toBeDefined();
    expect(getState().auth.isAuthenticated).toBe(false);
  });
});

describe('a change of organization', () => {
  const signedIn = async (answers: Answers) => {
    const opened = await open({}, answers);
    await opened.dispatch(opened.setInitialEntities('cafe', user));
    return opened;
  };

  test('takes the live updates to the other shard', async () => {
    const { dispatch, setOrg, getState, comet } = await signedIn(cloud);
    await dispatch(setOrg(shop));
    expect(where(getState())).toMatchObject({ currentOrganization: '22', currentShardId: 3 });
    expect(comet.handshake).toHaveBeenCalledTimes(1);
    comet.hear('/meta/disconnect');
    await vi.waitFor(() => expect(comet.handshake).toHaveBeenCalledTimes(2));
    expect(comet.configure).toHaveBeenLastCalledWith(expect.objectContaining({ url: '/shard/3/cometd' }));
    expect(comet.isDisconnected()).toBe(false);
  });

  test.each<[string, Build, Answers]>([
    ['without networks', { flavour: 'enterprise' }, { 'GET /api/v1/organizations/22/networks': [] }],
    ['whose networks fail to load', {}, { 'GET /api/v1/organizations/22/networks': { errors: ['Busy'] } }],
  ])('to one %s leaves no network of the former', async (_what, build, answers) => {
    const { dispatch, setInitialEntities, orgOverview, getState } = await open(build, {
      ...cloud,
      ...answers,
    });
    await dispatch(setInitialEntities('cafe', user));
    expect(where(getState())).toMatchObject({ currentNetwork: 'N_1' });
    await dispatch(orgOverview('shop'));
    await vi.waitFor(() => expect(where(getState())).toMatchObject({ currentNetwork: undefined }));
    expect(where(getState())).toMatchObject({ currentOrganization: '22' });
  });

  test('forgets what the cloud told the session of the former', async () => {
    const { dispatch, setOrg } = await signedIn(cloud);
    const { queryClient, useSkeldraAuthToken } = await import('@korrin/api/index');
    queryClient.setQueryData(useSkeldraAuthToken.queryKey({}), { token: 'of the café' });
    await dispatch(setOrg(shop));
    expect(queryClient.getQueryData(useSkeldraAuthToken.queryKey({}))).toBeUndefined();
  });

  test('that fails leaves all as it was', async () => {
    const { dispatch, setOrg, orgOverview, setEntitiesAdmin, getState } = await signedIn(
      without('GET /o/shop/manage/organization/overview'),
    );
    const before = where(getState());
    await expect(dispatch(setOrg(shop))).rejects.toMatch('An error occurred while fetching organization');
    expect(where(getState())).toEqual(before);
    await expect(dispatch(orgOverview('shop'))).rejects.toBe('No such path');
    expect(where(getState())).toEqual(before);
    await dispatch(setEntitiesAdmin('22', 'shop', 3));
    expect(where(getState())).toEqual(before);
  });

  test('comes before the change to one of its networks', async () => {
    const { dispatch, switchToNetwork, getState, sent } = await signedIn({
      ...cloud,
      'GET /api/v1/networks/N_9': network('N_9', '22', 'Counter'),
    });
    await dispatch(switchToNetwork('N_9'));
    expect(where(getState())).toMatchObject({ currentOrganization: '22', currentNetwork: 'N_9' });
    await vi.waitFor(() => expect(getState().api.orgNetworks).toHaveLength(1));
    expect(where(getState())).toMatchObject({ currentNetwork: 'N_9' });
    sent.length = 0;
    await dispatch(switchToNetwork('N_9'));
    expect(sent).toEqual([]);
  });
});

test('a sign-out that the cloud refuses leaves the session', async () => {
  const { dispatch, logoutUser, setInitialEntities, getState, comet } = await open({}, cloud);
  await dispatch(setInitialEntities('cafe', user));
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
  expect(getState()).toMatchObject({ api: { orgs: [] }, liveBroker: { initialized: false }, devices: {} });
  expect(comet.isDisconnected()).toBe(true);
});
