/*
 * Sets up a landing page with a logo and a message in the Wi-Fi settings, opens its preview as a
 * guest would see it, and checks that the message survives switching the page off and on.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, shown, signIn } from './steps';

const app = useApp();

it('gives guests a landing page with a logo and terms, and shows it as they see it', async () => {
  const page = await app.visit();
  const text = (words: string) => page.getByText(words, { exact: true }).filter({ visible: true }).first();
  // The name becomes part of a pattern, so a call can also ask for a value further on in the row,
  // as 'Custom Message.*after 10' does.
  const row = (name: string) =>
    page.getByRole('button', { name: new RegExp(`^${name}`) }).filter({ visible: true });
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Networks').click();
  await text('Fernhill Staff').click();
  await page.getByTestId('SETTINGS_BUTTON').filter({ visible: true }).click();
  await text('Landing page').click();
  await row('Click-through').click();

  const chooser = page.waitForEvent('filechooser');
  await row('Logo').click();
  await (await chooser).setFiles('libs/korrin/src/images/navBar/user-manual.png');
  await shown(page, 'Delete').waitFor();

  await row('Custom Message').click();
  const prompt = page.getByRole('dialog');
  // The ampersand and the tags must reach the guest as plain characters, not as markup.
  await prompt.getByRole('textbox').fill('Be kind & keep <b>quiet</b> after 10');
  await prompt.getByRole('button', { name: 'Apply' }).click();
  await row('Custom Message.*after 10').waitFor();

  // Listening starts before the click, since the popup opens during the steps below.
  const opened = page.waitForEvent('popup');
  await row('PREVIEW').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Save' }).click();
  const guest = await opened;
  await guest.getByText('Be kind & keep <b>quiet</b> after 10').waitFor();
  const logo = guest.getByRole('img', { name: 'Logo' });
  // An image that has not loaded has a natural width of 0, so 200 proves that the logo arrived.
  await expect.poll(() => logo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(200);
  await guest.close();

  // The message is kept when the landing page is turned off and on again.
  await row('None').click();
  await row('Click-through').click();
  await row('Custom Message.*after 10').waitFor();
});
