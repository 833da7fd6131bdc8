import type { CometClient, CometHandle } from '@korrin/platform/cometd';
import type { AppDispatch } from '@korrin/store/hooks';
import type { StoreAction } from '@korrin/store/reducerHelpers';
import { vi } from 'vitest';
import { type Build, loadBuild } from './loadBuild';

export interface SentCall {
  /** Method and path, without the host or a prefix such as "/shard/1". */
  call: string;
  url: string;
  body: unknown;
  headers: Headers;
}

/** The cloud's responses by method and path: a body, or a whole `Response`. Other requests get a 404, except for CSRF tokens. */
export type Answers = Record<string, unknown>;

const HOSTS = /^(https?:\/\/[^/]+|\/(main|lumo-api|account|shard\/\d+))/;

const parse = (body: unknown): unknown => {
  if (typeof body !== 'string') return body;
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
};

/** Stands in for the client of the live updates, without a connection. */
const createIdleComet = () => {
  let status: ReturnType<CometClient['getStatus']> = 'disconnected';
  let lastId = 0;
  const handle = (channel: string, listener: boolean): CometHandle => {
    lastId += 1;
    return { id: lastId, channel, listener };
  };
  const listeners = new Map<number, { channel: string; callback: (message: { channel: string }) => void }>();
  return {
    configure: vi.fn(),
    handshake: vi.fn(() => {
      status = 'connected';
    }),
    getStatus: () => status,
    isDisconnected: () => status !== 'connected',
    batch: <T>(work: () => T): T => work(),
    subscribe: vi.fn((channel: string) => handle(channel, false)),
    resubscribe: vi.fn(({ channel }: CometHandle) => handle(channel, false)),
    unsubscribe: vi.fn(),
    publish: vi.fn(),
    addListener: (channel, callback) => {
      const added = handle(channel, true);
      listeners.set(added.id, { channel, callback });
      return added;
    },
    removeListener: ({ id }) => {
      listeners.delete(id);
    },
    disconnect: () => {
      if (status === 'connected') status = 'disconnecting';
    },
    unregisterTransport: () => {},
    websocketEnabled: false,
    /** Sends a message as the server would. "/meta/disconnect" also ends a connection that a listener starts meanwhile. */
    hear: (channel: string, message: object = {}) => {
      const end = () => {
        if (channel === '/meta/disconnect') status = 'disconnected';
      };
      end();
      for (const heard of [...listeners.values()]) {
        if (heard.channel === channel) heard.callback({ channel, ...message });
      }
      end();
    },
  } satisfies CometClient & { hear: unknown };
};

/**
 * Creates a store of the given build, whose requests get the responses in `answers`. `load` imports more modules of that build.
 */
export const openActionStore = async <Modules>(
  build: Build,
  answers: Answers,
  load: () => Promise<Modules>,
) => {
  const sent: SentCall[] = [];
  vi.stubGlobal('fetch', async (url: string, { method = 'GET', body, headers }: RequestInit = {}) => {
    const path = url.replace(HOSTS, '');
    const call = `${method} ${path.split('?')[0]}`;
    sent.push({ call, url, body: parse(body), headers: new Headers(headers) });
    if (call === 'POST /mobile/token') return Response.json({ csrf_token: 'token' });
    const answer = answers[call];
    if (answer instanceof Response) return answer.clone();
    return call in answers
      ? Response.json(answer)
      : Response.json({ errors: ['No such path'] }, { status: 404 });
  });

  const { modules, redux, thunks, rootReducer, apiMiddleware } = await loadBuild(build, async () => ({
    modules: await load(),
    redux: await import('redux'),
    thunks: await import('redux-thunk'),
    ...(await import('@korrin/store/rootReducer')),
    ...(await import('@korrin/store/callApi')),
  }));

  const actions: StoreAction[] = [];
  const record = () => (next: (action: unknown) => unknown) => (action: unknown) => {
    if (typeof action === 'object' && action !== null && 'type' in action)
      actions.push(action as StoreAction);
    return next(action);
  };
  const comet = createIdleComet();
  const store = redux.legacy_createStore(
    rootReducer,
    redux.applyMiddleware(thunks.withExtraArgument(comet), apiMiddleware, record),
  );
  const dispatch: AppDispatch = store.dispatch;
  return {
    ...modules,
    dispatch,
    getState: store.getState,
    actions,
    types: () => actions.map(({ type }) => type),
    sent,
    calls: () => sent.map(({ call }) => call),
    comet,
  };
};
