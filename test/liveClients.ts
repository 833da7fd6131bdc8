/*
 * Simulates the live-update connections so that a test decides what the cloud does. `liveCloud`
 * creates the clients and keeps them in a list, where a test finds the one to inspect or to send
 * data through. All clients share one `manners` object and read it at each call, so changing it
 * also affects connections that exist already.
 */
import type { CometCallback, CometClient, CometHandle } from '@korrin/platform/cometd';

/** How the simulated cloud treats the connections. */
interface Manners {
  /** False refuses handshakes. If absent, they wait until the test calls `welcome`. */
  welcomes?: boolean;
  /**
   * False makes `disconnect` report failure and leaves the state as it was.
   */
  saysGoodbye: boolean;
  /** The connection is lost for a moment, so published messages don't arrive. */
  isAway?: boolean;
}

/** A live connection whose messages come from the test. */
export interface LiveClient extends CometClient {
  state: 'new' | 'open' | 'closed';
  published: unknown[];
  subscribed: string[];
  welcome: (successful?: boolean) => void;
  say: (data: object) => void;
}

const createLiveClient = (manners: Manners): LiveClient => {
  let lastId = 0;
  let shake: CometCallback | undefined;
  // Holds listeners and subscriptions together; `handle.listener` tells them apart.
  const callbacks = new Map<number, { handle: CometHandle; callback: CometCallback }>();
  const add = (channel: string, callback: CometCallback, listener: boolean) => {
    lastId += 1;
    const handle = { id: lastId, channel, listener };
    callbacks.set(lastId, { handle, callback });
    return handle;
  };
  const client: LiveClient = {
    state: 'new',
    published: [],
    subscribed: [],
    websocketEnabled: false,
    configure: () => {},
    unregisterTransport: () => {},
    handshake: (callback) => {
      shake = callback;
      // Compares with undefined because false must also answer at once, with a refusal.
      if (manners.welcomes !== undefined) client.welcome(manners.welcomes);
    },
    welcome: (successful = true) => {
      if (successful) client.state = 'open';
      const reply = { channel: '/meta/handshake', successful };
      shake?.(reply);
      // Loops over a copy, so a listener added by a callback doesn't hear this same reply.
      for (const { handle, callback } of [...callbacks.values()]) {
        if (handle.channel === reply.channel) callback(reply);
      }
    },
    getStatus: () => (client.state === 'open' ? 'connected' : 'disconnected'),
    isDisconnected: () => client.state !== 'open',
    batch: (work) => work(),
    subscribe: (channel, callback) => {
      client.subscribed.push(channel);
      return add(channel, callback, false);
    },
    resubscribe: (handle) => {
      // The callback moves to a new id: handle 1 may become 2, and removing 1 then has no effect.
      // An unknown handle gets an empty callback.
      const { callback } = callbacks.get(handle.id) ?? {};
      callbacks.delete(handle.id);
      return client.subscribe(handle.channel, callback ?? (() => {}));
    },
    unsubscribe: ({ id }) => {
      callbacks.delete(id);
    },
    publish: (channel, content, reply) => {
      if (manners.isAway) reply?.({ channel, successful: false, failure: { httpCode: 0 } });
      else client.published.push(content);
    },
    addListener: (channel, callback) => add(channel, callback, true),
    removeListener: ({ id }) => {
      callbacks.delete(id);
    },
    disconnect: (reply) => {
      if (manners.saysGoodbye) client.state = 'closed';
      reply?.({ channel: '/meta/disconnect', successful: manners.saysGoodbye });
    },
    say: (data) => {
      for (const { handle, callback } of [...callbacks.values()]) {
        if (handle.listener) continue;
        try {
          callback({ channel: handle.channel, data });
        } catch (error) {
          // Reports the error and carries on, so one failing subscriber doesn't keep the message
          // from the rest.
          client.onListenerException?.(error, handle, false);
        }
      }
    },
  };
  return client;
};

const manners: Manners = { welcomes: true, saysGoodbye: true };
const clients: LiveClient[] = [];

/**
 * Stands in for the module that makes connections:
 * `vi.mock('@korrin/platform/cometd', async () => (await import('@test/liveClients')).liveCloud)`
 */
export const liveCloud = {
  manners,
  /** All connections that were made. */
  clients,
  createCometClient: () => {
    const client = createLiveClient(manners);
    clients.push(client);
    return client;
  },
  reset: () => {
    // Empties the array and overwrites the object in place, because `liveCloud` and the clients
    // hold references to them.
    clients.length = 0;
    Object.assign(manners, { welcomes: true, saysGoodbye: true, isAway: false });
  },
};
