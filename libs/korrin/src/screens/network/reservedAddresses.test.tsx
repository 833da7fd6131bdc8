// @vitest-environment jsdom

import { updateVlan } from '@korrin/store/actions/vlans';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import type { DeviceReservationParams } from './DeviceReservationScreen';
import './ReservedAddressesScreen';
import './ReserveIPRangeScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
// Every test here opens a screen, so there is always one to close.
afterEach(() => app.close());

/**
 * Looks the VLAN up at each call and returns the cloud's own object, so a test can both read its
 * present state and change it.
 */
const vlan = () => app.cloud.world.vlans.get(app.cloud.world.networks[0].id)?.[0];

it('keeps what somebody else has reserved since the list was read', async () => {
  app = await openScreen('ReservedAddresses');
  await screen.findByText('Receipt printer');
  const till = { '02:1b:a9:2b:00:44': { ip: '192.168.10.44', name: 'Till' } };
  // Writes straight into the cloud after the list was shown, so the screen doesn't know of Till
  // when Delete is pressed.
  Object.assign(vlan()?.fixedIpAssignments ?? {}, till);
  await press('Edit');
  fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' }))[1]);
  // Till can only appear once the screen has taken over the cloud's newer state.
  await screen.findByText('Till');
  expect(vlan()).toMatchObject({ fixedIpAssignments: till, reservedIpRanges: [{ start: '192.168.10.2' }] });
});

it('gives no device the address of another one', async () => {
  app = await openScreen('ReservedAddresses');
  await screen.findByText('Receipt printer');
  fireEvent.click(screen.getAllByRole('button', { name: 'add' })[1]);
  await press('Enter manually');
  await waitFor(() => expect(app.opened).toHaveLength(1));
  const { onPressSave } = app.opened[0].params as DeviceReservationParams;
  // A copy is needed, since an object changed in place would still equal itself below.
  const before = structuredClone(vlan()?.fixedIpAssignments);
  await expect(onPressSave('a6:83:e7:4d:00:41', 'Music box', '192.168.10.22')).rejects.toThrow(
    'The address 192.168.10.22 is taken by Receipt printer.',
  );
  expect(vlan()?.fixedIpAssignments).toEqual(before);
});

/**
 * Both helpers build a part of a VLAN update, which replaces the whole field it names.
 */
const device = (ip: string) => ({ 'a6:83:e7:4d:00:41': { ip, name: 'Music box' } });
const range = (start: string, end: string) => ({ reservedIpRanges: [{ start, end, comment: 'Phones' }] });

it('has a cloud that would refuse such addresses, too', async () => {
  app = await openScreen('ReservedAddresses');
  const held = vlan()?.fixedIpAssignments;
  // The first case keeps the held assignments and so collides with the receipt printer. The second
  // sends a single device, yet its address is taken too. The others lie outside the /24 or run
  // backwards.
  for (const [fields, reason] of [
    [{ fixedIpAssignments: { ...held, ...device('192.168.10.22') } }, '192.168.10.22 is assigned already'],
    [{ fixedIpAssignments: device('192.168.10.1') }, '192.168.10.1 is assigned already'],
    [{ fixedIpAssignments: device('192.168.9.7') }, '192.168.9.7 is no address of 192.168.10.0/24'],
    [range('192.168.10.9', '192.168.10.2'), '192.168.10.9 to 192.168.10.2 is no range of 192.168.10.0/24'],
  ] as const) {
    await expect(store.dispatch(updateVlan(1, fields))).rejects.toContain(reason);
  }
});

it('tells why a range cannot be reserved, and keeps it', async () => {
  app = await openScreen('ReserveIPRange');
  const type = async (label: string, text: string) =>
    fireEvent.change(await screen.findByLabelText(label), { target: { value: text } });
  // Waits until both addresses are filled in with the subnet's parts, since the test types only
  // the fourth part of each.
  await waitFor(() => expect(screen.getAllByDisplayValue('168')).toHaveLength(2));
  await type('Name', 'Printers');
  await type('First IP Address 4', '0');
  await type('Last IP Address 4', '60');
  await press('Save');
  await screen.findByText('The address 192.168.10.0 is reserved for the network address.');
  await press('OK');
  // Only this field is typed again. The name and the last address must have outlived the refusal
  // for the range below to come out right.
  await type('First IP Address 4', '50');
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(vlan()?.reservedIpRanges.at(-1)).toEqual({
    start: '192.168.10.50',
    end: '192.168.10.60',
    comment: 'Printers',
  });
});
