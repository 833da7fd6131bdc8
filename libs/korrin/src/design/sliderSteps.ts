export interface SliderRange {
  minimumValue: number;
  maximumValue: number;
  step?: number;
}

const TOLERANCE = 1e-9;
const isMultiple = (value: number, unit: number) =>
  Math.abs(value / unit - Math.round(value / unit)) < TOLERANCE;

/** Removes the rounding error of fractional steps, such as in 0.30000000000000004. */
const tidy = (value: number) => Number(value.toPrecision(12));

/** How far apart the marked values are. */
export const getMarkSkip = (step: number): number => (step <= 1 ? 5 : step);

/** Returns the values that have a mark on the track. */
export const markedValues = ({ minimumValue, maximumValue, step = 0 }: SliderRange): number[] => {
  if (!(step > 0)) return [];
  const count = Math.floor((maximumValue - minimumValue) / step + TOLERANCE) + 1;
  return Array.from({ length: Math.max(0, count) }, (_, index) => tidy(minimumValue + index * step)).filter(
    (value) => isMultiple(value, getMarkSkip(step)) || Math.abs(value - maximumValue) < TOLERANCE,
  );
};

/** Returns the value for a place on the track, from 0 at the left end to 1 at the right end. */
export const valueAt = (place: number, { minimumValue, maximumValue, step = 0 }: SliderRange): number => {
  const raw = minimumValue + Math.min(1, Math.max(0, place)) * (maximumValue - minimumValue);
  if (!(step > 0)) return raw;
  const steps = Math.min(
    Math.round((raw - minimumValue) / step),
    Math.floor((maximumValue - minimumValue) / step + TOLERANCE),
  );
  return tidy(minimumValue + steps * step);
};

export const placeOf = (value: number, { minimumValue, maximumValue }: SliderRange): number =>
  maximumValue > minimumValue
    ? Math.min(1, Math.max(0, (value - minimumValue) / (maximumValue - minimumValue)))
    : 0;
