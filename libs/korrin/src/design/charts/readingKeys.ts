/** How far each key leads through the values of a chart, for a number of them. */
export const readingSteps: Readonly<Record<string, (count: number) => number>> = {
  ArrowLeft: () => -1,
  ArrowDown: () => -1,
  ArrowRight: () => 1,
  ArrowUp: () => 1,
  PageDown: (count) => -Math.ceil(count / 10),
  PageUp: (count) => Math.ceil(count / 10),
  Home: (count) => -count,
  End: (count) => count,
};
