// @vitest-environment jsdom

import { getClients } from '@korrin/store/actions/clients';
import { clientsState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './DeviceIpAssignmentScreen';
import './ManualDeviceInputScreen';

/**
 * Each test assigns the screen that it opened, and the hook below closes it even if an expectation
 * has failed.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const type = async (part: string, text: string) =>
  fireEvent.change(await screen.findByLabelText(part), { target: { value: text } });

/**
 * The /24 subnet fixes the first three parts of an address, so the tests type only the fourth.
 */
const qzVlan = { subnet: '192.168.10.0/24', applianceIp: '192.168.10.1' };

it('hands over the address that is to be reserved for a device, unless the gateway has it', async () => {
  const onAddClient = vi.fn();
  app = await openScreen('ManualDeviceInput', { qzVlan, onAddClient });
  await type('Local IP Address 4', '1');
  await press('Add');
  await screen.findByText('The address 192.168.10.1 is reserved for the QZ hardware.');
  await press('OK');
  await type('Local IP Address 4', '50');
  fireEvent.click(screen.getByRole('switch', { name: 'Reserve IP Address' }));
  await press('Add');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // A typed address belongs to no known client, so only the manual reservation is filled.
  const reservation = { manualIpReservation: '192.168.10.50', reservedClientDetails: null };
  // Comparing the whole list of calls also proves that the refused first attempt handed over
  // nothing.
  expect(onAddClient.mock.calls).toEqual([['192.168.10.50', reservation]]);
});

it('offers no address of the moment for a device that has none', async () => {
  const params = { id: '', qzVlan, onAddClient: vi.fn() };
  app = await openScreen('DeviceIpAssignment', params, {
    prepare: async ({ world }) => {
      // Leaves a single client, which has no address but still names VLAN 20.
      world.clients.splice(1);
      Object.assign(world.clients[0], { ip: null, vlan: '20' });
      // Has to follow the changes above, or the store would hold the client with its old address.
      await store.dispatch(getClients());
      // The object was already handed to `openScreen`, so the id is written into it; a new object
      // would not reach the screen.
      params.id = world.clients[0].id;
    },
  });
  const dynamic = await screen.findByRole('radio', { name: 'Dynamic IP Address' });
  expect(dynamic.getAttribute('aria-disabled')).toBe('true');
  // The input starts with the subnet of the client's own VLAN, not with that of `qzVlan`.
  await waitFor(() => expect(screen.getByLabelText<HTMLInputElement>('3').value).toBe('20'));
});

it.each([
  ['reserved', '192.168.10.50'],
  ['dynamic', undefined],
])('hands over a %s address of a client', async (kind, typed) => {
  const onAddClient = vi.fn();
  const params = { id: '', qzVlan, onAddClient };
  app = await openScreen('DeviceIpAssignment', params, {
    prepare: async () => {
      await store.dispatch(getClients());
      params.id = Object.keys(clientsState(store.getState()))[0];
    },
  });
  const client = clientsState(store.getState())[params.id];
  // The reserved case presses no radio button: typing the last part is enough.
  if (typed) await type('4', '50');
  else fireEvent.click(await screen.findByRole('radio', { name: 'Dynamic IP Address' }));
  await press('Add');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // A reserved address comes with the client's record. A dynamic one is the client's present
  // address and reserves nothing, so both fields are null.
  expect(onAddClient.mock.calls).toEqual([
    [typed ?? client.ip, { manualIpReservation: null, reservedClientDetails: typed ? client : null }],
  ]);
  // If the client had no address, the dynamic case could pass by handing over `undefined`.
  expect(client.ip, kind).toBeTruthy();
});
