/*
 * Checks the order in which queued requests go out, by holding back their answers. Each test
 * compares `asked`, which grows when a request really starts, with the sites that were queued.
 * Plain promises cover the turns and the change of company, and a real `QueryClient` covers the
 * queries that several screens share.
 */
import { QueryClient, QueryObserver } from '@tanstack/react-query';
import { afterEach, expect, it, vi } from 'vitest';
import { followPlace } from './belonging';
import { fewAtATime, queryInTurn } from './fewAtATime';

afterEach(() => {
  vi.useRealTimers();
  followPlace(() => ({ isSignedIn: false }));
});

/** Queues a request for each site. A request ends when the test calls `answer` for its site. */
const begin = (readFew: ReturnType<typeof fewAtATime>, sites: readonly string[]) => {
  const asked: string[] = [];
  const answers = new Map<string, (answer: string) => void>();
  // A site that still waits has no entry in `answers`, so answering it does nothing.
  const read = (site: string) => {
    asked.push(site);
    return new Promise<string>((resolve) => answers.set(site, resolve));
  };
  const outcomes = sites.map((site) => readFew(() => read(site)));
  return { asked, outcomes, answer: (site: string) => answers.get(site)?.(`of ${site}`) };
};

it('lets a few readings out at a time, and passes a hanging one by', async () => {
  vi.useFakeTimers();
  const { asked, outcomes, answer } = begin(fewAtATime(2), ['a', 'b', 'c', 'd', 'e']);
  expect(asked).toEqual(['a', 'b']);
  answer('b');
  expect(await outcomes[1]).toBe('of b');
  // The caller gets its result before the turn is given back, so the pending promise callbacks
  // must run before "c" can start.
  await vi.advanceTimersByTimeAsync(0);
  expect(asked).toEqual(['a', 'b', 'c']);
  // Now "a" and "c" have both used up `LONGEST_TURN`, so two turns come free at once, for "d" and
  // "e". The late answer to "a" still reaches its caller.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(asked).toEqual(['a', 'b', 'c', 'd', 'e']);
  answer('a');
  expect(await outcomes[0]).toBe('of a');
});

it('asks for nothing more of a company that was left', async () => {
  let organization = 'coffee';
  followPlace(() => ({ isSignedIn: true, organization }));
  const { asked, outcomes, answer } = begin(fewAtATime(1), ['a', 'b', 'c']);
  // Must change after the queueing, when `workFor` is called, and before the answer that frees the
  // turn for "b".
  organization = 'tea';
  answer('a');
  expect(await Promise.allSettled(outcomes)).toMatchObject([
    { status: 'fulfilled' },
    { status: 'rejected' },
    { status: 'rejected' },
  ]);
  expect(asked).toEqual(['a']);
});

it('has next what another screen waits for as well, and drops what nobody waits for', async () => {
  const client = new QueryClient();
  const asked: string[] = [];
  const answers: (() => void)[] = [];
  const useSite = {
    queryKey: (site: string) => [site],
    queryFn: (site: string) => () => {
      asked.push(site);
      return new Promise<string>((resolve) => answers.push(() => resolve(site)));
    },
  };
  const readFew = fewAtATime(1);
  const [, , , leaveD] = ['a', 'b', 'c', 'd', 'e'].map((site) =>
    new QueryObserver(client, queryInTurn(readFew, useSite, site)).subscribe(() => {}),
  );
  const open = (site: string) =>
    new QueryObserver(client, { queryKey: [site], queryFn: useSite.queryFn(site) }).subscribe(() => {});
  // Joins the fetch that already waits, so nothing new is asked. With two observers, "c" overtakes
  // "b".
  open('c');
  expect(asked).toEqual(['a']);
  answers[0]();
  await vi.waitFor(() => expect(asked).toEqual(['a', 'c']));
  // Losing its last observer aborts the queued "d". Opening it again fetches outside the queue, so
  // it's asked while "c" still holds the single turn.
  leaveD();
  open('d');
  expect(asked).toEqual(['a', 'c', 'd']);
  // The indexes follow `asked`: 1 is "c", 3 is "b" and 4 is "e". Index 2 is "d", which holds no
  // turn and can stay unanswered.
  for (const next of [1, 3, 4]) {
    await vi.waitFor(() => expect(answers.length).toBeGreaterThan(next));
    answers[next]();
  }
  expect(asked).toEqual(['a', 'c', 'd', 'b', 'e']);
  client.clear();
});
