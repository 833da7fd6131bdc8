import type { Cloud } from '@cloud/main';
import type { Locator, Page } from 'playwright-core';
import { expect } from 'vitest';

export const PASSWORD = 'flat-white-4';

/** The visible button of that name. Screens beneath the shown one stay in the page. */
export const shown = (page: Page, name: string): Locator =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).first();

/** The first visible element with that text. */
export const text = (page: Page, words: string | RegExp): Locator =>
  page.getByText(words, { exact: true }).filter({ visible: true }).first();

export const openTab = (page: Page, name: string): Promise<void> =>
  page.getByRole('tab', { name }).filter({ visible: true }).click();

/** Opens a row's list of choices and takes one. */
export const pick = async (page: Page, row: string, choice: string): Promise<void> => {
  await page.getByTestId(row).click();
  await page.getByRole('radio', { name: choice, exact: true }).click();
  await shown(page, 'Apply').click();
};

/** Goes from the welcome pages of a first visit to the sign-in form. */
export const leaveWelcome = async (page: Page): Promise<void> => {
  await page.getByText('Get your business going').waitFor();
  await shown(page, 'Log in').click();
};

/** Signs in, starting at the welcome pages of a first visit. */
export const signIn = async (page: Page, email: string, password = PASSWORD): Promise<void> => {
  await leaveWelcome(page);
  await page.getByLabel('Email').first().fill(email);
  await page.getByPlaceholder('Password').fill(password);
  await page.keyboard.press('Enter');
};

/** Checks what the sign-in form contains. */
export const expectTyped = async (page: Page, email: string, password = PASSWORD): Promise<void> => {
  await shown(page, 'Log in').waitFor();
  expect(await page.getByLabel('Email').first().inputValue()).toBe(email);
  expect(await page.getByPlaceholder('Password').inputValue()).toBe(password);
};

/** Waits for an alert with this text and closes it. */
export const dismiss = async (page: Page, text: string, button = 'OK'): Promise<void> => {
  const alert = page.getByRole('alertdialog').filter({ hasText: text });
  await alert.getByRole('button', { name: button, exact: true }).click();
  await alert.waitFor({ state: 'detached' });
};

export const home = (page: Page): Locator => page.getByTestId('HOME_SCREEN');

/** The last message that the cloud sent to an email address or a phone number. */
export const lastSent = (cloud: Cloud, to: string) => {
  const message = cloud.world.outbox.findLast((one) => one.to === to);
  if (!message) throw new Error(`Nothing was sent to ${to}`);
  return message;
};
