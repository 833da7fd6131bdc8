/*
 * Runs the client actions against a store whose cloud answers are a plain map from method and path
 * to a response. Each test opens its own store with network `N_1` selected, dispatches creators,
 * then compares the calls sent, the actions logged and the resulting state. A call that has no
 * entry in the map rejects with "No such path", which is how the failure cases are made. Several
 * tests also check what must not be stored: late answers for a network the user has left, and
 * changes that the cloud refused.
 */
import { type Answers, openActionStore } from '@test/actionStore';
import { afterEach, describe, expect, it, test, vi } from 'vitest';

// Puts back globals replaced through `vi.stubGlobal`, so that one test's replacements don't reach
// the next.
afterEach(() => vi.unstubAllGlobals());

/**
 * The keys have no query, so one entry answers both the full list and the blocked list. `cafe` and
 * `N_1` are the same network: `/n/` paths take its `eid`, `/api/v1` paths its `id`.
 */
const LIST = 'GET /n/cafe/manage/usage/client_list_json';
const HISTORIES = 'GET /api/v1/networks/N_1/clients/usageHistories';
const APPLICATIONS = 'GET /api/v1/networks/N_1/clients/applicationUsage';

/**
 * Each client is a row whose values follow the order of `fields`. `last_seen` is in seconds, hence
 * the division by 1000.
 */
const listOf = (...ids: string[]) => ({
  fields: ['id', 'mac', 'last_seen', 'first_seen', 'sent', 'recv'],
  clients: ids.map((id) => [id, `mac ${id}`, Date.now() / 1000, 0, 1, 2]),
  ouis: {},
});
const network = (id: string, eid: string) => ({ id, eid, organizationId: '1', productTypes: ['wireless'] });

/**
 * The network has to be in the store before paths can be built, because its `eid` is looked up
 * there. The action log is emptied last, so `types()` starts with what the test itself dispatches.
 */
const open = async (answers: Answers) => {
  const opened = await openActionStore({}, answers, () => import('./clients'));
  const response = [network('N_1', 'cafe'), network('N_2', 'shop')];
  opened.dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', response });
  opened.dispatch({ type: 'SET_CURRENT_NETWORK', networkId: 'N_1' });
  opened.actions.length = 0;
  return opened;
};
/**
 * The base lets `URL` parse a relative address. Values come back as strings, and a repeated
 * parameter would keep its last value.
 */
const queryOf = (url: string) => Object.fromEntries(new URL(url, 'http://cloud').searchParams);

describe('the clients of a network', () => {
  it('come with their usage, then the blocked ones', async () => {
    const cloud = { [LIST]: listOf('a', 'b'), [HISTORIES]: [], [APPLICATIONS]: [] };
    const { dispatch, getClientsAndUseblocks, calls, sent, types, getState } = await open(cloud);
    await dispatch(getClientsAndUseblocks(7200, 0));
    expect(calls()).toEqual([LIST, HISTORIES, APPLICATIONS, LIST]);
    // The list takes its timespan from the state (604800, seven days), while the usage takes the
    // 7200 passed in. SSID 0 must appear in the query although it is falsy.
    expect(sent.map(({ url }) => queryOf(url))).toEqual([
      { filter: '0', timespan: '604800' },
      { clients: 'a,b', timespan: '7200', ssidNumber: '0' },
      { clients: 'a,b', timespan: '7200', ssidNumber: '0' },
      { filter: 'listed' },
    ]);
    expect(types().at(-1)).toBe('CLIENTS_AND_USEBLOCKS_FINISH');
    expect(Object.keys(getState().clients.items)).toEqual(['a', 'b']);
  });

  it('may be none', async () => {
    // Without clients the usage step is skipped, but the blocked list is still requested.
    const { dispatch, getClientsAndUseblocks, calls } = await open({ [LIST]: listOf() });
    await dispatch(getClientsAndUseblocks());
    expect(calls()).toEqual([LIST, LIST]);
  });

  it('stop loading after a failure too', async () => {
    // No call has an answer, so the first one rejects and the later steps never start. The loading
    // flags must be cleared all the same.
    const { dispatch, getClientsAndUseblocks, getState, calls } = await open({});
    await expect(dispatch(getClientsAndUseblocks())).rejects.toBe('No such path');
    expect(calls()).toEqual([LIST]);
    expect(getState().loading).toMatchObject({ clientsFetching: false, clientsAndUseBlocksFetching: false });
  });

  it('stay out of the network that the user went to meanwhile', async () => {
    const { dispatch, getState, ...creators } = await open({
      [LIST]: listOf('a'),
      [HISTORIES]: [{ clientId: 'a', usageHistory: [] }],
      [APPLICATIONS]: [{ clientId: 'a', applicationUsage: [] }],
      'GET /api/v1/networks/N_1/policies/byClient': [{ mac: 'a' }],
      'GET /api/v1/networks/N_1/wireless/clients/a/connectivityEvents': [{ band: '5' }],
      'POST /n/cafe/manage/usage/update_lcd': {},
      'POST /n/cafe/manage/usage/set_many_policies': {},
    });
    // Every creator here starts synchronously, so all the work belongs to `N_1` and the switch
    // below comes before any answer can be handled.
    const work = Promise.all([
      dispatch(creators.getClients()),
      dispatch(creators.getClientUsage(['a'])),
      dispatch(creators.getClientPoliciesNewEndpoint()),
      dispatch(creators.getWirelessClientConnectivityEvents({ id: 'a' })),
      dispatch(creators.updateClient({ id: 'a', description: 'Till' })),
      dispatch(creators.setManyPolicies('cafe', { ids: ['a'] })),
    ]);
    dispatch({ type: 'SET_CURRENT_NETWORK', networkId: 'N_2' });
    // Taken after the switch, so that what the switch itself does to the clients isn't mistaken
    // for a late answer.
    const untouched = getState().clients;
    await work;
    expect(getState().clients).toEqual(untouched);
  });
});

describe('usage', () => {
  it('is asked for 200 clients at a time, all at once', async () => {
    const { dispatch, getClientUsage, sent } = await open({ [HISTORIES]: [], [APPLICATIONS]: [] });
    const ids = Array.from({ length: 450 }, (_, i) => `k${i}`);
    const loading = dispatch(getClientUsage(ids));
    // Read before `loading` is awaited, which proves that no batch waits for another. 450 ids make
    // chunks of 200, 200 and 50, with two requests for each chunk.
    const sizes = sent.map(({ url }) => queryOf(url).clients.split(',').length);
    expect(sizes).toEqual([200, 200, 200, 200, 50, 50]);
    expect(queryOf(sent[0].url)).not.toHaveProperty('ssidNumber');
    await loading;
  });

  it('needs clients', async () => {
    const { dispatch, getClientUsage, getClientUsageHistories, calls } = await open({});
    // No ids means no chunks, so the combined loader resolves with an empty list. The single
    // loader rejects without a reason instead.
    expect(await dispatch(getClientUsage([]))).toEqual([]);
    await expect(dispatch(getClientUsageHistories([], 7200))).rejects.toBeUndefined();
    expect(calls()).toEqual([]);
  });

  it('is stored by network, SSID and timespan', async () => {
    const useblocks = { rusage: { 19: { 5: [1, 2] } } };
    const cloud = { 'GET /n/cafe/manage/usage/network_useblocks': useblocks };
    const { dispatch, getNetworkUseblocks, getSsidUseblocks, getState } = await open(cloud);
    await dispatch(getNetworkUseblocks('N_1', 'cafe', 86400));
    await dispatch(getSsidUseblocks('N_1', 'cafe', 0, 86400));
    // A network has one record with a property for each timespan. An SSID has a flat key made of
    // network, SSID number and timespan.
    expect(getState().networkUseblocks.items).toEqual({ N_1: { id: 'N_1', 86400: useblocks } });
    expect(getState().ssidUseblocks.items).toEqual({ 'N_1:0:86400': useblocks });
  });

  it('of single applications names rules and sources', async () => {
    const call = 'GET /n/cafe/manage/usage/rule_useblocks';
    const answer = { allnode: { nruseblocks: { 19: { 5: {} } } } };
    const { dispatch, getRuleUseblocks, getState, sent } = await open({ [call]: answer });
    await dispatch(getRuleUseblocks('cafe', 'N_1', [5, 6], ['a', 'b'], 86400));
    // Lists are joined with spaces, encoded as `%20`. The times depend on the clock, so just their
    // form is checked.
    expect(sent[0].url).toMatch(
      /\?csid=19&csrid=5%206&f=netruseblocks&src=a%20b&ssid=-1&t0=[\d.]+&t1=[\d.]+$/,
    );
    expect(getState().entities.ruleUseblocks).toEqual({ N_1: { id: 'N_1', 86400: { 19: { 5: {} } } } });
  });
});

test('changes are stored once the cloud has taken them', async () => {
  const cloud = {
    'POST /n/cafe/manage/usage/set_many_policies': { wiredGroupNum: '1' },
    'POST /n/cafe/manage/usage/update_lcd': {},
  };
  const { dispatch, setManyPolicies, updateClient, getState, sent } = await open(cloud);
  await dispatch(setManyPolicies('cafe', { ids: ['a', 'b'], access: 'blocked' }));
  await dispatch(updateClient({ id: 'a', description: 'Till' }));
  // The policy answer is merged into each of the two clients. The answer to the rename is empty,
  // so the description comes from the request.
  expect(getState().clients.items).toEqual({
    a: { id: 'a', wiredGroupNum: '1', description: 'Till' },
    b: { id: 'b', wiredGroupNum: '1' },
  });
  expect(sent.at(-1)?.body).toEqual({ id: 'a', description: 'Till', desc: 'Till' });
  await expect(dispatch(setManyPolicies('shop', { ids: ['c'] }))).rejects.toBe('No such path');
  expect(getState().clients.items).not.toHaveProperty('c');
});

test('the last connections of a client', async () => {
  const call = 'GET /api/v1/networks/N_1/wireless/clients/a/connectivityEvents';
  const { dispatch, getWirelessClientConnectivityEvents, setClientInfo, getState, sent, calls } = await open({
    [call]: [{ band: '5' }],
  });
  // A client that has left the list meanwhile must not come back without its name.
  await dispatch(getWirelessClientConnectivityEvents({ id: 'a' }));
  expect(getState().clients.items).toEqual({});
  dispatch(setClientInfo({ id: 'a' }));
  await dispatch(getWirelessClientConnectivityEvents({ id: 'a' }));
  expect(sent.at(-1)?.url).toContain('?perPage=3&types%5B%5D=connection');
  expect(getState().clients.items.a.band).toBe('5');
  // Without a client id it rejects before the token is fetched, so the calls below still number
  // two pairs.
  await expect(dispatch(getWirelessClientConnectivityEvents({}))).rejects.toBe('Network error');
  expect(calls()).toEqual(['POST /mobile/token', call, 'POST /mobile/token', call]);
});

test.each([
  [undefined, undefined],
  ['7', [['reqid', '7']]],
])('a ping with the request id %s', async (reqid, fields) => {
  const call = 'POST /n/cafe/manage/nodes/clientarping_data/5';
  const { dispatch, getClientPing, sent } = await open({ [call]: {} });
  await dispatch(getClientPing('cafe', '5', 'aa:bb', reqid));
  const body = sent.at(-1)?.body;
  // Spreading a form gives its name and value pairs. Without a request id there must be no body at
  // all.
  expect(body instanceof FormData ? [...body] : body).toEqual(fields);
  expect(sent.at(-1)?.headers.get('accept')).toBe('application/json');
});
