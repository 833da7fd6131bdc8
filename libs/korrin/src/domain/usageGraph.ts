/** [end of the interval in unix seconds, received, sent], the amounts in kibibytes. */
export type UseBlock = readonly (number | null | undefined)[];
/** [time in milliseconds, bits per second]. */
export type GraphPoint = [time: number, rate: number];

export const BITS_IN_A_KIBIBYTE = 8192;

const timeOf = (block: UseBlock): number => block[0] ?? 0;

/** How many blocks of a sorted series end at or before a time. */
const timeseries_upper_bound = (blocks: readonly UseBlock[], time: number): number => {
  let low = 0;
  let high = blocks.length;
  while (low < high) {
    const middle = Math.floor((low + high) / 2);
    if (timeOf(blocks[middle]) <= time) low = middle + 1;
    else high = middle;
  }
  return low;
};

/**
 * Returns the points of a stepped usage chart, with a short slope at each change of rate. If there are at least two blocks,
 * writes the kibibytes received and sent between `t0` and `t1` to `totals`.
 */
export const useblocksGraphseries = (
  blocks: readonly UseBlock[] | null | undefined,
  t0: number,
  t1: number,
  totals?: number[],
): GraphPoint[] => {
  if (!blocks || blocks.length < 2) {
    return [
      [t0 * 1000, 0],
      [t1 * 1000, 0],
    ];
  }

  let index = Math.max(timeseries_upper_bound(blocks, t0) - 1, 1);
  let start = timeOf(blocks[index - 1]);
  let end = timeOf(blocks[index]);
  let interval = end - start;
  let previousInterval = interval + 1;
  const widestSlope = (t1 - t0) / 64;
  const points: GraphPoint[] = [[(start - previousInterval / 2) * 1000, 0]];
  let lastRate = 0;
  let receivedInWindow = 0;
  let sentInWindow = 0;

  for (;;) {
    if (interval === 0) throw new Error('bad blockseries');
    const [, received, sent] = blocks[index] ?? [];
    const receivedAmount = received ?? 0;
    const sentAmount = sent ?? 0;
    let rate = 0;
    if (receivedAmount || sentAmount) {
      const reachesOut = start < t0 || end > t1;
      const fraction = reachesOut ? (Math.min(end, t1) - Math.max(start, t0)) / interval : 1;
      if (fraction >= 0) {
        receivedInWindow += receivedAmount * fraction;
        sentInWindow += sentAmount * fraction;
      }
      rate = ((receivedAmount + sentAmount) * BITS_IN_A_KIBIBYTE) / interval;
    }

    const isDone = start >= t1 || (index >= blocks.length && rate === 0);
    if (rate === lastRate) {
      points.push([(isDone ? start : start + interval / 2) * 1000, rate]);
    } else {
      const width = Math.min(previousInterval, interval, widestSlope);
      const slopeStart = (start - width / 2) * 1000;
      if (slopeStart > points[points.length - 1][0]) points.push([slopeStart, lastRate]);
      points.push([(start + width / 2) * 1000, rate]);
    }
    if (isDone) {
      if (totals) {
        totals[0] = receivedInWindow;
        totals[1] = sentInWindow;
      }
      return points;
    }

    index += 1;
    // After the last block, the chart falls to zero over one more interval.
    const next = index < blocks.length ? timeOf(blocks[index]) : end + interval;
    previousInterval = interval;
    interval = next - end;
    start = end;
    end = next;
    lastRate = rate;
  }
};

export interface ChartPoint {
  x: number;
  y: number;
}

export const formatUseBlocks = (
  points: readonly UseBlock[] | null | undefined,
  toSeconds: boolean = false,
): ChartPoint[] =>
  (points ?? []).map(([time, received, sent]) => ({
    x: (time ?? 0) / (toSeconds ? 1000 : 1),
    y: (received ?? 0) + (sent ?? 0),
  }));

/** Adds zero points at `t0` and `t1` to the list itself, if the list begins later or ends earlier. */
export const addZeroes = <P extends object, L extends P[] | null | undefined>(
  points: L,
  t0: number,
  t1: number,
  xKey: string,
  yKey: string,
  y2Key?: string | null,
  inMilliseconds: boolean = false,
): L => {
  if (!points?.length) return points;
  const [start, end] = inMilliseconds ? [t0, t1] : [t0 * 1000, t1 * 1000];
  const list: object[] = points;
  const xOf = (point: object): number => Number(Object.entries(point).find(([key]) => key === xKey)?.[1]);
  const zeroAt = (x: number) => ({ [xKey]: x, [yKey]: 0, ...(y2Key && { [y2Key]: 0 }) });
  if (xOf(list[0]) > start) list.unshift(zeroAt(start));
  if (xOf(list[list.length - 1]) < end) list.push(zeroAt(end));
  return points;
};
