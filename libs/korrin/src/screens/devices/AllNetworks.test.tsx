// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
import { appliancePortsOf } from '@cloud/world/ports';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './details/DeviceDetailsScreen';
import './ports/AppliancePortDetailsScreen';
import './ports/AppliancePortsListScreen';
import './ports/VLANConfigurationScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());
/** With "All networks" chosen, as after every change of company. */
const prepare = () => void store.dispatch(setCurrentNetwork(null));
const hidden = true;
const hit = async (name: string) => fireEvent.click(await screen.findByRole('button', { name, hidden }));

it('removes a device', async () => {
  app = await openNewerScreen('DeviceDetails', { serial: 'Q2WA-6R5S-D4YF' }, { prepare });
  await screen.findByRole('heading', { name: 'Seating area', hidden });
  await hit('Edit');
  await hit('Delete');
  await hit('OK');
  await waitFor(() =>
    expect(app.cloud.world.devices.some(({ serial }) => serial === 'Q2WA-6R5S-D4YF')).toBe(false),
  );
});

it('puts a port of a switch into a VLAN', async () => {
  const serial = 'Q2HW-4N9P-C2XE';
  const port = { portId: '3', type: 'access', vlan: 1, voiceVlan: null, allowedVlans: 'all' } as never;
  app = await openNewerScreen('VLANConfiguration', { serial, switchPorts: [port] }, { prepare });
  await press('Edit');
  fireEvent.change(await screen.findByLabelText('Access VLAN'), { target: { value: '20' } });
  await press('Save');
  await waitFor(() =>
    expect(app.cloud.world.switchPorts.get(serial)?.find(({ portId }) => portId === '3')?.vlan).toBe(20),
  );
});

it('lists the ports of a gateway', async () => {
  const device = { id: '149624921787001', serial: 'Q2ZF-7K3M-B8TD', networkId: CAFE } as never;
  app = await openNewerScreen('AppliancePortsList', { device }, { prepare });
  await screen.findByText('Port 3');
  expect(appliancePortsOf(app.cloud.world, CAFE)).toHaveLength(4);
});
