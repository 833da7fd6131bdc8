import { isRecord } from '@korrin/domain/guards';
import { isValidElement } from 'react';

/** What makes an element: the rest of it leads to its owner, and from there round in a circle. */
const partsOf = (value: object): object =>
  isValidElement(value) ? { type: value.type, key: value.key, props: value.props } : value;

const isPlain = (value: unknown): value is Record<string, unknown> =>
  isRecord(value) && [Object.prototype, null].includes(Object.getPrototypeOf(value));

/** Whether lists, records and elements have the same content; functions and the like have to be identical. */
export const isSameContent = (a: unknown, b: unknown): boolean => {
  if (Object.is(a, b)) return true;
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((item, index) => isSameContent(item, b[index]));
  }
  if (a instanceof Date && b instanceof Date) return a.getTime() === b.getTime();
  if (!isPlain(a) || !isPlain(b)) return false;
  const left = Object.entries(partsOf(a));
  const right = new Map(Object.entries(partsOf(b)));
  return (
    left.length === right.size &&
    left.every(([name, value]) => right.has(name) && isSameContent(value, right.get(name)))
  );
};
