/*
 * Keeps an app's key-value data on a phone in one MMKV store. The synchronous `storage`, the
 * promise-based adapter and `replaceItem` share it, so a value written through one can be read
 * through the others.
 */
import { createMMKV } from 'react-native-mmkv';

const store = createMMKV({ id: 'app' });

export const storage = {
  getString: (key: string): string | undefined => store.getString(key),
  getBoolean: (key: string): boolean | undefined => store.getBoolean(key),
  set: (key: string, value: string | boolean | number): void => store.set(key, value),
  delete: (key: string): void => {
    store.remove(key);
  },
};

/** Storage that belongs to a single browser tab. A phone has no tabs. */
export const tabStorage = {
  getString: (_key: string): string | undefined => undefined,
  set: (_key: string, _value: string): void => {},
};

/**
 * Writes without comparing `_before`, so the result is true whenever the write doesn't throw.
 */
export const replaceItem = async (key: string, _before: string | null, value: string): Promise<boolean> => {
  store.set(key, value);
  return true;
};

export const asyncStorageAdapter = {
  // A missing key gives null here, but undefined from `storage.getString`.
  getItem: async (key: string): Promise<string | null> => store.getString(key) ?? null,
  setItem: async (key: string, value: string): Promise<void> => store.set(key, value),
  removeItem: async (key: string): Promise<void> => storage.delete(key),
};
