// @vitest-environment jsdom
import { loadBuild } from '@test/loadBuild';
import { beforeEach, expect, it, vi } from 'vitest';

/**
 * Vitest moves `vi.mock` above the imports, so the function that its factory uses has to be
 * hoisted too.
 */
const showAlert = vi.hoisted(() => vi.fn());
vi.mock('@korrin/domain/dialogs', async (original) => ({ ...(await original<object>()), showAlert }));

const sent: string[] = [];
/**
 * The reason with which the fake cloud refuses a request. While it is undefined, requests succeed.
 */
let refusal: string | undefined;

beforeEach(() => {
  sent.length = 0;
  refusal = undefined;
  showAlert.mockReset();
  vi.stubGlobal('fetch', async (url: string, { method = 'GET' }: RequestInit = {}) => {
    // Cuts off everything before `/lumo/` or `/mobile/`, which leaves entries such as `POST
    // /lumo/resend_verify_email?token=t1`.
    sent.push(`${method} ${url.replace(/^.*?(?=\/(lumo|mobile)\/)/, '')}`);
    // The token is granted even when a refusal is set, so that the refusal meets the request under
    // test.
    if (url.endsWith('/mobile/token')) return Response.json({ csrf_token: 'token' });
    return refusal ? Response.json({ errors: [refusal] }, { status: 400 }) : Response.json({ success: true });
  });
});

const open = async (flavour: 'lumo' | 'enterprise' = 'lumo') =>
  loadBuild({ flavour }, async () => ({
    ...(await import('./appLinks')),
    ...(await import('@korrin/store/store')),
  }));

const alertOf = async (url: string) => {
  const { handleAppLink } = await open();
  handleAppLink(url);
  // `handleAppLink` returns before its request is answered, so the alert has to be waited for.
  await vi.waitFor(() => expect(showAlert).toHaveBeenCalled());
  const [title, message, onPositive, options] = showAlert.mock.lastCall ?? [];
  return { texts: [title, message, options?.positiveText], press: onPositive };
};

/**
 * The `next` parameter holds the path of another kind of link. It must not turn this one into a
 * password reset.
 */
const verify = 'https://x/verify_email?token=t1&next=/password_reset';
const confirm = 'https://x/confirm_email_change?token=t2';

// The reason `constructor` has no message because the messages are in a Map, where names inherited
// from Object aren't found. `already_verified` has one only for the verification link. A password
// reset shows the same text for whatever reason.
it.each([
  [verify, undefined, 'Thanks', 'Your email has been confirmed.'],
  [verify, 'already_verified', 'Email verification failed', 'Your account has already been verified.'],
  [verify, 'invalid_token', 'Email verification failed', 'Invalid confirmation link.'],
  [verify, 'constructor', 'Email verification failed', undefined],
  [confirm, 'invalid_request', 'Email change confirmation was failed', 'Invalid request.'],
  [confirm, 'already_verified', 'Email change confirmation was failed', undefined],
  [
    'https://x/password_reset?token=t3',
    'expired_token',
    'Password reset link verification failed',
    'Check the email you received to ensure the link is correct. If it is, your token likely expired. You can request again to receive a new link.',
  ],
])('%s, answered with %s, says "%s"', async (url, answer, title, message) => {
  refusal = answer;
  expect((await alertOf(url)).texts).toEqual([title, message, undefined]);
});

it.each([
  [verify, 'Resend verification email', 'POST /lumo/resend_verify_email?token=t1'],
  [confirm, 'Resend confirmation email', 'POST /lumo/resend_confirm_email_change?token=t2'],
])('offers a new link for the expired %s', async (url, button, call) => {
  refusal = 'expired_token';
  const { texts, press } = await alertOf(url);
  expect(texts.slice(1)).toEqual(['Your link has expired.', button]);
  // Set before the button is pressed, so that the request for a new link fails as well and its own
  // error is shown under the same title.
  refusal = 'No more today';
  press();
  await vi.waitFor(() => expect(showAlert).toHaveBeenLastCalledWith(texts[0], 'No more today'));
  expect(sent.at(-1)).toBe(call);
});

// The same name leads to different places in the two layouts: `Home` is `HomeStack`, `Home` in one
// and `MonitorTab`, `Monitor` in the other. The first letter may be small, and `alertsScreen`
// counts as `Alerts`.
it.each([
  ['lumo', 'alertsScreen', 'SettingsStack', 'Alerts'],
  ['lumo', 'home', 'HomeStack', 'Home'],
  ['lumo', 'LocationAnalytics', 'SettingsStack', 'LocationAnalytics'],
  ['enterprise', 'Alerts', 'AlertsTab', 'Alerts'],
  ['enterprise', 'Home', 'MonitorTab', 'Monitor'],
] as const)(
  '%s: a link to %s waits for the navigators and opens %s, %s',
  async (flavour, name, tab, screen) => {
    const { handleAppLink, store } = await open(flavour);
    handleAppLink(`https://x/app/${name}`);
    // No navigator is mounted in this test, so the target stays in the store as the pending link.
    expect(store.getState().navigation.pendingAppLink).toMatchObject({ screen: tab, params: { screen } });
  },
);

it.each([
  [undefined, 'Alerts'],
  ['N_1', 'PresenceReport'],
])('a link to the visitors of the site %s opens %s', async (networkId, screen) => {
  const { handleAppLink, store } = await open('enterprise');
  // Only a signed-in user can have all sites on show. Without this line, the first case would not
  // be led to the alerts.
  store.dispatch({ type: 'ORG_CHOSEN' });
  store.dispatch({ type: 'SET_CURRENT_NETWORK', networkId });
  handleAppLink('https://x/app/locationAnalytics');
  expect(store.getState().navigation.pendingAppLink).toMatchObject({ params: { screen } });
});

// A query isn't cut off the name, so `Home?from=mail` differs from `Home`.
it.each(['Home?from=mail', 'TrackedClients', '__proto__'])('knows no screen %s', async (name) => {
  const { handleAppLink, store } = await open();
  // While signed out, an unknown screen is passed over without an alert.
  store.dispatch({ type: 'ORG_CHOSEN' });
  handleAppLink(`https://x/app/${name}`);
  expect(showAlert).toHaveBeenCalledWith('Screen not found');
});

it.each([
  ['a tab that left for it', true, false, true],
  ['any other tab', false, false, false],
  ['a signed-in user by a link in a mail', false, true, false],
])('a return from single sign-on opens a session for %s: %s', async (_who, hasLeft, isSignedIn, opens) => {
  const { handleAppLink, store } = await open();
  if (isSignedIn) store.dispatch({ type: 'ORG_CHOSEN' });
  const before = store.getState();
  if (hasLeft) sessionStorage.setItem('tavrin.left-to-sign-in', '1');
  vi.useFakeTimers();
  // The link comes twice to show that the mark is used up: the tab that left sends one request for
  // the organisation, not two.
  for (const _time of ['first', 'again']) handleAppLink('https://x/sso/success/1/512');
  // The session is opened only after a delay of 500 ms, which the fake timers skip.
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  expect(sent.filter((call) => call.includes('organizations/512'))).toHaveLength(opens ? 1 : 0);
  // The very same state object shows that no action has changed anything, not even for the
  // signed-in user.
  if (!opens) expect(store.getState()).toBe(before);
  // In a tab without the mark, each of the two links raises the error. A signed-in user sees none.
  expect(showAlert).toHaveBeenCalledTimes(isSignedIn ? 0 : 2);
});

it('takes path and query out of the address bar', async () => {
  window.history.replaceState(null, '', '/somewhere?token=secret#home');
  const { handleAppLink } = await open();
  handleAppLink(window.location.href);
  // The token leaves the address bar although `/somewhere` is no known link, because the address
  // is cleared before its kind is looked up.
  expect(window.location.href).toBe(`${window.location.origin}/#home`);
  expect(sent).toEqual([]);
});
