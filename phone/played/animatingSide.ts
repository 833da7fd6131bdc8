// Plays the phone's second script engine, which runs animations. It gets its functions as text.
import type { AnimatingSide } from './bridge';
import { type Packed, pack, special, unpack, unpackRecord } from './packing';

type Work = (...args: unknown[]) => unknown;

/** What the app's script engine offers to the engine for animations. */
export interface AnimatingLink {
  /**
   * Runs the work after `ms` milliseconds.
   */
  now: () => number;
  later: (work: () => void, ms?: number) => number;
  say: (level: number, text: string) => void;
  shared: object;
  callScript: (work: Packed | Work, args?: Packed) => void;
  updateProps: (changes: { shadowNodeWrapper: unknown; updates: object }[]) => void;
  measure: (tag: number) => object | null;
  command: (view: unknown, name: string, args: unknown) => void;
}

const scope = globalThis as unknown as Record<string, unknown>;
/**
 * Has to be on the global object before this text runs.
 */
const link = scope.__link as AnimatingLink;
/**
 * Compiled worklets by their hash, so that the same source is compiled only once.
 */
const functions = new Map<unknown, Work>();

// Makes a callable function from the source text of a worklet. The compiled code is shared, but
// each copy is bound to its own unpacked record, so two worklets with the same code keep their own
// values. Through `_recur` the code can call itself with that record.
special.Worklet = ([parts]) => {
  const self = unpackRecord(parts);
  const { __workletHash: hash, __initData: source } = self;
  const known = functions.get(hash);
  const work: Work = known ?? new Function(`return (${(source as { code: string }).code}\n)`)();
  functions.set(hash, work);
  const bound = work.bind(self);
  self._recur = bound;
  return bound;
};
special.Initializer = ([parts]) => (unpackRecord(parts).__init as Work)();
// A function of the other side can't run here, so calling it throws. It still carries its packed
// form, with which it can be handed back.
special.Function = ([work], packed) => {
  const fail = () => {
    throw new Error(`The animating side called ${(work as Work).name || 'a function'} of the other side`);
  };
  return Object.assign(fail, { __remoteFunction: packed });
};
// Unpacks the initial value into a host object, and lets the decorator extend it if there is one.
special.Shareable = ([, initial, , decorator]) => {
  const made = { isHost: true, __shareableRef: true, value: unpack(initial) };
  const decorate = unpack(decorator) as Work | undefined;
  return decorate ? decorate(made) : made;
};

/**
 * Each name becomes a global such as `_createSerializableString`, which packs a value as that
 * kind.
 */
const kinds = [
  'String',
  'Number',
  'Boolean',
  'BigInt',
  'Undefined',
  'Null',
  'HostObject',
  'Array',
  'Synchronizable',
];

Object.assign(scope, {
  global: scope,
  __RUNTIME_KIND: 2,
  _WORKLET: true,
  performance: { now: link.now },
  // A frame comes about every 16 ms. The work gets the time at which it runs, not the time at
  // which it was asked for.
  requestAnimationFrame: (work: (now: number) => void) => link.later(() => work(link.now()), 16),
  _getAnimationTimestamp: link.now,
  _toString: String,
  _log: (what: unknown) => link.say(1, String(what)),
  ...Object.fromEntries(kinds.map((kind) => [`_createSerializable${kind}`, pack(kind)])),
  _createSerializable: (value: unknown) => pack(value && typeof value === 'object' ? 'Object' : '')(value),
  _scheduleRemoteFunctionOnJS: link.callScript,
  _scheduleHostFunctionOnJS: link.callScript,
  _updateProps: link.updateProps,
  _measure: link.measure,
  _dispatchCommand: link.command,
  _notifyAboutProgress: () => {},
  _notifyAboutEnd: () => {},
  _setGestureState: () => {},
  __customSerializationRegistry: [],
  __workletsModuleProxy: link.shared,
});

const side: AnimatingSide = {
  run: (work, ...args) => {
    const answer = (unpack(work) as Work)(...args);
    // Runs what the work has queued before the answer goes back, once a queue has been installed.
    (scope.__callMicrotasks as Work | undefined)?.();
    return answer;
  },
};
scope.__side = side;
