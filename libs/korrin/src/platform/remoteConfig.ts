/*
 * Merges default settings with values fetched as JSON from a configured address, and hands them
 * out as text with typed readers. `fetchAndActivate` first loads the stored copy, then asks the
 * server only if that copy is old enough. It reads the interval when it starts, so set that before
 * calling it.
 */
import { settings } from './settings';
import { storage } from './storage';

export type ConfigSource = 'default' | 'remote' | 'static';

export interface ConfigValue {
  source: ConfigSource;
  asString(): string;
  asBoolean(): boolean;
  asNumber(): number;
}

type ConfigRecord = Record<string, string | number | boolean>;
type Texts = Record<string, string>;

const CACHE_KEY = 'remoteConfig';

const textsOf = (record: unknown): Texts =>
  typeof record === 'object' && record !== null
    ? Object.fromEntries(Object.entries(record).map(([key, value]) => [key, String(value)]))
    : {};

const readCache = (): { fetchedAt: number; values: Texts } => {
  try {
    const cached: unknown = JSON.parse(storage.getString(CACHE_KEY) ?? 'null');
    if (typeof cached === 'object' && cached !== null && 'fetchedAt' in cached && 'values' in cached) {
      return { fetchedAt: Number(cached.fetchedAt), values: textsOf(cached.values) };
    }
  } catch {
    // A damaged cache counts as none.
  }
  // Time 0 makes a missing cache look decades old, so an ordinary interval doesn't hold back the
  // first fetch.
  return { fetchedAt: 0, values: {} };
};

const state: { interval: number; defaults: Texts; remote?: Texts } = { interval: 0, defaults: {} };

const configValue = (text: string, source: ConfigSource): ConfigValue => ({
  source,
  asString: () => text,
  asBoolean: () => /^(1|true|t|yes|y|on)$/i.test(text),
  // `Number` gives NaN for text such as "abc", which `||` turns into 0.
  asNumber: () => Number(text) || 0,
});

/** Values that the operator of the service can change without a new build. */
export const remoteConfig = {
  setConfigSettings: async (options: { minimumFetchIntervalMillis: number }): Promise<void> => {
    state.interval = options.minimumFetchIntervalMillis;
  },
  setDefaults: async (defaults: ConfigRecord): Promise<void> => {
    state.defaults = textsOf(defaults);
  },
  /** Returns true if new values were fetched. If the request fails, the values of the last successful fetch apply. */
  fetchAndActivate: async (): Promise<boolean> => {
    if (!settings.remoteConfigUrl) return false;
    const cache = readCache();
    // Set before any request, so the stored values already apply while it runs and after it fails.
    state.remote = cache.values;
    // With an interval of 3600000, a copy fetched 600000 ms ago is kept and no request goes out.
    if (Date.now() - cache.fetchedAt < state.interval) return false;
    try {
      const answer = await fetch(settings.remoteConfigUrl, { credentials: 'omit' });
      if (!answer.ok) return false;
      const values = textsOf(await answer.json());
      state.remote = values;
      storage.set(CACHE_KEY, JSON.stringify({ fetchedAt: Date.now(), values }));
      return true;
    } catch {
      return false;
    }
  },
  getAll: (): Record<string, ConfigValue> => {
    const entries = (texts: Texts, source: ConfigSource) =>
      Object.entries(texts).map(([key, text]) => [key, configValue(text, source)] as const);
    // Later entries win, so a key in both sets gets the remote text and the source `remote`.
    return Object.fromEntries([
      ...entries(state.defaults, 'default'),
      ...entries(state.remote ?? {}, 'remote'),
    ]);
  },
};
