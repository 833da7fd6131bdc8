// @vitest-environment jsdom

import { portsOf } from '@cloud/world/ports';
import { queryClient } from '@korrin/api/queries';
import { navRef } from '@korrin/domain/navRef';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import './SwitchPortEditWrapper';
import './SwitchPortsDetailsScreen';
import './SwitchPortsListScreen';

/**
 * Assigned by each test, and read by `port` below at the time of the call.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
// A refused read has to fail at once. With the library's default repeats, a fault that strikes
// just once would go unnoticed.
beforeAll(() => queryClient.setDefaultOptions({ queries: { retry: false } }));
afterEach(() => app.close());
afterAll(() => queryClient.setDefaultOptions({}));

const SWITCH = 'P6HW-4N9P-C2XE';
const DEVICE = '149624921787002';

/**
 * Reads the cloud's current record, not what the screen shows. The result is undefined if the
 * switch or the port doesn't exist yet.
 */
const port = (portId: string) =>
  app.cloud.world.switchPorts.get(SWITCH)?.find((one) => one.portId === portId);

it('gives several ports what was changed, and leaves each the rest of its own', async () => {
  // One id has the form used by the store and the other is a plain port number. Both must lead to
  // the right port.
  app = await openScreen('SwitchPortSettings', { serialNumber: SWITCH, portIds: [`${DEVICE}_3`, '7'] });
  const enabled = await screen.findByRole('switch', { name: 'Enabled' });
  // The copies are needed because a save may change the stored records in place, and comparing
  // these with themselves would always succeed.
  const before = ['3', '7'].map((id) => structuredClone(port(id)));
  fireEvent.click(enabled);

  // Without a count, the refusal lasts until the faults are cleared.
  app.cloud.faults.add({ kind: 'refuse', path: '*actionBatches' });
  await press('Save');
  await press('OK');
  // The switch still shows the user's choice after the failure, while the ports in the cloud are
  // untouched.
  expect(screen.getByRole('switch', { name: 'Enabled' })).toHaveProperty('checked', false);
  expect([port('3'), port('7')]).toEqual(before);

  app.cloud.faults.clear();
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect([port('3'), port('7')]).toEqual(before.map((one) => ({ ...one, enabled: false })));
});

it('keeps what a colleague has changed while the ports were being edited', async () => {
  app = await openScreen('SwitchPortSettings', { serialNumber: SWITCH, portIds: ['3', '7'] });
  fireEvent.click(await screen.findByRole('switch', { name: 'Enabled' }));
  // These changes are made directly in the cloud, so the open editor still holds the old name and
  // VLAN.
  Object.assign(port('3') ?? {}, { name: 'Second till' });
  Object.assign(port('7') ?? {}, { vlan: 30 });

  // Refuses the read that saving begins with. Nothing may be written then, as the editor's older
  // values could overwrite those of the colleague.
  app.cloud.faults.add({ kind: 'refuse', path: '*switch/ports', method: 'GET', count: 1 });
  await press('Save');
  await press('OK');
  expect(port('3')?.enabled).toBe(true);
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(port('3')).toMatchObject({ enabled: false, name: 'Second till' });
  expect(port('7')).toMatchObject({ enabled: false, vlan: 30 });
});

it('goes on with a save that the user has left, and the next save keeps it', async () => {
  const onDismiss = vi.fn();
  const params = { serialNumber: SWITCH, portIds: ['5'], onDismiss };
  app = await openScreen('SwitchPortSettings', params);
  fireEvent.change(await screen.findByDisplayValue('Music box'), { target: { value: 'Speakers' } });
  // Holds up the first save for two seconds, so that it is still running when the user leaves and
  // opens the port again.
  app.cloud.faults.add({ kind: 'slow', path: '*actionBatches', delay: 2000, count: 1 });
  await press('Save');
  await act(async () => navRef.goBack());

  await act(async () => navRef.navigate('SwitchPortSettings', params));
  fireEvent.click(await screen.findByRole('switch', { name: 'Enabled' }));
  await press('Save');
  // The timeout has to exceed the delay of the first save, which the default of `waitFor` doesn't.
  await waitFor(() => expect(onDismiss).toHaveBeenCalledTimes(2), { timeout: 10_000 });
  // The name comes from the first save and the switch from the second. If the second had started
  // from the old record, it would have brought back "Music box".
  expect(port('5')).toMatchObject({ name: 'Speakers', enabled: false });
});

it('picks ports of one kind for the editor, never the way to the internet', async () => {
  app = await openScreen('SwitchPortsList', { serialNumber: SWITCH });
  await screen.findByText('Receipt printer');
  fireEvent.click(screen.getByTestId('TEXT_BUTTON'));
  // Of the four rows clicked, only "Till" and "Office" are selected.
  for (const name of ['To the gateway', 'Till', 'Port 9', 'Office']) fireEvent.click(screen.getByText(name));
  fireEvent.click(await screen.findByText('Settings (2)'));
  // The list hands over ids in the form used by the store, which the editor reduces to port
  // numbers.
  expect(app.opened.at(-1)).toMatchObject({
    name: 'SwitchPortSettings',
    params: { serialNumber: SWITCH, portIds: [`${DEVICE}_3`, `${DEVICE}_6`] },
  });
});

it('lists the ports of all switches below the names of these', async () => {
  app = await openScreen('SwitchPortsList', { showAllPorts: true });
  await screen.findByText('Receipt printer');
  // This needs no `expect`, because `getByRole` throws if the heading is missing.
  screen.getByRole('heading', { name: 'COUNTER SWITCH' });
});

it('switches a port on again, and says when that fails', async () => {
  app = await openScreen(
    'SwitchPortsDetails',
    { deviceId: DEVICE, serialNumber: SWITCH, portNumber: 4 },
    {
      prepare: ({ world }) => {
        const device = world.devices.find(({ serial }) => serial === SWITCH);
        // The array starts with port 1, so index 3 is port 4.
        if (device) portsOf(world, device)[3].enabled = false;
      },
    },
  );
  await screen.findByText('Port Disabled');
  await screen.findByRole('img', { name: 'Port 4, Disabled' });
  // The path ends with one port's number: here the port is changed by a request of its own and not
  // by a batch.
  app.cloud.faults.add({ kind: 'refuse', path: '*switch/ports/4' });
  await press('Enable port');
  await press('OK');
  expect(port('4')?.enabled).toBe(false);
  app.cloud.faults.clear();
  await press('Enable port');
  await screen.findByText('Troubleshooting tools');
  // The picture of the port must follow as well, and it may be redrawn later than the rest of the
  // screen.
  await waitFor(() => expect(screen.queryByRole('img', { name: 'Port 4, Disabled' })).toBeNull());
  expect(port('4')?.enabled).toBe(true);
});
