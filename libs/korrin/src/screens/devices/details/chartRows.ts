import type { filterChannelUtilizationByDevice } from '@korrin/api/resources/wirelessStats';
import { isNumber, isRecord } from '@korrin/domain/guards';

type ChannelUtilization = ReturnType<typeof filterChannelUtilizationByDevice>;

/** Returns how busy the two bands of an access point were. Both are measured at the same times, so they share the rows. */
export const getDataPointsForAP = (utilization: ChannelUtilization) => {
  const { wifi0 = [], wifi1 = [] } = utilization ?? {};
  return wifi0.slice(0, wifi1.length).map(({ start_ts, utilization: busy }, index) => ({
    timestamp: new Date(start_ts).getTime(),
    wifi0: busy,
    wifi1: wifi1[index].utilization,
  }));
};

const SHOWN_SAMPLES = 60;

/** Converts the latest live samples of an uplink to chart rows, in kibibytes per second. */
export const formatUplinkData = (samples: unknown) =>
  (Array.isArray(samples) ? samples : []).slice(-SHOWN_SAMPLES).flatMap((sample: unknown) => {
    const [timestamp, traffic] = Array.isArray(sample) ? sample : [];
    if (!isNumber(timestamp) || !isRecord(traffic)) return [];
    return [{ timestamp, download: Number(traffic.in), upload: Number(traffic.out) }];
  });
