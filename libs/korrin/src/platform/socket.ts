export interface SocketEvents {
  onOpen: () => void;
  /** The size in bytes; the length for a text, which comes along. Other content is dropped at once. */
  onMessage: (size: number, text?: string) => void;
  onError: () => void;
  /** Also follows an error. */
  onClose: () => void;
}

export interface Socket {
  send: (bytes: Uint8Array<ArrayBuffer>) => void;
  /** How many bytes wait to leave; nothing where the system doesn't tell. */
  waiting: () => number | undefined;
  close: () => void;
}

const drop = (content: object): void => {
  // A phone keeps the bytes until it's told otherwise.
  if ('close' in content && typeof content.close === 'function') content.close();
};

/** Opens a WebSocket that speaks the given sub-protocol. */
export const openSocket = (url: string, protocol: string, events: SocketEvents): Socket => {
  const socket = new WebSocket(url, protocol);
  socket.binaryType = 'blob';
  socket.onopen = events.onOpen;
  socket.onmessage = ({ data }: MessageEvent<string | Blob>) => {
    if (typeof data === 'string') return events.onMessage(data.length, data);
    const { size } = data;
    drop(data);
    events.onMessage(size);
  };
  socket.onerror = events.onError;
  socket.onclose = events.onClose;
  return {
    send: (bytes) => socket.send(bytes),
    waiting: () => socket.bufferedAmount,
    close: () => socket.close(),
  };
};
