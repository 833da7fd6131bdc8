// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { combineReducers, legacy_createStore as createStore } from 'redux';
import { expect, test } from 'vitest';
import { setCurrentShardId } from './session';
import { kvoconf } from './sessionSlices';
import { useSplashPagePreview } from './splashPreview';

test('the preview is on the current shard, whatever the organisation is called', () => {
  // The `kvoconf` slice is enough here. Its cluster stays `default`, and only the shard is set.
  const store = createStore(combineReducers({ kvoconf }));
  store.dispatch(setCurrentShardId(4));
  const wrapper = ({ children }: PropsWithChildren) => createElement(Provider, { store, children });
  const { result } = renderHook(() => useSplashPagePreview('A/B #1', 'eid', 2, 'theme'), { wrapper });
  // Shard 4 gives the host `n4`. The name must stay one path segment, so its slash, space and hash
  // are escaped: a raw slash would split it, and a raw hash would start the fragment.
  expect(result.current).toBe(
    'https://n4.network-auth.tavrin.example/A%2FB%20%231/n/eid/splash/preview/2/theme',
  );
});
