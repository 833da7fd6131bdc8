/*
 * Turns raw usage blocks into chart points, a maximum and axis ranges. Blocks with equal times are
 * merged first, then each series is converted and padded on its own, and both share one vertical
 * scale.
 */
import { type ChartDomain, calculateMaxAndDomain } from '@korrin/components/chartData';
import { TIMESTAMP_KEY } from '@korrin/domain/constants';
import { calculateTimespan } from '@korrin/domain/dates';
import { addZeroes, type UseBlock, useblocksGraphseries } from '@korrin/domain/usageGraph';

export interface UsageSource {
  t0?: number;
  t1?: number;
  netuseblocks?: readonly UseBlock[] | null;
}

type Point = Record<string, number>;

/** Adds up two blocks with the same time, because the graph can't draw them separately. */
export const joinBlocks = (blocks: readonly UseBlock[]): UseBlock[] => {
  // Only neighbours are compared, so equal times must be adjacent. [100, 5, 1] and [100, 3, 2]
  // become [100, 8, 3], in a new array that leaves the input blocks intact.
  const joined: UseBlock[] = [];
  for (const block of blocks) {
    const last = joined.at(-1);
    if (last && last[0] === block[0]) {
      joined[joined.length - 1] = [
        block[0],
        (last[1] ?? 0) + (block[1] ?? 0),
        (last[2] ?? 0) + (block[2] ?? 0),
      ];
    } else joined.push(block);
  }
  return joined;
};

const nothing = { points: [] as Point[], max: 0, domain: { x: [0, 0], y: [0, 1] } satisfies ChartDomain };

/** What the usage chart draws: the rate of each series over the timespan up to now. */
export const usageSeries = (
  source: UsageSource | null | undefined,
  timespan: number,
  names: readonly [download: string, upload: string],
): { points: Point[]; max: number; domain: ChartDomain } => {
  // A time of 0 counts as missing too.
  if (!source?.t0 || !source.t1) return nothing;
  const { t0, t1, netuseblocks } = source;
  const window = calculateTimespan(timespan);
  const [start, end] = [window.t0 * 1000, window.t1 * 1000];
  const blocks = joinBlocks(netuseblocks ?? []);
  const series = names.map((name, index) => {
    // The order of names matters: the first reads block[1], the second block[2].
    const points = useblocksGraphseries(
      blocks.map((block) => [block[0], block[index + 1]]),
      t0,
      t1,
    ).map(([time, rate]): Point => ({ [TIMESTAMP_KEY]: time, [name]: rate }));
    const { max } = calculateMaxAndDomain(points, start, end, name);
    return { max, points: addZeroes(points, start, end, TIMESTAMP_KEY, name, null, true) };
  });
  const max = Math.max(...series.map((one) => one.max));
  // With no usage max stays 0, but the axis still runs to 1 so that it has a height.
  return {
    points: series.flatMap((one) => one.points),
    max,
    domain: { x: [start, end], y: [0, max || 1] },
  };
};
