import { AESEncryptionKey, AESKeySize, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';
import {
  deleteItemAsync,
  getItemAsync,
  isAvailableAsync,
  setItemAsync,
  WHEN_UNLOCKED_THIS_DEVICE_ONLY,
} from 'expo-secure-store';
import { fromBase64 } from './base64';

// What opens an account doesn't travel to another phone with a backup.
const options = { keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY };

/** The system's store takes only letters, digits and ". - _" in names; others are written as their codes. */
const nameOf = (key: string): string =>
  key.replace(/[^A-Za-z0-9.-]/g, (character) => `_${character.charCodeAt(0).toString(16)}_`);

export const secureStore = {
  available: (): Promise<boolean> => isAvailableAsync(),
  read: (key: string): Promise<string | null> => getItemAsync(nameOf(key), options),
  write: (key: string, value: string): Promise<void> => setItemAsync(nameOf(key), value, options),
  remove: (key: string): Promise<void> => deleteItemAsync(nameOf(key), options),
};

const KEY_NAME = 'storeKey';

const makeKey = async (): Promise<AESEncryptionKey | null> => {
  try {
    const kept = await secureStore.read(KEY_NAME);
    if (kept) return await AESEncryptionKey.import(kept, 'base64');
    const key = await AESEncryptionKey.generate(AESKeySize.AES256);
    await secureStore.write(KEY_NAME, await key.encoded('base64'));
    return key;
  } catch {
    return null;
  }
};

let made: Promise<AESEncryptionKey | null> | undefined;

/** The key of the stored copy of the app's state; null when the phone can't keep one. */
const ownKey = async (): Promise<AESEncryptionKey | null> => {
  made ??= makeKey();
  const key = await made;
  // A locked phone may refuse now and allow later.
  if (!key) made = undefined;
  return key;
};

/** A handle of that key, which never shows it. */
export const storeKey = (): Promise<object | null> => ownKey();

export const sealText = async (text: string): Promise<string | null> => {
  const key = await ownKey();
  if (!key) return null;
  const sealed = await aesEncryptAsync(new TextEncoder().encode(text), key);
  return sealed.combined('base64');
};

/** Null when the text was sealed with another key or changed since. */
export const openText = async (sealed: string): Promise<string | null> => {
  const key = await ownKey();
  if (!key) return null;
  try {
    const data = AESSealedData.fromCombined(fromBase64(sealed));
    return new TextDecoder().decode(await aesDecryptAsync(data, key, { output: 'bytes' }));
  } catch {
    return null;
  }
};
