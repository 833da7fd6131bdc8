import type { KeyboardEvent } from 'react';

type Direction = readonly [right: number, down: number];

const directions: Record<string, Direction | undefined> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Lets the arrow keys move the focus inside a group of buttons. The Tab key isn't handled here, and leaves the group. */
export const movedByArrows = (move: (direction: Direction) => void): object => ({
  onKeyDown: (event: KeyboardEvent) => {
    const direction = directions[event.key];
    if (!direction) return;
    event.preventDefault();
    move(direction);
  },
});
