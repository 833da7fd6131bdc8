// @vitest-environment jsdom
import { loadBuild } from '@test/loadBuild';
import { cleanup, render, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { afterEach, expect, it, vi } from 'vitest';

/**
 * Vitest moves `vi.mock` above the imports, so its factory can only use variables that are created
 * by `vi.hoisted`.
 */
const isHalted = vi.hoisted(() => vi.fn(() => false));
// Gives the same answer for any flag name. The value is read at each call, so every case can set
// its own.
vi.mock('@korrin/store/featureFlagHooks', () => ({
  useBoolFlag: () => ({ value: isHalted(), isLoading: false }),
}));

afterEach(cleanup);

// The third and the last row differ in more than the halt: during a roll-out, the user's choice
// has no say, so the last row is older although the user chose the newer design. The second row
// shows that a halt without a roll-out changes nothing.
it.each([
  // [flavour, the user has chosen the newer design, everybody gets it, that roll-out is halted, the design that is shown]
  ['enterprise', false, undefined, false, 'newer'],
  ['lumo', false, undefined, false, 'older'],
  ['lumo', true, undefined, true, 'newer'],
  ['lumo', false, true, false, 'newer'],
  ['lumo', true, true, true, 'older'],
] as const)(
  '%s, chosen %s, rolled out %s, halted %s: %s',
  async (flavour, chosen, fullRollout, halted, design) => {
    isHalted.mockReturnValue(halted);
    // The adapter picks its themes while it loads, so it is imported inside the callback for each
    // flavour. An import at the top would tie all cases to one flavour.
    const { QuellonProvider, withQuellonReplacementAdapter } = await loadBuild(
      { flavour },
      () => import('./adapter'),
    );
    const Screen = withQuellonReplacementAdapter<{ of: string }>(
      ({ of }) => `older ${of}`,
      ({ of }) => `newer ${of}`,
    );
    const store = legacy_createStore(() => ({ userData: { alphaFeatures: { quellonTheme: chosen } } }));
    const { container } = render(
      <Provider store={store}>
        <QuellonProvider fullRollout={fullRollout}>
          <Screen of="screen" />
        </QuellonProvider>
      </Provider>,
    );
    expect(container.textContent).toBe(`${design} screen`);
  },
);

it.each([
  ['lumo', 'light', 'lumoLegacyLightTheme'],
  ['lumo', 'lightDtmaly', 'lumoLightTheme'],
  ['lumo', 'amoled', 'lumoAmoledTheme'],
  ['enterprise', 'dark', 'enterpriseLegacyDarkTheme'],
  ['enterprise', 'darkDtmaly', 'enterpriseDarkTheme'],
  // Without an app theme, the browser's mode counts, which is light in these tests.
  ['lumo', undefined, 'lumoLegacyLightTheme'],
] as const)('%s draws the app theme %s with %s', async (flavour, appTheme, name) => {
  // Both modules are loaded in the same callback, because `toBe` compares identity: the expected
  // theme has to come from the same module instance that the adapter uses.
  const { useQuellonTheme, themes } = await loadBuild({ flavour }, async () => ({
    ...(await import('./adapter')),
    themes: await import('@korrin/tokens/themes'),
  }));
  expect(renderHook(() => useQuellonTheme(appTheme)).result.current).toBe(themes[name]);
});
