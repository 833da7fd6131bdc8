export interface SocketEvents {
  onOpen: () => void;
  /** Called with the length and the text of a message or, if the message isn't a text, with its size in bytes. */
  onMessage: (size: number, text?: string) => void;
  onError: () => void;
  /** Also called after an error. */
  onClose: () => void;
}

export interface Socket {
  send: (bytes: Uint8Array<ArrayBuffer>) => void;
  /** How many bytes are still to be sent; `undefined` if the system doesn't report it. */
  waiting: () => number | undefined;
  close: () => void;
}

const drop = (content: object): void => {
  // A phone keeps a blob's bytes in memory until the blob is closed.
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
