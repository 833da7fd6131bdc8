// @vitest-environment jsdom
import { onlineManager, QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { createMutation } from './mutations';
import { createInfiniteQuery, createQuery, queryClient, refreshAfter } from './queries';
import { evaluateEnabled } from './queryKeys';

/**
 * `vi.mock` is hoisted above the imports, so the object its factory writes to has to be created by
 * `vi.hoisted`. A plain constant wouldn't exist yet when queries.ts is loaded and registers its
 * listener.
 */
const phone = vi.hoisted(() => ({ becomes: (_state: string) => {} }));
vi.mock('@korrin/platform/appState', () => ({
  currentAppState: () => 'active',
  // Keeps the listener that queries.ts registers, so that a test can play the phone and announce a
  // state with `phone.becomes('background')`.
  onAppStateChange: (listener: (state: string) => void) => {
    phone.becomes = listener;
    return () => {};
  },
}));

/**
 * The hooks run on the exported `queryClient` and not on a fresh one, because `refreshAfter` and
 * the focus handling are tied to that client.
 */
const wrapper = ({ children }: PropsWithChildren) =>
  createElement(QueryClientProvider, { client: queryClient }, children);

// The cache outlives a test. Hooks are unmounted first, so that none of them still observes a
// query when the cache is emptied.
afterEach(() => {
  cleanup();
  queryClient.clear();
});

// Only null, undefined and absent values count as missing. 0 and the empty string are values, so a
// check for falsy ones would wrongly hold such queries back. `enabled: true` can't override a
// missing variable, while `enabled: false` stops a query that has them all.
test.each([
  [{ variables: { id: null }, requiredVariables: ['id'] }, false],
  [{ variables: {}, requiredVariables: ['id'] }, false],
  [{ requiredVariables: ['id'] }, false],
  [{ variables: { id: 0 }, requiredVariables: ['id'] }, true],
  [{ variables: { id: '' }, requiredVariables: ['id'] }, true],
  [{ variables: { id: 1 }, requiredVariables: ['id'], enabled: false }, false],
  [{ variables: {}, requiredVariables: ['id'], enabled: true }, false],
  [{}, true],
])('a query with %j may run: %s', (parts, enabled) => {
  expect(evaluateEnabled(parts)).toBe(enabled);
});

/**
 * The answer spells out the variables, such as 'a/1' for network a and timespan 1, so a test sees
 * which query it belongs to. The network 'bad' makes the fetch fail.
 */
const setUp = (onSuccess?: (data: string) => void) => {
  const queryFn = vi.fn(async ({ networkId, timespan }: { networkId: string; timespan?: number }) => {
    if (networkId === 'bad') throw new Error('No');
    return `${networkId}/${timespan}`;
  });
  // Without `retry: false`, React Query would repeat a failed fetch with growing pauses, and the
  // tests that wait for `isError` would run out of time.
  const definition = { baseQueryKey: '/networks/{networkId}/things', queryFn, retry: false, onSuccess };
  return { queryFn, useThings: createQuery({ ...definition, requiredVariables: ['networkId'] }) };
};

// Three of the four queries can run. The last one lacks its required network, so it stays without
// data and isn't refetched, although the root key matches it as well.
test('the key selects the queries made with at least its values', async () => {
  const { useThings, queryFn } = setUp();
  const { result } = renderHook(
    () => [
      useThings({ networkId: 'a', timespan: 1 }),
      useThings({ networkId: 'a', timespan: 2 }),
      useThings({ networkId: 'b', timespan: 1 }),
      useThings({ networkId: undefined }),
    ],
    { wrapper },
  );
  await waitFor(() =>
    expect(result.current.map(({ data }) => data)).toEqual(['a/1', 'a/2', 'b/1', undefined]),
  );
  // Counts only the fetches that this invalidation causes, since the earlier calls are cleared
  // first. The promise of `invalidateQueries` resolves after the refetches, so the count is final
  // by then.
  const countRefetches = async (queryKey: readonly unknown[]) => {
    queryFn.mockClear();
    await act(() => queryClient.invalidateQueries({ queryKey }));
    return queryFn.mock.calls.length;
  };
  expect(await countRefetches(useThings.queryKeyRoot)).toBe(3);
  // A key with fewer values matches more: network a alone fits the timespans 1 and 2, and adding
  // timespan 2 leaves one query.
  expect(await countRefetches(useThings.queryKey({ networkId: 'a' }))).toBe(2);
  expect(await countRefetches(useThings.queryKey({ networkId: 'a', timespan: 2 }))).toBe(1);
});

// Plays a change that arrives during the very first fetch. As there is no data yet, the cache
// joins the running fetch instead of starting another, so the hook's own fetcher has to notice the
// invalidation and ask again.
test('a first answer that a change has overtaken is asked for again', async () => {
  let stored = 'old';
  let answer = () => {};
  const useThing = createQuery({
    baseQueryKey: '/thing',
    queryFn: async (_: { id: string }) => {
      // Reads the value before waiting, like a server that had worked out its answer before the
      // change came. The first answer is therefore 'old', however late it arrives.
      const read = stored;
      await new Promise<void>((resolve) => {
        answer = resolve;
      });
      return read;
    },
  });
  const { result } = renderHook(() => useThing({ id: 'a' }), { wrapper });
  // The second call will overwrite `answer`, so the first resolver is kept aside.
  const answerFirst = answer;
  stored = 'new';
  // Not awaited, because the promise waits for the running fetch, which ends only when the test
  // answers below.
  void queryClient.invalidateQueries({ queryKey: useThing.queryKeyRoot });
  answerFirst();
  // A new resolver shows that `queryFn` was called a second time. Only then is there a second
  // request to answer.
  await waitFor(() => expect(answer).not.toBe(answerFirst));
  answer();
  await waitFor(() => expect(result.current.data).toBe('new'));
});

// A failed fetch leaves the query without data and marked as invalidated, just like one that a
// change has overtaken. The fetcher must compare the state before and after, or the retry would
// ask twice and make three calls instead of two.
test('a query that failed asks once when it is tried again', async () => {
  const { useThings, queryFn } = setUp();
  queryFn.mockRejectedValueOnce(new Error('No'));
  const { result } = renderHook(() => useThings({ networkId: 'a' }), { wrapper });
  await waitFor(() => expect(result.current.isError).toBe(true));
  await act(() => result.current.refetch());
  expect(queryFn).toHaveBeenCalledTimes(2);
});

// The caller's callbacks get the selected value and the definition's get the whole answer: 'a/1'
// has three characters, hence 3 next to 'a/1'.
test('callbacks run once for each fetch, the caller first', async () => {
  const calls: unknown[] = [];
  const { useThings } = setUp((data) => calls.push(['definition', data]));
  const options = {
    select: (data: string) => data.length,
    onSuccess: (size: number) => calls.push(['caller', size]),
    onSettled: (size?: number) => calls.push(['settled', size]),
  };
  // The spread makes a new options object on each render, so the rerender below shows that changed
  // callbacks alone don't run again.
  const { result, rerender } = renderHook(() => useThings({ networkId: 'a', timespan: 1 }, { ...options }), {
    wrapper,
  });
  const once = [
    ['caller', 3],
    ['definition', 'a/1'],
    ['settled', 3],
  ];
  await waitFor(() => expect(calls).toEqual(once));
  rerender();
  // Writing into the cache also counts as a success there, but it is marked as manual, and the
  // callbacks skip it.
  act(() => {
    queryClient.setQueryData(useThings.queryKey({ networkId: 'a', timespan: 1 }), 'written');
  });
  // Waits until the hook shows the length of 'written', 7, so the unchanged list of calls isn't
  // merely checked too early.
  await waitFor(() => expect(result.current.data).toBe(7));
  expect(calls).toEqual(once);
  await act(() => result.current.refetch());
  expect(calls).toEqual([...once, ...once]);
});

// The callback that throws comes before `onSettled`, which must run nevertheless and get the error
// of the fetch, not the one thrown by the callback.
test('a failed fetch calls back with its error, whatever one callback does', async () => {
  const onError = vi.fn(() => {
    throw new Error('a mistake in a screen');
  });
  const onSettled = vi.fn();
  const { useThings } = setUp();
  const { result } = renderHook(() => useThings({ networkId: 'bad' }, { onError, onSettled }), { wrapper });
  await waitFor(() => expect(result.current.isError).toBe(true));
  expect(onError.mock.calls).toEqual([[new Error('No'), queryClient]]);
  expect(onSettled.mock.calls).toEqual([[undefined, new Error('No'), queryClient]]);
});

test('what is shown is fetched again when the app comes back from the background', async () => {
  const { useThings, queryFn } = setUp();
  const { result } = renderHook(() => useThings({ networkId: 'a' }), { wrapper });
  await waitFor(() => expect(result.current.isSuccess).toBe(true));
  // Both states are announced within one `act`, so the refetch they may start is handled before
  // the next check.
  const comeBackFrom = (state: string) =>
    act(async () => {
      phone.becomes(state);
      phone.becomes('active');
    });
  // Only 'background' counts as having left the app. 'inactive' keeps the focus as it was, so
  // coming back from it fetches nothing.
  await comeBackFrom('inactive');
  expect(queryFn).toHaveBeenCalledTimes(1);
  await comeBackFrom('background');
  await waitFor(() => expect(queryFn).toHaveBeenCalledTimes(2));
});

// Uses the same base key as the plain query in `setUp`. The two kinds of data have different
// shapes, so they must not share a cache entry.
test('pages follow each other and keep apart from the plain query', async () => {
  const usePages = createInfiniteQuery({
    baseQueryKey: '/networks/{networkId}/things',
    // The first page has no parameter, so the default makes it page 0. After it comes 0 + 1 = 1,
    // and after page 1 `getNextPageParam` returns `undefined`, which ends the list.
    queryFn: async (_: { networkId: string }, { pageParam = 0 }: { pageParam?: number }) => pageParam,
    getNextPageParam: (last) => (last < 1 ? last + 1 : undefined),
  });
  const { result } = renderHook(() => usePages({ networkId: 'a' }), { wrapper });
  await waitFor(() => expect(result.current.data?.pages).toEqual([0]));
  await act(() => result.current.fetchNextPage());
  await waitFor(() => expect(result.current.data?.pages).toEqual([0, 1]));
  expect(result.current.hasNextPage).toBe(false);
  // Keys of paged queries begin with 'infinite', so the plain base key selects none of them.
  expect(queryClient.getQueriesData({ queryKey: ['/networks/{networkId}/things'] })).toEqual([]);
});

test('a mutation tells the caller, then its definition', async () => {
  const calls: unknown[] = [];
  const useSave = createMutation({
    baseMutationKey: '/things',
    mutationFn: async (id: number) => {
      // Throws a plain object with `errors`, the part of a failed request that the callbacks read.
      if (id < 0) throw { errors: ['No'] };
      return id * 2;
    },
    onSuccess: (data, id, _context, client) => calls.push(['definition', data, id, client === queryClient]),
    onError: ({ errors }) => calls.push(['definition', errors]),
  });
  const { result } = renderHook(
    () =>
      useSave({
        onSuccess: (data) => calls.push(['caller', data]),
        onError: ({ errors }) => calls.push(['caller', errors]),
      }),
    { wrapper },
  );
  expect(await act(() => result.current.mutateAsync(2))).toBe(4);
  await act(() => expect(result.current.mutateAsync(-1)).rejects.toEqual({ errors: ['No'] }));
  expect(calls).toEqual([
    ['caller', 4],
    ['definition', 4, 2, true],
    ['caller', ['No']],
    ['definition', ['No']],
  ]);
  expect(result.current.isLoading).toBe(false);
});

// Offline, React Query would by default pause a mutation and send it later. Here it must run at
// once, or `mutateAsync` would never resolve. The throwing callback must neither turn the saved
// change into a failure nor keep the definition's callback from running.
test('a change that was made stays made when a callback throws, and is never kept for later', async () => {
  const calls: unknown[] = [];
  const useSave = createMutation({
    baseMutationKey: '/things',
    mutationFn: async (id: number) => id,
    onSuccess: () => calls.push('definition'),
    onError: () => calls.push('failed'),
  });
  const onSuccess = () => {
    throw new Error('a mistake in a screen');
  };
  const { result } = renderHook(() => useSave({ onSuccess }), { wrapper });
  onlineManager.setOnline(false);
  try {
    expect(await act(() => result.current.mutateAsync(1))).toBe(1);
  } finally {
    // The online state is shared by the whole file, so it is restored even if the expectation
    // fails.
    onlineManager.setOnline(true);
  }
  expect(calls).toEqual(['definition']);
});

test('a change is done once what it made stale was read again, of several in a row after the last', async () => {
  let held = 1;
  const queryFn = vi.fn(async () => held);
  // Data that never goes stale isn't refetched by itself, so each further call of `queryFn` comes
  // from a refresh.
  const useThing = createQuery({ baseQueryKey: '/thing', queryFn, staleTime: Number.POSITIVE_INFINITY });
  const useSave = createMutation({
    baseMutationKey: '/thing',
    mutationFn: async (next: number) => {
      held = next;
    },
    refreshes: () => [useThing],
  });
  const { result } = renderHook(
    () => ({ thing: useThing(), save: useSave(), saveOne: useSave({ refreshesLater: true }) }),
    { wrapper },
  );
  const isShown = (thing: number) => waitFor(() => expect(result.current.thing.data).toBe(thing));
  await isShown(1);
  await act(() => result.current.save.mutateAsync(2));
  // Read without waiting: the new value must already be in the cache when `mutateAsync` resolves.
  expect(queryClient.getQueryData(useThing.queryKey())).toBe(2);

  await act(() => result.current.saveOne.mutateAsync(3));
  await act(() => result.current.saveOne.mutateAsync(4));
  // One call for the first display and one after the change to 2. The two changes with
  // `refreshesLater` have added none.
  expect(queryFn).toHaveBeenCalledTimes(2);
  await act(() => refreshAfter(useSave));
  await isShown(4);
  expect(queryFn).toHaveBeenCalledTimes(3);
});

test('a change is done, too, when nothing answers any more after it', async () => {
  const queryFn = vi.fn(async () => 1);
  const useThing = createQuery({ baseQueryKey: '/cut', queryFn });
  const useSave = createMutation({
    baseMutationKey: '/cut',
    mutationFn: async () => {
      // From here on, reading again gets a promise that never settles.
      queryFn.mockReturnValue(new Promise(() => {}));
    },
    refreshes: () => [useThing],
  });
  const { result } = renderHook(() => ({ thing: useThing(), save: useSave() }), { wrapper });
  await waitFor(() => expect(result.current.thing.data).toBe(1));
  // Switched on only now, because the `waitFor` above polls on the real clock.
  vi.useFakeTimers();
  const done = vi.fn();
  // Awaiting this here would hang, since it settles only after the clock is moved on. Eleven
  // seconds must be enough for the change to stop waiting for the refetch.
  void result.current.save.mutateAsync().then(done);
  await act(() => vi.advanceTimersByTimeAsync(11_000));
  vi.useRealTimers();
  expect(done).toHaveBeenCalledOnce();
});

test('a change whose new state could not be read shows it as soon as the cloud answers again', async () => {
  let [held, isDown] = [1, false];
  const queryFn = async () => {
    if (isDown) throw new Error('Too busy');
    return held;
  };
  const useThing = createQuery({ baseQueryKey: '/flaky', queryFn, retry: false });
  const useSave = createMutation({
    baseMutationKey: '/flaky',
    mutationFn: async () => {
      // The change itself succeeds, but from then on each read fails until the test sets `isDown`
      // back.
      [held, isDown] = [2, true];
    },
    refreshes: () => [useThing],
  });
  const { result } = renderHook(() => ({ thing: useThing(), save: useSave() }), { wrapper });
  await waitFor(() => expect(result.current.thing.data).toBe(1));
  vi.useFakeTimers();
  try {
    // Resolves although the read after the change fails: the change was made, only its result
    // can't be shown yet.
    await act(() => result.current.save.mutateAsync());
    await act(() => vi.advanceTimersByTimeAsync(15_000));
    // The last good value stays on the screen while the reads fail.
    expect(result.current.thing.data).toBe(1);
    isDown = false;
    // Nobody asks for a refetch here, so the new value can appear only if reading is tried again
    // in the background within these 20 seconds.
    await act(() => vi.advanceTimersByTimeAsync(20_000));
  } finally {
    vi.useRealTimers();
  }
  expect(result.current.thing.data).toBe(2);
});
