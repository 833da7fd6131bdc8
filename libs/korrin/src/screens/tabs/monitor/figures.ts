import type { NetworkConnectionsStats } from '@korrin/api/resources/wirelessStats';
import { calculateHighEventThreshold } from '@korrin/domain/highEvents';
import type { CardStatus } from './MonitorCard';

const MANY_FAILURES = 10;

export const failureStatus = (count: number): CardStatus => {
  if (count === 0) return 'positive';
  return count < MANY_FAILURES ? 'warning' : 'negative';
};

// Limits for the latency, in milliseconds
const QUICK = 32;
const SLOW = 256;

export const latencyStatus = (average: number | undefined): CardStatus => {
  if (!average) return 'disabled';
  if (average < QUICK) return 'positive';
  return average <= SLOW ? 'warning' : 'negative';
};

const steps = [
  ['ASSOC', 'assoc'],
  ['PSK', 'auth'],
  ['DHCP', 'dhcp'],
  ['DNS', 'dns'],
] as const;

/** Returns the share of attempts that didn't fail at each step; `undefined` if there were no attempts. */
export const associationRates = (stats: Partial<NetworkConnectionsStats>) => {
  const total = Object.values(stats).reduce((sum, count) => sum + count, 0);
  if (total === 0) return undefined;
  return steps.map(([step, failure]) => ({ step, rate: (total - (stats[failure] ?? 0)) / total }));
};

/** Returns how many clients had unusually many blocked requests. The list that opens from this figure uses the same threshold. */
export const countHighEventDevices = (counts: readonly number[]): number => {
  const threshold = calculateHighEventThreshold(counts) ?? Number.POSITIVE_INFINITY;
  return counts.filter((count) => count > threshold).length;
};
