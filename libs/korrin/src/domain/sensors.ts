/** How the readings of a sensor are combined in statistics. */
export const Agg = { Avg: 'avg', Max: 'max', Min: 'min' } as const;
/**
 * A type under the same name as the object, made of its values: 'avg' | 'max' | 'min'. One import
 * gives both.
 */
export type Agg = (typeof Agg)[keyof typeof Agg];

/** What a sensor measures, as the cloud names it. */
export const SensorMetrics = {
  battery: 'battery',
  temperature: 'temperature',
  humidity: 'humidity',
  waterDetection: 'water_detection',
  door: 'door',
  eco2: 'eco2',
  co2: 'co2',
  tvoc: 'tvoc',
  pm25: 'pm25',
  ambientNoise: 'ambient_noise',
  iaqIndex: 'iaq_index',
  buttonRelease: 'button_release',
  frequency: 'frequency',
  voltage: 'voltage',
  current: 'current',
  realPower: 'realPower',
  apparentPower: 'apparentPower',
  powerFactor: 'powerFactor',
  energyUsage: 'energy',
  downstreamPower: 'downstreamPower',
  remoteLockoutSwitch: 'remoteLockoutSwitch',
} as const;
/**
 * Takes the values, not the keys, which differ in places: `energyUsage` stands for 'energy',
 * `waterDetection` for 'water_detection'.
 */
export type SensorMetrics = (typeof SensorMetrics)[keyof typeof SensorMetrics];

export const TemperatureUnits = { fahrenheit: 'fahrenheit', celsius: 'celsius' } as const;
export type TemperatureUnits = (typeof TemperatureUnits)[keyof typeof TemperatureUnits];

// Labels beside the readings, the same in every language

export const TEMPERATURE_ABBREV_LABEL = '°';
export const FAHRENHEIT_LABEL = '\u2109';
export const CELSIUS_LABEL = '\u2103';
export const HUMIDITY_ABBREV_LABEL = '%';
export const NO_UNIT_LABEL = '';
export const NO_VALUE_LABEL = '--';
export const NO_READING_LABEL = '---';
/**
 * The escapes spell μg/m³ with the Greek letter mu, U+03BC. The micro sign, U+00B5, looks the same
 * but doesn't compare equal.
 */
export const TVOC_UNIT_LABEL = '\u03bcg/m\u00b3';
export const PM25_UNIT_LABEL = '\u03bcg/m\u00b3';
export const AMBIENT_NOISE_UNIT_LABEL = 'dBA';
export const FREQUENCY_LABEL = 'Hz';
export const VOLTAGE_LABEL = 'V';
export const CURRENT_LABEL = 'A';
export const REAL_POWER_LABEL = 'W';
export const APPARENT_POWER_LABEL = 'VA';
export const ENERGY_USAGE = 'kWh';
export const POWER_FACTOR_LABEL = '%';
export const CO2_UNIT_LABEL = 'ppm';

/**
 * Numbers, whereas the events of a water sensor carry the strings '0.0' and '1.0'. Convert those
 * first: `Number('1.0')` equals `wet`, the string itself doesn't.
 */
export enum WaterDetectionValues {
  dry = 0,
  wet = 1,
}
export const WATER_DETECTION_WET_LABEL = 'Water detected';
export const WATER_DETECTION_DRY_LABEL = 'All clear';

/**
 * `closed` is 0 and so falsy: compare a reading with null or undefined to see whether there is
 * one, or a closed door looks like no reading.
 */
export enum DoorValues {
  closed = 0,
  open = 1,
}
export const DOOR_OPEN_LABEL = 'Open';
export const DOOR_CLOSED_LABEL = 'Closed';
