import { expect, test } from 'vitest';
import { ActionTypes } from '../actionTypes';
import type { StoreAction } from '../reducerHelpers';
import { skeldra } from './dnsSecurity';

const run = (...actions: StoreAction[]) => actions.reduce(skeldra, skeldra(undefined, { type: '' }));

test('pages are joined until a new first page comes', () => {
  const page = (timestamp: number, resetActivity = false) => ({
    type: ActionTypes.SKELDRA_ACTIVITIES_FOR_IP_SUCCESS,
    response: { data: [{ timestamp }] },
    meta: { ip: '10.0.0.1', resetActivity },
  });
  const times = (...pages: StoreAction[]) =>
    run(...pages).activitiesByIp['10.0.0.1'].map(({ timestamp }) => timestamp);
  expect(times(page(2), page(1))).toEqual([2, 1]);
  expect(times(page(2), page(1), page(3, true))).toEqual([3]);
});

test.each([
  [[1, 1, 1, 1, 1, 1, 1, 1, 1, 20], [9]],
  [[1, 1, 1, 1, 10], []],
  [[5, 5, 5], []],
  [[], []],
])('of the counts %j those at %j stand out', (counts, high) => {
  const data = counts.map((count, i) => ({ ip: `10.0.0.${i}`, count }));
  const { eventCountsByIp } = run({ type: ActionTypes.SKELDRA_HIGH_USAGE_IPS_SUCCESS, response: { data } });
  const marked = Object.values(eventCountsByIp).filter((entry) => entry.high);
  expect(marked.map(({ ip }) => ip)).toEqual(high.map((i) => `10.0.0.${i}`));
});

test('a change of the protection shows before it is fetched again', () => {
  const protection = { excludedDomains: ['a.example'], skeldraPolicyId: 3, skeldraProtectionEnabled: true };
  const job = { id: '1', status: 'pending' };
  const state = run({ type: ActionTypes.SKELDRA_PROTECTION_SET_SUCCESS, response: job, meta: protection });
  expect(state).toMatchObject({ protection, protectionStatus: job });
});
