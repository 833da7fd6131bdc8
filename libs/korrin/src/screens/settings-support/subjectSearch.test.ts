/*
 * Checks how four places are shared between articles (`d`) and posts (`c`), and how previews lose
 * their markup.
 */
import { expect, it } from 'vitest';
import { prioritizeResults, removeTags } from './subjectSearch';

// For 5 and 1, the single post leaves a place free, so a third article takes it.
it.each([
  [5, 5, 'ddcc'],
  [1, 5, 'dccc'],
  [5, 1, 'dddc'],
  [5, 0, 'dddd'],
  [0, 5, 'cccc'],
  [2, 1, 'ddc'],
  [0, 0, ''],
])('of %i articles and %i posts shows %s', (articles, posts, shown) => {
  expect(prioritizeResults([...'d'.repeat(articles)], [...'c'.repeat(posts)]).join('')).toBe(shown);
});

it('shows a preview without its markup', () => {
  expect(removeTags('Set up <B class="hit">guest Wi-Fi</B>&NBSP;now')).toBe('Set up guest Wi-Finow');
});
