/*
 * Tests the sign-in thunks against a store whose cloud responses are given per test, keyed by
 * method and path. Each test opens a store for a build, dispatches a thunk and compares its result
 * or rejection, often along with the state and the requests sent. The secure store and biometrics
 * are replaced by small in-memory versions, whose variables are shared by all the tests and so
 * must be put back after use.
 */
import { type Answers, openActionStore } from '@test/actionStore';
import type { Build } from '@test/loadBuild';
import { afterEach, describe, expect, test, vi } from 'vitest';

/**
 * Stands for the phone's secure storage. Vitest moves `vi.mock` calls above the imports, which
 * works here because the map is touched only when `read` or `write` runs.
 */
const secrets = new Map<string, string>();
vi.mock('@korrin/platform/secureStore', () => ({
  secureStore: {
    // A missing entry must read as null, because the sign-in code compares with `=== null`. An
    // undefined from the map would pass that check as if it were a password.
    read: async (key: string) => secrets.get(key) ?? null,
    write: async (key: string, value: string) => void secrets.set(key, value),
  },
}));
/**
 * Whether the phone has biometrics enrolled. The mock reads it at each call, so a test can switch
 * it without mocking the module again.
 */
let isKnown = true;
vi.mock('@korrin/platform/biometrics', () => ({
  isEnrolled: async () => isKnown,
  authenticate: async () => ({ success: true }),
}));

// Without this, a password saved by one test would be found by the next, and stubbed globals would
// carry over.
afterEach(() => {
  secrets.clear();
  vi.unstubAllGlobals();
});

const credentials = { email: 'ann@cafe.example', password: 'latte' };
/**
 * The path yields shard 25: its first label is "n25", and the part after the "n" is the number.
 */
const session = { success: true, org_eid: 'cafe', user: { id: '7', path: 'n25.cloud.example/o/cafe' } };
/**
 * Only the second organisation requires two-factor authentication, so the search for it has to
 * pass over the first.
 */
const withTwoFactor = [
  { eid: 'plain', two_factor_auth_enabled: false },
  { eid: 'strict', two_factor_auth_enabled: true },
];

/**
 * The module is imported inside the callback, not at the top, because its build flags must match
 * the build that the store is opened for.
 */
const open = (build: Build, answers: Answers) =>
  openActionStore(build, answers, async () => ({ ...(await import('./signIn')) }));

/** Returns the result of a sign-in, or its error. */
const outcomeOf = (work: Promise<unknown>) =>
  work.then(
    (resolved) => ({ resolved }),
    (rejected) => ({ rejected }),
  );

/**
 * Also serves as a marker: the table below compares its outcome with this very object by identity,
 * so rows must use `setUp` itself and not an equal copy.
 */
const setUp = { resolved: { mode: 'two_factor_onboarding' } };

describe('a password sign-in', () => {
  // A `success` of false still counts as a session answer and is refused later. An empty `error`
  // counts as none, so the authenticator row moves on to its code. The default build turns a
  // choice of organisations into a set-up if one is needed, while the nightly and enterprise
  // builds leave the choice to the user.
  test.each<[name: string, build: Build, answer: unknown, outcome: object]>([
    ['an open session', {}, session, { resolved: undefined }],
    ['a session refused', {}, { success: false }, { rejected: undefined }],
    ['a code by text message', {}, { mode: 'sms' }, { resolved: { mode: 'sms' } }],
    ['a code by e-mail', {}, { mode: 'one_time_password' }, { resolved: { mode: 'one_time_password' } }],
    ['an authenticator code', {}, { mode: 'two_factor', error: '' }, { resolved: { mode: 'two_factor' } }],
    ['a captcha', {}, { mode: 'captcha' }, { rejected: undefined }],
    ['an unknown step', {}, { mode: 'dance' }, { rejected: undefined }],
    ['a choice', {}, { mode: 'org_choose', orgs: [] }, { resolved: { mode: 'org_choose' } }],
    ['a choice with two-factor set-up', {}, { mode: 'org_choose', orgs: withTwoFactor }, setUp],
    [
      'the same on the nightly channel',
      { channel: 'nightly' },
      { mode: 'org_choose', orgs: withTwoFactor },
      { resolved: { mode: 'org_choose' } },
    ],
    [
      'the same for enterprises',
      { flavour: 'enterprise' },
      { mode: 'org_choose', orgs: withTwoFactor },
      { resolved: { mode: 'org_choose' } },
    ],
    ['a forced set-up', {}, { mode: 'two_factor_onboarding', orgs: withTwoFactor }, setUp],
    [
      'a forced set-up that no organization asks for',
      {},
      { mode: 'two_factor_onboarding', orgs: [] },
      { rejected: undefined },
    ],
  ])('%s', async (_name, build, answer, outcome) => {
    const { dispatch, loginUser, getState, calls } = await open(build, {
      'POST /login/login': answer,
      'GET /login/org_choose': session,
    });
    expect(await outcomeOf(dispatch(loginUser(credentials)))).toEqual(outcome);
    // The e-mail address is remembered as soon as a response arrives, even in the rows that end in
    // a rejection.
    expect(getState().preferences.currentUser).toBe(credentials.email);
    // An organisation is chosen on the user's behalf only when the set-up is forced. That response
    // is also where shard 25 comes from.
    expect(calls().includes('GET /login/org_choose')).toBe(outcome === setUp);
    if (outcome === setUp) expect(getState().kvoconf.currentShardId).toBe(25);
  });

  test('the error text of a refused sign-in reaches the login page', async () => {
    const refusal = Response.json({ error: 'no' }, { status: 401 });
    const { dispatch, loginUser, getState } = await open({}, { 'POST /login/login': refusal });
    const text = 'Invalid email/password combination';
    expect(await outcomeOf(dispatch(loginUser(credentials)))).toEqual({ rejected: text });
    expect(getState().auth).toMatchObject({ errorMessage: text, isFetching: false });
  });

  test('the login page says so, and goes on saying so, when an answer broke off', async () => {
    // The body is cut-off JSON that can't be parsed.
    const { dispatch, loginUser, getState, calls } = await open(
      {},
      { 'POST /login/login': new Response('{"half": ') },
    );
    // The text shows that the request itself rejected. The thunk's own check for broken-off
    // answers rejects without a reason.
    expect(await outcomeOf(dispatch(loginUser(credentials)))).toEqual({ rejected: 'Invalid response' });
    // Fetching another token would clear the message.
    expect(calls()).toEqual(['POST /mobile/token', 'POST /login/login']);
    expect(getState().auth.errorMessage).toBe('Invalid response');
  });

  test('whoever has no company any more reads so, after a password as after a code', async () => {
    const answer = { mode: 'signup' };
    const answers = { 'POST /login/login': answer, 'POST /login/do_otp_auth': answer };
    const { dispatch, loginUser, submitOTPAuth, getState } = await open({}, answers);
    // After a password, the text goes into the auth state and the rejection is empty. After a
    // code, the rejection carries the text itself, which is why the expected outcome below is
    // built from the state.
    expect(await outcomeOf(dispatch(loginUser(credentials)))).toEqual({ rejected: undefined });
    expect(getState().auth.errorMessage).toMatch('no longer belongs to any company');
    const outcome = { rejected: getState().auth.errorMessage };
    expect(await outcomeOf(dispatch(submitOTPAuth('123456')))).toEqual(outcome);
  });

  test('a code whose answer broke off is refused with a word', async () => {
    const answers = { 'POST /login/do_otp_auth': new Response('{"half": ') };
    const { dispatch, submitOTPAuth } = await open({}, answers);
    expect(await outcomeOf(dispatch(submitOTPAuth('123456')))).toEqual({ rejected: 'Invalid response' });
  });

  // An unconfirmed address gives back the whole session answer, so that the app can ask for
  // confirmation. A confirmed one resolves to undefined, like any open session.
  test.each<[verified: boolean, resolved: unknown]>([
    [false, session],
    [true, undefined],
  ])('an enterprise user whose address is confirmed: %s', async (verified, resolved) => {
    const { dispatch, loginUser, getState, calls } = await open(
      { flavour: 'enterprise' },
      { 'POST /login/login': session, 'GET /o/cafe/manage/users/unverified_email': { verified } },
    );
    expect(await outcomeOf(dispatch(loginUser(credentials)))).toEqual({ resolved });
    expect(getState().kvoconf.currentShardId).toBe(25);
    // The organisations are loaded in the background after the sign-in has resolved, so the test
    // has to wait for that request.
    await vi.waitFor(() => expect(calls().includes('GET /api/v1/organizations')).toBe(verified));
    if (!verified) expect(getState().auth.isAuthenticated).toBe(false);
  });

  test('a user who must set up two-factor authentication gets no further', async () => {
    const { dispatch, loginUser, getState, calls } = await open({}, { 'POST /login/login': session });
    const destination = { response: { state: { destination: 'sms_auth_config' } } };
    // Places the destination in the state before the sign-in, because the need for a set-up is
    // read from there and not from the login response.
    dispatch({ type: 'CSRF_TOKEN_SUCCESS', ...destination });
    expect(await outcomeOf(dispatch(loginUser(credentials)))).toEqual(setUp);
    expect(getState().kvoconf.currentShardId).toBe(25);
    expect(calls()).not.toContain('GET /api/v1/organizations');
  });
});

// Only the browser fetches a token first, and only the phone saves the password.
test.each<[Build, string[], string | undefined]>([
  [{ os: 'web' }, ['POST /mobile/token', 'POST /login/login'], undefined],
  [{ os: 'ios' }, ['POST /login/login'], 'latte'],
])('%o: the token and the saved password', async (build, firstCalls, saved) => {
  const { dispatch, loginUser, sent, calls } = await open(build, { 'POST /login/login': { mode: 'sms' } });
  await dispatch(loginUser({ ...credentials, captcha_shown: true }));
  expect(calls().slice(0, firstCalls.length)).toEqual(firstCalls);
  const login = sent.find(({ call }) => call === 'POST /login/login');
  // The extra captcha field must reach the cloud along with the credentials.
  expect(login?.body).toEqual({ ...credentials, captcha_shown: true, remember_user: 0 });
  expect(login?.headers.get('X-Mobile-Device-Id')).toBeTruthy();
  expect(secrets.get(credentials.email)).toBe(saved);
});

describe('a code', () => {
  // Both ways of sending a code must judge the same answer alike. A repeated `two_factor` means
  // refusal here, whereas after a password it asks for the code.
  test.each([
    [{ mode: 'org_choose' }, { resolved: { mode: 'org_choose' } }],
    [{ mode: 'two_factor', error: 'Wrong code' }, { rejected: 'Wrong code' }],
    [{ mode: 'two_factor' }, { rejected: undefined }],
    [{ mode: 'sms' }, { rejected: undefined }],
    [{ success: false }, { rejected: undefined }],
    [session, { resolved: undefined }],
  ])('%o', async (answer, outcome) => {
    const { dispatch, submitOTPAuth, submitTwoFactorAuth, sent } = await open(
      {},
      { 'POST /login/do_otp_auth': answer, 'POST /login/do_sms_auth': answer },
    );
    expect(await outcomeOf(dispatch(submitTwoFactorAuth('123 456', true)))).toEqual(outcome);
    // The token request comes first, so the code is the second one. The space is removed, and
    // `remember` is present only because true was passed.
    expect(sent[1].body).toEqual({ code: '123456', remember_user: '1', remember: '1' });
    expect(await outcomeOf(dispatch(submitOTPAuth('123 456')))).toEqual(outcome);
    // Searched by address, since an open session starts background requests and the position isn't
    // fixed.
    expect(sent.find(({ url }) => url.endsWith('/login/do_otp_auth'))?.body).toEqual({ code: '123456' });
  });
});

describe('signing in again without typing', () => {
  const phone: Build = { os: 'ios' };

  test('uses the last user and the saved password', async () => {
    const { dispatch, tryBioAuthLogin, setCurrentUser, sent } = await open(phone, {
      'POST /login/login': { mode: 'sms' },
    });
    expect(await outcomeOf(dispatch(tryBioAuthLogin(true)))).toEqual({
      rejected: new Error('No last logged in user'),
    });
    dispatch(setCurrentUser(credentials.email));
    expect(await outcomeOf(dispatch(tryBioAuthLogin(true)))).toEqual({
      rejected: new Error('No saved credentials'),
    });
    // Both failures happen before anything is sent.
    expect(sent).toEqual([]);
    secrets.set(credentials.email, credentials.password);
    expect(await outcomeOf(dispatch(tryBioAuthLogin(true)))).toEqual({ resolved: { mode: 'sms' } });
    expect(sent[0].body).toMatchObject(credentials);
  });

  test('fails on a phone that knows nobody', async () => {
    const { dispatch, tryBioAuthLogin } = await open(phone, {});
    isKnown = false;
    const outcome = await outcomeOf(dispatch(tryBioAuthLogin(true)));
    // Restored before the expectation, so that a failing check can't leave later tests with an
    // unenrolled phone.
    isKnown = true;
    expect(outcome).toEqual({ rejected: new Error('Bioauth not enrolled') });
  });
});
