/*
 * Checks the video export reducer through sequences of actions: the order of the export list, the
 * effect of polling, the notice after a failed export, and the permission check.
 */
import { expect, test } from 'vitest';
import { ActionTypes } from '../actionTypes';
import type { StoreAction } from '../reducerHelpers';
import { videoExport } from './videoExports';

const run = (...actions: StoreAction[]) => actions.reduce(videoExport, videoExport(undefined, { type: '' }));
const job = (id: number | string, scheduled_for_time: number, state = 'done') => ({
  id,
  scheduled_for_time,
  state,
});
const exportsAnswer = (response: unknown[], forPolling = false) => ({
  type: ActionTypes.FETCH_EXPORTS_SUCCESS,
  response,
  meta: { forPolling },
});
/**
 * The null entry must be skipped. Job 1 has a text ID here and a numeric one in the poll below, so
 * the two have to match across types.
 */
const list = exportsAnswer([job('1', 100, 'export_running'), null, job(2, 300), job(3, 200)]);

test('jobs at work stand first, then the newest', () => {
  expect(run(list).fetchAllExports.exportList.map(({ id }) => id)).toEqual(['1', 2, 3]);
});

test('a poll changes a job that is held and adds none', () => {
  const { exportList } = run(list, exportsAnswer([job(1, 100), job(9, 900)], true)).fetchAllExports;
  // Job 1 is done now and the oldest, yet it stays first: a poll updates jobs in place and does
  // not sort again.
  expect(exportList).toEqual([job(1, 100), job(2, 300), job(3, 200)]);
});

test('the reason of a failed export outlasts the notice', () => {
  const failure = { type: ActionTypes.INITIATE_EXPORT_FAILURE, error: 'Too long' };
  const { initiateExport } = run({ type: ActionTypes.INITIATE_EXPORT_SUCCESS }, failure);
  expect(initiateExport).toEqual({ exportTriggered: 'TRIGGER_FAIL', failureMessage: 'Too long' });
  const idle = run(failure, { type: ActionTypes.SET_EXPORT_TRIGGERED_TO_IDLE }).initiateExport;
  expect(idle).toEqual({ exportTriggered: 'IDLE', failureMessage: 'Too long' });
});

// JavaScript lists integer-like keys in ascending order, so 11 comes first and 22 has no
// influence.
test.each([
  [{ 11: { org_admin_type: 'full' }, 22: { org_admin_type: null } }, true],
  [{ 11: { org_admin_type: null }, 22: { org_admin_type: 'full' } }, false],
  [{}, false],
])('the first organisation of %j decides about exports', (response, isOrgAdmin) => {
  const action = { type: ActionTypes.ORG_ADMIN_CHECK_SUCCESS, response };
  expect(run(action).checkExportPermission.isOrgAdmin).toBe(isOrgAdmin);
});
