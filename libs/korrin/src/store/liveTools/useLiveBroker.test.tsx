// @vitest-environment jsdom
import { liveCloud } from '@test/liveClients';
import { act, cleanup, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { LiveBroker } from '../liveBroker';
import { useCableTest, usePing } from './feeds';
import { LiveToolCommand, LiveToolContext, LiveToolStatus } from './liveTool';

// Vitest moves this call above the imports, so the factory loads the fake cloud itself and can't
// use the imported `liveCloud`.
vi.mock('@korrin/platform/cometd', async () => (await import('@test/liveClients')).liveCloud);

const { start, stop, restart } = LiveToolCommand;
const { idle, connecting, running, completed, error } = LiveToolStatus;

/** Runs a feed under a screen that gives commands. */
const runTool = async <Value,>(useFeed: () => Value, first: LiveToolCommand = start) => {
  const statuses: string[] = [];
  // The wrapper reads this variable in each render, so `give` only has to change it and render
  // again.
  let command = first;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <LiveToolContext value={{ command, onStatusChange: (status) => statuses.push(status) }}>
      {children}
    </LiveToolContext>
  );
  const { result, rerender, unmount } = renderHook(useFeed, { wrapper });
  // Lets the pending promises settle, so that a feed that connects at once is open before the
  // first check.
  await act(async () => {});
  return {
    result,
    unmount,
    /** Returns the statuses that were reported since the last call. */
    statuses: () => statuses.splice(0),
    // Sends all messages without a pause, so React can't render in between. This is how several
    // messages in one answer reach the hook. They go to the newest client.
    say: (...messages: object[]) =>
      act(async () => {
        for (const data of messages) liveCloud.clients.at(-1)?.say(data);
      }),
    give: async (next: LiveToolCommand) => {
      command = next;
      rerender();
      await act(async () => {});
    },
  };
};

/**
 * The states of the clients in the order in which they were created, including closed ones.
 */
const states = () => liveCloud.clients.map(({ state }) => state);

beforeEach(() => {
  liveCloud.reset();
  LiveBroker.url = 'https://n1.example/cometd';
});
afterEach(cleanup);

it('gathers every ping of a run, also those that come in one answer, and begins anew with the next', async () => {
  const tool = await runTool(() => usePing(7));
  await tool.say({ pings: [10] }, { pings: [-1] }, { pings: [20] });
  expect(tool.result.current).toMatchObject({ pings: [10, 20], numLost: 1 });
  // The completing message ends the run, but its 99 isn't added to the result.
  await tool.say({ pings: [99], completed: true });
  expect(tool.result.current?.pings).toEqual([10, 20]);
  expect([tool.statuses(), states()]).toEqual([[connecting, running, completed], ['closed']]);

  // The completed run has let go of its connection, so this opens a second client.
  await tool.give(restart);
  expect(tool.result.current).toBeUndefined();
  await tool.say({ pings: [30] });
  // The feed is still open now, so the new command asks again over the same connection. That makes
  // two published messages on the second client and no third client. The old result is emptied.
  await tool.give(start);
  expect([tool.result.current, states(), liveCloud.clients[1].published.length]).toEqual([
    undefined,
    ['closed', 'open'],
    2,
  ]);
  await tool.say({ pings: [40] });
  await tool.give(stop);
  expect(tool.result.current?.pings).toEqual([40]);
  // `connecting` and `running` appear once, because asking again on an open connection reports no
  // status.
  expect([tool.statuses(), states()]).toEqual([
    [connecting, running, idle],
    ['closed', 'closed'],
  ]);
});

it('ends with the first answer of a cable test', async () => {
  // Under `stop`, mounting neither connects nor reports anything.
  const tool = await runTool(() => useCableTest(7, ['1', '2']), stop);
  expect([tool.statuses(), liveCloud.clients.length]).toEqual([[], 0]);
  await tool.give(start);
  // This answer has no `completed` field. The run ends because a cable test is over with its first
  // message.
  await tool.say({ ports: [{ curlink: 'down' }] });
  expect(tool.result.current?.linkType).toBe('Down');
  expect([tool.statuses(), states()]).toEqual([[connecting, running, completed], ['closed']]);
  expect(liveCloud.clients[0].published).toMatchObject([{ ports: '1,2' }]);
});

it('leaves no connection behind when it is stopped or left while it connects', async () => {
  // Holds back the welcome, so that the test decides when each connection opens.
  liveCloud.manners.welcomes = undefined;
  const tool = await runTool(() => usePing(7));
  await tool.give(stop);
  await tool.give(restart);
  expect(tool.statuses()).toEqual([connecting, idle, connecting]);
  const [first, second] = liveCloud.clients;
  // The connections open in reverse order. The first belongs to a stopped run and must be closed
  // as soon as it opens, without disturbing the second.
  await act(async () => second.welcome());
  await act(async () => first.welcome());
  expect(states()).toEqual(['closed', 'open']);
  await tool.say({ pings: [10] });
  expect(tool.result.current?.pings).toEqual([10]);
  tool.unmount();
  await vi.waitFor(() => expect(states()).toEqual(['closed', 'closed']));

  const left = await runTool(() => usePing(7));
  // Leaving during the connection must have the same effect as stopping: the late connection is
  // closed on arrival.
  left.unmount();
  liveCloud.clients[2].welcome();
  await vi.waitFor(() => expect(states()[2]).toBe('closed'));
});

it('reports a run that cannot begin or end, and begins another one after it', async () => {
  // Without a device id, opening fails before a client is created, so `states()` below lists only
  // the clients of the second tool.
  const nowhere = await runTool(() => usePing(undefined));
  expect(nowhere.statuses()).toEqual([connecting, error]);

  const tool = await runTool(() => usePing(7));
  // Without a goodbye the connection can't be closed properly. The run reports an error and keeps
  // the subscription as broken.
  liveCloud.manners.saysGoodbye = false;
  await tool.give(stop);
  expect(tool.statuses()).toEqual([connecting, error]);
  liveCloud.manners.saysGoodbye = true;
  // The broken subscription isn't reused. It's closed once more while a new connection opens.
  await tool.give(start);
  expect([tool.statuses(), states()]).toEqual([[connecting], ['closed', 'open']]);
});
