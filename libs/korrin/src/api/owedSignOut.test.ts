/*
 * Runs `apiFetch` against a real local HTTP server to check that an owed sign-out goes before
 * other requests. The server records its calls, and `replies` sets the answer for single paths;
 * other paths succeed. Each test owes a sign-out to a shard, sends requests to another path
 * prefix, and compares the recorded paths. The debt lives in storage, so it's cleared after each
 * test.
 */
import { OPENING_LIMIT } from '@korrin/domain/constants';
import { failureText } from '@korrin/domain/failures';
import { type Reply, startHttpServer } from '@test/httpServer';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { apiFetch } from './apiFetch';
import { forgetOwedSignOut, oweSignOut } from './owedSignOut';

let server: Awaited<ReturnType<typeof startHttpServer>>;
let replies: Record<string, Reply> = {};

beforeAll(async () => {
  // Looks up `replies` on each call, so a test can change the answers while the server runs.
  server = await startHttpServer(
    ({ path }) =>
      replies[path] ?? { body: path === LOGIN_PAGE ? '<h1>Please log in</h1>' : { csrf_token: 'token' } },
  );
});
beforeEach(() => {
  server.calls.length = 0;
  replies = {};
});
afterEach(forgetOwedSignOut);
afterAll(() => server.close());

const paths = () => server.calls.map(({ path }) => path);
const OWED = ['/shard/2/mobile/token', '/shard/2/login/logout'];
const LOGIN_PAGE = '/main/login/zadudozaz_login';
/**
 * `fetch` follows the redirect, so the sign-in page shows up among the calls, and the final URL
 * tells that the session is over.
 */
const toSignIn: Reply = { status: 302, headers: { location: LOGIN_PAGE } };

// The last column lists the calls expected before the others. A 401 for the token settles the debt
// without a sign-out call.
test.each<[string, Record<string, Reply>, string[]]>([
  ['an open session', {}, OWED],
  ['a session that the cloud has ended by itself', { [OWED[0]]: { status: 401 } }, OWED.slice(0, 1)],
  ['an ended session that leads to the sign-in page', { [OWED[0]]: toSignIn }, [OWED[0], LOGIN_PAGE]],
  ['a sign-out that leads to the sign-in page', { [OWED[1]]: toSignIn }, [...OWED, LOGIN_PAGE]],
])('the sign-out that is owed goes before all other calls, once: %s', async (_name, answers, before) => {
  replies = answers;
  oweSignOut('/shard/2');
  // Both requests find the debt and share one sign-out. They then go out in no fixed order, which
  // is why the paths are sorted below.
  await Promise.all([apiFetch('/main/login/login', { method: 'POST' }), apiFetch('/main/b')]);
  await apiFetch('/main/c');
  expect(paths().slice(0, before.length)).toEqual(before);
  expect(paths().slice(before.length).sort()).toEqual(['/main/b', '/main/c', '/main/login/login']);
});

// A page with status 200 counts as a failure because it doesn't parse as JSON. The other two fail
// by their status.
test.each<[string, string, Reply]>([
  ['the page of a hotel', OWED[0], { body: '<h1>Welcome</h1>' }],
  ['a page in place of the sign-out', OWED[1], { body: '<h1>Welcome</h1>' }],
  ['an outage', OWED[1], { status: 503, body: 'Later' }],
  ['an app that must be updated', OWED[0], { status: 426, body: { errors: ['Update'] } }],
])('nobody gets past %s', async (_name, path, reply) => {
  replies = { [path]: reply };
  oweSignOut('/shard/2');
  const answers = await Promise.all([apiFetch('/main/a'), apiFetch('/main/b')]);
  const text = typeof reply.body === 'string' ? reply.body : JSON.stringify(reply.body);
  // Each caller gets its own clone of the refusal, since a body can be read only once.
  expect(await Promise.all(answers.map((answer) => answer.text()))).toEqual([text, text]);
  expect(paths()).not.toContain('/main/a');
  // A failed attempt keeps the debt, so the next request first tries the sign-out again.
  replies = {};
  await apiFetch('/main/a');
  expect(paths().slice(-3)).toEqual([...OWED, '/main/a']);
});

test('what needs no session goes out though the shard refuses to end the one before', async () => {
  replies = { [OWED[1]]: { status: 403, body: { errors: ['Forbidden'] } } };
  oweSignOut('/shard/2');
  const open = [
    '/main/mobile/token',
    '/main/login/login',
    '/main/login/sso/roastery',
    '/portal/lumo/app_signup',
    '/portal/lumo/password_reset_request',
    '/portal/lumo/password_reset?token=1',
  ];
  for (const path of open) expect((await apiFetch(path, { method: 'POST' })).ok).toBe(true);
  // These need a session, so they get the shard's 403 and are never sent themselves.
  for (const path of ['/main/a', '/main/lumo/update_password', '/main/login/org_choose'])
    expect((await apiFetch(path)).status).toBe(403);
  // The sign-out is tried again for each request, so its repeated calls are left out.
  expect(paths().filter((path) => !OWED.includes(path))).toEqual(open);
});

test.each(OWED)('a sign-in waits for some seconds alone when the shard never answers %s', async (path) => {
  replies = { [path]: { never: true } };
  oweSignOut('/shard/2');
  // Fakes just the timers of the time limit, so that the rest of the HTTP exchange runs as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const signIn = apiFetch('/main/login/login', { method: 'POST' });
  // The failure comes while the clock is moved, so it has to be caught from the start.
  const other = apiFetch('/main/a').catch(failureText);
  // Each of the two calls has its own limit. The one for the sign-out starts after the token has
  // arrived, so the clock must not move before that.
  await vi.waitFor(() => expect(paths()).toContain(path));
  await vi.advanceTimersByTimeAsync(OPENING_LIMIT);
  vi.useRealTimers();
  expect((await signIn).ok).toBe(true);
  expect(await other).toBe('Network error');
});
