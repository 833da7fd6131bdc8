/*
 * Checks which slider values get a mark and which value a place on the track gives.
 */
import { expect, it } from 'vitest';
import { markedValues, valueAt } from './sliderSteps';

// Step 3 from 1 gives 1, 4, 7 and 10. None is a multiple of 3, so only the maximum is marked.
it.each([
  [{ minimumValue: 0, maximumValue: 9, step: 1 }, [0, 5, 9]],
  [{ minimumValue: 0, maximumValue: 30, step: 10 }, [0, 10, 20, 30]],
  [{ minimumValue: 1, maximumValue: 10, step: 3 }, [10]],
  [{ minimumValue: 0, maximumValue: 10, step: 0.1 }, [0, 5, 10]],
  [{ minimumValue: 0, maximumValue: 10 }, []],
])('marks %o at %o', (range, marks) => {
  expect(markedValues(range)).toEqual(marks);
});

// At the right end with step 4, 2.5 steps would round to 3, beyond the maximum; the limit of 2
// gives 8.
it.each([
  [0.6, { minimumValue: 0, maximumValue: 0.3, step: 0.1 }, 0.2],
  [1, { minimumValue: 0, maximumValue: 10, step: 4 }, 8],
  [-1, { minimumValue: 5, maximumValue: 10, step: 1 }, 5],
  [0.25, { minimumValue: 0, maximumValue: 1 }, 0.25],
])('gives at place %d of %o the value %d', (place, range, value) => {
  expect(valueAt(place, range)).toBe(value);
});
