/** How full the café is, from 0 (closed) to 1 (the busiest hour), hour by hour. */
const HOURS = [
  0, 0, 0, 0, 0, 0.05, 0.2, 0.55, 0.8, 0.75, 0.7, 0.8, 1, 0.9, 0.65, 0.6, 0.7, 0.6, 0.35, 0.15, 0.05, 0, 0, 0,
];

/** A number from 0 to 1 that stays the same for the same seed. */
export const chance = (seed: string): number => {
  let hash = 2166136261;
  for (let i = 0; i < seed.length; i += 1) hash = Math.imul(hash ^ seed.charCodeAt(i), 16777619);
  return ((hash ^ (hash >>> 13)) >>> 0) / 4294967296;
};

export const busyness = (seconds: number): number => {
  const date = new Date(seconds * 1000);
  const hour = date.getUTCHours();
  const next = HOURS[(hour + 1) % 24];
  const share = date.getUTCMinutes() / 60;
  const weekend = [0, 6].includes(date.getUTCDay()) ? 1.2 : 1;
  return Math.min(1, (HOURS[hour] * (1 - share) + next * share) * weekend);
};

export const nowInSeconds = () => Math.floor(Date.now() / 1000);

/** Evenly spaced times in a window, in seconds. They are multiples of `step`, so that two requests get the same times. */
export const steps = (from: number, to: number, step: number): number[] => {
  const first = Math.ceil(from / step) * step;
  const count = Math.max(0, Math.floor((to - first) / step) + 1);
  return Array.from({ length: Math.min(count, 2000) }, (_, i) => first + i * step);
};

/** A step that gives a chart at most about 200 points. */
export const stepFor = (timespan: number) =>
  timespan <= 7200 ? 60 : timespan <= 86_400 ? 600 : timespan <= 604_800 ? 3600 : 14_400;

/** The kilobytes of a whole window, if `weight` is the kilobytes a minute at the busiest time. */
export const amount = (seed: string, weight: number, timespan: number, end = nowInSeconds()): number => {
  const step = stepFor(timespan);
  return Math.round(
    steps(end - timespan, end, step).reduce(
      (sum, time) => sum + (weight * (0.02 + busyness(time)) * (0.5 + chance(`${seed}${time}`)) * step) / 60,
      0,
    ),
  );
};

export const isoTime = (seconds: number) => new Date(seconds * 1000).toISOString();
