/*
 * Supplies random bytes and AES-GCM and RSA-OAEP encryption on top of expo-crypto. For RSA-OAEP,
 * `rsaOaep` gets a new random seed on each call and a SHA-1 function to hash with.
 */
import {
  AESEncryptionKey,
  aesEncryptAsync,
  CryptoDigestAlgorithm,
  digest,
  getRandomBytes,
} from 'expo-crypto';
import { rsaOaep, SEED_LENGTH } from './rsaOaep';

export { fromBase64, toBase64 } from './base64';

export interface Encrypted {
  cipher: Uint8Array;
  /** 16 bytes that prove that `cipher` wasn't changed. */
  tag: Uint8Array;
}

export const randomBytes = (length: number): Uint8Array => getRandomBytes(length);

export const encryptAesGcm = async (
  key: Uint8Array,
  iv: Uint8Array,
  data: Uint8Array,
): Promise<Encrypted> => {
  // The caller picks the nonce and must not repeat an `iv` under the same key, or GCM no longer
  // protects the data.
  const sealed = await aesEncryptAsync(data, await AESEncryptionKey.import(key), {
    nonce: { bytes: iv },
    tagLength: 16,
  });
  return { cipher: await sealed.ciphertext(), tag: await sealed.tag() };
};

/** RSA-OAEP with SHA-1, under a public key in PEM form. */
export const encryptRsaOaep = (pem: string, bytes: Uint8Array): Promise<Uint8Array> =>
  rsaOaep(
    pem,
    bytes,
    randomBytes(SEED_LENGTH),
    async (data) => new Uint8Array(await digest(CryptoDigestAlgorithm.SHA1, data)),
  );
