import { isNumber, isRecord } from '@korrin/domain/guards';
import { BITS_IN_A_KIBIBYTE } from '@korrin/domain/usageGraph';

const SHOWN_SAMPLES = 60;

interface Point {
  x: number;
  y: number;
}

/** The latest traffic of the first uplink, in bits per second. The gateway reports it in kibibytes per second. */
export const formatUplinkData = (samples: unknown): { download: Point[]; upload: Point[]; max: number } => {
  const series = { download: [] as Point[], upload: [] as Point[], max: 0 };
  for (const sample of Array.isArray(samples) ? samples.slice(-SHOWN_SAMPLES) : []) {
    const [x, rates] = Array.isArray(sample) ? sample : [];
    if (!isNumber(x) || !isRecord(rates)) continue;
    const [download, upload] = [rates.in, rates.out].map((rate) =>
      isNumber(rate) ? rate * BITS_IN_A_KIBIBYTE : 0,
    );
    series.download.push({ x, y: download });
    series.upload.push({ x, y: upload });
    series.max = Math.max(series.max, download, upload);
  }
  return series;
};
