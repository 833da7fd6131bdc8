// @vitest-environment jsdom
import { queryClient } from '@korrin/api/queries';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { setGlobalTimespan } from '@korrin/store/session';
import { useSkeldraAuthTokenStore } from '@korrin/store/skeldraAuthToken';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './MonitorScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
// The query client is shared by all tests here, so the defaults that one test changes are put back
// before the next one runs.
afterEach(async () => {
  queryClient.setDefaultOptions({});
  await app.close();
});

it('shows what was blocked, with a token that goes with the session', async () => {
  app = await openNewerScreen('Monitor');
  await screen.findByText(/^Security events?$/);
  expect(useSkeldraAuthTokenStore.getState().accessToken).not.toBe('');
  // Unmounts the screen before the store is wiped, so that no mounted component can react to the
  // emptied session.
  cleanup();
  store.dispatch({ type: 'WIPE_REDUX' });
  expect(useSkeldraAuthTokenStore.getState().accessToken).toBe('');
});

it('never takes a failed reading for good news', async () => {
  // Without retries a refused request becomes an error at once, which has to happen within the
  // short default wait below.
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openNewerScreen('Monitor', undefined, {
    prepare: ({ faults }) => {
      for (const path of ['*/wireless/*', '*network_health*', '*/devices'])
        faults.add({ kind: 'refuse', path });
    },
  });
  await vi.waitFor(() => expect(screen.getAllByText('No data available')).toHaveLength(5));
  // An unread list counts as 0 failures, and 0 has the status 'positive'. This checks that the
  // card doesn't show the matching text.
  expect(screen.queryByText('No failed connections')).toBeNull();
});

it('says at once that there is no connection', async () => {
  app = await openNewerScreen('Monitor', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'cut' }),
  });
  // Retries stay as they are in this test, so the wait is longer than the library's default of one
  // second.
  await screen.findByText('Network error', undefined, { timeout: 5000 });
});

it('leads to a first network where a company has none', async () => {
  app = await openNewerScreen('Monitor', undefined, {
    prepare: ({ world }) => {
      world.networks.length = 0;
      store.dispatch(setCurrentNetwork(null));
    },
  });
  fireEvent.click(await screen.findByRole('button', { name: 'Create new site', hidden: true }));
  // The whole list is compared, so a second navigation would fail the test too.
  expect(app.opened).toEqual([
    expect.objectContaining({ name: 'OlderScreens', params: { screen: 'CreateNetwork' } }),
  ]);
});

it('follows the chosen time with the uptime', async () => {
  app = await openNewerScreen('Monitor');
  const card = () => screen.findByTestId('NETWORK_UPTIME_CARD');
  // With the timespan from the start, the last label is a date such as "Mar 4". The card is looked
  // up again on each try, because it may have been replaced.
  await vi.waitFor(async () => expect((await card()).textContent).toMatch(/[A-Z][a-z]{2} \d+$/));
  // Two hours, in seconds. The labels then have to become times of day, such as "3:05 PM".
  act(() => void store.dispatch(setGlobalTimespan(2 * 3600)));
  await vi.waitFor(async () => expect((await card()).textContent).toMatch(/\d:\d\d [AP]M/));
});
