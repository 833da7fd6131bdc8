import { AESEncryptionKey, AESKeySize, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';
import {
  deleteItemAsync,
  getItemAsync,
  isAvailableAsync,
  setItemAsync,
  WHEN_UNLOCKED_THIS_DEVICE_ONLY,
} from 'expo-secure-store';
import { fromBase64 } from './base64';

// Passwords and keys must not get to another phone through a backup.
const options = { keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY };

/** Names in the system's store allow only letters, digits and ". - _". Other characters, and "_" itself, become codes. */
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

/** Returns the key that encrypts the stored copy of the app's state; null if the phone can't store a key. */
const ownKey = async (): Promise<AESEncryptionKey | null> => {
  made ??= makeKey();
  const key = await made;
  // A locked phone may refuse the key now and give it later, so the next call tries again.
  if (!key) made = undefined;
  return key;
};

/** Lets other modules check whether there is a key. They can't read its content. */
export const storeKey = (): Promise<object | null> => ownKey();

export const sealText = async (text: string): Promise<string | null> => {
  const key = await ownKey();
  if (!key) return null;
  const sealed = await aesEncryptAsync(new TextEncoder().encode(text), key);
  return sealed.combined('base64');
};

/** Decrypts a text from `sealText`. Null if it was encrypted with another key or has been changed. */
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
