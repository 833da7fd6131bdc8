import { type AppActivity, currentAppState, onAppStateChange } from '@korrin/platform/appState';
import {
  focusManager,
  hashKey,
  type InfiniteData,
  isCancelledError,
  QueryClient,
  type QueryFunctionContext,
  type QueryKey,
  type UseInfiniteQueryOptions,
  type UseInfiniteQueryResult,
  type UseQueryOptions,
  type UseQueryResult,
  useInfiniteQuery,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { callBack, refresh } from './mutations';
import {
  buildInfiniteQueryKeyFetcher,
  buildQueryKeyFetcher,
  evaluateEnabled,
  getQueryKeyAsArray,
  keepPlaces,
} from './queryKeys';
import type { RequestFailure } from './request';

/** The cache of all query hooks. */
export const queryClient = new QueryClient();

/** Refreshes what several changes in a row have made stale. Their option `refreshesLater` stops them from doing so. */
export const refreshAfter = (...mutations: { refreshes: () => readonly { queryKeyRoot: QueryKey }[] }[]) =>
  refresh(queryClient, [...new Set(mutations.flatMap(({ refreshes }) => refreshes()))]);

// Refetches what is on the screen when the user returns to the app. By default, the cache does this only in browsers.
focusManager.setEventListener((setFocused) => {
  const follow = (state: AppActivity) => setFocused(state !== 'background');
  follow(currentAppState());
  return onAppStateChange(follow);
});

type Maybe<T> = T | null | undefined;

/** The variables that a screen passes to a hook. Those that the query needs may still be null or undefined. */
export type CallVariables<V, Required> = { [K in keyof V]: K extends Required ? Maybe<V[K]> : V[K] };

/** Variables for selecting cached queries: every query that was made with at least these values matches. */
type KeyVariables<V> = { [K in keyof V]?: Maybe<V[K]> };

interface QueryCallbacks<Data> {
  onError?: (error: RequestFailure, client: QueryClient) => void;
  onSuccess?: (data: Data, client: QueryClient) => void;
  onSettled?: (data: Data | undefined, error: RequestFailure | null, client: QueryClient) => void;
}

/**
 * Calls the callbacks once for each fetch that ends while the component is mounted, since React Query 5 no longer does. Data that
 * is written straight into the cache doesn't count as a fetch.
 */
const useFetchCallbacks = <Data, Selected>(
  queryKey: QueryKey,
  callOptions: QueryCallbacks<Selected>,
  definition: QueryCallbacks<Data>,
  select?: (data: Data) => Selected,
): void => {
  const client = useQueryClient();
  const queryHash = hashKey(queryKey);
  const isAwaited = [callOptions, definition].some(
    ({ onError, onSuccess, onSettled }) => onError || onSuccess || onSettled,
  );

  const succeed = useEffectEvent((data: unknown) => {
    // The cache doesn't know the type of its data, but this data was returned by the query's own function.
    const whole = data as Data;
    const selected = select ? select(whole) : (data as Selected);
    callBack(
      () => callOptions.onSuccess?.(selected, client),
      () => definition.onSuccess?.(whole, client),
      () => callOptions.onSettled?.(selected, null, client),
      () => definition.onSettled?.(whole, null, client),
    );
  });
  const fail = useEffectEvent((error: RequestFailure) => {
    callBack(
      () => callOptions.onError?.(error, client),
      () => definition.onError?.(error, client),
      () => callOptions.onSettled?.(undefined, error, client),
      () => definition.onSettled?.(undefined, error, client),
    );
  });

  useEffect(() => {
    if (!isAwaited) return;
    return client.getQueryCache().subscribe((event) => {
      if (event.type !== 'updated' || event.query.queryHash !== queryHash) return;
      const { action } = event;
      // A callback that throws must not turn the fetch into a failed one.
      if (action.type === 'success' && !action.manual)
        queueMicrotask(() => callBack(() => succeed(action.data)));
      if (action.type === 'error' && !isCancelledError(action.error))
        queueMicrotask(() => callBack(() => fail(action.error)));
    });
  }, [client, queryHash, isAwaited]);
};

type CacheOptions<Data, Selected> = Omit<
  UseQueryOptions<Data, RequestFailure, Selected>,
  'queryKey' | 'queryFn' | 'enabled'
> & { enabled?: boolean };

export type QueryCallOptions<Data, Selected = Data> = CacheOptions<Data, Selected> & QueryCallbacks<Selected>;

interface Definition<V, Data, Required extends keyof V, PageParam = never> {
  /** Usually the resource's URL template, its "{name}" placeholders left as they are. */
  baseQueryKey: unknown;
  queryFn: (variables: V, context: QueryFunctionContext<QueryKey, PageParam>) => Promise<Data>;
  /** The query waits until these are known. */
  requiredVariables?: readonly Required[];
}

export type QueryDefinition<V, Data, Required extends keyof V> = Definition<V, Data, Required> &
  Omit<CacheOptions<Data, Data>, 'select'> &
  QueryCallbacks<Data>;

export interface QueryHook<V, Data, Required extends keyof V> {
  <Selected = Data>(
    variables: CallVariables<V, Required>,
    options?: QueryCallOptions<Data, Selected>,
  ): UseQueryResult<Selected, RequestFailure>;
  /** Selects the hook's queries, whatever their variables. */
  queryKeyRoot: QueryKey;
  queryKey: (variables: KeyVariables<V>) => QueryKey;
  /** For fetching and prefetching with `queryClient`. */
  queryFn: (variables: V) => (context: QueryFunctionContext) => Promise<Data>;
  /** Returns the options of one query for the cache's own `useQueries`. Despite the name, this isn't a hook. */
  useQueries: <Selected = Data>(
    variables: CallVariables<V, Required>,
    options?: CacheOptions<Data, Selected>,
  ) => UseQueryOptions<Data, RequestFailure, Selected>;
}

/** Whether the query has no data yet and was invalidated. A failed fetch invalidates it, too. */
const isOutOfDate = ({ client, queryKey }: QueryFunctionContext): boolean => {
  const state = client.getQueryState(queryKey);
  return state !== undefined && state.data === undefined && state.isInvalidated;
};

export function createQuery<Data, V = void, Required extends keyof V = never>(
  definition: QueryDefinition<V, Data, Required>,
): QueryHook<V, Data, Required> {
  const { baseQueryKey, queryFn, requiredVariables, onError, onSuccess, onSettled, ...defaults } = definition;
  const queryKey = buildQueryKeyFetcher<unknown>(baseQueryKey);
  const fetcher = (variables: V) => async (context: QueryFunctionContext) => {
    const wasOutOfDate = isOutOfDate(context);
    const data = await queryFn(variables, context);
    // If a change invalidates the query during its first fetch, the cache doesn't fetch it again.
    return !wasOutOfDate && isOutOfDate(context) ? queryFn(variables, context) : data;
  };

  const useResource = <Selected = Data>(
    variables: CallVariables<V, Required>,
    options: QueryCallOptions<Data, Selected> = {},
  ) => {
    const { onError: _e, onSuccess: _s, onSettled: _d, ...callOptions } = options;
    const key = queryKey(keepPlaces(variables, requiredVariables));
    useFetchCallbacks(key, options, { onError, onSuccess, onSettled }, options.select);
    return useQuery<Data, RequestFailure, Selected>({
      ...defaults,
      ...callOptions,
      enabled: evaluateEnabled({
        variables,
        requiredVariables,
        enabled: options.enabled ?? defaults.enabled,
      }),
      queryKey: key,
      queryFn: fetcher(variables as V),
    });
  };

  return Object.assign(useResource, {
    queryKeyRoot: getQueryKeyAsArray(baseQueryKey),
    queryKey,
    queryFn: fetcher,
    useQueries: <Selected = Data>(
      variables: CallVariables<V, Required>,
      options?: CacheOptions<Data, Selected>,
    ) => ({
      queryKey: queryKey(variables),
      queryFn: fetcher(variables as V),
      ...options,
    }),
  });
}

type PagesOptions<Data, PageParam, Selected> = Omit<
  UseInfiniteQueryOptions<Data, RequestFailure, Selected, QueryKey, PageParam | undefined>,
  'queryKey' | 'queryFn' | 'enabled' | 'initialPageParam' | 'getNextPageParam'
> & { enabled?: boolean };

type Pages<Data, PageParam> = InfiniteData<Data, PageParam | undefined>;

export type InfiniteQueryDefinition<V, Data, PageParam, Required extends keyof V> = Definition<
  V,
  Data,
  Required,
  PageParam | undefined
> &
  Omit<PagesOptions<Data, PageParam, Pages<Data, PageParam>>, 'select'> &
  QueryCallbacks<Pages<Data, PageParam>> & {
    /** Returns the parameter of the next page, or `undefined` after the last page. The first page has no parameter. */
    getNextPageParam: (lastPage: Data, pages: Data[]) => PageParam | undefined;
  };

export interface InfiniteQueryHook<V, Data, PageParam, Required extends keyof V> {
  <Selected = Pages<Data, PageParam>>(
    variables: CallVariables<V, Required>,
    options?: PagesOptions<Data, PageParam, Selected> & QueryCallbacks<Selected>,
  ): UseInfiniteQueryResult<Selected, RequestFailure>;
  queryKeyRoot: QueryKey;
  queryKey: (variables: KeyVariables<V>) => QueryKey;
  queryFn: (
    variables: V,
  ) => (context: QueryFunctionContext<QueryKey, PageParam | undefined>) => Promise<Data>;
}

export function createInfiniteQuery<Data, PageParam, V = void, Required extends keyof V = never>(
  definition: InfiniteQueryDefinition<V, Data, PageParam, Required>,
): InfiniteQueryHook<V, Data, PageParam, Required> {
  const { baseQueryKey, queryFn, requiredVariables, onError, onSuccess, onSettled, ...defaults } = definition;
  const queryKey = buildInfiniteQueryKeyFetcher<unknown>(baseQueryKey);
  const fetcher = (variables: V) => (context: QueryFunctionContext<QueryKey, PageParam | undefined>) =>
    queryFn(variables, context);

  const useResource = <Selected = Pages<Data, PageParam>>(
    variables: CallVariables<V, Required>,
    options: PagesOptions<Data, PageParam, Selected> & QueryCallbacks<Selected> = {},
  ) => {
    const { onError: _e, onSuccess: _s, onSettled: _d, ...callOptions } = options;
    const key = queryKey(keepPlaces(variables, requiredVariables));
    useFetchCallbacks(key, options, { onError, onSuccess, onSettled }, options.select);
    return useInfiniteQuery<Data, RequestFailure, Selected, QueryKey, PageParam | undefined>({
      ...defaults,
      ...callOptions,
      initialPageParam: undefined,
      enabled: evaluateEnabled({
        variables,
        requiredVariables,
        enabled: options.enabled ?? defaults.enabled,
      }),
      queryKey: key,
      queryFn: fetcher(variables as V),
    });
  };

  return Object.assign(useResource, {
    queryKeyRoot: ['infinite', ...getQueryKeyAsArray(baseQueryKey)],
    queryKey,
    queryFn: fetcher,
  });
}
