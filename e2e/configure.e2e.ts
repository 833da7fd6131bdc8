/*
 * Tries the newer layout in both builds, one on a wide screen and one on a narrow one: the
 * insights, adding Wi-Fi networks, blocking websites and managing administrators. Every test
 * begins with openNewerLayout, which signs in and returns the page. The tests of a build share one
 * cloud, so beforeEach clears its settings and the invited administrator, while the Wi-Fi test
 * empties the slots that it fills.
 */
import { blankSsid } from '@cloud/world/wireless';
import type { Page } from 'playwright-core';
import { beforeEach, describe, expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, shown, signIn } from './steps';

/**
 * Binds the lookups to one page, so a test can take them apart and call them with just a text.
 * Both take the first visible element that matches exactly.
 */
const inSight = (page: Page) => ({
  text: (words: string) => page.getByText(words, { exact: true }).filter({ visible: true }).first(),
  field: (label: string) => page.getByLabel(label, { exact: true }).filter({ visible: true }).first(),
});

describe.each([
  { flavour: 'lumo', width: 1280 },
  { flavour: 'enterprise', width: 390 },
] as const)('in the $flavour flavour', ({ flavour, width }) => {
  const app = useApp(flavour);
  // Resets what a failed first try may have changed.
  beforeEach(() => {
    // The cloud is read inside the hook, because it starts only in beforeAll. While the describe
    // block itself runs, there is none yet.
    const { world } = app.cloud;
    world.settings.clear();
    world.admins = world.admins.filter(({ email }) => email !== 'ida@fernhill.example');
  });

  const openNewerLayout = async () => {
    const page = await app.visit({ width, height: 844 });
    await signIn(page, 'ada@fernhill.example');
    // Only this build has the layout behind a switch; the other one shows it right after the
    // sign-in.
    if (flavour === 'lumo') {
      await shown(page, 'Settings').click();
      // The click flips the switch, so it relies on the new browser profile of each visit starting
      // with it off.
      await page.getByRole('switch', { name: 'Quellon Theme' }).click();
    }
    return page;
  };

  it('shows how busy the guests network is, and how many people came by', async () => {
    const page = await openNewerLayout();
    const { text } = inSight(page);
    await shown(page, 'Insights').click();
    const usage = page.getByTestId('NETWORK_USAGE_CARD');
    // The figures must be there before the text is remembered, or their mere arrival would later
    // pass for a change.
    await usage.getByText('Download').waitFor();
    const before = await usage.textContent();
    await page.getByTestId('SSID_PICKER_CARD').click();
    await text('Fernhill Guests').click();
    // A card that is still loading also differs from the old text, so 'Download' must be back as
    // well. Without any text the result is undefined, and polling goes on.
    const isAnew = async () => {
      const now = await usage.textContent();
      return now?.includes('Download') && now !== before;
    };
    await expect.poll(isAnew).toBe(true);
    await usage.click();
    await page.getByTestId('NETWORK_USAGE_CHART').locator('svg').first().waitFor();
    await page.goBack();
    await page.getByTestId('PRESENCE_REPORT_CARD').click();
    await page.getByTestId('PRESENCE_REPORT.LOYALTY').getByText('New visitors').waitFor();
  });

  it('asks for the password of a new Wi-Fi network that is on the air at another site', async () => {
    const { networks, ssids } = app.cloud.world;
    // If the site were missing, the empty id would find no slots, and the loop below would do
    // nothing.
    const stall = networks.find(({ name }) => name === 'Market stall')?.id ?? '';
    // Empties the slots that a failed first try may have used.
    for (const slot of ssids.get(stall) ?? []) Object.assign(slot, blankSsid(slot.number));
    const page = await openNewerLayout();
    const { text } = inSight(page);
    await shown(page, 'Menu').click();
    await text('All networks').click();
    await shown(page, 'Configure').click();
    // Begins on the Configure page and ends there again, which is what allows two calls in a row.
    const add = async (name: string) => {
      await shown(page, 'Add').click();
      await shown(page, 'Add SSID').click();
      await page.getByPlaceholder('Write Name').fill(name);
      await page.getByRole('radio', { name: 'Market stall' }).click();
      await page.getByRole('switch').filter({ visible: true }).click();
      await shown(page, 'Save').click();
      await text('Is your network open or password-protected?').waitFor();
      // Opens the new network from the question about its password, to see that the name leads to
      // the right one, and then goes back.
      await shown(page, name).click();
      await page.getByRole('heading', { name }).filter({ visible: true }).waitFor();
      await page.goBack();
      await text('Network-wide settings').waitFor();
    };
    await add('Awning');
    // The first Wi-Fi network has made its site the current one. Adding another there must work too.
    await add('Counter');
    // The emptied slots are filled from the first one on, so the two networks must stand at the
    // front in the order of adding. The slots' other fields aren't compared.
    expect(ssids.get(stall)?.slice(0, 2)).toMatchObject([{ name: 'Awning' }, { name: 'Counter' }]);
  });

  it('blocks a website until it is removed again, and invites, renames and removes an administrator', async () => {
    const page = await openNewerLayout();
    const { text, field } = inSight(page);
    await shown(page, 'Configure').click();
    await text('Web blocking').click();
    await text('Blocked websites').waitFor();
    await shown(page, 'Add').click();
    // A pattern, because the placeholder may hold more than this example address.
    await page.getByPlaceholder(/www.example.com/).fill('games.example.com');
    await shown(page, 'Save').click();
    await shown(page, 'Edit: games.example.com').click();
    // The website was first saved as blocked everywhere. With this switched off, the networks are
    // chosen one by one.
    await page.getByRole('switch', { name: 'Block everywhere' }).click();
    await page.getByRole('checkbox', { name: 'Fernhill Guests' }).click();
    await shown(page, 'Save').click();
    // The message uses a name taken from the address: games.example.com becomes 'Example'. The
    // question before removal uses it too.
    await page.getByText("Website 'Example' has been blocked in").waitFor();
    await text('Fernhill Guests').waitFor();
    await shown(page, 'Edit: games.example.com').click();
    await shown(page, 'Remove website').click();
    await dismiss(page, 'remove Example from blocked websites');
    await text('Blocked websites').waitFor();
    // Waits until the entry has left the page altogether; being hidden wouldn't be enough.
    await text('games.example.com').waitFor({ state: 'detached' });
    await page.goBack();

    await shown(page, 'Menu').click();
    await text('All networks').click();
    await shown(page, 'Configure').click();
    await text('Admins').click();
    await text('Jonas Feld').waitFor();
    await shown(page, 'Add').click();
    // Misspelt at first, so that the renaming further down has something to correct.
    await field('Name').fill('Ida Hlom');
    await field('Email').fill('ida@fernhill.example');
    await shown(page, 'Save').click();
    await text('Invited Ida Hlom').waitFor();
    // The open list doesn't show the new administrator, so close it and open it again.
    await shown(page, 'Close').click();
    await text('Admins').click();
    await text('Ida Hlom').click();
    await field('Name').fill('Ida Holm');
    await shown(page, 'Save').click();
    await text('Updated Ida Holm').waitFor();
    // After a renaming, unlike after an invitation, the open list must show the change by itself.
    await text('Ida Holm').click();
    await shown(page, 'Remove admin').click();
    await dismiss(page, 'Are you sure?');
    await text('Successfully removed admin from network').waitFor();
    // Looks for the address, which stayed the same through the renaming.
    await text('ida@fernhill.example').waitFor({ state: 'detached' });
  });
});
