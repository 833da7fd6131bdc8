import { queryClient } from '@korrin/api/queries';
import type { QueryFunctionContext, QueryKey } from '@tanstack/react-query';

interface Query<Variables, Data> {
  queryKey: (variables: Variables) => QueryKey;
  queryFn: (variables: Variables) => (context: QueryFunctionContext) => Promise<Data>;
}

/** What the cloud holds now: for a write that replaces more than the user has changed. */
export const readNow = <Variables, Data>(query: Query<Variables, Data>, variables: Variables) =>
  queryClient.fetchQuery({ queryKey: query.queryKey(variables), queryFn: query.queryFn(variables) });
