import { onlineManager, type QueryFunctionContext, type QueryKey } from '@tanstack/react-query';
import { queryClient } from './queries';

interface Query<Variables, Data> {
  queryKey: (variables: Variables) => QueryKey;
  queryFn: (variables: Variables) => (context: QueryFunctionContext) => Promise<Data>;
}

/** What the cloud holds now: for a write that replaces more than the user has changed. */
export const readNow = async <Variables, Data>(query: Query<Variables, Data>, variables: Variables) => {
  // The cache would wait for a connection, and the write would follow when nobody expects it any more.
  if (!onlineManager.isOnline()) throw new Error();
  return queryClient.fetchQuery({
    queryKey: query.queryKey(variables),
    queryFn: query.queryFn(variables),
  });
};
