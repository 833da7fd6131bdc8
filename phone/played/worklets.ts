// Connects the app's script with the script engine for animations.
import type { AnimatingLink } from './animatingSide';
import { bridge, FATAL, idle, nativeModule, note, scope } from './bridge';
import { type Packed, pack, special, unpack } from './packing';
import { command, getBoundingClientRect, listeners, setNativeProps, tagged, type View } from './views';

type Work = (...args: unknown[]) => unknown;

special.Function = ([work]) => work;

/**
 * Holds the packed content of each synchronizable under its handle object. The keys are weak, so
 * an entry doesn't keep a handle alive that nobody else holds.
 */
const values = new WeakMap<object, Packed>();
/**
 * Unpacks the stored value anew at each read, so both getters see what synchronizableSetBlocking
 * stored last.
 */
const held = (shared: object) => unpack(values.get(shared));
const sharedValues = {
  createSynchronizable: (initial: Packed) => {
    const shared = pack('Synchronizable')();
    values.set(shared, initial);
    return shared;
  },
  synchronizableGetDirty: held,
  synchronizableGetBlocking: held,
  synchronizableSetBlocking: (shared: object, value: Packed) => void values.set(shared, value),
  ...idle('synchronizableLock', 'synchronizableUnlock'),
};

const link: AnimatingLink = {
  now: bridge.now,
  later: bridge.later,
  say: bridge.say,
  shared: sharedValues,
  // Unpacks and calls the script's function in a later task, so the animating side goes on before
  // the function runs. Without packed arguments the function is called with none.
  callScript: (work, args) =>
    void bridge.later(() => (unpack(work) as Work)(...((args ? unpack(args) : []) as unknown[]))),
  updateProps: (changes) => {
    for (const { shadowNodeWrapper, updates } of changes) setNativeProps(shadowNodeWrapper as View, updates);
  },
  // Gives null for a tag without a view. The rectangle's corner serves as both pairs of
  // coordinates: a view at 10, 20 has x and pageX 10, y and pageY 20.
  measure: (tag) => {
    const view = tagged(tag);
    if (!view) return null;
    const [x, y, width, height] = getBoundingClientRect(view);
    return { x, y, width, height, pageX: x, pageY: y };
  },
  command: (view, name, args) => command(view as View, name, args),
};
const side = bridge.startAnimatingSide(link);

/**
 * Logs an error instead of throwing it, so one failing event handler doesn't keep the listener
 * below from running the next.
 */
const run = (work: Packed, ...args: unknown[]) => {
  try {
    side.run(work, ...args);
  } catch (error) {
    bridge.say(
      FATAL,
      `on the animating side: ${error instanceof Object && 'stack' in error ? error.stack : error}`,
    );
  }
};
/**
 * Returns the unpacked result at once. Unlike run, it lets an error reach the caller.
 */
const runNow = (work: Packed) => unpack(side.run(work));
const noFlags = { getStaticFeatureFlag: () => false, setDynamicFeatureFlag: () => {} };

const kinds = [
  ...['', 'String', 'Number', 'Boolean', 'BigInt', 'Undefined', 'Null', 'TurboModuleLike', 'Object'],
  ...['HostObject', 'Array', 'Map', 'Set', 'Initializer', 'Function', 'Worklet', 'Import'],
];

/**
 * Builds most names from the kinds: '' gives createSerializable, and 'Map' gives
 * createSerializableMap.
 */
export const installWorklets = (): boolean => {
  scope.__workletsModuleProxy = nativeModule('worklets', {
    ...Object.fromEntries(kinds.map((kind) => [`createSerializable${kind}`, pack(kind)])),
    ...sharedValues,
    ...noFlags,
    createCustomSerializable: pack('Custom'),
    createShareable: pack('Shareable'),
    scheduleOnUI: (work: Packed) => void bridge.later(() => run(work)),
    runOnUISync: runNow,
    // The runtime's id is ignored, because work for any runtime goes to the one animating side.
    runOnRuntimeSyncWithId: (_: number, work: Packed) => runNow(work),
    scheduleOnRuntimeWithId: (_: number, work: Packed) => void bridge.later(() => run(work)),
    createWorkletRuntime: () => ({}),
    getUIRuntimeHolder: () => ({}),
    getUISchedulerHolder: () => ({}),
  });
  return true;
};

interface Handler {
  work: Packed;
  event: string;
  tag: number;
}
const handlers = new Map<number, Handler>();
/**
 * Counts for event handlers and keyboard subscriptions together, so their ids never coincide. The
 * first id is 1.
 */
let lastId = 0;
const newId = () => {
  lastId += 1;
  return lastId;
};

/** Passes the events of views to functions in the script engine for animations. */
listeners.add((view, type, event) => {
  // A handler may have registered either form of the name. For topScroll on view 7, a handler of
  // onScroll gets the eventName "7onScroll".
  const name = type.replace(/^top/, 'on');
  for (const { work, event: wanted, tag } of handlers.values()) {
    if (tag === view.tag && (wanted === name || wanted === type)) {
      run(work, { ...event, eventName: `${tag}${wanted}` });
    }
  }
});

export const installReanimated = (): boolean => {
  scope.__reanimatedModuleProxy = nativeModule('reanimated', {
    ...noFlags,
    registerEventHandler: (work: Packed, event: string, tag: number) => {
      const id = newId();
      handlers.set(id, { work, event, tag });
      return id;
    },
    unregisterEventHandler: (id: number) => void handlers.delete(id),
    registerSensor: () => {
      note('sensors');
      return -1;
    },
    subscribeForKeyboardEvents: newId,
    unsubscribeFromKeyboardEvents: () => {},
    getSettledUpdates: () => [],
  });
  return true;
};
