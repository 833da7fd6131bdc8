/*
 * Lets an animation skip to its end: starting one schedules a timer of 1 ms, and when that fires
 * the node takes its target value and the callback is told. Stopping goes through the same ending
 * function in `running`, but leaves the node's value as it is. Values are kept by node tag in
 * `values`, and a change made through `put` is also emitted as an event if the app listens to that
 * tag.
 */
import { bridge, idle } from './bridge';

type Emit = (event: string, ...args: unknown[]) => void;

/** Ends React Native's own animations at once, and calls their callbacks. */
export const animations = (emit: Emit) => {
  const values = new Map<number, number>();
  const heard = new Set<number>();
  const running = new Map<number, (finished: boolean) => void>();

  const put = (tag: number, value: number) => {
    values.set(tag, value);
    if (heard.has(tag)) emit('onAnimatedValueUpdate', { tag, value, offset: 0 });
  };
  const animate = (
    id: number,
    tag: number,
    { iterations, toValue }: { iterations?: number; toValue?: number },
    done?: (end: object) => void,
  ) => {
    // `iterations: -1` is an endless loop, which only `stopAnimation` ends.
    const timer = iterations === -1 ? undefined : bridge.later(() => running.get(id)?.(true), 1);
    // For a node at 0 with `toValue: 1`, the timer reports `finished: true, value: 1`, while an
    // earlier stop reports `finished: false, value: 0`.
    running.set(id, (finished) => {
      // The entry goes first, so stopping the same id from within `done` finds nothing and can't
      // end it twice.
      running.delete(id);
      bridge.drop(timer);
      if (finished && typeof toValue === 'number') put(tag, toValue);
      done?.({ finished, value: values.get(tag) ?? 0, offset: 0 });
    });
  };

  return {
    createAnimatedNode: (tag: number, { type, value }: { type: string; value?: number }) => {
      if (type === 'value' && value !== undefined) values.set(tag, value);
    },
    dropAnimatedNode: (tag: number) => void values.delete(tag),
    getValue: (tag: number, told: (value: number) => void) => told(values.get(tag) ?? 0),
    setAnimatedNodeValue: put,
    startListeningToAnimatedNodeValue: (tag: number) => void heard.add(tag),
    stopListeningToAnimatedNodeValue: (tag: number) => void heard.delete(tag),
    startAnimatingNode: animate,
    stopAnimation: (id: number) => running.get(id)?.(false),
    // These do nothing, because the steps of an animation aren't drawn.
    ...idle(
      ...['updateAnimatedNodeConfig', 'connectAnimatedNodes', 'disconnectAnimatedNodes'],
      ...['setAnimatedNodeOffset', 'flattenAnimatedNodeOffset', 'extractAnimatedNodeOffset'],
      ...['connectAnimatedNodeToView', 'disconnectAnimatedNodeFromView', 'restoreDefaultValues'],
      ...['addAnimatedEventToView', 'removeAnimatedEventFromView', 'addListener', 'removeListeners'],
      ...['startOperationBatch', 'finishOperationBatch'],
    ),
  };
};
