/*
 * Runs the session-end middleware in a bare Redux store and checks that clean-ups start on a wipe
 * alone, that one which throws stops no other, and that a removed one stays silent.
 */
import { queryClient } from '@korrin/api/queries';
import { recordedReports } from '@korrin/platform/crashReports';
import { applyMiddleware, legacy_createStore } from 'redux';
import { expect, it, vi } from 'vitest';
import { onSessionEnd, sessionEndMiddleware } from './sessionEnd';

it('cleans up after a wiped store, whatever one clean-up does', async () => {
  const { dispatch } = legacy_createStore(() => ({}), applyMiddleware(sessionEndMiddleware));
  const stopPoll = vi.fn();
  onSessionEnd(() => {
    throw new Error('broken');
  });
  // Clean-ups run in the order of registration, so this one is reached only if the error before it
  // is caught.
  const takeBack = onSessionEnd(stopPoll);
  queryClient.setQueryData(['devices'], ['secret']);

  dispatch({ type: 'RESET_LOGIN_STATE' });
  expect(stopPoll).not.toHaveBeenCalled();

  dispatch({ type: 'WIPE_REDUX' });
  // No waiting is needed, because `run` calls its clean-up before it first awaits.
  expect(stopPoll).toHaveBeenCalledOnce();
  expect(queryClient.getQueryCache().getAll()).toEqual([]);
  expect(recordedReports().map(({ error }) => error)).toEqual([new Error('broken')]);

  takeBack();
  dispatch({ type: 'WIPE_REDUX' });
  expect(stopPoll).toHaveBeenCalledOnce();
});
