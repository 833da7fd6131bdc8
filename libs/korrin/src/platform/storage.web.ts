import { readRecord, removeRecord, replaceRecord, writeRecord } from './pageDatabase';

/** The page's storage, or null where there is none: outside a browser, or in one that blocks it. */
const pageStorage = (): Storage | null => {
  try {
    return typeof window === 'undefined' ? null : window.localStorage;
  } catch {
    return null;
  }
};

// Values that the browser refused to store. They last as long as the page.
const memory = new Map<string, string>();

const read = (key: string): string | undefined => {
  const kept = memory.get(key);
  if (kept !== undefined) return kept;
  try {
    return pageStorage()?.getItem(key) ?? undefined;
  } catch {
    return undefined;
  }
};

const booleans: Record<string, boolean> = { true: true, false: false };

export const storage = {
  getString: read,
  getBoolean: (key: string): boolean | undefined => booleans[read(key) ?? ''],
  set: (key: string, value: string | boolean | number): void => {
    memory.set(key, String(value));
    try {
      const page = pageStorage();
      if (!page) return;
      page.setItem(key, String(value));
      memory.delete(key);
    } catch {
      // The value stays in memory.
    }
  },
  delete: (key: string): void => {
    memory.delete(key);
    try {
      pageStorage()?.removeItem(key);
    } catch {
      // A blocked storage holds nothing to delete.
    }
  },
};

/** Storage that lasts until the tab is closed. If a new value can't be stored, the old one is removed as well. */
export const tabStorage = {
  getString: (key: string): string | undefined => {
    try {
      return window.sessionStorage.getItem(key) ?? undefined;
    } catch {
      return undefined;
    }
  },
  set: (key: string, value: string): void => {
    try {
      window.sessionStorage.removeItem(key);
      window.sessionStorage.setItem(key, value);
    } catch {
      // When the tab is loaded again, it starts without this value.
    }
  },
};

const textOf = (value: unknown): string | null => (typeof value === 'string' ? value : null);

/** Replaces a text that several tabs may change. Returns false if another tab has changed it since this tab read `before`. */
export const replaceItem = (key: string, before: string | null, value: string): Promise<boolean> =>
  replaceRecord(key, before ?? undefined, value);

export const asyncStorageAdapter = {
  getItem: async (key: string): Promise<string | null> => textOf(await readRecord(key)),
  setItem: (key: string, value: string): Promise<void> => writeRecord(key, value),
  removeItem: removeRecord,
};
