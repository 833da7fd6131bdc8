// @vitest-environment jsdom
import { QueryClientProvider } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { createChange, inTurn, readNow, shownAtOnce } from './changes';
import { createQuery, queryClient } from './queries';

let cloud: string[];
let writes: string[][];
/**
 * While true, reads fail but writes still succeed.
 */
let isRefused = false;
const soon = () => new Promise((resolve) => setTimeout(resolve, 5));

const useRules = createQuery({
  baseQueryKey: '/rules/{networkId}',
  queryFn: async (_: { networkId: string }) => {
    if (isRefused) throw new Error('refused');
    return cloud;
  },
});
/**
 * The list is replaced only after the wait, so a change that didn't queue would still read the old
 * list.
 */
const write = async (_: { networkId: string }, next: string[]) => {
  await soon();
  writes.push(next);
  cloud = next;
  return next;
};
const useChangeRules = createChange(useRules, shownAtOnce(useRules, write));

const wrapper = ({ children }: PropsWithChildren) =>
  createElement(QueryClientProvider, { client: queryClient }, children);
/**
 * Each call mounts a hook of its own, as another screen would.
 */
const open = () => renderHook(() => useChangeRules(), { wrapper }).result.current.mutateAsync;
const without = (name: string) => (rules: string[]) => rules.filter((rule) => rule !== name);

beforeEach(() => {
  cloud = ['one', 'two', 'three'];
  writes = [];
  isRefused = false;
});

// The first change leaves two and three, and the second then removes two. If both had read the
// full list, the later write would bring back a rule that the other had removed.
test('a second change starts from what the first has left, also from another screen', async () => {
  const first = open()({ networkId: 'N', change: without('one') });
  const second = open()({ networkId: 'N', change: without('two') });
  await Promise.all([first, second]);
  expect(cloud).toEqual(['three']);
});

test('a good change is on show, though nothing can be read any more', async () => {
  const change = open();
  const changed = change({ networkId: 'N', change: without('one') });
  // The change has to read the list before it can write, so reads may fail only from here on. What
  // fails then is the refresh after the write, and the cache keeps what `shownAtOnce` put there.
  await vi.waitFor(() => expect(writes).toHaveLength(1));
  isRefused = true;
  await changed;
  expect(queryClient.getQueryData(useRules.queryKey({ networkId: 'N' }))).toEqual(['two', 'three']);
});

// A read is in flight with the full list when the cloud moves on to two and three. `readNow`
// cancels that read and asks again, so the late answer is ignored. Starting from it would end with
// one and three.
test('a change starts from no answer that was asked for before the last one', async () => {
  const change = open();
  let answer = (_: string[]) => {};
  const before = cloud;
  const asked = queryClient.fetchQuery({
    queryKey: useRules.queryKey({ networkId: 'N' }),
    queryFn: () =>
      new Promise<string[]>((resolve) => {
        answer = resolve;
      }),
  });
  cloud = ['two', 'three'];
  const changed = change({ networkId: 'N', change: without('two') });
  await soon();
  answer(before);
  // `asked` resolves too, because callers waiting for the cancelled read get the new response.
  await Promise.all([asked, changed]);
  expect(cloud).toEqual(['three']);
});

test('what is read now is no earlier answer, also when the clock of the device was set back', async () => {
  await readNow(useRules, { networkId: 'N' });
  cloud = ['four'];
  // Only `Date` is faked, so real timers go on working. The cached answer now seems to come from
  // an hour ahead, and a `staleTime` of 0 would treat it as fresh.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 3_600_000 });
  const read = await readNow(useRules, { networkId: 'N' });
  vi.useRealTimers();
  expect(read).toEqual(['four']);
});

// The last column is a moment just past the limit: 31 seconds for the default of 30, and 241 for a
// limit of 240.
test.each([
  ['half a minute', undefined, 31_000],
  ['as long as such a change may take', 240_000, 241_000],
])(
  'a call that never ends holds up later ones of the same site for %s, and no other site',
  async (_, longest, end) => {
    vi.useFakeTimers();
    const log: string[] = [];
    const change = (name: string) => async () => {
      log.push(name);
      await soon();
      log.push(name);
    };
    void inTurn(useRules, 'N', () => new Promise(() => {}), longest);
    const later = ['second', 'third'].map((name) => inTurn(useRules, 'N', change(name)));
    void inTurn(useRules, 'M', change('elsewhere'));
    // This is one second before the limit, at 29 or 239 seconds. Only the other site's change has
    // run.
    await vi.advanceTimersByTimeAsync(end - 2000);
    expect(log).toEqual(['elsewhere', 'elsewhere']);
    await vi.advanceTimersByTimeAsync(2000);
    await Promise.all(later);
    vi.useRealTimers();
    // Each change logs its name at its start and its end. Equal neighbours therefore prove that
    // the third waited for the second, even after the stuck call was given up.
    expect(log.slice(2)).toEqual(['second', 'second', 'third', 'third']);
  },
);

test('nothing is written when nothing differs, when the list is unread, and when the entry is gone', async () => {
  const change = open();
  // The copy is a new array with the same content, so the change returns the list it has read and
  // skips the write.
  expect(await change({ networkId: 'N', change: (rules) => [...rules] })).toEqual(cloud);
  const gone = () => {
    throw new Error('gone');
  };
  await expect(change({ networkId: 'N', change: gone })).rejects.toThrow('gone');
  isRefused = true;
  await expect(change({ networkId: 'N', change: () => [] })).rejects.toThrow('refused');
  expect(writes).toEqual([]);
});
