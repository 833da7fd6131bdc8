// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { blankSsid } from '@cloud/world/wireless';
import { queryClient } from '@korrin/api/queries';
import { openNewerScreen } from '@test/openScreen';
import { press as pressButton } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './PasswordSettingsScreen';
import './SSIDScreen';
import './WirelessModeScreen';

/**
 * These numbers serve both as the `ssidNumber` of a screen and as the index into the list of SSIDs
 * in the test cloud.
 */
const STAFF = 0;
const GUESTS = 1;
const TILL = 2;

/**
 * Each test has to assign this, because `afterEach` closes it even after a failure.
 */
let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());

/**
 * Returns the record itself and not a copy. Tests read it to check what was saved, and write to it
 * to imitate a change made elsewhere.
 */
const inCloud = (ssidNumber: number) => {
  const ssid = app.cloud.world.ssids.get(CAFE)?.[ssidNumber];
  if (!ssid) throw new Error('No such network');
  return ssid;
};
// Finds hidden elements, too. On a screen of this size, it takes long to check whether each element is visible.
const hidden = true;
const press = (name: string | RegExp) => pressButton(name, { hidden });
/**
 * Searches anew at each call, so `waitFor` sees the switch as it is at that moment and not an
 * element found earlier.
 */
const theSwitch = (name: string) => screen.getByRole<HTMLInputElement>('switch', { name, hidden });
/**
 * The heading stays empty until the list of SSIDs has been read, so finding the name in it means
 * that the data has arrived.
 */
const open = async (ssidNumber: number) => {
  app = await openNewerScreen('Ssid', { ssidNumber });
  await screen.findByRole('heading', { name: inCloud(ssidNumber).name, hidden });
};

it('moves guests out of the own network of the shop, and shows no state that was refused', async () => {
  await open(STAFF);
  // With a count of 1, only the first PUT is refused, and the second press below goes through.
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', status: 400, errors: ['No'], count: 1 });
  fireEvent.click(theSwitch('Guest mode'));
  // Waiting for disabled and then for enabled makes sure that the refused write has both started
  // and ended. Without this, the check for an unchecked switch would pass before any reply had
  // come.
  await waitFor(() => expect(theSwitch('Guest mode').disabled).toBe(true));
  await waitFor(() => expect(theSwitch('Guest mode').disabled).toBe(false));
  expect(theSwitch('Guest mode').checked).toBe(false);

  fireEvent.click(theSwitch('Guest mode'));
  await waitFor(() => expect(theSwitch('Guest mode').checked).toBe(true));
  // A single press has to produce all three values, not just the guest flag.
  expect(inCloud(STAFF)).toMatchObject({
    isGuestNetwork: true,
    ipAssignmentMode: 'NAT mode',
    c2cEnabled: false,
  });
});

it('leaves a password that was changed elsewhere as it is when the network gets another name', async () => {
  await open(STAFF);
  // Written straight to the cloud after the page has read the SSID, so the app still holds the
  // older password. A rename that sent the whole SSID would put that one back.
  inCloud(STAFF).psk = 'changed-elsewhere';
  await press('Edit');
  fireEvent.change(await screen.findByLabelText('SSID network name'), { target: { value: 'Baristas' } });
  await press('Save');
  await screen.findByText('Successfully updated!');
  await press('OK');
  await screen.findByRole('heading', { name: 'Baristas', hidden });
  expect(inCloud(STAFF)).toMatchObject({ name: 'Baristas', psk: 'changed-elsewhere' });
});

it('sends no password that is too short, and closes once it will do', async () => {
  await open(STAFF);
  await press('Password');
  // The button just pressed goes by the same name, so the selector keeps the search to inputs.
  const field = await screen.findByLabelText('Password', { selector: 'input' });
  const save = async (password: string) => {
    fireEvent.change(field, { target: { value: password } });
    await press('Save password');
  };
  // 'crema' has 5 characters and fails the minimum of 8, while 'crema-only' has 10 and is
  // accepted.
  await save('crema');
  await screen.findByText('Password must be between 8 and 64 characters');
  await press('OK');
  await save('crema-only');
  await screen.findByText('Password changed successfully!');
  expect(inCloud(STAFF).psk).toBe('crema-only');
});

it('limits a network to some access points and keeps their other tags', async () => {
  await open(STAFF);
  // Reads the cloud at each call, so the check at the end sees the tags as they are after the
  // save.
  const tagsOf = (name: string) => app.cloud.world.devices.find((device) => device.name === name)?.tags;
  await screen.findByText('All access points');
  fireEvent.click(screen.getByText('Broadcasting'));
  fireEvent.click(await screen.findByRole('checkbox', { name: 'Terrace', hidden }));
  // Nothing can be saved until the access points have been loaded again.
  const save = screen.getByRole('button', { name: 'Save', hidden });
  await waitFor(() => expect(save.getAttribute('aria-disabled')).not.toBe('true'));
  fireEvent.click(save);
  await screen.findByText('1 access point');
  // The press took Terrace out of the selection. The SSID is now tied to the tag 'ssid-0', which
  // was added to Seating area beside 'indoor', while Terrace keeps just 'outdoor'.
  expect(inCloud(STAFF)).toMatchObject({ availableOnAllAps: false, availabilityTags: ['ssid-0'] });
  expect([tagsOf('Seating area'), tagsOf('Terrace')]).toEqual([['indoor', 'ssid-0'], ['outdoor']]);
});

it('takes a password of 8 to 64 characters, which closes an open network', async () => {
  app = await openNewerScreen('PasswordSettings', { ssidNumber: GUESTS });
  await waitFor(() => expect(theSwitch('Open').checked).toBe(true));
  // The network has no password yet, so the sheet asks for a new one.
  fireEvent.click(theSwitch('Password'));
  const field = await screen.findByRole('textbox', { name: 'Password', hidden });
  // Saves nothing despite its name: it types a password of the given length and reports whether
  // the message about the length is absent. It can look at once, because `fireEvent` lets React
  // render before it returns.
  const canSave = (length: number) => {
    fireEvent.change(field, { target: { value: 'x'.repeat(length) } });
    return screen.queryByText(/between 8 and 64/) === null;
  };
  // Tests both edges of the range: 7 and 65 lie just outside, 8 and 64 just inside, and 0 is the
  // empty field.
  expect([0, 7, 8, 64, 65].map(canSave)).toEqual([false, false, true, true, false]);
  // The checks above left 65 characters in the field, so a valid password has to be typed again
  // before saving.
  canSave(8);
  await press('Save');
  await waitFor(() => expect(theSwitch('Password').checked).toBe(true));
  // One save sets the password and the mode together, so the network is not left open with a
  // password stored.
  expect(inCloud(GUESTS)).toMatchObject({ authMode: 'psk', psk: 'xxxxxxxx' });
});

it('puts no network on the air that somebody has deleted since', async () => {
  await open(TILL);
  fireEvent.click(theSwitch('Enable SSID'));
  await waitFor(() => expect(inCloud(TILL).enabled).toBe(false));
  // The switch is disabled while the first write runs, so the second press has to wait until it is
  // enabled again.
  await waitFor(() => expect(theSwitch('Enable SSID').disabled).toBe(false));
  // Blanks the record in the cloud only. The app still holds the configured SSID, so its switch
  // can be pressed.
  Object.assign(inCloud(TILL), blankSsid(TILL));
  fireEvent.click(theSwitch('Enable SSID'));
  await screen.findByRole('alertdialog');
  await press('OK');
  // This press asked to set `enabled` to true, so a write that went through would show up as a
  // difference from the blank record.
  expect(inCloud(TILL)).toMatchObject(blankSsid(TILL));
  await screen.findByText('This WiFi network no longer exists.');
  await press('Close');
  await waitFor(() => expect(app.isOpen()).toBe(false));
});

it('hands guests no code of a network that somebody has deleted since', async () => {
  await open(TILL);
  // Deleted after the page has loaded, when the app still holds the name and password that a code
  // could be made from.
  Object.assign(inCloud(TILL), blankSsid(TILL));
  await press('Share WiFi');
  await screen.findByText('This WiFi network no longer exists.');
  expect(screen.queryByTestId('WIFI_CODE')).toBeNull();
});

it('deletes a network and leaves its page', async () => {
  await open(TILL);
  await press('Edit');
  await press('Remove SSID network');
  await press('OK');
  await screen.findByText('Successfully deleted!');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // A deleted SSID stays in the list as a blank record under the same number, which is why
  // `inCloud` still finds it.
  expect(inCloud(TILL)).toMatchObject(blankSsid(TILL));
});

it('locks nobody out by asking each for a password that nobody has', async () => {
  app = await openNewerScreen(
    'PasswordSettings',
    { ssidNumber: STAFF },
    {
      prepare: ({ world }) => {
        // Gives all devices the same model, so that the outcome does not depend on a mix of them.
        // Clearing `psks` then leaves no personal password to sign in with.
        for (const device of world.devices) device.model = 'QW17';
        world.psks.clear();
      },
    },
  );
  // Support counts as missing until the device statuses have loaded, so the switch starts out
  // disabled.
  await waitFor(() => expect(theSwitch('Unique Passwords').disabled).toBe(false));
  fireEvent.click(theSwitch('Unique Passwords'));
  await screen.findByText('Please add at least one unique passphrase for this configuration.');
  await press('OK');
  // The refused press must leave the earlier mode in place.
  expect(inCloud(STAFF).authMode).toBe('psk');

  await press('Add +');
  const ConfigureIpsk = { screen: 'ConfigureIpsk', params: { ssidNumber: STAFF } };
  // Adding is possible while the mode is still off. Otherwise the first password could never be
  // made, since the mode needs one before it can be turned on.
  expect(app.opened).toMatchObject([{ name: 'OlderScreens', params: ConfigureIpsk }]);
  const bea = { id: '1', name: 'Bea', passphrase: 'latte-macchiato', groupPolicyId: '100' };
  // Puts the password straight into the cloud instead of filling in the older screen. The key is
  // the network, a space and the number of the SSID.
  app.cloud.world.psks.set(`${CAFE} ${STAFF}`, [bea]);
  fireEvent.click(theSwitch('Unique Passwords'));
  await waitFor(() => expect(theSwitch('Unique Passwords').checked).toBe(true));
  expect(inCloud(STAFF).authMode).toBe('ipsk-without-radius');
});

it('keeps guests apart, and networks from each other by their names', async () => {
  await open(GUESTS);
  fireEvent.click(theSwitch('Device to device communication'));
  await screen.findByText(/only available on non-guest SSID/, { selector: '[role="alertdialog"] *' });
  await press('OK');
  expect(inCloud(GUESTS).c2cEnabled).toBe(false);

  await press('Edit');
  // Both names have to be refused with the same message. The sheet stays open after each refusal,
  // so the loop can type the next name without pressing Edit again.
  for (const name of ['Fernhill Staff', 'Unconfigured SSID 2']) {
    fireEvent.change(await screen.findByLabelText('SSID network name'), { target: { value: name } });
    await press('Save');
    await screen.findByText('You cannot use the same network name for more than one network.');
    await press('OK');
  }
  expect(inCloud(GUESTS).name).toBe('Fernhill Guests');
});

it('offers another try when the network could not be read, and opens it to nobody until then', async () => {
  // With retries, the query would try again several times before it reported the error that this
  // test waits for.
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openNewerScreen(
    'PasswordSettings',
    { ssidNumber: STAFF },
    {
      // Has no `count`, so each matching GET is refused until the faults are cleared below.
      prepare: ({ faults }) => void faults.add({ kind: 'refuse', method: 'GET', path: '*/wireless/ssids/0' }),
    },
  );
  await screen.findByText('Network error');
  // The current mode is unknown at this point, so a press could replace a password with open
  // access.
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
  // The press must move neither the mark on the screen nor the mode in the cloud.
  expect(screen.getByRole('radio', { name: 'NAT mode', hidden, checked: true })).toBeTruthy();
  expect(inCloud(GUESTS).ipAssignmentMode).toBe('NAT mode');
});
