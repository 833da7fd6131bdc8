// @vitest-environment jsdom

import { appliancePortsOf, portsOf } from '@cloud/world/ports';
import { queryClient } from '@korrin/api/queries';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import './AppliancePortSettingsScreen';
import './MACAllowListScreen';
import './PortsVlanScreen';
import './QZPortDetailsScreen';
import './QZPortsListScreen';
import './SwitchPortEditWrapper';

/**
 * Each test assigns this before it does anything else. The helpers below read it when they are
 * called, so they work only once `openScreen` has resolved.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
// TanStack Query repeats failed queries by default. A repeat would hide a read that the cloud
// refuses just once, and the test that waits for the Retry button would never see it.
beforeAll(() => queryClient.setDefaultOptions({ queries: { retry: false } }));
afterEach(() => app.close());
afterAll(() => queryClient.setDefaultOptions({}));

const GATEWAY = 'P6ZF-7K3M-B8TD';
const device = { id: '149624921787001', serial: GATEWAY };

/** Calls a callback that the screen has passed to the screen it opened last. */
const handBack = (callback: string, value: unknown) =>
  act(() => {
    // The fallback to an empty object matters because `Reflect.get` throws on anything that isn't
    // an object. If no screen was opened, the check below then reports the missing callback by its
    // name.
    const handler: unknown = Reflect.get(app.opened.at(-1)?.params ?? {}, callback);
    if (typeof handler !== 'function') throw new Error(`The opened screen got no ${callback}`);
    // This runs inside `act`, so the state that the callback sets is rendered before the test goes
    // on.
    handler(value);
  });
type Cloud = (typeof app)['cloud'];
/**
 * The tests also change this array and its records to alter what the cloud holds, so they rely on
 * getting the stored objects and not copies.
 */
const gatewayPorts = ({ world }: Cloud) =>
  appliancePortsOf(world, world.devices.find(({ serial }) => serial === GATEWAY)?.networkId ?? '');
/**
 * Looks the port up anew at each call, so that an expectation after a save sees the current
 * record.
 */
const gatewayPort = (wanted: number) => {
  const port = gatewayPorts(app.cloud).find(({ number }) => number === wanted);
  if (!port) throw new Error(`The gateway has no port ${wanted}`);
  return port;
};

it('picks a gateway’s ports by number, though the cloud leaves one out', async () => {
  app = await openScreen(
    'QZPortsList',
    { serialNumber: GATEWAY, device },
    {
      // Taking out the first record shifts the others by one place. A screen that picked ports by
      // position would hand over the wrong ones.
      prepare: (cloud) => void gatewayPorts(cloud).splice(0, 1),
    },
  );
  await screen.findByText('Port 4');
  expect(screen.queryByText('Port 2')).toBeNull();
  fireEvent.click(screen.getByTestId('TEXT_BUTTON'));
  for (const name of ['Internet Connection', 'Port 4', 'Port 3']) fireEvent.click(screen.getByText(name));
  // Three rows were clicked, but the count is 2, because the internet connection can't be
  // selected.
  fireEvent.click(await screen.findByText('Settings (2)'));
  // The ports arrive in the order of the clicks, 4 before 3.
  expect(app.opened.at(-1)).toMatchObject({
    name: 'AppliancePortSettings',
    params: { selectedPorts: [{ number: 4 }, { number: 3 }] },
  });
});

/**
 * The tests spread this record and override what matters to them. `as const` keeps `type` a
 * literal instead of widening it to a string.
 */
const gatewayRecord = { enabled: true, dropUntaggedTraffic: false, type: 'access', vlan: 1 } as const;

it('puts several ports of a gateway into one VLAN, and keeps the changes when that fails', async () => {
  const first = { ...gatewayRecord, number: 3, vlan: 5 };
  const second = { ...gatewayRecord, number: 2, type: 'trunk', allowedVlans: '1,7' } as const;
  app = await openScreen('AppliancePortSettings', { serialNumber: GATEWAY, selectedPorts: [first, second] });
  // The `$` makes sure that no further port follows in the sentence.
  await screen.findByText(/following ports: 3, 2$/);
  fireEvent.click(screen.getByText('Advanced Settings'));
  fireEvent.click(screen.getByText('VLAN Configuration'));
  // Stands in for the VLAN screen, which isn't filled in here. The empty list of allowed VLANs is
  // expected to reach the cloud as "all".
  handBack('onSave', { type: 'trunk', vlan: 10, allowedVlans: '' });

  // With a count of 1, only the first batch is refused. The second Save succeeds without entering
  // anything again, which shows that the editor has kept the changes.
  app.cloud.faults.add({ kind: 'refuse', path: '*actionBatches', count: 1 });
  await press('Save');
  await press('OK');
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The ports were opened with different VLANs and types, and port 2 with the allowed VLANs "1,7".
  // Both must end up with the same values.
  for (const number of [2, 3]) {
    expect(gatewayPort(number)).toMatchObject({
      type: 'trunk',
      vlan: 10,
      allowedVlans: 'all',
      enabled: true,
    });
  }
});

it('switches ports of a gateway on that differ, and leaves each in its own VLAN', async () => {
  // Only port 5 is off, and the VLANs are 1, 20, 1 and none. This mixture shows whether saving one
  // field spills over into the others.
  const selectedPorts = [
    { ...gatewayRecord, number: 5, enabled: false, accessPolicy: '8021x-radius' },
    { ...gatewayRecord, number: 2, type: 'trunk', vlan: 20, allowedVlans: '20,30' } as const,
    { ...gatewayRecord, number: 3, accessPolicy: '8021x-radius' },
    { ...gatewayRecord, number: 4, type: 'trunk', vlan: null, dropUntaggedTraffic: true } as const,
  ];
  app = await openScreen(
    'AppliancePortSettings',
    { serialNumber: GATEWAY, selectedPorts },
    {
      prepare: (cloud) => {
        // Gives the cloud the same values that the screen is opened with. For a port that isn't
        // selected, `find` returns undefined, which `Object.assign` ignores.
        for (const port of gatewayPorts(cloud))
          Object.assign(
            port,
            selectedPorts.find(({ number }) => number === port.number),
          );
      },
    },
  );
  await screen.findByText('Multiple values');
  // The ports don't agree on this field, so one click turns all of them on.
  fireEvent.click(screen.getByRole('switch', { name: 'Enabled' }));
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(gatewayPort(5)).toMatchObject({
    enabled: true,
    vlan: 1,
    type: 'access',
    accessPolicy: '8021x-radius',
  });
  expect(gatewayPort(2)).toMatchObject({ enabled: true, vlan: 20, type: 'trunk', allowedVlans: '20,30' });
  expect(gatewayPort(3)).toMatchObject({ accessPolicy: '8021x-radius' });
  // A trunk without a native VLAN must stay without one, and no default may be filled in.
  expect(gatewayPort(4)).toMatchObject({ vlan: null, dropUntaggedTraffic: true });
});

it('doesn’t pretend to move a gateway’s port that is off', async () => {
  const port = { ...gatewayRecord, number: 5, enabled: false };
  app = await openScreen('AppliancePortSettings', { serialNumber: GATEWAY, selectedPorts: [port] });
  fireEvent.click(await screen.findByText('Advanced Settings'));
  fireEvent.click(screen.getByText('VLAN Configuration'));
  // Only the VLAN is handed back, so the port remains off when Save is pressed.
  handBack('onSave', { vlan: 20 });
  await press('Save');
  await screen.findByText('Port is disabled');
  // The message takes the place of a save, so the editor must not close as it does after a
  // successful one.
  expect(app.isOpen()).toBe(true);
});

it('changes nothing else of a gateway’s port that a colleague has changed meanwhile', async () => {
  const shown = { ...gatewayRecord, number: 3 };
  app = await openScreen('AppliancePortSettings', { serialNumber: GATEWAY, selectedPorts: [shown] });
  await screen.findByText(/following ports: 3$/);
  // Changes the cloud behind the back of the screen, which has already been rendered with VLAN 1.
  Object.assign(gatewayPort(3), { vlan: 20 });
  fireEvent.click(screen.getByText('Advanced Settings'));
  fireEvent.click(screen.getByText('VLAN Configuration'));
  handBack('onSave', { type: 'trunk' });
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // VLAN 20 survives only if the save sends the changed type alone. Sending the whole record would
  // put back the 1 that the screen was opened with.
  expect(gatewayPort(3)).toMatchObject({ type: 'trunk', vlan: 20 });
});

// Each row holds the VLAN stored before and the one expected after. A port without a VLAN gets
// VLAN 1 when it is switched on, while an existing one such as 30 is kept.
it.each([
  [30, 30],
  [null, 1],
])('switches a gateway’s port of VLAN %s on, in VLAN %s', async (vlan, expected) => {
  app = await openScreen(
    'QZPortDetails',
    { portNumber: 5, device },
    {
      prepare: (cloud) => {
        for (const port of gatewayPorts(cloud)) if (port.number === 5) port.vlan = vlan;
      },
    },
  );
  // Port 5 has to be off at the start, or the expectation after the click would prove nothing.
  expect(gatewayPort(5).enabled).toBe(false);
  await press('Enable port');
  await waitFor(() => expect(gatewayPort(5)).toMatchObject({ enabled: true, vlan: expected }));
  await screen.findByText('Port Information');
  expect(screen.queryByText('Port Disabled')).toBeNull();
});

const SWITCH = 'P6HW-4N9P-C2XE';

it('adds an address and a tag to several ports of a switch, each of which keeps its own', async () => {
  // Filled by `prepare` below, so `portWith` finds nothing before that has run.
  let ports: ReturnType<typeof portsOf> = [];
  // The empty object for a missing port makes a later expectation fail with a readable difference.
  const portWith = (portId: string) => ports.find((port) => port.portId === portId) ?? {};
  app = await openScreen(
    'SwitchPortSettings',
    { serialNumber: SWITCH, portIds: ['3', '7', '4'] },
    {
      prepare: ({ world }) => {
        const device = world.devices.find(({ serial }) => serial === SWITCH);
        if (device) ports = portsOf(world, device);
        const accessPolicyType = 'MAC allow list';
        // The three lists share only "old". Ports 3 and 7 have one more address each, and port 4
        // has no other, so removing "old" leaves its list empty.
        Object.assign(portWith('3'), { accessPolicyType, macAllowList: ['aa', 'old'], tags: ['till'] });
        Object.assign(portWith('7'), { accessPolicyType, macAllowList: ['old', 'bb'], tags: ['door'] });
        Object.assign(portWith('4'), { accessPolicyType, macAllowList: ['old'], enabled: false });
      },
    },
  );
  fireEvent.change(await screen.findByLabelText('Multiple values'), { target: { value: 'shop' } });
  // Only some of the ports are enabled, so turning on "Enabled" is a change.
  fireEvent.click(screen.getByRole('switch', { name: 'Enabled' }));
  fireEvent.click(screen.getByText('Advanced Settings'));
  fireEvent.click(screen.getByText('MAC Address Allow List'));
  // The screen gets just the shared address, and `hasOthers` tells it that some ports have more.
  expect(app.opened.at(-1)?.params).toMatchObject({ macAllowList: ['old'], hasOthers: true });
  // Handing back no list removes the shared "old" and leaves alone the addresses that weren't
  // shown.
  handBack('onSave', { accessPolicyType: 'Open', macAllowList: undefined });
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const accessPolicyType = 'MAC allow list';
  // Ports 3 and 7 still have an address, so they stay protected despite the "Open" that was handed
  // back. The new tag is put after the port's own.
  expect(portWith('3')).toMatchObject({ accessPolicyType, macAllowList: ['aa'], tags: ['till', 'shop'] });
  expect(portWith('7')).toMatchObject({ accessPolicyType, macAllowList: ['bb'], tags: ['door', 'shop'] });
  // The last address of port 4 is gone, so `protectionOf` opens the port.
  expect(portWith('4')).toMatchObject({ accessPolicyType: 'Open', enabled: true, tags: ['shop'] });
});

it('says why the cloud refuses several ports', async () => {
  app = await openScreen(
    'SwitchPortSettings',
    { serialNumber: SWITCH, portIds: ['3', '4'] },
    {
      prepare: ({ world }) => {
        const device = world.devices.find(({ serial }) => serial === SWITCH);
        const wanted = device ? portsOf(world, device) : [];
        // Without any supported speed, the ports make the cloud refuse the change, though only
        // "Enabled" was touched.
        for (const port of wanted) port.linkNegotiationCapabilities = [];
      },
    },
  );
  await screen.findByText('Advanced Settings');
  fireEvent.click(screen.getByRole('switch', { name: 'Enabled' }));
  await press('Save');
  const reason = 'The port does not support this link speed';
  // The reason appears twice, once for each port, behind the text that `tellReasons` puts in
  // front.
  await screen.findByText(`Unable to update switch ports, ${reason},${reason}`);
});

it('can’t save a port that could not be read, and offers to try again', async () => {
  app = await openScreen(
    'SwitchPortSettings',
    { serialNumber: SWITCH, portIds: ['149624921787002_3'] },
    { prepare: ({ faults }) => void faults.add({ kind: 'refuse', path: '*switch/ports', count: 1 }) },
  );
  const retry = await screen.findByRole('button', { name: 'Retry' });
  expect(screen.getByTestId('CANCEL_BUTTON')).toBeTruthy();
  expect(screen.getByTestId('SAVE_BUTTON').getAttribute('aria-disabled')).toBe('true');
  fireEvent.click(retry);
  // The refusal had a count of 1, so the second read succeeds. The id was given in the form used
  // by the store, and its part after the underscore finds port 3.
  await screen.findByDisplayValue('Till');
});

it('corrects the first digit of a VLAN', async () => {
  const onSave = vi.fn();
  app = await openScreen('AppliancePortsVlan', {
    port: { ...gatewayRecord, vlan: 100 },
    portIds: ['3'],
    onSave,
  });
  const field = await screen.findByLabelText<HTMLInputElement>('VLAN');
  // This is what remains of "100" when its first digit is deleted. `vlanOf` reads no VLAN from it,
  // yet the field must keep the text: if it were emptied, typing 2 would give 2 and not 200.
  fireEvent.change(field, { target: { value: '00' } });
  fireEvent.change(field, { target: { value: `2${field.value}` } });
  await press('Done');
  await waitFor(() => expect(onSave).toHaveBeenCalledWith({ vlan: 200 }));
});

it('changes how a port is protected only with the list of addresses', async () => {
  const onSave = vi.fn();
  app = await openScreen('MACAllowList', { macAllowList: ['aa'], portIds: ['4'], onSave });
  fireEvent.click(await screen.findByTestId('SECTION_LIST_HEADER_BUTTON'));
  await press('Enter manually');
  // Nothing is saved for an empty text, a blank one or an address that is already in the list.
  for (const mac of ['', ' ', 'aa']) handBack('onPressSave', mac);
  expect(onSave).not.toHaveBeenCalled();

  handBack('onPressSave', 'AA');
  // The list and the kind of protection are handed over together, so that neither can be stored
  // without the other. Addresses that differ in case count as different.
  expect(onSave).toHaveBeenLastCalledWith({ accessPolicyType: 'MAC allow list', macAllowList: ['aa', 'AA'] });
  await press('Edit');
  // The buttons are looked up again for each click, because the first deletion moves the second
  // address to the top.
  for (const _ of [1, 2]) fireEvent.click(screen.getAllByRole('button', { name: 'Delete' })[0]);
  expect(onSave).toHaveBeenLastCalledWith({ accessPolicyType: 'Open', macAllowList: undefined });
});
