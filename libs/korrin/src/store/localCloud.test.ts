/*
 * Runs the store's API middleware and the standalone `request` function against the same test
 * cloud. One table injects a fault before a read on each road and compares how the two report it.
 * A last test alternates writes of both roads, which share the cloud session. Each older call gets
 * its own store, while the cloud lives for the whole run.
 */
import type { Fault } from '@cloud/faults';
import type { Cloud } from '@cloud/main';
import { forgetOwedSignOut } from '@korrin/api/owedSignOut';
import { request, setUriBuilder } from '@korrin/api/request';
import { startCloudSession } from '@test/cloudSession';
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { z } from 'zod';
import { requestTypes } from './actionTypes';
import { apiMiddleware, callApiAction, wrapApiActionWithCSRF } from './callApi';
import type { AppDispatch } from './hooks';
import { rootReducer } from './rootReducer';
import { setCurrentShardId } from './session';

const ORGANIZATIONS = '/api/v1/organizations';
const BLINK = '/api/v1/devices/P6HW-4N9P-C2XE/blinkLeds';

let cloud: Cloud;

beforeAll(async () => {
  cloud = await startCloudSession();
  // Must name the same shard as `setCurrentShardId(1)` in `open`, so that both roads address one
  // shard: `ORGANIZATIONS` becomes `/shard/1/api/v1/organizations` here.
  setUriBuilder((path) => `/shard/1${path}`);
});
afterEach(() => cloud.faults.clear());
afterAll(() => cloud.stop());

/** Creates a new store for each call, so that an ended session doesn't affect the next call. */
const open = (): AppDispatch => {
  const store = createStore(rootReducer, applyMiddleware(thunk, apiMiddleware));
  store.dispatch(setCurrentShardId(1));
  return store.dispatch;
};

const readOlder = () =>
  open()(
    callApiAction({ endpoint: ORGANIZATIONS, types: requestTypes('VLANS_GET'), config: { method: 'GET' } }),
  );
const readNewer = () => request(z.array(z.object({ id: z.string() })), 'GET', ORGANIZATIONS);

// The older road rejects with exactly the given string, whereas the newer text need only occur in
// the error's message. `repeated` is no message: it marks the case in which the older read
// succeeds after all.
test.each<[Fault['kind'], older: string, newer: string]>([
  ['tooMany', 'repeated', '429 Too many requests'],
  ['updateRequired', 'Update Tavrin Lumo App', '426 Update Tavrin Lumo App'],
  ['lostSession', 'Session expired', 'Session expired'],
  ['idleTimeout', 'Session expired', '401 Session expired'],
  ['brokenJson', 'Invalid response', 'JSON'],
  ['page', 'Invalid response', 'JSON'],
  ['cut', 'Network error', 'Network error'],
  ['error200', 'Something went wrong', '200 Something went wrong'],
])('a read that meets "%s" on the older road: %s; on the newer one: %s', async (kind, older, newer) => {
  const fault = { kind, path: ORGANIZATIONS, count: 1, retryAfter: 0.01 };
  // With a count of 1, the fault is used up by one answer, so it's added again for the newer read.
  cloud.faults.add(fault);
  if (older === 'repeated') await expect(readOlder()).resolves.toHaveProperty('response.0.id');
  else await expect(readOlder()).rejects.toBe(older);
  forgetOwedSignOut();
  cloud.faults.add(fault);
  await expect(readNewer()).rejects.toThrow(newer);
});

test('writes of both roads bring a token that the cloud takes once', async () => {
  const types = requestTypes('LT');
  // The roads take turns over four writes, so a token that either one used again would make a
  // later call reject and fail the test.
  for (let i = 0; i < 2; i += 1) {
    await open()(wrapApiActionWithCSRF({ endpoint: BLINK, types, config: { method: 'POST' } }));
    await request(z.object({ duration: z.number() }), 'POST', BLINK);
  }
});
