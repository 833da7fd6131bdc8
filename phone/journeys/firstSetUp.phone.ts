/*
 * Interrupts the first set-up and checks that nothing is lost. One test leaves it through a
 * notification about another site, the other closes the app at one step after another. Both pick
 * up a new phone with what the previous one left, so the app has to find its place from what it
 * had stored.
 */
import { timeCode } from '@cloud/timeCodes';
import { expect, test } from 'vitest';
import { onBothPhones, type Person } from '../person';

const ADA = 'ada@fernhill.example';
const ACCESS_POINT = 'P6WN-9K2M-K7EM';

onBothPhones((phones) => {
  test('a box that was scanned for one site waits there while a notification leads to another', async () => {
    const { networks, devices } = phones.cloud.world;
    const siteOf = (name: string) => networks.find((network) => network.name === name);
    const stall = siteOf('Market stall');
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.see('Hardware');
    // The box has to belong to the market stall, so that site is made the current one before the
    // scan.
    ada.dispatch('setCurrentNetwork', stall?.id);
    await ada.tap('Next: Scan your hardware');
    await ada.showCode(ACCESS_POINT);
    await ada.fill('INPUT_MODAL.INPUT', 'Awning');
    await ada.tap('INPUT_MODAL.BUTTON');
    await ada.gone('INPUT_MODAL.BUTTON');

    const gateway = devices.find(({ name }) => name === 'Kiosk gateway');
    // A notification names the site by its `eid` and the device by its id, and here both belong to
    // the kiosk, not to the stall.
    const tapped = {
      event_type: 'stopped_reporting',
      ng_eid: siteOf('Station kiosk')?.eid,
      node_id: gateway?.id,
    };
    // The app starts anew with what the first run left, and this time the tapped notification is
    // what opens it.
    const later = await phones.pickUp({ left: ada, surroundings: { tapped } });
    await later.until('the device', () => later.route()?.name === 'HardwareDetails');
    // Back at the stall, the set-up must still know the box that was scanned before the detour.
    later.dispatch('setCurrentNetwork', stall?.id);
    await later.tap('Next: Review scanned hardware');
    await later.see('Awning');
    // The site matters as much as the name: the visit to the kiosk mustn't have moved the box
    // there.
    expect(phones.cloud.world.devices.find(({ serial }) => serial === ACCESS_POINT)).toMatchObject({
      name: 'Awning',
      networkId: stall?.id,
    });
  });

  // The app is started again at nearly every step, so this test gets two minutes.
  test('whoever leaves the first set-up in the middle of a step comes back to that step', async () => {
    const { world } = phones.cloud;
    // Without any devices, signing in leads to the first set-up.
    world.devices = [];
    // `leaveOn` replaces this person with the one who holds the reopened app, so the steps after
    // it must go through the variable and not through an older copy.
    let ada = await phones.pickUp();
    await ada.signIn(ADA);

    /** Closes the app at a step of the set-up, and checks that it opens at the same step. */
    const leaveOn = async (route: string) => {
      const isThere = (person: Person) => person.until(route, () => person.route()?.name === route);
      // The step must be reached before the app is closed, or the app would be left on the step
      // before it.
      await isThere(ada);
      ada = await phones.pickUp({ left: ada });
      await isThere(ada);
    };

    await ada.tap('Next: Scan your hardware');
    await leaveOn('AddHardware');
    await ada.showCode(ACCESS_POINT);
    await ada.fill('INPUT_MODAL.INPUT', 'By the door');
    await ada.tap('INPUT_MODAL.BUTTON');
    await ada.gone('INPUT_MODAL.BUTTON');
    // The same step is left a second time, now with a named device, since what has to be restored
    // is no longer the same.
    await leaveOn('AddHardware');
    await ada.tap('Next: Review scanned hardware');
    await leaveOn('ScannedHardware');
    await ada.see('By the door');
    await ada.tap('Next: Plug in hardware');
    await leaveOn('PlugIn');
    await ada.tap('Next: Connect & upgrade');
    await leaveOn('ConnectAndUpgrade');
    if (phones.system === 'ios') {
      await ada.tap('Next: Get notified');
      await leaveOn('OnboardingNotificationsRequest');
    }
    await ada.tap('Next: Set Alerts');
    await leaveOn('OnboardingAlerts');
    await ada.tap('Next: Set up WiFi');
    await leaveOn('WiFiSetupCreate');
    await ada.fill('SSID_CREATE.NAME', 'Corner Table');
    await ada.fill('SSID_CREATE.PASSWORD', 'oat-milk-99');
    await ada.tap('Next: Create network');
    await leaveOn('WiFiSetupCreateSuccess');
    await ada.see('Corner Table');
    await ada.tap('Next: Enable multi-factor');
    await leaveOn('IntroTwoFactor');
    // The two systems take different ways on purpose of coverage: iOS goes through multi-factor
    // authentication to its end, and Android skips it.
    if (phones.system === 'ios') {
      await ada.tap('Next: Set up multi-factor');
      await leaveOn('SetupTwoFactor');
      // A user who doesn't want multi-factor authentication can go back and skip it.
      await ada.tap('Cancel');
      await ada.see('Skip');
      await ada.tap('Next: Set up multi-factor');
      await ada.tap('Next: Verify multi-factor');
      // At this step, users leave the app to get a code from their authenticator.
      await leaveOn('VerifyTwoFactor');
      // The cloud holds the key as pending until a code has proved it. From that key, `timeCode`
      // works out the code that an authenticator would show.
      const key = world.users.find(({ email }) => email === ADA)?.twoFactor.pendingSecret;
      await ada.fill('CODE_FIELD', timeCode(key ?? ''));
      await ada.tap('Verify');
      await ada.see("It worked! You're all set to enable multi-factor authentication!");
      await ada.tap('Enable');
      await ada.until('the codes', () => ada.route()?.name === 'SuccessTwoFactor');
    } else {
      await ada.tap('Skip');
      await leaveOn('SetupComplete');
    }
    await ada.tap('Finish');
    await ada.see('Networks');
    // One more start shows that a finished set-up stays finished and doesn't open again.
    ada = await phones.pickUp({ left: ada });
    await ada.see('Networks');
    // The list must have exactly one entry, so a device that was claimed again after a restart
    // would fail here.
    expect(world.devices).toMatchObject([{ serial: ACCESS_POINT, name: 'By the door' }]);
  }, 120_000);
});
