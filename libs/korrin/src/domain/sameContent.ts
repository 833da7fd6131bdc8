import { I18n } from '@korrin/i18n/translator';
import { isValidElement } from 'react';

/** Whether a value is a plain object, and not a list or an instance of a class. */
export const isPlainRecord = (value: unknown): value is Record<string, unknown> => {
  if (typeof value !== 'object' || value === null) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

/**
 * Returns the fields to compare. A React element's other fields, such as its owner, may differ although the content is the same.
 */
const partsOf = (value: Record<string, unknown>): Record<string, unknown> =>
  isValidElement(value) ? { type: value.type, key: value.key, props: value.props } : value;

/** Whether lists, records and elements have the same content; functions and the like have to be identical. */
export const isSameContent = (a: unknown, b: unknown): boolean => {
  if (a === b || Object.is(a, b)) return true;
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((item, index) => isSameContent(item, b[index]));
  }
  if (a instanceof Date && b instanceof Date) return Object.is(a.getTime(), b.getTime());
  if (!isPlainRecord(a) || !isPlainRecord(b)) return false;
  const left = partsOf(a);
  const right = partsOf(b);
  const names = Object.keys(left);
  return (
    names.length === Object.keys(right).length &&
    names.every((name) => Object.hasOwn(right, name) && isSameContent(left[name], right[name]))
  );
};

/** Whether a list's entry is the one that was sent. The cloud may have added fields of its own, such as an id. */
export const isEntrySent = (held: unknown, sent: unknown): boolean =>
  isSameContent(isPlainRecord(held) && isPlainRecord(sent) ? { ...held, ...sent } : sent, held);

/** Returns the fields that have changed. Writing only these keeps what a colleague has changed in the others meanwhile. */
export const changedFields = <Fields extends object>(next: Fields, before: object): Partial<Fields> => {
  const held = new Map<string, unknown>(Object.entries(before));
  const changed = Object.entries(next).filter(([name, value]) => !isSameContent(value, held.get(name)));
  return Object.fromEntries(changed) as Partial<Fields>;
};

/**
 * Returns the current index of a list's entry, which is the old one unless the list was changed elsewhere. Throws if the entry is
 * gone, because the caller would otherwise change another entry.
 */
export const placeOf = <Entry>(list: readonly Entry[], entry: Entry, oldPlace: number): number => {
  if (oldPlace in list && isSameContent(list[oldPlace], entry)) return oldPlace;
  const place = list.findIndex((other) => isSameContent(other, entry));
  if (place < 0) throw new Error(I18n.t('CHANGED_ELSEWHERE'));
  return place;
};

/** Removes an entry from a list without ids. Throws if the entry is gone, like `placeOf`. */
export const withoutEntry = <Entry>(list: readonly Entry[], entry: Entry, oldPlace = -1): Entry[] => {
  const place = placeOf(list, entry, oldPlace);
  return list.filter((_, index) => index !== place);
};

interface EarlierEntry<Entry> {
  /** The entry before the user changed it; `undefined` for a new one. */
  opened?: Entry;
  /** The index of `opened` at that time. */
  place?: number;
  /** The entry that an earlier, failed attempt has sent. */
  sent?: Entry;
}

/**
 * Adds a new entry to a list without ids, or updates a changed one. If an earlier attempt succeeded and only its response was
 * lost, the entry isn't added twice. Throws if the entry to update is gone.
 */
export const withEntry = <Entry extends object>(
  list: readonly Entry[],
  entry: Entry,
  { opened, place = -1, sent }: EarlierEntry<Entry> = {},
): Entry[] => {
  const find = (one?: Entry) => list.find((other) => one !== undefined && isEntrySent(other, one));
  const earlier = find(sent) ?? find(opened);
  if (earlier !== undefined) {
    const current = placeOf(list, earlier, place);
    return list.map((other, index) => (index === current ? { ...other, ...entry } : other));
  }
  if (find(entry) !== undefined) return [...list];
  if (opened !== undefined) throw new Error(I18n.t('CHANGED_ELSEWHERE'));
  return [...list, entry];
};
