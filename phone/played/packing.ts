/** A value on its way between the two scripts of a phone. Each side makes its own copy of it. */
export interface Packed {
  __serializableRef: true;
  kind: string;
  parts: unknown[];
}

export const pack =
  (kind: string) =>
  (...parts: unknown[]): Packed => ({ __serializableRef: true, kind, parts });

const isPacked = (value: unknown): value is Packed =>
  typeof value === 'object' && value !== null && '__serializableRef' in value;

/** How to unpack the kinds of values that only this side can make. */
export const special: Record<string, (parts: unknown[], packed: Packed) => unknown> = {};

const list = (parts: unknown) => [...(parts as Iterable<unknown>)].map(unpack);
export const unpackRecord = (parts: unknown): Record<string, unknown> =>
  Object.fromEntries(Object.entries(parts as object).map(([name, part]) => [name, unpack(part)]));

const make = (packed: Packed): unknown => {
  const { kind, parts } = packed;
  if (special[kind]) return special[kind](parts, packed);
  switch (kind) {
    case 'Undefined':
      return undefined;
    case 'Null':
      return null;
    case 'Array':
      return list(parts[0]);
    case 'Object':
      return unpackRecord(parts[0]);
    case 'Map': {
      const values = list(parts[1]);
      return new Map(list(parts[0]).map((key, index) => [key, values[index]]));
    }
    case 'Set':
      return new Set(list(parts[0]));
    default:
      return parts[0];
  }
};

/** Whether a value is unpacked once and then kept, so that it stays the same object. */
const isKept = ({ kind, parts }: Packed) =>
  /^(Worklet|Initializer|Shareable|Function)$/.test(kind) ||
  (/^(Array|Object)$/.test(kind) && parts[1] === true);

// This side's own copies: the other one sees the same packed record.
const copies = new WeakMap<Packed, { value: unknown }>();

export const unpack = (packed: unknown): unknown => {
  if (!isPacked(packed)) return packed;
  const copy = copies.get(packed);
  if (copy) return copy.value;
  const value = make(packed);
  if (isKept(packed)) copies.set(packed, { value });
  return value;
};
