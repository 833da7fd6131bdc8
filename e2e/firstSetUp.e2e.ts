/*
 * Plays a new owner's whole road: register, confirm by the mailed link, sign in, claim three boxes
 * by serial, watch them come up and create a Wi-Fi network. The pages are driven by hand, while
 * time is steered from two sides: the page's clock is moved forward, and the claim times in the
 * simulated world are moved back. The account has to be confirmed before the sign-in, and the
 * boxes claimed before their times can be set.
 */
import type { Page } from 'playwright-core';
import { it, vi } from 'vitest';
import { useApp } from './app';
import { dismiss, home, lastSent, pick, shown, signIn } from './steps';

const app = useApp();

const SWITCH = 'P6HN-5D6F-H3CK';
const ACCESS_POINT = 'P6WN-9K2M-K7EM';
const GATEWAY = 'R7KM-2B4C-G1BJ';
const BOXES = [SWITCH, ACCESS_POINT, GATEWAY];
const PASSWORD = 'rye-bread-7';

/**
 * Matches part of a text and takes the first visible hit, so short phrases are enough to find
 * longer sentences.
 */
const text = (page: Page, words: string | RegExp) => page.getByText(words).filter({ visible: true }).first();

const createAccount = async (page: Page, email: string) => {
  await text(page, 'Register Now').click();
  const typed = {
    'First name': 'Nia',
    'Last name': 'Okoro',
    Email: email,
    Company: 'Corner Bakery',
    Password: PASSWORD,
    'Confirm password': PASSWORD,
  };
  for (const [name, value] of Object.entries(typed)) {
    await page.getByLabel(name, { exact: true }).filter({ visible: true }).fill(value);
  }
  await pick(page, 'REGISTER.INDUSTRY', 'Retail/Restaurants');
  await pick(page, 'REGISTER.COMPANY_SIZE', '1 to 9 employees');
  await shown(page, 'View Terms and Conditions').click();
  // Jumps to the end of the terms before the button that accepts them is clicked.
  await page.getByTestId('REGISTER.AGREEMENT_MODAL.SCROLL').press('End');
  await page.getByTestId('AGREEMENT_MODAL.BUTTON').click();
  await shown(page, 'Create account').click();
  await text(page, 'Account Created').waitFor();
  // The clock is replaced only now, because a page that is still loading would wait for ever.
  await page.clock.install();
  // The link comes from the last message that the simulated cloud sent to this address. Opening it
  // leads to the thanks that confirm the account.
  await page.goto(lastSent(app.cloud, email).link ?? '');
  await dismiss(page, 'Thanks');
};

const typeSerial = async (page: Page, serial: string) => {
  await page.getByTestId('INPUT_MODAL.INPUT').filter({ visible: true }).fill(serial);
  await shown(page, 'Save').click();
};

/** As if the devices had been plugged in that many seconds ago. */
const plugIn = (seconds: number) => {
  for (const device of app.cloud.world.devices) {
    if (BOXES.includes(device.serial)) {
      // With 10 the claim time lies ten seconds before now, by the test's own clock and not the
      // page's. Devices outside BOXES keep their times.
      device.claimedAt = new Date(Date.now() - seconds * 1000).toISOString();
    }
  }
};

it('takes a new owner from the sign-up to hardware that is up', async () => {
  const { world } = app.cloud;
  // Unclaims the boxes that a failed first try may have claimed.
  world.devices = world.devices.filter(({ serial }) => !BOXES.includes(serial));
  const email = `nia${world.users.length}@bakery.example`;
  const page = await app.visit({ width: 390, height: 844 });
  await createAccount(page, email);
  await signIn(page, email, PASSWORD);
  await home(page).waitFor();

  await shown(page, 'Add hardware').click();
  await text(page, 'Add device by serial number').click();
  await shown(page, 'Enter serial #').click();
  // This serial belongs to another company. The refusal leaves the input open, so the first of the
  // boxes is typed without opening it again.
  await typeSerial(page, 'P6WR-3J7L-F9AH');
  await text(page, 'claimed to a different company').waitFor();
  for (const serial of BOXES) {
    await typeSerial(page, serial);
    await text(page, 'Hardware successfully added!').waitFor();
    await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
    // A success closes the input, so it is opened for the next box, but not after GATEWAY, the
    // last one.
    if (serial !== GATEWAY) await shown(page, 'Enter serial #').click();
  }
  await shown(page, 'Next: Review scanned hardware').click();
  await text(page, ACCESS_POINT).waitFor();
  await shown(page, 'Next: Finish setup').click();

  await text(page, 'Your setup is complete.').waitFor();
  await text(page, 'Hardware has not yet contacted Tavrin').click();
  await text(page, 'View the LED legend').waitFor();
  for (const [seconds, state] of [
    [10, 'Your hardware is upgrading its firmware'],
    [25, 'Your hardware is connecting to Tavrin Lumo'],
    [40, 'Your hardware is ready to go'],
  ] as const) {
    // The devices' state changes with time, so it is set again until the page has shown it.
    await vi.waitFor(
      async () => {
        plugIn(seconds);
        // Ten seconds pass at once for the page, so that its timers run and it can ask for the
        // state again. If the text is not there within 2 seconds, the whole step is repeated, for
        // up to 30 seconds.
        await page.clock.fastForward(10_000);
        await text(page, state).waitFor({ timeout: 2000 });
      },
      { timeout: 30_000 },
    );
  }
  await shown(page, 'Close').click();
  await text(page, 'Hardware setup complete').waitFor();
  await shown(page, 'Finish').click();
  await dismiss(page, "You don't have any WiFi networks", 'Set up WiFi');
  await page.getByTestId('SSID_CREATE.NAME').fill('Rye');
  await shown(page, 'Next: Create network').click();
  await text(page, 'Your network is ready to Lumo!').waitFor();
  await shown(page, 'Next: Finish setup').click();
  await shown(page, 'Finish').click();
  await home(page).waitFor();
  await page.getByText('Hardware', { exact: true }).first().click();
  await text(page, ACCESS_POINT).waitFor();
});
