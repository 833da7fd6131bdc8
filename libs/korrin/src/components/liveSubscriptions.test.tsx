// @vitest-environment jsdom
import { rootReducer } from '@korrin/store/rootReducer';
import { liveCloud } from '@test/liveClients';
import { act, cleanup, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore } from 'redux';
import { withExtraArgument } from 'redux-thunk';
import { afterEach, expect, it } from 'vitest';
import {
  type CommandTool,
  withCommandSubscription,
  withNodeGroupSubscription,
  withNodeSubscription,
} from './liveSubscriptions';

afterEach(cleanup);

/** Renders with a store whose live connection is up, or not yet up if `isConnected` is false. */
const drawLive = (element: ReactElement, { isConnected = true } = {}) => {
  const client = liveCloud.createCometClient();
  const store = legacy_createStore(rootReducer, applyMiddleware(withExtraArgument(client)));
  if (isConnected) {
    // Both sides have to agree: the client needs its handshake, and the store has to know of it
    // before anything can subscribe.
    client.handshake();
    store.dispatch({ type: 'LB_CONNECTED' });
  }
  const { rerender, unmount } = render(element, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  // Messages change state, so they are sent inside act, and the new text is on the page when the
  // call returns.
  return { client, store, rerender, unmount, say: (data: object) => act(() => client.say(data)) };
};

const shown = () => screen.getByTestId('live').textContent;

interface NodeProps {
  id: number;
  isLive?: string;
}
const Node = withNodeSubscription({
  type: 'NodeStatus',
  deviceId: ({ id }: NodeProps) => id,
  handler: ({ data }) => ({ isLive: JSON.stringify(data) }),
})(({ isLive }: NodeProps) => <i data-testid="live">{isLive}</i>);

it('follows a device from the first handshake on, and again after each further one', () => {
  const { client, store, say, unmount } = drawLive(<Node id={7} />, { isConnected: false });
  // The component is mounted by now, but without a connection there is nothing to subscribe on.
  expect(client.subscribed).toEqual([]);
  act(() => {
    client.handshake();
    client.welcome();
  });
  expect(store.getState().liveBroker.connected).toBe(true);
  // Two equal requests: one opens the feed after the handshake, the other repeats it for the
  // subscription that is already held.
  expect(client.published).toEqual([
    { node_id: 7, type: 'NodeStatus' },
    { node_id: 7, type: 'NodeStatus' },
  ]);
  say({ live: true });
  expect(shown()).toBe('{"live":true}');
  unmount();
  // Leaving also removes the stored request, so a later handshake has nothing of this device to
  // repeat.
  expect(store.getState().liveBroker.publishData).toEqual({});
});

it('lets a given property win over a live one', () => {
  const { say } = drawLive(<Node id={7} isLive="given" />);
  say({ live: true });
  expect(shown()).toBe('given');
});

interface GroupProps {
  group?: string;
}
const Group = withNodeGroupSubscription({
  type: 'DBClients',
  nodeGroupId: ({ group }: GroupProps) => group,
  // Returns the group itself, so a missing group stops the feed and a different one restarts it.
  shouldSubscribe: ({ group }: GroupProps) => group,
  handler: ({ data }) => ({ count: JSON.stringify(data) }),
})(({ count }: GroupProps & { count?: string }) => <i data-testid="live">{count}</i>);

it('follows a part of a network only while it is wanted', () => {
  const { client, say, rerender } = drawLive(<Group />);
  expect(client.subscribed).toEqual([]);
  rerender(<Group group="5" />);
  say({ clients: {} });
  expect([client.subscribed, shown()]).toEqual([['/node_group/5/DBClients'], '{"clients":{}}']);
  rerender(<Group />);
  // The last count is cleared along with the feed, rather than staying on the page as if it were
  // current.
  expect(shown()).toBe('');
});

it('runs a command when it is told to, and hands on each of its messages', () => {
  const seen: unknown[] = [];
  let tool: CommandTool | undefined;
  const Command = withCommandSubscription({
    getArgs: () => ({ broker: 'PingAP' }),
    deviceId: ({ id }: { id: number }) => id,
    handler: ({ data }): { data?: unknown } => ({ data }),
  })(({ data, tool: given }: { id: number; data?: unknown; tool: CommandTool }) => {
    // Takes the tool out of the render, so that the test can press start and stop without a
    // button.
    tool = given;
    // The component may render again with the same message. Comparing with the last one keeps such
    // a render from being recorded twice.
    if (data && seen.at(-1) !== data) seen.push(data);
    return null;
  });
  const { client } = drawLive(<Command id={7} />);
  expect(client.published).toEqual([]);
  act(() => {
    tool?.commandSubscribe();
    // Has no effect, because the first call already holds the command. The single request below
    // depends on that.
    tool?.commandSubscribe();
  });
  expect(client.published).toMatchObject([{ node_id: 7, type: 'PingAP', broker: 'PingAP' }]);
  act(() => {
    // Both messages arrive in one batch. Plain state would keep just the second, so this checks
    // that they are rendered in turn.
    client.say({ pings: [1] });
    client.say({ pings: [2] });
  });
  expect(seen).toEqual([{ pings: [1] }, { pings: [2] }]);
  act(() => tool?.commandUnsubscribe());
  client.say({ pings: [3] });
  expect(seen).toHaveLength(2);
});
