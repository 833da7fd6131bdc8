const STORE = 'values';

const settled = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

let database: Promise<IDBDatabase | null> | undefined;

/** The page's database, or null where there is none: outside a browser, or in one that blocks it. */
const open = (): Promise<IDBDatabase | null> => {
  database ??= (async () => {
    try {
      const request = indexedDB.open('tavrin', 1);
      request.onupgradeneeded = () => request.result.createObjectStore(STORE);
      const opened = await settled(request);
      // Another tab with a newer version of the app can't open the database until this tab has closed it.
      opened.onversionchange = () => {
        opened.close();
        database = undefined;
      };
      opened.onclose = () => {
        database = undefined;
      };
      return opened;
    } catch {
      return null;
    }
  })();
  return database;
};

// Without a database the values last as long as the page.
const memory = new Map<string, unknown>();

export const readRecord = async (key: string): Promise<unknown> => {
  const db = await open();
  if (!db) return memory.get(key);
  return settled(db.transaction(STORE).objectStore(STORE).get(key));
};

const change = async (work: (store: IDBObjectStore) => void): Promise<void> => {
  const db = await open();
  if (!db) return;
  const transaction = db.transaction(STORE, 'readwrite');
  work(transaction.objectStore(STORE));
  await new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });
};

/**
 * Returns the stored value, or stores the given one and returns that. Two tabs that do so at the same time get the same value.
 */
export const readOrAddRecord = async (key: string, value: unknown): Promise<unknown> => {
  const db = await open();
  if (!db) {
    if (!memory.has(key)) memory.set(key, value);
    return memory.get(key);
  }
  const store = db.transaction(STORE, 'readwrite').objectStore(STORE);
  const kept = await settled(store.get(key));
  if (kept !== undefined) return kept;
  await settled(store.put(value, key));
  return value;
};

export const writeRecord = async (key: string, value: unknown): Promise<void> => {
  if (await open()) return change((store) => store.put(value, key));
  memory.set(key, value);
};

/**
 * Replaces the stored text `before`, which is `undefined` if there was none. Returns false, and changes nothing, if another tab
 * has changed the text meanwhile.
 */
export const replaceRecord = async (
  key: string,
  before: string | undefined,
  value: string,
): Promise<boolean> => {
  if (!(await open())) {
    memory.set(key, value);
    return true;
  }
  let isReplaced = false;
  await change((store) => {
    const reading = store.get(key);
    reading.onsuccess = () => {
      // Callers treat a stored value that isn't text as missing.
      isReplaced = (typeof reading.result === 'string' ? reading.result : undefined) === before;
      if (isReplaced) store.put(value, key);
    };
  });
  return isReplaced;
};

export const removeRecord = async (key: string): Promise<void> => {
  memory.delete(key);
  await change((store) => store.delete(key));
};
