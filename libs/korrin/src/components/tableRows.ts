/** One list, or a list for each section key. */
export type TableData<Row> = readonly Row[] | Readonly<Record<string, readonly Row[]>>;

/** A row as `renderRow` gets it, with the table's press handler. */
export type TableRow<Row> = Row & { onPress: (...details: unknown[]) => void };

/** A row of sectioned data, with the key of its section. */
export type SectionRow<Row> = Row & { kvoTableSectionId: string };

export interface TableSection<Row> {
  key: string;
  /** Its place among the sections, from 0. */
  index: number;
  data: SectionRow<Row>[];
}

export const isFlat = <Row>(data: TableData<Row>): data is readonly Row[] => Array.isArray(data);

/** Without a comparator, the sections are in the order of the object's keys, which begins with whole numbers. */
export const sectionsOf = <Row extends object>(
  data: Readonly<Record<string, readonly Row[]>>,
  comparator?: (a: string, b: string) => number,
): TableSection<Row>[] => {
  const keys = Object.keys(data);
  if (comparator) keys.sort(comparator);
  return keys.map((key, index) => ({
    key,
    index,
    data: data[key].map((row) => ({ ...row, kvoTableSectionId: key })),
  }));
};
