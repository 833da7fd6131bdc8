/*
 * Checks the order and the section flags of the entries that `formatListData` returns. `written`
 * turns the entries into short strings, so that a whole list can be compared at a glance.
 */
import { describe, expect, it } from 'vitest';
import { formatListData, type ListEntry } from './formatListData';

const devices = [
  { name: 'Gateway', site: 'B' },
  { name: 'Switch', site: 'A' },
  { name: 'Access point', site: 'B' },
];

/**
 * `#` marks a heading, `[` the first row of a section and `]` the last. `[Switch A0]` is therefore
 * the only row of its section.
 */
const written = (entries: ListEntry[]) =>
  entries.map((entry) =>
    entry.header
      ? `# ${entry.label}${entry.firstSection ? ' (first)' : ''}`
      : `${entry.firstOfSection ? '[' : ' '}${entry.getItemData().title}${entry.lastOfSection ? ']' : ''}`,
  );

describe('formatListData', () => {
  // The title repeats the section and index it was given, which shows that the index starts at 0
  // again in each section.
  const getItemData = ({ name }: { name: string }, section: string | undefined, index: number) => ({
    title: `${name} ${section ?? '-'}${index}`,
  });

  it.each([
    ['nothing, not even its label', { data: [], label: 'Hardware' }, []],
    [
      'one section without grouping',
      { data: devices, label: 'Hardware' },
      ['# Hardware (first)', '[Gateway -0', ' Switch -1', ' Access point -2]'],
    ],
    [
      'sections by label, rows in their own order',
      { data: devices, label: 'Hardware', groupBy: ({ site }: (typeof devices)[number]) => site },
      ['# Hardware (first)', '# A (first)', '[Switch A0]', '# B', '[Gateway B0', ' Access point B1]'],
    ],
  ])('draws %s', (_, list, expected) => {
    expect(written(formatListData({ ...list, getItemData }))).toEqual(expected);
  });

  it('lets the caller sort sections by what they hold', () => {
    const entries = formatListData({
      data: devices,
      groupBy: ({ site }) => site,
      // B holds two devices and A one, so B comes first, although the default order by label would
      // start with A.
      sortGroupBy: (a, b) => b.data.length - a.data.length,
      getItemData,
    });
    expect(written(entries)[0]).toBe('# B (first)');
  });
});
