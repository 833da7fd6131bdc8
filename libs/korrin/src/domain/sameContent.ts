import { I18n } from '@korrin/i18n/translator';
import { isValidElement } from 'react';

/** A record of data, as against an instance of a class or a list. */
export const isPlainRecord = (value: unknown): value is Record<string, unknown> => {
  if (typeof value !== 'object' || value === null) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

/** What to compare of a React element. Its other fields lead to the component that drew it, and back to the element for ever. */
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

/** The fields that aren't as they were. Written alone, they leave the others to whoever changes those meanwhile. */
export const changedFields = <Fields extends object>(next: Fields, before: object): Partial<Fields> => {
  const held = new Map<string, unknown>(Object.entries(before));
  const changed = Object.entries(next).filter(([name, value]) => !isSameContent(value, held.get(name)));
  return Object.fromEntries(changed) as Partial<Fields>;
};

/**
 * Where an entry of a list stands by now: at its old place, unless the list was changed elsewhere. Fails when it is gone, as
 * whoever writes the list back would change somebody else's entry.
 */
export const placeOf = <Entry>(list: readonly Entry[], entry: Entry, oldPlace: number): number => {
  if (oldPlace in list && isSameContent(list[oldPlace], entry)) return oldPlace;
  const place = list.findIndex((other) => isSameContent(other, entry));
  if (place < 0) throw new Error(I18n.t('CHANGED_ELSEWHERE'));
  return place;
};

/** A list without ids without one of its entries. Fails when that is gone, like `placeOf`. */
export const withoutEntry = <Entry>(list: readonly Entry[], entry: Entry, oldPlace = -1): Entry[] => {
  const place = placeOf(list, entry, oldPlace);
  return list.filter((_, index) => index !== place);
};

interface EarlierEntry<Entry> {
  /** As it was before the user changed it; nothing for a new one. */
  opened?: Entry;
  /** Where it stood then. */
  place?: number;
  /** As it was sent by an earlier attempt that failed. */
  sent?: Entry;
}

/**
 * A list without ids with an entry that is new or changed. When only the answer of an earlier attempt was lost, the entry is
 * there already and isn't added twice. Fails when the one that was to be changed is gone.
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
