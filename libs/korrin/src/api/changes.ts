import { isSameContent } from '@korrin/domain/sameContent';
import { onlineManager, type QueryFunctionContext, type QueryKey } from '@tanstack/react-query';
import { createMutation, type MutationHook } from './mutations';
import { queryClient } from './queries';

interface Query<Variables, Data> {
  queryKey: (variables: Variables) => QueryKey;
  queryFn: (variables: Variables) => (context: QueryFunctionContext) => Promise<Data>;
}

/** What the cloud holds now: for a decision, or for a write that replaces more than the user has changed. */
export const readNow = async <Variables, Data>(query: Query<Variables, Data>, variables: Variables) => {
  // The cache would wait for a connection, and the write would follow when nobody expects it any more.
  if (!onlineManager.isOnline()) throw new Error();
  return queryClient.fetchQuery({
    queryKey: query.queryKey(variables),
    queryFn: query.queryFn(variables),
  });
};

/**
 * For what the cloud takes whole, such as a list of rules. Whoever changes it hands in the change and never the list:
 * `useChangeRules().mutateAsync({ networkId, change: (rules) => ... })`. It is read, changed and written, one change after the
 * other. Nothing is written when it can't be read, when `change` throws, or when it stays as it is. Gives what is held then.
 */
export const createChange = <Place extends object, Held>(
  reads: Query<Place, Held> & { queryKeyRoot: QueryKey },
  write: (place: Place, next: Held) => Promise<Held>,
): MutationHook<Place & { change: (held: Held) => Held }, Held> =>
  createMutation({
    baseMutationKey: ['change', ...reads.queryKeyRoot],
    scope: { id: String(reads.queryKeyRoot) },
    refreshes: () => [reads],
    mutationFn: async ({ change, ...place }) => {
      // What is left without the change is the place.
      const where = place as unknown as Place;
      const held = await readNow(reads, where);
      const next = change(held);
      return isSameContent(next, held) ? held : write(where, next);
    },
  });
