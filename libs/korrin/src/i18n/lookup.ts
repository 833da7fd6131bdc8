/** A nested table of texts; its leaves are reached by dotted key paths. */
export interface TextTable {
  readonly [key: string]: string | TextTable;
}

type TableModule = { readonly default: TextTable };

export type LoadTable = () => TableModule | Promise<TableModule>;

export interface TextOptions {
  /** Dotted path in front of the key; null and the empty text mean the top of the table. */
  scope?: string | null;
  /** Picks the plural form, and fills the placeholder `{{count}}`. */
  count?: number;
  /** Every other field fills the placeholder of its name. */
  [placeholder: string]: unknown;
}

type Entry = string | TextTable | undefined;

export const findEntry = (table: TextTable | undefined, path: string): Entry =>
  path
    .split('.')
    .reduce<Entry>(
      (entry, key) => (typeof entry === 'object' && Object.hasOwn(entry, key) ? entry[key] : undefined),
      table,
    );

const pluralForm = (group: TextTable, count: unknown): Entry => {
  if (count === 1) return group.one;
  return count === 0 ? (group.zero ?? group.other) : group.other;
};

/** Returns the text at a path. In a plural group, the count alone picks the form, whatever the language. */
export const findText = (table: TextTable | undefined, path: string, count: unknown): string | undefined => {
  const entry = findEntry(table, path);
  const text = typeof entry === 'object' ? pluralForm(entry, count) : entry;
  return typeof text === 'string' ? text : undefined;
};

/** Fills all placeholders in one pass, so that a value that looks like a placeholder stays as it is. */
export const fillPlaceholders = (text: string, values: TextOptions): string =>
  text.replace(/\{\{(\w+)\}\}/g, (_, name: string) => String(values[name] ?? ''));
