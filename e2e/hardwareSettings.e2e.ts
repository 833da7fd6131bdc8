/*
 * Changes the settings of single devices and checks that the changes last: a photo, a static
 * address, firewall rules and a content filter. Each test begins in openSettings, which signs in
 * and waits for the "Mounting Photo" row as the sign that the settings have loaded. Results are
 * read back either by opening the same screen again or directly from app.cloud.world, which holds
 * what the app has saved.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { shown, signIn, text } from './steps';

const app = useApp();

const GATEWAY = 'Back office gateway';

const add = (page: Page) => page.getByTestId('SECTION_LIST_HEADER_BUTTON').filter({ visible: true });
/**
 * Without exact, getByLabel also accepts a label that merely contains the words, in upper or lower
 * case.
 */
const field = (page: Page, label: string) =>
  page.getByLabel(label, { exact: true }).filter({ visible: true }).first();

const openSettings = async (device: string) => {
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await shown(page, 'Hardware').click();
  await text(page, device).click();
  // Found by its test ID, because the tab of the app's own settings has the same name.
  await page.getByTestId('SETTINGS_BUTTON').filter({ visible: true }).click();
  await text(page, 'Mounting Photo').waitFor();
  return page;
};

it('photographs a device, and takes the picture away again', async () => {
  const page = await openSettings(GATEWAY);
  await text(page, 'Mounting Photo').click();
  // Not awaited here on purpose. The wait must begin before the click that opens the chooser, or
  // the event could pass unnoticed. Awaiting it at once would block, because nothing has been
  // clicked yet.
  const chooser = page.waitForEvent('filechooser');
  await shown(page, 'Select from gallery').click();
  const dot =
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
  await (await chooser).setFiles({
    name: 'shelf.png',
    mimeType: 'image/png',
    buffer: Buffer.from(dot, 'base64'),
  });
  await shown(page, 'Delete').click();
  // "None" shows that the deletion has gone through, so the count of pictures in the cloud can be
  // read without polling.
  await text(page, 'None').waitFor();
  expect(app.cloud.world.pictures.size).toBe(0);
});

it('gives a device an address of its own', async () => {
  const page = await openSettings('Terrace');
  await text(page, 'IP configuration').click();
  await text(page, 'Static IP').click();
  for (const [label, address] of [
    ['IP', '192.168.10.44'],
    ['Gateway', '192.168.10.1'],
    ['Primary DNS', '192.168.10.1'],
  ]) {
    for (const [part, digits] of address.split('.').entries()) {
      await field(page, `${label} ${part + 1}`).fill(digits);
    }
  }
  await shown(page, 'Save').click();
  await text(page, 'IP configuration').click();
  // The reopened form may show its field before the stored value is in it, so the value is polled.
  // The last part is the one that tells this address from the gateway's.
  await expect.poll(() => field(page, 'IP 4').inputValue()).toBe('44');
});

it('adds, corrects and deletes a firewall rule, and the others keep their order', async () => {
  const page = await openSettings(GATEWAY);
  // Reads the cloud anew at each call, so it must follow a sign on the page that the save is done.
  // The settings are keyed by path, and the first path with this ending is taken. If there is
  // none, held is undefined and the test fails here.
  const rules = async () => {
    const lists = [...app.cloud.world.settings].filter(([path]) => path.endsWith('l3FirewallRules'));
    const [, held] = lists[0] ?? [];
    return (held as { rules: { comment: string; srcCidr: string }[] }).rules;
  };
  const titles = async () => (await rules()).map(({ comment }) => comment);
  await text(page, 'L3 firewall rules').click();
  for (const title of ['No printers', 'No cameras']) {
    await add(page).click();
    await field(page, 'Title').fill(title);
    await text(page, 'Deny').click();
    await text(page, 'Any').click();
    await shown(page, 'Save').click();
    // The title in the list shows that the rule is saved. The next round needs the list, because
    // the button that adds a rule is there.
    await text(page, title).waitFor();
  }
  await text(page, 'No printers').click();
  await field(page, 'Title').fill('Printers stay');
  await field(page, 'CIDR address 1').click();
  // Inserts the text at once, as a paste does.
  await page.keyboard.insertText('192.168.130.0/24');
  await shown(page, 'Save').click();
  await text(page, 'Printers stay').waitFor();
  // Index 1 is the place right after the rule for guests. The corrected rule must still be there,
  // and must not have moved behind "No cameras".
  expect((await rules())[1].srcCidr).toBe('192.168.130.0/24');
  expect(await titles()).toEqual([
    'Guests stay away from the tills',
    'Printers stay',
    'No cameras',
    'Default rule',
  ]);
  await shown(page, 'Edit').click();
  await shown(page, 'Delete').click();
  // Waits until the rule has left the page before reading the cloud. The three remaining rules
  // must stand in the same order as before.
  await text(page, 'Guests stay away from the tills').waitFor({ state: 'detached' });
  expect(await titles()).toEqual(['Printers stay', 'No cameras', 'Default rule']);
});

it('chooses what is blocked and excludes a site', async () => {
  const page = await openSettings(GATEWAY);
  await text(page, 'Security protection').click();
  await text(page, 'Security Policy').click();
  await text(page, 'Security & Basic Appropriate Use Filtering').click();
  await text(page, 'Excluded URLs').click();
  await add(page).click();
  await field(page, 'URLs').fill('supplier.example');
  // Enter adds the typed address to the list. Nothing is stored until "Save" is pressed further
  // down.
  await page.keyboard.press('Enter');
  await text(page, 'supplier.example').waitFor();
  await shown(page, 'Close').click();
  await shown(page, 'Save').click();
  // This row belongs to the list of settings, so it tells that saving has led back there. The
  // steps after it open the policy anew and look for both choices.
  await text(page, 'Mounting Photo').waitFor();
  await text(page, 'Security protection').click();
  await text(page, 'Security & Basic Appropriate Use Filtering').waitFor();
  await text(page, 'Excluded URLs').click();
  await text(page, 'supplier.example').waitFor();
});
