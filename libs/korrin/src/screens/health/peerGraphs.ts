/** The data of the status bars of site-to-site tunnels, for one peer (another site of the VPN) or for all together. */

import type { GraphColor } from '@korrin/components/LegacySingleBarGraph';
import { LUMO_HEALTH_COLOR_STATUSES } from '@korrin/domain/constants';
import type { VpnOutagePoint } from '@korrin/store/reducers/vpn';

export interface BarSegment<Color = string> {
  /** Share of the timespan, from 0 to 1. */
  percentage: number;
  color?: Color;
}

/** The status of a tunnel that is up. */
const UP = 4;

const nowInSeconds = () => Math.floor(Date.now() / 1000);

const getColor = (status: VpnOutagePoint['status']) => (Number(status) === UP ? 'online' : 'offline');

/** Returns the bar of one peer's tunnel. Before the first sample in the timespan, the bar shows that sample's status. */
export const getPeerGraphData = (
  samples: readonly VpnOutagePoint[] | undefined,
  timespan: number,
): BarSegment<'online' | 'offline'>[] => {
  const newest = samples?.at(-1);
  if (!samples || !newest) return [];
  const now = nowInSeconds();
  let from = now - timespan;
  const recent = samples.filter(({ ts }) => ts > from);
  if (recent.length === 0) return [{ percentage: 1, color: getColor(newest.status) }];

  let { status } = recent[0];
  const segments: BarSegment<'online' | 'offline'>[] = [];
  const closeAt = (ts: number) =>
    segments.push({ percentage: (ts - from) / timespan, color: getColor(status) });
  for (const sample of recent) {
    if (sample.status === status) continue;
    closeAt(sample.ts);
    from = sample.ts;
    status = sample.status;
  }
  closeAt(now);
  return segments;
};

export const colorMap = {
  positive: 'positive.icon.base',
  negative: 'negative.icon.base',
  dormant: 'dormant.icon.base',
} as const;
type PeerColor = (typeof colorMap)[keyof typeof colorMap];

const colorOf = (status: VpnOutagePoint['status']): PeerColor => {
  const code = Number(status);
  if (code === UP) return colorMap.positive;
  return code > UP ? colorMap.dormant : colorMap.negative;
};

/** Returns the bar of one or more peers, whose `points` are sorted by time. While the peers disagree, it shows a problem. */
export const getPeerGraphDataLumo = (
  points: readonly (VpnOutagePoint & { peerId?: string })[] | undefined,
  timespan: number,
): BarSegment<PeerColor>[] => {
  if (!points?.length) return [];
  const now = nowInSeconds();
  const start = now - timespan;
  let from = start;
  let color: PeerColor = colorMap.dormant;
  const latest = new Map<string | undefined, PeerColor>();
  const segments: BarSegment<PeerColor>[] = [];
  for (const { ts, status, peerId } of points) {
    latest.set(peerId, colorOf(status));
    const colors = new Set(latest.values());
    const next = colors.size === 1 ? colorOf(status) : colorMap.negative;
    if (next === color) continue;
    // The cloud also returns the status from before the timespan.
    const at = Math.max(ts, start);
    // The bar would draw even an empty segment one point wide.
    if (at > from) segments.push({ percentage: (at - from) / timespan, color });
    from = at;
    color = next;
  }
  segments.push({ percentage: (now - from) / timespan, color });
  return segments;
};

const unquellonizedColor = (color?: string): GraphColor => {
  const { good, bad, offline } = LUMO_HEALTH_COLOR_STATUSES;
  if (color === colorMap.positive) return good;
  return color === colorMap.negative ? bad : offline;
};

/** Converts the colours of a bar for the older screens. */
export const lumoMapPeerGraphDataToNonQuellonColors = (
  segments: readonly BarSegment[],
): BarSegment<GraphColor>[] =>
  segments.map((segment) => ({ ...segment, color: unquellonizedColor(segment.color) }));
