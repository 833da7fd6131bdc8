/** Phones handle the arrow keys of a connected keyboard themselves. */
export const movedByArrows = (
  _move: (direction: readonly [right: number, down: number]) => void,
): object => ({});
