/** Calculates the threshold above which a count is unusually high. It's `undefined` without data, or if all counts are equal. */

type Values = readonly number[] | null | undefined;
type Maybe = number | null | undefined;

const isValid = (values: Values, count: Maybe): values is readonly number[] =>
  Boolean(count) &&
  Boolean(values?.length) &&
  Number(count) >= (values?.length ?? 0) &&
  values?.some(Number.isNaN) === false;

const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0);

/** `count` may be higher than the number of values: those left out count as zero. */
export const mean = (values: Values, count: Maybe): number | undefined =>
  isValid(values, count) ? sum(values) / Number(count) : undefined;

export const standardDeviation = (values: Values, count: Maybe): number | undefined => {
  const average = mean(values, count);
  return values && average
    ? Math.sqrt(sum(values.map((value) => (value - average) ** 2)) / Number(count))
    : undefined;
};

export const outlierThreshold = (average: Maybe, deviation: Maybe, factor: Maybe): number | undefined =>
  average && deviation && factor ? average + deviation * factor : undefined;

/** Two standard deviations above the mean. */
export const calculateHighEventThreshold = (counts: Values): number | undefined =>
  outlierThreshold(mean(counts, counts?.length), standardDeviation(counts, counts?.length), 2);
