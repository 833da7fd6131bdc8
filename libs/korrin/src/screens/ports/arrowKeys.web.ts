import type { KeyboardEvent } from 'react';

type Direction = readonly [right: number, down: number];

const directions: Record<string, Direction | undefined> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Handles the keys of a group of buttons: the arrow keys move the focus inside the group, and the Tab key leaves it. */
export const movedByArrows = (move: (direction: Direction) => void): object => ({
  onKeyDown: (event: KeyboardEvent) => {
    const direction = directions[event.key];
    if (!direction) return;
    event.preventDefault();
    move(direction);
  },
});
