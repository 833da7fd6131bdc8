/*
 * Checks each way `shownValue` can take. The limit of 9999 is itself still shown whole, and 150.4
 * MB loses its decimal because it is at least 100.
 */
import { expect, it } from 'vitest';
import { shownValue } from './quickStatusValue';

it.each([
  ['a number that still has room', 9999, {}, { number: 9999 }],
  ['thousands', 12_345, {}, { number: 12, unit: 'k' }],
  ['a value with a unit, whole', 12_345, { category: 'ms' }, { number: 12_345, unit: 'ms' }],
  ['little data with a decimal', 2048, { isData: true }, { number: '2.0', unit: 'MB' }],
  ['much data without', 1024 * 150.4, { isData: true }, { number: '150', unit: 'MB' }],
  ['data that is no number, as any value', '-', { isData: true }, { number: '-' }],
])('shows %s', (_, value, options, shown) => {
  expect(shownValue(value, options)).toEqual(shown);
});
