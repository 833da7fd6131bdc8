type Elements<T> = readonly T[] | Readonly<Record<string, T>>;

/** Returns the elements of a list or record, keyed by one of their fields. */
export const normalizeObjectByKey = <T extends object>(
  elements: Elements<T>,
  field: keyof T,
): Record<string, T> =>
  Object.fromEntries(Object.values<T>(elements).map((element) => [String(element[field]), element]));

export const indexObjectsByKey = <T extends object>(list: readonly T[], field: keyof T): Record<string, T> =>
  normalizeObjectByKey(list, field);

/** Returns a record that maps one field of each element to another one. */
export const normalizeObjectToKeyValue = <T extends object, Value extends keyof T>(
  elements: Elements<T>,
  keyField: keyof T,
  valueField: Value,
): Record<string, T[Value]> =>
  Object.fromEntries(
    Object.values<T>(elements).map((element) => [String(element[keyField]), element[valueField]]),
  );

export const sortObjectByKeys = <T>(record: Readonly<Record<string, T>>): Record<string, T> =>
  Object.fromEntries(Object.entries(record).sort(([a], [b]) => (a < b ? -1 : 1)));
