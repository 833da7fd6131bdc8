import { onAppStateChange } from './appState';
import { toBase64 } from './base64';
import { settings } from './settings';

export type FlagContext = { kind: string } & Record<string, unknown>;

export interface FlagService {
  /** Ends when the values are there or the time is up; it never rejects. */
  start(context: FlagContext, timeoutMs: number): Promise<void>;
  identify(context: FlagContext): Promise<void>;
  variation<T>(flag: string, fallback: T): T;
  /** Tells which flags have changed. */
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

const hosts = { flags: 'https://clientsdk.launchdarkly.com', events: 'https://mobile.launchdarkly.com' };

const contextText = (context: FlagContext): string =>
  toBase64(new TextEncoder().encode(JSON.stringify(context)))
    .replaceAll('+', '-')
    .replaceAll('/', '_');

/** Whether a value can stand in for the fallback: a flag of another type is a mistake of whoever set it. */
const fits = <T>(value: unknown, fallback: T): value is T =>
  fallback === undefined || fallback === null || typeof value === typeof fallback;

/** Reads the flags that the remote service gives a user. Without a key every flag has its fallback for ever. */
export const createFlagService = (key: string): FlagService => {
  if (!key) return offline;
  // Keys of web pages stand in the address, those of apps in a header.
  const ofPage = /^[0-9a-f]{24}$/.test(key);
  const path = ofPage ? `/sdk/evalx/${key}/contexts/` : '/msdk/evalx/contexts/';
  const headers: Record<string, string> = ofPage ? {} : { Authorization: key };

  const listeners = new Set<(flags: string[]) => void>();
  let values: Record<string, unknown> = {};
  let context: FlagContext = { kind: 'user', anonymous: true };
  let latest = 0;
  let unwatch: (() => void) | undefined;

  const take = (answer: unknown): void => {
    if (typeof answer !== 'object' || answer === null) return;
    const next = Object.fromEntries(
      Object.entries(answer).map(([flag, entry]: [string, unknown]) => [
        flag,
        typeof entry === 'object' && entry !== null && 'value' in entry ? entry.value : undefined,
      ]),
    );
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
      const url = `${settings.flagUrl || hosts.flags}${path}${contextText(context)}`;
      const answer = await fetch(url, { headers, credentials: 'omit' });
      const flags: unknown = answer.ok ? await answer.json() : null;
      // An answer for the user before must not replace the flags of this one.
      if (request === latest) take(flags);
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
      let timer: ReturnType<typeof setTimeout> | undefined;
      const timeUp = new Promise<void>((resolve) => {
        timer = setTimeout(resolve, timeoutMs);
      });
      await Promise.race([refresh(), timeUp]);
      clearTimeout(timer);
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
      fetch(`${settings.flagUrl || hosts.events}${ofPage ? `/events/bulk/${key}` : '/mobile'}`, {
        method: 'POST',
        headers: { ...headers, 'Content-Type': 'application/json', 'X-LaunchDarkly-Event-Schema': '4' },
        body: JSON.stringify([{ kind: 'custom', key: event, creationDate: Date.now(), context }]),
        credentials: 'omit',
      }).catch(() => {});
    },
    stop: () => {
      latest += 1;
      unwatch?.();
      unwatch = undefined;
      listeners.clear();
    },
  };
};
