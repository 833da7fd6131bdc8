/*
 * Tests how reports of the DNS-security service get their token, what happens after a redirect or
 * a change of organization, and how the check for the home screen ends. Each test opens a store
 * with prepared answers, keyed by method and path, dispatches an action, and then looks at the
 * requests sent or at the state. In the report tests that read `sent`, index 0 is the token
 * request, 1 the report and 2 a repeated report.
 */
import { type Answers, openActionStore } from '@test/actionStore';
import { afterEach, expect, test, vi } from 'vitest';
import { ActionTypes } from '../actionTypes';

// Globals stubbed during one test must not reach the next one.
afterEach(() => vi.unstubAllGlobals());

const TOKEN = 'GET /manage/security/skeldra_oauth2_token';
const TOTAL = '/reports/v2/total-requests';
const BASE = 'https://reporting.skeldra.tavrin.example';

// A phone calls the service directly, and not through the web app's server.
const open = (answers: Answers) =>
  openActionStore({ os: 'ios' }, { [TOKEN]: { token: 'secret' }, ...answers }, async () => ({
    ...(await import('./dnsSecurity')),
    ...(await import('../session')),
  }));

/** An error answer that came from the given address, after any redirects. */
const refusalFrom = (url: string) => {
  const answer = Response.json({ error: 'Not here' }, { status: 403 });
  // A constructed `Response` has an empty, read-only `url`, so the address is defined on the
  // object itself.
  Object.defineProperty(answer, 'url', { value: url });
  // A real clone would lose the address defined above.
  answer.clone = () => answer;
  return answer;
};

test('each report takes a fresh token to the service', async () => {
  const { dispatch, getTotalRequestCount, sent, getState } = await open({
    [`GET ${TOTAL}`]: { data: { count: 3 } },
  });
  await dispatch(getTotalRequestCount(1_000_000_000));
  // The period in the fresh store is a week: 1,000,000,000 minus 604,800,000 milliseconds is
  // 395,200,000.
  expect(sent[1].url).toBe(`${BASE}${TOTAL}?from=395200000&to=1000000000&verdict=blocked`);
  expect(sent[1].headers.get('Authorization')).toBe('Bearer secret');
  expect(getState().skeldra.totalBlockedRequests).toBe(3);
});

test('a report of an organization that was left meanwhile stays out of the next', async () => {
  const { dispatch, getTotalRequestCount, getState, setCurrentOrganization, calls } = await open({
    [`GET ${TOTAL}`]: { data: { count: 3 } },
  });
  dispatch(setCurrentOrganization('11'));
  await dispatch(getTotalRequestCount(1));
  expect(getState().skeldra.totalBlockedRequests).toBe(3);
  // Not awaited, so that the organization changes while the token is still on its way.
  const late = dispatch(getTotalRequestCount(1));
  dispatch(setCurrentOrganization('22'));
  await late;
  // The change has cleared the old count of 3, and the late report hasn't put it back.
  expect(getState().skeldra.totalBlockedRequests).toBe(0);
  // Only the first report was requested. The second one stopped after its token.
  expect(calls().filter((call) => call.includes(TOTAL))).toHaveLength(1);
});

test('a report that was redirected within the service is asked for once more, where it ended', async () => {
  const elsewhere = 'https://eu.skeldra.tavrin.example/total?to=1';
  const { dispatch, getTotalRequestCount, sent } = await open({
    [`GET ${TOTAL}`]: refusalFrom(elsewhere),
    'GET /total': { data: { count: 3 } },
  });
  await dispatch(getTotalRequestCount(1));
  // The slice skips the token request and the first attempt.
  expect(sent.map(({ url }) => url).slice(2)).toEqual([elsewhere]);
  expect(sent[2].headers.get('Authorization')).toBe('Bearer secret');
});

// In order: no redirect at all, a redirect without encryption, the service's name as the beginning
// of a foreign host, and a host that ends in the same letters but without a dot before them.
test.each([
  `${BASE}${TOTAL}`,
  'http://eu.skeldra.tavrin.example/total',
  'https://eu.skeldra.tavrin.example.evil.example/total',
  'https://evilskeldra.tavrin.example/total',
])('the token is not sent again after an error from %s', async (url) => {
  const { dispatch, getTotalRequestCount, sent } = await open({ [`GET ${TOTAL}`]: refusalFrom(url) });
  await expect(dispatch(getTotalRequestCount(1))).rejects.toBeDefined();
  // The token request and the refused report, with no third request.
  expect(sent).toHaveLength(2);
});

test('without protection nothing more is fetched, and a failure shows in the store alone', async () => {
  const status = 'GET /o/undefined/manage/security/lumo_skeldra_status';
  const protection = 'GET /api/v1/networks/N_1/appliance/skeldra/protection';
  const fetchMore = vi.fn(async () => {});
  const run = async (answers: Answers) => {
    const store = await open(answers);
    store.dispatch(store.setCurrentNetwork('N_1'));
    await store.dispatch(store.checkAndFetchSkeldraAction(fetchMore));
    return store.types().at(-1);
  };
  // Empty answers are readable but don't switch the service on, which still counts as success. The
  // second run has no answer for the protection, so that request fails, yet `run` doesn't reject.
  expect(await run({ [status]: {}, [protection]: {} })).toBe(ActionTypes.SKELDRA_FETCHING_SUCCESS);
  expect(await run({ [status]: {} })).toBe(ActionTypes.SKELDRA_FETCHING_FAILURE);
  expect(fetchMore).not.toHaveBeenCalled();
});
