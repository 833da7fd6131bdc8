/*
 * Checks the date helpers against a frozen clock in a fixed time zone, so that expected results
 * can be written as constants. Before a test the zone becomes New York and the time an instant at
 * which the local date is 11 March while UTC already has 12 March, so a helper that confuses the
 * two calendars gives a wrong day. Afterwards the real clock returns. A test that needs another
 * moment moves the fake clock itself.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  addTimespanToDate,
  calculateTimespan,
  calculateTimespanForPresence,
  convertToUTCEndOfDay,
  convertToUTCStartOfDay,
  fromIsoToUnixTimestamp,
  fromSupportCaseTsToDate,
  getEndOfYesterdayAsDate,
  getOneYearAgoAsDate,
  getStartOfYesterdayAsDate,
  isMoreThanOneWeek,
  makeTimeString,
  shorthandTimeFromNow,
  strictTimeFromNow,
  timeFromNow,
} from './dates';

const DAY = 86_400;
const zone = process.env.TZ;

// One day after the clocks went forward in New York, late enough that UTC is a day ahead.
const now = new Date('2024-03-12T03:30:00Z');

beforeEach(() => {
  process.env.TZ = 'America/New_York';
  vi.useFakeTimers({ now });
});
afterEach(() => {
  vi.useRealTimers();
  process.env.TZ = zone;
});

// The instant is 23:30 on 11 March in New York, so `today` is the 11th, although UTC has the 12th.
it('counts presence by the local calendar', () => {
  const today = Date.UTC(2024, 2, 11) / 1000;
  expect(convertToUTCStartOfDay(now)).toBe(today);
  expect(convertToUTCEndOfDay(now)).toBe(today + DAY - 1);
  expect(calculateTimespanForPresence(DAY)).toEqual({ t0: today - DAY, t1: today });
});

// 10 March began at UTC-5 and ended at UTC-4, so it lasted 23 hours. Adding `DAY` means adding
// 86,399 seconds, which ends almost an hour into the 11th.
it('moves by calendar days, and ranges by seconds', () => {
  expect(getStartOfYesterdayAsDate().toISOString()).toBe('2024-03-10T05:00:00.000Z');
  expect(getEndOfYesterdayAsDate().toISOString()).toBe('2024-03-11T03:59:59.999Z');
  expect(addTimespanToDate(getStartOfYesterdayAsDate(), DAY).toISOString()).toBe('2024-03-11T04:59:59.000Z');
  // 29 February has no counterpart in 2023, so the result falls back to the 28th.
  vi.setSystemTime(new Date('2024-02-29T12:00:00Z'));
  expect(getOneYearAgoAsDate().toISOString()).toContain('2023-02-28');
});

it('gives the windows of queries', () => {
  expect(calculateTimespan(7200)).toEqual({ t0: now.getTime() / 1000 - 7200, t1: now.getTime() / 1000 });
  expect(calculateTimespan(1, { ms: true })).toEqual({ t0: now.getTime() - 1000, t1: now.getTime() });
  expect(isMoreThanOneWeek(now.getTime() - 7 * DAY * 1000)).toBe(false);
  expect(isMoreThanOneWeek(now.getTime() - 7 * DAY * 1000 - 1)).toBe(true);
});

it('reads the times of the cloud', () => {
  expect(fromSupportCaseTsToDate('2023/01/05 12:34:56 +0000').toISOString()).toBe('2023-01-05T12:34:56.000Z');
  expect(fromSupportCaseTsToDate()).toEqual(now);
  expect(fromIsoToUnixTimestamp('2024-03-12T03:30:00.900Z')).toBe(now.getTime() / 1000);
  expect(fromIsoToUnixTimestamp('nonsense')).toBeNaN();
  expect(makeTimeString(now.getTime(), 'UTC')).toBe('3:30 AM');
  expect(makeTimeString(undefined, 'UTC')).toBe('');
});

describe('short distances', () => {
  // The unit is chosen before rounding: 59.6 minutes are still minutes and read "60m". 360 days
  // round to 12 months and therefore become a year.
  it.each([
    [30, '30s'],
    [90, '2m'],
    [59.6 * 60, '60m'],
    [3 * 3600, '3h'],
    [3 * DAY, '3d'],
    [150 * DAY, '5m'],
    [360 * DAY, '1y'],
    [800 * DAY, '2y'],
  ])('%i seconds ago reads %s', (seconds, text) => {
    expect(shorthandTimeFromNow(now.getTime() - seconds * 1000)).toBe(text);
  });

  it('has none for a missing time', () => expect(shorthandTimeFromNow(null)).toBeUndefined());

  // Negative seconds stand for a time in the future.
  it.each([
    [3600, '1 hour ago', 'an hour ago'],
    [-2 * DAY, 'in 2 days', 'in 2 days'],
  ])('%i seconds ago can be told in words', (seconds, strict, loose) => {
    const text = new Date(now.getTime() - seconds * 1000).toISOString();
    expect([strictTimeFromNow(text), timeFromNow(text), timeFromNow('no date')]).toEqual([strict, loose, '']);
  });
});
