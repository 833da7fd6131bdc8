/*
 * Registers a new user by hand, from the welcome page to the confirmed address. The form is filled
 * on the screen, then the test takes the mail from the cloud's outbox and gives its link to the
 * running app.
 */
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('creates an account with pickers and dialogs, and confirms it by the link in the mail', async () => {
    const email = 'nia@bakery.example';
    const nia = await phones.pickUp();
    await nia.see('Get your business going');
    await nia.tap('Log in');
    await nia.tap("Don't have an account? Register Now");
    const typed = {
      'First name': 'Nia',
      'Last name': 'Okoro',
      Email: email,
      Company: 'Corner Bakery',
      Password: 'rye-bread-7',
      'Confirm password': 'rye-bread-7',
    };
    for (const [name, text] of Object.entries(typed)) await nia.fill(name, text);
    // Both pickers have an Apply button, so the first one must be gone before the next row is
    // tapped. Seeing the choice afterwards shows that the form has taken it over.
    for (const [row, choice] of [
      ['REGISTER.INDUSTRY', 'Retail/Restaurants'],
      ['REGISTER.COMPANY_SIZE', '1 to 9 employees'],
    ]) {
      await nia.tap(row);
      await nia.choose(choice);
      await nia.tap('Apply');
      await nia.gone('Apply');
      await nia.see(choice);
    }
    await nia.tap('View Terms and Conditions');
    await nia.scrollToEnd('REGISTER.AGREEMENT_MODAL.SCROLL');
    await nia.tap('AGREEMENT_MODAL.BUTTON');
    await nia.gone('AGREEMENT_MODAL.BUTTON');
    await nia.tap('Create account');
    await nia.see('Account Created');
    await nia.tap('OK');
    const link = phones.cloud.world.outbox.findLast(({ to }) => to === email)?.link;
    expect(link).toBeDefined();
    // React Native reports a link that is opened while the app runs as a `url` event, so this
    // stands for the tap in the mail.
    nia.phone.emit('url', { url: link });
    await nia.answer('Your email has been confirmed.');
  });
});
