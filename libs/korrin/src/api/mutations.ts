import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { notify } from '@korrin/platform/crashReports';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import {
  type Query,
  type QueryClient,
  type QueryKey,
  type UseMutationOptions,
  type UseMutationResult,
  useMutation,
  useQueryClient,
} from '@tanstack/react-query';
import { getQueryKeyAsArray } from './queryKeys';
import type { RequestFailure } from './request';

/** `context` is what the mutation's `onMutate` returned. */
export interface MutationCallbacks<V, Data> {
  onError?: (error: RequestFailure, variables: V, context: unknown, client: QueryClient) => void;
  onSuccess?: (data: Data, variables: V, context: unknown, client: QueryClient) => void;
  onSettled?: (
    data: Data | undefined,
    error: RequestFailure | null,
    variables: V,
    context: unknown,
    client: QueryClient,
  ) => void;
}

/** Returns what a change makes stale, which is usually a list of query hooks. */
type Stale = () => readonly { queryKeyRoot: QueryKey }[];

export type MutationDefinition<V, Data> = {
  baseMutationKey: unknown;
  mutationFn: (variables: V) => Promise<Data>;
  /**
   * The queries that the change makes stale: `refreshes: () => [useVlans, useVlan]`. Those on the screen are fetched again, so a
   * screen doesn't refresh anything itself. After a success, the mutation stays pending until they have ended, but no longer than
   * `LONGEST_REFRESH`.
   */
  refreshes?: Stale;
} & Omit<
  UseMutationOptions<Data, RequestFailure, V, unknown>,
  'mutationKey' | 'mutationFn' | keyof MutationCallbacks<V, Data>
> &
  MutationCallbacks<V, Data>;

export type MutationHookResult<V, Data> = UseMutationResult<Data, RequestFailure, V, unknown> & {
  isLoading: boolean;
};

interface CallOptions<V, Data> extends MutationCallbacks<V, Data> {
  /** Set this for several changes in a row, and call `await refreshAfter(useUpdateVlan)` after the last one. */
  refreshesLater?: boolean;
}

export interface MutationHook<V, Data> {
  (options?: CallOptions<V, Data>): MutationHookResult<V, Data>;
  mutationKey: QueryKey;
  refreshes: Stale;
}

/** The longest wait for a refresh. The change before it may have cut the connection, and browsers have no time limit. */
const LONGEST_REFRESH = 10 * MS_IN_A_SECOND;

/** The pauses before each retry of queries that failed after a change. */
const PAUSES = [10, 20, 40].map((seconds) => seconds * MS_IN_A_SECOND);

const isStillOld = ({ state }: Query) => state.status === 'error' && state.data !== undefined;

/** Retries queries that failed after a change. Until one succeeds, the screen shows the old data, and the change looks undone. */
const readOldAgain = (client: QueryClient, stale: ReturnType<Stale>, [pause, ...later] = PAUSES): void => {
  const old = stale.map(({ queryKeyRoot: queryKey }) => ({
    queryKey,
    type: 'active' as const,
    predicate: isStillOld,
  }));
  if (!pause || !old.some((filters) => client.getQueryCache().find({ ...filters, exact: false }))) return;
  setTimeout(async () => {
    await Promise.all(old.map((filters) => client.refetchQueries(filters)));
    readOldAgain(client, stale, later);
  }, pause);
};

/** Fetches the given queries again: those on the screen now, the others when next needed. Waits `LONGEST_REFRESH` at most. */
export const refresh = async (client: QueryClient, stale: ReturnType<Stale>): Promise<void> => {
  const reading = stale.map(({ queryKeyRoot }) => client.invalidateQueries({ queryKey: queryKeyRoot }));
  const all = Promise.all(reading).then(() => readOldAgain(client, stale));
  await withTimeLimit<void, void>(all, LONGEST_REFRESH, () => {});
};

/** Calls all callbacks. An error of one is reported, and changes neither the others nor the result of the request. */
export const callBack = (...callbacks: (() => void)[]): void => {
  for (const callback of callbacks) {
    try {
      callback();
    } catch (error) {
      notify(error, 'callback of a request');
    }
  }
};

export function createMutation<Data, V = void>(
  definition: MutationDefinition<V, Data>,
): MutationHook<V, Data> {
  const { baseMutationKey, mutationFn, refreshes = () => [], ...others } = definition;
  const { onError, onSuccess, onSettled, ...defaults } = others;
  const mutationKey = getQueryKeyAsArray(baseMutationKey);

  // Defined outside the hook: the React compiler moves functions that use no variable of the hook to the top of the module, where
  // `mutationFn` doesn't exist.
  const run = (variables: V) => mutationFn(variables);

  const useResourceMutation = (options: CallOptions<V, Data> = {}): MutationHookResult<V, Data> => {
    const client = useQueryClient();
    const mutation = useMutation<Data, RequestFailure, V, unknown>({
      // Without a connection, a change must fail at once. Otherwise it would be sent later, when the user no longer expects it.
      networkMode: 'always',
      ...defaults,
      mutationKey,
      mutationFn: run,
      onError: (error, variables, context) => {
        callBack(
          () => options.onError?.(error, variables, context, client),
          () => onError?.(error, variables, context, client),
        );
        // The cloud may have made a part of the change, so refresh here too. The caller gets the error without waiting for that.
        if (!options.refreshesLater) void refresh(client, refreshes());
      },
      onSuccess: async (data, variables, context) => {
        callBack(
          () => options.onSuccess?.(data, variables, context, client),
          () => onSuccess?.(data, variables, context, client),
        );
        if (!options.refreshesLater) await refresh(client, refreshes());
      },
      onSettled: (data, error, variables, context) =>
        callBack(
          () => options.onSettled?.(data, error, variables, context, client),
          () => onSettled?.(data, error, variables, context, client),
        ),
    });
    return { ...mutation, isLoading: mutation.isPending };
  };

  return Object.assign(useResourceMutation, { mutationKey: [...mutationKey], refreshes });
}
