// @vitest-environment jsdom

import { MS_IN_A_MIN } from '@korrin/domain/constants';
import { store } from '@korrin/store/store';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { onDemand } from './onDemand';

/**
 * `vi.mock` is moved above the imports, so what its factory uses must be hoisted as well.
 */
const page = vi.hoisted(() => ({ isServed: false, reloadPage: vi.fn() }));
vi.mock('@korrin/platform/page', async (original) => ({
  ...(await original<object>()),
  // Reads the flag at each call, so that a test can change it halfway.
  isPageServed: async () => page.isServed,
  reloadPage: page.reloadPage,
}));

// The loader fails each time. Only a tap on Refresh may reload the page, and only if the server
// answers.
test('a screen that a new release took away comes back with the new page, a lost connection only waits', async () => {
  const load = vi.fn(async (): Promise<{ default: () => string }> => Promise.reject(new Error('gone')));
  const Screen = onDemand(load);
  render(
    <Provider store={store}>
      <Screen />
    </Provider>,
  );
  fireEvent.click(await screen.findByText('Refresh'));
  // One call came from opening the screen, the other from the tap.
  await vi.waitFor(() => expect(load).toHaveBeenCalledTimes(2));
  fireEvent.click(await screen.findByText('Refresh'));
  expect(page.reloadPage).not.toHaveBeenCalled();
  // The button is back, so the try without a server has ended before the flag changes.
  await screen.findByText('Refresh');
  page.isServed = true;
  fireEvent.click(screen.getByText('Refresh'));
  await vi.waitFor(() => expect(page.reloadPage).toHaveBeenCalledTimes(1));
});

test('a screen that was opened without a connection shows by itself once there is one', async () => {
  vi.useFakeTimers();
  let isOnline = false;
  const Screen = onDemand(async () => {
    if (!isOnline) throw new Error('offline');
    return { default: () => 'Here at last' };
  });
  render(
    <Provider store={store}>
      <Screen />
    </Provider>,
  );
  await act(() => vi.advanceTimersByTimeAsync(MS_IN_A_MIN));
  screen.getByText('Refresh');
  isOnline = true;
  // Ten seconds leave room for two of the retries, which are four seconds apart. Nobody taps
  // Refresh.
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  vi.useRealTimers();
  screen.getByText('Here at last');
});

test('a screen that never comes can be asked for again, and one that comes late is shown', async () => {
  // Only the timeouts are faked, as the time limit needs no more.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let arrive: (screen: { default: () => string }) => void = () => {};
  const Screen = onDemand(() => new Promise<{ default: () => string }>((resolve) => (arrive = resolve)));
  render(
    <Provider store={store}>
      <Screen />
    </Provider>,
  );
  // Exactly the time limit, so no retry has started and `arrive` still belongs to the first load.
  await act(() => vi.advanceTimersByTimeAsync(MS_IN_A_MIN));
  // `findByText` below needs real timers to wait.
  vi.useRealTimers();
  screen.getByText('Refresh');
  arrive({ default: () => 'Here at last' });
  await screen.findByText('Here at last');
});
