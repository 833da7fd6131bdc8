/*
 * Guards two rules of the whole store: an unknown action changes nothing, and a wipe leaves
 * session data only in the listed slices. The second test plants a marker text in each slice,
 * wipes the store and looks for survivors.
 */
import { isPlainRecord } from '@korrin/domain/sameContent';
import { expect, it } from 'vitest';
import { rootReducer } from './rootReducer';

const fresh = rootReducer(undefined, { type: '' });

it('stays the same object for an action that nobody answers', () => {
  expect(rootReducer(fresh, { type: 'UNKNOWN' })).toBe(fresh);
});

it('keeps nothing of a session but what belongs to the phone or is told apart by user', () => {
  const record = { N_1: { wireless: ['of the session'] } };
  const fill = (slice: unknown) => (isPlainRecord(slice) ? { ...slice, ...record } : [record]);
  const fillAll = (slices: object) =>
    Object.fromEntries(Object.entries(slices).map(([name, slice]) => [name, fill(slice)]));
  // A reducer made with `combineReducers` drops keys it doesn't know, so in `videoExport` the
  // marker must sit one level deeper to prove anything.
  const used = Object.assign({ ...fresh }, fillAll(fresh), {
    api: fillAll(fresh.api),
    videoExport: fillAll(fresh.videoExport),
  });

  const kept = Object.entries(rootReducer(used, { type: 'WIPE_REDUX' })).filter(([, slice]) =>
    JSON.stringify(slice).includes('of the session'),
  );
  // The names follow the key order in `rootReducer`, so moving a slice there can break this list.
  expect(kept.map(([name]) => name)).toEqual([
    'deviceOnboarding',
    'onboarding',
    'preferences',
    'remoteConfig',
    'orvanta',
    'timespans',
    'vpns',
    'whatsNew',
  ]);
});
