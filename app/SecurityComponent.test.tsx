// @vitest-environment jsdom
import { rootReducer } from '@korrin/store/rootReducer';
import { loadBuild } from '@test/loadBuild';
import { act, cleanup, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

/**
 * Vitest moves `vi.mock` calls above the imports, so the mocks that their factories use must be
 * hoisted too.
 */
const biometrics = vi.hoisted(() => ({ isEnrolled: vi.fn(), authenticate: vi.fn() }));
vi.mock('@korrin/platform/biometrics', async (original) => ({
  ...(await original<object>()),
  ...biometrics,
}));

const showUpdateAlert = vi.hoisted(() => vi.fn());
vi.mock('@korrin/domain/dialogs', async (original) => ({ ...(await original<object>()), showUpdateAlert }));

const foreground = vi.hoisted(() => ({ handler: async () => {} }));
vi.mock('@korrin/components/appState', async (original) => ({
  ...(await original<object>()),
  // Keeps the handler of the latest render, so a test plays a return to the app by calling
  // `foreground.handler()`.
  useAppForeground: (handler: () => Promise<void>) => {
    foreground.handler = handler;
  },
}));

beforeEach(() => {
  // The tests share these mocks, so each begins with no recorded calls and a phone that has
  // someone enrolled and accepts.
  biometrics.isEnrolled.mockReset().mockResolvedValue(true);
  biometrics.authenticate.mockReset().mockResolvedValue({ success: true });
});
afterEach(cleanup);

interface Start {
  flavour?: 'lumo' | 'enterprise';
  isAuthenticated?: boolean;
  isSamlUser?: boolean;
  bioAuth?: boolean;
}

const start = async ({ flavour, isAuthenticated = true, isSamlUser = false, bioAuth = true }: Start = {}) => {
  // The component reads the flavour from an imported constant, so it is imported per test, under
  // the flavour wanted.
  const { default: SecurityComponent } = await loadBuild({ flavour }, () => import('./SecurityComponent'));
  const store = legacy_createStore(rootReducer, applyMiddleware(thunk));
  store.dispatch({ type: 'SET_CURRENT_USER', user: 'ada@fernhill.example' });
  store.dispatch({ type: 'SET_BIOMETRIC_AUTH', biometricAuth: { enabled: bioAuth } });
  store.dispatch({ type: 'SET_IS_SAML_USER', isSamlUser });
  if (isAuthenticated) store.dispatch({ type: 'ORG_CHOSEN' });
  render(
    <Provider store={store}>
      <SecurityComponent>the app</SecurityComponent>
    </Provider>,
  );
  // Read before a promise can settle, so it tells an open start from a check that passed quickly.
  const isOpenAtOnce = screen.queryByText('the app') !== null;
  await act(async () => {});
  return { store, isOpenAtOnce };
};

const isOpen = () => screen.queryByText('the app') !== null;

// By default the session is signed in, without single sign-on and with biometrics on, so it starts
// closed and asks once. The last three rows each change one of these, which opens it in the first
// render.
it.each<[Start, boolean]>([
  [{}, false],
  [{ flavour: 'enterprise' }, false],
  [{ isSamlUser: true }, true],
  [{ isAuthenticated: false }, true],
  [{ bioAuth: false }, true],
])('starting with %o opens without a check: %s', async (session, isFree) => {
  const { isOpenAtOnce } = await start(session);
  expect(isOpenAtOnce).toBe(isFree);
  expect(biometrics.authenticate).toHaveBeenCalledTimes(isFree ? 0 : 1);
  await vi.waitFor(() => expect(isOpen()).toBe(true));
});

it.each([
  ['refuses', () => biometrics.authenticate.mockResolvedValue({ success: false, error: 'cancelled' })],
  ['has nobody enrolled', () => biometrics.isEnrolled.mockResolvedValue(false)],
  ['fails with a text', () => biometrics.authenticate.mockRejectedValue('busy')],
])('signs the stored session out when the phone %s', async (_what, prepare) => {
  prepare();
  const { store } = await start();
  // Even a failed check ends the loading screen, so the children show; what is lost is the
  // session.
  await vi.waitFor(() => expect(isOpen()).toBe(true));
  expect(store.getState().auth.isAuthenticated).toBe(false);
});

it('stays open when biometric sign-in is switched on later', async () => {
  const { store } = await start({ bioAuth: false });
  await act(async () => {
    store.dispatch({ type: 'SET_BIOMETRIC_AUTH', biometricAuth: { enabled: true } });
  });
  expect(isOpen()).toBe(true);
  expect(biometrics.authenticate).not.toHaveBeenCalled();
});

it.each<[Start, boolean]>([
  [{ flavour: 'enterprise' }, true],
  [{ flavour: 'enterprise', isAuthenticated: false }, false],
  [{ flavour: 'lumo' }, false],
])('coming back to %o asks again: %s', async (session, isAsked) => {
  const { store } = await start(session);
  await vi.waitFor(() => expect(isOpen()).toBe(true));
  // The start may already have asked once, so the count begins anew. The refusal makes a new check
  // visible as a sign-out.
  biometrics.authenticate.mockReset().mockResolvedValue({ success: false, error: 'cancelled' });
  await act(() => foreground.handler());
  expect(biometrics.authenticate).toHaveBeenCalledTimes(isAsked ? 1 : 0);
  // For `lumo`, `isAuthenticated` is left out, so `undefined !== false` gives true and the session
  // must survive. The second row began signed out and stays so.
  expect(store.getState().auth.isAuthenticated).toBe(!isAsked && session.isAuthenticated !== false);
});

it('asks no second time after the phone had its own code typed outside of the app', async () => {
  let finish: (answer: { success: true }) => void = () => {};
  // The answer stays pending until `finish` is called, so the page can be hidden in the middle of
  // the check.
  biometrics.authenticate.mockReturnValue(
    new Promise((resolve) => {
      finish = resolve;
    }),
  );
  await start({ flavour: 'enterprise' });
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
  visibility.mockRestore();
  finish({ success: true });
  await vi.waitFor(() => expect(isOpen()).toBe(true));
  // The component remembers that it went to the background during a check, so this return stops
  // before a second one.
  await act(() => foreground.handler());
  expect(biometrics.authenticate).toHaveBeenCalledOnce();
});

it('tells of a version that is too old', async () => {
  const { store } = await start({ bioAuth: false });
  // `beforeEach` doesn't reset this mock, so an earlier test that required an update could break
  // this line.
  expect(showUpdateAlert).not.toHaveBeenCalled();
  await act(async () => {
    store.dispatch({ type: 'SET_UPDATE_REQUIRED' });
  });
  expect(showUpdateAlert).toHaveBeenCalledOnce();
});
