/*
 * Runs a local HTTP server that stands for the whole cloud and returns handles to the state behind
 * it. Each request goes through `serve`, which tries control calls first, then the web app,
 * preflights, faults and live updates, and leaves the rest to `answer`. There the shard, the
 * session and, for writes, the token are checked before the endpoint's handler runs. The session
 * store is shared by the routes and these checks, so a session that a handler begins counts from
 * the next request on.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { answerControl } from './control';
import { createFaults, type Fault } from './faults';
import { type Target, targetOf } from './hosts';
import { createLiveUpdates, type LiveUpdates } from './live/updates';
import { createMeasurement } from './measurement';
import { readFields, readPayload } from './payload';
import {
  Call,
  type CallParts,
  createRouter,
  type Endpoint,
  type Host,
  html,
  json,
  Refusal,
  Reply,
  redirect,
  refuse,
} from './router';
import { createRoutes } from './routes';
import { createSessions, parseCookies, type Session } from './sessions';
import { createWeb, passTo } from './web';
import { createWorld, type World } from './world';

export interface CloudOptions {
  /** 0 or absent: any free port. */
  port?: number;
  /** Lets other machines in the same local network connect, such as a phone. */
  isOpen?: boolean;
  /** The folder of the built web app, served beside the cloud, or the address of a bundler that builds it at need. */
  webRoot?: string;
  /** Called with a text for each message that the cloud "sends" and for each request that fails. */
  say?: (text: string) => void;
}

/**
 * These are the objects that the server itself works with, so a change to `world` or `faults`
 * affects later requests without a restart.
 */
export interface Cloud {
  url: string;
  stop: () => Promise<void>;
  faults: ReturnType<typeof createFaults>;
  world: World;
  live: LiveUpdates;
  /** Every session ends, as after the console's idle time-out. */
  endSessions: () => void;
}

const isFromHere = ({ socket }: IncomingMessage): boolean =>
  /^(::1|(::ffff:)?127\.)/.test(socket.remoteAddress ?? '');

/** Services beside the console. A page may call them from another host than its own. */
const OUTSIDE: Host[] = ['portal', 'security', 'marketing', 'documentation', 'community', 'measurement'];

/** The app adds the type of its message, such as "connect", to the path. */
const LIVE_PATH = /^\/cometd(\/(handshake|connect|disconnect)?)?$/;

const LOGIN_PAGE = '/main/login/zadudozaz_login';
const WRITES = ['POST', 'PUT', 'DELETE'];

/** Returns the response that a fault asks for, or `undefined` if it asks for none. */
const suffer = async (fault: Fault, request: IncomingMessage): Promise<Reply | undefined> => {
  // `undefined` lets the request go on to its normal handling.
  switch (fault.kind) {
    case 'slow':
      await wait(fault.delay ?? 2000);
      return undefined;
    case 'refuse':
      return json({ errors: fault.errors ?? ['Something went wrong'] }, {}, fault.status ?? 500);
    case 'tooMany': {
      const headers: Record<string, string> = {};
      // A given 0 still sends the header; only an absent value leaves it out.
      if (fault.retryAfter !== undefined) headers['Retry-After'] = String(fault.retryAfter);
      return json({ errors: fault.errors ?? ['Too many requests'] }, headers, 429);
    }
    case 'updateRequired':
      return json({ errors: fault.errors ?? ['Update Tavrin Lumo App'] }, {}, 426);
    case 'lostSession':
      return redirect(LOGIN_PAGE);
    case 'idleTimeout':
      return json({ errors: ['idle_timeout_session_expired'] }, {}, 401);
    case 'error200':
      return json({ error: fault.errors?.[0] ?? 'Something went wrong' });
    case 'unsuccessful':
      return json({ success: false });
    case 'brokenJson':
      return new Reply(200, '{"half": ', { 'Content-Type': 'application/json' });
    case 'page':
      return html('<title>Free Wi-Fi</title><p>Welcome to the hotel. Accept our terms to go on.');
    // The request has to run first, so that a write takes effect. `serve` drops or empties the
    // answer afterwards.
    case 'lostAnswer':
    case 'emptied':
      return undefined;
    case 'cut':
      // `serve` finds the socket destroyed and stops before the endpoint runs, so a cut write
      // changes nothing, unlike one under `lostAnswer`.
      request.socket.destroy();
      return undefined;
  }
};

/**
 * Lets a handler return a finished `Reply`, plain data or nothing. `undefined` becomes an empty
 * 204, while `null` goes to `json` like other data.
 */
const toReply = (result: unknown): Reply => {
  if (result instanceof Reply) return result;
  return result === undefined ? new Reply(204, '') : json(result);
};

/**
 * Resolves once the port is bound and rejects if that fails, for example because the port is
 * taken.
 */
export const startCloud = async ({
  port = 0,
  isOpen = false,
  webRoot,
  say = () => {},
}: CloudOptions = {}): Promise<Cloud> => {
  const world = createWorld();
  /** Read only once, because a shard stays when its last organisation is deleted. */
  const shards = new Set(world.organizations.map(({ shardId }) => shardId));
  const faults = createFaults();
  const sessions = createSessions();
  const live = createLiveUpdates(world);
  const route = createRouter(createRoutes(sessions));
  // Only text that starts with `http:` counts as a bundler's address; anything else is taken for a
  // folder.
  const serveWeb = (from: string) => (/^http:/.test(from) ? passTo(from) : createWeb(from));
  const web = webRoot ? serveWeb(webRoot) : undefined;

  // Throws to stop a write. The token is spent before the role is checked, so a read-only user who
  // is refused has used it up too.
  const checkWrite = (endpoint: Endpoint, path: string, token: string | undefined, session?: Session) => {
    // With `optional`, a write without a token passes, but a token that is sent must be valid. A
    // value other than these two skips the check and leaves the token unspent.
    const rule = endpoint.token ?? 'required';
    if ((rule === 'required' || (rule === 'optional' && token)) && !sessions.spendToken(token)) {
      // If the connection is cut before the response, a browser sends the request again by itself. The user then reads this text.
      throw refuse(403, token ? 'This was sent twice. See whether it was saved' : 'A token is missing');
    }
    // Read-only users may still change their own account.
    const ownAccount = endpoint.open || path.startsWith('/manage/');
    if (session?.user.readOnly && !endpoint.reads && !ownAccount) throw new Refusal(403, {});
  };

  // The payload is read after all checks, so a refused request never gets as far as having its
  // body parsed.
  const answer = async (request: IncomingMessage, url: URL, target: Target): Promise<Reply> => {
    const method = request.method ?? 'GET';
    const { host, shard, prefix, path } = target;
    if (shard !== undefined && !shards.has(shard)) {
      throw refuse(404, `There is no shard ${shard}`);
    }
    const session = sessions.find(parseCookies(request.headers.cookie));
    const { route: endpoint, params } = route(host, method, path);
    // Node gives some repeated headers as a list, which `String` joins with commas. The names
    // arrive in lower case, hence `x-csrf-token` below.
    const headers = Object.fromEntries(
      Object.entries(request.headers).map(([name, value]) => [name, String(value)]),
    );
    // A session that still waits for a code or an organisation counts as not signed in, so only
    // `open` endpoints can complete it.
    if (!endpoint.open && (!session || session.waitsFor)) {
      if (/^\/(api|testbed\/api)\//.test(path)) throw refuse(401, 'Login error, please try again!');
      return redirect(LOGIN_PAGE);
    }
    if (WRITES.includes(method)) checkWrite(endpoint, path, headers['x-csrf-token'], session);
    const parts: CallParts = {
      world,
      method,
      host,
      shard,
      prefix,
      origin: target.origin,
      path,
      query: readFields(url.searchParams),
      headers,
      payload: await readPayload(request),
      session,
      say,
      // Runs another endpoint within the same request, with the same session and headers but an
      // empty query. It relies on the outer request's checks, as the token is already spent, and
      // returns the handler's raw result.
      again: async (otherMethod, otherPath, payload) => {
        const other = route(host, otherMethod, otherPath);
        // `parts` can be used inside its own definition because this runs only when a handler
        // calls it, after the assignment.
        const inner = new Call({ ...parts, method: otherMethod, path: otherPath, query: {}, payload });
        inner.params = other.params;
        return other.route.handle(inner);
      },
    };
    const call = new Call(parts);
    call.params = params;
    return toReply(await endpoint.handle(call));
  };

  /** Lets pages of other hosts call the outside services, but never with a user's session. */
  const crossOrigin = (request: IncomingMessage, host: Host): Record<string, string> => {
    const { origin } = request.headers;
    // Scheme, name and port must all match to count as the same host, so a page on another port is
    // foreign.
    if (!origin || origin === `http://${request.headers.host}` || !OUTSIDE.includes(host)) return {};
    return {
      'Access-Control-Allow-Origin': origin,
      'Access-Control-Allow-Methods': 'GET, POST, PUT, DELETE',
      'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '',
      Vary: 'Origin',
    };
  };

  // Each branch that responds must return, since a second `writeHead` would throw. Errors before
  // the `try` reach the `catch` at `createServer`, which drops the connection.
  const serve = async (request: IncomingMessage, response: ServerResponse) => {
    const url = new URL(request.url ?? '/', `http://${request.headers.host ?? 'localhost'}`);
    const path = url.pathname;
    if (path.startsWith('/control/') && isFromHere(request)) {
      const reply = await answerControl(request, path, { world, faults, live, endSessions: sessions.endAll });
      response.writeHead(reply.status, reply.headers).end(reply.body);
      return;
    }
    const target = targetOf(url);
    if (!target) {
      if (web) return web(request, response, path);
      const reply = html('<title>Lumo cloud</title><p>The cloud runs. The web app is not built.');
      response.writeHead(path === '/' ? 200 : 404, reply.headers).end(reply.body);
      return;
    }
    const more = crossOrigin(request, target.host);
    // Browsers ask this before many cross-origin calls. It is answered before `faults.take`, so
    // the fault meets the real request and not the question.
    if (request.method === 'OPTIONS') {
      response.writeHead(204, more).end();
      return;
    }
    let reply: Reply;
    try {
      const fault = faults.take(request.method ?? 'GET', target.path);
      const suffered = fault && (await suffer(fault, request));
      // Either `cut` closed the socket or the client left during a `slow` wait.
      if (request.socket.destroyed) return;
      if (!suffered && LIVE_PATH.test(target.path) && target.shard !== undefined) {
        if (!sessions.find(parseCookies(request.headers.cookie))) throw refuse(401, 'Sign in first');
        // The response is handed over here, so nothing below may write to it.
        live.handle(target.shard, request, response);
        return;
      }
      reply = suffered ?? (await answer(request, url, target));
      if (fault?.kind === 'lostAnswer') {
        request.socket.destroy();
        return;
      }
      // An endpoint that throws jumps past this and the `lostAnswer` step, so its error still
      // reaches the client.
      if (fault?.kind === 'emptied') reply = new Reply(200, '', reply.headers);
    } catch (error) {
      if (error instanceof Refusal) {
        reply = json(error.body, error.headers, error.status);
      } else {
        say(`${request.method} ${path} failed: ${error instanceof Error ? error.stack : error}`);
        reply = json({ errors: ['Internal error'] }, {}, 500);
      }
    }
    if (reply.status >= 400) say(`${request.method} ${path} ${reply.status} ${reply.body}`);
    const cookie = reply.headers['Set-Cookie'];
    // `more` is spread last below, so this replaces the handler's cookie: `a=1; Path=/` becomes
    // `a=1; Path=/; Domain=…`, which the browser also sends to subdomains.
    if (cookie && target.domain) more['Set-Cookie'] = `${cookie}; Domain=${target.domain}`;
    response
      .writeHead(reply.status, { 'Cache-Control': 'no-store', ...reply.headers, ...more })
      .end(reply.body);
  };

  const server = createServer((request, response) => {
    serve(request, response).catch((error: unknown) => {
      say(`${request.method} ${request.url} broke off: ${error}`);
      response.destroy();
    });
  });
  // Upgrade requests come to this listener and not to `serve`, so neither faults nor the checks in
  // `answer` apply to them.
  server.on('upgrade', createMeasurement());
  server.keepAliveTimeout = 65_000;
  await new Promise<void>((resolve, reject) => {
    // A failed `listen` is reported by this event and not thrown; without a listener the error
    // would end the process.
    server.once('error', reject);
    // Other machines may connect only if `isOpen` is set, because everybody knows the passwords of this cloud.
    server.listen(port, isOpen ? undefined : 'localhost', resolve);
  });
  const address = server.address() as AddressInfo;

  return {
    url: `http://localhost:${address.port}`,
    world,
    faults,
    live,
    endSessions: sessions.endAll,
    // Connections are cut before `close` is awaited, because `close` waits for open ones and a
    // long request would hold it up.
    stop: async () => {
      live.stop();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
};
