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

/** The key-value store of the phone or browser. All values are texts. */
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

/** Collects the paths of all dates in a value, because JSON turns dates into text. */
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

// These values are stored in place of the real ones. The cameras' Wi-Fi profiles and the two-factor secret are never stored, not
// even encrypted. No request is in flight after a restart: a sign-in page that waits for one would lock the user out.
const NEVER_STORED: Record<string, Slices | undefined> = {
  cameras: { wirelessProfiles: [] },
  auth: { twoFactorSecret: null, isFetching: false, isSSOInProgress: false, isResettingPassword: false },
  registration: { isRegisteringAccount: false },
};

// In a browser, the encryption key is stored next to the copy of the state, so passwords and other secrets are left out. The
// screens that show a secret fetch it from the cloud first.
const isLeftOut = (key: string, value: unknown): boolean =>
  isWeb() && typeof value === 'string' && SECRETS.test(key);

const toJson = (value: unknown): string => {
  const text = JSON.stringify(value);
  // Search the whole text first, because checking each field takes several times as long.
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

/** Returns the JSON of a slice in several pieces, because encrypting one large text would block the screen. */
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
    // Pause, so that the screen can be updated. Waiting for the encryption alone doesn't always allow that.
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
 * The encrypted lines of the stored copy, one for each slice. Only changed slices are encrypted again. The copy is written as one
 * text, so it's never half old and half new.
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

/** Which slices are stored, and where. */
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

/** Waits until the encryption key can be read or the app is open: a notification can start it while the phone is locked. */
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

/** Reads the stored copy. If it's unreadable, the app starts without one. */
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

/** The settings that all browser tabs share are stored separately, because each tab overwrites the whole copy. */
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

/** This tab's settings when it last read or wrote the shared ones. Any difference since then is a change by this tab. */
let settingsBefore: Slices = {};

async function writeSettings(own: Slices): Promise<void> {
  while (!isSameContent(own, settingsBefore)) {
    const shared = await readSettings();
    const sealed = await seal(pack(SETTINGS, withOwnChanges(shared.settings, own, settingsBefore)));
    if (!sealed) return;
    // If another tab has written meanwhile, its changes are read first, and this tab tries again.
    if (await replaceItem(SETTINGS, shared.sealed, sealed)) settingsBefore = own;
  }
}

const RESTORE = 'RESTORE_STORED_STATE';

/**
 * Restores each stored slice, unless an action has changed the slice while the copy was being read. A browser tab that was
 * reloaded then returns to the site that it had shown.
 */
export const persisted = (
  reducer: Reducer<RootState, StoreAction>,
): Reducer<RootState, StoreAction, RootState> => {
  // The store starts with this object. A slice that is still the same object hasn't been changed by any action.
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

/** Returns the store's state. `undefined` until the stored copy has been restored, because it would otherwise be overwritten. */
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
    // Without an encryption key, nothing is stored.
    if (!copy) return;
    // A sign-in or sign-out in another tab has ended this tab's session, and the stored copy now belongs to the other tab.
    if (isSessionForeign(readState())) return;
    await storage.setItem(COPY, copy);
    written = slices;
  } catch (error) {
    // If writing fails, such as on a full disk, the app goes on and the previous copy stays.
    if (!isFailureReported) notify(error, 'stored state');
    isFailureReported = true;
  }
}

/** Brings the stored copy up to date with the store. Also resolves if that fails. */
export const flushStore = (): Promise<void> => {
  writing = writing.then(writeCopy);
  return writing;
};

/** The pause between a change and its storage, so that several changes in a row are written together. */
const WRITE_DELAY_MS = 100;

/** Restores the stored copy, without a time limit, then stores every change. Resolves when the app can be shown. */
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
