/*
 * Drives the live update thunks against a mock Comet client and checks what reaches that client
 * and the store. A test brings the connection up either with a handshake message heard by the
 * registered listeners, or with `comet.handshake()` followed by `cometConnected`. It then passes
 * the handle from the first subscription to `resubscribe` and `unsubscribe`, as a screen would.
 * Replies to messages are played by calling the callbacks that the mock recorded.
 */
import { openActionStore } from '@test/actionStore';
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => {
  vi.unstubAllGlobals();
  // One test installs fake timers, which would otherwise stay in place for the tests after it.
  vi.useRealTimers();
});

const open = () => openActionStore({}, {}, async () => ({ ...(await import('./liveUpdates')) }));

test('subscriptions begin with the first handshake and are renewed under their first handle', async () => {
  const { dispatch, getState, comet, ...creators } = await open();
  const { cometInit, nodeSubscribe, registerCometListeners, resubscribe, unsubscribe } = creators;
  const listener = vi.fn();
  dispatch(registerCometListeners());
  dispatch(cometInit());
  // `LB_INIT` has already marked the broker as initialized, so this second call returns before it
  // reaches the client.
  dispatch(cometInit());
  expect(comet.handshake).toHaveBeenCalledTimes(1);
  // The handshake has started but not succeeded, so `connected` is still false and there is no
  // handle to return.
  expect(dispatch(nodeSubscribe('NodeStatus', listener, 42))).toBeNull();
  comet.hear('/meta/handshake', { successful: false });
  expect(getState().liveBroker.connected).toBe(false);

  comet.hear('/meta/handshake', { successful: true });
  const held = dispatch(nodeSubscribe('NodeStatus', listener, 42));
  const request = { node_id: 42, type: 'NodeStatus' };
  expect(held?.channel).toBe('/node/42/NodeStatus');
  expect(comet.publish.mock.calls).toEqual([['/requests', request, expect.any(Function)]]);

  dispatch(resubscribe(held));
  dispatch(resubscribe(held));
  // One publish comes from `nodeSubscribe` and one from each `resubscribe`.
  expect(comet.publish).toHaveBeenCalledTimes(3);
  // The first renewal is stored under the id of `held`, and the second renews that one.
  // `unsubscribe(held)` therefore has to end the second result, because `held` itself is two
  // handles old.
  const [, second] = comet.resubscribe.mock.results;
  dispatch(unsubscribe(held));
  expect(comet.unsubscribe).toHaveBeenCalledWith(second.value, expect.any(Function));
  expect(getState().liveBroker.publishData).toEqual({});
});

test('a connection that is refused asks how the session stands, which nothing else may do for hours', async () => {
  const { dispatch, comet, calls, registerCometListeners } = await open();
  dispatch(registerCometListeners());
  const refusal = { successful: false, failure: { httpCode: 401 } };
  comet.hear('/meta/unsuccessful', refusal);
  dispatch({ type: 'ORG_CHOSEN' });
  // Status 503 says nothing about the session, so only a 401 leads to a request, and only once the
  // state counts as authenticated.
  comet.hear('/meta/unsuccessful', { ...refusal, failure: { httpCode: 503 } });
  expect(calls()).toEqual([]);
  comet.hear('/meta/unsuccessful', refusal);
  // The listener leaves the request to run in the background and returns no promise, so the test
  // has to poll.
  await vi.waitFor(() => expect(calls()).toEqual(['GET /users']));
});

test('a feed that stays open while the connection moves to another shard is asked for again', async () => {
  const { dispatch, comet, cometConnected, cometDisconnect, nodeSubscribe, resubscribe } = await open();
  comet.handshake();
  dispatch(cometConnected());
  const held = dispatch(nodeSubscribe('NodeStatus', vi.fn(), 42));
  dispatch(cometDisconnect());
  comet.handshake();
  dispatch(cometConnected());
  // `LB_DISCONNECT` has dropped the store's copy of the request. `resubscribe` finds it in the
  // `requests` map, whose key is the handle itself, so the screen must pass the same object.
  dispatch(resubscribe(held));
  const request = { node_id: 42, type: 'NodeStatus' };
  expect(comet.publish.mock.calls).toEqual([
    ['/requests', request, expect.any(Function)],
    ['/requests', request, expect.any(Function)],
  ]);
});

test('what a short loss of the connection swallows is sent again, for as long as it matters', async () => {
  const { dispatch, comet, cometConnected, nodeSubscribe, resubscribe, unsubscribe } = await open();
  vi.useFakeTimers();
  comet.handshake();
  dispatch(cometConnected());
  const lose = (reply: unknown, httpCode = 0) => {
    if (typeof reply === 'function') reply({ successful: false, failure: { httpCode } });
  };
  // The third argument of `publish` is the callback that `whenLost` wraps around `askAgain`.
  const loseQuestion = () => lose(comet.publish.mock.lastCall?.[2]);
  const held = dispatch(nodeSubscribe('NodeStatus', vi.fn(), 42));
  loseQuestion();
  vi.runAllTimers();
  loseQuestion();
  vi.runAllTimers();
  // The first request and two repeats make three, each repeat being sent when the timers run.
  expect(comet.publish).toHaveBeenCalledTimes(3);

  // This repeat is still waiting when the feed is renewed by hand. The renewal replaces the entry
  // in `renewed`, so `askAgain` sees that its own is out of date and sends nothing. The fourth
  // publish is the renewal's.
  loseQuestion();
  // After a new handshake, every screen renews its feeds.
  dispatch(resubscribe(held));
  vi.runAllTimers();
  expect(comet.publish).toHaveBeenCalledTimes(4);

  // The cloud has refused the request, so it isn't sent again.
  lose(comet.publish.mock.lastCall?.[2], 401);
  vi.runAllTimers();
  expect(comet.publish).toHaveBeenCalledTimes(4);

  // Here `unsubscribe` removes the handle from `requests` before the timer fires, which stops the
  // repeat. The lost unsubscribe message is itself sent again, hence two calls.
  loseQuestion();
  dispatch(unsubscribe(held));
  lose(comet.unsubscribe.mock.lastCall?.[1]);
  vi.runAllTimers();
  expect(comet.publish).toHaveBeenCalledTimes(4);
  expect(comet.unsubscribe).toHaveBeenCalledTimes(2);
});

test('a screen that closes after the sign-out leaves the ended connection alone', async () => {
  const { dispatch, comet, cometConnected, cometDisconnect, cometInit, nodeSubscribe, unsubscribe, types } =
    await open();
  dispatch(cometInit());
  dispatch(cometConnected());
  const held = dispatch(nodeSubscribe('NodeStatus', vi.fn(), 42));
  dispatch(cometDisconnect());
  dispatch(unsubscribe(held));
  // The real `unsubscribe` throws if the connection has ended.
  expect(comet.unsubscribe).not.toHaveBeenCalled();
  // `unsubscribe` returns before it dispatches `LB_REMOVE_PUBLISH_DATA`, so the disconnection
  // stays the last action.
  expect(types().at(-1)).toBe('LB_DISCONNECT');
});

test('a screen that opens after the cloud has ended the connection by itself goes without', async () => {
  const { dispatch, comet, cometConnected, nodeSubscribe, resubscribe } = await open();
  comet.handshake();
  dispatch(cometConnected());
  const held = dispatch(nodeSubscribe('NodeStatus', vi.fn(), 42));
  // No listener is registered here, so the store still says `connected`. Only
  // `comet.isDisconnected()` can turn the new screen away.
  comet.hear('/meta/disconnect');
  expect(dispatch(nodeSubscribe('NodeStatus', vi.fn(), 43))).toBeNull();
  dispatch(resubscribe(held));
  expect(comet.publish).toHaveBeenCalledTimes(1);
});

test('a command runs on a channel of its own', async () => {
  const { dispatch, comet, cometConnected, commandSubscribe } = await open();
  comet.handshake();
  dispatch(cometConnected());
  // The process id is random, from 0 to 999, so the test reads it from the published request and
  // expects the same number in the channel.
  const held = dispatch(commandSubscribe({ broker: 'PingAP', target: '8.8.8.8' }, vi.fn(), 42));
  const [, request] = comet.publish.mock.calls[0];
  expect(request).toEqual({
    node_id: 42,
    type: 'PingAP',
    broker: 'PingAP',
    target: '8.8.8.8',
    pid: expect.any(Number),
  });
  expect(held?.channel).toBe(`/node/42/PingAP/${request.pid}`);
});
