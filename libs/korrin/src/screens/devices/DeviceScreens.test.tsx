// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { useManagementInterface, useWirelessRadioSettings } from '@korrin/api/resources/deviceOperations';
import type { Device } from '@korrin/api/resources/devices';
import { addOnboardingNode } from '@korrin/store/actions/onboarding';
import { getOnboardingNodes } from '@korrin/store/selectors/onboarding';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './DeviceMountLocationScreen';
import './details/DeviceDetailsScreen';
import './ip-config/AddStaticIPScreen';
import './ip-config/IPConfigScreen';
import './radio/WirelessRadioSettingsEditScreen';
import { readNow } from '@korrin/api/changes';

const ACCESS_POINT = 'P6WA-6R5S-D4YF';
const GATEWAY = 'P6ZF-7K3M-B8TD';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
// Each test assigns `app` anew, and this closes it even if the test has failed.
afterEach(() => app.close());

/**
 * Reads the simulated cloud directly, so it shows what was really stored and not what the screen
 * displays.
 */
const deviceInCloud = (serial: string) => app.cloud.world.devices.find((device) => device.serial === serial);
// Finds hidden elements, too, since checking whether each one is visible takes long on a screen of this size.
const hidden = true;
/**
 * Waits for the button to appear, whereas `type` below expects its field to be there already. That
 * is why tests wait for a field before they first type.
 */
const button = (name: string) => screen.findByRole('button', { name, hidden });
const press = async (name: string) => fireEvent.click(await button(name));
const type = (label: string, text: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value: text } });
/**
 * Waits until the message has gone, so that a later check for the same text can't find the old
 * one.
 */
const acknowledge = async (text: string) => {
  await screen.findByText(text);
  await press('OK');
  await waitFor(() => expect(screen.queryByText(text)).toBeNull());
};

// The refusal has a count of 1, so the first save fails and the second one goes through without
// typing the name again.
it('keeps a name that the cloud refuses, and shows the one that it takes', async () => {
  app = await openNewerScreen('DeviceDetails', { serial: ACCESS_POINT });
  await screen.findByRole('heading', { name: 'Seating area', hidden });
  await press('Edit');
  await screen.findByLabelText('Name');
  type('Name', 'Window seats');
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', status: 400, errors: ['Name is taken'], count: 1 });
  await press('Save');
  await acknowledge('Name is taken');
  // The field must still hold the typed name, not the stored "Seating area".
  expect(screen.getByLabelText<HTMLInputElement>('Name').value).toBe('Window seats');
  await press('Save');
  await screen.findByRole('heading', { name: 'Window seats', hidden });
});

// Deletes in three attempts: the first ends with a network error, the second is refused at the
// release from the inventory, and the third succeeds. The device is also put among the onboarding
// nodes beforehand, to see that the deletion clears it from there.
it('goes on with a deletion where it stopped, after which no set-up waits for the device', async () => {
  app = await openNewerScreen(
    'DeviceDetails',
    { serial: ACCESS_POINT },
    { prepare: () => void store.dispatch(addOnboardingNode(ACCESS_POINT)) },
  );
  await screen.findByRole('heading', { name: 'Seating area', hidden });
  await press('Edit');
  await press('Delete');
  // The confirmation must name the Wi-Fi networks that this access point will stop broadcasting.
  await screen.findByText(/no longer be broadcast from Seating area:\s+Fernhill Staff, Fernhill Guests/);
  app.cloud.faults.add({ kind: 'lostAnswer', path: '*/devices/remove', count: 1 });
  app.cloud.faults.add({
    kind: 'refuse',
    path: '*/inventory/release',
    status: 400,
    errors: ['Try later'],
    count: 1,
  });
  await press('OK');
  await acknowledge('Network error');
  // A failed attempt may still be winding down when its message is closed, so the next press waits
  // until Delete is no longer busy.
  const untilIdle = () =>
    waitFor(() => expect(screen.getByRole('button', { name: 'Delete', busy: false, hidden })).toBeTruthy());
  await untilIdle();
  await press('Delete');
  await press('OK');
  await acknowledge('Try later');
  // The halfway state: the device has left its network but is still known to the cloud.
  expect(deviceInCloud(ACCESS_POINT)).toMatchObject({ networkId: undefined });
  await untilIdle();
  await press('Delete');
  await press('OK');
  // The screen closes itself only after the attempt that completes.
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(deviceInCloud(ACCESS_POINT)).toBeUndefined();
  expect(getOnboardingNodes(store.getState())).toEqual({});
});

/**
 * The address screens get the whole device as a parameter. Only the serial matters to the checks
 * below, so several other fields are left blank.
 */
const gateway: Device = {
  id: '149624921787001',
  serial: GATEWAY,
  name: 'Back office gateway',
  model: 'QZ55',
  productType: 'appliance',
  mac: '0a:6c:1e:41:07:10',
  networkId: CAFE,
  networkEid: '',
  firmware: '',
  address: '',
  lat: 0,
  lng: 0,
  tags: [],
};
/**
 * Reads the address settings outside a component, through the hook's own key and query function.
 * The added 'now' gives this read its own cache entry, apart from the one that a screen uses.
 */
const addressing = async () => {
  const queryKey = useManagementInterface.queryKey({ serial: GATEWAY });
  const queryFn = useManagementInterface.queryFn({ serial: GATEWAY });
  return (await queryClient.fetchQuery({ queryKey: [...queryKey, 'now'], queryFn })).wan1;
};

it('gives a device an address, and keeps what was typed when the cloud refuses it', async () => {
  app = await openNewerScreen('AddStaticIP', { device: gateway });
  await screen.findByLabelText('Gateway');
  // Found once and kept, because its disabled state is checked before the form is complete.
  const save = await button('Save');
  type('VLAN ID', '20');
  // The last part exceeds 255, so this isn't a valid IPv4 address. The form lets it be submitted,
  // and the refusal comes after the press on Save.
  type('IP', '192.168.128.300');
  type('Gateway', '192.168.128.1');
  type('Primary DNS', '9.9.9.9');
  // The subnet mask is still missing at this point, which keeps Save disabled.
  expect(save.hasAttribute('disabled')).toBe(true);
  await press('Subnet Mask');
  fireEvent.click(await screen.findByRole('radio', { name: '20' }));
  await press('Save');
  await press('OK');
  expect(app.isOpen()).toBe(true);
  // Only the address is typed again. The VLAN, mask and DNS server expected below must have
  // survived the refusal.
  type('IP', '192.168.128.30');
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(await addressing()).toMatchObject({
    usingStaticIp: true,
    vlan: 20,
    staticIp: '192.168.128.30',
    staticSubnetMask: '255.255.240.0',
    staticDns: ['9.9.9.9'],
  });
});

// The VLAN is saved while the device stays on DHCP, as `usingStaticIp: false` shows.
it('asks for an address before it leaves DHCP, and takes no VLAN that is no number', async () => {
  app = await openNewerScreen('IPConfig', { device: gateway });
  await press('Edit');
  await screen.findByLabelText('VLAN ID');
  type('VLAN ID', 'guests');
  await press('Save');
  // This check takes place before the second value is typed, so "guests" must have been rejected
  // with a message.
  await acknowledge('Must have a valid VLAN ID.');
  type('VLAN ID', '30');
  await press('Save');
  await waitFor(async () => expect(await addressing()).toMatchObject({ usingStaticIp: false, vlan: 30 }));
  fireEvent.click(await screen.findByRole('switch', { name: 'Static IP' }));
  // Turning the switch on opens the form for the address. Comparing the whole list also shows that
  // no other screen was opened.
  await waitFor(() => expect(app.opened.map(({ name }) => name)).toEqual(['AddStaticIP']));
});

// The prepared response has no settings for `wan1`. The screen must offer Retry, because showing
// the switch as off would claim that the device uses DHCP.
it('takes no answer that leaves the address out for one that says DHCP', async () => {
  app = await openNewerScreen(
    'IPConfig',
    { device: gateway },
    {
      prepare: ({ world }) =>
        void world.settings.set(`/api/v1/devices/${GATEWAY}/managementInterface`, { wan1: undefined }),
    },
  );
  await button('Retry');
  expect(screen.queryByRole('switch')).toBeNull();
});

// No photo is changed here, so the refused address is the only failure and its text appears
// unaltered.
it('stays in the form of the place until all of it is saved', async () => {
  app = await openNewerScreen('DeviceMountLocation', { serialNumber: GATEWAY });
  await screen.findByText('14 Harbour Street, Whitstable');
  await press('Edit');
  type('ADDRESS', '15 Harbour Street, Whitstable');
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', status: 400, errors: ['No such street'], count: 1 });
  await press('Save');
  await acknowledge('No such street');
  // The form is still open and keeps the new address, so the next save needs no typing.
  expect(screen.getByLabelText<HTMLInputElement>('ADDRESS').value).toBe('15 Harbour Street, Whitstable');
  await press('Save');
  // The header button says Edit again only after the form has closed, so the address found next is
  // the one shown under the map.
  await button('Edit');
  expect(screen.getByText('15 Harbour Street, Whitstable')).toBeTruthy();
});

// The screen opens with a 5 GHz channel of 36, while the cloud holds null for that band. After the
// save it must still be null; a 36 would mean that the outdated copy was written back along with
// the 2.4 GHz band.
it('sets one band and leaves the other as the cloud has it by now', async () => {
  const shown = {
    serial: ACCESS_POINT,
    rfProfileId: null,
    twoFourGhzSettings: { channel: 6, targetPower: 10 },
  };
  app = await openNewerScreen('WirelessRadioSettingsEdit', {
    radioBand: 'twoFourGhzSettings',
    radioSettings: { ...shown, fiveGhzSettings: { channel: 36, channelWidth: 20, targetPower: 8 } },
    serial: ACCESS_POINT,
  });
  await press('Save');
  // Reads the settings afresh at each try, since the save may not have arrived at the first one.
  const inCloud = () => readNow(useWirelessRadioSettings, { serialNumber: ACCESS_POINT });
  await waitFor(async () =>
    expect(await inCloud()).toMatchObject({
      twoFourGhzSettings: { channel: 6, targetPower: 10 },
      fiveGhzSettings: { channel: null, channelWidth: null, targetPower: null },
    }),
  );
});
