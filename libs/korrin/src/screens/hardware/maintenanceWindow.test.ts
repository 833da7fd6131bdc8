/*
 * Checks that the labels of the hours follow the app's language and clock, while the values sent
 * to the console stay the same.
 */
import { I18n } from '@korrin/i18n/translator';
import { afterEach, expect, it } from 'vitest';
import { createWindowOptions } from './maintenanceWindow';

const { locale } = I18n;
// The locale belongs to a translator shared across the app, so it is put back after each case.
afterEach(() => {
  I18n.locale = locale;
});

it.each([
  ['en', ['12 AM', '1 AM', '12 PM', '11 PM']],
  ['en_US', ['12 AM', '1 AM', '12 PM', '11 PM']],
  ['frca', ['00 h', '01 h', '12 h', '23 h']],
  ['de', ['00 Uhr', '01 Uhr', '12 Uhr', '23 Uhr']],
])('names the hours in %s', (language, labels) => {
  I18n.locale = language;
  const { days, hours } = createWindowOptions();
  // Some languages have a non-breaking space between the number and the unit.
  const shown = [0, 1, 12, 23].map((hour) => hours[hour].label.replace(/\s/g, ' '));
  expect(shown).toEqual(labels);
  expect(hours[3].value).toBe('3:00');
  expect(days[0].value).toBe('Sun');
});
