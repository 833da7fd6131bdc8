// @vitest-environment jsdom

import { registerWebDialogs } from '@korrin/components/webDialogs';
import { AdapterProvider, QuellonThemeProvider } from '@korrin/design/adapter';
import { store } from '@korrin/store/store';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { press } from '@test/press';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import SelectionScreen from './SelectionScreen';
import type { SelectionParams } from './useSelection';

// Both runs render the same labels into one document. A screen left over from the first would make
// the queries of the second find two matches.
afterEach(cleanup);

const options = [
  { label: 'Disabled', value: 1 },
  { label: 'Loop Guard', value: 2, sublabel: 'Against loops' },
];

/**
 * Patterns for `name` are anchored just at the start, because a sublabel may be part of the
 * radio's accessible name.
 */
const choose = (name: RegExp) => fireEvent.click(screen.getByRole('radio', { name }));

// Three rounds share one navigator and one `onSelect`: closing without a change, discarding a
// change, and saving one. The order matters, as the checks on the calls cover the rounds before
// them.
it.each([
  ['older', false],
  ['newer', true],
])('hands back a choice once it is saved, in the %s design', async (_, quellonEnabled) => {
  registerWebDialogs();
  const onSelect = vi.fn();
  const params: SelectionParams = { title: 'STP Guard', options, initialValue: '1', onSelect };
  const navigation = createNavigationContainerRef<{ Start: undefined; Selection: undefined }>();
  const Stack = createNativeStackNavigator<{ Start: undefined; Selection: undefined }>();
  render(
    <Provider store={store}>
      <QuellonThemeProvider>
        <AdapterProvider quellonEnabled={quellonEnabled}>
          <NavigationContainer ref={navigation}>
            <Stack.Navigator>
              <Stack.Screen name="Start">{() => null}</Stack.Screen>
              <Stack.Screen name="Selection">{() => <SelectionScreen {...params} />}</Stack.Screen>
            </Stack.Navigator>
          </NavigationContainer>
        </AdapterProvider>
      </QuellonThemeProvider>
      <div id="web-alert" />
    </Provider>,
  );
  // The async `act` lets the navigation and the effects of the opened screen settle before the
  // next query.
  const open = () => act(async () => navigation.navigate('Selection'));
  const isOpen = () => navigation.getCurrentRoute()?.name === 'Selection';

  // The initial value is the text "1", and the option's value the number 1. That is no change, so closing asks nothing.
  await open();
  choose(/^Disabled/);
  await press('Close');
  await waitFor(() => expect(isOpen()).toBe(false));

  await open();
  // `getByText` throws if the text is missing, so this line is a check in itself.
  screen.getByText('Against loops');
  choose(/^Loop Guard/);
  await press('Close');
  await press('Discard');
  await waitFor(() => expect(isOpen()).toBe(false));
  // Covers the first round as well, where the screen closed without a question.
  expect(onSelect).not.toHaveBeenCalled();

  await open();
  choose(/^Loop Guard/);
  await press('Save');
  await waitFor(() => expect(isOpen()).toBe(false));
  // Compares the full list of calls: exactly one, with the option's number 2 and no further
  // argument.
  expect(onSelect.mock.calls).toEqual([[2]]);
});
