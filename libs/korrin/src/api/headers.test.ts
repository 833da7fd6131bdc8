/*
 * Checks the headers that requests carry, and the small helpers beside them for form bodies,
 * cancelling, sign-up errors and the demand for SMS codes. Most tests pass plain values to a
 * function and compare the result. The app's own headers depend on the build, so their test loads
 * the module under a chosen one.
 */
import { loadBuild } from '@test/loadBuild';
import { expect, test } from 'vitest';
import {
  ContentType,
  createHeaders,
  makeCancelablePromise,
  makeFormBody,
  parseActivationError,
  requiresTwoFactor,
} from './headers';

test.each([
  ['lumo', 'ZadudozazMobile.Lumo'],
  ['enterprise', 'ZadudozazMobile.Enterprise/RN'],
] as const)('the %s app says who it is', async (flavour, agent) => {
  // The import belongs inside the callback, because the module works out its agent headers once,
  // while it loads.
  const { buildAppHeaders } = await loadBuild({ flavour, channel: 'nightly' }, () => import('./headers'));
  expect(buildAppHeaders()).toEqual({
    'X-Zadudozaz-Mobile-API-Level': '8',
    'X-Tavrin-User-Agent': agent,
    'X-Tavrin-User-Agent-Version': '1.0.0',
    'X-Tavrin-User-Agent-Build-Number': '1',
    'X-Tavrin-User-Agent-Mobile-App-Flavor': 'nightly',
  });
});

test("the caller's content type stands only where it is asked for", () => {
  // The level "1" loses to "8" in both cases, since the app's headers are spread after the
  // caller's.
  const headers = { 'Content-Type': ContentType.multipart, 'X-Zadudozaz-Mobile-API-Level': '1' };
  expect(createHeaders({ headers, method: 'POST' })).toMatchObject({
    Accept: 'application/json',
    'Content-Type': 'application/json',
    'X-Requested-With': 'XMLHttpRequest',
    'X-Zadudozaz-Mobile-API-Level': '8',
  });
  const kept = createHeaders({ headers, method: 'PUT', noHeaderFill: true });
  expect(kept['Content-Type']).toBe('multipart/form-data');
  expect(kept).not.toHaveProperty('Accept');
  expect(kept).not.toHaveProperty('X-Requested-With');
});

test('a form body is encoded', () => {
  // A space becomes `%20`, not a plus sign, and "é" becomes its two UTF-8 bytes.
  expect(makeFormBody({ 'a b': 'c&d=é', n: 1 })).toBe('a%20b=c%26d%3D%C3%A9&n=1');
  expect(makeFormBody()).toBe('');
});

// A nested group starts with an empty line, the outermost one doesn't. What is neither text nor a
// group gives no text.
test.each<[unknown, string]>([
  ['x', 'x\n'],
  [{ title: 'A', items: ['x', { title: 'B', items: ['y'] }] }, 'A\nx\n\nB\ny\n'],
  [4, ''],
])('the sign-up error %j reads %j', (error, text) => {
  expect(parseActivationError(error)).toBe(text);
});

test('a cancelled promise stays silent', async () => {
  const settled: unknown[] = [];
  const watch = ({ promise }: { promise: Promise<unknown> }) =>
    promise.then(
      (value) => settled.push(value),
      (reason) => settled.push(reason),
    );
  // The promise has already failed, but its handlers run later, so a cancel in the same step still
  // silences it.
  const failing = makeCancelablePromise(Promise.reject(new Error('late')));
  // Not awaited, because a cancelled promise never settles and the test would hang.
  void watch(failing);
  expect(failing.cancel()).toBe(true);
  await watch(makeCancelablePromise(Promise.resolve('kept')));
  // A timer runs after the pending promise callbacks, so a "late" that got through would be in the
  // list by now.
  await new Promise((resolve) => setTimeout(resolve));
  expect(settled).toEqual(['kept']);
});

// The destination alone isn't enough: the text in the options must match too.
test.each([
  [{ destination: 'sms_auth_config', options: { xhr_text: 'need sms auth' } }, true],
  [{ destination: 'sms_auth_config', options: {} }, false],
  [undefined, false],
])('a token answer with the state %j demands codes: %s', (state, demands) => {
  expect(requiresTwoFactor({ csrf_token: 'x', state })).toBe(demands);
});
