/*
 * Follows a session through sign-in, reload and sign-out in two tabs, then checks how the app
 * copes with a wrong password, a refused request and a main script that fails to load.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, leaveWelcome, shown, signIn } from './steps';

const app = useApp();

it('takes a first visitor from the welcome pages to the five tabs, and keeps the session until the sign-out', async () => {
  const page = await app.visit();
  // A page of the same browser context shares its storage, so this tab is expected to follow the
  // sign-in and the sign-out made in the other.
  const otherTab = await page.context().newPage();
  await otherTab.goto(app.cloud.url);
  await leaveWelcome(otherTab);
  await signIn(page, 'ada@fernhill.example');
  for (const tab of ['Home', 'Networks', 'Health', 'Hardware', 'Settings']) {
    await shown(page, tab).waitFor();
  }
  await page.reload();
  await home(page).waitFor();
  await home(otherTab).waitFor();

  await shown(page, 'Account').click();
  await page.getByText('ada@fernhill.example').waitFor();
  await shown(page, 'Log out').click();
  await shown(page, 'Log in').waitFor();
  expect(await page.getByLabel('Email').first().inputValue()).toBe('ada@fernhill.example');
  await shown(otherTab, 'Log in').waitFor();
});

it('says what went wrong and keeps what was typed', async () => {
  const page = await app.visit();
  await signIn(page, 'ada@fernhill.example', 'wrong');
  await page.getByText('Invalid email/password combination').waitFor();

  // The simulated cloud now refuses the token request. Clicking again without typing shows that
  // the form kept its values, and the fault is cleared at the end because the cloud is shared.
  app.cloud.faults.add({ kind: 'refuse', path: '/mobile/token' });
  await shown(page, 'Log in').click();
  await page.getByText('Network error').waitFor();
  expect(await page.getByLabel('Email').first().inputValue()).toBe('ada@fernhill.example');
  app.cloud.faults.clear();
});

it('offers another try when the line was too bad for the app itself', async () => {
  const page = await app.visit();
  await page.getByText('Get your business going').waitFor();
  const main = '**/index-*.js';
  await page.route(main, (route) => route.abort());
  await page.reload();
  await shown(page, 'Reload').waitFor();
  // The block has to go before the click, or the reload would fail again.
  await page.unroute(main);
  await shown(page, 'Reload').click();
  await page.getByText('Get your business going').waitFor();
});
