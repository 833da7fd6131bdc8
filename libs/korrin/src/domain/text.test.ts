/*
 * Checks the cleaning of support messages, row by row, and then the list helpers.
 */
import { expect, it } from 'vitest';
import {
  cleanSupportMessageText,
  getDuplicatesForArray,
  getHumanReadableList,
  removeElementAtIndex,
} from './text';

// The second row keeps its text because the quote header is recognised only when "On" and "wrote:"
// stand on one line.
it.each([
  ['Thanks!\n\nOn Monday, Ann wrote:\n\n&gt; Hello', 'bubble', 'Thanks!'],
  ['On Monday, Ann\nwrote:\n\n&gt; Hello', 'bubble', 'On Monday, Ann\nwrote:\n\n&gt; Hello'],
  ['Bye\n-- \nAnn', 'bubble', 'Bye'],
  ['| ~:~:~:~:~ Support', 'bubble', ''],
  ['One\n\nTwo', 'preview', 'One Two'],
  ['One\n\nTwo ', 'bubble', 'One\n\nTwo'],
  ['', 'bubble', undefined],
])('keeps what is new in %j', (text, mode, cleaned) => {
  expect(cleanSupportMessageText(text, mode)).toBe(cleaned);
});

it('handles lists', () => {
  expect(getHumanReadableList(['a', 'b', 'c'])).toBe('a, b and c');
  expect(getHumanReadableList(['a', 'b'], 'or')).toBe('a or b');
  // The first 1 is no duplicate, so three of them give two.
  expect(getDuplicatesForArray([1, 2, 1, 1])).toEqual([1, 1]);
  expect(removeElementAtIndex(['a', 'b', 'c'], '1')).toEqual(['a', 'c']);
});
