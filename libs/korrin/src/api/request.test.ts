/*
 * Sends requests to a test HTTP server and checks what reaches it and what the caller gets back. A
 * test puts its answers into `replies`, keyed by path, and the server looks them up for each call,
 * hands out tokens and refuses writes whose token it doesn't accept. `server.calls` then shows the
 * order, headers and bodies of what was sent. The server, the builders and the session state are
 * shared, so calls, replies and listeners are reset around each test, and tests that change the
 * place, the rights or the schema check set them back themselves.
 */
import { recordedReports } from '@korrin/platform/crashReports';
import { type Reply, singleUseTokens, startHttpServer } from '@test/httpServer';
import { loadBuild } from '@test/loadBuild';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { z } from 'zod';
import { registerFetchErrorListener, removeAllFetchErrorListeners, safeParseResponseJson } from './apiFetch';
import { followPlace, noteSessionEnd } from './belonging';
import { buildAppHeaders } from './headers';
import { request, setHeadersBuilder, setUriBuilder, useRuntimeSchemaValidation } from './request';
import { followRights } from './rights';

/**
 * Shows whether an answer went through the schema: `{ id: 7 }` comes out as `{ id: '7', size: 1
 * }`. The description is the name that reports of drift use.
 */
const ThingSchema = z.object({ id: z.coerce.string(), size: z.number().default(1) }).describe('ThingSchema');

const tokens = singleUseTokens();
/**
 * Keys are paths without their query. The key `token` is special: it replaces the token that the
 * server would otherwise issue.
 */
let replies: Record<string, Reply> = {};
let server: Awaited<ReturnType<typeof startHttpServer>>;

beforeAll(async () => {
  server = await startHttpServer((call) => {
    const [path] = call.path.split('?');
    // Comes before the check for writes, because fetching a token is itself a POST and would be
    // refused there. Only the end of the path counts, so tokens can be had under /shard/1 and
    // under /account.
    if (path.endsWith('/mobile/token')) return replies.token ?? tokens.issue();
    // A write without an acceptable token fails with 403 whatever `replies` holds, so a write that
    // succeeds also shows that its token was right.
    if (call.method !== 'GET' && !tokens.accepts(call))
      return { status: 403, body: { errors: ['No token'] } };
    return replies[path] ?? { status: 404, body: { errors: ['Not found'] } };
  });
  // Puts /shard/1 before the path, which is why '/thing' is answered and recorded as
  // '/shard/1/thing'.
  setUriBuilder((path) => `/shard/1${path}`);
  setHeadersBuilder(buildAppHeaders);
});
beforeEach(() => {
  server.calls.length = 0;
});
afterEach(() => {
  replies = {};
  removeAllFetchErrorListeners();
});
afterAll(() => server.close());

const get = () => request(ThingSchema, 'GET', '/thing');

// An empty 403 says nothing about the reason, so a read-only user gets a text from the app. Texts
// in the answer take precedence over it.
test('who may only look is told so, unless the cloud has words of its own', async () => {
  followPlace(() => ({ isSignedIn: true, isReadOnly: true }));
  const change = () => request(ThingSchema, 'PUT', '/thing', { body: '{}' });
  replies = { '/shard/1/thing': { status: 403, body: {} } };
  await expect(change()).rejects.toHaveProperty('errors', [
    'Changes cannot be made from a read-only account',
  ]);
  replies = { '/shard/1/thing': { status: 403, body: { errors: ['Ask Ada'] } } };
  await expect(change()).rejects.toHaveProperty('errors', ['Ask Ada']);
  // The place is kept outside the test, so the user is signed out again for those that follow.
  followPlace(() => ({ isSignedIn: false }));
});

// The app still believes that the user may write when the refusal comes. The rights are read
// again, and the message must follow from the new ones.
test('who may only look since a minute ago is told so as well', async () => {
  let isReadOnly = false;
  followPlace(() => ({ isSignedIn: true, isReadOnly }));
  const read = vi.fn(async () => (isReadOnly = true));
  followRights(read);
  replies = { '/shard/1/thing': { status: 403, body: {} } };
  // A refused reading says nothing about the right to change, so the rights aren't read again and
  // no text is added.
  await expect(get()).rejects.toHaveProperty('errors', []);
  expect(read).not.toHaveBeenCalled();
  const change = request(ThingSchema, 'PUT', '/thing', { body: '{}' });
  await expect(change).rejects.toHaveProperty('errors', ['Changes cannot be made from a read-only account']);
  followRights(async () => undefined);
  followPlace(() => ({ isSignedIn: false }));
});

test('every write fetches a token of its own', async () => {
  replies = { '/shard/1/thing': { body: { id: 7 } } };
  await expect(request(ThingSchema, 'PUT', '/thing', { body: '{"id":7}' })).resolves.toEqual({
    id: '7',
    size: 1,
  });
  await request(ThingSchema, 'DELETE', '/thing');
  // A token is good for one use, so the second write must not reuse the first one's.
  expect(server.calls.map(({ method, path }) => `${method} ${path}`)).toEqual([
    'POST /shard/1/mobile/token',
    'PUT /shard/1/thing',
    'POST /shard/1/mobile/token',
    'DELETE /shard/1/thing',
  ]);
  // Index 0 is the token request, so the write itself is at index 1. The caller gave no content
  // type, so JSON is the default.
  expect(server.calls[1]).toMatchObject({
    body: '{"id":7}',
    headers: { 'content-type': 'application/json', 'x-zadudozaz-mobile-api-level': '8' },
  });
});

// `baseUrl` replaces the prefix of the URI builder for the token as well as for the write. The
// caller's own content type wins over the JSON default.
test("a write elsewhere takes its token from there, without the caller's headers", async () => {
  replies = { '/account/thing': { body: { id: 7 } } };
  const headers = { 'Content-Type': 'application/x-www-form-urlencoded', 'Tavrin-Lumo-Proxy-Email': 'a@b.c' };
  await request(ThingSchema, 'POST', '/thing', { baseUrl: '/account', headers });
  expect(server.calls.map(({ path }) => path)).toEqual(['/account/mobile/token', '/account/thing']);
  // The extra header is meant for the write and must not go out with the token request.
  expect(server.calls[0].headers['tavrin-lumo-proxy-email']).toBeUndefined();
  expect(server.calls[1].headers).toMatchObject({
    'content-type': 'application/x-www-form-urlencoded',
    'tavrin-lumo-proxy-email': 'a@b.c',
  });
});

// An answer without content is fine for an ordinary request but useless here, since it holds no
// token. Each failure must come before the write is sent, so the server has seen a single call.
test.each<[string, Reply, object]>([
  ['a refusal', { status: 500, body: { errors: ['No tokens today'] } }, { errors: ['No tokens today'] }],
  ['nothing', {}, { name: 'SyntaxError' }],
  ['no content', { status: 204 }, { message: 'Invalid response' }],
  ['an empty text', { headers: { 'Content-Type': 'text/plain' } }, { message: 'Invalid response' }],
])('a write whose token was answered with %s is never sent', async (_name, token, failure) => {
  replies = { token };
  await expect(request(ThingSchema, 'PUT', '/thing')).rejects.toMatchObject(failure);
  expect(server.calls).toHaveLength(1);
});

// The platform adds the boundary that separates the parts of the form. If the JSON default were
// set instead, the receiver couldn't split the body.
test('a form keeps the type that the platform gives it', async () => {
  replies = { '/shard/1/thing': { body: { id: 7 } } };
  const body = new FormData();
  body.append('photo', 'x');
  await request(ThingSchema, 'POST', '/thing', { body });
  expect(server.calls[1].headers['content-type']).toMatch(/^multipart\/form-data; boundary=/);
});

// An answer that doesn't fit the schema still reaches the caller, exactly as it came: `id` stays
// the number 7, because nothing of a failed parse is used.
test.each<[string, Reply, unknown]>([
  ['no content', { status: 204 }, {}],
  ['plain text', { headers: { 'Content-Type': 'text/plain; charset=utf-8' }, body: 'done' }, 'done'],
  ['a fitting answer', { body: { id: 7 } }, { id: '7', size: 1 }],
  ['an answer that drifted', { body: { id: 7, size: 'big' } }, { id: 7, size: 'big' }],
])('%s resolves', async (_name, reply, result) => {
  replies = { '/shard/1/thing': reply };
  await expect(get()).resolves.toEqual(result);
});

// A good status isn't enough: an answer with status 200 that carries an error, an empty list or no
// readable JSON is rejected too. Where the cloud gave no text, as with a proxy's page, `errors` is
// an empty list and not missing.
test.each<[string, Reply, object]>([
  [
    "the cloud's error texts",
    { status: 422, body: { errors: ['a', 'b'] } },
    { errors: ['a', 'b'], status: 422 },
  ],
  ['a single error text', { status: 400, body: { error: 'a' } }, { errors: ['a'] }],
  [
    'a page of a proxy',
    { status: 502, headers: { 'Content-Type': 'text/html' }, body: '<p>' },
    { errors: [] },
  ],
  ['an error in a good answer', { body: { error: 'a' } }, { errors: ['a'], status: 200 }],
  ['an empty good answer', { body: [] }, { errors: [] }],
  ['broken JSON', { body: '{"id":' }, { name: 'SyntaxError' }],
  ['an empty body', {}, { name: 'SyntaxError' }],
  ['an empty text', { headers: { 'Content-Type': 'text/plain' } }, { message: 'Invalid response' }],
  ['a cut connection', { cut: true }, { message: 'Network error' }],
])('%s rejects', async (_name, reply, failure) => {
  replies = { '/shard/1/thing': reply };
  await expect(get()).rejects.toMatchObject(failure);
});

// The looser schemas accept an object that holds nothing but `errors`, so the failure has to be
// found apart from the schema check, or the caller would take the change for saved.
test.each([
  ['a strict schema', ThingSchema],
  ['a schema that wants no field', ThingSchema.partial()],
  ['a schema that takes anything', z.unknown()],
])('a change that the cloud answers with errors has failed, under %s', async (_name, schema) => {
  replies = { '/shard/1/thing': { body: { errors: ['Not saved'] } } };
  await expect(request(schema, 'PUT', '/thing')).rejects.toMatchObject({ errors: ['Not saved'] });
});

test('a change that still waits for its token when the session ends is never sent', async () => {
  const sending = request(ThingSchema, 'PUT', '/thing');
  // Runs before the token can arrive, since nothing has been awaited yet. The request must notice
  // the end of the session after its token came and stop there.
  noteSessionEnd();
  await expect(sending).rejects.toThrow('Session expired');
  expect(server.calls.map(({ path }) => path)).toEqual(['/shard/1/mobile/token']);
});

// The sign-in page is served as well, so a followed redirect ends in an HTML answer and not in the
// server's 404.
test('a redirect to the sign-in page is the end of the session, and the listeners hear of it', async () => {
  replies = {
    '/shard/1/thing': { status: 302, headers: { location: '/main/login/zadudozaz_login' } },
    '/main/login/zadudozaz_login': { headers: { 'Content-Type': 'text/html' }, body: '<html>' },
  };
  const listener = vi.fn();
  registerFetchErrorListener(listener);
  await expect(get()).rejects.toThrow('Session expired');
  expect(listener).toHaveBeenCalledOnce();
});

test('drift is reported under the schema, without the answer', async () => {
  replies = { '/shard/1/thing': { body: { size: 'secret' } } };
  await get();
  // Earlier tests leave reports of their own, so the last one is taken.
  const report = recordedReports().at(-1);
  // The endpoint is the path as the caller gave it, without the shard, and the wrong value itself
  // must not leave the app in a report.
  expect(String(report?.error)).toMatch(/\non endpoint: \/thing\nwith schema: ThingSchema$/);
  expect(String(report?.error)).not.toContain('secret');
});

// Each of the 5000 entries has a mistake. Even two characters for each would reach the limit of
// 10,000, so the report can't list them all, while the caller still gets the whole list.
test('a long list that drifted makes no long report', async () => {
  replies = { '/shard/1/thing': { body: Array(5000).fill({ size: 'big' }) } };
  await expect(request(z.array(ThingSchema), 'GET', '/thing')).resolves.toHaveLength(5000);
  expect(String(recordedReports().at(-1)?.error).length).toBeLessThan(10_000);
});

test('with the check switched off answers stay as they came', async () => {
  replies = { '/shard/1/thing': { body: { id: 7 } } };
  // The switch is a store shared by all requests, hence the second toggle at the end. Without the
  // check, 7 stays a number and `size` gets no default.
  useRuntimeSchemaValidation.getState().toggle();
  await expect(get()).resolves.toEqual({ id: 7 });
  useRuntimeSchemaValidation.getState().toggle();
});

// A response body can be read only once, so each listener and the request itself need a copy of
// their own.
test('listeners and the caller all read the body of a failed answer', async () => {
  replies = { '/shard/1/thing': { status: 401, body: { errors: ['a'] } } };
  const bodies: unknown[] = [];
  const listener = async (response: Response) => bodies.push(await safeParseResponseJson(response));
  const remove = registerFetchErrorListener(listener);
  // The same function is registered twice and called twice, but a single `remove` takes out both,
  // which leaves an empty list.
  registerFetchErrorListener(listener);
  await expect(get()).rejects.toMatchObject({ errors: ['a'] });
  // The listeners read asynchronously and may finish after the request has been rejected.
  await vi.waitFor(() => expect(bodies).toEqual([{ errors: ['a'] }, { errors: ['a'] }]));
  expect(remove()).toEqual([]);
});

// Null and an empty list leave no trace, not even a question mark. An unencoded plus stays a plus
// instead of becoming %2B, and the encoded parameters come first.
test.each([
  [{ queryParams: { a: null, b: [] } }, ''],
  [{ unencodedQueryParams: { ids: 'a+b' } }, '?ids=a+b'],
  [{ queryParams: { timespan: 3600 }, unencodedQueryParams: { ids: 'a+b' } }, '?timespan=3600&ids=a+b'],
])('the query of %j, in the browser and on a phone', async (options, query) => {
  replies = { '/shard/1/thing': { body: { id: 7 } } };
  await request(ThingSchema, 'GET', '/thing', options);
  // Loads the module again as a phone would have it. Its request gets a full address through
  // `baseUrl`, and both platforms must arrive at the same path and query.
  const client = await loadBuild({ os: 'ios' }, () => import('./request'));
  await client.request(ThingSchema, 'GET', '/thing', { ...options, baseUrl: `${server.origin}/shard/1` });
  expect(server.calls.map(({ path }) => path)).toEqual([`/shard/1/thing${query}`, `/shard/1/thing${query}`]);
});

// The limit depends on what is sent: one minute for a reading, five for a form, whose upload may
// take long.
test.each([
  ['a reading', 'GET', undefined, 60_000],
  ['a picture', 'POST', new FormData(), 300_000],
] as const)('a phone ends %s that nobody answers', async (_name, method, body, limit) => {
  replies = { '/shard/1/thing': { never: true } };
  const client = await loadBuild({ os: 'android' }, () => import('./request'));
  // Only these two functions are replaced, so the rest of the platform's timing goes on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const ended = vi.fn();
  const options = { baseUrl: `${server.origin}/shard/1`, body, skipCSRF: true };
  client.request(ThingSchema, method, '/thing', options).catch(ended);
  // Stops one millisecond short, at 59,999 for a reading, so the two checks pin the limit down
  // exactly.
  await vi.advanceTimersByTimeAsync(limit - 1);
  expect(ended).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  vi.useRealTimers();
  // Screens recognise a lost connection by the error's `cause`, and then don't wait for retries.
  const lostConnection = { message: 'Network error', cause: expect.any(TypeError) };
  expect(ended).toHaveBeenCalledWith(expect.objectContaining(lostConnection));
});
