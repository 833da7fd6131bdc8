/*
 * Keeps a short log of events in memory and also sends them in batches to an analytics service, if
 * one is configured. Calls to `analytics` pass through `collect`, which stamps and queues an
 * entry, and `send` empties the queue after a delay or when the app goes to the background. The
 * queue, the user and the consent flag are shared by the whole module. `perf` is separate: it
 * wraps spans from the crash reports and has its own switch.
 */
import { onAppStateChange } from './appState';
import { startRunningSpan } from './crashReports';
import { getUniqueId } from './deviceInfo';
import { settings } from './settings';

export type EventParams = Record<string, unknown>;

export interface AnalyticsEvent {
  name: string;
  params: EventParams;
  occurred: Date;
}

const KEPT = 200;
const recorded: AnalyticsEvent[] = [];

/** The latest events, oldest first. They are recorded even without an analytics service. */
export const recordedEvents = (): readonly AnalyticsEvent[] => recorded;

interface Entry extends EventParams {
  type: 'track' | 'identify' | 'screen';
  timestamp: string;
}

const SEND_AFTER = 5000;

const state: {
  collecting: boolean;
  userId: string | null;
  waiting: Entry[];
  timer?: ReturnType<typeof setTimeout>;
  watching: boolean;
} = { collecting: true, userId: null, waiting: [], watching: false };

const send = async (): Promise<void> => {
  clearTimeout(state.timer);
  state.timer = undefined;
  // The queue is emptied before the request starts, so events that arrive meanwhile go into the
  // next batch and none is sent twice.
  const batch = state.waiting.splice(0);
  if (!batch.length) return;
  try {
    // `keepalive` lets the request outlive the page, which matters for a batch sent on the way to
    // the background. An error status doesn't make `fetch` reject, so such a batch isn't sent
    // again either.
    await fetch(settings.analyticsUrl, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ writeKey: settings.analyticsKey, batch }),
      credentials: 'omit',
      keepalive: true,
    });
  } catch {
    // Events that can't be sent are lost: no user waits for them.
  }
};

/** Queues an event. The queue is sent a few seconds later, or when the app goes to the background. */
const collect = (entry: Pick<Entry, 'type'> & EventParams): void => {
  // Entries that arrive without a service or while collecting is off are dropped, not kept for
  // later.
  if (!settings.analyticsKey || !settings.analyticsUrl || !state.collecting) return;
  state.waiting.push({
    ...entry,
    anonymousId: getUniqueId(),
    userId: state.userId ?? undefined,
    timestamp: new Date().toISOString(),
  });
  // Only the first entry of a batch starts the timer: entries at 0 and 4 seconds both leave at 5
  // seconds.
  state.timer ??= setTimeout(send, SEND_AFTER);
  // One subscription serves for the life of the module, so it is made just once, with the first
  // entry that is queued.
  if (state.watching) return;
  state.watching = true;
  onAppStateChange((activity) => {
    if (activity === 'background') send();
  });
};

const record = (name: string, params: EventParams): void => {
  recorded.push({ name, params, occurred: new Date() });
  // The 201st event pushes out the oldest.
  if (recorded.length > KEPT) recorded.shift();
};

/** These functions never reject, and resolve before anything is sent. */
export const analytics = {
  logEvent: async (name: string, params: EventParams = {}): Promise<void> => {
    record(name, params);
    collect({ type: 'track', event: name, properties: params });
  },
  setUserId: async (id: string | null): Promise<void> => {
    // Set before `collect`, which reads it for the entry. With null, later entries carry no user
    // and nothing is queued here.
    state.userId = id;
    if (id) collect({ type: 'identify' });
  },
  setUserProperty: async (name: string, value: string | null): Promise<void> =>
    collect({ type: 'identify', traits: { [name]: value } }),
  setAnalyticsCollectionEnabled: async (enabled: boolean): Promise<void> => {
    state.collecting = enabled;
    // What is still waiting is discarded too. The log in memory goes on regardless.
    if (!enabled) state.waiting = [];
  },
  logScreenView: async (view: { screen_name: string; screen_class: string }): Promise<void> => {
    record('screen_view', view);
    collect({ type: 'screen', name: view.screen_name, properties: view });
  },
};

export interface Trace {
  putAttribute(name: string, value: string): void;
  putMetric(name: string, value: number): void;
  stop(): Promise<void>;
}

let isMeasuring = true;

export const perf = {
  setPerformanceCollectionEnabled: async (enabled: boolean): Promise<void> => {
    isMeasuring = enabled;
  },
  startTrace: async (name: string): Promise<Trace> => {
    // The switch is read only here, so a trace that has begun carries on when measuring is turned
    // off. Without a span, the methods below do nothing.
    let span = isMeasuring ? startRunningSpan(name) : null;
    return {
      putAttribute: (attribute, value) => span?.setAttribute(attribute, value),
      putMetric: (metric, value) => span?.setAttribute(metric, value),
      stop: async () => {
        span?.end();
        // Makes a second `stop`, or an attribute set after it, do nothing.
        span = null;
      },
    };
  },
};
