// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore, type Store } from 'redux';
import { expect, test } from 'vitest';
import { actionCreators, basicMapDispatchToProps, useActions } from './index';

const openStore = () => createStore((state: string[] = [], { type }: { type: string }) => [...state, type]);

test('everything in the index can be bound', () => {
  expect(Object.values(actionCreators).filter((creator) => typeof creator !== 'function')).toEqual([]);
});

test('the older screens share one set, on the first store that asked', () => {
  const [first, second] = [openStore(), openStore()];
  const { actions } = basicMapDispatchToProps(first.dispatch);
  expect(basicMapDispatchToProps(second.dispatch).actions).toBe(actions);
  expect(actions.setSearchText('CLIENTS', 'ann')).toMatchObject({
    type: 'SET_SEARCH_TEXT',
    searchText: 'ann',
  });
  expect(first.getState()).toContain('SET_SEARCH_TEXT');
  expect(second.getState()).not.toContain('SET_SEARCH_TEXT');
});

test('a component keeps its set for as long as it lives in the same store', () => {
  const [first, second] = [openStore(), openStore()];
  let store: Store = first;
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result, rerender } = renderHook(() => useActions(), { wrapper });
  const held = result.current;
  rerender();
  expect(result.current).toBe(held);
  store = second;
  rerender();
  result.current.clearSearchText('CLIENTS');
  expect(second.getState()).toContain('CLEAR_SEARCH_TEXT');
});
