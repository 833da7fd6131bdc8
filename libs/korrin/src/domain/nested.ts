import { isRecord } from './guards';

const stepInto = (value: unknown, key: string | number): unknown => {
  if (Array.isArray(value)) return value[Number(key)];
  return isRecord(value) && Object.hasOwn(value, key) ? value[key] : undefined;
};

/** The value found by following keys and indices from an object, or the fallback when a step is missing. */
export function nestedValueExists<T>(object: unknown, path: readonly (string | number)[], fallback: T): T;
export function nestedValueExists(
  object: unknown,
  path: readonly (string | number)[],
  fallback?: unknown,
): unknown;
export function nestedValueExists(
  object: unknown,
  path: readonly (string | number)[],
  fallback?: unknown,
): unknown {
  let value = object;
  for (const key of path) {
    value = stepInto(value, key);
    if (value === undefined || value === null) return fallback;
  }
  return value ?? fallback;
}
