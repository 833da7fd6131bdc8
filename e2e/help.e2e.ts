/*
 * Walks through the Help tab in both flavours of the app. The journey itself is in askForHelp,
 * which expects a signed-in page that already shows a Help tab. The enterprise flavour can start
 * it right after the sign-in, while the small-business one first switches its theme in the
 * settings.
 */
import type { Page } from 'playwright-core';
import { describe, it } from 'vitest';
import { useApp } from './app';
import { shown, signIn } from './steps';

/** Goes from the help tab to a device, to the clients and to the user's support cases. */
const askForHelp = async (page: Page) => {
  const help = () => shown(page, 'Help').click();
  // Limits the search to the tab panel and to the exact name, so that longer names containing
  // "Devices" or "Clients" don't match.
  const row = (name: string) => page.getByRole('tabpanel').getByRole('button', { name, exact: true });
  await help();
  await row('Devices').click();
  // The name can be on the page more than once, as earlier screens may stay beneath the open one.
  // The last match is taken.
  await page.getByText('Counter switch').last().click();
  await page.getByText('P6HW-4N9P-C2XE').last().waitFor();
  await help();
  const search = page.getByPlaceholder('Search for a device, keyword').filter({ visible: true });
  await search.fill('till');
  const till = page.getByText('Till at the counter').filter({ visible: true });
  await till.click();
  // Going back from a search result leads to the other results.
  await page.getByRole('link', { name: 'Go back' }).filter({ visible: true }).click();
  await till.waitFor();
  // The search still holds "till" after going back, so it is emptied before the row for the
  // clients is needed.
  await search.fill('');
  await row('Clients').click();
  await page.getByText('Till at the counter').last().waitFor();
  await help();
  await page.getByRole('tab', { name: 'Support' }).click();
  await page.getByText('support tab').click();
  await page.getByText('Terrace access point shows interference').waitFor();
  await page.getByRole('tab', { name: 'Archived' }).click();
  await page.getByText('How do I add a second till?').waitFor();
};

describe('the small-business flavour', () => {
  const app = useApp('lumo');
  it('leads from the help tab to devices, clients and support cases', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    await shown(page, 'Settings').click();
    // The journey looks for the Help tab right after this switch, so the switch has to come first.
    await page.getByRole('switch', { name: 'Quellon Theme' }).click();
    await askForHelp(page);
  });
});

describe('the enterprise flavour', () => {
  const app = useApp('enterprise');
  it('leads from the help tab to devices, clients and support cases', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    await askForHelp(page);
  });
});
