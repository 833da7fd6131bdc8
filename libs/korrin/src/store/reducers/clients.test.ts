/*
 * Feeds plain action objects to the client reducer and the two useblocks reducers and compares the
 * states that come back. Most cases start from `held`, which has one client for each reason to
 * stay or go. The merging of lists depends on the app that is built, so those cases load the
 * module again through `loadBuild` with a flavour, while the rest use the static import. Where
 * `toBe` compares states or items, the reference is what matters: an answer without news must give
 * back the same object.
 */
import { loadBuild } from '@test/loadBuild';
import { describe, expect, it, test } from 'vitest';
import type { NetworkClient } from '../records';
import { clients, initialState, networkUseblocks, ssidUseblocks } from './clients';

/**
 * Times count back from now, so that a client's age relative to the timespan is the same whenever
 * the tests run.
 */
const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000);
const client = (id: string, fields: Partial<NetworkClient> = {}): NetworkClient => ({
  id,
  mac: id,
  lastSeen: hoursAgo(1),
  ...fields,
});
const listOf = (...items: NetworkClient[]) => Object.fromEntries(items.map((item) => [item.id, item]));
/**
 * With the 7200 seconds of `answer`, 'recent' (1 hour) is inside the period and 'gone' (3 hours)
 * outside. 'blocked' is as old as 'gone' and differs in `wirelessGroupNums`, so if it stays, its
 * age isn't the reason.
 */
const held = {
  ...initialState,
  items: listOf(
    client('recent'),
    client('gone', { lastSeen: hoursAgo(3) }),
    client('blocked', { lastSeen: hoursAgo(3), wirelessGroupNums: '2,1' }),
  ),
};
const answer = (response: unknown) => ({
  type: 'CLIENT_LIST_JSON_SUCCESS',
  response,
  meta: { timespan: 7200 },
});

describe('a list of clients', () => {
  // The answer lists 'recent' and 'new'. The lumo app also keeps the held 'blocked', while the
  // enterprise app keeps just what the answer lists. The order counts: a key that is spread again
  // keeps its first position, so 'recent' stays in front although its record is replaced.
  test.each([
    ['lumo', ['recent', 'blocked', 'new']],
    ['enterprise', ['recent', 'new']],
  ] as const)('in the %s app', async (flavour, ids) => {
    const module = await loadBuild({ flavour }, () => import('./clients'));
    const fresh = client('recent', { description: 'Till' });
    const { items, status } = module.clients(held, answer(listOf(fresh, client('new'))));
    expect(Object.keys(items)).toEqual(ids);
    expect(items.recent).toBe(fresh);
    expect(status).toBe('Success');
  });

  // With `isPart` the answer is laid over all held clients, so even 'gone' stays and 'new' comes
  // last.
  it('of the blocked ones takes the place of no other', async () => {
    const module = await loadBuild({ flavour: 'enterprise' }, () => import('./clients'));
    const listed = answer(listOf(client('new')));
    const { items } = module.clients(held, { ...listed, meta: { ...listed.meta, isPart: true } });
    expect(Object.keys(items)).toEqual(['recent', 'gone', 'blocked', 'new']);
  });

  // The list for the period says 700, and the later partial list says 100 for the same client. The
  // held figure must win.
  it('of the blocked ones leaves the usage of the chosen period', () => {
    const used = (total: number) => listOf(client('a', { usage: { sent: 0, recv: total, total } }));
    const week = clients(initialState, answer(used(700)));
    const listed = answer(used(100));
    const { items } = clients(week, { ...listed, meta: { ...listed.meta, isPart: true } });
    expect(items.a.usage?.total).toBe(700);
  });

  it('that says nothing new changes nothing for its readers', () => {
    // The two lists are equal but share no objects, not even the `Date`, so the reducer has to
    // compare by value to return `loaded`.
    const items = listOf(client('a', { lastSeen: new Date(5) }));
    const loaded = clients(initialState, answer(items));
    const again = listOf(client('a', { lastSeen: new Date(5) }));
    expect(clients(loaded, answer(again))).toBe(loaded);
    // The request changes the status, so the whole state can't be the same object after the
    // answer, but `items` still must be.
    const asked = clients(loaded, { type: 'CLIENT_LIST_JSON_REQUEST' });
    expect(clients(asked, answer(again)).items).toBe(loaded.items);
  });

  // A failure changes nothing but the status. A missing response doesn't even do that, hence
  // `toBe`.
  it('that failed, or came for a network that was left, leaves the clients', () => {
    expect(clients(held, { type: 'CLIENT_LIST_JSON_FAILURE' })).toEqual({ ...held, status: 'Failure' });
    expect(clients(held, answer(undefined))).toBe(held);
  });
});

test('usage is kept by client', () => {
  // This is 60.9 seconds after the epoch. The expected 60 shows that the fraction is cut off, as
  // rounding would give 61.
  const point = { ts: '1970-01-01T00:01:00.900Z', received: 1, sent: 2 };
  const histories = (clientId: string) => ({
    type: 'CLIENT_USAGE_HISTORIES_SUCCESS',
    response: [{ clientId, usageHistory: [point] }],
  });
  const usageHistories = { a: [[60, 1, 2]], b: [[60, 1, 2]] };
  expect(clients(clients(held, histories('a')), histories('b'))).toEqual({ ...held, usageHistories });

  const applicationUsage = [{ application: 'Mail', received: 1, sent: 2 }];
  // The application's name moves from a field to the key, and a usage of `null` becomes an empty
  // record.
  const response = [
    { clientId: 'a', applicationUsage },
    { clientId: 'b', applicationUsage: null },
  ];
  expect(clients(held, { type: 'CLIENT_APPLICATION_USAGES_SUCCESS', response }).applicationUsages).toEqual({
    a: { Mail: { received: 1, sent: 2 } },
    b: {},
  });
});

test('changes of one client', () => {
  // The action carries two fields; `mac` and `lastSeen` must survive the merge.
  const named = clients(held, { type: 'SET_CLIENT_INFO', client: { id: 'recent', description: 'Till' } });
  expect(named.items).toEqual({ ...held.items, recent: { ...held.items.recent, description: 'Till' } });
  const type = 'WIRELESS_CLIENT_CONNECTIVITY_EVENTS_SUCCESS';
  const meta = { clientId: 'recent' };
  // The first event decides the band, whatever follows it.
  expect(clients(held, { type, response: [{ band: '5' }, { band: '2.4' }], meta }).items.recent.band).toBe(
    '5',
  );
  // An empty list has no first event, so the band is `undefined` while the client stays listed.
  expect(clients(held, { type, response: [], meta }).items.recent.band).toBeUndefined();
  expect(Object.keys(clients(held, { type: 'DELETE_CLIENT_PII_SUCCESS', meta }).items)).toEqual([
    'gone',
    'blocked',
  ]);
});

// `toBe` asks for the very object: `held` untouched if the reload is skipped, else the exported
// `initialState`.
test.each([
  [{ type: 'SET_TIMESPAN', timespan: 7200, meta: { skipReload: true } }, held],
  [{ type: 'SET_TIMESPAN', timespan: 7200, meta: { skipReload: false } }, initialState],
  [{ type: 'SET_CURRENT_NETWORK', networkId: 'N_2' }, initialState],
  [{ type: 'WIPE_REDUX' }, initialState],
])('%j', (action, expected) => {
  expect(clients(held, action)).toBe(expected);
});

test('useblocks: one network at a time, and every SSID', () => {
  const entry = { id: 'N_1', 86400: {} };
  const response = { entities: { networkUseblocks: { N_1: entry } }, result: 'N_1' };
  // Another network's useblocks, which must be gone after the answer for N_1. The SSID reducer
  // below does the opposite and keeps its earlier key.
  const other = { items: { N_2: { id: 'N_2' } } };
  expect(networkUseblocks(other, { type: 'NETWORK_USEBLOCKS_SUCCESS', response })).toEqual({
    items: { N_1: entry },
  });
  const meta = { networkId: 'N_1', ssidNumber: 0, timespan: 86400 };
  const before = { items: { 'N_1:1:86400': {} } };
  expect(ssidUseblocks(before, { type: 'SSID_USEBLOCKS_SUCCESS', response: {}, meta }).items).toEqual({
    'N_1:1:86400': {},
    'N_1:0:86400': {},
  });
});
