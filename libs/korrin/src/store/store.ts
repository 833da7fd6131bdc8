import { isPlainRecord } from '@korrin/domain/sameContent';
import { type CometClient, createCometClient } from '@korrin/platform/cometd';
import { notify } from '@korrin/platform/crashReports';
import { applyMiddleware, legacy_createStore as createStore, type Middleware, type Store } from 'redux';
import { withExtraArgument } from 'redux-thunk';
import { cometDisconnect } from './actions/liveUpdates';
import { setPendingAppLink } from './actions/localState';
import { ActionTypes } from './actionTypes';
import { analyticsMiddleware } from './analyticsMiddleware';
import { apiMiddleware } from './callApi';
import type { AppDispatch } from './hooks';
import { flushStore, persisted, startPersistence } from './persistence';
import type { StoreAction } from './reducerHelpers';
import { rootReducer } from './rootReducer';
import { setCurrentShardId } from './session';
import { onSessionEnd, sessionEndMiddleware } from './sessionEnd';
import type { RootState } from './state';
import { clearNetworkTransactions } from './transactions';

export { reduxStorage, rootPersistConfig } from './persistence';

/** The live-update client that all thunks share. */
function createSharedClient(): CometClient {
  const client = createCometClient();
  // Removes the callback that has thrown. The client and its other callbacks go on.
  client.onListenerException = (exception, handle, isListener) => {
    if (typeof exception === 'string') notify(new Error(exception));
    else if (exception instanceof Error) notify(exception);
    if (isListener) client.removeListener(handle);
    else client.unsubscribe(handle);
  };
  return client;
}

/** Stores the state right after a sign-in. Otherwise the user would have to sign in again if the page is reloaded now. */
const keepNewSession: Middleware = () => (next) => (action) => {
  const result = next(action);
  if (isPlainRecord(action) && action.type === ActionTypes.ORG_CHOSEN) void flushStore();
  return result;
};

/** A link that is still waiting to be opened when the session ends isn't lost. It usually opens after the next sign-in. */
const keepWaitingLink: Middleware<object, RootState> =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    const { navigation, kvoconf } = getState();
    const result = next(action);
    const link = navigation.pendingAppLink;
    if (!link || !isPlainRecord(action) || action.type !== ActionTypes.WIPE_REDUX) return result;
    dispatch(setPendingAppLink(link.screen, link.params));
    // The link contained the account's shard, which the wipe has removed from the store.
    if (link.screen === 'PasswordReset') dispatch(setCurrentShardId(kvoconf.currentShardId));
    return result;
  };

const steps: Middleware[] = [
  withExtraArgument(createSharedClient()),
  apiMiddleware,
  analyticsMiddleware,
  sessionEndMiddleware,
  keepNewSession,
  keepWaitingLink,
];

/** The one store, also for code outside the screens. */
export const store: Store<RootState, StoreAction> & { dispatch: AppDispatch } = createStore(
  persisted(rootReducer),
  applyMiddleware<AppDispatch>(...steps),
);

onSessionEnd(() => store.dispatch(cometDisconnect()));
onSessionEnd(clearNetworkTransactions);
// Store the state at once: if the app is closed now, it must not open with the session that has just ended.
onSessionEnd(flushStore);

/** Called once, at start-up. Resolves when the stored state is back. */
export const setupStorePersistor = (): Promise<void> => startPersistence(store);
