/*
 * Opens the app by its links, namely screens, password resets, confirmed addresses and a sign-in
 * claim, and checks where each one leads with and without a session. The tests prepare their links
 * by putting a token with its user and purpose into app.cloud.world.links, then visit the address
 * that carries the token. Sessions are ended on the side of the cloud, so that the page learns of
 * it from its next request.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { useApp } from './app';
import { home, PASSWORD, shown, signIn } from './steps';

const says = (page: Page, text: string) => page.getByText(text).filter({ visible: true }).first().waitFor();

describe('a link that opens the app', () => {
  const app = useApp();
  // A function, because the user must be read while a test runs. The body of describe runs
  // earlier, when the tests are only being collected.
  const ada = () => app.cloud.world.users[0];

  it('leads to its screen, at once or after the sign-in, with the way back to the settings', async () => {
    const page = await app.visit({ path: '/app/Alerts' });
    await signIn(page, ada().email);
    // The link was opened before the sign-in, so its goal must have been kept until the form was
    // sent.
    await page.getByTestId('ALERTS_SCREEN').waitFor();
    await page.goBack();
    await page.getByTestId('SETTINGS_SCREEN').filter({ visible: true }).waitFor();
    await page.goto(`${app.cloud.url}/app/LocationAnalytics`);
    await page.getByTestId('LocationAnalyticsScreen TimePicker').waitFor();
    // The link's path must be gone from the address once it has been followed.
    expect(page.url()).not.toContain('/app/');
    // After a link has opened a page, the side rail still marks Home. A press on Home must open it all the same.
    await shown(page, 'Home').click();
    await home(page).filter({ visible: true }).waitFor();
  });

  it('outlasts a session that has run out', async () => {
    const page = await app.visit();
    await signIn(page, ada().email);
    await home(page).waitFor();
    // Leaves the app, because a request of Home could notice the end of the session before the link does.
    await page.goto('about:blank');
    app.cloud.endSessions();
    await page.goto(`${app.cloud.url}/app/Alerts`);
    await page.getByText('Session expired').waitFor();
    // Only the password is filled in here, because the expired session still tells whose it is.
    await page.getByPlaceholder('Password').fill(PASSWORD);
    await page.keyboard.press('Enter');
    await page.getByTestId('ALERTS_SCREEN').waitFor();

    app.cloud.endSessions();
    app.cloud.world.links.set('forgotten', { user: ada(), purpose: 'reset' });
    await page.goto(`${app.cloud.url}/password_reset?token=forgotten`);
    // count() below doesn't wait, so the form has to be there first. Without a session the token
    // stands in for the current password, and that field must be missing.
    await page.getByLabel('Password confirmation').waitFor();
    expect(await page.getByLabel('Current password').count()).toBe(0);
  });

  it('tells that a new password has been taken', async () => {
    app.cloud.world.links.set('lost', { user: ada(), purpose: 'reset' });
    const page = await app.visit({ path: '/password_reset?token=lost' });
    const confirmation = page.getByLabel('Password confirmation');
    await confirmation.waitFor();
    // "Password" is also part of "Password confirmation", so the label must match exactly.
    await page.getByLabel('Password', { exact: true }).filter({ visible: true }).fill(PASSWORD);
    // Enters a different password first to bring up the message, then the same one, with which the
    // form can be sent.
    await confirmation.fill('flat-white-5');
    await says(page, 'Passwords do not match');
    await confirmation.fill(PASSWORD);
    await shown(page, 'Reset Password').click();
    await says(page, 'Your password was successfully changed');
    await shown(page, 'Confirm').click();
    await confirmation.waitFor({ state: 'detached' });
  });

  it('confirms an address once, and says so when the link was used before', async () => {
    app.cloud.world.links.set('once', { user: ada(), purpose: 'verify' });
    const page = await app.visit({ path: '/verify_email?token=once' });
    await says(page, 'Your email has been confirmed.');
    await shown(page, 'OK').click();
    await shown(page, 'Log in').click();
    await page.getByLabel('Email').first().waitFor();
    // Visits the same token a second time. The first visit has used it up, so the cloud must turn
    // it down.
    await page.goto(`${app.cloud.url}/verify_email?token=once`);
    await says(page, 'Invalid confirmation link.');
  });

  it('keeps the session of somebody who follows a password link', async () => {
    const page = await app.visit();
    await signIn(page, ada().email);
    await home(page).waitFor();
    app.cloud.world.links.set('reset', { user: ada(), purpose: 'reset' });
    await page.goto(`${app.cloud.url}/password_reset?token=reset`);
    // Counterpart of the reset without a session: somebody who is signed in is asked for the
    // current password too, which shows that the session is still there.
    await page.getByText('Current password').first().waitFor();
  });

  it('signs nobody in who only has an address that claims it', async () => {
    // The address looks like the end of a successful sign-in, but no sign-in has taken place. It
    // must lead to an error and back to the start.
    const page = await app.visit({ path: '/sso/success/1/3456' });
    await says(page, 'An error occured verifying your credentials');
    await shown(page, 'OK').click();
    await shown(page, 'Log in').waitFor();
  });
});

describe('a link to the newer layout', () => {
  const app = useApp('enterprise');

  it('leads to the tab that has the screen there, or over them all', async () => {
    const page = await app.visit({ path: '/app/Alerts' });
    await signIn(page, 'ada@fernhill.example');
    await page.getByTestId('ALERTS_SCREEN').filter({ visible: true }).waitFor();
    // Takes the first user of the cloud, as ada() does in the group above.
    const [user] = app.cloud.world.users;
    app.cloud.world.links.set('reset', { user, purpose: 'reset' });
    await page.goto(`${app.cloud.url}/password_reset?token=reset`);
    await page.getByText('Current password').first().waitFor();
    await shown(page, 'Close').click();
    // Closing the password screen uncovers the monitor and not the alerts, which were open before
    // the second link.
    await page.getByTestId('NETWORK_MONITOR_SCREEN').filter({ visible: true }).waitFor();
  });
});
