import { onAppStateChange } from './appState';
import { settings } from './settings';
import { withTimeLimit } from './timeLimit';

export type FlagContext = { kind: string } & Record<string, unknown>;

export interface FlagService {
  /** Resolves when the flags have arrived or the time is up. Never rejects. */
  start(context: FlagContext, timeoutMs: number): Promise<void>;
  identify(context: FlagContext): Promise<void>;
  variation<T>(flag: string, fallback: T): T;
  /** Calls the listener with the names of the flags that have changed. */
  onChange(listener: (flags: string[]) => void): () => void;
  track(event: string): void;
  stop(): void;
}

const offline: FlagService = {
  start: async () => {},
  identify: async () => {},
  variation: (_flag, fallback) => fallback,
  onChange: () => () => {},
  track: () => {},
  stop: () => {},
};

type Values = Record<string, unknown>;

const isRecord = (value: unknown): value is Values =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Whether the value has the type of the fallback. A flag of another type was set up wrongly in the service. */
const fits = <T>(value: unknown, fallback: T): value is T =>
  fallback === undefined || fallback === null || typeof value === typeof fallback;

/**
 * Reads the feature flags of a user from the remote service. A request sends `{key, context}`, and the response is a record of
 * the user's flags. If the request has an `event`, the service counts that event. Without a key or a URL, every flag has its
 * fallback.
 */
export const createFlagService = (key: string): FlagService => {
  const { flagUrl } = settings;
  if (!key || !flagUrl) return offline;

  const listeners = new Set<(flags: string[]) => void>();
  let values: Values = {};
  let context: FlagContext = { kind: 'user', anonymous: true };
  let latest = 0;
  let unwatch: (() => void) | undefined;

  const send = (more?: { event: string }): Promise<Response> =>
    fetch(flagUrl, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ key, context, ...more }),
      credentials: 'omit',
    });

  const take = (next: Values): void => {
    const changed = [...new Set([...Object.keys(values), ...Object.keys(next)])].filter(
      (flag) => JSON.stringify(values[flag]) !== JSON.stringify(next[flag]),
    );
    values = next;
    if (changed.length) for (const listener of listeners) listener(changed);
  };

  const refresh = async (): Promise<void> => {
    latest += 1;
    const request = latest;
    try {
      const answer = await send();
      const flags: unknown = answer.ok ? await answer.json() : undefined;
      // A late response for the previous user must not replace the flags of the current one.
      if (request === latest && isRecord(flags)) take(flags);
    } catch {
      // The flags stay as they are.
    }
  };

  return {
    start: async (first, timeoutMs) => {
      context = first;
      unwatch ??= onAppStateChange((activity) => {
        if (activity === 'active') refresh();
      });
      await withTimeLimit(refresh(), timeoutMs, () => undefined);
    },
    identify: (next) => {
      context = next;
      return refresh();
    },
    variation: (flag, fallback) => {
      const value = Object.hasOwn(values, flag) ? values[flag] : undefined;
      return value !== undefined && value !== null && fits(value, fallback) ? value : fallback;
    },
    onChange: (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    track: (event) => {
      send({ event }).catch(() => {});
    },
    stop: () => {
      latest += 1;
      unwatch?.();
      unwatch = undefined;
      listeners.clear();
    },
  };
};
