import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';
import WebSocket from 'ws';

/** The line speed that a speed test measures here, in megabits a second. */
export const LINE = { download: 24, upload: 16 };

const PROTOCOL = 'net.measurementlab.ndt.v7';
const PATH = /^\/measurement\/ndt\/v7\/(download|upload)(\?|$)/;

const DOWNLOAD_SECONDS = 4;
/** The app stops sending after this time. The data that still arrives is read without a delay. */
const UPLOAD_SECONDS = 10;
const PACE = 20;

const bytesIn = (megabits: number, seconds: number) => Math.round((megabits * 1e6 * seconds) / 8);

const download = async (socket: WebSocket) => {
  const start = performance.now();
  let sent = 0;
  for (let seconds = 0; seconds < DOWNLOAD_SECONDS && socket.readyState === WebSocket.OPEN; ) {
    await wait(PACE);
    seconds = (performance.now() - start) / 1000;
    const due = bytesIn(LINE.download, seconds);
    socket.send(Buffer.alloc(due - sent));
    sent = due;
  }
  socket.close();
};

const upload = async (socket: WebSocket) => {
  const start = performance.now();
  const elapsed = () => (performance.now() - start) / 1000;
  let received = 0;
  for await (const message of WebSocket.createWebSocketStream(socket)) {
    received += message.length;
    const due = (received * 8) / (LINE.upload * 1e6);
    if (elapsed() > UPLOAD_SECONDS) continue;
    await wait(Math.max(0, Math.min(due, UPLOAD_SECONDS) - elapsed()) * 1000);
    const TCPInfo = { BytesReceived: received, ElapsedTime: Math.round(elapsed() * 1e6) };
    if (elapsed() < UPLOAD_SECONDS) socket.send(JSON.stringify({ TCPInfo }));
  }
};

const phases = { download, upload };

/** Runs speed tests by the ndt7 protocol, over a simulated line of a known speed. */
export const createMeasurement = () => {
  const server = new WebSocket.Server({ noServer: true, perMessageDeflate: false });
  return (request: IncomingMessage, connection: Duplex, head: Buffer): void => {
    const phase = PATH.exec(request.url ?? '')?.[1];
    const isSpoken = request.headers['sec-websocket-protocol'] === PROTOCOL;
    if (!isSpoken || (phase !== 'download' && phase !== 'upload')) {
      connection.end('HTTP/1.1 400 Bad Request\r\n\r\n');
      return;
    }
    server.handleUpgrade(request, connection as never, head, (socket) => {
      phases[phase](socket).catch(() => {
        // The app has closed the connection.
        socket.terminate();
      });
    });
  };
};
