/*
 * Serves live updates over CometD, with one server per shard, created when the shard is first
 * called. A message on "/requests" makes `begin` start a chain of timers, which asks the matching
 * feed for one answer after another and delivers each on a channel derived from the request. The
 * chains of all shards share one map, keyed by session and channel. A chain ends when its feed has
 * no more, its subscription or session is gone, the same request arrives again, or everything is
 * stopped.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import {
  type CometDServer,
  createCometDServer,
  type ServerMessage,
  type ServerSession,
} from 'cometd-nodejs-server';
import type { World } from '../world';
import { type FeedRequest, type FeedScene, feeds } from './feeds';

/** Browsers open only some six connections to a host, and each feed of the newer screens occupies one, so polls are short. */
const POLL = 1000;

/**
 * Checks only `type`. The other fields stay unknown, so ids pass through `text` before they are
 * compared.
 */
const isRequest = (data: unknown): data is FeedRequest =>
  typeof data === 'object' && data !== null && 'type' in data && typeof data.type === 'string';

const text = (value: unknown) => (value === undefined || value === null ? undefined : String(value));

/**
 * Must give exactly the name that the app subscribes to. A `node_id` of 7 with type "PingAP" and
 * pid "a" gives "/node/7/PingAP/a"; absent parts are left out, and the blank first part survives
 * the filter to give the leading slash.
 */
const channelFor = ({ node_id, ng_id, client, type, pid }: FeedRequest): string =>
  [
    '',
    ...(node_id === undefined ? ['node_group', ng_id] : ['node', node_id]),
    ...(client ? ['client', client] : []),
    type,
    pid,
  ]
    .filter((part) => part !== undefined)
    .join('/');

/**
 * A `node_id` takes precedence over an `ng_id`. A device or network whose organization is on
 * another shard counts as unknown.
 */
const sceneFor = (world: World, shard: number, request: FeedRequest): FeedScene | undefined => {
  const onShard = (organizationId?: string) =>
    world.organizations.some(({ id, shardId }) => id === organizationId && shardId === shard);
  const nodeId = text(request.node_id);
  if (nodeId !== undefined) {
    const device = world.devices.find(({ id }) => id === nodeId);
    return device && onShard(device.organizationId) && !device.silent
      ? { world, request, device, clients: [] }
      : undefined;
  }
  const groupId = text(request.ng_id);
  for (const network of world.networks) {
    // The keys of `ngIds` are product types, so a match here narrows the clients to those whose
    // device has that type. A match by the network's own id, with or without its first two
    // characters, takes the clients of all types.
    const part = Object.entries(network.ngIds ?? {}).find(([, { ngId }]) => ngId === groupId);
    if (
      (part || network.id.slice(2) === groupId || network.id === groupId) &&
      onShard(network.organizationId)
    ) {
      const clients = world.clients.filter(
        ({ networkId, mac, deviceSerial }) =>
          networkId === network.id &&
          (!request.client || mac === request.client) &&
          (!part || world.devices.find(({ serial }) => serial === deviceSerial)?.productType === part[0]),
      );
      return { world, request, clients };
    }
  }
  return undefined;
};

export const createLiveUpdates = (world: World) => {
  const servers = new Map<number, CometDServer>();
  const running = new Map<string, NodeJS.Timeout>();

  const end = (key: string) => {
    clearTimeout(running.get(key));
    running.delete(key);
  };

  const begin = (shard: number, session: ServerSession, request: FeedRequest) => {
    const channel = channelFor(request);
    const key = `${session.id} ${channel}`;
    const scene = sceneFor(world, shard, request);
    const feed = feeds[request.type];
    // Without this, a repeated request would leave two chains under one key, and the map could
    // cancel only the newer one.
    end(key);
    // An unknown site, device or feed gets no answer, and neither does a `silent` device.
    if (!scene || !feed) return;
    const answer = (n: number) => {
      // The subscription is checked at each answer and not when the request arrives, so the app
      // may subscribe shortly after asking. Unsubscribing takes effect when the next answer is
      // due.
      const subscribed = session.subscriptions.some(({ name }) => name === channel);
      const data = subscribed ? feed.next(scene, n) : undefined;
      if (!data) return end(key);
      session.deliver(null, channel, data);
      running.set(
        key,
        setTimeout(() => answer(n + 1), feed.every),
      );
    };
    running.set(
      key,
      setTimeout(() => answer(0), feed.first),
    );
    // The key may have ended long before, which does no harm, since clearing a missing timer does
    // nothing.
    session.addListener('removed', () => end(key));
  };

  const open = (shard: number): CometDServer => {
    const server = createCometDServer({ timeout: POLL, maxSessionsPerBrowser: -1, browserCookiePath: '/' });
    server
      .createServerChannel('/requests')
      .addListener(
        'message',
        (session: ServerSession, _: unknown, message: ServerMessage, done: () => void) => {
          if (isRequest(message.data)) begin(shard, session, message.data);
          // The server waits for this call before it goes on with the message, so it must also
          // happen for data that isn't a request.
          done();
        },
      );
    servers.set(shard, server);
    return server;
  };

  return {
    handle(shard: number, request: IncomingMessage, response: ServerResponse) {
      (servers.get(shard) ?? open(shard)).handle(request, response);
    },
    /** Forgets all connections, so that every open app has to connect anew. */
    forceHandshake() {
      // The map is emptied at once, so the next request meets a new server that doesn't know the
      // old session. The old servers close two poll lengths later, which leaves pending polls time
      // to return, and the timer doesn't keep the process alive.
      const old = [...servers.values()];
      servers.clear();
      setTimeout(() => {
        for (const server of old) server.close();
      }, 2 * POLL).unref();
    },
    /** How many feeds are running, of the given types or of all. */
    feedCount: (types = /./) => [...running.keys()].filter((key) => types.test(key)).length,
    stop() {
      for (const key of [...running.keys()]) end(key);
      for (const server of servers.values()) server.close();
      servers.clear();
    },
  };
};

export type LiveUpdates = ReturnType<typeof createLiveUpdates>;
