// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, it } from 'vitest';
import { basicMapDispatchToProps, useActions } from './index';

const openStore = () => createStore((seen: string[] = [], { type }: { type: string }) => [...seen, type]);

it('the older screens share the set that is bound to the first store', () => {
  const first = openStore();
  const second = openStore();
  const { actions } = basicMapDispatchToProps(first.dispatch);
  expect(basicMapDispatchToProps(second.dispatch).actions).toBe(actions);
  const action = actions.setSearchText('CLIENTS', 'till');
  expect(action).toEqual({ type: 'SET_SEARCH_TEXT', searchKey: 'CLIENTS', searchText: 'till' });
  expect(first.getState().at(-1)).toBe(action.type);
});

it('a component keeps its set while its store stays', () => {
  let store = openStore();
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result, rerender } = renderHook(useActions, { wrapper });
  const before = result.current;
  rerender();
  expect(result.current).toBe(before);
  store = openStore();
  rerender();
  result.current.wipeRedux();
  expect(store.getState().at(-1)).toBe('WIPE_REDUX');
});
