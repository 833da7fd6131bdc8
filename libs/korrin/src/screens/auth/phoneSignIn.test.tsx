// @vitest-environment jsdom
import type { AuthSessionResult } from '@korrin/platform/inAppBrowser';
import { rootReducer } from '@korrin/store/rootReducer';
import { QueryClient, QueryClientProvider, useQuery } from '@tanstack/react-query';
import { loadBuild } from '@test/loadBuild';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

/**
 * Vitest moves `vi.mock` above the imports, so whatever its factories use has to be created even
 * earlier, with `vi.hoisted`.
 */
const biometrics = vi.hoisted(() => ({ isEnrolled: vi.fn(), authenticate: vi.fn() }));
vi.mock('@korrin/platform/biometrics', async (original) => ({
  ...(await original<object>()),
  ...biometrics,
}));

/**
 * The fakes below write here what they were asked to do, so a test can check the order as well as
 * the calls.
 */
const steps = vi.hoisted((): string[] => []);
const openAuthSession = vi.hoisted(() => vi.fn<() => Promise<AuthSessionResult>>());
vi.mock('@korrin/platform/inAppBrowser', () => ({ openAuthSession }));
vi.mock('@korrin/platform/cookies', async (original) => ({
  ...(await original<object>()),
  // `push` returns the new length, which is at least 1, so this answers true. A false would make
  // `setNewAuthCookie` throw.
  setCookie: async (url: string) => steps.push(`cookie for ${url}`) > 0,
}));
vi.mock('@korrin/store/actions/enterOrganization', async (original) => ({
  ...(await original<object>()),
  // An action creator that returns a thunk, so the store needs the thunk middleware. It's logged
  // when dispatched, not when created.
  setInitialSamlLoginEntities: (id: string) => async () => steps.push(`organization ${id}`),
}));
vi.mock('@korrin/api/resources/accounts', async (original) => ({
  ...(await original<object>()),
  // Disabled, so nothing is fetched on mount: the query runs only when the code under test asks
  // for it. The URL contains the subdomain, which lets the test see that the typed text has
  // arrived.
  useSSO: ({ subdomain }: { subdomain: string }) =>
    useQuery({
      queryKey: [subdomain],
      queryFn: () => ({ sp_saml_idp_auth_request: { saml_request_url: `https://idp.example/${subdomain}` } }),
      enabled: false,
    }),
}));

const showAlert = vi.hoisted(() => vi.fn());
vi.mock('@korrin/domain/dialogs', async (original) => ({ ...(await original<object>()), showAlert }));

// The fakes and the log are shared by all tests, so each starts from a clean state. By default the
// device has biometrics, but the check doesn't succeed, so no sign-in follows from it.
beforeEach(() => {
  biometrics.isEnrolled.mockReset().mockResolvedValue(true);
  biometrics.authenticate.mockReset().mockResolvedValue({ success: false });
  showAlert.mockReset();
  steps.length = 0;
});
afterEach(cleanup);

/**
 * The screens are imported inside the callback, so that they load when `loadBuild` runs it and not
 * with the test file.
 */
const load = () =>
  loadBuild({ os: 'ios', channel: 'debug' }, async () => {
    const [{ default: LoginStack }, { NavigationContainer }] = await Promise.all([
      import('./LoginStack'),
      import('@react-navigation/native'),
    ]);
    return () => (
      <NavigationContainer>
        <LoginStack />
      </NavigationContainer>
    );
  });

/**
 * Renders the app with a new store and query client, so that nothing stored in them passes from
 * one opening to the next. Returns the function that closes it.
 */
const open = async (App: () => React.ReactNode, hasBioAuth: boolean, user = 'ada@fernhill.example') => {
  const store = legacy_createStore(rootReducer, applyMiddleware(thunk));
  store.dispatch({ type: 'SET_CURRENT_USER', user });
  store.dispatch({ type: 'SET_BIOMETRIC_AUTH', biometricAuth: { enabled: hasBioAuth } });
  const { unmount } = render(
    <Provider store={store}>
      <QueryClientProvider client={new QueryClient()}>
        <App />
      </QueryClientProvider>
    </Provider>,
  );
  // Lets the promises and state updates that the first render started settle before the test goes
  // on.
  await act(async () => {});
  return unmount;
};

// The app is loaded once and opened twice, so what its modules remember outlasts the unmount,
// while the store doesn't. The count has to stay at 1 after the second opening.
it('asks for the face or the finger by itself once in the life of the app', async () => {
  const App = await load();
  const leave = await open(App, true);
  await waitFor(() => expect(biometrics.authenticate).toHaveBeenCalledOnce());
  leave();
  await open(App, true);
  expect(biometrics.authenticate).toHaveBeenCalledOnce();
});

it('opens with the tour for whoever is new, and never shows the form before', async () => {
  // A check at the end would miss a form that was visible only briefly. The observer looks after
  // changes to the page, and reports an email field without the tour's text.
  const flashed = vi.fn();
  new MutationObserver(() => {
    if (!screen.queryByText('Get your business going') && screen.queryByTestId('LOGIN.EMAIL')) flashed();
  }).observe(document.body, { childList: true, subtree: true });
  await open(await load(), false, '');
  await screen.findByText('Get your business going');
  expect(flashed).not.toHaveBeenCalled();
});

const cookie = 'c'.repeat(250);

// The number is how many alerts are expected. The first URL yields shard 2, organisation 512034
// and the cookie. The second lacks the cookie, so it has to end in one alert, with nothing stored
// or loaded.
it.each([
  ['the whole return', `tavrin://sso/success/2/512034/${cookie}`, 0],
  ['a return without a session', 'tavrin://sso/success/2/512034', 1],
])('single sign-on takes %s', async (_, url, alerts) => {
  openAuthSession.mockResolvedValue({ type: 'success', url });
  await open(await load(), false);
  fireEvent.click(screen.getByText('Log in with SSO'));
  fireEvent.change(await screen.findByPlaceholderText('SSO subdomain'), { target: { value: 'coffee' } });
  fireEvent.click(screen.getByText('Sign In'));
  // Either outcome ends the wait, so a wrong one fails at the checks below and not by a timeout.
  // The empty `act` then lets the remaining steps finish, or the organisation might not be logged
  // yet.
  await waitFor(() => expect(steps.length + showAlert.mock.calls.length).toBeGreaterThan(0));
  await act(async () => {});
  expect(openAuthSession).toHaveBeenCalledWith('https://idp.example/coffee', 'tavrin://sso/success');
  expect(showAlert).toHaveBeenCalledTimes(alerts);
  // The organisation can be loaded only after the cookie has been stored.
  expect(steps).toEqual(
    alerts ? [] : [expect.stringMatching(/^cookie for https:.*2/), 'organization 512034'],
  );
});
