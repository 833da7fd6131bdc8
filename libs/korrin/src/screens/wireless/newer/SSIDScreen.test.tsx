// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { openNewerScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './PasswordSettingsScreen';
import './SSIDScreen';
import './WirelessModeScreen';

const STAFF = 0;
const GUESTS = 1;

let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());

const inCloud = (ssidNumber: number) => {
  const ssid = app.cloud.world.ssids.get(CAFE)?.[ssidNumber];
  if (!ssid) throw new Error('No such network');
  return ssid;
};
// Whether each element can be seen takes long to find out on a screen of this size.
const hidden = true;
const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name, hidden }));
const theSwitch = (name: string) => screen.getByRole<HTMLInputElement>('switch', { name, hidden });
const open = async (ssidNumber: number) => {
  app = await openNewerScreen('Ssid', { ssidNumber });
  await screen.findByRole('heading', { name: inCloud(ssidNumber).name, hidden });
};

it('moves guests out of the own network of the shop, and shows no state that was refused', async () => {
  await open(STAFF);
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', status: 400, errors: ['No'], count: 1 });
  fireEvent.click(theSwitch('Guest mode'));
  await waitFor(() => expect(theSwitch('Guest mode').disabled).toBe(true));
  await waitFor(() => expect(theSwitch('Guest mode').disabled).toBe(false));
  expect(theSwitch('Guest mode').checked).toBe(false);

  fireEvent.click(theSwitch('Guest mode'));
  await waitFor(() => expect(theSwitch('Guest mode').checked).toBe(true));
  expect(inCloud(STAFF)).toMatchObject({
    isGuestNetwork: true,
    ipAssignmentMode: 'NAT mode',
    c2cEnabled: false,
  });
});

it('leaves a password that was changed elsewhere as it is when the network gets another name', async () => {
  await open(STAFF);
  inCloud(STAFF).psk = 'changed-elsewhere';
  await press('Edit');
  fireEvent.change(await screen.findByLabelText('SSID network name'), { target: { value: 'Baristas' } });
  await press('Save');
  await screen.findByText('Successfully updated!');
  await press('OK');
  await screen.findByRole('heading', { name: 'Baristas', hidden });
  expect(inCloud(STAFF)).toMatchObject({ name: 'Baristas', psk: 'changed-elsewhere' });
});

it('limits a network to some access points and keeps their other tags', async () => {
  await open(STAFF);
  const tagsOf = (name: string) => app.cloud.world.devices.find((device) => device.name === name)?.tags;
  await screen.findByText('All access points');
  fireEvent.click(screen.getByText('Broadcasting'));
  fireEvent.click(await screen.findByRole('checkbox', { name: 'Terrace', hidden }));
  // Nothing is saved before the access points were read anew.
  const save = screen.getByRole('button', { name: 'Save', hidden });
  await waitFor(() => expect(save.getAttribute('aria-disabled')).not.toBe('true'));
  fireEvent.click(save);
  await screen.findByText('1 access point');
  expect(inCloud(STAFF)).toMatchObject({ availableOnAllAps: false, availabilityTags: ['ssid-0'] });
  expect([tagsOf('Seating area'), tagsOf('Terrace')]).toEqual([['indoor', 'ssid-0'], ['outdoor']]);
});

it('takes a password of 8 to 64 characters, which closes an open network', async () => {
  app = await openNewerScreen('PasswordSettings', { ssidNumber: GUESTS });
  await waitFor(() => expect(theSwitch('Open').checked).toBe(true));
  await press('Edit Password');
  const field = await screen.findByRole('textbox', { name: 'Password', hidden });
  const canSave = (length: number) => {
    fireEvent.change(field, { target: { value: 'x'.repeat(length) } });
    return screen.queryByText(/between 8 and 64/) === null;
  };
  expect([0, 7, 8, 64, 65].map(canSave)).toEqual([false, false, true, true, false]);
  canSave(8);
  await press('Save');
  await waitFor(() => expect(theSwitch('Password').checked).toBe(true));
  expect(inCloud(GUESTS)).toMatchObject({ authMode: 'psk', psk: 'xxxxxxxx' });
});

it('offers another try when the network could not be read, and opens it to nobody until then', async () => {
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openNewerScreen(
    'PasswordSettings',
    { ssidNumber: STAFF },
    {
      prepare: ({ faults }) => void faults.add({ kind: 'refuse', method: 'GET', path: '*/wireless/ssids/0' }),
    },
  );
  await screen.findByText('Network error');
  expect(theSwitch('Open').disabled).toBe(true);
  app.cloud.faults.clear();
  await press('Retry');
  await waitFor(() => expect(theSwitch('Password').checked).toBe(true));
  expect(theSwitch('Open').disabled).toBe(false);
  queryClient.setDefaultOptions({});
});

it('does not put guests into the own network of the shop', async () => {
  app = await openNewerScreen('WirelessMode', { ssidNumber: GUESTS });
  await screen.findByText(/disable guest mode/);
  fireEvent.click(screen.getByRole('radio', { name: 'Bridge mode', hidden }));
  expect(screen.getByRole('radio', { name: 'NAT mode', hidden, checked: true })).toBeTruthy();
  expect(inCloud(GUESTS).ipAssignmentMode).toBe('NAT mode');
});
