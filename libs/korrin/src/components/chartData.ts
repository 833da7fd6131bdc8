import { TIMESTAMP_KEY } from '@korrin/domain/constants';
import { isNumber, isRecord } from '@korrin/domain/guards';
import { formatChartBits, formatPerSecond, type ValueUnit } from '@korrin/domain/traffic';

export type ChartRows = readonly object[];

export interface ChartDomain {
  x?: readonly [number, number];
  y?: readonly [number, number];
}

/** Returns the number in a field of the row; null if there is none. */
export const numberIn = (row: object, field: string): number | null => {
  const value = isRecord(row) ? row[field] : undefined;
  return isNumber(value) ? value : null;
};

const xFields = [TIMESTAMP_KEY, 'x'];

/** Whether all values in the rows are missing or 0. The times don't count. */
export const isEmptyKvoChartData = (data?: ChartRows | null): boolean =>
  !data?.some((row) => Object.entries(row).some(([field, value]) => value && !xFields.includes(field)));

/** The same check, for `KvoLineChart`. */
export const isEmptyChartData = isEmptyKvoChartData;

export const yAxisFormatter = ({ value, unit }: ValueUnit): string => formatPerSecond(`${value} ${unit}`);

/** Returns a formatter that shows all ticks in the same unit: the one that suits the greatest value. */
export const formatBitsAxis =
  (maxValue: number) =>
  (tick: number): string =>
    yAxisFormatter(formatChartBits(tick, maxValue));

export const calculateMaxAndDomain = (
  rows: ChartRows | null | undefined,
  start: number,
  end: number,
  yField = 'y',
): { max: number; domain: ChartDomain } => {
  const max = (rows ?? []).reduce((most, row) => Math.max(most, numberIn(row, yField) ?? 0), 0);
  return { max, domain: { x: [start, end], ...(max > 0 && { y: [0, max] as const }) } };
};
