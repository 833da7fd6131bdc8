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

/**
 * Hoisted because the factories of the mocks below refer to it. Each test sets here what the cloud
 * answers.
 */
const cloud = vi.hoisted(() => ({
  roles: vi.fn(),
  token: vi.fn(),
  findNetwork: vi.fn(),
  leaveLost: vi.fn(),
}));
// The action creators return the spies themselves, so dispatching one of these actions calls its
// spy as a thunk.
vi.mock('@korrin/store/actions/switchOrganization', () => ({
  findNetwork: () => cloud.findNetwork,
  leaveLostOrganization: () => cloud.leaveLost,
}));
vi.mock('@korrin/store/actions/organizations', () => ({
  fetchOrgNFOs: () => () => Promise.resolve(),
  // Hands the network that is current at the time of the dispatch to the spy, so that its calls
  // list the networks whose roles were asked for, such as `[['N_1'], ['N_2']]`.
  fetchNetworkAccessRoles: () => (_dispatch: unknown, getState: () => { kvoconf: object }) =>
    cloud.roles(Reflect.get(getState().kvoconf, 'currentNetwork')),
}));
vi.mock('@korrin/store/callApi', async (original) => ({
  ...(await original<object>()),
  fetchCSRFToken: () => () => cloud.token(),
}));

/**
 * An answer that demands a second factor. The text matters too: with an empty `xhr_text`, the same
 * destination demands nothing.
 */
const mustSetUp = {
  response: { state: { destination: 'sms_auth_config', options: { xhr_text: 'need sms auth' } } },
};

beforeEach(() => {
  vi.useFakeTimers();
  // The reset also drops one-time answers that an earlier test queued but never used.
  cloud.roles.mockReset().mockResolvedValue(undefined);
  cloud.token.mockReset().mockResolvedValue({ response: {} });
  cloud.leaveLost.mockReset().mockResolvedValue(undefined);
});
afterEach(() => {
  // A hook left mounted would still hear the `visibilitychange` that a later test sends to the
  // shared document.
  cleanup();
  vi.useRealTimers();
});

const networksOf = (organizationId: string, ...ids: string[]) => ({
  response: ids.map((id) => ({ id, organizationId, eid: `e${id}` })),
});

/**
 * Mounts the hook on a store of its own, in which network N_1 of organisation 11 is already chosen
 * and listed but nobody is signed in. The returned functions wrap each step in `act`, so that
 * effects and renders are done before a test looks at the phase.
 */
const start = async (flavour: 'lumo' | 'enterprise' = 'lumo') => {
  const { default: useLoginInitState } = await loadBuild({ flavour }, () => import('./loginInit'));
  const fresh = stateWith();
  const store = legacy_createStore(
    rootReducer,
    { ...fresh, kvoconf: { ...fresh.kvoconf, currentOrganization: '11', currentNetwork: 'N_1' } },
    applyMiddleware(thunk),
  );
  store.dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', ...networksOf('11', 'N_1', 'N_2', 'N_3') });
  // `phases` records only changes, while `drawn` keeps every render together with the network that
  // the store held at that moment.
  const phases: string[] = [];
  const drawn: unknown[] = [];
  const { result } = renderHook(
    () => {
      const state = useLoginInitState();
      if (phases.at(-1) !== state[0]) phases.push(state[0]);
      drawn.push([state[0], store.getState().kvoconf.currentNetwork]);
      return state;
    },
    { wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider> },
  );
  // The asynchronous variant also lets promises settle between the timers.
  const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  return {
    phases,
    drawn,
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
    // The hook's second value reports that the start is finished. Until then, the phase stays at
    // `notComplete`.
    finish: () => act(async () => result.current[1](true)),
  };
};

/**
 * Holds back the next load of the roles until the returned function is called. The promise's
 * executor runs at once, so `answer` is the real `resolve` even before the load begins.
 */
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
  // The list starts at the first load of the roles, since the phases before the sign-in don't
  // matter here. It ends with `notComplete`, because the second session has to report its own
  // finish.
  expect(app.phases.slice(app.phases.indexOf('fetchingUserAccessRoles'))).toEqual([
    'fetchingUserAccessRoles',
    'notComplete',
    'complete',
    'notAuthenticated',
    'fetchingUserAccessRoles',
    'notComplete',
  ]);
});

it('takes the screens of a network away in the same moment as the network', async () => {
  const app = await start();
  await app.signIn();
  await app.finish();
  const { length } = app.drawn;
  await app.send('SET_CURRENT_NETWORK', { networkId: 'N_2' });
  // `length` was taken before the change, so this is the first render after it. A phase that
  // followed only in an effect would show up here as `complete` with N_2.
  expect(app.drawn[length]).toEqual(['fetchingUserAccessRoles', 'N_2']);
});

it('loads the roles once for each network, also for one that was chosen during a load', async () => {
  const app = await start();
  await app.signIn();
  await app.finish();
  const rolesAreThere = answerLater();
  await app.send('SET_CURRENT_NETWORK', { networkId: 'N_2' });
  // N_3 is chosen while the roles of N_2 are still on their way. Its own load must follow, without
  // a second one for N_2.
  await app.send('SET_CURRENT_NETWORK', { networkId: 'N_3' });
  expect(app.phase()).toBe('fetchingUserAccessRoles');
  await rolesAreThere();
  await app.wait(2000);
  // The company's roles are known, so showing all its sites needs no further request.
  await app.send('GET_NETWORK_ACCESS_ROLES_SUCCESS', { response: {}, meta: { organizationId: '11' } });
  await app.send('SET_CURRENT_NETWORK', { networkId: null });
  await app.wait(2000);
  expect(cloud.roles.mock.calls).toEqual([['N_1'], ['N_2'], ['N_3']]);
  expect(app.phase()).toBe('complete');
});

it('loads the roles of another company that opens with all its networks on show', async () => {
  const app = await start('enterprise');
  await app.signIn();
  await app.finish();
  await app.send('GET_NETWORK_ACCESS_ROLES_SUCCESS', { response: {}, meta: { organizationId: '11' } });
  await app.send('SET_CURRENT_ORGANIZATION', { organization: '22' });
  await app.send('SET_CURRENT_NETWORK', { networkId: null });
  // The networks of organisation 22 aren't listed yet, so only the load for N_1 has happened. The
  // list's arrival starts the second one.
  expect(cloud.roles).toHaveBeenCalledOnce();
  await app.send('ORG_NETWORKS_GET_SUCCESS', networksOf('22', 'N_9'));
  expect(cloud.roles).toHaveBeenCalledTimes(2);
  expect(app.phase()).toBe('complete');
});

it('waits for the networks of another organisation, whose roles are not those of the former', async () => {
  const app = await start();
  await app.signIn();
  await app.finish();
  await app.send('SET_CURRENT_ORGANIZATION', { organization: '22' });
  // The change of organisation alone doesn't take the screens away. The choice of a network in it
  // does.
  expect(app.phase()).toBe('complete');
  await app.send('SET_CURRENT_NETWORK', { networkId: 'N_9' });
  // N_9 isn't in the list, which still holds the networks of organisation 11, so no roles are
  // asked for however long this takes.
  await app.wait(2000);
  expect(app.phase()).toBe('fetchingUserAccessRoles');
  await app.send('ORG_NETWORKS_GET_SUCCESS', networksOf('22', 'N_9'));
  await app.wait(2000);
  expect(cloud.roles.mock.calls).toEqual([['N_1'], ['N_9']]);
  expect(app.phases.slice(-3)).toEqual(['complete', 'fetchingUserAccessRoles', 'complete']);
});

it('loads the roles of a new network once the list has it, without taking its screens away', async () => {
  const app = await start();
  await app.signIn();
  await app.finish();
  await app.send('SET_CURRENT_NETWORK', { networkId: 'N_4' });
  await app.wait(2000);
  const { length } = app.phases;
  // Now the list contains N_4 and its roles are loaded. The number of phases stays the same, so
  // the screens remain during that load.
  await app.send('ORG_NETWORKS_GET_SUCCESS', networksOf('11', 'N_1', 'N_4'));
  await app.wait(2000);
  expect(cloud.roles.mock.calls).toEqual([['N_1'], ['N_4']]);
  expect(app.phases).toHaveLength(length);
});

it('goes on when the roles cannot be loaded', async () => {
  cloud.roles.mockRejectedValue(new Error('offline'));
  const app = await start();
  await app.signIn();
  expect(app.phase()).toBe('notComplete');
  // A failed load isn't repeated by itself.
  expect(cloud.roles).toHaveBeenCalledOnce();
});

it('opens without roles that never come, and takes them when they do', async () => {
  // Queued before the sign-in, so it is the first load, that of N_1, which gets no answer.
  const rolesAreThere = answerLater();
  const app = await start();
  await app.signIn();
  await app.wait(9000);
  expect(app.phase()).toBe('fetchingUserAccessRoles');
  // With the 800 ms in `signIn`, 9800 ms have passed at the check above and 10800 ms after this
  // line. The wait for the roles ends between the two.
  await app.wait(1000);
  expect(app.phase()).toBe('notComplete');
  await rolesAreThere();
  // Roles that come late don't send the phase back.
  expect(app.phase()).toBe('notComplete');
});

const comeBack = () => act(async () => void document.dispatchEvent(new Event('visibilitychange')));

it('asks what the user may do, and whether the company is still there, when somebody comes back to the app', async () => {
  const app = await start();
  // While signed out, a return to the app asks for nothing.
  await comeBack();
  expect(cloud.roles).not.toHaveBeenCalled();
  await app.signIn();
  await app.finish();
  // A failure on return must not take the ready app away from the user.
  cloud.roles.mockRejectedValue(new Error('offline'));
  await comeBack();
  // One call comes from the sign-in and one from the return.
  expect(cloud.roles).toHaveBeenCalledTimes(2);
  expect(cloud.leaveLost).toHaveBeenCalledOnce();
  expect(app.phase()).toBe('complete');
});

it('leaves whoever comes back with the code for a second factor to the set-up', async () => {
  cloud.token.mockResolvedValue(mustSetUp);
  const app = await start();
  await app.signIn();
  await app.finish();
  await comeBack();
  expect(cloud.leaveLost).not.toHaveBeenCalled();
});

// Only the `lumo` build, and only with a text in the answer, leads to the set-up.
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

it('shows the app to nobody before it is known whether a second factor has to be set up', async () => {
  let answer = (_: unknown) => {};
  // The answer about the second factor stays open while the roles arrive and the start is reported
  // as finished. That must not be enough for `complete`.
  cloud.token.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const app = await start();
  await app.signIn();
  await app.finish();
  expect(app.phase()).toBe('notComplete');
  await act(async () => answer(mustSetUp));
  expect(app.phase()).toBe('twoFactor');
  expect(app.phases).not.toContain('complete');
});

it('asks nobody to set up a second factor for the user before', async () => {
  // The second user's request fails, so nothing replaces the demand made to the first. It has to
  // go with the sign-out.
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
  // The returned function isn't kept, so the roles never arrive. The reset thus competes with both
  // the set-up and the wait for the roles.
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
  // The first change was 500 + 299 = 799 ms ago. One more millisecond ends the phase, although
  // only 300 ms have then passed since the second change, which therefore doesn't start the time
  // anew.
  await app.wait(299);
  expect(app.phase()).toBe('localeChanging');
  await app.wait(1);
  expect(app.phase()).toBe('complete');
});
