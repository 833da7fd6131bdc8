/*
 * Serves the web app in one of two ways: `passTo` forwards each request to a bundler, and
 * `createWeb` reads from a folder. The latter holds files in memory with their tags and packed
 * forms. `load` compares the file's time on each request, so a rebuilt file replaces the held one
 * without a restart.
 */
import { createHash } from 'node:crypto';
import { readFile, stat } from 'node:fs/promises';
import { request as ask, type IncomingMessage, type ServerResponse } from 'node:http';
import { extname, join, normalize, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.webp': 'image/webp',
  '.ttf': 'font/ttf',
  '.otf': 'font/otf',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
};
/**
 * PNG, WebP, WOFF2 and the like are compressed already, so packing them again would gain little.
 */
const PACKED = /^(text|application|image\/svg|font\/(ttf|otf))/;

const brotli = promisify(brotliCompress);
const zip = promisify(gzip);

interface Page {
  body: Buffer;
  tag: string;
  changed: number;
  packed: Map<string, Promise<Buffer>>;
}

const pack = (encoding: string, body: Buffer): Promise<Buffer> =>
  encoding === 'br'
    ? brotli(body, { params: { [constants.BROTLI_PARAM_QUALITY]: 5, [constants.BROTLI_PARAM_LGWIN]: 22 } })
    : zip(body);

/** Passes everything on to the bundler, which builds what has changed at each reload. */
export const passTo = (bundler: string) => (request: IncomingMessage, response: ServerResponse) => {
  const { method, headers, url = '/' } = request;
  // Path and query come from the request, host and port from `bundler`. The `Host` header stays
  // the caller's.
  const forwarded = ask(new URL(url, bundler), { method, headers }, (answer) => {
    response.writeHead(answer.statusCode ?? 502, answer.headers);
    answer.pipe(response);
  });
  forwarded.on('error', (error) => {
    // Once the headers are out, the status can't change. Cutting the connection shows the browser
    // that the body is incomplete.
    if (response.headersSent) response.destroy();
    else response.writeHead(502, { 'Content-Type': 'text/plain' }).end(`The bundler: ${error.message}`);
  });
  // This also ends `forwarded` when the body is through; without it the request would never be
  // complete.
  request.pipe(forwarded);
};

/** Serves the built web app: files as they are, the start page for every page address. */
export const createWeb = (root: string) => {
  const pages = new Map<string, Page>();

  const load = async (file: string): Promise<Page | undefined> => {
    const found = await stat(file).catch(() => undefined);
    if (!found?.isFile()) return undefined;
    const held = pages.get(file);
    if (held?.changed === found.mtimeMs) return held;
    const body = await readFile(file);
    // The quotes are part of an ETag in HTTP, and `If-None-Match` is compared with this exact
    // text.
    const tag = `"${createHash('sha1').update(body).digest('base64url')}"`;
    // `packed` starts empty, so packed forms of the old content disappear together with the old
    // page.
    const page = { body, tag, changed: found.mtimeMs, packed: new Map() };
    pages.set(file, page);
    return page;
  };

  return async (request: IncomingMessage, response: ServerResponse, path: string) => {
    if (request.method !== 'GET' && request.method !== 'HEAD') {
      response.writeHead(405, { Allow: 'GET, HEAD' }).end();
      return;
    }
    const file = normalize(join(root, path));
    // `normalize` has resolved any `..` by now. The separator matters: with the root `/app/web`,
    // the path `/app/web2/x` must not count as inside.
    const inside = file === normalize(root) || file.startsWith(normalize(root) + sep);
    // `/orders/12` has no extension and gets the start page, while a missing `/logo.png` gets a
    // 404.
    const isPage = extname(path) === '';
    const target = isPage || !inside ? join(root, 'index.html') : file;
    const page = inside ? await load(target) : undefined;
    if (!page) {
      response.writeHead(404, { 'Content-Type': 'text/plain; charset=utf-8' }).end('Not found');
      return;
    }
    const type = TYPES[extname(target)] ?? 'application/octet-stream';
    const headers: Record<string, string> = {
      'Content-Type': type,
      ETag: page.tag,
      Vary: 'Accept-Encoding',
      // Built scripts and pictures carry a hash in their names, so a changed one has a new address.
      'Cache-Control': /\/_expo\/static\/|[.-][0-9a-f]{32}\./.test(path)
        ? 'public, max-age=31536000, immutable'
        : 'no-cache',
    };
    if (request.headers['if-none-match'] === page.tag) {
      response.writeHead(304, headers).end();
      return;
    }
    const accepted = String(request.headers['accept-encoding'] ?? '');
    const encoding = ['br', 'gzip'].find((name) => accepted.includes(name));
    let body = page.body;
    if (encoding && PACKED.test(type) && body.length > 1000) {
      const packed = page.packed.get(encoding) ?? pack(encoding, page.body);
      // The promise is stored before it is awaited, so requests that arrive during packing share
      // the work.
      page.packed.set(encoding, packed);
      body = await packed;
      headers['Content-Encoding'] = encoding;
    }
    // Counted after packing, since it must match the bytes sent. HEAD reports the same length
    // without a body.
    headers['Content-Length'] = String(body.length);
    response.writeHead(200, headers).end(request.method === 'HEAD' ? undefined : body);
  };
};
