// @vitest-environment jsdom
import { queryClient } from '@korrin/api/queries';
import { QuellonThemeProvider } from '@korrin/design/adapter';
import { analytics } from '@korrin/platform/analytics';
import { store } from '@korrin/store/store';
import { NavigationContainer } from '@react-navigation/native';
import { QueryClientProvider } from '@tanstack/react-query';
import { openNewerScreen } from '@test/openScreen';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { ClientsOverviewCard } from './ClientsOverviewCard';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(async () => {
  vi.restoreAllMocks();
  await app.close();
});

// The Help screen only provides a running session. The card is rendered separately, inside its own
// providers, but with the same store and query client as the app.
it('counts the clients, and a press on the heavy users once', async () => {
  app = await openNewerScreen('Help');
  render(
    <Provider store={store}>
      <QuellonThemeProvider>
        <QueryClientProvider client={queryClient}>
          <NavigationContainer>
            <ClientsOverviewCard />
          </NavigationContainer>
        </QueryClientProvider>
      </QuellonThemeProvider>
    </Provider>,
  );
  // Installed after rendering, so that the list starts with the presses.
  const logEvent = vi.spyOn(analytics, 'logEvent');
  vi.spyOn(console, 'error').mockImplementation(() => {});
  fireEvent.click(await screen.findByText('High Usage'));
  fireEvent.click(screen.getByText('Unique'));
  // Keeps the event's name and the one detail that tells the two presses apart. Comparing the
  // whole list also reveals a double count: if a press on "High Usage" reached a handler around it
  // too, there would be a third entry.
  const counted = logEvent.mock.calls.map(([name, details]) => [name, details?.high_usage]);
  expect(counted).toEqual([
    ['home_card_see_all_clients', true],
    ['home_card_see_all_clients', false],
  ]);
});
