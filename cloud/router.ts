/*
 * Finds the endpoint for a call and gives handlers the means to read the request and to answer it.
 * `createRouter` compiles its tables once; the function it returns then picks a route by host,
 * path and method and extracts the path's parameters. Handlers read everything else through
 * `Call`, which throws a `Refusal` when input or a session is missing or invalid. Of an endpoint's
 * rules only `hosts` is applied here; `open`, `token` and `reads` are just carried along with the
 * route.
 */
import type { ZodType } from 'zod';
import type { Session } from './sessions';
import type { World } from './world';

/** The services of the real cloud. `hosts.ts` finds the one that a URL belongs to. */
export type Host =
  | 'console'
  | 'api'
  | 'portal'
  | 'security'
  | 'marketing'
  | 'documentation'
  | 'community'
  | 'identity'
  | 'guests'
  | 'measurement';

export type Query = Record<string, string | string[]>;

/**
 * Thrown rather than returned, so that a helper deep inside a handler can end the call. The body
 * is free in form because services report errors differently; `refuse` builds the common one, a
 * list named `errors`.
 */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: unknown,
    readonly headers: Record<string, string> = {},
  ) {
    super(`Refused with ${status}`);
  }
}

export const refuse = (status: number, ...errors: string[]) => new Refusal(status, { errors });

export class Reply {
  constructor(
    readonly status: number,
    readonly body: string | Buffer,
    readonly headers: Record<string, string> = {},
  ) {}
}

/**
 * The caller's headers come last, so they can replace the content type.
 */
export const json = (body: unknown, headers: Record<string, string> = {}, status = 200) =>
  new Reply(status, JSON.stringify(body), { 'Content-Type': 'application/json; charset=utf-8', ...headers });

export const html = (body: string, headers: Record<string, string> = {}) =>
  new Reply(
    200,
    `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">${body}`,
    {
      'Content-Type': 'text/html; charset=utf-8',
      ...headers,
    },
  );

export const redirect = (location: string, headers: Record<string, string> = {}) =>
  new Reply(302, '', { Location: location, ...headers });

export interface CallParts {
  world: World;
  method: string;
  host: Host;
  /** Absent on hosts that serve the organisations of all shards. */
  shard: number | undefined;
  /** What comes before `path` in the URL, such as "/shard/2". */
  prefix: string;
  origin: string;
  path: string;
  query: Query;
  headers: Record<string, string>;
  payload: unknown;
  session: Session | undefined;
  say: (text: string) => void;
  /** Calls another endpoint as the same user, for each action of a batch. */
  again: (method: string, path: string, payload: unknown) => Promise<unknown>;
}

export class Call {
  /**
   * The constructor leaves this empty. The parameters that the router returns have to be assigned
   * before a handler reads them.
   */
  params: Record<string, string> = {};

  constructor(readonly parts: CallParts) {}

  get again() {
    return this.parts.again;
  }

  get world() {
    return this.parts.world;
  }

  get shard() {
    return this.parts.shard;
  }

  /**
   * Merely reading this demands a signed-in user, even by destructuring it in a handler's
   * parameters. An `open` endpoint that touches it still refuses callers without a session.
   */
  get session(): Session {
    if (!this.parts.session) throw refuse(401, 'Login error, please try again!');
    return this.parts.session;
  }

  /** Returns the validated body. If the body is invalid, the response lists an error for each field, like the real cloud's. */
  body<T>(schema: ZodType<T>): T {
    const result = schema.safeParse(this.parts.payload);
    if (result.success) return result.data;
    // An issue at the path input, 0, Email is reported as "input.0.Email: ...", and one without a
    // path under "The body".
    throw refuse(
      400,
      ...result.error.issues.map((issue) => `${issue.path.join('.') || 'The body'}: ${issue.message}`),
    );
  }

  /**
   * Takes the first value of a list, while `list` wraps a single value, so handlers needn't know
   * which form was sent.
   */
  text(name: string): string | undefined {
    const value = this.parts.query[name];
    return Array.isArray(value) ? value[0] : value;
  }

  list(name: string): string[] {
    const value = this.parts.query[name];
    if (value === undefined) return [];
    return Array.isArray(value) ? value : [value];
  }

  /**
   * Only an absent parameter gets the fallback. Text such as "abc" or "Infinity" is refused, not
   * replaced.
   */
  number(name: string, fallback: number): number {
    const text = this.text(name);
    if (text === undefined) return fallback;
    const value = Number(text);
    if (text === '' || !Number.isFinite(value)) throw refuse(400, `'${name}' must be a number`);
    return value;
  }

  /** How many seconds the request looks back, a day by default. */
  timespan(fallback = 86_400): number {
    const span = this.number('timespan', fallback);
    // The upper limit is 31 days of 86,400 seconds and is itself allowed. The fallback has to pass
    // this check too.
    if (span <= 0 || span > 2_678_400) throw refuse(400, "'timespan' must be between 1 and 2678400");
    return span;
  }
}

type Handler = (call: Call) => unknown;

interface Rules {
  /** Works without a session. */
  open?: boolean;
  /** "none" for writes that are sent without a token. */
  token?: 'required' | 'optional' | 'none';
  hosts?: Host[];
  /** A POST that read-only users may send, because it changes no settings. */
  reads?: boolean;
}

export interface Endpoint extends Rules {
  handle: Handler;
}

/** The handlers by method and path, such as "GET /some/{id}". */
export type Routes = Record<string, Handler | Endpoint>;

export const open = (handle: Handler, token: Rules['token'] = 'required'): Endpoint => ({
  handle,
  open: true,
  token,
});

/**
 * Replaces any `hosts` that a route already has. A bare function becomes an object first, since
 * the list needs a place.
 */
export const on = (hosts: Host[], routes: Routes): Routes =>
  Object.fromEntries(
    Object.entries(routes).map(([key, route]) => [
      key,
      typeof route === 'function' ? { handle: route, hosts } : { ...route, hosts },
    ]),
  );

interface CompiledRoute extends Endpoint {
  method: string;
  pattern: RegExp;
  names: string[];
  literals: number;
}

/**
 * Where a route without `hosts` is served.
 */
const CONSOLE_HOSTS: Host[] = ['console', 'api'];
const escapeRegExp = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/**
 * For "GET /n/{networkEid}/manage" the pattern is ^/n/([^/]+)/manage/?$, the names are
 * ["networkEid"] and `literals` is 3, because the blank segment before the first slash counts as
 * well. It does so in each key, so the order isn't affected.
 */
const compile = (key: string, route: Handler | Endpoint): CompiledRoute => {
  const [method, path] = key.split(' ');
  const names: string[] = [];
  const segments = path.replace(/\/$/, '').split('/');
  const pattern = segments
    .map((segment) => {
      // Only a segment that consists entirely of {name} is a parameter; anything else is matched
      // literally.
      const name = /^\{(\w+)\}$/.exec(segment)?.[1];
      if (!name) return escapeRegExp(segment);
      names.push(name);
      return '([^/]+)';
    })
    .join('/');
  const endpoint = typeof route === 'function' ? { handle: route } : route;
  return {
    ...endpoint,
    method,
    pattern: new RegExp(`^${pattern}/?$`),
    names,
    literals: segments.length - names.length,
  };
};

export const createRouter = (tables: Routes[]) => {
  // Routes with more literal segments come first, so "/users/me" would win over "/users/{id}".
  // Equal ones keep the order of the tables, because the sort is stable.
  const routes = tables
    .flatMap((table) => Object.entries(table).map(([key, route]) => compile(key, route)))
    .sort((a, b) => b.literals - a.literals);

  // On the "api" host, a path must also start with one of these prefixes, even if the route lists
  // that host.
  const serves = (route: CompiledRoute, host: Host, path: string) =>
    (route.hosts ?? CONSOLE_HOSTS).includes(host) &&
    (host !== 'api' || /^\/(api|testbed\/api|mobile)\//.test(path));

  return (host: Host, method: string, path: string) => {
    const matches = routes.filter((route) => serves(route, host, path) && route.pattern.test(path));
    if (matches.length === 0) throw refuse(404, `There is nothing at ${path}`);
    const route = matches.find((match) => match.method === method);
    // The path exists, but not for this method, so the answer is 405 with the methods that do fit,
    // and not 404.
    if (!route) {
      throw new Refusal(
        405,
        { errors: [`${method} isn't allowed here`] },
        { Allow: matches.map((match) => match.method).join(', ') },
      );
    }
    // Names and values pair up by position: `compile` adds one group per name, in order, and
    // escaped literals add none.
    const values = route.pattern.exec(path)?.slice(1) ?? [];
    return {
      route,
      params: Object.fromEntries(route.names.map((name, i) => [name, readSegment(values[i])])),
    };
  };
};

/**
 * Decoding happens after the match, so "%2F" yields a slash within a parameter without splitting
 * the path. A broken sequence such as "%zz" makes `decodeURIComponent` throw, which becomes a 400.
 */
const readSegment = (segment: string) => {
  try {
    return decodeURIComponent(segment);
  } catch {
    throw refuse(400, 'The path is not readable');
  }
};
