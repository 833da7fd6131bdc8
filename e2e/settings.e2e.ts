/*
 * Changes account data through the Account and Settings pages and checks it in the cloud's state,
 * in a cookie or by signing in again. The first test renames the company and the site and sets
 * time zone and theme, with one refusal on the way. The second changes the password and then the
 * email address, which ends the session, so its proof is a new sign-in with both new values.
 */
import { FERNHILL } from '@cloud/world/business';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, home, lastSent, PASSWORD, shown, signIn, text } from './steps';

const app = useApp();

const ADA = 'ada@fernhill.example';

const openAccount = async (page: Page) => {
  await shown(page, 'Account').click();
  // A trial click waits until the button could be clicked but doesn't click it. This makes sure
  // that the page is ready without signing the user out.
  await shown(page, 'Log out').click({ trial: true });
};

const pick = async (page: Page, row: string, choice: string) => {
  await text(page, row).click();
  await page.getByRole('radio', { name: choice }).click();
  await shown(page, 'Apply').click();
};

it('changes the names of company and site, their time zone, and the colours of the app', async () => {
  const { organizations, networks } = app.cloud.world;
  // `company` and `site` are looked up once and read again after the changes, so the check relies
  // on the cloud changing these same objects.
  const company = organizations.find(({ id }) => id === FERNHILL);
  const site = networks.find(({ organizationId }) => organizationId === FERNHILL);
  const page = await app.visit({ width: 390 });
  await signIn(page, ADA);
  await openAccount(page);

  // Refuses just the first attempt. The dialog must then show an alert and keep what was typed,
  // because the second click sends it without filling it in again.
  app.cloud.faults.add({ kind: 'refuse', path: '/api/v1/organizations/*', method: 'PUT', count: 1 });
  await shown(page, 'Change company name').click();
  await page.getByRole('dialog').getByRole('textbox').fill('Fernhill & Daughters');
  await page.getByTestId('INPUT_MODAL.BUTTON').click();
  await page.getByTestId('INPUT_MODAL.ALERT').waitFor();
  await page.getByTestId('INPUT_MODAL.BUTTON').click();
  await text(page, 'Fernhill & Daughters').waitFor();
  await shown(page, 'Change site name').click();
  await page.getByRole('dialog').getByRole('textbox').fill('Old Harbour');
  // The company name was sent with the button, this one goes with the Enter key, so both ways are
  // covered.
  await page.keyboard.press('Enter');
  await text(page, 'Old Harbour').waitFor();
  await pick(page, 'Time zone', 'Europe/Paris (UTC+01:00)');
  await text(page, 'Europe/Paris (UTC+01:00)').waitFor();
  // The offset belongs to the label only: "Europe/Paris (UTC+01:00)" is stored as "Europe/Paris".
  expect([company?.name, site?.name, site?.timeZone]).toEqual([
    'Fernhill & Daughters',
    'Old Harbour',
    'Europe/Paris',
  ]);

  await shown(page, 'Settings').click();
  await text(page, 'Color theme').click();
  await page.getByRole('radio', { name: 'Dark mode' }).click();
  await shown(page, 'Save').click();
  const theme = async () => (await page.context().cookies()).find(({ name }) => name === 'theme')?.value;
  // The cookie is set some time after the click, hence the polling.
  await expect.poll(theme).toBe('dark');
  // The page reloads for the new theme, and must still show the settings.
  await text(page, 'Color theme').waitFor();
});

it('changes the password, then the address, and the alerts follow neither a refused one nor a new one', async () => {
  const { users, admins } = app.cloud.world;
  const ada = users[0];
  for (const admin of admins) if (admin.email === ada.email) admin.email = ADA;
  Object.assign(ada, { email: ADA, password: PASSWORD });
  const page = await app.visit({ width: 390 });
  await signIn(page, ADA);
  await openAccount(page);

  await text(page, 'Change password').click();
  // The labels must match exactly, because "Password" is also a part of "Password confirmation".
  for (const [label, typed] of [
    ['Current password', PASSWORD],
    ['Password', 'oat-milk-99'],
    ['Password confirmation', 'oat-milk-99'],
  ])
    await page.getByLabel(label, { exact: true }).filter({ visible: true }).fill(typed);
  await shown(page, 'Reset Password').click();
  await shown(page, 'Confirm').click();

  // Returns once the warning is dismissed, without waiting for the cloud's answer. The caller
  // waits for the outcome, which is either a refusal or the login page.
  const changeTo = async (email: string) => {
    await shown(page, 'Change email address').click();
    await page.getByRole('dialog').getByRole('textbox').fill(email);
    await page.getByTestId('INPUT_MODAL.BUTTON').click();
    await dismiss(page, 'You will be unsubscribed from any alerts');
  };
  // This address belongs to someone else. The refusal must leave the user signed in, or the second
  // attempt could not start from the same page.
  await changeTo('viewer@fernhill.example');
  await dismiss(page, 'Email has already been taken');
  await changeTo('ada.quill@fernhill.example');
  await shown(page, 'Log in').waitFor();

  // The link comes from the last message sent to the new address, so the message must have gone
  // out before this line.
  await page.goto(lastSent(app.cloud, 'ada.quill@fernhill.example').link ?? '');
  await page.getByRole('alertdialog').getByRole('button').first().click();
  await page.getByLabel('Email').first().fill('ada.quill@fernhill.example');
  await page.getByPlaceholder('Password').fill('oat-milk-99');
  await page.keyboard.press('Enter');
  await home(page).waitFor();
});
