/*
 * Wraps `useQuery` so that a fetcher receives its dependencies as arguments whose types exclude
 * null and `undefined`. The same check both enables the query and guards the fetcher.
 */
import {
  type QueryFunctionContext,
  type QueryKey,
  type UseQueryOptions,
  type UseQueryResult,
  useQuery,
} from '@tanstack/react-query';

/**
 * Maps a tuple place by place: `[string | null, number | undefined]` becomes `[string, number]`.
 */
type Present<Dependencies extends readonly unknown[]> = {
  [Place in keyof Dependencies]: NonNullable<Dependencies[Place]>;
};

interface DependentQueryOptions<Data, Dependencies extends readonly unknown[], Selected>
  extends Omit<UseQueryOptions<Data, Error, Selected, QueryKey>, 'queryFn' | 'enabled'> {
  /**
   * The dependencies aren't added to the query key. The caller has to put them there too, or a
   * changed value keeps using the old cache entry.
   */
  dependencies: readonly [...Dependencies];
  enabled?: boolean | null;
  queryFn: (context: QueryFunctionContext) => (...dependencies: Present<Dependencies>) => Promise<Data>;
}

const areKnown = <Dependencies extends readonly unknown[]>(
  dependencies: readonly [...Dependencies],
): dependencies is Present<Dependencies> & readonly [...Dependencies] =>
  dependencies.every((dependency) => dependency !== null && dependency !== undefined);

/** A query that waits until none of its dependencies is null or `undefined`. */
export const useDependentQuery = <Data, const Dependencies extends readonly unknown[], Selected = Data>({
  dependencies,
  enabled,
  queryFn,
  ...options
}: DependentQueryOptions<Data, Dependencies, Selected>): UseQueryResult<Selected, Error> => {
  // Null and `undefined` both count as wanted; only `false` turns the query off.
  const isWanted = enabled ?? true;
  return useQuery<Data, Error, Selected, QueryKey>({
    ...options,
    enabled: isWanted && areKnown(dependencies),
    // Checked again because a manual `refetch` runs even while the query is disabled. In the
    // message, JSON writes an `undefined` dependency as `null` and leaves out an `undefined`
    // `enabledOpt`.
    queryFn: async (context) => {
      if (isWanted && areKnown(dependencies)) return queryFn(context)(...dependencies);
      const state = JSON.stringify({ dependencies, enabledOpt: enabled });
      throw new Error(
        `A dependent query was triggered while a dependency was absent: ${state}. This should never happen: something ` +
          'has gone wrong with useDependentQuery.',
      );
    },
  });
};
