// Bytes per call of `String.fromCharCode`: a much longer list of arguments would overflow the stack.
const CHUNK = 0x8000;

export const toBase64 = (bytes: Uint8Array): string => {
  const pieces: string[] = [];
  for (let start = 0; start < bytes.length; start += CHUNK) {
    // Spreading the bytes takes four times as long, which matters when the app's state is saved.
    pieces.push(Reflect.apply(String.fromCharCode, undefined, bytes.subarray(start, start + CHUNK)));
  }
  return btoa(pieces.join(''));
};

export const fromBase64 = (text: string): Uint8Array<ArrayBuffer> => {
  const binary = atob(text);
  const bytes = new Uint8Array(binary.length);
  // `Uint8Array.from` takes twenty times as long, which matters when the app's saved state is read.
  for (let i = 0; i < binary.length; i += 1) bytes[i] = binary.charCodeAt(i);
  return bytes;
};

/** Returns the content of a PEM text. Its BEGIN and END markers may be on the same line as the content. */
export const pemBytes = (pem: string): Uint8Array<ArrayBuffer> =>
  fromBase64(pem.replace(/-----[^-]+-----|\s/g, ''));
