import { CometD, type Extension } from 'cometd';

export type CometStatus = 'disconnected' | 'handshaking' | 'connecting' | 'connected' | 'disconnecting';

export interface CometMessage {
  channel: string;
  data?: unknown;
  successful?: boolean;
  error?: string;
  /** Of a message that didn't get through. The code is the answer's, if anybody answered. */
  failure?: { httpCode?: number };
}
export type CometCallback = (message: CometMessage) => void;

/** A subscription or a listener; `listener` tells which. */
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
  /** Sends what the work issues in one request; answers what the work answers. */
  batch<T>(work: () => T): T;
  subscribe(channel: string, callback: CometCallback, reply?: CometCallback): CometHandle;
  /** Subscribes again after a new handshake; the old handle is void. */
  resubscribe(handle: CometHandle): CometHandle;
  unsubscribe(handle: CometHandle, reply?: CometCallback): void;
  publish(channel: string, content: unknown, reply?: CometCallback): void;
  addListener(channel: string, callback: CometCallback): CometHandle;
  removeListener(handle: CometHandle): void;
  /** A client that isn't connected has nothing to end and calls nobody back. */
  disconnect(reply?: CometCallback): void;
  unregisterTransport(type: string): void;
  websocketEnabled: boolean;
  /** Runs when a callback of the client throws. */
  onListenerException?: (exception: unknown, handle: CometHandle, isListener: boolean) => void;
}

/** Milliseconds between two attempts to connect again. The client's own minute outlasts the tools that wait for it. */
const LONGEST_WAIT = 10_000;

const isHandle = (value: object): value is CometHandle => 'id' in value && 'channel' in value;

const handleOf = (value: object): CometHandle => {
  if (!isHandle(value)) throw new Error('Subscription without an id');
  return value;
};

/** Hardware addresses stand in the names of channels, with colons, which the library takes in no name. */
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

/** A client of the live updates that speaks over HTTP long-polling only. */
export const createCometClient = (): CometClient => {
  let made: CometD | undefined;

  // Made on first use: the library wants a browser's `window`, and the store is also made where there is none.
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
