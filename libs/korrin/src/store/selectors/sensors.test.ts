/*
 * Checks the label functions and the functions on latest readings, from a single value up to a
 * whole line of text. A few sample readings with one shared timestamp serve most groups. Labels
 * are compared as complete texts, so the expectations also depend on the English translations and
 * the unit labels. The test of ages sets the clock to a fixed time and restores it at the end.
 */
import { describe, expect, test, vi } from 'vitest';
import {
  celsiusToFahrenheit,
  getIAQQualitativeText,
  getReadingLabel,
  getReadingLabelLong,
  getSensorValueLabel,
} from './sensorLabels';
import {
  formatReadings,
  getLatestReadingTime,
  getSensorReadingLabel,
  isAlerting,
  isStale,
  makeMetricReadings,
  type ReadingRecord,
  toChartDomain,
} from './sensors';

const ts = '2024-01-10T12:00:00Z';
const temperature: ReadingRecord = {
  metric: 'temperature',
  ts,
  temperature: { fahrenheit: 72.46, celsius: 22.48 },
};
/**
 * A humidity of 0 shows that zero is labelled as a value and not treated as missing.
 */
const humidity: ReadingRecord = { metric: 'humidity', ts, humidity: { relativePercentage: 0 } };
const air: ReadingRecord = { metric: 'indoorAirQuality', ts, indoorAirQuality: { score: 92.6 } };

describe('labels', () => {
  test.each([
    [21.26, 'temperature', '21.5 °'],
    [800, 'co2', '800'],
    [40, 'humidity', '40 %'],
    [230.1, 'voltage', '230.1 V'],
    [1.005, 'current', '1.01 A'],
    [Number.NaN, 'humidity', '--'],
    [3, 'battery', '--'],
  ])('%s of %s on an axis', (value, metric, label) => {
    expect(getReadingLabel(value, metric)).toBe(label);
  });

  test('temperatures are whole in Fahrenheit, and have no long label without a unit', () => {
    expect(getSensorValueLabel('temperature', 21.26, 'fahrenheit')).toBe('21');
    expect(getReadingLabelLong(72.4, 'temperature', 'fahrenheit')).toBe('Temp 72.5℉');
    expect(getReadingLabelLong(21, 'temperature')).toBe('');
    expect(celsiusToFahrenheit(0)).toBe(32);
  });

  test('readings are labelled by their own records', () => {
    expect(getSensorReadingLabel({ metric: 'door', ts, door: { open: true } })).toBe('Open');
    expect(getSensorReadingLabel({ metric: 'water', ts, water: { present: false } })).toBe('All clear');
    expect(getSensorReadingLabel(humidity)).toBe('Hum 0%RH');
    expect(getSensorReadingLabel({ metric: 'humidity', ts })).toBe('');
  });

  test('one line starts with the air quality and its grade, if there is a score', () => {
    // The input is out of order and the line is not. The score of 92.6 is rounded to 93 before it
    // is graded, which lifts it from good to excellent.
    expect(formatReadings([humidity, temperature, air], 'celsius')).toBe(
      'IAQ 93 Excellent, Temp 22.5℃, Hum 0%RH',
    );
    expect(formatReadings([{ metric: 'indoorAirQuality', ts }, humidity])).toBe('Hum 0%RH');
  });

  test('a bound belongs to the better grade', () => {
    const grades = [93, 80, 60, 40, 39.99].map(getIAQQualitativeText);
    expect(grades).toEqual(['Excellent', 'Good', 'Fair', 'Poor', 'Inadequate']);
  });
});

test('built readings come in the order of the metrics', () => {
  // The metrics are passed with humidity first and come back with temperature first. Here 72.46
  // keeps one decimal, unlike in the half steps of the labels.
  const built = makeMetricReadings(['humidity', 'temperature'], [humidity, temperature], 'fahrenheit');
  expect(built.map(({ reading }) => reading)).toEqual(['72.5 ℉', '0 %RH']);
});

test('time since the latest reading', () => {
  // At this time `ts` is 49 hours old, which makes two full days, and the reading from 11 January
  // is 25 hours old, which makes one. Only the first is stale.
  vi.useFakeTimers({ now: new Date('2024-01-12T13:00:00Z') });
  expect(getLatestReadingTime([{ time: '2024-01-12T10:00:00Z' }, { time: ts }, { time: '' }])).toBe(
    '3 hours ago',
  );
  // An empty time in first place gives the placeholder, whereas in last place, as above, it is
  // passed over.
  expect(getLatestReadingTime([{ time: '' }, { time: ts }])).toBe('...');
  expect(getLatestReadingTime([])).toBe('...');
  expect(isStale('iaq_index', [air])).toBe(true);
  expect(isStale('iaq_index', [{ ...air, ts: '2024-01-11T12:00:00Z' }])).toBe(false);
  vi.useRealTimers();
});

test('an alert is found by a part of its name', () => {
  expect(isAlerting('co2', ['eco2'])).toBe(true);
  expect(isAlerting('ambient_noise', ['ambientNoise'])).toBe(true);
  expect(isAlerting('co2', undefined)).toBe(false);
});

// In the first row 21.3 goes up to 22, less 10 is 12, and down to 10; 24.8 goes down to 24, plus
// 10 is 34, and up to 40. In the last row the threshold of 45 replaces the maximum: 55, and up to
// 60.
test.each([
  [{ min: 21.3, max: 24.8 }, [], [10, 40]],
  [{ min: 0, max: 0 }, [], [20, 80]],
  [{}, [], [-10, 10]],
  [{ min: 21.3, max: 25 }, [{ threshold: 45 }], [10, 60]],
])('the chart of %j with thresholds %j', (summary, thresholds, y) => {
  expect(toChartDomain(summary, thresholds).y).toEqual(y);
});
