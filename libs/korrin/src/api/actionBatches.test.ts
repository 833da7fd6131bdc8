// @vitest-environment jsdom
import { QueryClientProvider } from '@tanstack/react-query';
import { type Reply, startHttpServer } from '@test/httpServer';
import { cleanup, renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { z } from 'zod';
import { useActionBatchMutationWrapper } from './actionBatches';
import { noteSessionEnd } from './belonging';
import { queryClient } from './queries';

let server: Awaited<ReturnType<typeof startHttpServer>>;
/**
 * How many actions each batch request carried, in order of arrival. Token requests aren't counted.
 */
let sizes: number[] = [];
/**
 * Taken from the front, one for each batch. Once the list is used up, batches get a completed
 * answer.
 */
let replies: Reply[] = [];
/**
 * Runs while a batch is in flight: after it has been counted, but before its response goes out.
 */
let onBatch: (() => void) | undefined;

/**
 * `failed` is the opposite of `completed` here, so a case that needs both to be true has to build
 * its own status.
 */
const answer = (completed: boolean, errors: string[] = []): Reply => ({
  body: {
    id: '1',
    organizationId: '5',
    confirmed: true,
    synchronous: true,
    status: { completed, failed: !completed, errors },
    actions: [],
  },
});

beforeAll(async () => {
  server = await startHttpServer(({ path, body }) => {
    if (path.endsWith('/mobile/token')) return { body: { csrf_token: 'token' } };
    sizes.push(JSON.parse(body).actions.length);
    onBatch?.();
    return replies.shift() ?? answer(true);
  });
});
beforeEach(() => {
  sizes = [];
  replies = [];
  onBatch = undefined;
});
afterEach(cleanup);
afterAll(() => server.close());

const send = (count: number) => {
  const wrapper = ({ children }: PropsWithChildren) =>
    createElement(QueryClientProvider, { client: queryClient }, children);
  const { result } = renderHook(() => useActionBatchMutationWrapper(), { wrapper });
  const actions = Array.from({ length: count }, (_, i) => ({
    resource: `/devices/${i}`,
    operation: 'update',
    body: { tags: [String(i)] },
  }));
  const actionTypeSchema = z.object({ tags: z.array(z.string()) }).describe('TagsSchema');
  return result.current.mutateAsync({ organizationId: '5', actions, actionTypeSchema });
};

// The limit is 20 actions per batch. For 21, `Math.ceil(21 / 20)` gives 2 batches, with the slices
// 0 to 20 and 20 to 40, which hold 20 and 1. No actions at all still send one empty batch, because
// of `Math.max(1, ...)`.
test.each([
  [0, [0]],
  [19, [19]],
  [20, [20]],
  [21, [20, 1]],
  [40, [20, 20]],
])('%i actions go out as batches of %j', async (count, batches) => {
  const bodies = await send(count);
  expect(sizes).toEqual(batches);
  // The result keeps the grouping: one array of bodies per batch.
  expect(bodies.map(({ length }) => length)).toEqual(batches);
});

test.each<[string, Reply[], unknown]>([
  ['names each reason once', [answer(false, ['a', 'b']), answer(false, ['b'])], { errors: ['a', 'b'] }],
  ['without a reason still fails', [answer(true), answer(false)], { errors: [] }],
  [
    'that came to its end and failed is a failure',
    [{ body: { ...Object(answer(true).body), status: { completed: true, failed: true, errors: ['a'] } } }],
    { errors: ['a'] },
  ],
  ['that says nothing of its status fails too', [{ body: { id: '1' } }], { errors: [] }],
])('an incomplete batch %s', async (_name, given, failure) => {
  replies = given;
  await expect(send(25)).rejects.toEqual(failure);
  // 25 actions make batches of 20 and 5. The second is sent even when the first didn't complete,
  // since reasons are collected and thrown only after the last batch.
  expect(sizes).toEqual([20, 5]);
});

// 45 actions would make three batches. Here `request` itself throws on the second, which leaves
// the loop at once, so the last 5 actions are never sent.
test('a batch that the cloud refuses stops those after it', async () => {
  replies = [answer(true), { status: 400, body: { errors: ['Too many'] } }];
  await expect(send(45)).rejects.toMatchObject({ status: 400, errors: ['Too many'] });
  expect(sizes).toEqual([20, 20]);
});

test('what is left of a long change ends with the session', async () => {
  // The session ends while the first of three batches is in flight. All batches share the one
  // `belongsTo` taken before the loop, so the other 21 actions aren't sent.
  onBatch = noteSessionEnd;
  await expect(send(41)).rejects.toThrow('Session expired');
  expect(sizes).toEqual([20]);
});
