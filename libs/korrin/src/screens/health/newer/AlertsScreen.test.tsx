// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
import { refresh } from '@korrin/api/mutations';
import { queryClient } from '@korrin/api/queries';
import { useClients } from '@korrin/api/resources/clients';
import { navRef } from '@korrin/domain/navRef';
import { openNewerScreen } from '@test/openScreen';
import { act, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './AlertsScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(async () => {
  // The tests share one client, so this undoes the `retry: false` of the first test.
  queryClient.setDefaultOptions({});
  await app.close();
});

it('names the site whose alerts are missing, and reads them again', async () => {
  // The fault refuses a single request. An automatic repeat would succeed, and the error with its
  // Retry button would never appear.
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openNewerScreen('Alerts', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'refuse', path: `*${CAFE}/alerts/history`, count: 1 }),
  });
  // The bare name can only match the notice about missing sites, since the alerts show it followed
  // by a bar, as awaited further down.
  await screen.findByText('Harbour Street Café');
  // The site "Station kiosk" has an alert about a client that only the café knows.
  await screen.findAllByText(/Till at the counter/);
  screen.getByText('Retry').click();
  await screen.findAllByText(/Harbour Street Café \|/);
  expect(screen.queryByText('Retry')).toBeNull();
});

it('shows what has come while another site takes its time', async () => {
  app = await openNewerScreen('Alerts', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'slow', path: `*${CAFE}/alerts/history`, delay: 3000 }),
  });
  // `findAllByText` gives up after a second by default, well before the delay of three seconds is
  // over. The alerts of the quick site therefore can't have waited for the slow one.
  await screen.findAllByText(/Station kiosk \|/);
  expect(screen.queryByText(/Harbour Street Café \|/)).toBeNull();
});

it('asks a company of many sites for the alerts of a few at a time', async () => {
  const asked = vi.fn();
  app = await openNewerScreen('Alerts', undefined, {
    prepare: ({ faults, world }) => {
      const [cafe] = world.networks;
      // The copies have ids of their own, so each one needs a request of its own.
      world.networks.push(
        ...Array.from({ length: 30 }, (_, i) => ({ ...cafe, id: `L_${i}`, eid: `site${i}` })),
      );
      // While the first answers are delayed, no further request may start. Without a limit, more
      // than 30 would be counted below.
      faults.add({ kind: 'slow', path: '*/alerts/history', delay: 1000 });
      const send = fetch;
      vi.stubGlobal('fetch', (url: string, init: RequestInit) => {
        if (url.includes('/alerts/history')) asked(url);
        return send(url, init);
      });
    },
  });
  await waitFor(() => expect(asked).toHaveBeenCalled());
  expect(asked.mock.calls.length).toBeLessThan(5);
});

it('lets no change of a client wait for the clients of all sites once another page is open', async () => {
  app = await openNewerScreen('Alerts');
  await screen.findAllByText(/Till at the counter/);
  // Loading has to be over before the delay is added, so that the measured time covers the refresh
  // alone.
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  // The alerts lose the focus here, which takes their client lists out of use.
  await act(async () => navRef.navigate('Start'));
  app.cloud.faults.add({ kind: 'slow', path: '*/clients*', delay: 3000 });
  const began = Date.now();
  // Saving a change of a client, such as its name, waits for this refresh, so the refresh must be quick.
  await refresh(queryClient, [useClients]);
  expect(Date.now() - began).toBeLessThan(1000);
});
