/*
 * Walks the company sign-in from the welcome pages to the home screen, with one unknown subdomain
 * and one step back in the history on the way. One `subdomain` locator serves throughout, since a
 * locator looks its field up again at each use.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, leaveWelcome, PASSWORD, shown } from './steps';

const app = useApp('lumo-debug');

it("signs in with the company's own identity provider, also after a wrong name and Back in the middle", async () => {
  const page = await app.visit();
  await leaveWelcome(page);
  await shown(page, 'Log in with SSO').click();
  const subdomain = page.getByLabel('Your Tavrin dashboard SSO subdomain');
  await subdomain.fill('tea');
  await shown(page, 'Sign In').click();
  await page.getByText('No organization signs in under this name').waitFor();
  expect(await subdomain.inputValue()).toBe('tea');

  await subdomain.fill('coffee');
  await shown(page, 'Sign In').click();
  await page.getByRole('heading', { name: 'Company sign-in' }).waitFor();
  // The next 'Sign In' is pressed without filling the field again, so 'coffee' has to survive the
  // step back.
  await page.evaluate(() => window.history.back());
  await subdomain.waitFor();
  expect(await subdomain.inputValue()).toBe('coffee');

  await shown(page, 'Sign In').click();
  await page.getByLabel('Email').fill('ada@fernhill.example');
  await page.getByLabel('Password').fill(PASSWORD);
  await page.getByRole('button', { name: 'Sign in' }).click();
  await home(page).waitFor();
});
