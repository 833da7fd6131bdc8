import type { QueryKey } from '@tanstack/react-query';

export const getQueryKeyAsArray = (baseKey: unknown): QueryKey =>
  Array.isArray(baseKey) ? baseKey : [baseKey];

export const buildQueryKey = (baseKey: unknown, variables?: unknown): QueryKey => [
  ...getQueryKeyAsArray(baseKey),
  variables,
];

export const buildQueryKeyFetcher =
  <V>(baseKey: unknown) =>
  (variables: V): QueryKey =>
    buildQueryKey(baseKey, variables);

export const buildInfiniteQueryKey = (baseKey: unknown, variables?: unknown): QueryKey => [
  'infinite',
  ...buildQueryKey(baseKey, variables),
];

export const buildInfiniteQueryKeyFetcher =
  <V>(baseKey: unknown) =>
  (variables: V): QueryKey =>
    buildInfiniteQueryKey(baseKey, variables);

export interface EnabledParts {
  variables?: unknown;
  requiredVariables?: readonly PropertyKey[];
  enabled?: boolean | null;
}

const isMissing = (variables: unknown, name: PropertyKey): boolean => {
  const value =
    typeof variables === 'object' && variables !== null ? Reflect.get(variables, name) : undefined;
  return value === undefined || value === null;
};

/**
 * Returns the variables for a hook's query key. A required variable that is still missing becomes null. If it were left out, the
 * key could match another query, and the hook for one VLAN would show the list of all VLANs.
 */
export const keepPlaces = (variables: unknown, requiredVariables: readonly PropertyKey[] = []): unknown => {
  const missing = requiredVariables.filter((name) => isMissing(variables, name));
  if (missing.length === 0) return variables;
  return { ...Object(variables), ...Object.fromEntries(missing.map((name) => [name, null])) };
};

export const evaluateEnabled = ({ variables, requiredVariables, enabled }: EnabledParts): boolean =>
  enabled !== false && !requiredVariables?.some((name) => isMissing(variables, name));
