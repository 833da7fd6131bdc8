import { LATENCY_LIMIT, LOSS_LIMIT } from '@korrin/domain/constants';

export const PING_RESULT_GROUP = { ok: 'ok', loss: 'loss', unacceptable: 'unacceptable' } as const;
export type PingResultGroup = (typeof PING_RESULT_GROUP)[keyof typeof PING_RESULT_GROUP];

const LOST = -1;
const ALL_LOST = 100;

// A missing figure doesn't pass: `NaN` fails every comparison.
export const isPassingLatency = (latency = Number.NaN): boolean => latency <= LATENCY_LIMIT;
export const isPassingLossRate = (rate = Number.NaN): boolean => rate <= LOSS_LIMIT;

export const getResultGroup = (averageLatency?: number, lossRate?: number): PingResultGroup => {
  if (lossRate === ALL_LOST) return PING_RESULT_GROUP.unacceptable;
  return isPassingLatency(averageLatency) && isPassingLossRate(lossRate)
    ? PING_RESULT_GROUP.ok
    : PING_RESULT_GROUP.loss;
};

/** Percent of the pings that got no answer. */
export const getLossRate = (pings: readonly number[]): number | undefined =>
  pings.length > 0 ? (pings.filter((ping) => ping === LOST).length * 100) / pings.length : undefined;

/** The average over all pings. A lost ping counts as 0 ms. */
export const getAverageLatency = (pings: readonly number[]): number | undefined =>
  pings.length > 0
    ? pings.reduce((sum, ping) => (ping === LOST ? sum : sum + ping), 0) / pings.length
    : undefined;

export const CLOUD_RESULT = {
  unreachable: 'unreachable',
  poor: 'poor',
  silent: 'silent',
  reachable: 'reachable',
} as const;
export type CloudResult = (typeof CLOUD_RESULT)[keyof typeof CLOUD_RESULT];

/** Rates a device's connection to the cloud by all pings that the device has reported. */
export const gradeCloudPings = (pings: readonly number[]): CloudResult => {
  const lossRate = getLossRate(pings);
  const latency = getAverageLatency(pings);
  if (lossRate === undefined || latency === undefined) return CLOUD_RESULT.silent;
  if (lossRate === ALL_LOST) return CLOUD_RESULT.unreachable;
  return latency > LATENCY_LIMIT || lossRate > LOSS_LIMIT ? CLOUD_RESULT.poor : CLOUD_RESULT.reachable;
};
