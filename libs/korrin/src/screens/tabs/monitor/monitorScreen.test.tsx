// @vitest-environment jsdom
import { queryClient } from '@korrin/api/queries';
import { useSkeldraAuthTokenStore } from '@korrin/store/skeldraAuthToken';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { cleanup, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './MonitorScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(async () => {
  queryClient.setDefaultOptions({});
  await app.close();
});

it('shows what was blocked, with a token that goes with the session', async () => {
  app = await openNewerScreen('Monitor');
  await screen.findByText(/^Security events?$/);
  expect(useSkeldraAuthTokenStore.getState().accessToken).not.toBe('');
  cleanup();
  store.dispatch({ type: 'WIPE_REDUX' });
  expect(useSkeldraAuthTokenStore.getState().accessToken).toBe('');
});

it('never takes a failed reading for good news', async () => {
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openNewerScreen('Monitor', undefined, {
    prepare: ({ faults }) => {
      for (const path of ['*/wireless/*', '*network_health*', '*/devices'])
        faults.add({ kind: 'refuse', path });
    },
  });
  await vi.waitFor(() => expect(screen.getAllByText('No data available')).toHaveLength(5));
  expect(screen.queryByText('No failed connections')).toBeNull();
});
