/*
 * Walks through longer jobs in the enterprise app: adding a device, firewall rules, importing a
 * network, a support case, personal passwords, DHCP options and a port's allow list. Before each
 * test the shared simulated world is put back, then `start` opens a phone-sized page and signs in.
 * The tests work through the pages and then compare the outcome with the world's own data. Those
 * checks often demand an exact list, so they depend on the reset.
 */
import { CAFE } from '@cloud/world/business';
import { portsOf } from '@cloud/world/ports';
import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, shown, signIn, text } from './steps';

const app = useApp('enterprise');

// Resets what a failed first try may have changed.
beforeEach(() => {
  const { world } = app.cloud;
  // Saved port forwarding rules live in these settings, under the path that `rulesOf` builds.
  // Rules left by an earlier try would spoil the checks that expect exactly two.
  world.settings.clear();
  world.switchPorts.clear();
  // Garden is the name that the first test gives to the device it adds, so a retry starts without
  // that device.
  world.devices = world.devices.filter(({ name }) => name !== 'Garden');
  const vlans = world.vlans.get(CAFE) ?? [];
  // VLAN 60 is the one that the import test brings in. The others are copied with empty DHCP
  // options, because the last test expects exactly one. The list and its objects are new after
  // this, so a test has to look them up in the world again.
  world.vlans.set(
    CAFE,
    vlans.filter(({ id }) => id !== 60).map((vlan) => ({ ...vlan, dhcpOptions: [] })),
  );
});

/**
 * Takes the first visible match, since pages further back may hold the same label. The exact match
 * lets a label as short as '4' be used.
 */
const labelled = (page: Page, label: string) =>
  page.getByLabel(label, { exact: true }).filter({ visible: true }).first();
const at = (page: Page, testID: string) => page.getByTestId(testID).filter({ visible: true });

const start = async () => {
  const page = await app.visit({ width: 390, height: 844 });
  await signIn(page, 'ada@fernhill.example');
  return page;
};

/**
 * Reads the settings at the moment of the call, so it has to be called after the page has saved.
 */
const rulesOf = (resource: string) =>
  app.cloud.world.settings.get(`/api/v1/networks/${CAFE}/appliance/firewall/${resource}`);

it('adds a device by its serial, keeps printers apart and forwards a port', async () => {
  const page = await start();
  await text(page, 'Hardware').click();
  await shown(page, 'Add hardware').click();
  await text(page, 'Add device by serial number').click();
  await shown(page, 'Enter serial #').click();
  // A locator is looked up again at each use, so this one serves both the dialog for the serial
  // and the later one for the name.
  const prompt = page.getByRole('dialog').getByRole('textbox');
  // The serial is typed in small letters, so the test also shows that the app accepts them.
  await prompt.fill('p6wn-7g8h-j5dl');
  await shown(page, 'Save').click();
  await shown(page, 'Name it').click();
  await prompt.fill('Garden');
  await shown(page, 'Save').click();
  await shown(page, 'Next: Review scanned hardware').click();
  await shown(page, 'Next: Finish setup').click();
  await shown(page, 'Finish').click();
  await text(page, 'Garden').waitFor();

  await shown(page, 'Configure').click();
  await text(page, 'L3 firewall rules').click();
  // The button has the same test ID on both rule pages. Only the visible one counts, so `add`
  // works again under Port forwarding.
  const add = at(page, 'SECTION_LIST_HEADER_BUTTON.TOUCHABLE');
  await add.click();
  await labelled(page, 'Title').fill('No printers');
  await text(page, 'Deny').click();
  await text(page, 'Any').click();
  await shown(page, 'Save').click();
  await text(page, 'No printers').waitFor();
  await shown(page, 'Close').click();
  // The settings page behind shows the new number of rules.
  await page
    .getByRole('button', { name: /^L3 firewall rules/ })
    .filter({ hasText: '2 rules' })
    .waitFor();

  await text(page, 'Port forwarding').click();
  await add.click();
  await labelled(page, 'Name').fill('Radio');
  await page.getByRole('radio', { name: 'UDP' }).click();
  // The two ports differ, 5000 inside and 6000 outside, so neither can be filled in by copying the
  // other.
  await labelled(page, 'Local Port 1').fill('5000');
  await at(page, 'PUBLIC_PORT.UNDERLINE_TEXT_INPUT - 0').fill('6000');
  await shown(page, 'Select device').click();
  await shown(page, 'Select from list of devices').click();
  await page.getByPlaceholder('Search by name, MAC, IP, or OS').filter({ visible: true }).fill('printer');
  await text(page, 'Receipt printer').click();
  await labelled(page, '4').fill('77');
  await shown(page, 'Add').click();
  await shown(page, 'Save').click();
  await text(page, 'Radio').waitFor();
  // `toMatchObject` compares the length of an array as well: the list must hold the rule that was
  // there before and the new one, in this order, and nothing else.
  expect(rulesOf('portForwardingRules')).toMatchObject({
    rules: [{ name: 'Door camera' }, { name: 'Radio' }],
  });
});

it('imports a network, and opens a support case and reads it', async () => {
  const page = await start();
  await shown(page, 'Menu').click();
  await text(page, 'All networks').click();
  await shown(page, 'Configure').click();
  await shown(page, 'Add').click();
  // The wait starts before the click, because an event that fires before anybody listens is lost.
  const chooser = page.waitForEvent('filechooser');
  await shown(page, 'Import network').click();
  const vlans = [{ id: 60, name: 'Workshop', subnet: '192.168.60.0/24', applianceIp: '192.168.60.1' }];
  // The file exists only in memory. Its single VLAN has the id 60, which is also part of the test
  // ID of the row to tick, and which the reset removes.
  await (await chooser).setFiles({
    name: 'workshop.json',
    mimeType: 'application/json',
    buffer: Buffer.from(JSON.stringify({ vlans })),
  });
  await text(page, 'Harbour Street Café').click();
  await at(page, 'VLAN_NETWORK_CARD.60.ROW').click();
  await shown(page, 'Import').click();
  await dismiss(page, 'Workshop');
  expect(app.cloud.world.vlans.get(CAFE)?.map(({ name }) => name)).toContain('Workshop');

  await shown(page, 'Help').click();
  await page.getByRole('tab', { name: 'Support' }).click();
  await text(page, 'support tab').click();
  await shown(page, 'New').click();
  // The number of cases makes the subject differ between tries: with 3 cases it ends in 3, and
  // once that case is saved, a retry ends in 4. Otherwise the click on the subject below could
  // meet two cases.
  const subject = `The till is offline ${app.cloud.world.supportCases.length}`;
  await at(page, 'SEARCH_SUBJECT.SUBJECT').fill(subject);
  await shown(page, 'Open support case').click();
  await at(page, 'SUPPORT.MESSAGE').fill('Since the storm, the till finds no network.');
  await shown(page, 'Submit').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await shown(page, 'Cancel').click();
  await text(page, subject).click();
  await page.getByText('Since the storm').filter({ visible: true }).waitFor();
});

it('closes the Wi-Fi by a schedule and gives somebody a password of their own', async () => {
  const { world } = app.cloud;
  // The models are changed in the world before the visit, so the pages load with them.
  for (const device of world.devices) if (device.productType === 'wireless') device.model = 'QW17';
  // The check at the end expects a list of exactly one password, so those of an earlier try have
  // to go.
  world.psks.clear();
  const page = await start();
  await shown(page, 'Configure').click();
  await text(page, 'SSIDs').click();
  await text(page, 'Fernhill Staff').click();
  await text(page, 'Schedules').click();
  await page.getByRole('switch').filter({ visible: true }).click();
  await shown(page, 'Save').click();
  await page
    .getByRole('button', { name: /^Schedules/ })
    .filter({ hasText: 'Enabled' })
    .waitFor();

  await text(page, 'Password').click();
  await page.getByRole('button', { name: /^Add/ }).filter({ visible: true }).click();
  await page.getByPlaceholder('Write Name').fill('Bea');
  await page.getByPlaceholder('Write Password').fill('latte-macchiato');
  await shown(page, 'Save').click();
  await dismiss(page, 'Your unique password has been created!');
  await text(page, 'Bea').waitFor();
  // The key is the café's id, a space and a number; the passwords of Fernhill Staff are found
  // under 0.
  expect(world.psks.get(`${CAFE} 0`)).toMatchObject([{ name: 'Bea' }]);
});

it('gives the guests the time with their address, and lets a single device onto a port', async () => {
  const { world } = app.cloud;
  const page = await start();
  await shown(page, 'Configure').click();
  await text(page, 'VLANs').click();
  await text(page, 'Guests').click();
  await page.getByRole('tab', { name: 'Settings' }).filter({ visible: true }).click();
  await text(page, 'DHCP Server').click();
  await shown(page, 'Add').click();
  // The fields and the Save button are looked up within the dialog, so that the page behind it
  // cannot answer to the same names.
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox', { name: 'Code' }).fill('42');
  await sheet.getByRole('textbox', { name: 'Value' }).fill('192.168.30.1');
  await sheet.getByRole('radio', { name: 'IP Address' }).click();
  await sheet.getByRole('button', { name: 'Save' }).click();
  await text(page, 'ip | 192.168.30.1').waitFor();
  const guests = world.vlans.get(CAFE)?.find(({ name }) => name === 'Guests');
  // `toEqual` allows no further option and no further field. The code is kept as the string '42',
  // not as a number.
  expect(guests?.dhcpOptions).toEqual([{ code: '42', type: 'ip', value: '192.168.30.1' }]);

  await shown(page, 'Monitor').click();
  await text(page, 'Switch').click();
  await text(page, 'Counter switch').click();
  await text(page, 'Ports').click();
  await text(page, 'Receipt printer').click();
  await page.getByRole('tab', { name: 'Settings' }).filter({ visible: true }).click();
  const row = page.getByRole('button', { name: /^MAC Address Allow List/ }).filter({ visible: true });
  // The first click brings up Cancel, which shows that editing has begun. The second click on the
  // same row then opens the list; without the wait between them it could come too early.
  await row.click();
  await shown(page, 'Cancel').waitFor();
  await row.click();
  await at(page, 'SECTION_LIST_HEADER_BUTTON.TOUCHABLE').click();
  await text(page, 'Select from device list').click();
  await text(page, 'Till at the counter').click();
  await shown(page, 'Close').click();
  await shown(page, 'Save').click();
  // The row is looked up afresh and must now count the one device, which shows that the page has
  // taken in the save before the world is read.
  await row.filter({ hasText: '1 rule' }).waitFor();
  const counter = world.devices.find(({ name }) => name === 'Counter switch');
  // Receipt printer was opened from this switch's ports, and its port has the id '4', a string. If
  // the switch were missing, `port` would be undefined and the check would fail.
  const port = counter && portsOf(world, counter).find(({ portId }) => portId === '4');
  const till = world.clients.find(({ description }) => description === 'Till at the counter');
  // The MAC address comes from the world's own client, so the test does not repeat it. The list
  // has to hold that one address alone.
  expect(port).toMatchObject({ accessPolicyType: 'MAC allow list', macAllowList: [till?.mac] });
});
