/*
 * Checks which failure reasons count as failed while a query still retries. With `error` null and
 * no `isPaused`, only `failureReason` can decide.
 */
import { expect, test } from 'vitest';
import { failedOf, isFirstReading } from './readings';

/** A query between two tries. */
const retrying = (failureReason: unknown) => ({
  ...{ isSuccess: false, isFetching: true, error: null, refetch: () => {} },
  failureReason,
});

test.each([
  ['no connection', new Error('Network error', { cause: new TypeError('Failed to fetch') }), true],
  ["a hotel's page", new SyntaxError('Unexpected token <'), true],
  ['a refusal', new Error('500'), false],
])('whether %s is told before the last try', (_name, failure, isTold) => {
  const reading = retrying(failure);
  expect(failedOf(reading)).toEqual(isTold ? [reading] : []);
  // A fetching reading without data is either failed or loading, so this is the opposite.
  expect(isFirstReading(reading)).toBe(!isTold);
});
