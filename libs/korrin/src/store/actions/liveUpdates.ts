import { shardURL } from '@korrin/api/baseUrls';
import { config } from '@korrin/domain/buildConfig';
import { DISCONNECTED_STATUS } from '@korrin/domain/constants';
import type { CometCallback, CometHandle } from '@korrin/platform/cometd';
import { ActionTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import { LiveBroker, type LiveRequest, whenLost } from '../liveBroker';
import { isAuthenticatedState } from '../selectors/root';
import { getCurrentCluster, getCurrentShardId } from '../session';
import type { RootState } from '../state';
import { inBackground } from './cloudRequest';
import { fetchUserData } from './organizations';

const REQUESTS = '/requests';
const HANDSHAKES = '/meta/handshake';
const FAREWELLS = '/meta/disconnect';
/** The channel on which the Comet client reports each message that failed. */
const FAILURES = '/meta/unsuccessful';
const DISCONNECTING_STATUS = 'disconnecting';
const PROCESS_IDS = 1000;

/** Renewed subscriptions, by the id of the old subscription, which the screen still uses. */
const renewed = new Map<number, CometHandle>();

/** The request of each subscription. The store loses its own copy when the connection moves to another shard. */
const requests = new WeakMap<CometHandle, LiveRequest>();

const liveURL = (state: RootState): string =>
  `${shardURL(getCurrentShardId(state), getCurrentCluster(state))}/cometd`;

/** Starts live updates on the session's shard, unless they have been started already. */
export const cometInit = (): AppThunk => (dispatch, getState, comet) => {
  if (config.useEphemeral || getState().liveBroker.initialized) return;
  dispatch({ type: ActionTypes.LB_INIT });

  const start = () => {
    const url = liveURL(getState());
    LiveBroker.setUrl(url);
    if (comet.getStatus() !== DISCONNECTED_STATUS) return;
    comet.configure({ url, useWorkerScheduler: false });
    comet.handshake();
  };

  start();
  if (comet.getStatus() === DISCONNECTING_STATUS) {
    // The connection to the previous shard is still being closed.
    const farewell = comet.addListener(FAREWELLS, () => {
      comet.removeListener(farewell);
      // The Comet client calls this before it has finished disconnecting, and would also cancel a handshake that starts now.
      queueMicrotask(() => {
        if (getState().liveBroker.initialized) start();
      });
    });
  }
};

export const cometDisconnect = (): AppThunk => (dispatch, _getState, comet) => {
  comet.disconnect();
  renewed.clear();
  dispatch({ type: ActionTypes.LB_DISCONNECT });
};

/** Starts live updates, or moves them when the session has gone to another shard. */
export const cometFollowShard = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (state.liveBroker.initialized && LiveBroker.url !== liveURL(state)) dispatch(cometDisconnect());
  dispatch(cometInit());
};

export const cometConnected = () => ({ type: ActionTypes.LB_CONNECTED });

export const registerHandshakeListener =
  (listener: CometCallback): AppThunk<CometHandle> =>
  (_dispatch, _getState, comet) =>
    comet.addListener(HANDSHAKES, listener);

export const removeHandshakeListener =
  (handle: CometHandle): AppThunk =>
  (_dispatch, _getState, comet) => {
    comet.removeListener(handle);
  };

export const registerCometListeners = (): AppThunk<CometHandle> => (dispatch, getState, comet) => {
  // Status 401 means that the session has ended, or that a new shard doesn't know it yet. `fetchUserData` finds out which.
  comet.addListener(FAILURES, ({ failure }) => {
    if (failure?.httpCode === 401 && isAuthenticatedState(getState()))
      inBackground(dispatch(fetchUserData()));
  });
  return dispatch(
    registerHandshakeListener(({ successful }) => {
      if (successful && !getState().liveBroker.connected) dispatch(cometConnected());
    }),
  );
};

/** Requests a feed. If the request is lost, renews the feed, unless a new handshake has already done that. */
const ask =
  (subscription: CometHandle, request: LiveRequest): AppThunk =>
  (dispatch, _getState, comet) => {
    const current = renewed.get(subscription.id);
    const askAgain = () => {
      if (requests.has(subscription) && renewed.get(subscription.id) === current)
        dispatch(resubscribe(subscription));
    };
    comet.publish(REQUESTS, request, whenLost(askAgain));
  };

/** Returns null without a connection. Screens subscribe again after the next successful handshake. */
const subscribe =
  (channel: string, callback: CometCallback, request?: LiveRequest): AppThunk<CometHandle | null> =>
  (dispatch, getState, comet) => {
    if (!getState().liveBroker.connected || comet.isDisconnected()) return null;
    const subscription = comet.batch(() => {
      const handle = comet.subscribe(channel, callback);
      if (request) {
        requests.set(handle, request);
        dispatch(ask(handle, request));
      }
      return handle;
    });
    dispatch({ type: ActionTypes.LB_ADD_PUBLISH_DATA, id: subscription.id, request });
    return subscription;
  };

type Id = string | number;

export const nodeSubscribe = (type: string, callback: CometCallback, node_id: Id) =>
  subscribe(`/node/${node_id}/${type}`, callback, { node_id, type });

export const nodeGroupSubscribe = (type: string, callback: CometCallback, ng_id: Id) =>
  subscribe(`/node_group/${ng_id}/${type}`, callback, { ng_id, type });

export const clientSubscribe = (type: string, callback: CometCallback, ng_id: Id, client: string) =>
  subscribe(`/node_group/${ng_id}/client/${client}/${type}`, callback, { ng_id, client, type });

export interface LiveCommand {
  broker: string;
  [field: string]: unknown;
}

export const commandSubscribe = (command: LiveCommand, callback: CometCallback, node_id: Id) => {
  const pid = Math.floor(Math.random() * PROCESS_IDS);
  const { broker } = command;
  return subscribe(`/node/${node_id}/${broker}/${pid}`, callback, { node_id, type: broker, pid, ...command });
};

/** Renews a subscription after a new handshake or a lost request, and sends its request again. */
export const resubscribe =
  (subscription?: CometHandle | null): AppThunk =>
  (dispatch, getState, comet) => {
    const { connected, publishData } = getState().liveBroker;
    if (!connected || comet.isDisconnected() || subscription?.id === undefined) return;
    const { id } = subscription;
    const request = publishData[id] ?? requests.get(subscription);
    comet.batch(() => {
      renewed.set(id, comet.resubscribe(renewed.get(id) ?? subscription));
      if (request) dispatch(ask(subscription, request));
    });
  };

export const unsubscribe =
  (subscription?: CometHandle | null): AppThunk =>
  (dispatch, _getState, comet) => {
    if (!subscription) return;
    requests.delete(subscription);
    if (comet.isDisconnected()) return;
    const { id } = subscription;
    dispatch({ type: ActionTypes.LB_REMOVE_PUBLISH_DATA, id });
    const current = renewed.get(id) ?? subscription;
    renewed.delete(id);
    const end = () => {
      if (!comet.isDisconnected()) comet.unsubscribe(current, whenLost(end));
    };
    end();
  };
