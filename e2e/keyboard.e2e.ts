/*
 * Uses the app by keyboard alone and checks after each dialog, drawer or sheet where the focus has
 * gone. Opening one must bring the focus inside, and closing it must give the focus back to the
 * button that opened it. Most presses go to whatever has the focus at that moment, so a lost focus
 * makes the later steps fail too.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, leaveWelcome, PASSWORD, shown, signIn } from './steps';

const app = useApp();

/**
 * Matches an element only if it is also the focused one, and waits until that is so. If the
 * locator fits several elements, it is enough that one of them has the focus.
 */
const hasFocus = (one: Locator): Promise<void> => one.and(one.page().locator(':focus')).waitFor();

const pressAll = async (page: Page, ...keys: string[]) => {
  for (const key of keys) await page.keyboard.press(key);
};

it('signs in and renames a device without a mouse', async () => {
  const page = await app.visit();
  await leaveWelcome(page);
  const forgotten = shown(page, 'Forgot password?');
  await forgotten.press('Enter');
  await hasFocus(page.getByRole('dialog').getByRole('textbox'));
  await page.keyboard.press('Escape');
  await hasFocus(forgotten);
  // The Tab key must still reach this button.
  await pressAll(page, 'Tab', 'Shift+Tab');
  await hasFocus(forgotten);

  await page.getByLabel('Email').first().focus();
  await page.keyboard.type('ada@fernhill.example');
  await page.keyboard.press('Tab');
  await page.keyboard.type(PASSWORD);
  await page.keyboard.press('Enter');
  await home(page).waitFor();

  await shown(page, 'Hardware').press('Enter');
  // Accepts the new name as well, so the device is also found if it has been renamed before.
  await page.getByRole('button', { name: /Seating area|Window seats/ }).press('Enter');
  const edit = shown(page, 'Edit device name');
  await edit.press('Enter');
  await hasFocus(page.getByRole('textbox', { name: 'Edit device name' }));
  // Selects the old name, so that typing replaces it instead of adding to it.
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type('Window seats');
  await page.keyboard.press('Enter');
  // The focus can return to the edit button only once the dialog is gone.
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.getByText('Window seats').filter({ visible: true }).first().waitFor();
  await hasFocus(edit);
});

it('stays in the drawer and in a sheet, also after a dialog over it', async () => {
  const page = await app.visit();
  await signIn(page, 'ada@fernhill.example');
  await shown(page, 'Settings').press('Enter');
  await page.getByRole('switch', { name: 'Quellon Theme' }).press('Space');

  await shown(page, 'Menu').press('Enter');
  await page.getByText('Station kiosk').waitFor();
  // One step forward and one back must end on the same button. The next Tab must then land on
  // "Organization", still inside the drawer.
  await pressAll(page, 'Tab', 'Shift+Tab');
  await hasFocus(page.getByRole('button', { name: 'Station kiosk' }));
  await page.keyboard.press('Tab');
  await hasFocus(page.getByRole('button', { name: 'Organization' }));
  await page.keyboard.press('Escape');
  await hasFocus(shown(page, 'Menu'));

  await shown(page, 'Configure').press('Enter');
  await page.getByRole('button', { name: 'SSIDs' }).press('Enter');
  await page.getByRole('button', { name: 'Fernhill Staff' }).press('Enter');
  await shown(page, 'Edit').press('Enter');
  const sheet = page.getByRole('dialog').filter({ hasText: 'SSID network name' });
  // Puts the cursor behind the name, so that the typed "s" turns "Fernhill Staff" into "Fernhill
  // Staffs".
  await sheet.getByRole('textbox').press('End');
  await page.keyboard.type('s');
  // Makes the cloud refuse one PUT request, so that this save fails and brings up the alert over
  // the sheet.
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', count: 1 });
  await sheet.getByRole('button', { name: 'Save' }).press('Enter');
  const alert = page.getByRole('alertdialog');
  await hasFocus(alert.getByRole('button', { name: 'OK' }));
  await page.keyboard.press('Enter');
  await alert.waitFor({ state: 'detached' });
  await hasFocus(sheet.getByRole('button'));
  // The refused save must not cost the user the text: the sheet still holds the changed name.
  expect(await sheet.getByRole('textbox').inputValue()).toBe('Fernhill Staffs');
});
