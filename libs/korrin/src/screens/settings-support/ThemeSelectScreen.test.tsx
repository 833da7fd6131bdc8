// @vitest-environment jsdom

import { registerWebDialogs } from '@korrin/components/webDialogs';
import { AdapterProvider, QuellonThemeProvider } from '@korrin/design/adapter';
import { rootReducer } from '@korrin/store/rootReducer';
import { getUserTheme } from '@korrin/store/selectors/preferences';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterEach, expect, it, vi } from 'vitest';
import { makeRegistry } from '../registry';
import './ThemeSelectScreen';

/**
 * The mock factory below is moved above the imports, so the function it uses has to be created by
 * vi.hoisted. The rest of the page module stays real; only the reload is replaced, since jsdom
 * can't reload a page.
 */
const reloadPage = vi.hoisted(() => vi.fn());
vi.mock('@korrin/platform/page', async (load) => ({ ...(await load<object>()), reloadPage }));

afterEach(cleanup);

/**
 * Renders the real screen from the registry in the chosen design. Each call makes a new store, so
 * a theme saved in one case doesn't reach the next.
 */
const open = (isNewer: boolean) => {
  const Stack = createNativeStackNavigator();
  const store = legacy_createStore(rootReducer, applyMiddleware(thunk));
  store.dispatch({ type: 'SET_CURRENT_USER', user: 'ada@fernhill.example' });
  registerWebDialogs();
  render(
    <Provider store={store}>
      <QuellonThemeProvider>
        <AdapterProvider quellonEnabled={isNewer}>
          <NavigationContainer>
            <Stack.Navigator>{makeRegistry([{ name: 'ThemeSelect' }])(Stack)}</Stack.Navigator>
          </NavigationContainer>
        </AdapterProvider>
      </QuellonThemeProvider>
    </Provider>,
  );
  return store;
};

const all = ['Light mode', 'Dark mode', 'Light Deuteranomaly mode', 'Dark Deuteranomaly mode', 'AMOLED mode'];

it.each([
  ['older', false, ['Light mode', 'Dark mode', 'System default']],
  ['newer', true, [...all, 'System default']],
])('the %s design offers its themes, and takes one once it is saved', async (_, isNewer, offered) => {
  const store = open(isNewer);
  await screen.findByText('System default');
  // Filtering the full list of names checks both that the offered themes are there and that the
  // others are not.
  expect([...all, 'System default'].filter((name) => screen.queryByText(name))).toEqual(offered);

  const save = () => screen.getByText('Save').closest('button');
  const choose = (name: string) => fireEvent.click(screen.getByText(name));
  choose('Dark mode');
  await waitFor(() => expect(save()?.disabled).toBe(false));
  // Going back to the stored theme disables Save again: what counts is the difference from the
  // stored theme, not that something was pressed.
  choose('System default');
  await waitFor(() => expect(save()?.disabled).toBe(true));
  choose('Dark mode');
  await waitFor(() => expect(save()?.disabled).toBe(false));
  // Choosing alone must not change the store; only Save turns 'system' into 'dark'. Afterwards the
  // choice equals the stored theme, which disables the button again.
  expect(getUserTheme(store.getState())).toBe('system');
  fireEvent.click(screen.getByText('Save'));
  await waitFor(() => expect(save()?.disabled).toBe(true));
  expect(getUserTheme(store.getState())).toBe('dark');
  await waitFor(() => expect(reloadPage).toHaveBeenCalled());
});
