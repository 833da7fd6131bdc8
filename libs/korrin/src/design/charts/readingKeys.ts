/** How many values each key moves forward or back in a chart with `count` values. */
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
