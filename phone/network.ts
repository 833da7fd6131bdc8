// Connects the phone to the local cloud, whatever host its requests and sockets are for, and keeps its cookies.
import { request } from 'node:http';
import WebSocket from 'ws';
import type { AskCookies, Call, CallEnd, PhoneSocket, SocketEvents } from './played/bridge';

interface Cookie {
  name: string;
  value: string;
  domain: string;
  path: string;
  /** The cookie doesn't go to subdomains. */
  isForHostOnly: boolean;
  /**
   * A date as text. Without it, the cookie stays until it is replaced or cleared.
   */
  expires?: string;
}

export interface CookieJar {
  /** Stores the cookie from a `Set-Cookie` line. */
  take: (line: string, url: URL) => void;
  /**
   * The value for a `Cookie` header, such as `a=1; b=2`, or an empty text if no cookie fits.
   */
  lineFor: (url: URL) => string;
  ask: AskCookies;
}

/** One jar for all requests, as a phone keeps it. */
export const makeCookieJar = (): CookieJar => {
  let cookies: Cookie[] = [];

  // Replaces the cookie that has the same name, domain and path. One that is already over is only
  // removed, which is how a server deletes a cookie.
  const put = (cookie: Cookie) => {
    const isSame = ({ name, domain, path }: Cookie) =>
      name === cookie.name && domain === cookie.domain && path === cookie.path;
    cookies = cookies.filter((old) => !isSame(old));
    if (!cookie.expires || new Date(cookie.expires) > new Date()) cookies.push(cookie);
  };
  const fitting = ({ hostname, pathname }: URL) =>
    cookies.filter(
      ({ domain, isForHostOnly, path }) =>
        (isForHostOnly ? hostname === domain : `.${hostname}`.endsWith(`.${domain}`)) &&
        pathname.startsWith(path),
    );

  // What the app can ask of the jar, by name. Results are keyed by cookie name, so of two cookies
  // with the same name the one stored last is returned.
  const answers: Record<string, (url: string, detail: unknown) => unknown> = {
    get: (url) => Object.fromEntries(fitting(new URL(url)).map((cookie) => [cookie.name, cookie])),
    getAll: () => Object.fromEntries(cookies.map((cookie) => [cookie.name, cookie])),
    set: (url, detail) => {
      const {
        name,
        value,
        domain,
        path = '/',
        expires,
      } = detail as Partial<Cookie> & Pick<Cookie, 'name' | 'value'>;
      // The URL is only parsed when the app names no domain. The cookie then belongs to that host
      // alone.
      const host = (domain ?? new URL(url).hostname).replace(/^\./, '');
      put({ name, value, domain: host, path, expires, isForHostOnly: !domain });
      return true;
    },
    clearAll: () => {
      cookies = [];
      return true;
    },
    clearByName: (_, name) => {
      cookies = cookies.filter((cookie) => cookie.name !== name);
      return true;
    },
  };

  return {
    take: (line, { hostname }) => {
      // Splits at the first `=` only, so `sid=a=b` keeps the value `a=b`. A flag such as `Secure`
      // gets an empty text.
      const [[name, value], ...rest] = line.split(/;\s*/).map((part) => {
        const at = part.indexOf('=');
        return at < 0 ? [part, ''] : [part.slice(0, at), part.slice(at + 1)];
      });
      const more = Object.fromEntries(rest.map(([key, text]) => [key.toLowerCase(), text]));
      const age = more['max-age'];
      // `Max-Age` wins over `Expires`: 60 means a minute from now, and 0 means now, which `put`
      // treats as over.
      put({
        ...{ name, value, path: more.path || '/', isForHostOnly: !more.domain },
        domain: more.domain?.replace(/^\./, '') || hostname,
        expires: age === undefined ? more.expires : new Date(Date.now() + 1000 * Number(age)).toISOString(),
      });
    },
    lineFor: (url) =>
      fitting(url)
        .map(({ name, value }) => `${name}=${value}`)
        .join('; '),
    ask: (what, url = '', detail) => JSON.stringify(answers[what](url, detail)),
  };
};

/**
 * Node gives header names in lower case: `content-type` becomes `Content-Type`.
 */
const nameOf = (header: string) => header.replace(/(^|-)\w/g, (start) => start.toUpperCase());
/**
 * After ten redirects, the next one is handed to the app as an ordinary answer.
 */
const MAX_REDIRECTS = 10;

/** Sends a request from the phone. Returns a function that aborts the request. */
export const send = (port: number, cookies: CookieJar, call: Call, end: CallEnd): (() => void) => {
  let isStopped = false;
  // Replaced on each hop, so that aborting reaches the request that is under way.
  let stop = () => {};

  // Sends one request and calls itself for a redirect. The connection goes to the local port, and
  // the `host` header tells the cloud which host was meant. Cookies are looked up anew for each
  // URL.
  const follow = (url: URL, method: string, body: Uint8Array | undefined, hops: number) => {
    const cookie = cookies.lineFor(url);
    // Later entries win, so the names are put in lower case first: a cookie from the jar then
    // replaces a `Cookie` header of the app instead of standing beside it.
    const headers = {
      ...Object.fromEntries(call.headers.map(([name, value]) => [name.toLowerCase(), value])),
      ...(cookie && { cookie }),
      ...(body && { 'content-length': body.length }),
      host: url.host,
    };
    // Destroying a request can raise an error too. The app isn't told of it after it has aborted.
    const fail = ({ message }: Error) => {
      if (!isStopped) end.fail(message);
    };
    const path = url.pathname + url.search;
    const sent = request({ host: '127.0.0.1', port, method, path, headers }, (answer) => {
      const { statusCode: status = 0, headers: answered } = answer;
      // Taken before a redirect is followed, so that the next hop already sends them.
      for (const line of answered['set-cookie'] ?? []) cookies.take(line, url);
      const parts: Buffer[] = [];
      answer.on('data', (part) => parts.push(part));
      answer.on('error', fail);
      answer.on('end', () => {
        if (isStopped) return;
        if ([301, 302, 303, 307].includes(status) && answered.location && hops < MAX_REDIRECTS) {
          const next = new URL(answered.location, url);
          // A 307 repeats the method and the body. After the others, a POST goes on as a GET
          // without a body.
          if (status === 307) follow(next, method, body, hops + 1);
          else follow(next, 'GET', undefined, hops + 1);
          return;
        }
        const named = Object.entries(answered).map(([name, value]) => [
          nameOf(name),
          [value].flat().join(', '),
        ]);
        // `url` is that of the last hop, so the app learns where the redirects led.
        end.answer(status, JSON.stringify(Object.fromEntries(named)), url.href, Buffer.concat(parts));
      });
    });
    sent.on('error', fail);
    sent.end(body);
    stop = () => sent.destroy();
  };

  follow(new URL(call.url), call.method, call.body, 0);
  return () => {
    // Set before stopping, so that the error this causes is kept from the app.
    isStopped = true;
    stop();
  };
};

/** Opens a WebSocket of the phone. */
export const openSocket = (
  port: number,
  address: string,
  protocols: string[],
  events: SocketEvents,
): PhoneSocket & { stop: () => void } => {
  // Only the host is kept from the address, as a header. The connection itself is a plain one to
  // the local port, even for `wss:`.
  const { host, pathname, search } = new URL(address);
  const socket = new WebSocket(`ws://127.0.0.1:${port}${pathname}${search}`, protocols, {
    headers: { host },
  });
  socket.on('open', () => events.open(socket.protocol));
  // This version of `ws` passes a text as a string, and bytes as a `Buffer`.
  socket.on('message', (content) => events.message(content as string | Buffer));
  socket.on('error', ({ message }) => events.fail(message));
  socket.on('close', events.close);
  return {
    send: (content) => {
      // `ws` throws if something is sent while it still connects. Here that is dropped, as is
      // anything sent after closing.
      if (socket.readyState === WebSocket.OPEN) socket.send(content);
    },
    close: (code, reason) => socket.close(code, reason),
    // Cuts the connection at once, without the closing handshake that `close` begins.
    stop: () => socket.terminate(),
  };
};
