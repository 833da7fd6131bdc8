/*
 * Tests the live feeds against a fake Comet cloud, whose clients record what they subscribe to and
 * publish, and whose behaviour is switched through `manners`. The broker keeps its address,
 * connections and requests in static fields, so these are reset together with the fake before each
 * test. The cases take feeds through subscribing, lost requests, failing readers and closing, and
 * several compare the broker's maps with the connections that are still open.
 */
import { liveCloud } from '@test/liveClients';
import { beforeEach, expect, it, vi } from 'vitest';
import { deviceSubscribe, LiveBroker, networkSubscribe, parseDeviceId } from './liveBroker';

// The factory runs before the static imports, so it imports the fake itself. The broker and the
// tests then share one `liveCloud`.
vi.mock('@korrin/platform/cometd', async () => (await import('@test/liveClients')).liveCloud);

const nobody = () => {};
const open = () => liveCloud.clients.filter(({ state }) => state === 'open').length;

beforeEach(() => {
  liveCloud.reset();
  LiveBroker.url = 'https://n1.example/cometd';
  LiveBroker.connections.clear();
  LiveBroker.requests.clear();
});

// Extra fields such as `host` travel in the request but not in the channel.
it.each([
  [
    'a host that a device pings',
    () => deviceSubscribe({ deviceId: 7, type: 'PingHost', host: 'example.com' }, nobody),
    '/node/7/PingHost',
    { deviceId: 7, type: 'PingHost', host: 'example.com', node_id: 7 },
  ],
  [
    'a client',
    () => networkSubscribe({ networkId: '5', type: 'Association2', clientMac: 'aa:bb' }, nobody),
    '/node_group/5/client/aa:bb/Association2',
    { ng_id: '5', client: 'aa:bb', type: 'Association2' },
  ],
  [
    'a network',
    () => networkSubscribe({ networkId: '5', type: 'DBClients' }, nobody),
    '/node_group/5/DBClients',
    { ng_id: '5', type: 'DBClients' },
  ],
])('asks for %s', async (_, subscribe, channel, request) => {
  await subscribe();
  expect(liveCloud.clients[0]).toMatchObject({ subscribed: [channel], published: [request] });
});

it('gives each feed a connection of its own, and takes it away with the feed', async () => {
  const feeds = await Promise.all([1, 2].map((deviceId) => deviceSubscribe({ deviceId, type: 'A' }, nobody)));
  expect(open()).toBe(2);
  expect(new Set(feeds.map(({ id }) => id)).size).toBe(2);

  // A refused farewell must leave the feed registered, so that the same call can be repeated, as
  // happens below.
  liveCloud.manners.saysGoodbye = false;
  await expect(LiveBroker.unsubscribe(feeds[0])).rejects.toThrow('Failed to disconnect after unsubscribing');
  expect(LiveBroker.connections.has(feeds[0].id)).toBe(true);

  liveCloud.manners.saysGoodbye = true;
  await expect(LiveBroker.unsubscribe(feeds[0])).resolves.toBe(true);
  expect([open(), LiveBroker.connections.size, LiveBroker.requests.size]).toEqual([1, 1, 1]);
  // The request is gone, so this fails before the broker looks for a connection. For an unknown id
  // it would open a new one.
  await expect(LiveBroker.resubscribe(feeds[0])).rejects.toThrow('Failed to resubscribe to: /node/1/A');
});

it('ends a feed whose connection was lost without waiting for a farewell', async () => {
  const feed = await deviceSubscribe({ deviceId: 1, type: 'A' }, nobody);
  liveCloud.clients[0].state = 'closed';
  await expect(LiveBroker.unsubscribe(feed)).resolves.toBe(true);
});

it('ends only the feed whose reader throws', async () => {
  await deviceSubscribe({ deviceId: 1, type: 'A' }, () => {
    throw new Error('odd data');
  });
  await deviceSubscribe({ deviceId: 2, type: 'A' }, nobody);
  // Both readers get a message. The error of the first ends its feed in the background, hence the
  // wait.
  for (const client of liveCloud.clients) client.say({});
  await vi.waitFor(() => expect(LiveBroker.connections.size).toBe(1));
  expect(liveCloud.clients.map(({ state }) => state)).toEqual(['closed', 'open']);
});

it('fails without an address or a handshake, and leaves nothing open', async () => {
  liveCloud.manners.welcomes = false;
  const subscribe = () => deviceSubscribe({ deviceId: 1, type: 'A' }, nobody);
  await expect(subscribe()).rejects.toThrow('Failed to subscribe to: /node/1/A');
  LiveBroker.url = undefined;
  await expect(subscribe()).rejects.toThrow('Failed to subscribe to: /node/1/A');
  // The one client comes from the failed handshake and was disconnected. Without an address the
  // broker throws before it creates another.
  expect([liveCloud.clients.length, open(), LiveBroker.connections.size]).toEqual([1, 0, 0]);
});

it('reads the device of a channel', () => {
  expect(parseDeviceId('/node/149/NodeStatus')).toBe('149');
  // The pattern needs a slash right after `node`, so a `node_group` channel doesn't match.
  expect(() => parseDeviceId('/node_group/5/DBClients')).toThrow('Unable to parse deviceId');
});

it('asks again for a feed whose question was lost, while somebody holds it', async () => {
  vi.useFakeTimers();
  liveCloud.manners.isAway = true;
  const [feed, given] = await Promise.all(
    [1, 2].map((deviceId) => deviceSubscribe({ deviceId, type: 'A' }, nobody)),
  );
  await vi.runOnlyPendingTimersAsync();
  // This removes the request of `given`, so a retry that is already scheduled finds nothing to
  // send.
  await LiveBroker.unsubscribe(given);
  liveCloud.manners.isAway = false;
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  // The held feed got through once after the cloud came back; the one that was given up never did.
  expect(liveCloud.clients.map(({ published }) => published.length)).toEqual([1, 0]);
  expect(LiveBroker.requests.has(feed.id)).toBe(true);
});
