import { Buffer, bridge, emit, idle, isAndroid, note } from './bridge';

interface BlobName {
  blobId: string;
  type?: string;
}
interface FormPart {
  headers: Record<string, string> | [name: string, value: string][];
  string?: string;
  uri?: string;
}
/** What a request carries, in the one of these forms that the app chose. */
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
let lastId = 100_000;

const contentOf = ({ blobId }: BlobName) => contents.get(blobId) ?? Buffer.alloc(0);

const BORDER = 'part-of-a-form';
const formBody = (parts: FormPart[]) => {
  const written = parts.map(({ headers, string, uri }) => {
    if (uri) note('a file in a form');
    const pairs = Array.isArray(headers) ? headers : Object.entries(headers);
    const head = pairs.map(([name, value]) => `${name}: ${value}`).join('\r\n');
    return `--${BORDER}\r\n${head}\r\n\r\n${string ?? ''}\r\n`;
  });
  return Buffer.from(`${written.join('')}--${BORDER}--\r\n`);
};

const bodyOf = ({ string, base64, blob, formData }: Content): Buffer | undefined => {
  if (string !== undefined) return Buffer.from(string);
  if (base64 !== undefined) return Buffer.from(base64, 'base64');
  if (blob) return contentOf(blob);
  return formData && formBody(formData);
};

const start = (id: number, { method, url, headers, data, responseType, timeout }: Query) => {
  const sent = Object.entries(headers).filter(([name]) => !data?.formData || !/^content-type$/i.test(name));
  if (data?.formData) sent.push(['content-type', `multipart/form-data; boundary=${BORDER}`]);
  const end = (why: string | null) => {
    bridge.drop(timer);
    if (running.delete(id)) emit('didCompleteNetworkResponse', [id, why, why === 'timeout']);
  };
  const stop = bridge.request(
    { method, url, headers: sent, body: bodyOf(data ?? {}) },
    {
      fail: end,
      answer: (status, answered, finalUrl, content) => {
        if (!running.has(id)) return;
        emit('didReceiveNetworkResponse', [id, status, JSON.parse(answered), finalUrl]);
        if (responseType === 'blob') {
          lastId += 1;
          const blobId = `blob${lastId}`;
          contents.set(blobId, content);
          const type = JSON.parse(answered)['Content-Type'] ?? '';
          emit('didReceiveNetworkData', [id, { blobId, offset: 0, size: content.length, type }]);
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
  const timer =
    timeout > 0
      ? bridge.later(() => {
          stop();
          end('timeout');
        }, timeout)
      : undefined;
  running.set(id, stop);
};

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
  told(id);
  start(id, query);
};

export const networking = {
  sendRequest: isAndroid ? sendFromAndroid : sendFromIos,
  abortRequest,
  clearCookies,
  ...idle('addListener', 'removeListeners'),
};

export const cookieManager = {
  get: async (url: string) => JSON.parse(bridge.cookies('get', url)),
  getAll: async () => JSON.parse(bridge.cookies('getAll')),
  set: async (url: string, cookie: object) => JSON.parse(bridge.cookies('set', url, cookie)),
  clearAll: async () => JSON.parse(bridge.cookies('clearAll')),
  clearByName: async (url: string, name: string) => JSON.parse(bridge.cookies('clearByName', url, name)),
  flush: async () => undefined,
  removeSessionCookies: async () => true,
};

interface BlobPart {
  type: 'string' | 'blob';
  data: string | BlobName;
}

export const blobs = {
  getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
  ...idle('addNetworkingHandler', 'addWebSocketHandler', 'removeWebSocketHandler'),
  createFromParts: (parts: BlobPart[], id: string) => {
    const joined = parts.map(({ data }) => (typeof data === 'string' ? Buffer.from(data) : contentOf(data)));
    contents.set(id, Buffer.concat(joined));
  },
  release: (id: string) => void contents.delete(id),
};

export const blobReader = {
  readAsText: async (blob: BlobName) => contentOf(blob).toString(),
  readAsDataURL: async (blob: BlobName) =>
    `data:${blob.type || 'application/octet-stream'};base64,${contentOf(blob).toString('base64')}`,
};

export const sockets = {
  connect: (_url: string, _protocols: unknown, _options: unknown, id: number) => {
    note('WebSocket');
    bridge.later(() => emit('websocketFailed', { id, message: 'This phone has no sockets' }));
  },
  ...idle('addListener', 'removeListeners'),
};
