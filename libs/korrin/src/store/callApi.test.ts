/*
 * Runs the call middleware inside a real Redux store against a local HTTP server, and checks what
 * the caller gets, what reaches the reducers and which paths were requested. A test fills
 * `replies`, starts a store with `startStore`, dispatches a call and compares the recorded
 * actions, whose order matters as much as their content. The server, the token source and the
 * table of replies are shared, so hooks clear the recorded calls before a test and the replies
 * after it. A few tests bypass the server or the store: they replace `fetch`, fake the timers, or
 * drive the middleware by hand.
 */
import { Schemas } from '@korrin/api/entities';
import { forgetOwedSignOut } from '@korrin/api/owedSignOut';
import { followRights } from '@korrin/api/rights';
import { URLPrepends } from '@korrin/domain/networks';
import * as platformAlerts from '@korrin/domain/platformAlerts';
import { type Reply, singleUseTokens, startHttpServer } from '@test/httpServer';
import { loadBuild } from '@test/loadBuild';
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { requestTypes } from './actionTypes';
import { readRetryDelay } from './callAnswer';
import { apiMiddleware, callApiAction, wrapApiActionWithCSRF } from './callApi';
import type { AppDispatch } from './hooks';
import { rootReducer } from './rootReducer';
import type { CallConfig, CallDescriptor } from './sendCall';
import { setCurrentOrganization, setCurrentShardId } from './session';
import { getNetworkTransactions } from './transactions';

/**
 * `issue` is wrapped in a mock so that a test can replace a single token answer. The remaining
 * members stay as they are, so `accepts` still judges the tokens that were really issued.
 */
const { issue, ...rest } = singleUseTokens();
const tokens = { ...rest, issue: vi.fn(issue) };
/**
 * Keyed by path with its prefix and query string, exactly as the server receives it. A list is
 * used up one reply per request; a single reply serves any number of requests.
 */
let replies: Record<string, Reply | Reply[]> = {};
let server: Awaited<ReturnType<typeof startHttpServer>>;

beforeAll(async () => {
  server = await startHttpServer((call) => {
    // Comes before the lookup in `replies`, so a token request is answered under any shard prefix
    // and needs no entry of its own.
    if (call.path.endsWith('/mobile/token')) return tokens.issue();
    // PUT alone is checked for a token here. Tests can therefore send a bare POST or DELETE and
    // still get the reply that they have prepared.
    const isWrite = call.method === 'PUT';
    if (isWrite && !tokens.accepts(call)) return { status: 403, body: {} };
    const reply = replies[call.path] ?? { status: 404, body: {} };
    // `shift` changes the list, so a repeated request gets the next reply. Once the list is empty
    // the answer is a 500, which exposes a request too many.
    return Array.isArray(reply) ? (reply.shift() ?? { status: 500 }) : reply;
  });
});
beforeEach(() => {
  server.calls.length = 0;
});
afterEach(() => {
  replies = {};
  forgetOwedSignOut();
  vi.restoreAllMocks();
});
afterAll(() => server.close());

interface Recorded {
  type: string;
  [field: string]: unknown;
}

/**
 * Builds a store and records the plain actions that reach its reducers. The actions in `before`
 * set up the state and are then struck from the record, so a test sees just what its own call has
 * caused.
 */
const startStore = (...before: Recorded[]) => {
  const actions: Recorded[] = [];
  const record = () => (next: (action: unknown) => unknown) => (action: unknown) => {
    // Recorded before the reducers run, so an action appears in the list even if a reducer throws
    // on it.
    actions.push(action as Recorded);
    return next(action);
  };
  // The recorder must come last. `thunk` and `apiMiddleware` consume functions and call
  // descriptions before it, and what they dispatch themselves passes through the whole chain and
  // is recorded too.
  const store = createStore(rootReducer, applyMiddleware(thunk, apiMiddleware, record));
  for (const action of before) store.dispatch(action);
  actions.length = 0;
  const dispatch: AppDispatch = store.dispatch;
  // `types` is a function because the list goes on growing; it has to be read after the call has
  // ended.
  return { dispatch, actions, getState: store.getState, types: () => actions.map(({ type }) => type) };
};

const types = requestTypes('VLANS_GET');
/**
 * The order is that in which `runCall` takes the three types apart.
 */
const [REQUEST, SUCCESS, FAILURE] = types;

/**
 * A plain read unless told otherwise. `config` is spread after the default method and `rest` after
 * everything else, so a test can override the method or even the action types.
 */
const call = (endpoint: string, config: CallConfig = {}, rest: Partial<CallDescriptor> = {}) =>
  callApiAction({ endpoint, types, config: { method: 'GET', ...config }, ...rest });

test('a good answer reaches the caller and the store', async () => {
  replies = {
    '/lumo-api/api/v1/things?a=b%20c&ids[]=1': {
      headers: { link: '<https://x.example/2>; rel=next, <https://x.example/0>; rel="prev"' },
      body: [{ serial: 'A', name: 'a' }],
    },
  };
  const { dispatch, actions } = startStore();
  const success = await dispatch(
    call(
      '/api/v1/things',
      { queryParams: { a: 'b c' }, unencodedQueryParams: { ids: [1] } },
      { schema: Schemas.NODE_ARRAY, meta: { networkId: 'N_1' } },
    ),
  );
  // The promise resolves with the success action itself, not with the bare response. That is why
  // the same object is expected again as the last recorded action below.
  expect(success).toEqual({
    type: SUCCESS,
    meta: { networkId: 'N_1' },
    linkHeader: { next: 'https://x.example/2', prev: 'https://x.example/0' },
    response: { entities: { nodes: { A: { serial: 'A', name: 'a' } } }, result: ['A'] },
  });
  expect(actions).toEqual([{ type: REQUEST, meta: { networkId: 'N_1' } }, success]);
});

test('every wrapped call takes a token of its own', async () => {
  replies = { '/shard/3/thing': { status: 204 } };
  const { dispatch, types: seen } = startStore(setCurrentShardId(3));
  const descriptor = {
    endpoint: '/thing',
    types,
    config: { method: 'PUT' as const, headers: { 'X-Mine': '1' } },
  };
  const first = await dispatch(wrapApiActionWithCSRF(descriptor));
  // The first answer is a 204 without a body, the second the JSON text `null`. Both must arrive as
  // an empty record, so that callers can read fields without a check.
  replies = { '/shard/3/thing': { body: 'null' } };
  // The same descriptor can be used twice because the wrapper copies its config and headers. If it
  // wrote the token into the original, the second call would not be independent of the first.
  const second = await dispatch(wrapApiActionWithCSRF(descriptor));
  expect([first.response, second.response]).toEqual([{}, {}]);
  expect(server.calls.map(({ path }) => path)).toEqual([
    '/shard/3/mobile/token',
    '/shard/3/thing',
    '/shard/3/mobile/token',
    '/shard/3/thing',
  ]);
  expect(server.calls[1].headers['x-mine']).toBe('1');
  // The token is fetched through the same middleware, so its request and success come before the
  // request action of the change.
  expect(seen().slice(0, 4)).toEqual(['CSRF_TOKEN_REQUEST', 'CSRF_TOKEN_SUCCESS', REQUEST, SUCCESS]);
});

test.each<[string, Reply]>([
  ['nothing', {}],
  ['a record without one', { body: {} }],
])('a change whose token was answered with %s is never sent, and has failed', async (_name, reply) => {
  tokens.issue.mockReturnValueOnce(reply);
  replies = { '/main/thing': {} };
  const { dispatch, types: seen } = startStore();
  const change = wrapApiActionWithCSRF({ endpoint: '/thing', types, config: { method: 'POST' } });
  // The wrapper awaits the token before it dispatches the change. The rejection leaves it at that
  // point, so the change's own request and failure types never appear; callers learn of the
  // failure from the promise alone.
  await expect(dispatch(change)).rejects.toBe('Invalid response');
  expect(server.calls.map(({ path }) => path)).toEqual(['/main/mobile/token']);
  expect(seen()).toEqual(['CSRF_TOKEN_REQUEST', 'CSRF_TOKEN_FAILURE']);
});

test('a change that waits for its token stays with its organisation, whatever the user opens meanwhile', async () => {
  replies = { '/shard/3/thing': { body: {} } };
  const { dispatch } = startStore(setCurrentShardId(3), setCurrentOrganization('11'));
  // The wrapper runs up to its first `await` within this dispatch, so it has noted shard 3 and
  // organisation 11 before the next two lines change them.
  const saved = dispatch(wrapApiActionWithCSRF({ endpoint: '/thing', types, config: { method: 'PUT' } }));
  dispatch(setCurrentShardId(4));
  // This line is what keeps the change on shard 3. `shardFor` uses the noted shard only if the
  // organisation differs: 11 against 22 gives 3. With the organisation unchanged, it would follow
  // the store to shard 4.
  dispatch(setCurrentOrganization('22'));
  await saved;
  expect(server.calls.map(({ path }) => path)).toEqual(['/shard/3/mobile/token', '/shard/3/thing']);
});

describe('failures', () => {
  // The columns are the name, the endpoint, the reply and the expected text. For the wrong
  // password, the table of texts by endpoint and status wins over the server's own `x`; elsewhere
  // the message found in the answer is used.
  test.each<[string, string, Reply, string]>([
    ['an error in a good answer', '/thing', { body: { error: 'No' } }, 'No'],
    ['a list of errors', '/thing', { status: 400, body: { errors: ['No', 'never'] } }, 'No'],
    ['a nested error', '/thing', { status: 400, body: { data: { error: 'No' } } }, 'No'],
    ['a refusal without a word', '/thing', { status: 500, body: 'null' }, 'Invalid response'],
    ['a sign-in that the server breaks on', '/login/login', { status: 500 }, 'Invalid response'],
    [
      'a wrong password',
      '/login/login',
      { status: 401, body: { error: 'x' } },
      'Invalid email/password combination',
    ],
    ['a forbidden call', '/thing', { status: 403, body: {} }, 'Session forbidden'],
    ['a cut connection', '/thing', { cut: true }, 'Network error'],
    ['a malformed link header', '/thing', { headers: { link: 'next' }, body: {} }, 'Unexpected character'],
  ])('%s', async (_name, endpoint, reply, text) => {
    // Without a shard in the store, requests go out under `/main`.
    replies = { [`/main${endpoint}`]: reply };
    const { dispatch, actions } = startStore();
    await expect(dispatch(call(endpoint))).rejects.toContain(text);
    expect(actions.at(-1)).toMatchObject({ type: FAILURE, error: expect.stringContaining(text) });
  });

  test('a redirect to the sign-in page ends the session, and the sign-in form says so', async () => {
    replies = {
      '/shard/4/thing': { status: 302, headers: { location: '/main/login/zadudozaz_login' } },
      '/main/login/zadudozaz_login': { headers: { 'Content-Type': 'text/html' }, body: '<html>' },
    };
    const { dispatch, types: seen, getState } = startStore(setCurrentShardId(4));
    await expect(dispatch(call('/thing'))).rejects.toBe('Session expired');
    // The wipe has to precede `LOGIN_FAILURE`, or it would erase the text that the sign-in form is
    // to show. The call's own failure comes last.
    expect(seen()).toEqual([REQUEST, 'WIPE_REDUX', 'LOGIN_FAILURE', FAILURE]);
    expect(getState().kvoconf.currentShardId).toBeNull();
  });

  // Both rows get the same 401. After `ORG_CHOSEN` the user is signed in, so the message is turned
  // into an expired session. A shard alone is no session, so there the server's text stays.
  test.each([
    ['Session expired', { type: 'ORG_CHOSEN' }],
    ['Login error, please try again!', setCurrentShardId(4)],
  ])('a call without a session fails with "%s" after %o', async (text, before) => {
    const reply = { status: 401, body: { errors: ['Login error, please try again!'] } };
    replies = { '/main/thing': reply, '/shard/4/thing': reply };
    await expect(startStore(before).dispatch(call('/thing'))).rejects.toBe(text);
  });

  test('a forced update ends the session and is remembered, until another call fails', async () => {
    replies = { '/main/thing': { status: 426, body: '' } };
    const { dispatch, types: seen } = startStore();
    await expect(dispatch(call('/thing'))).rejects.toBe('Invalid response');
    expect(seen()).toEqual([REQUEST, 'WIPE_REDUX', 'SET_UPDATE_REQUIRED', FAILURE]);
    await expect(dispatch(call('/thing'))).rejects.toBe('Invalid response');
    // The second answer is a 426 as well, but the flag was already set when it came. `runCall`
    // then takes the branch that resets the flag, and neither wipes the store nor sets the flag
    // again.
    expect(seen().slice(4)).toEqual([REQUEST, 'RESET_UPDATE_REQUIRED', FAILURE]);
  });

  test.each<[string, Reply]>([
    ['a forced update', { status: 426 }],
    ['an expired session', { body: { error: 'Session expired' } }],
    ['a redirect to a sign-in page', { status: 302, headers: { location: '/login/zadudozaz_login' } }],
    ['a refusal', { status: 403 }],
  ])("%s is the cloud's to say, not an outside service's", async (_name, reply) => {
    const alert = vi.spyOn(platformAlerts, 'presentAlert').mockReturnValue(undefined);
    replies = { '/community/thing': reply, '/login/zadudozaz_login': {} };
    // This token state marks a user who has yet to set up a second factor. A 403 from the cloud
    // would now open a dialog, so the silent alert below means something.
    const state = { destination: 'sms_auth_config', options: {} };
    const { dispatch, types: seen } = startStore({ type: 'CSRF_TOKEN_SUCCESS', response: { state } });
    await expect(dispatch(call('/thing', {}, { prepend: URLPrepends.community }))).rejects.toBeTruthy();
    expect(seen()).toEqual([REQUEST, FAILURE]);
    expect(alert).not.toHaveBeenCalled();
  });

  // A whole address counts as the cloud's if it starts with a base address followed by a slash. In
  // the second row the host goes on with a dot after the same beginning, so the comparison fails.
  test.each([
    ['https://n4.tavrin.example/api/v1/things?page=2', true],
    ['https://n4.tavrin.example.evil.example/api/v1/things', false],
  ])('on a phone, the session may end at %s: %s', async (endpoint, mayEnd) => {
    // A 426 makes the difference visible: for a cloud call it wipes the store, for another it is a
    // plain failure.
    vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('', { status: 426 }));
    const phone = await loadBuild({ os: 'ios' }, () => import('./callApi'));
    const seen: unknown[] = [];
    // Computes a fresh state at each call, with shard 4 set. The dispatched actions never reach a
    // reducer, so the state cannot change during the call.
    const getState = () => rootReducer(undefined, setCurrentShardId(4));
    const dispatch = <Action>(action: Action) => {
      seen.push(action);
      return action;
    };
    const handle = phone.apiMiddleware({ dispatch, getState })((action) => action);
    await expect(handle(call(endpoint))).rejects.toBe('Invalid response');
    // `Object` turns null or a primitive into an object, so reading `type` cannot throw, whatever
    // the middleware has dispatched.
    expect(seen.some((action) => Reflect.get(Object(action), 'type') === 'WIPE_REDUX')).toBe(mayEnd);
  });

  // The two rows take different ways to the captcha. The first is recognised by its message at any
  // endpoint, the second by status 429 at the sign-in endpoint, whatever the message says.
  test.each([
    ['/thing', 'Too many login attempts. Enter CAPTCHA.'],
    ['/login/login', 'Slow down'],
  ])('too many sign-ins at %s ask for a captcha', async (endpoint, error) => {
    replies = { [`/main${endpoint}`]: { status: 429, body: { error } } };
    const { dispatch, types: seen } = startStore();
    // The method matters: a GET answered with 429 would be put off and repeated, and would not get
    // as far as the captcha.
    await expect(dispatch(call(endpoint, { method: 'POST' }))).rejects.toBeTruthy();
    expect(seen()).toEqual([REQUEST, 'SHOW_CAPTCHA', FAILURE]);
  });

  test('an answer that the store cannot take ends the request all the same', async () => {
    replies = { '/main/thing': { body: [null] } };
    const { dispatch, types: seen } = startStore();
    const outcome = dispatch(call('/thing', {}, { types: requestTypes('ORG_GET') }));
    await expect(outcome).rejects.toBe('Invalid response');
    // The reducer throws on the null entry after the success action has been recorded. `runCall`
    // catches that and dispatches the failure, so success and failure both appear, and a waiting
    // screen is released.
    expect(seen()).toEqual(['ORG_GET_REQUEST', 'ORG_GET_SUCCESS', 'ORG_GET_FAILURE']);
  });

  test('the caller may word the rejection; the store keeps the text', async () => {
    replies = { '/main/thing': { status: 400, body: { error: { items: ['a'] } } } };
    const { dispatch, actions } = startStore();
    // `parseError` shapes the rejection and nothing else. The failure action keeps the error as it
    // was found, here a record and not a string.
    const parseError: CallDescriptor['parseError'] = ({ message, response }) => [message, response?.status];
    await expect(dispatch(call('/thing', {}, { parseError }))).rejects.toEqual([{ items: ['a'] }, 400]);
    expect(actions.at(-1)).toEqual({ type: FAILURE, error: { items: ['a'] }, meta: {} });
  });

  // The last column counts the dialogs. `skipTwoFactorCheck` skips the whole explanation of a
  // refusal, including the read-only text, so the third row keeps the bare message. A user without
  // a second factor gets the dialog while the message stays unchanged.
  test.each([
    ['a reader', { isReadOnly: true }, false, {}, 'Changes cannot be made from a read-only account', 0],
    [
      'a reader whose roles alone are known',
      { networkAccessRoles: { can_write: false } },
      false,
      {},
      'Changes cannot be made from a read-only account',
      0,
    ],
    [
      'a reader whose caller knows',
      { isReadOnly: true },
      false,
      { skipTwoFactorCheck: true },
      'Session forbidden',
      0,
    ],
    ['somebody without two-factor codes', {}, true, {}, 'Session forbidden', 1],
  ])('a write of %s', async (_name, user, needsCodes, meta, text, dialogs) => {
    const alert = vi.spyOn(platformAlerts, 'presentAlert').mockReturnValue(undefined);
    replies = { '/main/thing': { status: 403, body: {} } };
    const { dispatch, types: seen } = startStore(
      { type: 'SET_USER_DATA', user },
      {
        type: 'CSRF_TOKEN_SUCCESS',
        response: needsCodes ? { state: { destination: 'sms_auth_config', options: {} } } : {},
      },
    );
    await expect(dispatch(call('/thing', { method: 'POST' }, { meta }))).rejects.toBe(text);
    expect(alert).toHaveBeenCalledTimes(dialogs);
    if (!dialogs) return;
    // The third argument of the alert is the action of its button. The call has failed already
    // without waiting for it; the session ends when the button is pressed.
    const confirm = alert.mock.calls[0][2];
    confirm?.();
    expect(seen().at(-1)).toBe('WIPE_REDUX');
  });
});

test('a write that the cloud refuses since a colleague has reduced the rights says so', async () => {
  replies = { '/main/thing': { status: 403, body: {} } };
  const { dispatch } = startStore();
  const response = { can_write: false };
  // The store does not know yet that the rights were reduced. This function puts the new roles
  // into it when the middleware asks for them, which it does for a refused change.
  followRights(async () => dispatch({ type: 'GET_NETWORK_ACCESS_ROLES_SUCCESS', response, meta: {} }));
  // A refused read does not trigger that question, so its message stays as it is.
  await expect(dispatch(call('/thing'))).rejects.toBe('Session forbidden');
  const text = 'Changes cannot be made from a read-only account';
  await expect(dispatch(call('/thing', { method: 'POST' }))).rejects.toBe(text);
  // The registered function outlives the test, and the hooks do not remove it. Without this,
  // refusals in later tests could still dispatch into this store.
  followRights(async () => undefined);
});

describe('an answer that comes after the end of the session', () => {
  const WIPE = { type: 'WIPE_REDUX' };

  test.each<[string, Reply, string]>([
    ['data', { body: { shard_id: 4, secret: 'of the former user' } }, 'Session expired'],
    [
      'a redirect to the sign-in page',
      { status: 302, headers: { location: '/main/login/zadudozaz_login' } },
      'Session expired',
    ],
    ['a forced update', { status: 426 }, 'Invalid response'],
    ['a request to wait', { status: 429 }, 'Invalid response'],
  ])('is not for the next user: %s', async (_name, reply, text) => {
    replies = { '/main/thing': reply, '/main/login/zadudozaz_login': {} };
    const { dispatch, types: seen } = startStore({ type: 'ORG_CHOSEN' });
    const outcome = dispatch(call('/thing'));
    // Follows the dispatch without an `await`, so the session ends after the request has gone out
    // and before its answer is handled.
    dispatch(WIPE);
    await expect(outcome).rejects.toBe(text);
    // The one wipe is the test's own. The answer must add nothing but the failure: no shard, no
    // second wipe, no update flag, no captcha and no repetition.
    expect(seen()).toEqual([REQUEST, 'WIPE_REDUX', FAILURE]);
  });

  test('a read that was put off is not sent again in the next session, whose end its refusal would be', async () => {
    const slow = { status: 429, headers: { 'retry-after': '0.2' }, body: '' };
    replies = {
      '/main/thing': [slow, { status: 302, headers: { location: '/main/login/zadudozaz_login' } }],
      '/main/login/zadudozaz_login': {},
    };
    const { dispatch, getState } = startStore({ type: 'ORG_CHOSEN' });
    const wait = vi.spyOn(globalThis, 'setTimeout');
    // The expectation is attached at once, so that the rejection has a handler while the test is
    // still waiting for the timer.
    const outcome = expect(dispatch(call('/thing'))).rejects.toBe('Session expired');
    // The header asks for 0.2 seconds, hence 200. Waiting for the timer to be set places the wipe
    // and the new sign-in inside the pause, not before the first answer.
    await vi.waitFor(() => expect(wait).toHaveBeenCalledWith(expect.any(Function), 200));
    dispatch(WIPE);
    dispatch({ type: 'ORG_CHOSEN' });
    await outcome;
    // After the pause `send` finds that the user has left and fails without a request. The second
    // reply, a redirect to the sign-in page, stays unused and the new session stays open.
    expect(server.calls).toHaveLength(1);
    expect(getState().auth.isAuthenticated).toBe(true);
  });

  test('what was asked before the sign-in cannot end the session', async () => {
    replies = {
      '/main/thing': { status: 302, headers: { location: '/main/login/zadudozaz_login' } },
      '/main/login/zadudozaz_login': {},
    };
    const { dispatch, getState } = startStore();
    const outcome = dispatch(call('/thing'));
    // The call noted its place while nobody was signed in. When the redirect arrives somebody is,
    // so `runCall` treats the session as not the call's own: it rejects the call but leaves the
    // store alone.
    dispatch({ type: 'ORG_CHOSEN' });
    await expect(outcome).rejects.toBe('Session expired');
    expect(getState().auth.isAuthenticated).toBe(true);
  });

  // An organisation is chosen, but nobody is signed in yet. That ties an ordinary call to the
  // session that the wipe ends, whereas paths under `/login/` are exempt and finish normally.
  test.each([
    ['/login/do_otp_auth', SUCCESS],
    ['/thing', FAILURE],
  ])('in the middle of a sign-in, %s ends with %s', async (endpoint, end) => {
    replies = { [`/main${endpoint}`]: { body: {} } };
    const { dispatch, types: seen } = startStore(setCurrentOrganization('11'));
    const outcome = dispatch(call(endpoint)).catch(() => undefined);
    dispatch(WIPE);
    await outcome;
    expect(seen()).toEqual([REQUEST, 'WIPE_REDUX', end]);
  });
});

test('a read that the cloud slows down is repeated, a write is not', async () => {
  const slow = { status: 429, headers: { 'retry-after': '0.01' }, body: '' };
  // The read uses up three replies, waiting 10 ms after each of the first two. The last one is
  // left for the write, which fails on it at once.
  replies = { '/main/thing': [slow, slow, { body: { ok: 1 } }, slow] };
  const { dispatch, types: seen } = startStore();
  await expect(dispatch(call('/thing'))).resolves.toMatchObject({ response: { ok: 1 } });
  await expect(dispatch(call('/thing', { method: 'POST' }))).rejects.toBe('Invalid response');
  // A repetition starts at `send`, after the request action, so three requests for the read leave
  // one request and one success.
  expect(seen()).toEqual([REQUEST, SUCCESS, REQUEST, FAILURE]);
});

const HOTEL = '<h1>Welcome to the hotel</h1>';

// `isHeard` tells whether the call ends with its success type. An empty config means a GET, the
// default of `call`.
test.each<[name: string, body: string, endpoint: string, config: CallConfig, isHeard: boolean]>([
  ['a page of a hotel to a change', HOTEL, '/thing', { method: 'POST' }, false],
  ['an answer to a change that broke off', '{"success":', '/thing', { method: 'PUT' }, false],
  ['nothing to a change', '', '/thing', { method: 'DELETE', headers: { 'X-CSRF-Token': '1' } }, true],
  ['nothing to a change without a token', '', '/thing', { method: 'POST' }, false],
  ['nothing to a reading of the API', '', '/api/v1/thing', {}, false],
  ['nothing to a reading of the console', '', '/thing', {}, true],
  ['a page of a hotel to a reading of the API', HOTEL, '/api/v1/thing', {}, false],
  ["a page of a hotel to a reading of a site's figures", HOTEL, '/n/abc/manage/usage', {}, false],
  ['a page of the console to a reading', HOTEL, '/thing', {}, true],
  ['a page that a call expects', HOTEL, '/thing', { method: 'POST', mustBeReadable: false }, true],
])('%s', async (_name, body, endpoint, config, isHeard) => {
  replies = { [`/main${endpoint}`]: { body } };
  const { dispatch, types: seen } = startStore();
  // Some rows are meant to be rejected. The rejection is swallowed because the last recorded
  // action is what decides.
  await dispatch(call(endpoint, config)).catch(() => undefined);
  expect(seen().at(-1)).toBe(isHeard ? SUCCESS : FAILURE);
});

// Seconds or an HTTP date become milliseconds, so 3 gives 3000. Zero, negative, past, missing or
// unreadable values give 2500. The upper limit is the longest delay that `setTimeout` can hold; a
// larger one would fire almost immediately.
test.each([
  ['3', 3000],
  ['0', 2500],
  [null, 2500],
  ['', 2500],
  ['soon', 2500],
  ['-5', 2500],
  ['Wed, 01 Jan 2020 00:00:10 GMT', 10_000],
  ['Tue, 31 Dec 2019 00:00:00 GMT', 2500],
  ['99999999999', 2_147_483_647],
])('"retry-after" %j waits %i ms', (header, delay) => {
  // The clock stands ten seconds before the later date in the table, which therefore gives 10000.
  // The other date is already past.
  vi.spyOn(Date, 'now').mockReturnValue(Date.UTC(2020, 0, 1));
  expect(readRetryDelay(header)).toBe(delay);
});

// The shard must consist of digits and begin with 1 to 9, so the string `7` becomes the number 7,
// while 0 and a host name are ignored. An outside service cannot set it even with a valid number.
test.each<[string, unknown, Partial<CallDescriptor>, number | null]>([
  ['a number', 7, {}, 7],
  ['its digits', '7', { prepend: URLPrepends.portal }, 7],
  ['a host', '7.evil.example/', {}, null],
  ['zero', 0, {}, null],
  ['a number from an outside site', 7, { prepend: URLPrepends.community }, null],
])('the shard is learnt from %s: %s', async (_name, shard_id, rest, learnt) => {
  const reply = { body: { shard_id } };
  replies = { '/main/thing': reply, '/account/thing': reply, '/community/thing': reply };
  const { dispatch, getState } = startStore();
  await dispatch(call('/thing', {}, rest));
  expect(getState().kvoconf.currentShardId).toBe(learnt);
});

test('a live tool that says that it failed fails', async () => {
  replies = { '/main/blink': { body: { success: false } } };
  const { dispatch, types: seen } = startStore();
  const outcome = dispatch(call('/blink', {}, { types: requestTypes('LT') }));
  // The answer carries no message, so the generic text is used. The check comes before the success
  // action, which is why that type is missing below.
  await expect(outcome).rejects.toBe('Something bad happened');
  expect(seen()).toEqual(['LT_REQUEST', 'LT_FAILURE']);
});

test('a sign-in gives up after 30 seconds', async () => {
  replies = { '/main/login/login': { never: true } };
  // Must precede the call, whose time limit would otherwise run on the real clock. Just these two
  // functions are faked, so that other timing functions keep working.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const outcome = startStore().dispatch(call('/login/login', { method: 'POST' }));
  // Attached before the clock moves, so that the rejection does not pass unhandled while the time
  // is being advanced.
  const failure = expect(outcome).rejects.toBe('Poor internet connection');
  await vi.advanceTimersByTimeAsync(30_000);
  vi.useRealTimers();
  await failure;
});

test('support sees the last 50 calls, without a password at any depth', async () => {
  const wireless = [{ number: 0, psk: 'secret' }];
  replies = { '/shard/1/ssids?code=1': { body: { networkId: 'N_1', wireless } } };
  const { dispatch } = startStore(setCurrentShardId(1));
  const save = (number: number) =>
    wrapApiActionWithCSRF({
      endpoint: '/ssids?code=1',
      types: requestTypes('SET_SSID'),
      schema: Schemas.SSIDS,
      config: { method: 'PUT', body: JSON.stringify({ number, radius: [{ psk: 'secret' }] }) },
    });
  // Makes 51 saves, one after another, so their order is certain. The list holds 50, so number 0
  // drops out and number 1 comes first. Token requests in between are not kept, or they would push
  // out more.
  for (let number = 0; number <= 50; number += 1) await dispatch(save(number));
  const transactions = getNetworkTransactions();
  expect(transactions).toHaveLength(50);
  // The query string is cut from the endpoint, the JSON body is stored as a record, and `psk` is
  // gone from the request's nested list as well as from the normalised response.
  expect(transactions[0]).toEqual({
    endpoint: '/ssids',
    request: { method: 'PUT', body: { number: 1, radius: [{}] } },
    response: {
      entities: { ssids: { N_1: { networkId: 'N_1', wireless: [{ number: 0 }] } } },
      result: 'N_1',
    },
  });
});

test.each([
  [{ endpoint: 1, types }, 'Specify a string endpoint URL.'],
  [{ endpoint: '/x', types: ['A'] }, 'Expected an array of three action types.'],
  [{ endpoint: '/x', types: ['A', 'B', 3] }, 'Expected action types to be strings.'],
])('a call described as %j is refused at once', (descriptor, message) => {
  const { actions } = startStore();
  const handle = apiMiddleware({ dispatch: (action) => action, getState: startStore().getState })((a) => a);
  // The check runs before any promise exists, so a bad description throws right at the dispatch
  // and does not reject. An `await` with `catch` on the result would come too late.
  expect(() => handle({ '@@api/Call API': descriptor })).toThrow(message);
  expect(actions).toEqual([]);
});
