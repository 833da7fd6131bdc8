/*
 * Checks the functions behind filters and pickers: switching a value in a category, dropping one,
 * pressing tags, and narrowing options by tags and search text. The expected arrays also fix the
 * order of the values.
 */
import { describe, expect, it } from 'vitest';
import { toggleFilter, withoutFilter } from './filters';
import { toggleTag, visibleOptions } from './visibleOptions';

describe('filters', () => {
  it('change in the pressed category alone', () => {
    const filters = { status: ['online', 'online', 'offline'], hidden: ['kept'] };
    expect(toggleFilter(filters, 'status', 'online')).toEqual({ status: ['offline'], hidden: ['kept'] });
    // A category that isn't there yet is created. The first call must not have changed `filters`,
    // or this would fail.
    expect(toggleFilter(filters, 'types', 3)).toEqual({ ...filters, types: [3] });
  });

  it('lose a value wherever it occurs in its category', () => {
    const [a, b] = [{ value: 'a', label: 'A' }, { value: 'b' }];
    // The result holds bare values instead of options, and 'a' stays in the other category.
    expect(withoutFilter({ one: [a, b, a], two: [a] }, 'one', 'a')).toEqual({ one: ['b'], two: ['a'] });
  });
});

describe('filter tags', () => {
  // If several tags aren't allowed, the pressed one replaces the rest; null clears them.
  it.each([
    ['a', false, [], ['a']],
    ['a', false, ['b'], ['a']],
    ['a', true, ['b'], ['b', 'a']],
    ['a', true, ['a', 'b'], ['b']],
    [null, true, ['a', 'b'], []],
  ] as const)('%s (several: %s) pressed on %j gives %j', (tag, allowsSeveral, before, after) => {
    expect([...toggleTag(new Set(before), tag, allowsSeveral)]).toEqual(after);
  });
});

describe('options of a picker', () => {
  const options = [
    { label: 'Expedited', value: 1, description: 'Voice', tags: ['fast'] },
    { label: 'Best effort', value: 2, tags: ['slow'] },
    { label: 'Untagged', value: 3 },
  ];
  // Several tags widen the result, and an untagged option is left out once a tag is chosen. The
  // search ignores case and covers descriptions, so 'VOICE' finds option 1.
  it.each([
    [[], '', [1, 2, 3]],
    [['fast', 'slow'], '', [1, 2]],
    [['none'], '', []],
    [[], 'VOICE', [1]],
    [[], 'e', [1, 2, 3]],
    [['slow'], 'EFF', [2]],
  ])('with tags %j and the search "%s" are %j', (tags, searchText, values) => {
    expect(visibleOptions(options, new Set(tags), searchText).map(({ value }) => value)).toEqual(values);
  });
});
