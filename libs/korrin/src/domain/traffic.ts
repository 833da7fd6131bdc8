import { formatNumber } from './numberFormat';

/** Powers of 1024 by which a value is multiplied before it is formatted. */
export const BinaryPrefixUnits = { default: 0, kibi: 1, mebi: 2, gibi: 3 } as const;
export type BinaryPrefixUnits = (typeof BinaryPrefixUnits)[keyof typeof BinaryPrefixUnits];

export const KILOBITS_IN_MEGABITS = 1000;
export const MEGABITS_TO_MEBIBITS = 1.024;

export interface ValueUnit {
  value: number;
  unit: string;
}

/** Takes a formatted text such as "1.5 Kb" apart. */
export const parseValueUnit = (text: string): ValueUnit => {
  const number = /-?(\d+.?\d+|\d+)/.exec(text)?.[0];
  if (number === undefined) return { value: 0, unit: 'b' };
  return { value: Number.parseFloat(number), unit: text.replace(number, '').trim() };
};

interface ScaleOptions {
  scale?: BinaryPrefixUnits;
  isBits?: boolean;
}

export const formatScaled = (
  value: number,
  { scale = BinaryPrefixUnits.default, isBits = false }: ScaleOptions = {},
): string => {
  const text = formatNumber(value * 1024 ** scale, isBits ? '0.00bitb' : '0.00bb');
  const { value: number, unit } = parseValueUnit(text);
  return `${number}${unit}`;
};

export const formatBytes = (value: number, scale?: BinaryPrefixUnits): string =>
  formatScaled(value, { scale }).replace('i', '');

export const formatBits = (value: number, scale?: BinaryPrefixUnits): string =>
  formatScaled(value, { scale, isBits: true }).replace('ibit', 'b');

export const formatPerSecond = (text: string): string => `${text}/s`;

/** The cloud counts traffic in kibibytes. */
export const formatKibibytes = (value: number): string => formatBytes(value, BinaryPrefixUnits.kibi);
export const formatAndParseKibibytes = (value: number): ValueUnit => parseValueUnit(formatKibibytes(value));
export const formatKibibytesPerSecond = (value: number): string => formatPerSecond(formatKibibytes(value));

/** Bandwidth limits are chosen in decimal bits. */
export const formatTransferBits = (value: number, pattern = '0.[0] bitd'): string =>
  formatNumber(value, pattern).replace('bit', 'b').replace('k', 'K');
export const formatTransferBitsPerSecond = (value: number): string =>
  formatPerSecond(formatTransferBits(value));

/** The label of a tick on a bit-rate axis, in the unit of the axis's largest value. */
export const formatChartBits = (value: number, maximum: number): ValueUnit => {
  const { unit } = parseValueUnit(formatBits(maximum));
  if (!unit) return { value: 0, unit: 'b' };
  const power = unit === 'bit' ? 0 : 'KMGTPE'.indexOf(unit[0]) + 1;
  return {
    value: Math.round((value / 1000 ** power) * 100) / 100,
    unit: unit === 'bit' ? 'b' : unit,
  };
};

/** A limit in bits per second as the whole number that the cloud stores. */
export function kilobitsToMebibitsInt(value: number): number;
export function kilobitsToMebibitsInt(value?: number | null): number | undefined;
export function kilobitsToMebibitsInt(value?: number | null): number | undefined {
  return value === undefined || value === null ? undefined : Math.floor(value * 0.001 * 0.9765625);
}
