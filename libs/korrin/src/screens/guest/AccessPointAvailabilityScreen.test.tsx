// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './AccessPointAvailabilityScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const press = async (name: string | RegExp) => fireEvent.click(await screen.findByRole('button', { name }));

it('takes a network off one access point, and keeps the choice when that fails', async () => {
  app = await openScreen('AccessPointAvailability', { ssidNumber: 0 });
  const { world, faults } = app.cloud;
  const tagsOf = (name: string) => world.devices.find((device) => device.name === name)?.tags;
  const ssid = () => world.ssids.get(CAFE)?.[0];
  await screen.findByText('Terrace');
  await waitFor(() => expect(screen.queryByTestId('KVO_SPINNER')).toBeNull());
  fireEvent.click(screen.getByText('Terrace'));

  faults.add({ kind: 'refuse', path: '*/actionBatches', count: 1 });
  await press('Save');
  await screen.findByText(/There was an issue with the request/);
  await press('OK');
  expect(ssid()).toMatchObject({ availableOnAllAps: true });

  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(ssid()).toMatchObject({ availableOnAllAps: false, availabilityTags: ['ssid-0'] });
  expect([tagsOf('Seating area'), tagsOf('Terrace')]).toEqual([['indoor', 'ssid-0'], ['outdoor']]);
});
