// @vitest-environment jsdom
import { queryClient } from '@korrin/api/queries';
import { openNewerScreen } from '@test/openScreen';
import { fireEvent, screen } from '@testing-library/react';
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import './DevicesListScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
beforeAll(() => queryClient.setDefaultOptions({ queries: { retry: false } }));
afterEach(() => app.close());
afterAll(() => queryClient.setDefaultOptions({}));

const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }));

it('offers another try when the hardware can’t be read, and a way to add some when there is none', async () => {
  app = await openNewerScreen('DevicesList', undefined, {
    prepare: ({ faults, world }) => {
      for (const device of world.devices) device.networkId = undefined;
      faults.add({ kind: 'refuse', path: '*devices/statuses', count: 1 });
    },
  });
  await screen.findByText('Network error');
  expect(screen.queryByText("You don't have any hardware")).toBeNull();
  await press('Retry');
  await screen.findByText("You don't have any hardware");
  fireEvent.click(screen.getAllByRole('button', { name: 'Add hardware' })[0]);
  expect(app.opened.at(-1)).toMatchObject({ name: 'OlderScreens', params: { screen: 'AddHardware' } });
});

it('lists hardware of a family that the app doesn’t know', async () => {
  app = await openNewerScreen('DevicesList', undefined, {
    prepare: ({ world }) => {
      for (const device of world.devices) Object.assign(device, { productType: 'lamp' });
    },
  });
  await screen.findByText('Counter switch');
  screen.getByText('lamp');
});
