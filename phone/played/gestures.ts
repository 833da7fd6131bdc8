// Plays drags: the events that the system reports while a finger moves.

import { bridge, emit, idle } from './bridge';
import { atOnce, type View } from './views';

/** The gestures that each view listens for, by the view's tag. */
const waiting = new Map<number, Set<number>>();

export const gestures = {
  install: () => true,
  attachGestureHandler: (gesture: number, view: number) =>
    void waiting.set(view, (waiting.get(view) ?? new Set()).add(gesture)),
  dropGestureHandler: (gesture: number) => {
    for (const held of waiting.values()) held.delete(gesture);
  },
  ...idle('createGestureHandler', 'updateGestureHandler', 'flushOperations'),
};

const [UNDETERMINED, BEGAN, ACTIVE, END] = [0, 2, 4, 5];
const STEPS = 5;
const START = 200;

/** A finger touches a view, moves down by `distance`, and lets go. */
export const drag = async (view: View, distance: number): Promise<void> => {
  const tell = (event: string, state: number, moved: number, oldState?: number) => {
    const place = { x: 5, y: 5 + moved, absoluteX: 20, absoluteY: START + moved };
    const movement = { translationX: 0, translationY: moved, velocityX: 0, velocityY: 0 };
    for (const handlerTag of [...(waiting.get(view.tag) ?? [])])
      atOnce(() =>
        emit(event, {
          handlerTag,
          state,
          oldState,
          numberOfPointers: 1,
          target: view.tag,
          ...place,
          ...movement,
        }),
      );
  };
  const pause = () => new Promise<void>((done) => void bridge.later(done, 20));
  tell('onGestureHandlerStateChange', BEGAN, 0, UNDETERMINED);
  tell('onGestureHandlerStateChange', ACTIVE, 1, BEGAN);
  for (let step = 1; step <= STEPS; step += 1) {
    await pause();
    tell('onGestureHandlerEvent', ACTIVE, (distance * step) / STEPS);
  }
  await pause();
  tell('onGestureHandlerStateChange', END, distance, ACTIVE);
};
