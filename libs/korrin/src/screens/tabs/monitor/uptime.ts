import { GeneralStatus } from '@korrin/domain/enums';
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import { statusForUptimePercent } from '../../health/uptime';
import type { CardStatus } from './MonitorCard';

const marks: Partial<Record<GeneralStatus, CardStatus>> = {
  [GeneralStatus.good]: 'positive',
  [GeneralStatus.alerting]: 'warning',
  [GeneralStatus.bad]: 'negative',
};

/** Returns the status for a site's uptime; 'disabled' if the uptime isn't known, as for a site without hardware. */
export const uptimeStatus = ({ ratio, isKnown }: { ratio: number; isKnown: boolean }): CardStatus =>
  (isKnown && marks[statusForUptimePercent(ratio)]) || 'disabled';

/** A time in milliseconds, and the status from then on. */
type Sample = readonly [time: number, status: number];

const UP = 4;
const NO_DATA = 0;

const colors: readonly ColorTokenName[] = [
  'dormant.bg.base',
  'negative.bg.base',
  'severeWarning.bg.base',
  'warning.bg.base',
  'positive.bg.base',
];

/** Returns a site's uptime, and the bar that shows when it was up. The last sample only marks the end of the one before it. */
export const uptimeOf = (samples: readonly Sample[]) => {
  const last = samples.at(-1);
  if (!last) return { ratio: 0, isKnown: false, segments: [], times: [] };
  const times = samples.map(([time]) => time);
  const start = Math.min(...times);
  const end = Math.max(...times);
  // A single sample has no duration, so the whole bar shows its status.
  const stretches =
    end > start
      ? samples
          .slice(0, -1)
          .map(([time, status], index) => ({ share: (times[index + 1] - time) / (end - start), status }))
      : [{ share: 1, status: last[1] }];
  return {
    ratio: stretches.reduce((sum, { share, status }) => (status === UP ? sum + share : sum), 0),
    isKnown: stretches.some(({ status }) => status !== NO_DATA),
    segments: stretches.map(({ share, status }) => ({ percentage: share, color: colors[status] })),
    times: [start, (start + end) / 2, end],
  };
};
