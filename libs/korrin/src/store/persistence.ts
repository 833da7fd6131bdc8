import { isPlainRecord, isSameContent } from '@korrin/domain/sameContent';
import { currentAppState, onAppStateChange } from '@korrin/platform/appState';
import { appSelect, isWeb } from '@korrin/platform/build';
import { notify } from '@korrin/platform/crashReports';
import { openText, sealText, storeKey } from '@korrin/platform/secureStore';
import { asyncStorageAdapter, replaceItem } from '@korrin/platform/storage';
import type { Reducer, Store } from 'redux';
import type { StoreAction } from './reducerHelpers';
import { isSessionForeign } from './sharedSession';
import { settingsOf, withOwnChanges, withSettings } from './sharedSettings';
import type { RootState } from './state';
import { followTab, readPlace, stepsTo } from './tabPlace';
import { SECRETS, SECRETS_WITHIN } from './transactions';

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

// Secrets that must not outlive the process, and flags of requests that won't be there after a restart: a login
// page that waits for one of them would lock its user out.
const NEVER_STORED: Record<string, Slices | undefined> = {
  cameras: { wirelessProfiles: [] },
  auth: { twoFactorSecret: null, isFetching: false, isSSOInProgress: false, isResettingPassword: false },
  registration: { isRegisteringAccount: false },
};

// A browser keeps the key of the copy beside it, so no secret of a network is written there. The screens that show one ask the
// cloud first.
const isLeftOut = (key: string, value: unknown): boolean =>
  isWeb() && typeof value === 'string' && SECRETS.test(key);

const toJson = (value: unknown): string => {
  const text = JSON.stringify(value);
  // Looking at each field takes several times as long.
  return SECRETS_WITHIN.test(text)
    ? JSON.stringify(value, (key, held) => (isLeftOut(key, held) ? undefined : held))
    : text;
};

/** How deep the records of a slice lie, such as one client under `items`. */
const RECORD_DEPTH = 2;

/** The JSON of a slice, record by record. */
function* writeRecords(value: unknown, path: Path, dates: Path[]): Generator<string> {
  if (path.length === RECORD_DEPTH || !isPlainRecord(value)) {
    findDates(value, path, dates);
    yield toJson(value);
    return;
  }
  let lead = '{';
  for (const [key, item] of Object.entries(value)) {
    if (item === undefined || typeof item === 'function' || isLeftOut(key, item)) continue;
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
  for (const text of writeRecords(
    passing && isPlainRecord(slice) ? { ...slice, ...passing } : slice,
    [],
    dates,
  )) {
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
    // A pause in which the screen can be drawn: waiting for the cryptography alone doesn't always leave one.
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

/** What is kept, and where. */
export const rootPersistConfig = {
  key: 'root',
  storage: reduxStorage,
  ...appSelect<{ whitelist?: readonly string[]; blacklist?: readonly string[] }>({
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
  }),
};

const { key: COPY, storage, whitelist, blacklist } = rootPersistConfig;

const selectStored = (state: object): Slices =>
  Object.fromEntries(
    Object.entries(state).filter(
      ([name]) => (whitelist?.includes(name) ?? true) && !blacklist?.includes(name),
    ),
  );

/** A locked phone keeps the key to itself, and an app that a notification wakes meanwhile has nobody to show the copy to. */
async function waitForKey(): Promise<void> {
  while (currentAppState() !== 'active' && !(await storeKey())) {
    await new Promise<void>((resolve) => {
      const stopListening = onAppStateChange(() => {
        stopListening();
        resolve();
      });
    });
  }
}

/** An unreadable copy is as good as none: the app starts afresh. */
async function readCopy(): Promise<Slices> {
  try {
    const copy = await storage.getItem(COPY);
    if (!copy) return {};
    await waitForKey();
    const slices = copy.split('\n').map(async (line) => {
      const [name, sealed = ''] = line.split(':', 2);
      const slice = unpack(await open(sealed));
      lines.set(name, { slice, line });
      return [name, slice] as const;
    });
    return Object.fromEntries(await Promise.all(slices));
  } catch (error) {
    notify(error, 'stored state');
    return {};
  }
}

/** The settings that all tabs share lie beside the copy, which each tab writes whole. */
const SETTINGS = 'rootSettings';

async function readSettings(): Promise<{ sealed: string | null; settings?: unknown }> {
  let sealed: string | null = null;
  try {
    sealed = await storage.getItem(SETTINGS);
    return { sealed, settings: sealed ? unpack(await open(sealed)) : undefined };
  } catch (error) {
    notify(error, 'stored settings');
    return { sealed };
  }
}

/** This tab's settings when it last read or wrote the shared ones. What differs by now was changed here. */
let settingsBefore: Slices = {};

async function writeSettings(own: Slices): Promise<void> {
  while (!isSameContent(own, settingsBefore)) {
    const shared = await readSettings();
    const sealed = await seal(pack(SETTINGS, withOwnChanges(shared.settings, own, settingsBefore)));
    if (!sealed) return;
    // When another tab was quicker, its changes are read first.
    if (await replaceItem(SETTINGS, shared.sealed, sealed)) settingsBefore = own;
  }
}

const RESTORE = 'RESTORE_STORED_STATE';

/**
 * Takes each stored slice back whole, unless an action has changed it while the copy was being read. A tab that was loaded again
 * then goes to where it was.
 */
export const persisted = (
  reducer: Reducer<RootState, StoreAction>,
): Reducer<RootState, StoreAction, RootState> => {
  // The store starts with this very object: a slice that is still the same one was changed by nothing.
  const initialState = reducer(undefined, { type: '' });
  return (state = initialState, action) => {
    if (action.type !== RESTORE) return reducer(state, action);
    const restored = Object.entries(selectStored(Object(action.slices))).filter(
      ([name, slice]) =>
        name in initialState &&
        Reflect.get(state, name) === Reflect.get(initialState, name) &&
        typeof slice === 'object' &&
        slice !== null,
    );
    const next = { ...state, ...Object.fromEntries(restored) };
    return stepsTo(action.place, next).reduce(reducer, next);
  };
};

/** Reads the store's state. Absent until the stored copy has been read back, which would be overwritten otherwise. */
let readState: (() => RootState) | undefined;
let written: Slices = {};
let writing: Promise<void> = Promise.resolve();
let isFailureReported = false;

async function writeCopy(): Promise<void> {
  if (!readState) return;
  const slices = selectStored(readState());
  if (Object.entries(slices).every(([name, slice]) => written[name] === slice)) return;
  try {
    if (isWeb() && !isSessionForeign(readState())) await writeSettings(settingsOf(slices));
    const copy = await buildCopy(slices);
    // Without a key nothing is kept, and every start is a fresh one.
    if (!copy) return;
    // Another tab's user has signed in, whose copy it is now.
    if (isSessionForeign(readState())) return;
    await storage.setItem(COPY, copy);
    written = slices;
  } catch (error) {
    // The app goes on when nothing can be written, as on a full disk; the copy before stays.
    if (!isFailureReported) notify(error, 'stored state');
    isFailureReported = true;
  }
}

/** Resolves once the stored copy says what the store says now. */
export const flushStore = (): Promise<void> => {
  writing = writing.then(writeCopy);
  return writing;
};

/** Between a change and its copy, so that a burst of changes is written once. */
const WRITE_DELAY_MS = 100;

/**
 * Reads the stored copy into the store, however long that takes, then keeps the copy in step. Resolves when the store is
 * ready to be shown.
 */
export async function startPersistence(store: Store<RootState, StoreAction>): Promise<void> {
  const [copy, shared] = await Promise.all([readCopy(), isWeb() ? readSettings() : undefined]);
  written = withSettings(copy, shared?.settings);
  settingsBefore = settingsOf(written);
  store.dispatch({ type: RESTORE, slices: written, place: readPlace() });
  readState = store.getState;
  let isDue = false;
  const write = () => {
    isDue = false;
    void flushStore();
  };
  const writeSoon = () => {
    if (!isDue) setTimeout(write, WRITE_DELAY_MS);
    isDue = true;
  };
  store.subscribe(writeSoon);
  writeSoon();
  if (!isWeb()) return;
  const notePlace = followTab(store.getState);
  store.subscribe(notePlace);
  notePlace();
}
