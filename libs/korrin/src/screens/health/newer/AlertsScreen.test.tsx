// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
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

it('names the site whose alerts are missing, and reads them again', async () => {
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openNewerScreen('Alerts', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'refuse', path: `*${CAFE}/alerts/history`, count: 1 }),
  });
  await screen.findByText('Harbour Street Café');
  // A client that was seen at the kiosk is known at the café alone.
  await screen.findAllByText(/Till at the counter/);
  screen.getByText('Retry').click();
  await screen.findAllByText(/Harbour Street Café \|/);
  expect(screen.queryByText('Retry')).toBeNull();
});

it('shows what has come while another site takes its time', async () => {
  app = await openNewerScreen('Alerts', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'slow', path: `*${CAFE}/alerts/history`, delay: 3000 }),
  });
  await screen.findAllByText(/Station kiosk \|/);
  expect(screen.queryByText(/Harbour Street Café \|/)).toBeNull();
});
