/*
 * Checks how the café's Wi-Fi networks are shared with others: personal passwords with an end
 * date, broadcasting from chosen access points, and blocked websites. The tests first bring the
 * world into a known state, then `settingsOf` signs in and opens a network's settings, handing
 * back the page with a text finder bound to it. Results are read from the pages, and for passwords
 * and access points also from the world.
 */
import { CAFE } from '@cloud/world/business';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, home, shown, signIn } from './steps';

const app = useApp();

/** Opens the settings of one of the café's Wi-Fi networks. */
const settingsOf = async (ssidName: string) => {
  const page = await app.visit();
  const text = (words: string | RegExp) =>
    page.getByText(words, { exact: true }).filter({ visible: true }).first();
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Networks').click();
  await text(ssidName).click();
  await page.getByTestId('SETTINGS_BUTTON').filter({ visible: true }).click();
  return { page, text };
};

it('gives somebody a password of their own until a certain day, changes it and ends it', async () => {
  const { world } = app.cloud;
  // The models and the empty list of passwords have to be in place before `settingsOf` loads the
  // pages.
  for (const device of world.devices) if (device.productType === 'wireless') device.model = 'QW17';
  world.psks.clear();
  // A function, so that each check reads the entry as it is by then; before the first password
  // there may be none.
  const passwords = () => world.psks.get(`${CAFE} 0`);

  const { page, text } = await settingsOf('Fernhill Staff');
  await text('Password').click();
  await page.getByRole('radio', { name: 'Unique Passwords' }).click();
  await page.getByTestId('ADD_BUTTON').filter({ visible: true }).click();
  await page.getByPlaceholder('Write Name').fill('Bea');
  await page.getByPlaceholder('Write Password').fill('latte-macchiato');
  await page.getByRole('switch', { name: 'Automatically Delete' }).click();
  await page.getByRole('button', { name: /^Expiration/ }).click();
  // A date in the coming year is still ahead whenever the test runs.
  const nextYear = new Date().getFullYear() + 1;
  await page.getByRole('dialog').getByLabel('Expiration').fill(`${nextYear}-05-01T18:30`);
  await page.getByTestId('DATE_PICKER.CONFIRM').click();
  // The minutes are dropped: 18:30 on 1 May 2031 is shown as 05/01/31 18:00.
  await text(`05/01/${nextYear % 100} 18:00`).waitFor();
  await shown(page, 'Save').click();
  await dismiss(page, 'Your unique password has been created!');

  await text('Bea').click();
  await text(`05/01/${nextYear % 100} 18:00`).waitFor();
  await page.getByPlaceholder('Write Name').fill('Beatrice');
  await shown(page, 'Save').click();
  await dismiss(page, 'Your unique password has been updated!');
  await text('Beatrice').click();
  // Only the name was filled in again, so this shows that the update kept the passphrase.
  expect(passwords()).toMatchObject([{ name: 'Beatrice', passphrase: 'latte-macchiato' }]);
  await shown(page, 'Delete Password').click();
  await page.getByRole('button', { name: 'Delete Beatrice?' }).click();
  // The form closes first, then the name leaves the list; after both, the world can be read.
  await page.getByPlaceholder('Write Name').waitFor({ state: 'detached' });
  await text('Beatrice').waitFor({ state: 'detached' });
  expect(passwords()).toEqual([]);
});

it('sends a network from some access points alone', async () => {
  const ssid = app.cloud.world.ssids.get(CAFE)?.[1];
  // A first try may have limited the network already, so it is set back to broadcasting
  // everywhere. If there were no such network, the empty object would take the change and the last
  // check would fail.
  Object.assign(ssid ?? {}, { availableOnAllAps: true });
  const { page, text } = await settingsOf('Fernhill Guests');
  await text('Limited broadcast').click();
  await text('Terrace').click();
  await shown(page, 'Save').click();
  await text('Select all').waitFor({ state: 'detached' });
  // Opens the choice again after it has closed, to see that the page now shows the limit as saved.
  await text('Limited broadcast').click();
  await page.getByTestId('CHECKBOX').waitFor();
  expect(ssid).toMatchObject({ availableOnAllAps: false });
});

it('blocks a website in one network, and another one everywhere', async () => {
  app.cloud.world.settings.clear();
  const { page, text } = await settingsOf('Fernhill Guests');
  // The first argument picks the list by the end of its button's test ID: '1' for this network's
  // list and 'QZ' for the one that applies everywhere.
  const block = async (list: string, url: string) => {
    await page.getByTestId(`SECTION_LIST_HEADER_BUTTON.${list}`).filter({ visible: true }).click();
    await page.getByPlaceholder(/www.example.com/).fill(url);
    await page.keyboard.press('Enter');
    await text(url).waitFor();
  };
  await text('Web blocking').click();
  await block('1', 'games.example.com');

  // After a reload the address can only come from what was saved, not from the page's memory.
  await page.reload();
  await shown(page, 'Settings').click();
  await text('Web blocking').click();
  await text('games.example.com').waitFor();
  await block('QZ', 'news.example.org');
});
