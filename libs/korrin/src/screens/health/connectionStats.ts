import { GeneralStatus } from '@korrin/domain/enums';
import { associationStages, type ConnectionStats } from '@korrin/domain/wirelessHealth';

/** The stages of a connection, in their order, and the share of all attempts that failed at each. */
export const getDisplayableConnectionStats = (stats: ConnectionStats = {}) => {
  const total = Object.values(stats).reduce<number>((sum, count) => sum + (count ?? 0), 0);
  return [...associationStages].map(([stage, name]) => ({
    stage,
    name,
    failed: (stats[stage] ?? 0) / total,
  }));
};

/** Whether there were any attempts to connect. */
export const hasConnectionStats = (stats: ConnectionStats = {}): boolean =>
  Object.values(stats).some(Boolean);

export const getStatusFromRatio = (failed: number): GeneralStatus => {
  const percent = Math.round(failed * 100);
  if (!(percent >= 0 && percent <= 100)) return GeneralStatus.dormant;
  if (percent <= 25) return GeneralStatus.good;
  return percent <= 50 ? GeneralStatus.alerting : GeneralStatus.bad;
};

const QUICK = ['0', '1', '2', '4', '8', '16'];
const PASSABLE = ['32', '64', '128'];

/** Counts the packets with low, medium and high latency. The keys of `distribution` are the lower bounds of the latency. */
export const buildData = (
  distribution: Readonly<Record<string, number>> = {},
): { x: number; y: number }[] => {
  const sums = [0, 0, 0];
  for (const [bound, count] of Object.entries(distribution)) {
    if (QUICK.includes(bound)) sums[0] += count;
    else sums[PASSABLE.includes(bound) ? 1 : 2] += count;
  }
  return sums.map((y, index) => ({ x: index + 1, y }));
};
