import { fromBase64, toBase64 } from './base64';
import { readOrAddRecord, readRecord } from './pageDatabase';

/** A browser has no storage that only the user can unlock. */
export const secureStore = {
  available: async (): Promise<boolean> => false,
  read: async (_key: string): Promise<string | null> => null,
  write: async (_key: string, _value: string): Promise<void> => {
    throw new Error('not available');
  },
  remove: async (_key: string): Promise<void> => {},
};

const KEY_NAME = 'storeKey';
const IV_LENGTH = 12;

const makeKey = async (): Promise<CryptoKey | null> => {
  // Browsers offer no `crypto.subtle` to pages served without HTTPS.
  if (typeof crypto === 'undefined' || !crypto.subtle) return null;
  try {
    const kept = await readRecord(KEY_NAME);
    if (kept instanceof CryptoKey) return kept;
    // Not extractable: no script can carry the key away.
    const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ]);
    const key = await readOrAddRecord(KEY_NAME, fresh);
    return key instanceof CryptoKey ? key : null;
  } catch {
    return null;
  }
};

let made: Promise<CryptoKey | null> | undefined;

/** Returns the key that encrypts the stored copy of the app's state; null if the page can't have one. */
const ownKey = (): Promise<CryptoKey | null> => {
  made ??= makeKey();
  return made;
};

/** Lets other modules check whether there is a key. They can't read its content. */
export const storeKey = (): Promise<object | null> => ownKey();

export const sealText = async (text: string): Promise<string | null> => {
  const key = await ownKey();
  if (!key) return null;
  const iv = crypto.getRandomValues(new Uint8Array(IV_LENGTH));
  const cipher = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text));
  const sealed = new Uint8Array(IV_LENGTH + cipher.byteLength);
  sealed.set(iv);
  sealed.set(new Uint8Array(cipher), IV_LENGTH);
  return toBase64(sealed);
};

/** Decrypts a text from `sealText`. Null if it was encrypted with another key or has been changed. */
export const openText = async (sealed: string): Promise<string | null> => {
  const key = await ownKey();
  if (!key) return null;
  try {
    const bytes = fromBase64(sealed);
    const iv = bytes.subarray(0, IV_LENGTH);
    const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, bytes.subarray(IV_LENGTH));
    return new TextDecoder().decode(text);
  } catch {
    return null;
  }
};
