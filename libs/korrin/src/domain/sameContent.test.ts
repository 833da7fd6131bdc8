/*
 * Checks how lists without ids are changed when a colleague has edited them or a response was
 * lost. Entries are found by content, with the old index only as a first guess. Each row gives the
 * list as it is now and what is known of earlier attempts; the result must hold `wanted` once.
 */
import { expect, it } from 'vitest';
import { withEntry, withoutEntry } from './sameContent';

const [old, other, wanted, sent] = ['old', 'other', 'wanted', 'sent'].map((name) => ({ name }));

// In the row with the id, the held entry still matches `sent` despite its extra field, and merging
// `wanted` into it keeps id 7.
it.each([
  ['a new entry comes last', [other], {}, [other, wanted]],
  ['one that is there already was saved', [wanted, other], {}, [wanted, other]],
  ['a changed one keeps its place', [old, other], { opened: old, place: 0 }, [wanted, other]],
  ['it is found where it stands by now', [other, old], { opened: old, place: 0 }, [other, wanted]],
  ['a change was saved already', [wanted, other], { opened: old, place: 0 }, [wanted, other]],
  ['an earlier attempt arrived, and more was typed since', [other, sent], { sent }, [other, wanted]],
  [
    'an earlier attempt got an id from the cloud',
    [other, { ...sent, id: '7' }],
    { sent },
    [other, { ...wanted, id: '7' }],
  ],
  ['the same with a changed one', [sent, other], { opened: old, place: 0, sent }, [wanted, other]],
  ['an earlier attempt never arrived', [other], { sent }, [other, wanted]],
])('%s', (_, list, earlier, expected) => {
  expect(withEntry(list, wanted, earlier)).toEqual(expected);
});

it('changes no entry that somebody else has deleted', () => {
  // Neither `opened` nor `wanted` is in the list, so adding the entry would bring back a deleted
  // one.
  expect(() => withEntry([other], wanted, { opened: old, place: 0 })).toThrow();
});

it('deletes one entry where it stands by now, or none', () => {
  // Index 1 still holds `old`, so its twin at index 0 stays.
  expect(withoutEntry([old, old, other], old, 1)).toEqual([old, other]);
  // Index 0 now holds `wanted`, so the search by content finds `old` at 1.
  expect(withoutEntry([wanted, old, other], old, 0)).toEqual([wanted, other]);
  expect(() => withoutEntry([old, wanted], other, 1)).toThrow();
});
