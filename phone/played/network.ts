/*
 * Carries the app's HTTP requests, cookies and WebSockets over the bridge and keeps the bytes of
 * blobs. A request enters through `networking`, gets its body from `bodyOf` and comes back as
 * events with its id: response, data, completion. Blob answers and binary socket messages can land
 * in the same `contents` map that `blobs` and `blobReader` use, so bytes received one way can be
 * read, joined or sent another way. `running` and `openSockets` hold what is still under way;
 * removing an entry there keeps an end from being reported twice.
 */
import { Buffer, bridge, emit, idle, isAndroid, type PhoneSocket } from './bridge';
import { contentOfFile } from './files';

interface BlobName {
  blobId: string;
  type?: string;
}
interface FormPart {
  headers: Record<string, string> | [name: string, value: string][];
  string?: string;
  uri?: string;
}
/** The body of a request, in one of these fields. */
interface Content {
  string?: string;
  base64?: string;
  blob?: BlobName;
  formData?: FormPart[];
}
interface Query {
  method: string;
  url: string;
  headers: Record<string, string>;
  data: Content;
  responseType: string;
  timeout: number;
}

/** The phone's store of blobs. */
const contents = new Map<string, Buffer>();
const running = new Map<number, () => void>();
/**
 * Blob names and the request ids of iOS share this counter: if a request takes 100001, the next
 * kept blob is `blob100002`.
 */
let lastId = 100_000;

/**
 * An unknown or released blob reads as zero bytes, not as an error.
 */
const contentOf = ({ blobId }: BlobName) => contents.get(blobId) ?? Buffer.alloc(0);

const keep = (content: Buffer) => {
  lastId += 1;
  const blobId = `blob${lastId}`;
  contents.set(blobId, content);
  return { blobId, offset: 0, size: content.length };
};

const BORDER = 'part-of-a-form';
/**
 * A part with the header `a: b` and the string `x` becomes `--part-of-a-form`, `a: b`, an empty
 * line and `x`, each ended by CRLF. The border with two more dashes closes the form. If a part has
 * both a `uri` and a `string`, the file wins.
 */
const formBody = (parts: FormPart[]) => {
  const written = parts.flatMap(({ headers, string, uri }) => {
    const pairs = Array.isArray(headers) ? headers : Object.entries(headers);
    const head = pairs.map(([name, value]) => `${name}: ${value}`).join('\r\n');
    const content = uri === undefined ? Buffer.from(string ?? '') : contentOfFile(uri);
    return [Buffer.from(`--${BORDER}\r\n${head}\r\n\r\n`), content, Buffer.from('\r\n')];
  });
  return Buffer.concat([...written, Buffer.from(`--${BORDER}--\r\n`)]);
};

/**
 * The first field that is present wins. Text is compared with undefined, so an empty string still
 * counts as a body.
 */
const bodyOf = ({ string, base64, blob, formData }: Content): Buffer | undefined => {
  if (string !== undefined) return Buffer.from(string);
  if (base64 !== undefined) return Buffer.from(base64, 'base64');
  if (blob) return contentOf(blob);
  return formData && formBody(formData);
};

const start = (id: number, { method, url, headers, data, responseType, timeout }: Query) => {
  // For a form, the app's own content type is dropped in any letter case, because the receiver can
  // split the body only with the boundary that `formBody` writes.
  const sent = Object.entries(headers).filter(([name]) => !data?.formData || !/^content-type$/i.test(name));
  if (data?.formData) sent.push(['content-type', `multipart/form-data; boundary=${BORDER}`]);
  // Only the first call finds the id in `running`, so a request completes at most once. The
  // callbacks have to come after `start` has returned, since `timer` and the entry in `running`
  // are set further down.
  const end = (why: string | null) => {
    bridge.drop(timer);
    if (running.delete(id)) emit('didCompleteNetworkResponse', [id, why, why === 'timeout']);
  };
  const stop = bridge.request(
    { method, url, headers: sent, body: bodyOf(data ?? {}) },
    {
      fail: end,
      answer: (status, answered, finalUrl, content) => {
        // An answer that arrives after an abort or a timeout is ignored.
        if (!running.has(id)) return;
        emit('didReceiveNetworkResponse', [id, status, JSON.parse(answered), finalUrl]);
        if (responseType === 'blob') {
          const type = JSON.parse(answered)['Content-Type'] ?? '';
          emit('didReceiveNetworkData', [id, { ...keep(content), type }]);
        } else {
          emit('didReceiveNetworkData', [
            id,
            content.toString(responseType === 'base64' ? 'base64' : 'utf8'),
          ]);
        }
        end(null);
      },
    },
  );
  // A timeout of 0 means no limit.
  const timer =
    timeout > 0
      ? bridge.later(() => {
          stop();
          end('timeout');
        }, timeout)
      : undefined;
  running.set(id, stop);
};

/**
 * With the id gone, a later answer, failure or timeout emits nothing. An unknown id is ignored.
 */
const abortRequest = (id: number) => {
  running.get(id)?.();
  running.delete(id);
};

const clearCookies = (done: (answer: boolean) => void) => {
  bridge.cookies('clearAll');
  done(true);
};

const sendFromAndroid = (
  ...[method, url, id, headers, data, responseType, _, timeout]: [
    ...[method: string, url: string, id: number, headers: [string, string][], data: Content],
    ...[responseType: string, isIncremental: boolean, timeout: number],
  ]
) => start(id, { method, url, headers: Object.fromEntries(headers), data, responseType, timeout });

const sendFromIos = (query: Query, told: (id: number) => void) => {
  lastId += 1;
  const id = lastId;
  // The app has to know the id before the first event that carries it.
  told(id);
  start(id, query);
};

export const networking = {
  sendRequest: isAndroid ? sendFromAndroid : sendFromIos,
  abortRequest,
  clearCookies,
  ...idle('addListener', 'removeListeners'),
};

/**
 * The bridge answers in JSON text. As these functions are async, text that can't be parsed rejects
 * the promise instead of throwing at the caller.
 */
export const cookieManager = {
  get: async (url: string) => JSON.parse(bridge.cookies('get', url)),
  getAll: async () => JSON.parse(bridge.cookies('getAll')),
  set: async (url: string, cookie: object) => JSON.parse(bridge.cookies('set', url, cookie)),
  clearAll: async () => JSON.parse(bridge.cookies('clearAll')),
  clearByName: async (url: string, name: string) => JSON.parse(bridge.cookies('clearByName', url, name)),
  flush: async () => undefined,
  removeSessionCookies: async () => true,
};

/** The sockets from which the app wants bytes as blobs. */
const blobSockets = new Set<number>();

interface BlobPart {
  type: 'string' | 'blob';
  data: string | BlobName;
}

export const blobs = {
  getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
  ...idle('addNetworkingHandler'),
  addWebSocketHandler: (id: number) => void blobSockets.add(id),
  removeWebSocketHandler: (id: number) => void blobSockets.delete(id),
  createFromParts: (parts: BlobPart[], id: string) => {
    // The data itself decides how a part is read; its `type` isn't looked at. The bytes are
    // copied, so the parts can be released afterwards.
    const joined = parts.map(({ data }) => (typeof data === 'string' ? Buffer.from(data) : contentOf(data)));
    contents.set(id, Buffer.concat(joined));
  },
  release: (id: string) => void contents.delete(id),
};

export const blobReader = {
  readAsText: async (blob: BlobName) => contentOf(blob).toString(),
  // An empty type also falls back to the default: the bytes of `hi` without a type give
  // `data:application/octet-stream;base64,aGk=`.
  readAsDataURL: async (blob: BlobName) =>
    `data:${blob.type || 'application/octet-stream'};base64,${contentOf(blob).toString('base64')}`,
};

const openSockets = new Map<number, PhoneSocket>();

export const sockets = {
  connect: (url: string, protocols: readonly string[] | null, _options: unknown, id: number) => {
    // Whichever of close and failure comes first removes the socket, and the other is then not
    // reported.
    const end = (event: string, detail: object) => {
      if (openSockets.delete(id)) emit(event, { id, ...detail });
    };
    const socket = bridge.openSocket(url, [...(protocols ?? [])], {
      open: (protocol) => emit('websocketOpen', { id, protocol }),
      message: (content) => {
        if (typeof content === 'string') {
          emit('websocketMessage', { id, type: 'text', data: content });
        } else if (blobSockets.has(id)) {
          emit('websocketMessage', { id, type: 'blob', data: keep(content) });
        } else {
          emit('websocketMessage', { id, type: 'binary', data: content.toString('base64') });
        }
      },
      close: (code, reason) => end('websocketClosed', { code, reason }),
      fail: (message) => end('websocketFailed', { message }),
    });
    openSockets.set(id, socket);
  },
  send: (text: string, id: number) => openSockets.get(id)?.send(text),
  sendBinary: (content: string, id: number) => openSockets.get(id)?.send(Buffer.from(content, 'base64')),
  close: (code: number, reason: string, id: number) => openSockets.get(id)?.close(code, reason),
  ...idle('addListener', 'removeListeners'),
};
