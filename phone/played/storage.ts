// What a phone keeps between starts.
import { bridge, nativeModule, note, scope } from './bridge';

type Item = string | number | boolean;
type Store = Map<string, Item>;

/**
 * Reads the same shape that `stored` writes, a list of names with their items, such as
 * `[["secure",[["key","value"]]]]`.
 */
const stores = new Map<string, Store>(
  (JSON.parse(bridge.stored) as [string, [string, Item][]][]).map(([name, items]) => [name, new Map(items)]),
);

/**
 * A missing store is created and registered at once, so whatever is written to it later is part of
 * `stored`. Callers with the same name share one map.
 */
export const storeOf = (name: string): Store => {
  const store = stores.get(name) ?? new Map<string, Item>();
  stores.set(name, store);
  return store;
};

export const stored = (): string => JSON.stringify([...stores].map(([name, items]) => [name, [...items]]));

/** The store that the phone's lock protects. */
export const secureStore = () => {
  const items = storeOf('secure');
  const read = (key: string) => items.get(key) ?? null;
  return {
    getValueWithKeySync: read,
    getValueWithKeyAsync: async (key: string) => read(key),
    setValueWithKeySync: (value: string, key: string) => void items.set(key, value),
    setValueWithKeyAsync: async (value: string, key: string) => void items.set(key, value),
    deleteValueWithKeyAsync: async (key: string) => void items.delete(key),
    canUseBiometricAuthentication: () => true,
    ...{ AFTER_FIRST_UNLOCK: 0, ALWAYS: 2, WHEN_PASSCODE_SET_THIS_DEVICE_ONLY: 4, WHEN_UNLOCKED: 5 },
  };
};

/**
 * The prefix keeps an app's store with the id `secure` apart from the secure store. Opening an id
 * twice shares the items but not the listeners: a change made through one object is told only to
 * the listeners added to that object.
 */
const openStore = ({ id }: { id: string }) => {
  const items = storeOf(`app ${id}`);
  const listeners = new Set<(key: string) => void>();
  const tell = (key: string) => {
    for (const listener of listeners) listener(key);
  };
  // A value is returned only if it has the type asked for: after setting the number 5, `getString`
  // gives undefined and `getNumber` gives 5.
  const read = (type: string) => (key: string) => {
    const item = items.get(key);
    return typeof item === type ? item : undefined;
  };
  const remove = (key: string) => {
    const was = items.delete(key);
    // Removing a key that isn't there tells no one.
    if (was) tell(key);
    return was;
  };
  return nativeModule('storage', {
    ...{ id, isReadOnly: false, isEncrypted: false },
    set: (key: string, value: Item) => {
      if (!key) throw new Error('The key is empty');
      items.set(key, value);
      tell(key);
    },
    getString: read('string'),
    getBoolean: read('boolean'),
    getNumber: read('number'),
    contains: (key: string) => items.has(key),
    remove,
    getAllKeys: () => [...items.keys()],
    // Works on a copy of the keys, since `remove` changes the map, and tells the listeners about
    // each key.
    clearAll: () => [...items.keys()].forEach(remove),
    addOnValueChangedListener: (listener: (key: string) => void) => {
      listeners.add(listener);
      return { remove: () => listeners.delete(listener) };
    },
  });
};

const objects: Record<string, object> = {
  MMKVPlatformContext: { getBaseDirectory: () => '/documents/app', getAppGroupDirectory: () => undefined },
  MMKVFactory: { defaultMMKVInstanceId: 'default', initializeMMKV: () => {}, createMMKV: openStore },
};

export const installNitro = (): void => {
  scope.__nitroJsiCache = {};
  scope.__nitroDispatcher = {};
  scope.NitroModulesProxy = nativeModule('NitroModulesProxy', {
    version: '0.37.2',
    buildType: 'release',
    hasHybridObject: (name: string) => name in objects,
    createHybridObject: (name: string) => {
      if (objects[name]) return nativeModule(name, objects[name]);
      // The missing object is noted before the throw, so it stays on record even if the app
      // catches the error.
      note(`no hybrid object ${name}`);
      throw new Error(`There is no hybrid object ${name}`);
    },
    box: (value: unknown) => ({ unbox: () => value }),
  });
};
