/*
 * Drives registration and password reset in a real browser against the cloud that useApp starts.
 * Both tests take the same path: fill a form, cut the connection once, try again, then open the
 * link from the last mail that the cloud sent. Each link is opened a second time after use,
 * because it must be refused then. Signing in with the new password at the end shows that the
 * change reached the cloud and not just the page.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, home, lastSent, leaveWelcome, pick, shown, signIn } from './steps';

const app = useApp();

it('creates an account, whatever goes wrong on the way, and opens it by the link in the mail', async () => {
  // The capital letter matters: the mail is looked up under the lower-case address, while the
  // sign-in uses this spelling, so both must lead to the same account.
  const email = 'Nia@bakery.example';
  const page = await app.visit();
  await page.getByText('Get your business going').waitFor();
  await page.getByText('Register Now').filter({ visible: true }).first().click();
  // The keys are the exact labels of the fields, so one table serves to fill the form and to check
  // it after coming back.
  const typed: Record<string, string> = {
    'First name': 'Nia',
    'Last name': 'Okoro',
    Email: email,
    Company: 'Corner Bakery',
    Password: 'rye',
    'Confirm password': 'rye',
  };
  // Without exact matching, 'Password' would also find 'Confirm password'.
  const field = (name: string) => page.getByLabel(name, { exact: true }).filter({ visible: true });
  for (const [name, text] of Object.entries(typed)) await field(name).fill(text);
  await pick(page, 'REGISTER.INDUSTRY', 'Retail/Restaurants');
  await pick(page, 'REGISTER.COMPANY_SIZE', '1 to 9 employees');

  // Going back keeps everything that was typed, except the passwords.
  await page.goBack();
  await page.getByText('Get your business going').waitFor();
  await page.getByText('Register Now').filter({ visible: true }).first().click();
  for (const [name, text] of Object.entries(typed)) {
    // Leaving out the first letter matches both 'Password' and 'Confirm password', whatever its
    // case.
    const isSecret = name.endsWith('assword');
    expect(await field(name).inputValue()).toBe(isSecret ? '' : text);
    if (isSecret) await field(name).fill(text);
  }

  // The terms can't load offline, so the page has to offer a refresh. The connection is back
  // before that button is pressed.
  await page.context().setOffline(true);
  await shown(page, 'View Terms and Conditions').click();
  await shown(page, 'Refresh').waitFor();
  await page.context().setOffline(false);
  await shown(page, 'Refresh').click();
  const accept = page.getByTestId('AGREEMENT_MODAL.BUTTON');
  expect(await accept.isDisabled()).toBe(true);
  // The button stays disabled until the terms are scrolled to their end; the click after this
  // waits for it to be enabled.
  await page.getByTestId('REGISTER.AGREEMENT_MODAL.SCROLL').press('End');
  await accept.click();

  const create = shown(page, 'Create account');
  // This fault has no count, so it lasts until the returned function is called.
  const reconnect = app.cloud.faults.add({ kind: 'cut' });
  await create.click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  reconnect();
  // Now the request arrives, and the cloud refuses 'rye'. The other fields must survive that
  // refusal.
  await create.click();
  await dismiss(page, 'Password is too weak');
  expect(await field('Company').inputValue()).toBe('Corner Bakery');
  await field('Password').fill('rye-bread-7');
  await field('Confirm password').fill('rye-bread-7');
  await create.click();
  await page.getByText('Account Created').waitFor();
  await shown(page, 'OK').click();
  await dismiss(page, 'Account Created');

  const { link = '' } = lastSent(app.cloud, email.toLowerCase());
  await page.goto(link);
  await dismiss(page, 'Thanks');
  await page.goto(link);
  await dismiss(page, 'Email verification failed');

  await signIn(page, email, 'rye-bread-7');
  await home(page).waitFor();
});

it('sets a new password by a link that works once', async () => {
  const email = 'viewer@fernhill.example';
  const page = await app.visit();
  await leaveWelcome(page);
  await page.getByText('Forgot password?').click();
  const dialog = page.getByRole('dialog');
  await shown(page, 'Submit').click();
  const complaint = page.getByText('Email field cannot be empty.');
  await complaint.waitFor();
  await dialog.getByRole('textbox').fill(email);
  // The complaint must go as soon as something is typed, without another submit.
  await complaint.waitFor({ state: 'detached' });
  const reconnect = app.cloud.faults.add({ kind: 'cut' });
  await shown(page, 'Submit').click();
  await page.getByText('Your request to reset your password failed').waitFor();
  reconnect();
  expect(await dialog.getByRole('textbox').inputValue()).toBe(email);
  await shown(page, 'Submit').click();
  await page.getByText('we have sent you an email').waitFor();

  const { link = '' } = lastSent(app.cloud, email);
  await page.goto(link);
  const password = page.getByLabel('Password', { exact: true }).filter({ visible: true });
  const confirmation = page.getByLabel('Password confirmation');
  const reset = shown(page, 'Reset Password');
  await reset.waitFor();
  await password.fill('short');
  await confirmation.fill('short');
  await reset.click();
  await page.getByText('Password is too weak').waitFor();
  // A refused password must neither empty the field nor use up the link: the longer one goes
  // through on the same page.
  expect(await password.inputValue()).toBe('short');
  await password.fill('oat-milk-99');
  await confirmation.fill('oat-milk-99');
  await reset.click();
  await shown(page, 'Confirm').click();
  await shown(page, 'Log in').waitFor();

  await page.goto(link);
  await dismiss(page, 'Password reset link verification failed');
  await signIn(page, email, 'oat-milk-99');
  await home(page).waitFor();
});
