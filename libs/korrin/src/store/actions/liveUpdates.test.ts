import { openActionStore } from '@test/actionStore';
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllGlobals());

const open = () => openActionStore({}, {}, async () => ({ ...(await import('./liveUpdates')) }));

test('subscriptions begin with the first handshake and are renewed under their first handle', async () => {
  const { dispatch, getState, comet, ...creators } = await open();
  const { cometInit, nodeSubscribe, registerCometListeners, resubscribe, unsubscribe } = creators;
  const listener = vi.fn();
  dispatch(registerCometListeners());
  dispatch(cometInit());
  dispatch(cometInit());
  expect(comet.handshake).toHaveBeenCalledTimes(1);
  expect(dispatch(nodeSubscribe('NodeStatus', listener, 42))).toBeNull();
  comet.hear('/meta/handshake', { successful: false });
  expect(getState().liveBroker.connected).toBe(false);

  comet.hear('/meta/handshake', { successful: true });
  const held = dispatch(nodeSubscribe('NodeStatus', listener, 42));
  const request = { node_id: 42, type: 'NodeStatus' };
  expect(held?.channel).toBe('/node/42/NodeStatus');
  expect(comet.publish.mock.calls).toEqual([['/requests', request]]);

  dispatch(resubscribe(held));
  dispatch(resubscribe(held));
  expect(comet.publish).toHaveBeenCalledTimes(3);
  const [, second] = comet.resubscribe.mock.results;
  dispatch(unsubscribe(held));
  expect(comet.unsubscribe).toHaveBeenCalledWith(second.value);
  expect(getState().liveBroker.publishData).toEqual({});
});

test('a feed that stays open while the connection moves to another shard is asked for again', async () => {
  const { dispatch, comet, cometConnected, cometDisconnect, nodeSubscribe, resubscribe } = await open();
  comet.handshake();
  dispatch(cometConnected());
  const held = dispatch(nodeSubscribe('NodeStatus', vi.fn(), 42));
  dispatch(cometDisconnect());
  comet.handshake();
  dispatch(cometConnected());
  dispatch(resubscribe(held));
  const request = { node_id: 42, type: 'NodeStatus' };
  expect(comet.publish.mock.calls).toEqual([
    ['/requests', request],
    ['/requests', request],
  ]);
});

test('a screen that closes after the sign-out leaves the ended connection alone', async () => {
  const { dispatch, comet, cometConnected, cometDisconnect, cometInit, nodeSubscribe, unsubscribe, types } =
    await open();
  dispatch(cometInit());
  dispatch(cometConnected());
  const held = dispatch(nodeSubscribe('NodeStatus', vi.fn(), 42));
  dispatch(cometDisconnect());
  dispatch(unsubscribe(held));
  // The client throws when it is asked for anything now.
  expect(comet.unsubscribe).not.toHaveBeenCalled();
  expect(types().at(-1)).toBe('LB_DISCONNECT');
});

test('a screen that opens after the cloud has ended the connection by itself goes without', async () => {
  const { dispatch, comet, cometConnected, nodeSubscribe, resubscribe } = await open();
  comet.handshake();
  dispatch(cometConnected());
  const held = dispatch(nodeSubscribe('NodeStatus', vi.fn(), 42));
  comet.hear('/meta/disconnect');
  expect(dispatch(nodeSubscribe('NodeStatus', vi.fn(), 43))).toBeNull();
  dispatch(resubscribe(held));
  expect(comet.publish).toHaveBeenCalledTimes(1);
});

test('a command runs on a channel of its own', async () => {
  const { dispatch, comet, cometConnected, commandSubscribe } = await open();
  comet.handshake();
  dispatch(cometConnected());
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
