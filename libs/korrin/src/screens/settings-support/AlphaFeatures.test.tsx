// @vitest-environment jsdom
import { rootReducer } from '@korrin/store/rootReducer';
import { NfoFeatureKeys } from '@korrin/store/selectors/features';
import { loadBuild } from '@test/loadBuild';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { afterEach, expect, it, vi } from 'vitest';

/**
 * `vi.mock` is moved above the imports, so the object its factory uses has to be hoisted as well.
 * The mock reads `current` at the time of the call, which lets each test swap the set.
 */
const features = vi.hoisted(() => ({ current: new Set<string>() }));
vi.mock('@korrin/store/useNFOs', () => ({ default: () => features.current }));

afterEach(cleanup);

/**
 * Sets the features before rendering, because the component reads them in its first render.
 * Returns the fresh store, so that a test can look at the state afterwards.
 */
const open = async (flavour: 'lumo' | 'enterprise', ...names: (keyof typeof NfoFeatureKeys)[]) => {
  features.current = new Set(names.map((name) => NfoFeatureKeys[name]));
  const { default: AlphaFeatures } = await loadBuild({ flavour }, () => import('./AlphaFeatures'));
  const store = legacy_createStore(rootReducer);
  render(
    <Provider store={store}>
      <AlphaFeatures />
    </Provider>,
  );
  return store;
};

/**
 * `queryAllByRole` gives an empty list where `getAllByRole` would throw, which the case without
 * alpha features needs. The labels come in document order, so the order is tested too.
 */
const switches = () => screen.queryAllByRole('switch').map((one) => one.getAttribute('aria-label'));

it.each([
  ['lumo', ['hasMobileBetaFeatures', 'hasCameraScrub'], []],
  ['lumo', ['hasMobileAlphaFeatures'], ['YN Tappable Charts', 'Quellon Theme', 'Debugging Tools']],
  [
    'enterprise',
    ['hasMobileAlphaFeatures', 'hasCameraScrub'],
    ['YN Tappable Charts', 'Thumbnail Scrubbing', 'Debugging Tools'],
  ],
] as const)('%s with %o offers %o', async (flavour, names, expected) => {
  await open(flavour, ...names);
  expect(switches()).toEqual(expected);
});

it('keeps what the user switches on', async () => {
  const store = await open('lumo', 'hasMobileAlphaFeatures', 'hasCameraScrub');
  for (const name of ['YN Tappable Charts', 'Thumbnail Scrubbing', 'Quellon Theme'])
    fireEvent.click(screen.getByRole('switch', { name }));
  expect(store.getState().userData.alphaFeatures).toEqual({
    tappableCharts: true,
    thumbnailScrubbing: true,
    quellonTheme: true,
  });
});
