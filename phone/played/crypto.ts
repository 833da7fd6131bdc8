/*
 * Gives the app encryption, random values, digests and text conversion, all computed by Node's
 * `crypto` and `Buffer`. Bytes pass through `own` on their way out, except where the app's own
 * array is filled in place. Sealing and opening share one layout, nonce, content, tag, so `NONCE`
 * and `TAG` must fit both. The last statement puts the text helpers into the phone's global scope
 * when the module loads.
 */
import { Buffer, crypto, scope } from './bridge';

type Bytes = Uint8Array<ArrayBuffer>;

/** The app must get the `Uint8Array` of its own global scope, not a `Buffer` of Node. */
const own = (bytes: Uint8Array): Bytes => Uint8Array.from(bytes);
/**
 * Strings count as base64 unless an encoding is given, so plain text must be turned into bytes or
 * base64 before it is sealed.
 */
const bytesOf = (input: string | Uint8Array, encoding: BufferEncoding = 'base64'): Bytes =>
  own(typeof input === 'string' ? Buffer.from(input, encoding) : input);

const NONCE = 12;
const TAG = 16;

class EncryptionKey {
  constructor(readonly held: Bytes) {}
  static async generate(bits = 256) {
    // The size is in bits: 256 gives 32 bytes, the length that `aes-256-gcm` needs in `seal` and
    // `open`.
    return new EncryptionKey(own(crypto.randomBytes(bits / 8)));
  }
  static async import(input: string | Uint8Array, encoding?: BufferEncoding) {
    return new EncryptionKey(bytesOf(input, encoding));
  }
  async encoded(encoding: BufferEncoding = 'base64') {
    return Buffer.from(this.held).toString(encoding);
  }
  async bytes() {
    return this.held;
  }
  get size() {
    return this.held.length * 8;
  }
}

/** Contains a nonce of 12 bytes, the encrypted content, and 16 bytes that prove that nothing was changed. */
class SealedData {
  constructor(readonly held: Bytes) {}
  static fromCombined(input: string | Uint8Array) {
    return new SealedData(bytesOf(input));
  }
  async combined(encoding?: BufferEncoding) {
    return encoding ? Buffer.from(this.held).toString(encoding) : this.held;
  }
}

const seal = async (content: string | Uint8Array, { held }: EncryptionKey) => {
  const nonce = crypto.randomBytes(NONCE);
  const cipher = crypto.createCipheriv('aes-256-gcm', held, nonce);
  // The order matters: the tag exists only after `final`. Content of 10 bytes becomes 12 + 10 + 16
  // = 38 bytes.
  const parts = [nonce, cipher.update(bytesOf(content)), cipher.final(), cipher.getAuthTag()];
  return new SealedData(own(Buffer.concat(parts)));
};

const open = async (
  { held }: SealedData,
  key: EncryptionKey,
  { output }: { output?: 'bytes' | 'base64' } = {},
) => {
  const cipher = crypto.createDecipheriv('aes-256-gcm', key.held, held.subarray(0, NONCE));
  cipher.setAuthTag(held.subarray(-TAG));
  // Of 38 bytes, this decrypts those from 12 up to 22. `final` throws if the tag doesn't match, so
  // changed data or a wrong key rejects the promise and no content is returned.
  const content = Buffer.concat([cipher.update(held.subarray(NONCE, -TAG)), cipher.final()]);
  return output === 'base64' ? content.toString(output) : own(content);
};

export const encryption = { EncryptionKey, SealedData, encryptAsync: seal, decryptAsync: open };

export const randomness = {
  getRandomValues: (list: ArrayBufferView) => {
    const { buffer, byteOffset, byteLength } = list;
    // The view may cover just a part of its buffer, so the offset and length keep the bytes around
    // it unchanged.
    new Uint8Array(buffer, byteOffset, byteLength).set(crypto.randomBytes(byteLength));
    return list;
  },
  getRandomBytes: (size: number) => own(crypto.randomBytes(size)),
  randomUUID: () => crypto.randomUUID(),
  // Node gets the name without its hyphen: "SHA-256" becomes "SHA256".
  digestString: async (algorithm: string, text: string, { encoding }: { encoding: 'hex' | 'base64' }) =>
    crypto.createHash(algorithm.replace('-', '')).update(text).digest(encoding),
};

/** The phones' script engine has a `TextEncoder`, but no `TextDecoder`. */
class TextEncoder {
  encoding = 'utf-8';
  encode(text = '') {
    return own(Buffer.from(text));
  }
}

Object.assign(scope, {
  TextEncoder,
  btoa: (binary: string) => Buffer.from(binary, 'latin1').toString('base64'),
  atob: (text: string) => Buffer.from(text, 'base64').toString('latin1'),
});
