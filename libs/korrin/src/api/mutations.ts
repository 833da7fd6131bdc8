import { notify } from '@korrin/platform/crashReports';
import {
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

export type MutationDefinition<V, Data> = {
  baseMutationKey: unknown;
  mutationFn: (variables: V) => Promise<Data>;
} & Omit<
  UseMutationOptions<Data, RequestFailure, V, unknown>,
  'mutationKey' | 'mutationFn' | keyof MutationCallbacks<V, Data>
> &
  MutationCallbacks<V, Data>;

export type MutationHookResult<V, Data> = UseMutationResult<Data, RequestFailure, V, unknown> & {
  isLoading: boolean;
};

export interface MutationHook<V, Data> {
  (options?: MutationCallbacks<V, Data>): MutationHookResult<V, Data>;
  mutationKey: QueryKey;
}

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
  const { baseMutationKey, mutationFn, onError, onSuccess, onSettled, ...defaults } = definition;
  const mutationKey = getQueryKeyAsArray(baseMutationKey);

  // Out here, since the compiler moves functions that use nothing of the hook out of this scope.
  const run = (variables: V) => mutationFn(variables);

  const useResourceMutation = (options: MutationCallbacks<V, Data> = {}): MutationHookResult<V, Data> => {
    const client = useQueryClient();
    const mutation = useMutation<Data, RequestFailure, V, unknown>({
      // Without a connection a change fails at once: kept back, it would be made when nobody expects it any more.
      networkMode: 'always',
      ...defaults,
      mutationKey,
      mutationFn: run,
      onError: (error, variables, context) =>
        callBack(
          () => options.onError?.(error, variables, context, client),
          () => onError?.(error, variables, context, client),
        ),
      onSuccess: (data, variables, context) =>
        callBack(
          () => options.onSuccess?.(data, variables, context, client),
          () => onSuccess?.(data, variables, context, client),
        ),
      onSettled: (data, error, variables, context) =>
        callBack(
          () => options.onSettled?.(data, error, variables, context, client),
          () => onSettled?.(data, error, variables, context, client),
        ),
    });
    return { ...mutation, isLoading: mutation.isPending };
  };

  return Object.assign(useResourceMutation, { mutationKey: [...mutationKey] });
}
