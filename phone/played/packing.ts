/** A value that one of the phone's two script engines passes to the other. Each engine makes its own copy of the value. */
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

/** How this engine unpacks the kinds of values that differ between the two engines. */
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

// This engine's own copies. The other engine gets the same packed values, but makes copies of its own.
const copies = new WeakMap<Packed, { value: unknown }>();

export const unpack = (packed: unknown): unknown => {
  if (!isPacked(packed)) return packed;
  const copy = copies.get(packed);
  if (copy) return copy.value;
  const value = make(packed);
  if (isKept(packed)) copies.set(packed, { value });
  return value;
};
