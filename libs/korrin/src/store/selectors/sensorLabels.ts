/** What sensors measure, in words: values, their units, and the names of the metrics. */

import { formatNumber } from '@korrin/domain/numberFormat';
import {
  AMBIENT_NOISE_UNIT_LABEL,
  APPARENT_POWER_LABEL,
  CELSIUS_LABEL,
  CURRENT_LABEL,
  DOOR_CLOSED_LABEL,
  DOOR_OPEN_LABEL,
  DoorValues,
  ENERGY_USAGE,
  FAHRENHEIT_LABEL,
  FREQUENCY_LABEL,
  HUMIDITY_ABBREV_LABEL,
  NO_UNIT_LABEL,
  NO_VALUE_LABEL,
  PM25_UNIT_LABEL,
  POWER_FACTOR_LABEL,
  REAL_POWER_LABEL,
  SensorMetrics,
  TEMPERATURE_ABBREV_LABEL,
  TemperatureUnits,
  TVOC_UNIT_LABEL,
  VOLTAGE_LABEL,
  WATER_DETECTION_DRY_LABEL,
  WATER_DETECTION_WET_LABEL,
  WaterDetectionValues,
} from '@korrin/domain/sensors';
import { makeTranslator } from '@korrin/i18n/scoped';

const unitText = makeTranslator({ scope: 'SENSOR_UNIT_LABEL' });
const typeText = makeTranslator({ scope: 'SENSORS_HOME_SCREEN.READING_ABBREVS' });
const nameText = makeTranslator({ scope: 'SENSOR_NAME' });
const gradeText = makeTranslator({ scope: 'IAQ_SCORE' });

type Value = number | null | undefined;

// Temperatures

export const celsiusToFahrenheit = (degrees: number): number => (degrees * 9) / 5 + 32;
export const fahrenheitToCelsius = (degrees: number): number => ((degrees - 32) * 5) / 9;

/**
 * The unit is the target, and the value is taken to be in the other one: 212 with Celsius gives
 * 100. A value already in the target unit must not be passed in, as it would be converted again.
 * Without a known unit the value comes back unchanged.
 */
export const convertToTemperatureUnit = (value: number, unit?: string): number => {
  if (unit === TemperatureUnits.celsius) return fahrenheitToCelsius(value);
  return unit === TemperatureUnits.fahrenheit ? celsiusToFahrenheit(value) : value;
};

export const getTemperatureUnitLabel = (unit?: string): string => {
  if (unit === TemperatureUnits.fahrenheit) return FAHRENHEIT_LABEL;
  return unit === TemperatureUnits.celsius ? CELSIUS_LABEL : NO_UNIT_LABEL;
};

// Number formats

const wholeNumber = (value: number) => formatNumber(value, '0a');
/**
 * Rounds to the nearest half: 21.26 doubles to 42.52, rounds to 43 and gives "21.5". Whole results
 * carry no decimals, as in "22".
 */
const halfSteps = (value: number) => String(Math.round(value * 2) / 2);
const twoDecimals = (value: number) => formatNumber(value, '0.[00]');

/**
 * Each field is optional, and the functions below supply a fallback for a missing one. A metric
 * can therefore have a format but no unit or name, as water detection and doors do.
 */
interface MetricTexts {
  unit?: string | ((temperatureUnit?: string) => string);
  /** Set only if it differs from `unit`. */
  shortUnit?: string;
  /**
   * Receives real numbers only: `getSensorValueLabel` has already turned away missing values and
   * NaN.
   */
  format?: (value: number, temperatureUnit?: string) => string;
  /**
   * A function, so that the translation is looked up when the label is needed and not when the
   * table is built.
   */
  type?: () => string;
  name?: () => string;
}

/**
 * Matches the number exactly. A value that is not in the table gets the label for no value.
 */
const choose = (labels: Readonly<Record<number, string>>) => (value: number) =>
  labels[value] ?? NO_VALUE_LABEL;

/**
 * The one table behind the label functions below. A new metric needs an entry here, since without
 * one its value reads "--" and its type and name are empty.
 */
const METRICS: Readonly<Record<string, MetricTexts | undefined>> = {
  [SensorMetrics.iaqIndex]: {
    format: wholeNumber,
    type: () => typeText('IAQ'),
    name: () => nameText('INDOOR_AIR_QUALITY'),
  },
  [SensorMetrics.temperature]: {
    unit: getTemperatureUnitLabel,
    shortUnit: TEMPERATURE_ABBREV_LABEL,
    // The unit selects the rounding and converts nothing: 21.26 reads "21" with Fahrenheit and
    // "21.5" with Celsius or without a unit.
    format: (value, unit) => (unit === TemperatureUnits.fahrenheit ? wholeNumber : halfSteps)(value),
    type: () => typeText('TEMPERATURE'),
    name: () => nameText('TEMPERATURE'),
  },
  [SensorMetrics.humidity]: {
    unit: () => unitText('HUMIDITY_UNIT_LABEL'),
    shortUnit: HUMIDITY_ABBREV_LABEL,
    format: wholeNumber,
    type: () => typeText('HUMIDITY'),
    name: () => nameText('HUMIDITY'),
  },
  [SensorMetrics.co2]: {
    unit: () => unitText('CO2_UNIT_LABEL'),
    format: wholeNumber,
    type: () => typeText('CO2'),
    name: () => nameText('CO2'),
  },
  [SensorMetrics.tvoc]: {
    unit: TVOC_UNIT_LABEL,
    format: wholeNumber,
    type: () => typeText('TVOC'),
    name: () => nameText('TVOC'),
  },
  [SensorMetrics.pm25]: {
    unit: PM25_UNIT_LABEL,
    format: wholeNumber,
    type: () => typeText('PM25'),
    name: () => nameText('PM25'),
  },
  [SensorMetrics.ambientNoise]: {
    unit: AMBIENT_NOISE_UNIT_LABEL,
    format: wholeNumber,
    type: () => typeText('AMBIENT_NOISE'),
    name: () => nameText('AMBIENT_NOISE'),
  },
  [SensorMetrics.frequency]: {
    unit: FREQUENCY_LABEL,
    format: twoDecimals,
    type: () => typeText('FREQUENCY'),
    name: () => nameText('FREQUENCY'),
  },
  [SensorMetrics.current]: {
    unit: CURRENT_LABEL,
    format: twoDecimals,
    type: () => typeText('CURRENT'),
    name: () => nameText('CURRENT'),
  },
  [SensorMetrics.voltage]: {
    unit: VOLTAGE_LABEL,
    format: twoDecimals,
    type: () => typeText('VOLTAGE'),
    name: () => nameText('VOLTAGE'),
  },
  [SensorMetrics.energyUsage]: {
    shortUnit: ENERGY_USAGE,
    format: twoDecimals,
    type: () => typeText('ENERGY'),
    name: () => nameText('ENERGY_USAGE'),
  },
  [SensorMetrics.apparentPower]: {
    unit: APPARENT_POWER_LABEL,
    format: twoDecimals,
    type: () => typeText('APPARENT_POWER'),
    name: () => nameText('APPARENT_POWER'),
  },
  [SensorMetrics.realPower]: {
    unit: REAL_POWER_LABEL,
    format: twoDecimals,
    type: () => typeText('REAL_POWER'),
    name: () => nameText('REAL_POWER'),
  },
  [SensorMetrics.powerFactor]: {
    unit: POWER_FACTOR_LABEL,
    format: twoDecimals,
    type: () => typeText('POWER_FACTOR'),
    name: () => nameText('POWER_FACTOR'),
  },
  [SensorMetrics.waterDetection]: {
    format: choose({
      [WaterDetectionValues.wet]: WATER_DETECTION_WET_LABEL,
      [WaterDetectionValues.dry]: WATER_DETECTION_DRY_LABEL,
    }),
  },
  [SensorMetrics.door]: {
    format: choose({ [DoorValues.open]: DOOR_OPEN_LABEL, [DoorValues.closed]: DOOR_CLOSED_LABEL }),
  },
};

export const getUnitLabel = (metric: string, temperatureUnit?: string): string => {
  const unit = METRICS[metric]?.unit ?? NO_UNIT_LABEL;
  return typeof unit === 'string' ? unit : unit(temperatureUnit);
};
/**
 * No temperature unit is passed on to the fallback. Temperature doesn't need it, as it has a short
 * unit of its own; CO2 has none and gets its full unit.
 */
export const getAbbreviatedUnitLabel = (metric: string): string =>
  METRICS[metric]?.shortUnit ?? getUnitLabel(metric);

export const getReadingType = (metric: string): string => METRICS[metric]?.type?.() ?? '';
export const getSensorName = (metric: string): string => METRICS[metric]?.name?.() ?? '';

/**
 * Checks the type instead of truthiness, so 0 gets a proper label. Null, undefined, NaN and
 * metrics without a format share the label for no value.
 */
export const getSensorValueLabel = (metric: string, value: Value, temperatureUnit?: string): string => {
  const format = METRICS[metric]?.format;
  return format && typeof value === 'number' && !Number.isNaN(value)
    ? format(value, temperatureUnit)
    : NO_VALUE_LABEL;
};

const WITHOUT_UNIT_ON_AXES: readonly string[] = [SensorMetrics.pm25, SensorMetrics.tvoc, SensorMetrics.co2];

/** A short label for the axis of a chart. */
export const getReadingLabel = (value: Value, metric: string): string => {
  // Without a temperature unit the format uses half steps, so 21.26 becomes "21.5 °" on an axis.
  const label = getSensorValueLabel(metric, value);
  const unit = WITHOUT_UNIT_ON_AXES.includes(metric) ? '' : getAbbreviatedUnitLabel(metric);
  // A unit after the label for no value would make no sense, so that label stands alone. Metrics
  // listed above show the bare number: 800 for CO2 is "800", but 40 for humidity is "40 %".
  return label === NO_VALUE_LABEL || !unit ? label : `${label} ${unit}`;
};

/** A label with the metric's short name, such as "Temp 22.5℃". */
export const getReadingLabelLong = (value: Value, metric: string, temperatureUnit?: string): string => {
  const label = getSensorValueLabel(metric, value);
  // A temperature without its unit would be ambiguous, so it gives an empty text, which
  // `formatReadings` filters out.
  if (label === NO_VALUE_LABEL || (metric === SensorMetrics.temperature && !temperatureUnit)) return '';
  const type = getReadingType(metric);
  // The space belongs to the type and disappears with it, so a door reads just "Open". Label and
  // unit are joined directly, as in "Hum 0%RH".
  return `${type && `${type} `}${label}${getUnitLabel(metric, temperatureUnit)}`;
};

/**
 * Each bound is inclusive and the checks run from the top, so their order matters: 80 is good,
 * 79.9 is fair. NaN fails every comparison and would land in the lowest grade, so callers must
 * rule it out first.
 */
export const getIAQQualitativeText = (score: number): string => {
  if (score >= 93) return gradeText('EXCELLENT');
  if (score >= 80) return gradeText('GOOD');
  if (score >= 60) return gradeText('FAIR');
  return gradeText(score >= 40 ? 'POOR' : 'INADEQUATE');
};
