/*
 * Drives the Hardware tab at phone width, from a device's alert to the matching tool, through its
 * restart schedule, to its removal. Each test starts with visitHardware, which opens a page, signs
 * in and stops on the list of devices. From there the steps go through the page as a user would.
 * Two tests also look past the page into app.cloud, at its live feeds and its list of devices, to
 * check that what the page shows has taken effect there.
 */
import type { Page } from 'playwright-core';
import { expect, it, vi } from 'vitest';
import { useApp } from './app';
import { shown, signIn } from './steps';

const app = useApp();

/**
 * Playwright refuses to click when a locator matches several elements, so this narrows the matches
 * to the first visible one.
 */
const text = (page: Page, words: string | RegExp) => page.getByText(words).filter({ visible: true }).first();

const visitHardware = async () => {
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await shown(page, 'Hardware').click();
  return page;
};

it('leads from a device that has a problem to the tool against it', async () => {
  const page = await visitHardware();
  await page.getByRole('button', { name: /Terrace.*Alerting/ }).click();
  await text(page, 'High interference on 2.4 GHz').waitFor();
  await shown(page, 'Troubleshoot').click();
  await shown(page, 'Helpful tools').click();
  // This button is on the page that the dialog has opened. The click fails if the dialog still covers the page.
  await shown(page, 'Close').click();
  await shown(page, 'Test connection').click();
  await text(page, 'Test connection to Tavrin Lumo').click();
  await text(page, 'Testing connection to Tavrin Lumo').waitFor();
});

it('follows a gateway only while its page is shown', async () => {
  const page = await visitHardware();
  // Feeds open and close some time after the click, so the count is polled for up to 15 seconds
  // instead of being read once.
  const expectFeeds = (count: number) =>
    vi.waitFor(() => expect(app.cloud.live.feedCount(/WanUsage/)).toBe(count), { timeout: 15_000 });
  await text(page, 'Back office gateway').click();
  await text(page, 'Download').waitFor();
  await expectFeeds(1);
  await shown(page, 'Home').click();
  await expectFeeds(0);
  await shown(page, 'Hardware').click();
  // No device is chosen this time. The gateway's page must still be open in the tab when its user
  // returns.
  await text(page, 'Download').waitFor();
});

it('sets the hour at which the hardware may restart', async () => {
  const page = await visitHardware();
  await text(page, 'Seating area').click();
  await shown(page, 'Schedule Updates').click();
  const choose = async (button: string, option: string) => {
    await shown(page, button).click();
    await page.getByRole('radio', { name: option, exact: true }).click();
    await shown(page, 'Apply').click();
  };
  await choose('Select day: Sunday', 'Tuesday');
  await choose('Select time: 3 AM', '11 PM');
  await shown(page, 'Save').click();
  // Opens the schedule again after saving, so the two labels below come from the stored choice.
  await shown(page, 'Schedule Updates').click();
  await shown(page, 'Select day: Tuesday').waitFor();
  await shown(page, 'Select time: 11 PM').waitFor();
});

it('removes a device', async () => {
  const page = await visitHardware();
  await text(page, 'Terrace').click();
  await shown(page, 'Delete').click();
  const question = page.getByRole('alertdialog').filter({ hasText: 'no longer be broadcast from Terrace' });
  await question.getByRole('button', { name: 'Delete' }).click();
  // count() doesn't wait for anything. Seeing another device first makes sure that the list is
  // back before Terrace is counted.
  await text(page, 'Counter switch').waitFor();
  expect(await page.getByText('Terrace').filter({ visible: true }).count()).toBe(0);
  expect(app.cloud.world.devices.some(({ name }) => name === 'Terrace')).toBe(false);
});
