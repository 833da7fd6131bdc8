import { TIMESTAMP_KEY } from '@korrin/domain/constants';
import { type GraphPoint, type UseBlock, useblocksGraphseries } from '@korrin/domain/usageGraph';
import { joinBlocks } from '../../home/usageSeries';

interface Window {
  t0: number;
  t1: number;
}

/** Returns the rate of a series at each of the ascending times, interpolated between the points of the series. */
const ratesAt = (points: readonly GraphPoint[], times: readonly number[]): number[] => {
  let next = 0;
  return times.map((time) => {
    while (next < points.length && points[next][0] < time) next += 1;
    const [before, after] = [points[next - 1], points[next]];
    if (!before || !after) return after?.[0] === time ? after[1] : 0;
    const way = (time - before[0]) / (after[0] - before[0]);
    return before[1] + (after[1] - before[1]) * way;
  });
};

/** Returns rows that contain all series in bits per second, so that the chart can show their values for the same moment. */
export const comparedUsage = (
  { t0, t1 }: Window,
  series: Readonly<Record<string, readonly UseBlock[] | undefined>>,
): Record<string, number>[] => {
  const lines = Object.entries(series).map(
    ([name, blocks]) => [name, useblocksGraphseries(joinBlocks(blocks ?? []), t0, t1)] as const,
  );
  const times = [...new Set(lines.flatMap(([, points]) => points.map(([time]) => time)))]
    .filter((time) => time >= t0 * 1000 && time <= t1 * 1000)
    .sort((a, b) => a - b);
  const rates = lines.map(([name, points]) => [name, ratesAt(points, times)] as const);
  return times.map((time, index) => ({
    [TIMESTAMP_KEY]: time,
    ...Object.fromEntries(rates.map(([name, values]) => [name, values[index]])),
  }));
};
