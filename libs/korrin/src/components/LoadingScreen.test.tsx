// @vitest-environment jsdom
import { rootReducer } from '@korrin/store/rootReducer';
import { act, cleanup, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterEach, expect, it, vi } from 'vitest';
import LoadingScreen from './LoadingScreen';
import type { LoadingScreenProps } from './useLoading';

// Unmounts what a test has rendered, so that its effects don't run on into the next test.
afterEach(cleanup);

/**
 * Renders the screen with a store of its own, and returns a function that renders it again with
 * other props. The store stays the same, so the screen is updated rather than mounted anew.
 */
const open = async (props: LoadingScreenProps) => {
  const store = legacy_createStore(rootReducer, applyMiddleware(thunk));
  const draw = (next: LoadingScreenProps) => (
    <Provider store={store}>
      <LoadingScreen {...next} />
    </Provider>
  );
  const { rerender } = render(draw(props));
  // Lets effects and promises that are already due run before the test looks at the result.
  await act(async () => {});
  return (next: LoadingScreenProps) => act(async () => rerender(draw(next)));
};

/** Returns work that logs its start, and ends when the test calls `resolve` or `reject`. */
const work = (log: string[], name: string) => {
  // A promise runs its executor at once, so `settle` already holds the real functions when it is
  // spread below.
  let settle = { resolve: () => {}, reject: (_failure: unknown) => {} };
  const result = new Promise<void>((resolve, reject) => {
    settle = { resolve, reject };
  });
  return {
    ...settle,
    // Each call logs the name again but returns the same promise, so work that is started twice
    // shows up in the log.
    run: () => {
      log.push(name);
      return result;
    },
  };
};

it('is over at once without work', async () => {
  const onFinishLoad = vi.fn();
  await open({ onFinishLoad, promises: [] });
  expect(onFinishLoad).toHaveBeenCalledOnce();
});

it.each([
  // [in parallel, failure, work started at once, work started in the end, whether the failure is reported]
  [true, new Error('broken'), 'abc', 'abc', true],
  [true, 'a text', 'abc', 'abc', false],
  [false, new Error('broken'), 'a', 'ab', true],
] as const)(
  'goes on after a failure (in parallel: %s, with %s)',
  async (inParallel, failure, atFirst, atLast, isTold) => {
    // In sequence, only 'a' starts at first; when it resolves, 'b' starts, and after the failure
    // of 'b' the screen finishes without ever starting 'c'. In parallel, all three start at once,
    // and the failure ends the wait although 'c' is still pending.
    const log: string[] = [];
    const [a, b, c] = ['a', 'b', 'c'].map((name) => work(log, name));
    const onFinishLoad = vi.fn();
    const onActionsError = vi.fn();
    // Each action returns `run` without calling it, so nothing is logged until the returned
    // function is called too.
    await open({
      actions: [a, b, c].map(
        ({ run }) =>
          () =>
            run,
      ),
      execParallelActions: inParallel,
      onActionsError,
      onFinishLoad,
    });
    expect(log.join('')).toBe(atFirst);
    await act(async () => a.resolve());
    expect(onFinishLoad).not.toHaveBeenCalled();
    await act(async () => b.reject(failure));
    expect(log.join('')).toBe(atLast);
    expect(onActionsError.mock.calls).toEqual(isTold ? [[failure]] : []);
    expect(onFinishLoad).toHaveBeenCalledOnce();
  },
);

it('waits for both groups, and tells a new owner too that it has finished', async () => {
  const log: string[] = [];
  const [action, task] = [work(log, 'action'), work(log, 'task')];
  const props = { actions: [() => action.run], promises: [task.run] };
  const [first, second] = [vi.fn(), vi.fn()];
  const handOver = await open({ ...props, onFinishLoad: first });
  await act(async () => task.resolve());
  expect(first).not.toHaveBeenCalled();
  await act(async () => action.resolve());
  // The new callback arrives after the end and is still called once, while the first isn't called
  // again. The log then shows that the new props didn't restart the work.
  await handOver({ ...props, onFinishLoad: second });
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([1, 1]);
  expect(log).toEqual(['action', 'task']);
});

it('goes on without work that takes too long', async () => {
  // The clock must be replaced before the screen is mounted, so that the time limit is counted on
  // the fake one.
  vi.useFakeTimers();
  const onFinishLoad = vi.fn();
  const [action, task] = [work([], 'action'), work([], 'task')];
  await open({ actions: [() => action.run], promises: [task.run], timeLimit: 10_000, onFinishLoad });
  // Neither piece of work ever settles, so only the limit can end the wait: not at 9999 ms, but at
  // 10,000.
  await act(() => vi.advanceTimersByTimeAsync(9999));
  expect(onFinishLoad).not.toHaveBeenCalled();
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(onFinishLoad).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
