/*
 * Moves between sites and companies with the location picker, and deletes sites, checking each
 * time where the app ends up. The picker on the home page shows the current company and site, so
 * stands waits for both to tell that a move is complete. Deleting the current site leads to the
 * list of companies; one test chooses from it, and another leaves it without choosing.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, shown, signIn, text } from './steps';

const app = useApp();

const place = (page: Page) => page.getByTestId('LOCATION_PICKER').filter({ visible: true });
/**
 * Both filters apply to the same picker, so the right company with a site of another doesn't pass.
 */
const stands = (page: Page, company: string, site: string) =>
  place(page).filter({ hasText: company }).filter({ hasText: site }).waitFor();
/**
 * Works only while the list of companies is open.
 */
const openSites = (page: Page, company: string) =>
  page.getByTestId('ORG_LIST.NETWORK_DROPDOWN').getByText(company).click();

it('moves to another site and to another company, and the whole app goes along', async () => {
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await stands(page, 'Fernhill Coffee', 'Harbour Street Café');
  // Loads the hardware of the first site before moving, so the later visit shows whether the page
  // follows or keeps old devices.
  await shown(page, 'Hardware').click();
  await text(page, 'Counter switch').waitFor();
  await shown(page, 'Home').click();

  await place(page).click();
  await openSites(page, 'Fernhill Coffee');
  await text(page, 'Station kiosk').click();
  await stands(page, 'Fernhill Coffee', 'Station kiosk');

  await place(page).click();
  await text(page, 'Fernhill Roastery').click();
  // Only the company was chosen; the app has to pick a site in it by itself.
  await stands(page, 'Fernhill Roastery', 'Roasting workshop');
  await shown(page, 'Hardware').click();
  await text(page, 'Workshop').waitFor();
});

it('deletes a site without hardware, and has another one chosen', async () => {
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await place(page).click();
  await openSites(page, 'Fernhill Coffee');
  await text(page, 'Market stall').click();
  await stands(page, 'Fernhill Coffee', 'Market stall');
  await shown(page, 'Delete site').click();
  await dismiss(page, 'Are you sure you want to remove this site?');

  // The picker isn't clicked here, because after the deletion the list is already open.
  await openSites(page, 'Fernhill Coffee');
  // The list must have loaded before a count of 0 proves that the stall is gone.
  await text(page, 'Station kiosk').waitFor();
  expect(await page.getByText('Market stall', { exact: true }).filter({ visible: true }).count()).toBe(0);
  await text(page, 'Harbour Street Café').click();
  await stands(page, 'Fernhill Coffee', 'Harbour Street Café');
});

it('is at another site when nobody has chosen one after a deletion', async () => {
  const { networks } = app.cloud.world;
  // A copy of the first site under an id and name of its own, so that deleting it leaves the
  // original alone.
  const bar = { ...networks[0], id: 'L_641762946900421391', eid: 'pOpp0bd', name: 'Pop-up bar' };
  // A failed first try may have left the site.
  if (!networks.some(({ id }) => id === bar.id)) networks.push(bar);
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await place(page).click();
  await openSites(page, 'Fernhill Coffee');
  await text(page, 'Pop-up bar').click();
  await shown(page, 'Delete site').click();
  await dismiss(page, 'Are you sure you want to remove this site?');
  await text(page, 'Choose Company and Site').waitFor();
  // Leaves the list without a choice. The app must fall back to a site that still exists, first on
  // this page and then on the home page.
  await shown(page, 'Networks').click();
  await text(page, 'Fernhill Staff').waitFor();
  await shown(page, 'Home').click();
  await stands(page, 'Fernhill Coffee', 'Harbour Street Café');
});
