/*
 * Plays one monitoring story in two flavours, one on a wide page and one on a narrow one. The
 * troubles are written straight into `world` before the page opens, so the app meets them on its
 * first load. The page then leads from the tunnel count to the offline gateway, and from the high
 * usage list to a client that is blocked on one SSID and limited on another. The last part reaches
 * the same client again by way of an access point.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, openTab, shown, signIn, text } from './steps';

const chooseSite = async (page: Page, name: string) => {
  await shown(page, 'Menu').click();
  await page.getByTestId('NETWORK_SELECTOR').getByText(name, { exact: true }).last().click();
};

describe.each([
  { flavour: 'lumo', width: 1280 },
  { flavour: 'enterprise', width: 390 },
] as const)('in the $flavour flavour', ({ flavour, width }) => {
  const app = useApp(flavour);

  it('shows which site is down, and who uses too much, whom its owner blocks and limits', async () => {
    const { world } = app.cloud;
    // Throws at once with the missing name, so that a change in the test data doesn't show up
    // later as a puzzling timeout.
    const named = <Item extends { name: string | null }>(items: Item[], name: string) => {
      const item = items.find((one) => one.name === name);
      if (!item) throw new Error(`There is no ${name}`);
      return item;
    };
    named(world.devices, 'Kiosk gateway').status = 'offline';
    const laptop = world.clients.find(({ description }) => description === 'Window seat laptop');
    // Clears what an earlier try may have set. Otherwise the client could start out blocked, and
    // "Block device" would not be there to click.
    if (laptop) laptop.policies = { wired: '0', ssids: {} };

    const page = await app.visit({ width, height: 844 });
    await signIn(page, 'ada@fernhill.example');
    if (flavour === 'lumo') {
      await shown(page, 'Settings').click();
      await page.getByRole('switch', { name: 'Quellon Theme' }).click();
    }

    const tunnels = page.getByTestId('SITE_TO_SITE_VPN_CARD');
    // One tunnel is configured and its far end is offline, hence 0 of 1.
    await tunnels.getByText('0/1').click();
    await text(page, 'Station kiosk').waitFor();
    await text(page, 'Latency (avg): Unknown').waitFor();
    await page.goBack();
    await chooseSite(page, 'Station kiosk');
    await text(page, 'Hardware').click();
    await text(page, 'Kiosk gateway').click();
    await text(page, 'Offline').waitFor();
    // One step back leaves the gateway, the second leaves the hardware list.
    await page.goBack();
    await page.goBack();

    await chooseSite(page, 'Harbour Street Café');
    await text(page, 'High Usage').click();
    await text(page, 'Window seat laptop').click();
    await shown(page, 'Block device').click();
    await page.getByRole('switch', { name: 'Block device' }).click();
    await page.getByRole('checkbox', { name: 'Fernhill Guests' }).click();
    await shown(page, 'Save').click();
    await dismiss(page, 'block Window seat laptop from Fernhill Guests?');
    await shown(page, 'Unblock device').waitFor();

    await shown(page, 'Limit usage').click();
    await page.getByRole('checkbox', { name: 'Fernhill Staff' }).click();
    await shown(page, 'Save').click();
    await dismiss(page, 'limit Window seat laptop on Fernhill Staff?');
    await openTab(page, 'Settings');
    await text(page, '500 Kb/s').waitFor();
    await text(page, '1 SSID(s)').waitFor();
    // Blocking and limiting were chosen for SSIDs only, so the wired policy must still be '0'.
    // `toMatchObject` lets entries for other SSIDs stand beside the one checked.
    expect(laptop?.policies).toMatchObject({ wired: '0', ssids: { 1: '1' } });

    // The list of limited and blocked clients belongs to the Configure tab, so its link must open that tab.
    await page.goBack();
    await page.goBack();
    await text(page, 'Hardware').click();
    await text(page, 'Seating area').click();
    await openTab(page, 'Insights');
    await text(page, 'Fernhill Guests').click();
    await text(page, 'Limited & Blocked clients').click();
    await page.waitForURL('**/#configure');
    await text(page, 'Window seat laptop').waitFor();
    // Matches part of a text, unlike the exact matches elsewhere, so the row may say more than
    // this.
    await page.getByText('Blocked on Fernhill Guests').filter({ visible: true }).waitFor();
  });
});
