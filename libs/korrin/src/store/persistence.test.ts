import type { Flavour } from '@korrin/platform/build';
import { loadBuild } from '@test/loadBuild';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { StoreAction } from './reducerHelpers';

/** What outlives the app. */
const disk = vi.hoisted(() => ({ records: new Map<string, unknown>(), isFull: false }));

vi.mock('@korrin/platform/pageDatabase', () => ({
  readRecord: async (key: string) => disk.records.get(key),
  readOrAddRecord: async (key: string, value: unknown) => {
    if (!disk.records.has(key)) disk.records.set(key, value);
    return disk.records.get(key);
  },
  writeRecord: async (key: string, value: unknown) => {
    if (disk.isFull) throw new Error('QuotaExceededError');
    disk.records.set(key, value);
  },
  removeRecord: async (key: string) => void disk.records.delete(key),
}));

/** Starts the app anew; `early` actions come before the stored copy is there. */
const start = (flavour: Flavour = 'lumo', early: StoreAction[] = []) =>
  loadBuild({ flavour }, async () => {
    const { legacy_createStore } = await import('redux');
    const { rootReducer } = await import('./rootReducer');
    const { flushStore, persisted, startPersistence } = await import('./persistence');
    const initialState = rootReducer(undefined, { type: '' });
    const store = legacy_createStore(persisted(rootReducer, initialState));
    const persistor = startPersistence(store);
    early.forEach(store.dispatch);
    await vi.waitFor(() => expect(persistor.getState().bootstrapped).toBe(true));
    const run = async (...actions: StoreAction[]) => {
      actions.forEach(store.dispatch);
      await flushStore();
    };
    return { getState: store.getState, initialState, run };
  });

const lastSeen = new Date(1.7e12);
// Long enough for several pieces.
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
