import type { Cloud } from '@cloud/main';
import type { Locator, Page } from 'playwright-core';
import { expect } from 'vitest';

export const PASSWORD = 'flat-white-4';

/** What a person sees by that name; screens beneath the shown one stay in the page. */
export const shown = (page: Page, name: string): Locator =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).first();

/** The first such text that a person sees. */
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

/** From a first visitor's welcome pages to the sign-in form. */
export const leaveWelcome = async (page: Page): Promise<void> => {
  await page.getByText('Get your business going').waitFor();
  await shown(page, 'Log in').click();
};

/** From a first visitor's welcome pages through the sign-in form. */
export const signIn = async (page: Page, email: string, password = PASSWORD): Promise<void> => {
  await leaveWelcome(page);
  await page.getByLabel('Email').first().fill(email);
  await page.getByPlaceholder('Password').fill(password);
  await page.keyboard.press('Enter');
};

/** The form as it was left. */
export const expectTyped = async (page: Page, email: string, password = PASSWORD): Promise<void> => {
  await shown(page, 'Log in').waitFor();
  expect(await page.getByLabel('Email').first().inputValue()).toBe(email);
  expect(await page.getByPlaceholder('Password').inputValue()).toBe(password);
};

/** Reads an alert and closes it. */
export const dismiss = async (page: Page, text: string, button = 'OK'): Promise<void> => {
  const alert = page.getByRole('alertdialog').filter({ hasText: text });
  await alert.getByRole('button', { name: button, exact: true }).click();
  await alert.waitFor({ state: 'detached' });
};

/** The first of the app's five tabs. */
export const home = (page: Page): Locator => page.getByTestId('HOME_SCREEN');

/** What the cloud sent last to that address or number. */
export const lastSent = (cloud: Cloud, to: string) => {
  const message = cloud.world.outbox.findLast((one) => one.to === to);
  if (!message) throw new Error(`Nothing was sent to ${to}`);
  return message;
};
