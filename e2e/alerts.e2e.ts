/*
 * Reads the list of alerts and changes who is mailed about what, once in each of two builds. The
 * changes are made on the page and then looked up in the cloud's alert settings with alertOf. Each
 * group has a cloud of its own, and each test clears the saved alert settings before it opens the
 * settings page, so a retry doesn't meet what an earlier try saved.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { type App, useApp } from './app';
import { dismiss, shown, signIn } from './steps';

/**
 * A string has to match the whole text, a pattern only a part of it. Playwright refuses to click
 * or wait when several elements match, so callers add first or last where a text can occur more
 * than once.
 */
const text = (page: Page, words: string | RegExp) =>
  page.getByText(words, typeof words === 'string' ? { exact: true } : {}).filter({ visible: true });

/** The cloud's settings for one of the café's alerts. */
const alertOf = ({ cloud: { world } }: App, wanted: string) => {
  const cafe = world.networks.find(({ name }) => name === 'Harbour Street Café');
  // Gives undefined while the café has no saved settings, so a poll fails that round and tries
  // again instead of breaking off.
  const alerts = world.alertSettings.get(cafe?.id ?? '')?.alerts;
  return alerts?.find(({ type }) => type === wanted);
};

describe('the small-business app', () => {
  const app = useApp();

  it('tells what happened while the shop was closed, and mails the next time', async () => {
    const page = await app.visit({ width: 390, height: 844, path: '/app/Alerts' });
    await signIn(page, 'ada@fernhill.example');
    await text(page, /Device is offline\s+Terrace/).waitFor();
    await text(page, /Client is disconnected\s+Till at the counter/).waitFor();
    await text(page, /Device is online\s+Terrace/).click();
    await text(page, 'Terrace').first().waitFor();
    await page.goBack();

    // Deletes what a failed first try may have saved.
    app.cloud.world.alertSettings.clear();
    await page
      .getByRole('button', { name: 'Settings', exact: true })
      .filter({ visible: true })
      .last()
      .click();
    const usage = page.getByRole('group', { name: 'Total usage exceeds a limit' });
    await usage.getByRole('switch').click();
    // This slider counts steps, not gigabytes: step 3 stands for 30 GB.
    await usage.getByRole('slider').fill('3');
    await text(page, '30 GB in 20 minutes').waitFor();
    // The period is in seconds, 20 × 60 = 1200, and the threshold in kilobytes, 30 × 1024 × 1024 =
    // 31,457,280.
    await expect
      .poll(() => alertOf(app, 'usageAlert'))
      .toMatchObject({
        enabled: true,
        alertDestinations: { emails: ['ada@fernhill.example'] },
        filters: { period: 1200, threshold: 31_457_280 },
      });
  });
});

describe('the enterprise app', () => {
  const app = useApp('enterprise');

  it('finds an alert of one site, and sets who is told of what there', async () => {
    app.cloud.world.alertSettings.clear();
    const page = await app.visit({ width: 390, height: 844 });
    await signIn(page, 'ada@fernhill.example');
    await shown(page, 'Alerts').click();
    await text(page, /Device is offline\s+Kiosk gateway/).waitFor();
    await shown(page, 'Filter').click();
    await page.getByRole('dialog').getByText('Harbour Street Café').click();
    await shown(page, 'Show Results').click();
    // The kiosk belongs to another site, so its alert has to disappear once the filter is on.
    await text(page, /Kiosk gateway/).waitFor({ state: 'hidden' });
    await page.getByPlaceholder('Search').filter({ visible: true }).last().fill('offline');
    // Searching for 'offline' must drop the alerts of devices that came online, and keep the one
    // checked next.
    await text(page, /Device is online/).waitFor({ state: 'hidden' });
    await text(page, /Device is offline\s+Terrace/).waitFor();

    await shown(page, 'Settings').click();
    await text(page, 'Harbour Street Café').last().click();
    // This one switch turns on several types of alert, so each of the four below is checked for
    // itself.
    await page.getByRole('switch', { name: 'Email notifications' }).first().click();
    const emails = ['ada@fernhill.example'];
    for (const type of ['gatewayDown', 'repeaterDown', 'applianceDown', 'switchDown']) {
      await expect
        .poll(() => alertOf(app, type))
        .toMatchObject({ enabled: true, alertDestinations: { emails } });
    }

    // The button is labelled with the present limit, so its text changes after saving. Here the
    // slider does count gigabytes.
    await shown(page, '1 GB in 20 minutes').click();
    await page.getByRole('dialog').getByRole('slider').fill('50');
    await shown(page, 'Save').click();
    await shown(page, '50 GB in 20 minutes').waitFor();

    await shown(page, '1 client').click();
    await text(page, 'Till at the counter').waitFor();
    // Meanwhile another administrator starts to track a second client, which must not be lost.
    const tablet = { mac: '3e:06:30:1a:00:12', name: 'Tablet' };
    // Refers to the cloud's own object, not a copy. Changing it alters the data behind the page's
    // back, and the check at the end sees the result only because the cloud updates the same
    // object.
    const followed = alertOf(app, 'clientConnectivity');
    Object.assign(followed?.filters ?? {}, {
      clients: [{ mac: '3e:06:30:1a:00:11', name: 'Till at the counter' }, tablet],
    });
    await shown(page, 'Edit').click();
    await page.getByRole('checkbox', { name: 'Till at the counter' }).click();
    // The page loaded its list before the tablet was added. Sending back that old list without the
    // till would wipe out the tablet.
    await shown(page, "Don't track").click();
    await dismiss(page, 'Do you want to stop tracking these clients?');
    await text(page, 'Till at the counter').waitFor({ state: 'hidden' });
    await text(page, 'Tablet').waitFor();
    // Tracking stays enabled, because one client is left.
    expect(followed).toMatchObject({ enabled: true, filters: { clients: [tablet] } });
  });
});
