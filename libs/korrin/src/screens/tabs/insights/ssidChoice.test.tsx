// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
import { setHomeSSID } from '@korrin/store/session';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './InsightsScreen';
import './NetworkUsageScreen';

/**
 * Assigned by each test and closed after it, so that no screen outlives its test.
 */
let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(async () => {
  vi.restoreAllMocks();
  await app.close();
});

/** The SSIDs whose traffic was requested from the cloud; null stands for all of them. */
const askedFor = () => {
  // Works only once `fetch` has been spied on. The base address lets `URL` parse relative
  // addresses too, and is ignored for absolute ones.
  const addresses = vi
    .mocked(fetch)
    .mock.calls.map(([address]) => new URL(String(address), 'http://localhost'));
  const asked = addresses.filter(({ pathname }) => pathname.endsWith('/network_useblocks'));
  return new Set(asked.map(({ searchParams }) => searchParams.get('filter')));
};

it.each([
  ['one that the site has', 1, undefined, '1'],
  ['one that another site has', 9, undefined, null],
  ['what the older layout stores for all', 4, undefined, null],
  ['one, behind an alert', 1, { networkId: CAFE }, null],
])('charts the traffic after somebody picked %s', async (_, picked, params, filter) => {
  app = await openNewerScreen('NetworkUsage', params, {
    prepare: () => {
      // The pick is stored before the spy is set. The spy records calls but still passes them on
      // to the `fetch` that was there.
      store.dispatch(setHomeSSID(picked));
      vi.spyOn(globalThis, 'fetch');
    },
  });
  // Compares the whole set, because a request for all SSIDs that went out before the filtered one
  // would leave `null` beside '1' and fail the first case.
  await waitFor(() => expect(askedFor()).toEqual(new Set([filter])));
});

it('names all SSIDs after a move to a site that lacks the picked one', async () => {
  app = await openNewerScreen('Insights', undefined, {
    prepare: () => void store.dispatch(setHomeSSID(9)),
  });
  await screen.findByText('All SSIDs');
});
