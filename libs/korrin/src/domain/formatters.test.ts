/*
 * Checks the text, time and list formatters and the usage graph's points against literal results,
 * often in tables that pair an input with what it must give. The expected words are mostly English
 * and come from the translator's current locale, shared state that the last test changes row by
 * row. Instants are built in UTC, but formatDate without a zone follows the TZ of the process.
 */
import { I18n } from '@korrin/i18n/translator';
import { recordedReports } from '@korrin/platform/crashReports';
import { describe, expect, it } from 'vitest';
import {
  addNewlinesWherePeriodCommaDetected,
  andCommaSeparatedString,
  chartDateFormatter,
  convert24HourTo12Hour,
  formatDate,
  formatDateString,
  formatPercent,
  formatSummaryValueInThousands,
  formatThousands,
  formatTimeStringToDate,
  getConnectedNum,
  roundTimeToNearestQuarter,
  toList,
} from './formatters';
import { addZeroes, useblocksGraphseries } from './usageGraph';

describe('the usage graph', () => {
  const blocks = [
    [0, 0, 0],
    [64, 4, 4],
    [128, 4, 4],
    [192, 0, 0],
    [256, 1, 0],
  ];

  it('slopes between rates', () => {
    const totals: number[] = [];
    const points = useblocksGraphseries(blocks, 0, 256, totals);
    // A block's time ends its interval: those at 64 and 128 carry 4 + 4 each, drawn as 1024, and
    // the 1 at 256 is drawn as an eighth of that. A change of rate takes four seconds, such as 126
    // to 130.
    expect(points.map(([time, rate]) => [time / 1000, rate])).toEqual([
      [-32.5, 0],
      [-2, 0],
      [2, 1024],
      [96, 1024],
      [126, 1024],
      [130, 0],
      [190, 0],
      [194, 128],
      [254, 128],
      [258, 0],
    ]);
    expect(totals).toEqual([9, 8]);
  });

  it('counts what lies in its window alone', () => {
    const totals: number[] = [];
    useblocksGraphseries(blocks, 100, 200, totals);
    // The block at 128 began at 64, so 28 of its 64 seconds lie in the window: 4 × 28/64 = 1.75 in
    // both columns. The block at 256 adds 8/64 of its 1 to the first.
    expect(totals).toEqual([1.875, 1.75]);
  });

  it('needs two blocks, at different times', () => {
    expect(useblocksGraphseries([[5, 1, 1]], 1, 2)).toEqual([
      [1000, 0],
      [2000, 0],
    ]);
    expect(() => useblocksGraphseries([...blocks, [256, 1, 1]], 0, 300)).toThrow('bad blockseries');
  });

  it('is completed with zeroes at its edges', () => {
    expect(addZeroes([{ x: 5000, y: 1 }], 1, 9, 'x', 'y')).toEqual([
      { x: 1000, y: 0 },
      { x: 5000, y: 1 },
      { x: 9000, y: 0 },
    ]);
    expect(addZeroes([{ x: 1, y: 1 }], 1, 1, 'x', 'y', null, true)).toHaveLength(1);
  });
});

describe('dates', () => {
  const noon = Date.UTC(2024, 2, 5, 12, 30) / 1000;

  // The rows without a zone expect 12:30 itself, so they hold only where the tests run in UTC.
  it.each([
    [noon, {}, '2024-03-05 12:30'],
    [noon * 1000, { milliseconds: true }, '2024-03-05 12:30'],
    [noon, { tz: 'America/New_York' }, '2024-03-05 07:30'],
    [noon * 1000, { tz: 'Asia/Tokyo', milliseconds: true }, '2024-03-05 21:30'],
    ['2024-03-05T12:30:00Z', { tz: 'Asia/Tokyo' }, '2024-03-05 21:30'],
    [undefined, {}, ''],
  ])('writes %s with %j', (value, options, text) => {
    expect(formatDate(value, 'YYYY-MM-DD HH:mm', options)).toBe(text);
  });

  it("shows a zone's own hour in the night in which the device's clocks skip it", () => {
    const zone = process.env.TZ;
    process.env.TZ = 'Europe/Berlin';
    try {
      // Berlin's clocks go from 2:00 straight to 3:00 on this date. The instant is 2:30 in New
      // York, an hour that a local Berlin time couldn't express.
      const instant = Date.UTC(2024, 2, 31, 6, 30) / 1000;
      expect(formatDate(instant, 'MMM D, LT', { tz: 'America/New_York' })).toBe('Mar 31, 2:30 AM');
      expect(formatDate(instant, 'LT')).toBe('8:30 AM');
    } finally {
      process.env.TZ = zone;
    }
  });

  it('speaks the language that a text asks for', () => {
    expect(formatDate('2024-03-05', 'MMMM', { locale: 'frca' })).toBe('mars');
    expect(formatDate('2024-03-05', 'MMMM', { locale: 'zh' })).toBe('三月');
    // A number is turned into a date before the locale is looked at, so it stays English.
    expect(formatDate(noon, 'MMMM', { locale: 'frca' })).toBe('March');
  });

  it('reports a zone that the device does not know', () => {
    expect(formatDate(noon * 1000, 'LT', { tz: 'Mars/Olympus', milliseconds: true })).toBe('');
    // The report holds the value as it was passed, so `sec` is in milliseconds here.
    expect(recordedReports().at(-1)?.metadata).toMatchObject({ sec: noon * 1000, format: 'LT' });
  });

  it('shows the time of day up to one day', () => {
    // Days appear only above 86,400 seconds, so a span of exactly one day still shows the hour.
    expect(chartDateFormatter(noon, 86_400, 'UTC')).toBe('12:30 PM');
    expect(chartDateFormatter(noon, 86_401, 'UTC')).toContain('5');
  });

  it('reads support cases in UTC', () => {
    expect(formatDateString('2024/03/05 23:30:00 +0000', 'Asia/Tokyo')).toContain('08:30');
  });

  it.each([
    ['13:05', '1:05 pm'],
    ['00:30', '12:30 am'],
    ['24:00', '12:00 am'],
    ['12:00', '12:00 pm'],
  ])('turns %s into %s and back', (text, clockText) => {
    expect(convert24HourTo12Hour(text)).toBe(clockText);
    const date = formatTimeStringToDate(clockText);
    expect(date.getHours() * 60 + date.getMinutes()).toBe(
      (Number(text.slice(0, 2)) % 24) * 60 + Number(text.slice(3)),
    );
  });

  // The turning point is 7.5 minutes: 7 + 7.5 stays below 15 and gives 0, while 8 + 7.5 passes it.
  // From 53 the hour moves too, since 53/105 + 0.5 exceeds 1.
  it.each([
    [7, 9, 0],
    [8, 9, 15],
    [52, 9, 45],
    [53, 10, 0],
  ])('moves 9:%i to %i:%i', (minutes, hours, quarter) => {
    expect(roundTimeToNearestQuarter({ hours: 9, minutes })).toEqual({ hours, minutes: quarter });
  });

  it('moves the last minutes of a day to midnight', () => {
    expect(roundTimeToNearestQuarter({ hours: 23, minutes: 55 })).toEqual({ hours: 0, minutes: 0 });
  });
});

it('shortens numbers', () => {
  // The arrow function keeps map's index from arriving as the pattern, the second parameter.
  // 999,960 would round to 1000.0k, so it moves up to 1.0m.
  expect([12_345, 999, 999_960].map((value) => formatThousands(value))).toEqual(['12.3k', '999.0', '1.0m']);
  expect([0.1234, undefined].map(formatPercent)).toEqual(['12.3%', '0.0%']);
  expect(formatSummaryValueInThousands(12_345)).toEqual({ formattedValue: '12.3', formattedUnits: 'k' });
  expect(formatSummaryValueInThousands(9999).formattedValue).toBe(9999);
  expect(formatSummaryValueInThousands(20_000, 'GB')).toEqual({
    formattedValue: 20_000,
    formattedUnits: 'GB',
  });
});

it.each([
  [0, 'Unknown'],
  [7, 7],
  ['port12', 12],
  ['5', 5],
  ['Port5', 'Unknown'],
  ['client_vpn', 'Client VPN'],
])('names the connection %j', (connectedBy, shown) => expect(getConnectedNum(connectedBy)).toBe(shown));

it('joins texts', () => {
  expect(andCommaSeparatedString(['a', 'b'])).toBe('a and b');
  expect(andCommaSeparatedString(['a', 'b', 'c', 'd'])).toBe('a, b, c, and d');
  expect(addNewlinesWherePeriodCommaDetected('One.,Two.')).toBe('One.\n\nTwo.');
  expect(addNewlinesWherePeriodCommaDetected(4)).toBeNull();
});

it.each([
  ['ja-JP', 'a、b'],
  ['zh', 'a、b'],
  ['ko', 'a, b'],
])('sets the items of a list apart as %s does', (locale, text) => {
  I18n.locale = locale;
  expect(toList(['a', 'b'])).toBe(text);
  // The locale outlives the test, and the other expectations need English.
  I18n.locale = 'en';
});
