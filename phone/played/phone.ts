// The simulated phone. This script runs before the app's bundle, in the same global scope.
import { bridge, call, emit, scope, unplayed } from './bridge';
import { tapNotification } from './expo';
import { shared } from './files';
import { drag } from './gestures';
import { dialogs, opened } from './modules';
import { stored } from './storage';
import * as views from './views';

/**
 * Maps the id that the app holds for an interval to the timer that is pending for it now.
 */
const loops = new Map<number, number>();
const repeat = (work: () => void, ms: number): number => {
  const turn = () => {
    // The next turn is booked before the work runs, so work that clears its own interval drops
    // that turn. Booked afterwards, the interval would go on.
    loops.set(id, bridge.later(turn, Math.max(1, ms)));
    work();
  };
  const id = bridge.later(turn, Math.max(1, ms));
  loops.set(id, id);
  return id;
};
/**
 * If interval 7 now waits on timer 8, clearing 7 drops 8. Timeouts and animation frames aren't in
 * `loops`, so their id is itself the timer.
 */
const stop = (id: number) => {
  bridge.drop(loops.get(id) ?? id);
  loops.delete(id);
};

type Work = (...args: unknown[]) => void;
Object.assign(scope, {
  RN$Bridgeless: true,
  nativePerformanceNow: bridge.now,
  nativeLoggingHook: (text: string, level: number) => bridge.say(level, text),
  setTimeout: (work: Work, ms?: number, ...args: unknown[]) => bridge.later(() => work(...args), ms),
  setInterval: (work: Work, ms = 0, ...args: unknown[]) => repeat(() => work(...args), ms),
  clearTimeout: stop,
  clearInterval: stop,
  requestAnimationFrame: (work: (now: number) => void) => bridge.later(() => work(bridge.now()), 16),
  cancelAnimationFrame: stop,
  HermesInternal: {
    hasPromise: () => true,
    hasES6Class: () => true,
    enablePromiseRejectionTracker: () => {},
    getRuntimeProperties: () => ({}),
  },
});

const phone = {
  ...views,
  dialogs,
  opened,
  shared,
  drag,
  emit,
  tapNotification,
  stored,
  /** What the simulated phone lacks, with the number of times that the app used it, as JSON. */
  unplayed: (): string => JSON.stringify([...unplayed]),
  // Needs the app's bundle to have run, since that is what registers the app under this name.
  start: (app: string): unknown =>
    call('AppRegistry', 'runApplication', app, { rootTag: 11, initialProps: {}, fabric: true }),
};
export type Phone = typeof phone;
scope.__phone = phone;
