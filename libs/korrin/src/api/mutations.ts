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

/** `context` is what the cache's own `onMutate` returned. */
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

/** What a change makes stale; the query hooks of the resources are such. */
type Stale = () => readonly { queryKeyRoot: QueryKey }[];

export type MutationDefinition<V, Data> = {
  baseMutationKey: unknown;
  mutationFn: (variables: V) => Promise<Data>;
  /**
   * The queries whose answers the change makes stale: `refreshes: () => [useVlans, useVlan]`. Those on show are read again,
   * and the mutation is pending until they are there, so a screen doesn't refresh anything itself.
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
  /** For one of several changes in a row. `await refreshAfter(useUpdateVlan)` follows the last of them. */
  refreshesLater?: boolean;
}

export interface MutationHook<V, Data> {
  (options?: CallOptions<V, Data>): MutationHookResult<V, Data>;
  mutationKey: QueryKey;
  refreshes: Stale;
}

/** A change is made before its refresh begins. It may have cut the line, and a browser waits for an answer without end. */
const LONGEST_REFRESH = 10 * MS_IN_A_SECOND;

/** When what couldn't be read after a change is tried again. */
const PAUSES = [10, 20, 40].map((seconds) => seconds * MS_IN_A_SECOND);

const isStillOld = ({ state }: Query) => state.status === 'error' && state.data !== undefined;

/** A screen goes on showing what it knew before a failure: the change would look undone for as long as somebody stays there. */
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

/** Reads again what is on show of the given queries, and the rest when it is next needed. What takes too long comes later. */
export const refresh = async (client: QueryClient, stale: ReturnType<Stale>): Promise<void> => {
  const reading = stale.map(({ queryKeyRoot }) => client.invalidateQueries({ queryKey: queryKeyRoot }));
  const all = Promise.all(reading).then(() => readOldAgain(client, stale));
  await withTimeLimit<void, void>(all, LONGEST_REFRESH, () => {});
};

/** A callback that throws is reported: the cloud's answer stands, and the next callback has its turn. */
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

  // Out here, since the compiler moves functions that use nothing of the hook out of this scope.
  const run = (variables: V) => mutationFn(variables);

  const useResourceMutation = (options: CallOptions<V, Data> = {}): MutationHookResult<V, Data> => {
    const client = useQueryClient();
    const mutation = useMutation<Data, RequestFailure, V, unknown>({
      // Without a connection a change fails at once: kept back, it would be made when nobody expects it any more.
      networkMode: 'always',
      ...defaults,
      mutationKey,
      mutationFn: run,
      onError: (error, variables, context) => {
        callBack(
          () => options.onError?.(error, variables, context, client),
          () => onError?.(error, variables, context, client),
        );
        // The cloud may have made a part of the change. The failure is told without waiting for the new answers.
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
