/*
 * Creates a Wi-Fi network, changes its name and reads its password after a reload. The password is
 * typed only once, at the creation, so it shows whether saving the new name left the rest of the
 * network alone.
 */
import { it } from 'vitest';
import { useApp } from './app';
import { home, shown, signIn } from './steps';

const app = useApp();

it('creates a Wi-Fi network, renames it, and finds its password still valid', async () => {
  const page = await app.visit();
  const at = (testID: string) => page.getByTestId(testID).filter({ visible: true });
  const text = (words: string) => page.getByText(words, { exact: true }).filter({ visible: true }).first();

  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Networks').click();
  await at('ADD_BUTTON').click();
  await shown(page, 'Wireless network').click();
  await page.getByLabel('Network Name').fill('Fernhill Terrace');
  await page.getByLabel('Set a Password').fill('oat-milk-only');
  await shown(page, 'Save').click();

  await text('Fernhill Terrace').click();
  await at('SETTINGS_BUTTON').click();
  await shown(page, 'Edit network name').click();
  // The prompt lies over the settings, so its text field and its 'Save' are looked up within the
  // dialog.
  const prompt = page.getByRole('dialog');
  await prompt.getByRole('textbox').fill('Fernhill Garden');
  await prompt.getByRole('button', { name: 'Save' }).click();
  await text('Fernhill Garden').waitFor();

  // After a reload, the app shows what the cloud has stored.
  await page.reload();
  await shown(page, 'Networks').click();
  await text('Fernhill Garden').click();
  await at('SHOW_HIDE_PASSWORD').click();
  // The password is hidden until the button above is pressed; only then can its text be found.
  await text('oat-milk-only').waitFor();
});
