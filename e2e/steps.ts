import type { Locator, Page } from 'playwright-core';

/** What a person sees by that name; screens beneath the shown one stay in the page. */
export const shown = (page: Page, name: string): Locator =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).first();

/** From a first visitor's welcome pages to the sign-in form, and through that. */
export const signIn = async (page: Page, email: string, password = 'flat-white-4'): Promise<void> => {
  await page.getByText('Get your business going').waitFor();
  await shown(page, 'Log in').click();
  await page.getByLabel('Email').first().fill(email);
  await page.getByPlaceholder('Password').fill(password);
  await page.keyboard.press('Enter');
};
