// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './AccessPointAvailabilityScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

it('takes a network off one access point, and keeps the choice when that fails', async () => {
  app = await openScreen('AccessPointAvailability', { ssidNumber: 0 });
  const { world, faults } = app.cloud;
  // Looks the device up again on each call, so an assertion sees the tags as they are at that
  // moment.
  const tagsOf = (name: string) => world.devices.find((device) => device.name === name)?.tags;
  const ssid = () => world.ssids.get(CAFE)?.[0];
  await screen.findByText('Terrace');
  await waitFor(() => expect(screen.queryByTestId('KVO_SPINNER')).toBeNull());
  fireEvent.click(screen.getByText('Terrace'));

  // Refuses one batch, so the second press of Save gets through with the same choice still on the
  // screen.
  faults.add({ kind: 'refuse', path: '*/actionBatches', count: 1 });
  await press('Save');
  await screen.findByText(/There was an issue with the request/);
  await press('OK');
  // The tags are written before the network's own settings, so a refused batch must leave the
  // network available everywhere.
  expect(ssid()).toMatchObject({ availableOnAllAps: true });

  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(ssid()).toMatchObject({ availableOnAllAps: false, availabilityTags: ['ssid-0'] });
  // Unticking Terrace leaves Seating area as a chosen access point, so that one gains the tag and
  // Terrace keeps just its own.
  expect([tagsOf('Seating area'), tagsOf('Terrace')]).toEqual([['indoor', 'ssid-0'], ['outdoor']]);
});

it('leaves the access points alone that a colleague chose meanwhile', async () => {
  app = await openScreen(
    'AccessPointAvailability',
    { ssidNumber: 0 },
    {
      prepare: ({ world }) => {
        const ssid = world.ssids.get(CAFE)?.[0] ?? {};
        Object.assign(ssid, { availableOnAllAps: false, availabilityTags: ['ssid-0'] });
        // Terrace starts out tagged, so the click below unticks it.
        for (const { name, tags } of world.devices) if (name === 'Terrace') tags?.push('ssid-0');
      },
    },
  );
  const device = (name: string) => app.cloud.world.devices.find((other) => other.name === name);
  await screen.findByText('Terrace');
  await waitFor(() => expect(screen.queryByTestId('KVO_SPINNER')).toBeNull());
  // Changes the cloud after the screen has loaded, so the screen still shows Seating area
  // unticked. Saving the whole draft would remove this tag; saving just the user's change keeps
  // it.
  Object.assign(device('Seating area') ?? {}, { tags: ['indoor', 'ssid-0'] });
  fireEvent.click(screen.getByText('Terrace'));
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect([device('Seating area')?.tags, device('Terrace')?.tags]).toEqual([
    ['indoor', 'ssid-0'],
    ['outdoor'],
  ]);
});
