/** The latest readings of a sensor, and the ranges of its charts. */

import { dayjs } from '@korrin/domain/dateLibrary';
import { chartDateFormatter } from '@korrin/domain/formatters';
import { formatNumber } from '@korrin/domain/numberFormat';
import { SensorMetrics, TemperatureUnits } from '@korrin/domain/sensors';
import { getIAQQualitativeText, getReadingLabel, getReadingLabelLong, getUnitLabel } from './sensorLabels';

/** One latest reading. The field that is named after the metric contains the value. */
export interface ReadingRecord {
  metric: string;
  ts: string;
  apparentPower?: { draw?: number };
  co2?: { concentration?: number };
  current?: { draw?: number };
  door?: { open?: boolean };
  downstreamPower?: { enabled?: boolean };
  frequency?: { level?: number };
  humidity?: { relativePercentage?: number };
  indoorAirQuality?: { score?: number };
  noise?: { ambient?: { level?: number } };
  pm25?: { concentration?: number };
  powerFactor?: { percentage?: number };
  realPower?: { draw?: number };
  remoteLockoutSwitch?: { locked?: boolean };
  temperature?: { fahrenheit?: number; celsius?: number };
  tvoc?: { concentration?: number };
  voltage?: { level?: number };
  water?: { present?: boolean };
}
type Readings = readonly ReadingRecord[];
/**
 * The empty text means that no temperature unit was given to choose by. Undefined means that the
 * record has no such value. The functions below treat the two differently.
 */
type ReadingValue = number | boolean | '' | undefined;

/**
 * The record contains the temperature in both units, so this picks one and converts nothing.
 */
const readTemperature = ({ temperature }: ReadingRecord, unit?: string): ReadingValue => {
  if (unit === TemperatureUnits.fahrenheit) return temperature?.fahrenheit;
  return unit === TemperatureUnits.celsius ? temperature?.celsius : '';
};

interface Source {
  /** The metric's name in the readings. */
  name: string;
  read: (record: ReadingRecord, unit?: string) => ReadingValue;
}

/** Where to find the value of each metric in the readings. */
const SOURCES: Readonly<Record<string, Source | undefined>> = {
  [SensorMetrics.apparentPower]: { name: 'apparentPower', read: (record) => record.apparentPower?.draw },
  [SensorMetrics.co2]: { name: 'co2', read: (record) => record.co2?.concentration },
  [SensorMetrics.current]: { name: 'current', read: (record) => record.current?.draw },
  [SensorMetrics.door]: { name: 'door', read: (record) => record.door?.open },
  [SensorMetrics.downstreamPower]: {
    name: 'downstreamPower',
    read: (record) => record.downstreamPower?.enabled,
  },
  [SensorMetrics.frequency]: { name: 'frequency', read: (record) => record.frequency?.level },
  [SensorMetrics.humidity]: { name: 'humidity', read: (record) => record.humidity?.relativePercentage },
  [SensorMetrics.iaqIndex]: { name: 'indoorAirQuality', read: (record) => record.indoorAirQuality?.score },
  [SensorMetrics.ambientNoise]: { name: 'noise', read: (record) => record.noise?.ambient?.level },
  [SensorMetrics.pm25]: { name: 'pm25', read: (record) => record.pm25?.concentration },
  [SensorMetrics.powerFactor]: { name: 'powerFactor', read: (record) => record.powerFactor?.percentage },
  [SensorMetrics.realPower]: { name: 'realPower', read: (record) => record.realPower?.draw },
  [SensorMetrics.remoteLockoutSwitch]: {
    name: 'remoteLockoutSwitch',
    read: (record) => record.remoteLockoutSwitch?.locked,
  },
  [SensorMetrics.temperature]: { name: 'temperature', read: readTemperature },
  [SensorMetrics.tvoc]: { name: 'tvoc', read: (record) => record.tvoc?.concentration },
  [SensorMetrics.voltage]: { name: 'voltage', read: (record) => record.voltage?.level },
  [SensorMetrics.waterDetection]: { name: 'water', read: (record) => record.water?.present },
};

// Names of the metrics

const READING_NAMES: Readonly<Record<string, string | undefined>> = {
  [SensorMetrics.waterDetection]: 'water',
  [SensorMetrics.ambientNoise]: 'noise',
  [SensorMetrics.iaqIndex]: 'indoorAirQuality',
  [SensorMetrics.buttonRelease]: 'button',
  [SensorMetrics.remoteLockoutSwitch]: 'downstreamPower',
};
/**
 * The way back from the names in the readings. Names that are not listed are the same on both
 * sides or are passed through unchanged by the functions below.
 */
const METRICS_BY_READING_NAME: Readonly<Record<string, string | undefined>> = {
  button: SensorMetrics.buttonRelease,
  indoorAirQuality: SensorMetrics.iaqIndex,
  noise: SensorMetrics.ambientNoise,
  water: SensorMetrics.waterDetection,
};
/**
 * Needed because lower case alone can't match `ambient_noise` with `ambientNoise`: the underscore
 * would remain.
 */
const ALERTING_NAMES: Readonly<Record<string, string | undefined>> = {
  [SensorMetrics.iaqIndex]: 'iaqIndex',
  [SensorMetrics.ambientNoise]: 'ambientNoise',
};

export const mapToSensorMetric = (metric: string): string => READING_NAMES[metric] ?? metric;
export const mapToSensorMetricsType = (name: string): string => METRICS_BY_READING_NAME[name] ?? name;

// Order of the metrics

const ORDER = [
  'indoorAirQuality',
  'co2',
  'pm25',
  'tvoc',
  'temperature',
  'humidity',
  'noise',
  'realPower',
  'apparentPower',
  'voltage',
  'current',
  'powerFactor',
  'frequency',
];

/**
 * A name that is not in the order compares as equal to any other. Known names sort by position:
 * temperature is at 4 and humidity at 5, so the result is -1 and temperature comes first.
 */
const compareMetrics = (a: string, b: string): number => {
  const [rankA, rankB] = [ORDER.indexOf(a), ORDER.indexOf(b)];
  return rankA < 0 || rankB < 0 ? 0 : rankA - rankB;
};

/** Sorts the given list in place. */
export const sortMetrics = (metrics: string[]): string[] => metrics.sort(compareMetrics);

/**
 * Sorts a copy, since the readings belong to the caller.
 */
const sortReadings = (readings: Readings): ReadingRecord[] =>
  [...readings].sort((a, b) => compareMetrics(a.metric, b.metric));

// One metric among the readings

const lookupSensorMetric = (
  metric: string,
  readings: Readings,
  unit?: string,
): { reading?: ReadingValue; time?: string } => {
  const source = SOURCES[metric];
  const record = source && readings.find(({ metric: name }) => name === source.name);
  // Reached for an unknown metric as well as for one without a record. If several records have the
  // same name, the first one in the list is used.
  if (!record) return {};
  const reading = source.read(record, unit);
  // Without a temperature unit the time is left out along with the value. A record that merely
  // lacks its value still reports its time.
  return reading === '' ? { reading } : { reading, time: record.ts };
};

export const getSensorReadings = (metric: string, readings: Readings, unit?: string): ReadingValue =>
  lookupSensorMetric(metric, readings, unit).reading;
export const getMetricReadingTime = (metric: string, readings: Readings, unit?: string): string | undefined =>
  lookupSensorMetric(metric, readings, unit).time;

export interface BuiltReading {
  label: string;
  /** The value with its unit. */
  reading: string;
  time: string;
}

/**
 * Shows numbers only: a boolean or missing value gives an empty reading, though the time is kept
 * if there is one. The air quality is rounded to a whole number, others to one decimal at most, so
 * 72.46 becomes "72.5 ℉".
 */
export const makeReading = (metric: string, readings: Readings, unit?: string): BuiltReading => {
  const { reading, time = '' } = lookupSensorMetric(metric, readings, unit);
  if (typeof reading !== 'number' || Number.isNaN(reading)) return { label: metric, reading: '', time };
  const rounded = formatNumber(reading, metric === SensorMetrics.iaqIndex ? '0' : '0.[0]');
  return { label: metric, reading: `${rounded} ${getUnitLabel(metric, unit)}`, time };
};

/**
 * The sorting happens in the caller's own array, so pass a copy if its order still matters.
 */
export const makeMetricReadings = (metrics: string[], readings: Readings, unit?: string): BuiltReading[] =>
  sortMetrics(metrics).map((metric) => makeReading(metric, readings, unit));

// Labels of the readings

export const getSensorReadingLabel = (record: ReadingRecord, unit?: string): string => {
  // Searches the sources in reverse, from the name in the record to the metric, because the labels
  // are stored by metric: `water` leads to water detection. The default covers entries typed as
  // possibly undefined.
  const [metric, source] = Object.entries(SOURCES).find(([, { name } = {}]) => name === record.metric) ?? [];
  if (!metric || !source) return '';
  const value = source.read(record, unit);
  if (value === '') return '';
  // The labels of doors and water are stored by number, so true becomes 1 and false becomes 0
  // before the lookup.
  return getReadingLabelLong(typeof value === 'boolean' ? Number(value) : value, metric, unit);
};

/** Returns all readings as one line of text. The air quality also gets its grade. */
export const formatReadings = (readings: Readings, unit?: string): string => {
  // Reads the score back from the rounded text, so that the grade fits the number shown: 92.6 is
  // printed as 93 and graded as 93. Without a score the text is empty and this is NaN.
  const score = Number.parseFloat(makeReading(SensorMetrics.iaqIndex, readings).reading);
  return sortReadings(readings)
    .map((record) => {
      const label = getSensorReadingLabel(record, unit);
      // An empty label must stay empty, without a grade, so that the filter below removes it.
      const isGraded = label && record.metric === 'indoorAirQuality' && !Number.isNaN(score);
      return isGraded ? `${label} ${getIAQQualitativeText(score)}` : label;
    })
    .filter(Boolean)
    .join(', ');
};

// Age and alerts

export const getLatestReadingTime = (readings: readonly Pick<BuiltReading, 'time'>[]): string => {
  // An empty time becomes an invalid date, whose value is NaN. With an empty list `first` is
  // undefined.
  const [first, ...others] = readings.map(({ time }) => dayjs(time || Number.NaN));
  // Comparisons with NaN are false, so an invalid date can't replace a valid one, and an invalid
  // first date is kept to the end and gives the placeholder.
  const latest = others.reduce((newest, time) => (time.valueOf() > newest?.valueOf() ? time : newest), first);
  return latest?.isValid() ? latest.fromNow() : '...';
};

/**
 * The difference is cut to whole days, so a reading turns stale at 48 hours: 25 hours count as 1
 * day and are still fresh. A metric without any reading is not stale.
 */
export const isStale = (metric: string, readings: Readings): boolean =>
  readings.some(
    ({ metric: name, ts }) => mapToSensorMetricsType(name) === metric && dayjs().diff(ts, 'day') > 1,
  );

/**
 * Ignores case and accepts a match in either direction, so `co2` is found in `eco2`. A missing
 * list means no alert.
 */
export const isAlerting = (metric: string, alertingNames?: readonly string[] | null): boolean => {
  const wanted = (ALERTING_NAMES[metric] ?? metric).toLowerCase();
  return (alertingNames ?? []).some((name) => {
    const alerting = name.toLowerCase();
    return alerting.includes(wanted) || wanted.includes(alerting);
  });
};

// Charts

export interface StatisticsSummary {
  min?: number;
  max?: number;
  avg?: number;
  t0?: number;
  t1?: number;
}

/**
 * Rounds toward minus infinity, so -3 goes to -10 and not to 0. Multiples of ten stay as they are.
 */
export const roundDown = (value: number): number => Math.floor(value / 10) * 10;
export const roundUp = (value: number): number => Math.ceil(value / 10) * 10;

const EMPTY_RANGE = [20, 80];

/** Returns the ranges of the chart's axes, with some space around the values and the thresholds. */
export const toChartDomain = (
  { min = Number.NaN, max = Number.NaN, t0, t1 }: StatisticsSummary,
  thresholds: readonly { threshold?: unknown }[] = [],
) => {
  // A threshold that isn't a number is replaced by the minimum, which lies within the range
  // already and so doesn't widen it.
  const marks = thresholds.map(({ threshold }) => (typeof threshold === 'number' ? threshold : min));
  // NaN in any argument makes the result NaN, so a missing minimum or maximum shows up here and is
  // turned into 0 in the last line.
  const low = Math.min(min, ...marks);
  const high = Math.max(max, ...marks);
  const x = [t0, t1];
  // Adding space around 0 would give -10 to 10, so a series that is flat at zero gets the fixed
  // range instead.
  if (low === 0 && high === 0) return { x, y: EMPTY_RANGE };
  // Fractions are cut toward the middle before the 10 is added, so they don't cost another step:
  // 30.4 becomes 30, then 40, where 40.4 would round up to 50. Without data the range is -10 to
  // 10.
  return { x, y: [roundDown(Math.ceil(low || 0) - 10), roundUp(Math.floor(high || 0) + 10)] };
};

/**
 * A key other than `max` and `min` gives the average.
 */
export const getMetadataProperty = (summary: StatisticsSummary, key: string): number | undefined => {
  if (key === 'max') return summary.max;
  return key === 'min' ? summary.min : summary.avg;
};

/**
 * The settings come first and the result takes just the time, so it can be handed over as a
 * formatter for the axis.
 */
export const getXAxisFormatter = (timespan: number, timeZone?: string) => (time: number) =>
  chartDateFormatter(time, timespan, timeZone);
/**
 * Tick values get the short axis labels, so temperatures appear in half steps, and CO2, TVOC and
 * PM2.5 without a unit.
 */
export const getYAxisFormatter = (metric: string) => (value: number) => getReadingLabel(value, metric);
