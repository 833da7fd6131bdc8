/*
 * Checks how browser tabs that share one session affect each other: when users sign in and out,
 * when two tabs save the same list at once, and when a single sign-on link is opened that the tab
 * never asked for. Tabs made by `openTab` belong to the same browser context, so they share
 * cookies and storage. Many steps act in one tab and then wait in the other, which must follow
 * without being touched.
 */
import { CAFE, ROASTERY } from '@cloud/world/business';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, expectTyped, home, leaveWelcome, PASSWORD, shown, signIn } from './steps';

const app = useApp();

const ADA = 'ada@fernhill.example';
const ROASTER = 'roaster@fernhill.example';

/**
 * Uses the page's own context, because a tab in a new context would have separate cookies and so
 * no common session.
 */
const openTab = async (page: Page, path = '/'): Promise<Page> => {
  const tab = await page.context().newPage();
  await tab.goto(app.cloud.url + path);
  return tab;
};

/**
 * Moves the tab to the Account page and leaves it there, which matters for the steps that follow.
 */
const whoIsShown = async (page: Page): Promise<string | null> => {
  await shown(page, 'Account').click();
  return page.getByTestId('ACCOUNT.EMAIL').textContent();
};

it('who signs in last has all tabs, and the other user is in none', async () => {
  const first = await app.visit();
  await leaveWelcome(first);
  const second = await openTab(first);
  await second.getByText('Get your business going').waitFor();
  await second.getByText('Register Now').filter({ visible: true }).first().click();
  await second.getByLabel('First name', { exact: true }).fill('Nia');

  await first.getByLabel('Email').first().fill(ADA);
  await first.getByPlaceholder('Password').fill(PASSWORD);
  await first.keyboard.press('Enter');
  await home(first).waitFor();
  expect(await whoIsShown(first)).toBe(ADA);
  // A sign-in in one tab must not wipe a form that is half filled in the other.
  expect(await second.getByLabel('First name', { exact: true }).inputValue()).toBe('Nia');

  await second.goBack();
  await signIn(second, ROASTER);
  await home(second).waitFor();
  // Nothing is clicked in the first tab: it must leave ADA's account by itself once ROASTER signs
  // in elsewhere.
  await home(first).waitFor();
  expect(await whoIsShown(first)).toBe(ROASTER);
  await second.reload();
  await home(second).waitFor();
  expect(await whoIsShown(second)).toBe(ROASTER);

  // While the first browser tab shows a page outside the app, it misses what happens in the second one.
  await first.goto(`${app.cloud.url}/main/login/zadudozaz_login`);
  await shown(second, 'Log out').click();
  await expectTyped(second, ROASTER, '');
  await second.getByLabel('Email').first().fill(ADA);
  await second.getByPlaceholder('Password').fill(PASSWORD);
  await second.keyboard.press('Enter');
  await home(second).waitFor();
  await first.goBack();
  // Going back may briefly bring up the former user's page, so this polls until the address is
  // gone.
  await expect.poll(() => first.getByText(ROASTER).count()).toBe(0);
  // The app opens at the page that the URL names, which isn't Home. So this waits for the button of Home.
  await shown(first, 'Home').waitFor();
  expect(await whoIsShown(first)).toBe(ADA);
  expect(await whoIsShown(second)).toBe(ADA);

  await shown(first, 'Log out').click();
  // The sign-out was clicked in the first tab, and the second has to show the login form by
  // itself.
  await expectTyped(second, ADA, '');
});

it('two tabs that change a list at the same time lose nothing of it', async () => {
  const { faults, world } = app.cloud;
  const first = await app.visit();
  await signIn(first, ADA);
  await home(first).waitFor();
  const second = await openTab(first);
  // Fills in the address but doesn't submit it. Both tabs thus hold an entry made on top of the
  // same list before either one saves.
  const type = async (page: Page, url: string) => {
    await shown(page, 'Settings').click();
    await page.getByText('Web blocking', { exact: true }).filter({ visible: true }).first().click();
    await page.getByTestId('SECTION_LIST_HEADER_BUTTON.QZ').filter({ visible: true }).click();
    await page.getByPlaceholder(/www.example.com/).fill(url);
  };
  await type(first, 'games.example.com');
  await type(second, 'news.example.org');
  // With no `count`, the delay holds for both requests, so the second save starts before the first
  // is answered. A tab that simply sent its own copy of the list would then drop the other's
  // entry.
  faults.add({ kind: 'slow', method: 'PUT', path: '*/l7FirewallRules', delay: 1000 });
  await first.keyboard.press('Enter');
  await second.keyboard.press('Enter');
  await first.getByText('games.example.com', { exact: true }).filter({ visible: true }).waitFor();
  await second.getByText('news.example.org', { exact: true }).filter({ visible: true }).waitFor();
  // Lifts the delay, so that it doesn't slow down the next test.
  faults.clear();
  const held = JSON.stringify(
    world.settings.get(`/api/v1/networks/${CAFE}/appliance/firewall/l7FirewallRules`),
  );
  expect(held).toContain('games.example.com');
  expect(held).toContain('news.example.org');
});

it("a return from single sign-on that the tab didn't leave for opens nobody's session", async () => {
  const page = await app.visit();
  await page.clock.install();
  // The clock is installed first and the page loaded again, so that the app sets its timers on the
  // clock that the test can move.
  await page.reload();
  await signIn(page, ADA);
  await home(page).waitFor();
  const [organization] = app.cloud.world.organizations.filter(({ id }) => id === ROASTERY);
  const link = `/sso/success/${organization.shardId}/${organization.id}`;
  const linked = await openTab(page, link);
  // The signed-in user lands on Home as usual, and the link's organization must not appear.
  await home(linked).waitFor();
  await expect.poll(() => linked.url()).not.toContain('sso');
  expect(await linked.getByText(organization.name).count()).toBe(0);
  await linked.close();

  // A computer that wakes up may have no connection yet. The app must sign out all the same.
  await page.context().setOffline(true);
  await page.clock.fastForward('02:00:00');
  // Stands for the user who comes back to the computer after two idle hours.
  await page.mouse.move(5, 5);
  await expectTyped(page, ADA, '');
  await page.context().setOffline(false);
  const later = await openTab(page, link);
  // With the session over, the same link leads to an error and the login form instead of Home.
  await dismiss(later, 'An error occured verifying your credentials');
  await expectTyped(later, ADA, '');

  // The former session's shard may never accept the sign-out. The user must be able to sign in all the same.
  const accept = app.cloud.faults.add({ kind: 'refuse', path: '/login/logout', status: 403 });
  await later.getByPlaceholder('Password').fill('wrong');
  await later.keyboard.press('Enter');
  await later.getByText('Invalid email/password combination').waitFor();
  // `add` returned a function that takes back this one fault. Until here, a refused sign-out must
  // not hide the usual message about a wrong password.
  accept();
  // Starts listening before the key press, since the response could otherwise arrive unnoticed.
  const refused = later.waitForResponse('**/login/login');
  await later.getByPlaceholder('Password').press('Enter');
  await refused;
  // Requests made through the page send its cookies, so 401 shows that the former session is gone
  // although the password was wrong again.
  const answer = await later.request.get(`${app.cloud.url}/shard/1/api/v1/organizations`);
  expect(answer.status()).toBe(401);
  await later.getByPlaceholder('Password').fill(PASSWORD);
  await later.keyboard.press('Enter');
  await home(later).waitFor();
});
