import { queryClient } from '@korrin/api/queries';
import { isPlainRecord } from '@korrin/domain/sameContent';
import { clearCookies, clearSavedCookies } from '@korrin/platform/cookies';
import { notify } from '@korrin/platform/crashReports';
import type { Middleware } from 'redux';
import { ActionTypes } from './actionTypes';
import { stopIdleWatch } from './idleWatch';

type CleanUp = () => unknown;

/** The work at the end of a session, so that the next user finds no data of it. */
const cleanUps = new Set<CleanUp>([
  () => queryClient.clear(),
  stopIdleWatch,
  clearSavedCookies,
  clearCookies,
]);

/** Registers work for the end of every session, whatever ends it. Returns a function that removes the work again. */
export function onSessionEnd(cleanUp: CleanUp): () => void {
  cleanUps.add(cleanUp);
  return () => {
    cleanUps.delete(cleanUp);
  };
}

/** One clean-up that fails must not keep the others from running. */
async function run(cleanUp: CleanUp): Promise<void> {
  try {
    await cleanUp();
  } catch (error) {
    notify(error, 'end of session');
  }
}

/** Cleans up after the store has been wiped, so that nothing reads the old session again. */
export const sessionEndMiddleware: Middleware = () => (next) => (action) => {
  const result = next(action);
  if (isPlainRecord(action) && action.type === ActionTypes.WIPE_REDUX) {
    for (const cleanUp of cleanUps) void run(cleanUp);
  }
  return result;
};
