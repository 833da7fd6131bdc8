/*
 * Checks the app's real store with its whole middleware chain: thunks, the error handler of the
 * live-update client, and the clean-up after a wipe. The tests share one store and one client, so
 * state that one test leaves is there for the next.
 */
import type { CometClient, CometHandle } from '@korrin/platform/cometd';
import { recordedReports } from '@korrin/platform/crashReports';
import { expect, it, vi } from 'vitest';
import { store } from './store';

/**
 * A thunk receives the client as its third argument, and `dispatch` returns the thunk's own
 * result.
 */
const getClient = () => store.dispatch((_dispatch, _getState, comet): CometClient => comet);
const handle: CometHandle = { id: 1, channel: '/x', listener: false };

it('gives thunks the shared client and back what they return', () => {
  expect(getClient()).toBe(getClient());
  const action = { type: 'SET_SEARCH_TEXT', searchKey: 'NODES', searchText: 'ap' };
  expect(store.dispatch(action)).toBe(action);
  expect(store.getState().search).toEqual({ NODES: 'ap' });
});

it('drops the one callback of the live updates that throws', () => {
  const client = getClient();
  const removeListener = vi.spyOn(client, 'removeListener').mockReturnValue();
  const unsubscribe = vi.spyOn(client, 'unsubscribe').mockReturnValue();

  client.onListenerException?.('broken', handle, false);
  // A thrown value that is neither a text nor an Error isn't reported, but its callback is still
  // removed.
  client.onListenerException?.(5, handle, true);

  expect(recordedReports().map(({ error }) => error)).toEqual([new Error('broken')]);
  // The last argument of the handler decides: false unsubscribes, true removes a listener.
  expect([unsubscribe.mock.calls, removeListener.mock.calls]).toEqual([[[handle]], [[handle]]]);
});

it('ends the live updates with the session', () => {
  const disconnect = vi.spyOn(getClient(), 'disconnect').mockReturnValue();
  store.dispatch({ type: 'RESET_LOGIN_STATE' });
  expect(disconnect).not.toHaveBeenCalled();
  store.dispatch({ type: 'WIPE_REDUX' });
  expect(disconnect).toHaveBeenCalled();
});
