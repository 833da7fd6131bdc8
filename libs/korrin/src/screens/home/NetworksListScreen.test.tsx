// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './NetworksListScreen';

/**
 * Shared so that `afterEach` can close it. Each test has to assign it, or the screen of the test
 * before would be closed a second time.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

// Without retries, a refused request is reported at once.
queryClient.setDefaultOptions({ queries: { retry: false } });

const EMPTY = "You don't have any WiFi networks";
/**
 * The store is shared by the tests. This replaces its Wi-Fi networks with an empty set and marks
 * the hardware read as failed, so no rows from an earlier load are left to show.
 */
const forget = () => {
  store.dispatch({ type: 'SSIDS_SUCCESS', response: { entities: { ssids: {} }, result: CAFE }, meta: {} });
  store.dispatch({ type: 'NODES_FAILURE', meta: {} });
};

it('says what could not be read, and not that there is none', async () => {
  app = await openScreen('NetworksList', undefined, {
    prepare: ({ faults }) => {
      forget();
      faults.add({ kind: 'refuse', path: '/api/v1/networks/*' });
    },
  });
  // Has to come before the check below: `queryByText` doesn't wait, so it would also pass on a
  // screen that is still loading.
  await screen.findByText('Network error');
  expect(screen.queryByText(EMPTY)).toBeNull();

  app.cloud.faults.clear();
  // Now only the VLANs are refused. The retry brings the Wi-Fi networks, while the error stays and
  // the VLAN "Tills" is still absent.
  app.cloud.faults.add({ kind: 'refuse', path: '*/appliance/vlans' });
  fireEvent.click(screen.getByText('Retry'));
  await screen.findByText('Fernhill Staff');
  await screen.findByText('Network error');
  expect(screen.queryByText('Tills')).toBeNull();
  app.cloud.faults.clear();
  fireEvent.click(screen.getByText('Retry'));
  await screen.findByText('Tills');
});

it('brings the VLAN that a colleague has added when it is refreshed', async () => {
  app = await openScreen('NetworksList');
  await screen.findByText('Tills');
  // Takes the second VLAN as the pattern for the new one. The id 77 gives the added row a key of
  // its own, `wired77`.
  const [, tills] = app.cloud.world.vlans.get(CAFE) ?? [];
  app.cloud.world.vlans.get(CAFE)?.push({ ...tills, id: 77, name: 'Pop-up bar' });
  fireEvent.click(screen.getByRole('button', { name: 'Refresh' }));
  await screen.findByText('Pop-up bar');
});

it('offers a company without a site to create one', async () => {
  app = await openScreen('NetworksList', undefined, {
    prepare: ({ world }) => {
      world.networks = [];
      // The site is removed from the store as well as from the simulated cloud, so that neither
      // loaded data nor a new read provides one.
      store.dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', response: [] });
      store.dispatch(setCurrentNetwork(null, false));
    },
  });
  await screen.findByText("This company doesn't have any sites");
});
