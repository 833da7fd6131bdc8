/*
 * Checks on small rows what counts as empty, which domain results and how ticks are labelled.
 */
import { describe, expect, it } from 'vitest';
import { calculateMaxAndDomain, formatBitsAxis, isEmptyKvoChartData } from './chartData';

describe('chart data', () => {
  it.each([
    ['absent', undefined, true],
    ['nothing but times and zeros', [{ timestamp: 17, x: 3, Upload: 0, Download: null }], true],
    ['one value in any field', [{ timestamp: 17 }, { timestamp: 18, Upload: 5 }], false],
  ] as const)('that is %s', (_, data, isEmpty) => {
    expect(isEmptyKvoChartData(data)).toBe(isEmpty);
  });

  it('gives the domain a height only when there is one', () => {
    // A `y` of [0, 0] would have no height, so it is left out. The row without `y` counts as 0.
    expect(calculateMaxAndDomain([], 1, 9)).toEqual({ max: 0, domain: { x: [1, 9] } });
    expect(calculateMaxAndDomain([{ y: 3 }, { y: 7 }, {}], 1, 9)).toEqual({
      max: 7,
      domain: { x: [1, 9], y: [0, 7] },
    });
  });

  it('labels all ticks of an axis in the unit of its greatest value', () => {
    // The greatest value calls for Mb, so 500,000 becomes 0.5 Mb/s.
    expect([0, 500_000, 2_000_000].map(formatBitsAxis(2_500_000))).toEqual(['0 Mb/s', '0.5 Mb/s', '2 Mb/s']);
  });
});
