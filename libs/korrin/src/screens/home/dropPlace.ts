/** The heights of the rows in their order, while one of them is dragged. A row that draws nothing has the height 0. */
export type RowHeights = readonly number[];

export const topOf = (heights: RowHeights, index: number): number =>
  heights.slice(0, index).reduce((sum, height) => sum + height, 0);

/** Returns the new index of a dragged row. It passes another row when its front edge crosses the middle of that row. */
export const dropPlace = (heights: RowHeights, from: number, top: number): number => {
  const bottom = top + heights[from];
  const middles = heights.map((height, index) => topOf(heights, index) + height / 2);
  // A row without height can't be seen, so passing it alone is no move.
  const isPassed = (index: number) =>
    heights[index] > 0 && (index < from ? top < middles[index] : bottom > middles[index]);
  const above = heights.findIndex((_, index) => index < from && isPassed(index));
  if (above >= 0) return above;
  return Math.max(
    from,
    heights.findLastIndex((_, index) => index > from && isPassed(index)),
  );
};

/** How far a row moves to make room. */
export const shiftOf = (heights: RowHeights, from: number, to: number, index: number): number => {
  if (index > from && index <= to) return -heights[from];
  return index < from && index >= to ? heights[from] : 0;
};
