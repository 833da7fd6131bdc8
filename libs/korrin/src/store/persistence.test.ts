import type { Flavour, OperatingSystem } from '@korrin/platform/build';
import { loadBuild } from '@test/loadBuild';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { StoreAction } from './reducerHelpers';

/** The storage, which outlives the app. */
const disk = vi.hoisted(() => ({
  records: new Map<string, unknown>(),
  isFull: false,
  isRead: Promise.resolve(),
}));

vi.mock('@korrin/platform/pageDatabase', () => ({
  readRecord: async (key: string) => {
    await disk.isRead;
    return disk.records.get(key);
  },
  readOrAddRecord: async (key: string, value: unknown) => {
    if (!disk.records.has(key)) disk.records.set(key, value);
    return disk.records.get(key);
  },
  writeRecord: async (key: string, value: unknown) => {
    if (disk.isFull) throw new Error('QuotaExceededError');
    disk.records.set(key, value);
  },
  replaceRecord: async (key: string, before: unknown, value: unknown) => {
    if (disk.isFull) throw new Error('QuotaExceededError');
    if (disk.records.get(key) !== before) return false;
    disk.records.set(key, value);
    return true;
  },
  removeRecord: async (key: string) => void disk.records.delete(key),
}));

/** Starts the app again. The `early` actions are dispatched before the stored copy has been restored. */
const start = (flavour: Flavour = 'lumo', early: StoreAction[] = [], os: OperatingSystem = 'web') =>
  loadBuild({ flavour, os }, async () => {
    const { setupStorePersistor, store } = await import('./store');
    const { flushStore } = await import('./persistence');
    const initialState = store.getState();
    const restored = setupStorePersistor();
    early.forEach(store.dispatch);
    void flushStore();
    await restored;
    // Without this wait, the app of one test could still write during the next test.
    await flushStore();
    const run = async (...actions: StoreAction[]) => {
      actions.forEach(store.dispatch);
      await flushStore();
    };
    return { getState: store.getState, initialState, run };
  });

const lastSeen = new Date(1.7e12);
// So long that it's encrypted in several pieces.
const description = 'Café 🥐'.repeat(50_000);
const client = { id: 'k1', mac: 'aa', lastSeen, notes: '2024-01-01T00:00:00.000Z', description };
const session: StoreAction[] = [
  { type: 'SET_CURRENT_USER', user: 'ann@example.com' },
  { type: 'GET_TWO_FACTOR_SECRET_SUCCESS', response: { secret: 'topsecret', auth_username: 'ann' } },
  { type: 'ORG_CHOSEN' },
  { type: 'LOGIN_REQUEST' },
  { type: 'CSRF_TOKEN_SUCCESS', response: { state: { options: { error: 'Too late' } } } },
  { type: 'REGISTER_REQUEST' },
  { type: 'NODES_REQUEST' },
  { type: 'SET_CURRENT_NETWORK', networkId: 'N_1' },
  { type: 'DEVICE_USAGE_SUCCESS', response: { entities: { clients: { k1: client } }, result: [] } },
  { type: 'SET_SELECTED_VLAN_ID', payload: { vlanId: 7 } },
];

beforeEach(() => {
  disk.records.clear();
  disk.isFull = false;
  disk.isRead = Promise.resolve();
});

describe('a restart', () => {
  it('brings the session back, but no secret and no wait for a request of before', async () => {
    await (await start()).run(...session);
    expect(disk.records.get('root')).not.toMatch(/ann@example|N_1/);

    const { getState, initialState } = await start();
    const state = getState();
    expect(state.auth).toMatchObject({
      isAuthenticated: true,
      twoFactorUsername: 'ann',
      twoFactorSecret: null,
      errorMessage: 'Too late',
    });
    expect([state.auth.isFetching, state.registration.isRegisteringAccount]).toEqual([false, false]);
    expect(state.loading.fetchingNodes).toBe(true);
    expect(state.entities.clients).toEqual({ k1: client });
    expect(state.navigation).toEqual(initialState.navigation);
  });

  it('keeps the session alone in the enterprise flavour', async () => {
    await (await start('enterprise')).run(...session);
    const { getState, initialState } = await start('enterprise');
    const { auth, kvoconf, preferences, entities, loading } = getState();
    expect([auth.isAuthenticated, kvoconf.currentNetwork, preferences.currentUser]).toEqual([
      true,
      'N_1',
      'ann@example.com',
    ]);
    expect({ entities, loading }).toEqual({ entities: initialState.entities, loading: initialState.loading });
  });

  it('keeps what was changed before the copy was there', async () => {
    await (await start()).run(...session);
    const { getState } = await start('lumo', [{ type: 'SET_CURRENT_NETWORK', networkId: 'N_2' }]);
    expect(getState().kvoconf.currentNetwork).toBe('N_2');
    expect(getState().auth.isAuthenticated).toBe(true);
  });
});

it("leaves the copy alone once another tab's user has signed in", async () => {
  const { run } = await start();
  await run();
  const copy = disk.records.get('root');
  await run({ type: 'SET_SESSION_MARK', mark: 'of an earlier session' }, ...session);
  expect(disk.records.get('root')).toBe(copy);
  await run({ type: 'SET_SESSION_MARK' });
  expect(disk.records.get('root')).not.toBe(copy);
});

it.each(['lumo', 'enterprise'] as const)(
  '%s: the organisations and networks are there at once',
  async (flavour) => {
    const cafe = { id: '11', eid: 'cafe', name: 'Café' };
    const bar = { id: 'N_1', organizationId: '11', eid: 'bar', name: 'Bar' };
    const answers = [
      { type: 'ORG_GET_SUCCESS', response: [cafe], meta: {} },
      { type: 'ORG_NETWORKS_GET_SUCCESS', response: [bar], meta: {} },
    ];
    await (await start(flavour)).run(...session, ...answers);
    const { getState } = await start(flavour, [
      { type: 'SET_SEARCH_TEXT', searchKey: 'NODES', searchText: 'ap' },
    ]);
    expect(getState().api).toMatchObject({ orgs: [cafe], orgNetworks: [bar] });
  },
);

it('waits for a slow device as long as it takes, and writes nothing over the copy meanwhile', async () => {
  await (await start()).run(...session);
  const copy = disk.records.get('root');
  let read = () => {};
  disk.isRead = new Promise((resolve) => {
    read = resolve;
  });
  vi.useFakeTimers();
  const started = start('lumo', [{ type: 'SET_CURRENT_NETWORK', networkId: 'N_2' }]);
  await vi.advanceTimersByTimeAsync(60 * 60_000);
  vi.useRealTimers();
  expect(disk.records.get('root')).toBe(copy);
  read();
  const { getState } = await started;
  expect(getState().auth.isAuthenticated).toBe(true);
  expect(getState().kvoconf.currentNetwork).toBe('N_2');
});

it('waits for the user of a locked phone, which gives no key to an app that a notification has woken', async () => {
  await (await start()).run(...session);
  let unlock: (() => void) | undefined;
  let isLocked = true;
  const secureStore = await vi.importActual<typeof import('@korrin/platform/secureStore')>(
    '@korrin/platform/secureStore',
  );
  const unlessLocked = async <Result>(use: () => Promise<Result>) => (isLocked ? null : use());
  vi.doMock('@korrin/platform/secureStore', () => ({
    storeKey: () => unlessLocked(secureStore.storeKey),
    sealText: (text: string) => unlessLocked(() => secureStore.sealText(text)),
    openText: (text: string) => unlessLocked(() => secureStore.openText(text)),
  }));
  vi.doMock('@korrin/platform/appState', () => ({
    currentAppState: () => (isLocked ? 'background' : 'active'),
    onAppStateChange: (listener: () => void) => {
      unlock = listener;
      return () => {};
    },
  }));

  const started = start();
  await vi.waitFor(() => expect(unlock).toBeDefined());
  isLocked = false;
  unlock?.();
  expect((await started).getState().auth.isAuthenticated).toBe(true);
  vi.doUnmock('@korrin/platform/secureStore');
  vi.doUnmock('@korrin/platform/appState');
});

it.each([
  ['web', undefined],
  ['ios', 'flat-white'],
] as const)('%s: the copy says of a Wi-Fi key or another secret %s', async (os, kept) => {
  const secret = 'flat-white';
  const radiusServers = [{ port: 1812, secret }];
  const ssid = { number: 0, name: 'Guests', psk: secret, qrCode: secret, radiusServers };
  const ssids = { type: 'SET_REDUX_SSIDS', networkId: 'N_1', ssids: [ssid] };
  await (await start('lumo', [], os)).run(ssids);
  const { getState } = await start('lumo', [], os);
  const [stored] = getState().ssids.N_1?.wireless ?? [];
  expect(stored).toEqual({ ...ssid, psk: kept, qrCode: kept, radiusServers: [{ port: 1812, secret: kept }] });
});

describe('two tabs of a browser', () => {
  const keeper = (values: Map<string, string>) => ({
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => void values.set(key, value),
    removeItem: (key: string) => void values.delete(key),
  });
  /** Opens a tab with its own storage and the storage that all tabs share. */
  const openTab = async (own = new Map<string, string>(), shared = new Map([['tavrin.session', 'ours']])) => {
    vi.stubGlobal('window', { sessionStorage: keeper(own), localStorage: keeper(shared) });
    const tab = await start();
    return { own, ...tab, place: () => tab.getState().kvoconf.currentNetwork };
  };
  const networksOf = (organizationId: string, ...ids: string[]) => ({
    type: 'ORG_NETWORKS_GET_SUCCESS',
    response: ids.map((id) => ({ id, organizationId })),
    meta: {},
  });
  const atTheCafe = [
    { type: 'SET_CURRENT_ORGANIZATION', organization: '11' },
    networksOf('11', 'N_1', 'N_2'),
  ];
  const signedIn = [...session, ...atTheCafe, { type: 'SET_SESSION_MARK', mark: 'ours' }];
  afterEach(() => vi.unstubAllGlobals());

  it.each<[string, (own: Map<string, string>) => unknown, string]>([
    ['its own site after a reload', () => {}, 'N_1'],
    ['the other’s when it is new', (own) => own.clear(), 'N_2'],
    ['the other’s when its own can’t be read', (own) => own.set('tavrin.place', '{'), 'N_2'],
    [
      'the other’s when its own is of an earlier session',
      (own) => own.set('tavrin.place', String(own.get('tavrin.place')).replace('ours', 'theirs')),
      'N_2',
    ],
  ])('one has %s', async (_, change, expected) => {
    const first = await openTab();
    await first.run(...signedIn);
    const second = await openTab();
    await second.run({ type: 'SET_CURRENT_NETWORK', networkId: 'N_2' }, { type: 'SET_CLIENT_INFO', client });
    change(first.own);
    const again = await openTab(first.own);
    expect(again.place()).toBe(expected);
    // The stored clients belong to the other tab's site, so a tab that returns to its own site must drop them.
    expect(Object.keys(again.getState().clients.items)).toHaveLength(expected === 'N_2' ? 1 : 0);
  });

  it('a tab goes on, and to the site of the copy, in a browser that keeps nothing for it', async () => {
    const first = await openTab();
    await first.run(...signedIn);
    const full = () => {
      throw new Error('QuotaExceededError');
    };
    vi.stubGlobal('window', { ...window, sessionStorage: { ...keeper(first.own), setItem: full } });
    await first.run({ type: 'SET_CURRENT_NETWORK', networkId: 'N_2' });
    expect((await openTab(first.own)).place()).toBe('N_2');
  });

  it('a tab finds its site again that was loaded once more while the cloud refused the networks', async () => {
    const tab = await openTab();
    await tab.run(...signedIn);
    await tab.run(networksOf('22', 'N_9'), { type: 'SET_CURRENT_NETWORK', networkId: null });
    expect((await openTab(tab.own)).place()).toBe('N_1');
  });

  it('a tab at a company without a site doesn’t come back to the site of the company before', async () => {
    const tab = await openTab();
    await tab.run(...signedIn);
    await tab.run(
      { type: 'SET_CURRENT_ORGANIZATION', organization: '22' },
      networksOf('22'),
      // This action makes the tab note its site again, which must not bring back the previous one.
      { type: 'SET_SSO_ACCESS_ORG' },
      { type: 'SET_CURRENT_NETWORK', networkId: null },
    );
    expect((await openTab(tab.own)).place()).toBeUndefined();
  });

  it('each leaves the settings alone that it hasn’t changed', async () => {
    const first = await openTab();
    await first.run(...signedIn, { type: 'SET_CURRENT_LOCALE', locale: 'en' });
    const second = await openTab();
    await second.run(
      { type: 'SET_CURRENT_LOCALE', locale: 'de' },
      { type: 'SET_HOME_SCREEN_CARDS_ORDER', homeScreenCardsOrder: ['CLIENTS', 'HEALTH'] },
      { type: 'SET_THEME', theme: 'dark', stagedTheme: 'dark' },
    );
    const settings = async () => {
      const { kvoconf, preferences } = (await openTab()).getState();
      return { locale: kvoconf.currentLocale, ...Object(preferences['ann@example.com']) };
    };
    await first.run({ type: 'INCREASE_HOME_VISITS' });
    await first.run({ type: 'SET_CURRENT_NETWORK', networkId: 'N_3' });
    const chosen = { locale: 'de', theme: 'dark', homeScreenCardsOrder: ['CLIENTS', 'HEALTH'] };
    expect(await settings()).toMatchObject({ ...chosen, numberOfHomeVisits: 1 });
    await first.run({ type: 'SET_CURRENT_LOCALE', locale: 'fr' });
    expect(await settings()).toMatchObject({ ...chosen, locale: 'fr' });
  });

  it('none adds the devices that were scanned for its site to those of another site', async () => {
    const scan = (scannedFor: string, ...serials: string[]) => {
      const scanned = Object.fromEntries(serials.map((serial) => [serial, {}]));
      return { type: 'ONBOARDING_SET_SCANNED', user: 'ann@example.com', scanned, scannedFor };
    };
    const first = await openTab();
    await first.run(...signedIn, scan('N_1', 'Q1'));
    await (await openTab()).run(scan('N_2', 'P6'));
    const { type: _, user, ...latest } = scan('N_1', 'Q1', 'Q3');
    await first.run(scan('N_1', 'Q1', 'Q3'));
    expect((await openTab()).getState().onboarding[user]).toEqual(latest);
  });
});

describe('a copy that can’t be read', () => {
  const breakCopy = (change: (copy: string) => unknown) => () =>
    disk.records.set('root', change(String(disk.records.get('root'))));
  it.each([
    ['cut off', breakCopy((copy) => copy.slice(0, copy.length / 2))],
    ['of an older kind', breakCopy(() => '{"auth":"{}","_persist":"{}"}')],
    ['changed', breakCopy((copy) => copy.replace(/auth:..../, 'auth:AAAA'))],
    ['of another key', () => disk.records.delete('storeKey')],
  ])('%s means a fresh start', async (_, damage) => {
    await (await start()).run(...session);
    damage();
    const { getState, initialState, run } = await start();
    expect(getState()).toMatchObject(initialState);
    await run({ type: 'ORG_CHOSEN' });
    expect((await start()).getState().auth.isAuthenticated).toBe(true);
  });
});

it('goes on with a full disk, and with the copy of before', async () => {
  const { getState, run } = await start();
  await run({ type: 'SET_CURRENT_NETWORK', networkId: 'N_1' });
  disk.isFull = true;
  await run({ type: 'SET_CURRENT_NETWORK', networkId: 'N_2' });
  expect(getState().kvoconf.currentNetwork).toBe('N_2');
  expect((await start()).getState().kvoconf.currentNetwork).toBe('N_1');
});
