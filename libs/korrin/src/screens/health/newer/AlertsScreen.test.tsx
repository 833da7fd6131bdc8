// @vitest-environment jsdom
import { queryClient } from '@korrin/api/queries';
import { openNewerScreen } from '@test/openScreen';
import { screen } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './AlertsScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(async () => {
  queryClient.setDefaultOptions({});
  await app.close();
});

it('says when the alerts of one site are missing, and reads them again', async () => {
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openNewerScreen('Alerts', undefined, {
    prepare: ({ faults, world }) =>
      void faults.add({ kind: 'refuse', path: `*${world.networks[0].id}/alerts/history`, count: 1 }),
  });
  (await screen.findByText('Retry')).click();
  await screen.findAllByText(/Harbour Street Café/);
  expect(screen.queryByText('Retry')).toBeNull();
});
