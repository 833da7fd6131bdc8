import { CometD, type Extension } from 'cometd';

export type CometStatus = 'disconnected' | 'handshaking' | 'connecting' | 'connected' | 'disconnecting';

export interface CometMessage {
  channel: string;
  data?: unknown;
  successful?: boolean;
  error?: string;
  /** Set if the message wasn't delivered. Without a response from the server, there is no `httpCode`. */
  failure?: { httpCode?: number };
}
export type CometCallback = (message: CometMessage) => void;

/** Identifies a subscription at the server or, if `listener` is true, a listener that only this client knows. */
export interface CometHandle {
  id: number;
  channel: string;
  listener: boolean;
}

export type CometSubscription = CometHandle;

export interface CometClient {
  configure(options: { url: string; useWorkerScheduler?: boolean }): void;
  handshake(callback?: CometCallback): void;
  getStatus(): CometStatus;
  isDisconnected(): boolean;
  /** Sends all messages of `work` in one request, and returns what `work` returns. */
  batch<T>(work: () => T): T;
  subscribe(channel: string, callback: CometCallback, reply?: CometCallback): CometHandle;
  /** Subscribes again after a new handshake. The old handle is no longer valid. */
  resubscribe(handle: CometHandle): CometHandle;
  unsubscribe(handle: CometHandle, reply?: CometCallback): void;
  publish(channel: string, content: unknown, reply?: CometCallback): void;
  addListener(channel: string, callback: CometCallback): CometHandle;
  removeListener(handle: CometHandle): void;
  /** Doesn't call `reply` if the client isn't connected. */
  disconnect(reply?: CometCallback): void;
  unregisterTransport(type: string): void;
  websocketEnabled: boolean;
  /** Runs when a callback of the client throws. */
  onListenerException?: (exception: unknown, handle: CometHandle, isListener: boolean) => void;
}

/** The longest pause before reconnecting, in milliseconds. The default, a minute, is longer than a ping or cable test lasts. */
const LONGEST_WAIT = 10_000;

const isHandle = (value: object): value is CometHandle => 'id' in value && 'channel' in value;

const handleOf = (value: object): CometHandle => {
  if (!isHandle(value)) throw new Error('Subscription without an id');
  return value;
};

/** Channel names contain MAC addresses, but the library allows no colons in a channel name. */
const inLibrary = (channel: string): string => channel.replaceAll(':', '~');
const inCloud = (channel: string): string => channel.replaceAll('~', ':');

const channelNames: Extension = {
  outgoing: (message) => {
    const { subscription } = message;
    if (typeof subscription === 'string') Object.assign(message, { subscription: inCloud(subscription) });
    return message;
  },
  incoming: (message) => {
    message.channel = inLibrary(message.channel);
    return message;
  },
};

/** Creates a client for the cloud's live updates. It uses HTTP long polling only. */
export const createCometClient = (): CometClient => {
  let made: CometD | undefined;

  // Created at first use, because the library needs a browser's `window`, and the store is also created without one.
  const client = (): CometD => {
    if (made) return made;
    made = new CometD();
    made.websocketEnabled = false;
    made.unregisterTransport('websocket');
    made.unregisterTransport('callback-polling');
    made.registerExtension('channelNames', channelNames);
    Object.assign(made, {
      onListenerException: (exception: unknown, handle: CometHandle, isListener: boolean) =>
        comet.onListenerException?.(exception, handle, isListener),
    });
    return made;
  };

  const comet: CometClient = {
    websocketEnabled: false,
    configure: (options) =>
      client().configure({
        useWorkerScheduler: false,
        logLevel: 'warn',
        maxBackoff: LONGEST_WAIT,
        ...options,
      }),
    handshake: (callback) => client().handshake(callback),
    getStatus: () => made?.getStatus() ?? 'disconnected',
    isDisconnected: () => made?.isDisconnected() ?? true,
    batch: <T>(work: () => T): T => {
      const results: T[] = [];
      client().batch(() => {
        results.push(work());
      });
      return results[0];
    },
    subscribe: (channel, callback, reply) =>
      handleOf(client().subscribe(inLibrary(channel), callback, reply)),
    resubscribe: (handle) => handleOf(client().resubscribe(handle)),
    unsubscribe: (handle, reply) => client().unsubscribe(handle, reply),
    publish: (channel, content, reply) => client().publish(channel, content, reply),
    addListener: (channel, callback) => handleOf(client().addListener(channel, callback)),
    removeListener: (handle) => client().removeListener(handle),
    disconnect: (reply) => made?.disconnect(reply),
    unregisterTransport: (type) => {
      client().unregisterTransport(type);
    },
  };
  return comet;
};
