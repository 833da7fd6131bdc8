/*
 * Presses entries of a small two-level tree through `setSelected`, then compares the labels that
 * `filterSelectedData` keeps. Each press gets the tree returned by the one before, as on the real
 * screens.
 */
import { expect, it } from 'vitest';
import { filterSelectedData, getNestedData, type NestedEntry, setSelected } from './nestedTable';

/**
 * `singleChoice` applies to the upper list alone. Its entries need distinct values, because single
 * choice finds the pressed entry by `value`.
 */
const floors = (singleChoice: boolean): NestedEntry => ({
  next: {
    singleChoice,
    entries: [
      { label: 'Bar', value: 'bar', next: { entries: [{ label: 'Till' }, { label: 'Camera' }] } },
      { label: 'Terrace', value: 'terrace' },
    ],
  },
});

const chosen = (tree: NestedEntry): unknown[] => {
  const names = (entries: readonly NestedEntry[]): unknown[] =>
    entries.map(({ label, next }) => (next ? [label, ...names(next.entries)] : label));
  return names(filterSelectedData(getNestedData(tree, [], true) ?? []));
};

// In the fifth row, pressing Terrace also clears Camera below Bar, so the later press on Till
// yields Till alone.
it.each([
  { presses: [], result: [] },
  { presses: [[0, 1]], result: [['Bar', 'Camera']] },
  { presses: [[0, 1], [1]], result: [['Bar', 'Camera'], 'Terrace'] },
  { presses: [[0, 1], [1]], singleChoice: true, result: ['Terrace'] },
  { presses: [[0, 1], [1], [0, 0]], singleChoice: true, result: [['Bar', 'Till']] },
  { presses: [[1], [1]], result: ['Terrace'] },
  { presses: [[1], [1]], toggle: true, result: [] },
])('$presses (one at a time: $singleChoice, toggle: $toggle) selects $result', (row) => {
  const { presses, singleChoice = false, toggle, result } = row;
  const tree = presses.reduce<NestedEntry>(
    (now, position) => setSelected(now, position, 0, { toggle }),
    floors(singleChoice),
  );
  expect(chosen(tree)).toEqual(result);
});
