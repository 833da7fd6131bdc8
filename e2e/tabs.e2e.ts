/*
 * Opens the app in two tabs of one browser and checks that a choice made in one does not move the
 * other, while the language applies to both. Reloads are the heart of these tests: a tab then has
 * to find its own site or company again from what it has stored. The older layout is tested with
 * sites and the language, the newer one with whole companies.
 */
import { CAFE, KIOSK } from '@cloud/world/business';
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { useApp } from './app';
import { home, shown, signIn, text } from './steps';

const ADA = 'ada@fernhill.example';

/**
 * A page from the same context shares cookies and local storage with the first tab but has its own
 * session storage. It opens at the first tab's address and is already signed in.
 */
const openTab = async (page: Page): Promise<Page> => {
  const tab = await page.context().newPage();
  await tab.goto(page.url());
  return tab;
};

describe('in the older layout', () => {
  const app = useApp();
  const place = (page: Page) => page.getByTestId('LOCATION_PICKER').filter({ visible: true });
  // Both filters apply to the same picker, so company and site have to appear in it together.
  const stands = (page: Page, company: string, site: string) =>
    place(page).filter({ hasText: company }).filter({ hasText: site }).waitFor();

  it('each tab keeps its own site over a reload, and what is changed then is changed there', async () => {
    const first = await app.visit();
    await signIn(first, ADA);
    await stands(first, 'Fernhill Coffee', 'Harbour Street Café');
    const second = await openTab(first);
    await place(second).click();
    await second.getByTestId('ORG_LIST.NETWORK_DROPDOWN').getByText('Fernhill Coffee').click();
    await text(second, 'Station kiosk').click();
    await stands(second, 'Fernhill Coffee', 'Station kiosk');
    await shown(second, 'Hardware').click();
    await text(second, 'Kiosk gateway').waitFor();

    // By now the second tab has moved to the kiosk. The first one reloads after that and then
    // blocks a page, which shows whether the reload took over the other tab's site.
    await shown(first, 'Settings').click();
    await text(first, 'Web blocking').waitFor();
    await first.reload();
    await text(first, 'Web blocking').click();
    await first.getByTestId('SECTION_LIST_HEADER_BUTTON.QZ').filter({ visible: true }).click();
    await first.getByPlaceholder(/www.example.com/).fill('games.example.com');
    await first.keyboard.press('Enter');
    await text(first, 'games.example.com').waitFor();
    // Gives the stored rules of a network as text, so a search finds the address at any depth. A
    // network without stored rules gives `{}`, which contains no address.
    const blockedAt = (network: string) =>
      JSON.stringify(
        app.cloud.world.settings.get(`/api/v1/networks/${network}/appliance/firewall/l7FirewallRules`) ?? {},
      );
    // The address has been seen on the page before this point. It has to be stored for the café,
    // the first tab's site, and not for the kiosk, where the second tab stands.
    expect(blockedAt(CAFE)).toContain('games.example.com');
    expect(blockedAt(KIOSK)).not.toContain('games.example.com');

    // The other company is on another shard. The first browser tab must stay at its own company.
    await shown(second, 'Home').click();
    await place(second).click();
    await text(second, 'Fernhill Roastery').click();
    await stands(second, 'Fernhill Roastery', 'Roasting workshop');
    await shown(first, 'Home').click();
    await first.reload();
    await stands(first, 'Fernhill Coffee', 'Harbour Street Café');
    await shown(first, 'Hardware').click();
    await text(first, 'Counter switch').waitFor();
    // The second tab reloads too, after the first has been used again, so each tab is checked
    // after the other one's activity.
    await shown(second, 'Home').click();
    await second.reload();
    await stands(second, 'Fernhill Roastery', 'Roasting workshop');
  });

  it('the language that was chosen in one tab outlives what is done in another', async () => {
    const first = await app.visit();
    await signIn(first, ADA);
    await home(first).waitFor();
    const second = await openTab(first);
    await shown(second, 'Account').click();
    await text(second, 'Language').click();
    await second.getByRole('radio', { name: 'German' }).click();
    await second.getByRole('dialog').getByRole('button').last().click();
    // 'Konto' takes the place of 'Account' once German is in use. The first tab is not touched
    // before that.
    await shown(second, 'Konto').waitFor();

    // The first tab was loaded before the change of language. Choosing a site here makes it store
    // something of its own, which must not bring the old language back.
    await place(first).click();
    await first.getByTestId('ORG_LIST.NETWORK_DROPDOWN').getByText('Fernhill Coffee').click();
    await text(first, 'Station kiosk').click();
    await stands(first, 'Fernhill Coffee', 'Station kiosk');
    await first.reload();
    // After the reload, the first tab has to show both the language from the second tab and the
    // site it chose itself.
    await shown(first, 'Konto').waitFor();
    await stands(first, 'Fernhill Coffee', 'Station kiosk');
    await second.reload();
    await shown(second, 'Konto').waitFor();
  });
});

describe('in the newer layout', () => {
  const app = useApp('enterprise');
  // Waits until the menu names the company and, beside it, 'All networks' instead of a single
  // site.
  const standsAtAllOf = async (page: Page, company: string) => {
    await page.getByTestId('ORGANIZATION_SELECTOR').getByText(company, { exact: true }).first().waitFor();
    await page.getByTestId('NETWORK_SELECTOR').getByText('All networks', { exact: true }).first().waitFor();
  };

  it('each tab keeps its own company, also with all its networks at once', async () => {
    const first = await app.visit({ width: 390 });
    await signIn(first, ADA);
    await shown(first, 'Menu').click();
    await text(first, 'All networks').click();
    const second = await openTab(first);
    await shown(second, 'Menu').click();
    await text(second, 'Fernhill Roastery').click();
    await standsAtAllOf(second, 'Fernhill Roastery');
    // Both choices are made before either tab reloads. If the tabs shared one stored company, the
    // first would come back with 'Fernhill Roastery'.
    for (const [tab, company] of [
      [first, 'Fernhill Coffee'],
      [second, 'Fernhill Roastery'],
    ] as const) {
      await tab.reload();
      await shown(tab, 'Menu').click();
      await standsAtAllOf(tab, company);
    }
  });
});
