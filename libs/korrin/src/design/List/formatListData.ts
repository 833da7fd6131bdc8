/*
 * Turns a caller's items into one flat array of headings and rows, which a list can draw without
 * knowing about sections. With `groupBy`, `sectionsOf` collects the items by label, the sections
 * are sorted, and each contributes a heading and its rows. The flags on the entries tell the
 * drawing code where a section begins and ends.
 */
import type { ListItemProps } from './ListItem';

interface RowData extends ListItemProps {
  kind?: undefined;
}

interface RadioData extends Omit<ListItemProps, 'onPress' | 'leftAccessory' | 'hidePressable'> {
  kind: 'radio';
  radioValue: unknown;
  checkedRadioValue?: unknown;
  // Declared as a method, so that TypeScript accepts handlers of narrower types.
  onRadioValueChanged?(value: unknown): void;
}

export type ItemData = RowData | RadioData;

export interface HeaderEntry {
  header: true;
  label: string;
  firstSection: boolean;
}

export interface RowEntry {
  header?: undefined;
  firstOfSection: boolean;
  lastOfSection: boolean;
  getItemData: () => ItemData;
}

export type ListEntry = HeaderEntry | RowEntry;

export interface Section<Item> {
  label: string;
  data: Item[];
}

export interface ListData<Item> {
  data?: readonly Item[] | null;
  label?: string;
  /**
   * The returned string is both the key of the section and its heading.
   */
  groupBy?: (item: Item) => string;
  sortGroupBy?: (a: Section<Item>, b: Section<Item>) => number;
  getItemData: (item: Item, section: string | undefined, index: number) => ItemData;
}

const byLabel = (a: { label: string }, b: { label: string }) => a.label.localeCompare(b.label);

const sectionsOf = <Item>(data: readonly Item[], groupBy: (item: Item) => string): Section<Item>[] => {
  // A `Map` keeps the order of insertion, so sections start in the order of their first item, and
  // items keep their order within a section.
  const sections = new Map<string, Section<Item>>();
  for (const item of data) {
    const label = groupBy(item);
    const section = sections.get(label);
    if (section) section.data.push(item);
    else sections.set(label, { label, data: [item] });
  }
  return [...sections.values()];
};

/** The headings and rows of a list, in the order in which they are drawn. A row computes its data when it is drawn. */
export const formatListData = <Item>({
  data,
  label,
  groupBy,
  sortGroupBy = byLabel,
  getItemData,
}: ListData<Item>): ListEntry[] => {
  // Without items even the label is left out. A single heading would make the list non-empty, and
  // its empty state wouldn't be drawn.
  if (!data?.length) return [];
  const rows = (items: readonly Item[], section?: string): ListEntry[] =>
    items.map((item, index) => ({
      firstOfSection: index === 0,
      lastOfSection: index === items.length - 1,
      // `index` counts within the section, not within the whole of `data`.
      getItemData: () => getItemData(item, section, index),
    }));
  const heading: ListEntry[] = label ? [{ header: true, label, firstSection: true }] : [];
  if (!groupBy) return [...heading, ...rows(data)];
  // Sorts the new array from `sectionsOf`, so the caller's `data` keeps its order.
  const sections = sectionsOf(data, groupBy).sort(sortGroupBy);
  return [
    ...heading,
    ...sections.flatMap((section, index): ListEntry[] => [
      { header: true, label: section.label, firstSection: index === 0 },
      ...rows(section.data, section.label),
    ]),
  ];
};
