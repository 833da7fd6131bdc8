/** Phones lead the focus of a keyboard by themselves. */
export const movedByArrows = (
  _move: (direction: readonly [right: number, down: number]) => void,
): object => ({});
