/*
 * Does the same work as the native module with the browser's Web Crypto, and returns the same
 * `Encrypted` shape. Both encryption functions import the raw key anew for each call and reject if
 * `subtle` is missing; `randomBytes` doesn't need it.
 */
import { pemBytes } from './base64';
import type { Encrypted } from './random.ts';

export { fromBase64, toBase64 } from './base64';
export type { Encrypted } from './random.ts';

const TAG_LENGTH = 16;

const subtle = (): SubtleCrypto => {
  // Browsers offer no `crypto.subtle` to pages served without HTTPS.
  if (!crypto.subtle) throw new Error('not available');
  return crypto.subtle;
};

export const randomBytes = (length: number): Uint8Array => crypto.getRandomValues(new Uint8Array(length));

export const encryptAesGcm = async (
  key: Uint8Array,
  iv: Uint8Array,
  data: Uint8Array,
): Promise<Encrypted> => {
  const imported = await subtle().importKey('raw', new Uint8Array(key), 'AES-GCM', false, ['encrypt']);
  // Web Crypto counts the tag in bits, so 16 bytes become 128.
  const options = { name: 'AES-GCM', iv: new Uint8Array(iv), tagLength: TAG_LENGTH * 8 };
  const sealed = new Uint8Array(await subtle().encrypt(options, imported, new Uint8Array(data)));
  // The tag comes back appended to the ciphertext: 20 bytes of data give 36, of which the first 20
  // are `cipher`. Both parts are views of one buffer.
  return { cipher: sealed.subarray(0, -TAG_LENGTH), tag: sealed.subarray(-TAG_LENGTH) };
};

/** RSA-OAEP with SHA-1, under a public key in PEM form. */
export const encryptRsaOaep = async (pem: string, bytes: Uint8Array): Promise<Uint8Array> => {
  const algorithm = { name: 'RSA-OAEP', hash: 'SHA-1' };
  const key = await subtle().importKey('spki', pemBytes(pem), algorithm, false, ['encrypt']);
  return new Uint8Array(await subtle().encrypt(algorithm, key, new Uint8Array(bytes)));
};
