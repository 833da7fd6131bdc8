/*
 * Adds hardware to a site in three ways within one visit: by the camera, by a typed serial and by
 * a scan from the switch. The browser's camera shows the label of NEW_GATEWAY, which is handed to
 * useApp. The cloud's devices are put in order before the sign-in, so that the app loads the right
 * starting point on a retry too.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, shown, signIn } from './steps';

const NEW_GATEWAY = 'R8PB-5T6V-M9GQ';

const app = useApp('lumo', NEW_GATEWAY);

const text = (page: Page, words: string) => page.getByText(words).filter({ visible: true }).first();

/** Answers the prompt for a serial or a name. */
const answer = async (page: Page, words: string) => {
  const prompt = page.getByTestId('INPUT_MODAL.INPUT').filter({ visible: true });
  await prompt.fill(words);
  await shown(page, 'Save').click();
};

it('scans a new gateway, types a serial, and claims what hangs on the switch', async () => {
  const { devices } = app.cloud.world;
  const cafe = devices.filter(({ name }) => name === 'Terrace')[0].networkId;
  const old = devices.find(({ name }) => name === 'Back office gateway');
  // A first try may have removed this gateway from the site. It has to be there again, or the app
  // wouldn't ask to replace it.
  if (old) old.networkId = cafe;
  // Unclaims the devices that a failed first try may have claimed.
  app.cloud.world.devices = devices.filter(
    ({ claimedAt, serial }) => serial !== NEW_GATEWAY && claimedAt < '2026-04',
  );

  const page = await app.visit({ width: 390, height: 844 });
  await signIn(page, 'ada@fernhill.example');
  await page.getByText('Hardware', { exact: true }).first().click();
  await text(page, 'Back office gateway').waitFor();
  await shown(page, 'Add').click();

  // The camera sees the label of the new gateway.
  await dismiss(page, 'You already have a QZ at this site', 'Remove Back office ga...');
  await text(page, 'Hardware successfully added!').waitFor();
  await shown(page, 'Name it').click();
  // Differs from the existing 'Terrace' only in its capital, and must still count as taken.
  await answer(page, 'terrace');
  await text(page, 'already assigned to another device').waitFor();
  await answer(page, 'Front desk gateway');

  await text(page, 'Add device by serial number').click();
  await shown(page, 'Enter serial #').click();
  // Three serials in turn: one too short, one well formed but owned by another company, and one
  // that is free. The last is typed in lower case and must appear in capitals in the list further
  // down.
  await answer(page, 'P6WN');
  await text(page, "isn't formatted as expected").waitFor();
  await answer(page, 'P6WR-3J7L-F9AH');
  await text(page, 'claimed to a different company').waitFor();
  await answer(page, 'p6wn-7g8h-j5dl');
  await text(page, 'Hardware successfully added!').waitFor();
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();

  await shown(page, 'Scan new hardwares on your QH').click();
  await dismiss(page, 'P6WN-3C5D-N2HR', 'Claim all');
  await text(page, 'Ready to plug in').waitFor();
  for (const name of ['Front desk gateway', 'P6WN-7G8H-J5DL', 'P6WN-3C5D-N2HR'])
    await text(page, name).waitFor();
  await shown(page, 'Next: Finish setup').click();
  await shown(page, 'Finish').click();
  await text(page, 'Legend').waitFor();
  await text(page, 'Front desk gateway').waitFor();
  // Counting doesn't wait, so the page must have shown the new gateway before the old one's
  // absence means anything.
  expect(await text(page, 'Back office gateway').count()).toBe(0);
});
