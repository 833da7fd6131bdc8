// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useCancelablePromise } from './useCancelablePromise';

it('goes on with nothing once its screen has gone', async () => {
  const { result, rerender, unmount } = renderHook(useCancelablePromise);
  const { cancelablePromise } = result.current;
  rerender();
  expect(result.current.cancelablePromise).toBe(cancelablePromise);

  const ended: string[] = [];
  const follow = (name: string, work: Promise<unknown>) =>
    void cancelablePromise(work)
      .catch(() => {})
      .finally(() => ended.push(name));
  // While the screen is mounted, a wrapped promise still settles; otherwise this line would hang
  // until the test timed out.
  await cancelablePromise(Promise.resolve());
  follow('first', new Promise((resolve) => setTimeout(resolve)));
  // Already rejected, but its handlers run as microtasks, so the synchronous `unmount` comes
  // first.
  follow('second', Promise.reject(new Error('late')));
  unmount();
  // Long enough for the zero-delay timer of `first` to fire.
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect(ended).toEqual([]);
});
