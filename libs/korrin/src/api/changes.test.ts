// @vitest-environment jsdom
import { QueryClientProvider } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { createChange, inTurn } from './changes';
import { createQuery, queryClient } from './queries';

let cloud: string[];
let writes: string[][];
let isRefused = false;
const soon = () => new Promise((resolve) => setTimeout(resolve, 5));

const useRules = createQuery({
  baseQueryKey: '/rules/{networkId}',
  queryFn: async (_: { networkId: string }) => {
    if (isRefused) throw new Error('refused');
    return cloud;
  },
});
const useChangeRules = createChange(useRules, async (_, next) => {
  await soon();
  writes.push(next);
  cloud = next;
  return next;
});

const wrapper = ({ children }: PropsWithChildren) =>
  createElement(QueryClientProvider, { client: queryClient }, children);
const open = () => renderHook(() => useChangeRules(), { wrapper }).result.current.mutateAsync;
const without = (name: string) => (rules: string[]) => rules.filter((rule) => rule !== name);

beforeEach(() => {
  cloud = ['one', 'two', 'three'];
  writes = [];
  isRefused = false;
});

test('a second change starts from what the first has left, also from another screen', async () => {
  const first = open()({ networkId: 'N', change: without('one') });
  const second = open()({ networkId: 'N', change: without('two') });
  await Promise.all([first, second]);
  expect(cloud).toEqual(['three']);
});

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
  await Promise.all([asked, changed]);
  expect(cloud).toEqual(['three']);
});

test('a call that never ends holds up the later changes, which still go one after the other', async () => {
  vi.useFakeTimers();
  const log: string[] = [];
  const change = (name: string) => async () => {
    log.push(name);
    await soon();
    log.push(name);
  };
  void inTurn(useRules, () => new Promise(() => {}));
  const later = ['second', 'third'].map((name) => inTurn(useRules, change(name)));
  await vi.advanceTimersByTimeAsync(31_000);
  await Promise.all(later);
  vi.useRealTimers();
  expect(log).toEqual(['second', 'second', 'third', 'third']);
});

test('nothing is written when nothing differs, when the list is unread, and when the entry is gone', async () => {
  const change = open();
  expect(await change({ networkId: 'N', change: (rules) => [...rules] })).toEqual(cloud);
  const gone = () => {
    throw new Error('gone');
  };
  await expect(change({ networkId: 'N', change: gone })).rejects.toThrow('gone');
  isRefused = true;
  await expect(change({ networkId: 'N', change: () => [] })).rejects.toThrow('refused');
  expect(writes).toEqual([]);
});
