// @vitest-environment jsdom
import { CAFE, KIOSK } from '@cloud/world/business';
import { createVlans } from '@cloud/world/vlans';
import { VlanSchema } from '@korrin/api/resources/vlans';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './ReserveDeviceScreen';

/**
 * Assigned by the test and closed after it, so every test in this file has to open a screen.
 */
let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());

/**
 * Waits until the input exists, then sets its whole value in a single change event.
 */
const type = async (label: string, value: string) =>
  fireEvent.change(await screen.findByLabelText(label), { target: { value } });
/**
 * Looks into the simulated cloud rather than the app, at the first VLAN of the network, so it
 * shows what was really saved.
 */
const reservedAt = (networkId: string) => app.cloud.world.vlans.get(networkId)?.[0].fixedIpAssignments;

it('closes with the site, so that nothing typed for one reaches the next', async () => {
  // Comes from a newly created world, so its reservations can serve below as the expected,
  // unchanged state.
  const vlan = VlanSchema.parse(createVlans().get(CAFE)?.[0]);
  app = await openNewerScreen('ReserveDevice', { vlan });
  await type('Device Name', 'Till');
  await type('Device MAC Address', '02:1b:a9:2b:00:44');
  await type('Reserved IP address', '192.168.10.44');
  // `false`: the site isn't remembered, otherwise the next sign-in would start there.
  await act(async () => void store.dispatch(setCurrentNetwork(KIOSK, false)));
  // The screen closes some time after the dispatch, so this has to be awaited before the
  // reservations are compared.
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(reservedAt(CAFE)).toEqual(vlan.fixedIpAssignments);
  expect(reservedAt(KIOSK)).toEqual({});
});
