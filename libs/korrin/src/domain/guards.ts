export const ClientTypes = {
  ov: 'orvanta',
  network: 'networkOnly',
  ovAndNetwork: 'ovAndNetwork',
} as const;
export type ClientTypes = (typeof ClientTypes)[keyof typeof ClientTypes];

export enum ClientTab {
  network = 0,
  orvanta = 1,
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const isString = (value: unknown): value is string => typeof value === 'string';

export const isNumber = (value: unknown): value is number =>
  typeof value === 'number' && !Number.isNaN(value);

export const isText = (value: unknown): value is string | number => isString(value) || isNumber(value);

export const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean';

export const isDevice = (value: unknown): value is { id: unknown; model: unknown } =>
  isRecord(value) && 'id' in value && 'model' in value;

export type NotifiableError = string | Error | { name: unknown; message: unknown };

/** Whether a caught value can be handed to the crash reporter. */
export const isNotifiableError = (value: unknown): value is NotifiableError =>
  isString(value) ||
  value instanceof Error ||
  (typeof value === 'object' && value !== null && 'name' in value && 'message' in value);

/** Returns a type guard for records whose field `key` has this value, to filter and find with. */
export const discriminate =
  <K extends PropertyKey, const V>(key: K, value: V) =>
  <T extends { readonly [P in K]?: unknown }>(item: T): item is T & { readonly [P in K]: V } =>
    item[key] === value;

interface MaybeTyped {
  clientType?: unknown;
}

export const verifyIsNetworkClient = (client?: MaybeTyped | null): boolean =>
  client?.clientType === ClientTypes.network;

export const verifyIsOVDevice = (client?: MaybeTyped | null): boolean =>
  client?.clientType === ClientTypes.ov;

export const verifyIsNetworkClientOV = (client?: MaybeTyped | null): boolean =>
  client?.clientType === ClientTypes.ovAndNetwork;

/** Returns the boolean that a configuration text spells, the number with which it begins, or else the text itself. */
export const parseString = (text: string): string | number | boolean => {
  const number = Number.parseFloat(text);
  if (!Number.isNaN(number)) return number;
  const word = text.toLowerCase();
  if (word === 'true') return true;
  return word === 'false' ? false : text;
};
