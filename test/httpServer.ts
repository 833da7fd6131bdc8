import { createServer, type IncomingMessage } from 'node:http';
import { vi } from 'vitest';

export interface ReceivedCall {
  method: string;
  /** Path and query, as sent. */
  path: string;
  headers: IncomingMessage['headers'];
  body: string;
}

export interface Reply {
  status?: number;
  headers?: Record<string, string>;
  /** A string is sent as it is, anything else as JSON. */
  body?: unknown;
  /** Cuts the connection in the middle of the response. */
  cut?: boolean;
  never?: boolean;
}

const readBody = async (request: IncomingMessage): Promise<string> => {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(Buffer.from(chunk));
  return Buffer.concat(chunks).toString();
};

/** Starts a small server. `fetch` sends relative URLs to it, as a browser sends them to the page's own server. */
export const startHttpServer = async (answer: (call: ReceivedCall) => Reply) => {
  const calls: ReceivedCall[] = [];
  const server = createServer(async (request, response) => {
    const call = {
      method: request.method ?? '',
      path: request.url ?? '',
      headers: request.headers,
      body: await readBody(request),
    };
    calls.push(call);
    const { status = 200, headers = {}, body, cut, never } = answer(call);
    if (never) return;
    const isText = typeof body === 'string';
    response.writeHead(status, { 'Content-Type': 'application/json', ...headers });
    if (cut) {
      response.write('{"half":');
      setTimeout(() => request.socket.destroy(), 5);
      return;
    }
    response.end(body === undefined || isText ? body : JSON.stringify(body));
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const address = server.address();
  const origin = `http://127.0.0.1:${typeof address === 'object' ? address?.port : ''}`;

  const realFetch = globalThis.fetch;
  vi.stubGlobal('fetch', (url: string, init?: RequestInit) => realFetch(new URL(url, origin), init));

  return {
    origin,
    calls,
    close: async () => {
      vi.stubGlobal('fetch', realFetch);
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
};

/** Issues CSRF tokens, and checks whether a write came with a token that wasn't used before. */
export const singleUseTokens = () => {
  const unused = new Set<string>();
  let count = 0;
  return {
    issue: (): Reply => {
      count += 1;
      unused.add(`token-${count}`);
      return { body: { csrf_token: `token-${count}` } };
    },
    accepts: ({ headers }: ReceivedCall): boolean => unused.delete(String(headers['x-csrf-token'])),
  };
};
