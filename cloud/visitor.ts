/*
 * Acts as a client of the cloud over real HTTP, with cookies that last as long as the visitor. All
 * requests pass through `send`, which adds the held cookies and stores new ones. `call` builds the
 * address and reads the body, and `write` spends one extra request on a token.
 */
import { PASSWORD } from './world/people';

interface Answer {
  status: number;
  body: unknown;
  headers: Headers;
  /** Where the call ended after redirects. */
  url: string;
}

/** Calls the cloud like the app does: keeps cookies, and fetches a token before each write. */
export const createVisitor = (cloudUrl: string, base = '/shard/1') => {
  const cookies = new Map<string, string>();

  const send = async (url: string, init: RequestInit): Promise<Response> => {
    const headers = new Headers(init.headers);
    headers.set('Cookie', [...cookies].map(([name, value]) => `${name}=${value}`).join('; '));
    const response = await fetch(url, { ...init, headers });
    for (const cookie of response.headers.getSetCookie()) {
      // Only the name and value are kept; attributes such as `Path` play no part here.
      const [pair] = cookie.split(';');
      cookies.set(pair.slice(0, pair.indexOf('=')), pair.slice(pair.indexOf('=') + 1));
    }
    return response;
  };

  const call = async (method: string, path: string, init: RequestInit = {}): Promise<Answer> => {
    // `/@/main/x` goes to `/main/x`, while `/main/x` goes to `/shard/1/main/x` with the default
    // `base`.
    const response = await send(`${cloudUrl}${path.startsWith('/@') ? path.slice(2) : `${base}${path}`}`, {
      ...init,
      method,
    });
    const text = await response.text();
    // `JSON.parse` throws on an empty text, so an empty body stays a text.
    const isJson = response.headers.get('content-type')?.includes('json') && text !== '';
    return {
      status: response.status,
      body: isJson ? JSON.parse(text) : text,
      headers: response.headers,
      url: response.url,
    };
  };

  const token = async (): Promise<string> => {
    const { csrf_token } = await (await send(`${cloudUrl}/main/mobile/token`, { method: 'POST' })).json();
    return String(csrf_token);
  };

  const write = async (method: 'POST' | 'PUT' | 'DELETE', path: string, body?: unknown): Promise<Answer> =>
    call(method, path, {
      headers: { 'X-CSRF-Token': await token(), 'Content-Type': 'application/json' },
      body: body === undefined ? undefined : JSON.stringify(body),
    });

  return {
    fetch: send,
    call,
    token,
    write,
    get: (path: string) => call('GET', path),
    // `more` is spread last, so it can replace the standard fields as well as add to them.
    signIn: (email: string, password = PASSWORD, more: object = {}) =>
      write('POST', '/login/login', { email, password, remember_user: 0, ...more }),
  };
};
