import { describe, expect, it } from 'vitest';
import type { StoreAction } from '../reducerHelpers';
import { entities, loading, pagination, search } from './entities';

describe('entities', () => {
  const answer = (type: string, held: object) => ({ type, response: { entities: held, result: [] } });

  it('merges answers, but not those that another slice holds', () => {
    const first = entities(
      undefined,
      answer('DEVICE_USAGE_SUCCESS', { deviceUsage: { S: { 60: { t0: 1 } } } }),
    );
    const second = entities(first, answer('DEVICE_USAGE_SUCCESS', { deviceUsage: { S: { 90: { t0: 2 } } } }));
    expect(second.deviceUsage).toEqual({ S: { 60: { t0: 1 }, 90: { t0: 2 } } });
    expect(entities(second, answer('DEVICE_USAGE_SUCCESS', { deviceUsage: { S: { 60: { t0: 1 } } } }))).toBe(
      second,
    );
    expect(entities(second, answer('NODES_SUCCESS', { nodes: { S: {} } }))).toBe(second);
  });

  it('holds the health of one window', () => {
    const health = { networkHealth: { N_1: { a: 1 } }, localeHealth: { L_1: { b: 1 } } };
    const action = { ...answer('NETWORK_HEALTH_SUCCESS', health), meta: { t0: 100, t1: 200 } };
    const state = entities(undefined, action);
    expect(state.networkHealth).toEqual({ t0: 100_000, t1: 200_000, N_1: { a: 1 }, L_1: { b: 1 } });
    expect(entities(state, { type: 'SET_TIMESPAN' }).networkHealth).toEqual({});
  });

  it('finds the rules of applications by name', () => {
    const rules = { 1: { name: 'Video' }, 2: { name: 'Mail' }, 3: { name: 'Video' } };
    const count = (response: object) =>
      entities(undefined, { type: 'COUNTER_SETS_SUCCESS', response, meta: { networkId: 'N_1' } })
        .networkCounterSets.N_1;
    expect(count({ 19: { rules }, 7: {} })).toEqual({
      7: {},
      19: { rules, ruleIdsByName: { Video: '3', Mail: '2' } },
    });
    expect(count({})).toEqual({ 19: { ruleIdsByName: {} } });
  });
});

it('clears a flag with the first answer of its family', () => {
  const state = [{ type: 'NODES_REQUEST' }, { type: 'NODES_REQUEST' }, { type: 'NODES_FAILURE' }].reduce(
    loading,
    undefined,
  );
  expect(state?.fetchingNodes).toBe(false);
});

it('goes on loading the clients of a network when those of the former arrive', () => {
  const of = (networkId: string, type: string) => ({ type, meta: { networkId } });
  const switched = [
    of('N_1', 'CLIENTS_AND_USEBLOCKS_START'),
    of('N_1', 'CLIENT_LIST_JSON_REQUEST'),
    of('N_2', 'CLIENTS_AND_USEBLOCKS_START'),
    of('N_2', 'CLIENT_LIST_JSON_REQUEST'),
    of('N_1', 'CLIENT_LIST_JSON_SUCCESS'),
    of('N_1', 'CLIENTS_AND_USEBLOCKS_FINISH'),
  ].reduce(loading, undefined);
  expect(switched).toMatchObject({ clientsFetching: true, clientsAndUseBlocksFetching: true });
  expect(loading(switched, of('N_2', 'CLIENTS_AND_USEBLOCKS_FINISH'))).toMatchObject({
    clientsFetching: false,
    clientsAndUseBlocksFetching: false,
  });
});

describe('pages', () => {
  const load = (next?: string): StoreAction => ({
    type: 'GET_UNUSED_INVENTORY_SUCCESS',
    response: ['a'],
    linkHeader: { next },
    meta: { listId: 'L' },
  });
  const page = (refreshId: number, url?: string, next?: string): StoreAction => ({
    type: 'GET_NEXT_PAGE_SUCCESS',
    response: ['b'],
    linkHeader: { next },
    meta: { listId: 'L', refreshId, url },
  });
  const clear = { type: 'CLEAR_PAGINATION', meta: { listId: 'L' } };
  const dataAfter = (...actions: StoreAction[]) =>
    actions.reduce<ReturnType<typeof pagination> | undefined>(pagination, undefined)?.L?.data;

  it.each([
    ['the next page', [load('/2'), page(1, '/2')], ['a', 'b']],
    ['a page without its address', [load('/2'), page(1)], ['a', 'b']],
    ['one page that was asked for twice', [load('/2'), page(1, '/2', '/3'), page(1, '/2', '/3')], ['a', 'b']],
    ['a page of an older load', [load('/2'), load('/2'), page(1, '/2')], ['a']],
    ['a late page of a list that was cleared', [load('/2'), clear, load('/9'), page(1, '/2')], ['a']],
    ['a page of no list', [page(1, '/2')], undefined],
  ])('%s', (_, actions, data) => {
    expect(dataAfter(...actions)).toEqual(data);
  });

  it('knows the first page and the last', () => {
    const state = pagination(undefined, load());
    expect(state.L).toMatchObject({ isFirstPage: true, isLastPage: true, refreshId: 1 });
  });
});

it('keeps an empty search text that is cleared again', () => {
  const clear = { type: 'CLEAR_SEARCH_TEXT', searchKey: 'NODES' };
  const state = search({ NODES: 'ap' }, clear);
  expect(state).toEqual({ NODES: '' });
  expect(search(state, clear)).toBe(state);
});
