// @vitest-environment jsdom
import { type Build, loadBuild } from '@test/loadBuild';
import { expect, it, vi } from 'vitest';

/**
 * The expected addresses start with the origin of the jsdom page, because the base URLs of the web
 * build resolve against it.
 */
const page = window.location.origin;

/**
 * All four modules are imported in one callback, so that a test dispatches to the same store that
 * the handlers read.
 */
const load = (build: Build) =>
  loadBuild(build, async () => ({
    ...(await import('./apiMigration')),
    ...(await import('@korrin/api/apiFetch')),
    ...(await import('@korrin/api/belonging')),
    ...(await import('@korrin/store/store')),
  }));

it.each([
  ['web', `${page}/shard/2/n/cafe/manage/nodes/json`, true],
  ['web', `${page}/main/mobile/token`, true],
  ['web', `${page}/lumo-api/api/v1/organizations`, true],
  ['web', `${page}/community/search`, false],
  ['web', 'http://my.gateway.example/index.json', false],
  ['ios', 'https://n25.tavrin.example/users', true],
  ['ios', 'https://account.lumo.tavrin.example/lumo/tz_data', true],
  ['ios', 'https://n25.tavrin.example.thief.example/users', false],
  ['ios', 'https://reporting.skeldra.tavrin.example/reports/v2', false],
] as const)('%s: an expired session that %s tells of ends the session: %s', async (os, url, ends) => {
  const { handleIdleTimeoutResponse, store } = await load({ os });
  const answer = Response.json({ errors: ['idle_timeout_session_expired'] }, { status: 401 });
  // A constructed Response has an empty `url` that can't be assigned, so an own property covers
  // it.
  Object.defineProperty(answer, 'url', { value: url });
  store.dispatch({ type: 'ORG_CHOSEN' });
  await handleIdleTimeoutResponse(answer);
  expect(store.getState().auth).toMatchObject({
    idleTimeoutSessionExpired: ends,
    errorMessage: ends ? 'Session expired' : '',
  });
});

it('says at the sign-in form that the cloud has ended the session, also when several calls tell of it', async () => {
  const { handleLoginErrorResponse, store } = await load({ os: 'web' });
  // Each call makes a new response, because a body can be read only once.
  const lost = () => {
    const answer = Response.json({ errors: ['Login error, please try again!'] }, { status: 401 });
    Object.defineProperty(answer, 'url', { value: `${page}/shard/1/api/v1/organizations` });
    return handleLoginErrorResponse(answer);
  };
  // Without a session, the store is wiped but no message is set, as this address isn't a sign-in
  // step either.
  await lost();
  expect(store.getState().auth.errorMessage).toBe('');
  store.dispatch({ type: 'ORG_CHOSEN' });
  // Both handlers note the session before either has read its body. The first one ends it, and
  // `hasSessionEnded` then stops the second, which would otherwise wipe the message away again.
  await Promise.all([lost(), lost()]);
  expect(store.getState().auth).toMatchObject({ isAuthenticated: false, errorMessage: 'Session expired' });
});

it.each([
  [`${page}/main/login/zadudozaz_login`, true],
  [`${page}/community/login/zadudozaz_login`, false],
])('the sign-in page in place of an answer ends the session at %s: %s', async (url, ends) => {
  const { handleLoginPage, store } = await load({ os: 'web' });
  const answer = new Response('<html>');
  Object.defineProperty(answer, 'url', { value: url });
  store.dispatch({ type: 'ORG_CHOSEN' });
  // Nothing is awaited here: unlike the handlers made by `endOn`, this one has changed the store
  // when it returns.
  handleLoginPage(answer);
  expect(store.getState().auth).toMatchObject({
    isAuthenticated: !ends,
    errorMessage: ends ? 'Session expired' : '',
  });
});

it('sends the rest of a long change to the organisation where it began', async () => {
  const { buildUrl, store, workFor } = await load({ os: 'web' });
  const enter = (shardId: number, organization: string) => {
    store.dispatch({ type: 'SET_CURRENT_SHARD_ID', shardId });
    store.dispatch({ type: 'SET_CURRENT_ORGANIZATION', organization });
  };
  enter(1, '11');
  // The place is taken while shard 1 is current. The later `buildUrl` without a place asks for it
  // anew and gets shard 2.
  const { place } = workFor('session');
  enter(2, '22');
  expect([buildUrl('/batch', place), buildUrl('/batch')]).toEqual(['/shard/1/batch', '/shard/2/batch']);
});

it('keeps the new session when the cloud refuses a call of the one before', async () => {
  const { default: initApiMigration, apiFetch, store } = await load({ os: 'web' });
  initApiMigration();
  const refusal = Response.json({ errors: ['Login error, please try again!'] }, { status: 401 });
  Object.defineProperty(refusal, 'url', { value: `${page}/shard/1/api/v1/organizations` });
  let answer = (_response: Response) => {};
  // Each request leaves its `resolve` in `answer`, so the test decides when the refusal arrives.
  // This needs `apiFetch` to call `fetch` before it first yields.
  vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => (answer = resolve)));
  const signIn = () => store.dispatch({ type: 'ORG_CHOSEN' });
  const call = async (meanwhile = () => {}) => {
    const sent = apiFetch('/shard/1/api/v1/organizations');
    meanwhile();
    answer(refusal);
    await sent;
    // The listeners read the response's body asynchronously.
    await new Promise((resolve) => setTimeout(resolve));
    return store.getState().auth.isAuthenticated;
  };
  signIn();
  expect(
    await call(() => {
      store.dispatch({ type: 'WIPE_REDUX' });
      signIn();
    }),
  ).toBe(true);
  // The same refusal does end the session that sent the request, so the result above isn't due to
  // a refusal that nobody heard.
  expect(await call()).toBe(false);
  // This request is sent while signed out. Its refusal must not end the session that starts meanwhile.
  expect(await call(signIn)).toBe(true);
  vi.unstubAllGlobals();
});
