/*
 * Works through the settings pages as one administrator, and compares the outcome with the data
 * that the cloud holds in its world. The tests share one cloud, so new names and addresses carry
 * the current time or leftovers are removed first, which lets a retry start afresh. The last test
 * runs two browser profiles side by side: one administrator invites and later removes a colleague,
 * who meanwhile accepts by the mailed link and signs in.
 */
import { CAFE } from '@cloud/world/business';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, home, lastSent, shown, signIn, text } from './steps';

const app = useApp();

/**
 * When several visible fields carry the label, the last one in the document is taken.
 */
const field = (page: Page, label: string) =>
  page.getByLabel(label, { exact: true }).filter({ visible: true }).last();

/**
 * Has to start where a Settings button is in sight. The second click waits for the row, so callers
 * need no wait of their own.
 */
const openSettings = async (page: Page, row: string) => {
  await shown(page, 'Settings').click();
  await text(page, row).click();
};

/**
 * Waiting for this shows that the app has really moved to the named company or site.
 */
const place = (page: Page, name: string) =>
  page.getByTestId('LOCATION_PICKER').filter({ visible: true }).filter({ hasText: name });

it('creates a company and a site in it, and deletes the company with all that is in it', async () => {
  const { world } = app.cloud;
  // A retry of this test must not find the company of the first try.
  const company = `Corner Bakery ${Date.now()}`;
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await openSettings(page, 'Create company');
  await field(page, 'Company').fill(company);
  await page.getByTestId('CREATE_ORG.BUTTON').click();
  await place(page, company).waitFor();

  await openSettings(page, 'Create a new site');
  await page.getByPlaceholder('My new site').fill('Market hall');
  await shown(page, 'Create new site').click();
  await dismiss(page, 'Market hall has been created.');
  await text(page, 'Change site').click();
  await text(page, 'Market hall').click();
  await place(page, 'Market hall').waitFor();

  // Taken before the deletion, because afterwards the name finds nothing.
  const id = world.organizations.find(({ name }) => name === company)?.id;
  await openSettings(page, 'Delete this company');
  await shown(page, `Delete ${company}`).click();
  await dismiss(page, 'cannot be undone');
  // The click returns before the cloud has done its work, hence the polling. The sites must be
  // gone together with the company, so one look is enough for them.
  await expect.poll(() => world.organizations.some((one) => one.id === id)).toBe(false);
  expect(world.networks.some(({ organizationId }) => organizationId === id)).toBe(false);
});

it('invites an administrator, gives him access by VPN and sends him away', async () => {
  const { world } = app.cloud;
  const email = `theo.${Date.now()}@fernhill.example`;
  // The default makes a missing list count as empty, so polling goes on where the café has no list
  // of VPN users yet.
  const isIn = (list: readonly { email: string }[] = []) => list.some((one) => one.email === email);
  // Goes by name, because the address differs with each try. A leftover Theo would spoil the count
  // at the end.
  world.admins = world.admins.filter(({ name }) => name !== 'Theo Marsh');
  const vpn = { enabled: true, sharedSecret: 'beans-and-water' };
  // Written straight into the cloud's data before the sign-in, so the app finds the VPN already
  // enabled.
  world.settings.set(`/api/v1/networks/${CAFE}/appliance/clientVpn/ipsec`, vpn);
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await openSettings(page, 'Admins');
  await shown(page, 'Add').click();
  await field(page, 'Name').fill('Theo Marsh');
  await field(page, 'Email').fill(email);
  await shown(page, 'Send invitation').click();
  await shown(page, 'Done').click();

  await text(page, 'Theo Marsh (invited)').click();
  await text(page, email).waitFor();
  await page.getByRole('switch', { name: 'VPN access' }).click();
  await expect.poll(() => isIn(world.authUsers.get(CAFE))).toBe(true);
  await shown(page, 'Delete').click();
  // The confirming button has the same name as the one that asked for it, and comes later in the
  // document.
  await page.getByRole('button', { name: 'Delete' }).last().click();
  await expect.poll(() => isIn(world.admins)).toBe(false);
  // Counting doesn't wait, so another administrator's row must be there first; an empty page would
  // also give 0.
  await text(page, /Ada Quill/).waitFor();
  expect(await page.getByText('Theo Marsh').filter({ visible: true }).count()).toBe(0);
});

it('lets an invited colleague in until she is removed', async () => {
  const { world } = app.cloud;
  const email = `lena.${Date.now()}@fernhill.example`;
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await openSettings(page, 'Admins');
  await shown(page, 'Add').click();
  await field(page, 'Name').fill('Lena Korn');
  await field(page, 'Email').fill(email);
  await shown(page, 'Send invitation').click();
  await shown(page, 'Done').click();

  // Keeps only the path and the query, because visit puts the cloud's address in front. A mail
  // without a link fails here, as an empty string is no valid URL.
  const { pathname, search } = new URL(lastSent(app.cloud, email).link ?? '');
  const hers = await app.visit({ path: pathname + search });
  await shown(hers, 'Reset Password').waitFor();
  await field(hers, 'Password').fill('croissant!7');
  await field(hers, 'Password confirmation').fill('croissant!7');
  await shown(hers, 'Reset Password').click();
  await expect.poll(() => world.admins.find((one) => one.email === email)?.accountStatus).toBe('ok');
  await hers.goto(app.cloud.url);
  await signIn(hers, email, 'croissant!7');
  await home(hers).waitFor();

  // Matches just the beginning, so an addition such as '(invited)' after the name does no harm.
  await text(page, /^Lena Korn/).click();
  await shown(page, 'Delete').click();
  await page.getByRole('button', { name: 'Delete' }).last().click();
  await expect.poll(() => world.admins.some((one) => one.email === email)).toBe(false);
  // Her open page is loaded again to make it find out that her access has ended.
  await hers.reload();
  await dismiss(hers, 'you no longer have access to it');
  await shown(hers, 'Log in').waitFor();
});
