// @vitest-environment jsdom
import { rootReducer } from '@korrin/store/rootReducer';
import { loadBuild } from '@test/loadBuild';
import { stateWith } from '@test/rootState';
import { act, cleanup, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterEach, expect, it, vi } from 'vitest';
import type { LoginPhase } from './loginInit';

/**
 * `vi.mock` is moved above the imports, so its factory can use only variables that are hoisted as
 * well.
 */
const loadNodes = vi.hoisted(() => vi.fn());
// The action creator returns the mock itself, which the thunk middleware then calls. Each test
// thus controls the promise of the request.
vi.mock('@korrin/store/actions/devices', () => ({ loadNodes: () => loadNodes }));

afterEach(cleanup);

const USER = 'nia@bakery.example';

/** A phone whose user is signed in. The request for the site's devices is in flight. */
const start = async () => {
  // The promise's executor runs at once and replaces this placeholder before anybody can call it.
  let settle = (_failure?: Error) => {};
  const devices = new Promise<void>((resolve, reject) => {
    settle = (failure) => (failure ? reject(failure) : resolve());
  });
  // The reset drops answers left by an earlier test. Only the first call gets `devices`, so a test
  // that causes a further request sets its own answer.
  loadNodes.mockReset().mockReturnValueOnce(devices);
  const { useFirstRun, ...actions } = await loadBuild({ os: 'android' }, async () => ({
    useFirstRun: (await import('./useFirstRun')).default,
    ...(await import('@korrin/store/actions/onboarding')),
    ...(await import('@korrin/store/actions/localState')),
    ...(await import('@korrin/store/selectors/onboarding')),
  }));
  const { kvoconf, preferences } = stateWith();
  const store = legacy_createStore(
    rootReducer,
    stateWith({
      kvoconf: { ...kvoconf, currentNetwork: 'N_1' },
      preferences: { ...preferences, currentUser: USER },
    }),
    applyMiddleware(thunk),
  );
  const { result, rerender } = renderHook(({ phase }: { phase: LoginPhase }) => useFirstRun(phase), {
    initialProps: { phase: 'complete' },
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  // All actions go out within one `act`, so the test sees the state only after the last of them.
  const send = (...sent: object[]) =>
    act(async () => {
      for (const action of sent) store.dispatch(action as Parameters<typeof store.dispatch>[0]);
    });
  return {
    ...actions,
    send,
    // Undefined means undecided, while the devices are unknown. Afterwards it is true or false.
    isShown: () => result.current,
    state: store.getState,
    enter: (phase: LoginPhase) => act(async () => rerender({ phase })),
    claim: () =>
      send({ type: 'SET_DEVICE', device: { serial: 'P6WN-9K2M-K7EM', networkId: 'N_1', model: 'QW36' } }),
    // A promise settles once, so only the first answer in a test counts.
    answer: (failure?: Error) => act(async () => settle(failure)),
  };
};

it('keeps the wizard through the claiming of hardware until it is finished', async () => {
  const app = await start();
  expect(app.isShown()).toBeUndefined();
  // The request succeeds and the store still has no device, so the site counts as empty.
  await app.answer();
  expect(app.isShown()).toBe(true);
  await app.claim();
  // Leaving `complete` and returning to it must not decide anew, since the site now has a device
  // and would no longer count as empty.
  await app.enter('localeChanging');
  await app.enter('complete');
  expect(app.isShown()).toBe(true);
  await app.send(app.completeOnboarding());
  expect(app.isShown()).toBe(false);
});

it('lets go whoever skips, also when a former version left a step behind', async () => {
  const app = await start();
  await app.send({ type: 'SET_ONBOARDING_STEP', onboardingStep: 'claim' });
  await app.answer();
  expect(app.isShown()).toBe(true);
  await app.send(app.skipOnboarding(), app.cleanupOnboarding());
  expect(app.isShown()).toBe(false);
});

it('comes back to whoever left the app after the hardware was claimed', async () => {
  const app = await start();
  // The recorded start makes the difference here: the wizard returns although a device exists and
  // the request fails. Without a start, a failed request leaves it hidden, as a later test shows.
  await app.send({ type: 'ONBOARDING_TIMING_START', user: USER, onboardingStartTime: Date.now() });
  await app.claim();
  await app.answer(new Error('No connection'));
  expect(app.isShown()).toBe(true);
});

it('stays behind with its site, and so do the boxes that were scanned there', async () => {
  const app = await start();
  await app.answer();
  const boxes = { 'P6WN-9K2M-K7EM': { name: 'Door' } };
  await app.send(app.onboardingTimingStart(), app.setOnboardingScanned(boxes));
  // Changing the site can request devices again, and the single answer from `start` is used up by
  // then.
  loadNodes.mockResolvedValue(undefined);
  // The second site has hardware and no wizard under way, so nothing is shown there and its
  // scanned boxes are empty. Going back to `N_1` must restore both.
  const device = { serial: 'P6WN-7G8H-J5DL', networkId: 'N_2', model: 'QW36' };
  await app.send({ type: 'SET_DEVICE', device }, app.setCurrentNetwork('N_2'));
  expect(app.isShown()).toBe(false);
  expect(app.onboardingScanned(app.state())).toEqual({});
  await app.send(app.setCurrentNetwork('N_1'));
  expect(app.isShown()).toBe(true);
  expect(app.onboardingScanned(app.state())).toEqual(boxes);
});

it('comes back when the user asks for it in the settings, hardware or not', async () => {
  const app = await start();
  await app.claim();
  // The device in the store settles the matter, though the request is still unanswered.
  expect(app.isShown()).toBe(false);
  // The forced flag outweighs both the skip set just before it and the claimed device.
  await app.send(app.setOnboardingSkipped(true), app.setOnboardingIsForced(true));
  expect(app.isShown()).toBe(true);
  await app.send(app.skipOnboarding(), app.cleanupOnboarding());
  expect(app.isShown()).toBe(false);
});

it('takes no network for empty whose devices could not be read', async () => {
  const app = await start();
  // A failure leaves the store without devices, just like an empty site, but must not be read as
  // one.
  await app.answer(new Error('No connection'));
  expect(app.isShown()).toBe(false);
});

it('ends with the session, whose late answer says nothing of the next one', async () => {
  const app = await start();
  await app.enter('notAuthenticated');
  // Queued before the phase returns to `complete`, so that the new session's request stays open
  // for good. `answer` then settles only the former session's request, and the result has to
  // remain undecided.
  loadNodes.mockReturnValueOnce(new Promise(() => {}));
  await app.enter('complete');
  await app.answer();
  expect(app.isShown()).toBeUndefined();
});
