import { isNumber, isRecord } from '@korrin/domain/guards';

const SHOWN_SAMPLES = 60;

interface Point {
  x: number;
  y: number;
}

/** The latest traffic of the first uplink, as a gateway reports it. */
export const formatUplinkData = (samples: unknown): { download: Point[]; upload: Point[]; max: number } => {
  const series = { download: [] as Point[], upload: [] as Point[], max: 0 };
  for (const sample of Array.isArray(samples) ? samples.slice(-SHOWN_SAMPLES) : []) {
    const [x, rates] = Array.isArray(sample) ? sample : [];
    if (!isNumber(x) || !isRecord(rates)) continue;
    const [download, upload] = [rates.in, rates.out].map((rate) => (isNumber(rate) ? rate : 0));
    series.download.push({ x, y: download });
    series.upload.push({ x, y: upload });
    series.max = Math.max(series.max, download, upload);
  }
  return series;
};
