import { appSelect } from '@korrin/platform/build';
import { notify } from '@korrin/platform/crashReports';
import { openText, sealText } from '@korrin/platform/secureStore';
import { asyncStorageAdapter } from '@korrin/platform/storage';
import type { Reducer, Store } from 'redux';
import { type PersistConfig, type Persistor, persistReducer, persistStore } from 'redux-persist';
import { isMap, type StoreAction } from './reducerHelpers';
import type { RootState } from './state';

/** The device's key-value store, as text. */
export const reduxStorage = {
  setItem: async (key: string, value: string): Promise<true> => {
    await asyncStorageAdapter.setItem(key, value);
    return true;
  },
  getItem: (key: string): Promise<string | null> => asyncStorageAdapter.getItem(key),
  removeItem: (key: string): Promise<void> => asyncStorageAdapter.removeItem(key),
};

type Slices = Record<string, unknown>;
type Path = string[];

/** Notes where a value holds dates: JSON would give them back as texts. */
function findDates(value: unknown, path: Path, found: Path[]): void {
  if (typeof value !== 'object' || value === null) return;
  if (value instanceof Date) {
    if (!Number.isNaN(value.getTime())) found.push([...path]);
    return;
  }
  for (const key in value) {
    path.push(key);
    findDates(Reflect.get(value, key), path, found);
    path.pop();
  }
}

function restoreDate(slice: unknown, path: Path): void {
  const holder = path.slice(0, -1).reduce<unknown>((held, key) => Reflect.get(Object(held), key), slice);
  const key = path[path.length - 1];
  if (typeof holder === 'object' && holder !== null)
    Reflect.set(holder, key, new Date(Reflect.get(holder, key)));
}

// A secret that must not outlive the process, and flags of requests that won't be there after a restart: a login
// page that waits for one of them would lock its user out.
const NEVER_STORED: Record<string, Slices | undefined> = {
  auth: { twoFactorSecret: null, isFetching: false, isSSOInProgress: false, isResettingPassword: false },
  registration: { isRegisteringAccount: false },
};

/** How deep the records of a slice lie, such as one client under `items`. */
const RECORD_DEPTH = 2;

/** The JSON of a slice, record by record. */
function* writeRecords(value: unknown, path: Path, dates: Path[]): Generator<string> {
  if (path.length === RECORD_DEPTH || !isMap(value)) {
    findDates(value, path, dates);
    yield JSON.stringify(value);
    return;
  }
  let lead = '{';
  for (const [key, item] of Object.entries(value)) {
    if (item === undefined || typeof item === 'function') continue;
    yield `${lead}${JSON.stringify(key)}:`;
    yield* writeRecords(item, [...path, key], dates);
    lead = ',';
  }
  yield lead === '{' ? '{}' : '}';
}

const PIECE_LENGTH = 1 << 18;

/** A slice as texts of some length, because one large text would hold up the screen. */
function* pack(name: string, slice: unknown): Generator<string> {
  const passing = NEVER_STORED[name];
  const dates: Path[] = [];
  let piece = '{"value":';
  for (const text of writeRecords(passing && isMap(slice) ? { ...slice, ...passing } : slice, [], dates)) {
    piece += text;
    if (piece.length < PIECE_LENGTH) continue;
    yield piece;
    piece = '';
  }
  yield `${piece},"dates":${JSON.stringify(dates)}}`;
}

function unpack(text: string): unknown {
  const { value, dates }: { value: unknown; dates: Path[] } = JSON.parse(text);
  for (const path of dates) restoreDate(value, path);
  return value;
}

async function seal(pieces: Iterable<string>): Promise<string | null> {
  const sealed: string[] = [];
  for (const piece of pieces) {
    // Lets the screen move on; the cryptography alone doesn't always.
    if (sealed.length > 0) await new Promise((resolve) => setTimeout(resolve));
    const text = await sealText(piece);
    if (text === null) return null;
    sealed.push(text);
  }
  return sealed.join(',');
}

async function open(sealed: string): Promise<string> {
  const pieces = await Promise.all(sealed.split(',').map(openText));
  if (pieces.includes(null)) throw new Error('The stored copy was sealed with another key');
  return pieces.join('');
}

/**
 * The stored copy: one text with a line for each slice, so that a copy is either whole or the one before. Only slices
 * that have changed are sealed anew.
 */
const lines = new Map<string, { slice: unknown; line: string }>();

async function buildCopy(slices: Slices): Promise<string | null> {
  const copy: string[] = [];
  for (const [name, slice] of Object.entries(slices)) {
    let held = lines.get(name);
    if (held?.slice !== slice) {
      const sealed = await seal(pack(name, slice));
      if (sealed === null) return null;
      held = { slice, line: `${name}:${sealed}` };
      lines.set(name, held);
    }
    if (held) copy.push(held.line);
  }
  return copy.join('\n');
}

let latest: Slices | undefined;
let writing: Promise<void> = Promise.resolve();

async function writeLatest(key: string): Promise<void> {
  const slices = latest;
  latest = undefined;
  const copy = slices && (await buildCopy(slices));
  // Without a key nothing is kept, and every start is a fresh one.
  if (copy) await reduxStorage.setItem(key, copy);
}

const sealedStorage = {
  setItem: (key: string, slices: Slices): Promise<void> => {
    latest = { ...slices };
    writing = writing.catch(() => undefined).then(() => writeLatest(key));
    return writing;
  },
  getItem: async (key: string): Promise<Slices | undefined> => {
    const copy = await reduxStorage.getItem(key);
    if (!copy) return undefined;
    const slices = copy.split('\n').map(async (line) => {
      const [name, sealed = ''] = line.split(':', 2);
      const slice = unpack(await open(sealed));
      lines.set(name, { slice, line });
      return [name, slice] as const;
    });
    return Object.fromEntries(await Promise.all(slices));
  },
  removeItem: (key: string): Promise<void> => reduxStorage.removeItem(key),
};

/** An unreadable copy is as good as none: the app starts afresh. */
async function readCopy({ key }: { key: string }): Promise<Slices | undefined> {
  try {
    return await sealedStorage.getItem(key);
  } catch (error) {
    notify(error, 'stored state');
    return undefined;
  }
}

let isFailureReported = false;

/** The app goes on when nothing can be written, as on a full disk; the copy before stays. */
function reportFailure(error: Error): void {
  if (!isFailureReported) notify(error, 'stored state');
  isFailureReported = true;
}

const storedSlices = appSelect({
  lumo: { blacklist: ['navigation', 'liveBroker', 'pagination'] },
  enterprise: {
    whitelist: [
      'auth',
      'api',
      'kvoconf',
      'networks',
      'onboarding',
      'preferences',
      'registration',
      'userData',
      'timespans',
    ],
  },
});

export const rootPersistConfig: PersistConfig<RootState> = {
  key: 'root',
  keyPrefix: '',
  storage: sealedStorage,
  // Slices come to the storage as they are; it knows an unchanged one by its identity.
  serialize: false,
  getStoredState: readCopy as PersistConfig<RootState>['getStoredState'],
  // Between one slice and the next; a copy is written after the last that has changed.
  throttle: 20,
  writeFailHandler: reportFailure,
  ...storedSlices,
};

/** Restores each slice whole, unless an action has changed it while the copy was being read. */
export const persisted = (reducer: Reducer<RootState, StoreAction>, initialState: RootState) =>
  persistReducer<RootState, StoreAction>(
    {
      ...rootPersistConfig,
      stateReconciler: (stored: Slices, _state, current) => {
        const untouched = new Set(
          Object.entries(current).flatMap(([name, slice]) =>
            slice === Reflect.get(initialState, name) ? [name] : [],
          ),
        );
        const restored = Object.entries(stored).filter(
          ([name, slice]) => untouched.has(name) && typeof slice === 'object' && slice !== null,
        );
        return { ...current, ...Object.fromEntries(restored) };
      },
    },
    reducer,
  );

let persistor: Persistor | undefined;

/** Reads the stored copy into the store, then keeps the copy in step. */
export function startPersistence(store: Store<RootState, StoreAction>): Persistor {
  persistor = persistStore(store);
  return persistor;
}

/** Resolves once the stored copy says what the store says now. */
export const flushStore = async (): Promise<void> => {
  await persistor?.flush();
};
