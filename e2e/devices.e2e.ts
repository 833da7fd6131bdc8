/*
 * Drives the hardware pages of the enterprise app at phone size, against a simulated cloud whose
 * data the tests can also reach directly through `app.cloud.world`. The three tests take the same
 * way in: visit, sign in, open Hardware, then pick a device by its name. Edits go through the
 * pages, and are confirmed by what another page shows or by what the world holds. The world
 * outlives a failed try, so the second test puts a name back and picks other values on a retry.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, openTab, shown, signIn } from './steps';

const app = useApp('enterprise');

/**
 * Hidden nodes are left out, and the words have to match in full. There is no `first()`, so a
 * click fails when two visible elements match, while `count()` can still prove that nothing does.
 */
const text = (page: Page, words: string) => page.getByText(words, { exact: true }).filter({ visible: true });
const openHardware = (page: Page) => text(page, 'Hardware').click();

it('limits a Wi-Fi network to some access points, renames it, and finds its password still valid', async () => {
  const page = await app.visit({ width: 390, height: 844 });
  await signIn(page, 'ada@fernhill.example');
  await openHardware(page);
  await text(page, 'Seating area').click();
  await openTab(page, 'Insights');
  await text(page, 'Fernhill Staff').click();

  await openTab(page, 'Settings');
  await text(page, 'Broadcasting').click();
  // This click takes Terrace out of the network, which leaves one access point; the end of the
  // test relies on it when it looks at Terrace.
  await page.getByRole('checkbox', { name: 'Terrace' }).click();
  await shown(page, 'Save').click();
  await text(page, '1 access point').waitFor();

  await shown(page, 'Edit').click();
  await page.getByLabel('SSID network name').fill('Baristas');
  await shown(page, 'Save').click();
  await dismiss(page, 'Successfully updated!');
  await page.getByRole('heading', { name: 'Baristas' }).waitFor();
  await shown(page, 'Password').click();
  const password = page.getByRole('dialog').getByRole('textbox', { name: 'Password' });
  // `inputValue()` reads the field once, whatever it holds, so it is polled until the password has
  // been filled in. It also shows that the new name left the password alone.
  await expect.poll(() => password.inputValue()).toBe('crema-and-crumb');
  await shown(page, 'Cancel').click();

  await page.goBack();
  await page.goBack();
  await text(page, 'Terrace').click();
  await openTab(page, 'Insights');
  // Waiting for the other network first proves that the list has loaded. Without it, the count of
  // zero below would also pass on a list that is still empty.
  await text(page, 'Fernhill Guests').waitFor();
  expect(await text(page, 'Baristas').count()).toBe(0);
});

it('sets up an access point from the list of hardware, and removes it', async ({ task }) => {
  // A retry finds the values that the first try has saved, so it has to choose others.
  const [day, width] = task.result?.retryCount ? ['Tuesday', '20 MHz'] : ['Monday', '40 MHz'];
  // A try that failed after the rename leaves the device as 'Window seats'. It gets its old name
  // back before the visit, because the steps below look for 'Seating area'.
  const device = app.cloud.world.devices.find(({ name }) => name === 'Window seats');
  if (device) device.name = 'Seating area';
  const page = await app.visit({ width: 390, height: 844 });
  await signIn(page, 'ada@fernhill.example');
  await openHardware(page);
  await text(page, 'Seating area').click();

  await shown(page, 'Edit').click();
  await page.getByLabel('Name').fill('Window seats');
  await shown(page, 'Save').click();
  await page.getByRole('heading', { name: 'Window seats' }).waitFor();

  await text(page, 'Schedule Updates').click();
  await page
    .getByRole('button', { name: /^Select day/ })
    .filter({ visible: true })
    .click();
  await text(page, day).click();
  await shown(page, 'Save').click();

  await openTab(page, 'Settings');
  await text(page, 'Radio Settings').click();
  await shown(page, 'Edit: 5 GHz band').click();
  await page.getByRole('radio', { name: width }).click();
  await shown(page, 'Save').click();
  // The form has to be gone before the summary is read and the way back is clicked on the page
  // behind it.
  await shown(page, 'Save').waitFor({ state: 'hidden' });
  await text(page, `Channel: Auto, Channel width: ${width}`).waitFor();
  // The device's name is the way back to its settings, where IP Configuration is.
  await shown(page, 'Window seats').click();

  await text(page, 'IP Configuration').click();
  await page.getByRole('switch', { name: 'Static IP' }).click();
  for (const [field, address] of [
    ['VLAN ID', '1'],
    ['IP', '192.168.10.33'],
    ['Gateway', '192.168.10.1'],
    ['Primary DNS', '192.168.10.1'],
    ['Secondary DNS', '9.9.9.9'],
  ]) {
    // The exact match matters for 'IP', which would otherwise fit longer labels such as 'Static
    // IP' too.
    await page.getByLabel(field, { exact: true }).filter({ visible: true }).fill(address);
  }
  await shown(page, 'Subnet Mask').click();
  await page.getByRole('radio', { name: '24' }).click();
  await shown(page, 'Close').click();
  await shown(page, 'Save').click();
  await text(page, '192.168.10.33').waitFor();
  await shown(page, 'Window seats').click();

  await shown(page, 'Location').click();
  await shown(page, 'Edit').click();
  await page.getByLabel('ADDRESS').fill('16 Harbour Street, Whitstable');
  await shown(page, 'Save').click();
  await text(page, '16 Harbour Street, Whitstable').waitFor();
  await shown(page, 'Cancel').click();

  await shown(page, 'Edit').click();
  await shown(page, 'Delete').click();
  await dismiss(page, 'Deleting this hardware');
  await text(page, 'Terrace').waitFor();
  // Terrace shows that the list is back; the deleted row may go a little later, hence the poll.
  await expect.poll(() => text(page, 'Window seats').count()).toBe(0);
});

it('finds a port of the switch that is in use, and gives it a VLAN, no power and a test of its cable', async () => {
  const page = await app.visit({ width: 390, height: 844 });
  await signIn(page, 'ada@fernhill.example');
  await openHardware(page);
  await text(page, 'Counter switch').click();
  await text(page, 'Active').click();
  await text(page, 'Terrace').waitFor();
  // Terrace has already been listed, so a missing Port 9 means that the filter left it out, not
  // that the ports are still loading.
  expect(await text(page, 'Port 9').count()).toBe(0);
  await text(page, 'Terrace').click();

  await shown(page, 'Test cable').click();
  await text(page, 'Your cable appears to be defective and should be replaced.').waitFor();
  await shown(page, 'Close').click();

  await openTab(page, 'Settings');
  await page.getByRole('switch', { name: 'Power over Ethernet' }).click();
  // The switch for power saves by itself, without the Save button that the VLAN form needs.
  await text(page, 'Power over Ethernet settings updated.').waitFor();
  await text(page, 'VLAN Configuration').click();
  await page.getByRole('switch', { name: 'Access' }).click();
  await page.getByLabel('Access VLAN').fill('20');
  await shown(page, 'Save').click();
  // The field leaves the page once the form has closed, so going back cannot cut the saving short.
  await page.getByLabel('Access VLAN').waitFor({ state: 'detached' });
  await shown(page, 'Settings').click();
  await text(page, 'Access mode').waitFor();
  // The world keeps lists of ports under keys, so they are joined and searched by name. If no port
  // matched, `find` would give undefined and the check would fail.
  const ports = [...app.cloud.world.switchPorts.values()].flat();
  expect(ports.find(({ name }) => name === 'Terrace')).toMatchObject({
    poeEnabled: false,
    type: 'access',
    vlan: 20,
  });
});
