import {
  type CometCallback,
  type CometClient,
  type CometHandle,
  type CometMessage,
  createCometClient,
} from '@korrin/platform/cometd';
import { notify } from '@korrin/platform/crashReports';

export type LiveRequest = Record<string, unknown>;
export type OnLiveMessage = (message: CometMessage) => void;

/** A feed of one device. Any further fields are sent with its request. */
export interface DeviceFeed {
  deviceId: string | number;
  type: string;
  [field: string]: unknown;
}

export interface NetworkFeed {
  networkId: string;
  type: string;
  clientMac?: string;
}

/** A feed that is in use. The app makes the `id` itself, because the ids of handles are unique only within one connection. */
export interface LiveSubscription {
  id: string;
  channel: string;
  handle: CometHandle;
}

const REQUESTS = '/requests';
const RETRY_DELAY = 2000;
let lastId = 0;

/**
 * Returns a callback for the reply to a message. If the message hasn't reached the cloud, the callback calls `sendAgain` after a
 * pause. The Comet client reconnects by itself after a short loss of the connection, but doesn't repeat lost messages.
 */
export const whenLost =
  (sendAgain: () => void): CometCallback =>
  ({ failure }) => {
    if (failure && !((failure.httpCode ?? 0) > 0)) setTimeout(sendAgain, RETRY_DELAY);
  };

const buildChannel = (...parts: (string | number | undefined | null)[]): string =>
  `/${parts.filter((part) => part !== undefined && part !== null && part !== '').join('/')}`;

/**
 * Live data for the hooks in `liveTools`. Each subscription has its own connection, which is closed with the subscription. The
 * actions in `actions/liveUpdates.ts` share another connection, which belongs to the store.
 */
export class LiveBroker {
  static url: string | undefined;
  static connections = new Map<string, CometClient>();
  static requests = new Map<string, LiveRequest>();

  static setUrl(url: string): void {
    LiveBroker.url = url;
  }

  static async getCometdInstance(subscriptionId?: string): Promise<CometClient> {
    const { url } = LiveBroker;
    if (!url) throw new Error('Unable to initialize cometd without a url/saved url');
    const known = subscriptionId === undefined ? undefined : LiveBroker.connections.get(subscriptionId);
    if (known) return known;

    const client = createCometClient();
    client.unregisterTransport('websocket');
    client.unregisterTransport('callback-polling');
    client.configure({ url, useWorkerScheduler: false });
    client.onListenerException = (error, handle, isListener) => {
      notify(error, 'live update listener');
      const id = [...LiveBroker.connections].find(([, connection]) => connection === client)?.[0];
      if (isListener || id === undefined) client.removeListener(handle);
      else void LiveBroker.unsubscribe({ id, channel: handle.channel, handle }).catch(() => undefined);
    };
    const isConnected = await new Promise<boolean>((resolve) => {
      client.handshake((reply) => resolve(reply.successful === true));
    });
    if (!isConnected) {
      // Without this, the client would keep trying to connect, although no feed uses it.
      client.disconnect();
      throw new Error('Cometd handshake failed');
    }
    return client;
  }

  static async subscribe(
    request: LiveRequest,
    channel: string,
    onMessage: OnLiveMessage,
  ): Promise<LiveSubscription> {
    try {
      const client = await LiveBroker.getCometdInstance();
      lastId += 1;
      const id = `feed ${lastId}`;
      const subscription = client.batch(() => {
        const made = { id, channel, handle: client.subscribe(channel, onMessage) };
        client.publish(REQUESTS, request, LiveBroker.renewWhenLost(made));
        return made;
      });
      LiveBroker.connections.set(id, client);
      LiveBroker.requests.set(id, request);
      return subscription;
    } catch {
      throw new Error(`Failed to subscribe to: ${channel}`);
    }
  }

  private static renewWhenLost(subscription: LiveSubscription): CometCallback {
    return whenLost(() => {
      if (LiveBroker.requests.has(subscription.id)) LiveBroker.resubscribe(subscription).catch(() => {});
    });
  }

  /** Requests the feed again, on its existing connection. */
  static async resubscribe(subscription: LiveSubscription): Promise<true> {
    const { id, channel } = subscription;
    try {
      const request = LiveBroker.requests.get(id);
      if (!request) throw new Error('Nobody holds this subscription');
      const client = await LiveBroker.getCometdInstance(id);
      client.batch(() => {
        subscription.handle = client.resubscribe(subscription.handle);
        client.publish(REQUESTS, request, LiveBroker.renewWhenLost(subscription));
      });
      return true;
    } catch {
      throw new Error(`Failed to resubscribe to: ${channel}`);
    }
  }

  static async unsubscribe({ id, channel, handle }: LiveSubscription): Promise<true> {
    if (!LiveBroker.url) throw new Error(`Failed to unsubscribe from: ${channel}`);
    const client = LiveBroker.connections.get(id);
    // A disconnected client has no subscription to end, and would never call back.
    if (client && !client.isDisconnected()) {
      const isClosed = await new Promise<boolean>((resolve) => {
        client.batch(() => {
          client.unsubscribe(handle);
          client.disconnect((reply) => resolve(reply.successful === true));
        });
      });
      if (!isClosed) throw new Error('Failed to disconnect after unsubscribing');
    }
    LiveBroker.connections.delete(id);
    LiveBroker.requests.delete(id);
    return true;
  }
}

export const Subscriptions = {
  buildChannel,

  deviceSubscribe: (props: DeviceFeed, onMessage: OnLiveMessage): Promise<LiveSubscription> =>
    LiveBroker.subscribe(
      { ...props, node_id: props.deviceId },
      buildChannel('node', props.deviceId, props.type),
      onMessage,
    ),

  networkSubscribe: (
    { networkId, type, clientMac }: NetworkFeed,
    onMessage: OnLiveMessage,
  ): Promise<LiveSubscription> => {
    const channel = clientMac
      ? buildChannel('node_group', networkId, 'client', clientMac, type)
      : buildChannel('node_group', networkId, type);
    return LiveBroker.subscribe({ ng_id: networkId, client: clientMac, type }, channel, onMessage);
  },
};

export const { deviceSubscribe, networkSubscribe } = Subscriptions;

export const parseDeviceId = (channel: string): string => {
  const id = /\/node\/(\d+)\//.exec(channel)?.[1];
  if (!id) throw new Error('Unable to parse deviceId');
  return id;
};
