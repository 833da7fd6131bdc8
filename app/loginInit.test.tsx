// @vitest-environment jsdom
import { rootReducer } from '@korrin/store/rootReducer';
import { loadBuild } from '@test/loadBuild';
import { stateWith } from '@test/rootState';
import { act, cleanup, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

const cloud = vi.hoisted(() => ({ roles: vi.fn(), token: vi.fn() }));
vi.mock('@korrin/store/actions/initialEntities', () => ({
  fetchOrgNFOs: () => () => Promise.resolve(),
  fetchNetworkAccessRoles: () => (_dispatch: unknown, getState: () => { kvoconf: object }) =>
    cloud.roles(Reflect.get(getState().kvoconf, 'currentNetwork')),
}));
vi.mock('@korrin/store/callApi', async (original) => ({
  ...(await original<object>()),
  fetchCSRFToken: () => () => cloud.token(),
}));

const mustSetUp = {
  response: { state: { destination: 'sms_auth_config', options: { xhr_text: 'need sms auth' } } },
};

beforeEach(() => {
  vi.useFakeTimers();
  cloud.roles.mockReset().mockResolvedValue(undefined);
  cloud.token.mockReset().mockResolvedValue({ response: {} });
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const start = async (flavour: 'lumo' | 'enterprise' = 'lumo', network = 'N_1') => {
  const { default: useLoginInitState } = await loadBuild({ flavour }, () => import('./loginInit'));
  const fresh = stateWith();
  const store = legacy_createStore(
    rootReducer,
    { ...fresh, kvoconf: { ...fresh.kvoconf, currentNetwork: network } },
    applyMiddleware(thunk),
  );
  const phases: string[] = [];
  const { result } = renderHook(
    () => {
      const state = useLoginInitState();
      if (phases.at(-1) !== state[0]) phases.push(state[0]);
      return state;
    },
    { wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider> },
  );
  const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  return {
    phases,
    phase: () => result.current[0],
    wait,
    send: (type: string, fields: object = {}) =>
      act(async () => {
        store.dispatch({ type, ...fields });
      }),
    signIn: async () => {
      await act(async () => {
        store.dispatch({ type: 'ORG_CHOSEN' });
      });
      await wait(800);
    },
    finish: () => act(async () => result.current[1](true)),
  };
};

const answerLater = () => {
  let answer = () => {};
  cloud.roles.mockReturnValueOnce(
    new Promise<void>((resolve) => {
      answer = resolve;
    }),
  );
  return () => act(async () => answer());
};

it('leads from the sign-in over the access roles to the ready app, and back at the sign-out', async () => {
  const app = await start();
  await app.wait(800);
  const rolesAreThere = answerLater();
  await app.signIn();
  expect(app.phase()).toBe('fetchingUserAccessRoles');
  await rolesAreThere();
  await app.finish();
  await app.send('WIPE_REDUX');
  await app.signIn();
  expect(app.phases.slice(app.phases.indexOf('notComplete'))).toEqual([
    'notComplete',
    'fetchingUserAccessRoles',
    'notComplete',
    'complete',
    'notAuthenticated',
    'notComplete',
    'fetchingUserAccessRoles',
    'notComplete',
  ]);
});

it('loads the roles once for each network, also for one that was chosen during a load', async () => {
  const app = await start();
  await app.signIn();
  await app.finish();
  const rolesAreThere = answerLater();
  await app.send('SET_CURRENT_NETWORK', { networkId: 'N_2' });
  await app.send('SET_CURRENT_NETWORK', { networkId: 'N_3' });
  expect(app.phase()).toBe('fetchingUserAccessRoles');
  await rolesAreThere();
  await app.wait(2000);
  // All networks at once have no roles of their own.
  await app.send('SET_CURRENT_NETWORK', { networkId: null });
  await app.wait(2000);
  expect(cloud.roles.mock.calls).toEqual([['N_1'], ['N_2'], ['N_3']]);
  expect(app.phase()).toBe('complete');
});

it('goes on when the roles cannot be loaded', async () => {
  cloud.roles.mockRejectedValue(new Error('offline'));
  const app = await start();
  await app.signIn();
  expect(app.phase()).toBe('notComplete');
  expect(cloud.roles).toHaveBeenCalledOnce();
});

it.each([
  ['lumo', mustSetUp, 'twoFactor'],
  ['enterprise', mustSetUp, 'notComplete'],
  [
    'lumo',
    { response: { state: { destination: 'sms_auth_config', options: { xhr_text: '' } } } },
    'notComplete',
  ],
] as const)('%s: a token answer of %o leads to %s', async (flavour, answer, phase) => {
  cloud.token.mockResolvedValue(answer);
  const app = await start(flavour);
  await app.signIn();
  expect(app.phase()).toBe(phase);
});

it('asks nobody to set up a second factor for the user before', async () => {
  cloud.token.mockResolvedValueOnce(mustSetUp).mockRejectedValueOnce('offline');
  const app = await start();
  await app.signIn();
  expect(app.phase()).toBe('twoFactor');
  await app.send('WIPE_REDUX');
  await app.signIn();
  expect(app.phase()).toBe('notComplete');
});

it('puts the reset of a second factor before everything else', async () => {
  cloud.token.mockResolvedValue(mustSetUp);
  answerLater();
  const app = await start();
  await app.send('SET_RESET_TFA');
  await app.signIn();
  expect(app.phase()).toBe('twoFactorReset');
});

it('mounts the screens anew for 800 ms after a change of the language, whatever follows it', async () => {
  const app = await start();
  await app.signIn();
  await app.finish();
  await app.send('SET_CURRENT_LOCALE', { locale: 'de' });
  await app.wait(500);
  await app.send('SET_CURRENT_LOCALE', { locale: 'fr' });
  await app.wait(299);
  expect(app.phase()).toBe('localeChanging');
  await app.wait(1);
  expect(app.phase()).toBe('complete');
});
