// @vitest-environment jsdom

import { queryClient } from '@korrin/api/queries';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen } from '@testing-library/react';
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import './DevicesListScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
// With retries on, the query could repeat a refused request by itself, and the error that the
// first test waits for might not appear.
beforeAll(() => queryClient.setDefaultOptions({ queries: { retry: false } }));
afterEach(() => app.close());
afterAll(() => queryClient.setDefaultOptions({}));

it('offers another try when the hardware can’t be read, and a way to add some when there is none', async () => {
  app = await openNewerScreen('DevicesList', undefined, {
    prepare: ({ faults, world }) => {
      // Hardware without a site is in no site's list, so the second reading succeeds with an empty
      // list.
      for (const device of world.devices) device.networkId = undefined;
      // Refuses one request, so the first reading fails and the one after pressing Retry goes
      // through.
      faults.add({ kind: 'refuse', path: '*devices/statuses', count: 1 });
    },
  });
  await screen.findByText('Network error');
  expect(screen.queryByText("You don't have any hardware")).toBeNull();
  await press('Retry');
  await screen.findByText("You don't have any hardware");
  // The header button and the button of the empty state share this label, hence the index.
  fireEvent.click(screen.getAllByRole('button', { name: 'Add hardware' })[0]);
  expect(app.opened.at(-1)).toMatchObject({ name: 'OlderScreens', params: { screen: 'AddHardware' } });
});

it('lists hardware of a family that the app doesn’t know', async () => {
  app = await openNewerScreen('DevicesList', undefined, {
    prepare: ({ world }) => {
      // `Object.assign` gets a value past the type check that isn't among the known product types.
      for (const device of world.devices) Object.assign(device, { productType: 'lamp' });
    },
  });
  await screen.findByText('Counter switch');
  // The heading of the group falls back to the raw product type when there is no translation for
  // it.
  screen.getByText('lamp');
});

it('asks for the site of new hardware where all sites are on show', async () => {
  app = await openNewerScreen('DevicesList', undefined, {
    // With no current site, pressing the button has to lead to the choice of a site, which carries
    // the final destination along in `opens` and `params`.
    prepare: () => void store.dispatch(setCurrentNetwork(null)),
  });
  await press('Add hardware');
  expect(app.opened.at(-1)).toMatchObject({
    name: 'NetworkSelection',
    params: { opens: 'OlderScreens', params: { screen: 'AddHardware' } },
  });
});

it('tells hardware of the same name apart by its site where all sites are on show', async () => {
  app = await openNewerScreen('DevicesList', undefined, {
    prepare: ({ world }) => {
      // Gives the appliances one shared name, so that two rows with the title Gateway are expected
      // below.
      for (const device of world.devices) if (device.productType === 'appliance') device.name = 'Gateway';
      store.dispatch(setCurrentNetwork(null));
    },
  });
  await screen.findByText('Station kiosk');
  expect(screen.getAllByText('Gateway')).toHaveLength(2);
});
