/*
 * Adds devices by showing their codes to the phone's camera, and follows the steps that come
 * after. The tests cover the long way of a first set-up, the shorter way of later devices, a site
 * without Wi-Fi and a camera that is refused at first. Each test works through the screen and
 * reads the cloud's world where it matters that a change has arrived there.
 */
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

/**
 * Two tests claim this device. The second takes it out of the world first, so that it can be
 * claimed whether or not the first has run.
 */
const SERIAL = 'P6WN-9K2M-K7EM';
const GATEWAY = 'R7KM-2B4C-G1BJ';

onBothPhones((phones) => {
  test('a device is claimed by the code that the camera sees, named, and led to the end of its set-up', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.tap('Hardware');
    await ada.see('Terrace');
    await ada.tap('ADD_BUTTON');
    await ada.showCode(SERIAL);
    await ada.see('Hardware successfully added!');
    await ada.tap('Name it');
    await ada.fill('INPUT_MODAL.INPUT', 'Back yard');
    await ada.tap('INPUT_MODAL.BUTTON');
    await ada.gone('INPUT_MODAL.BUTTON');
    // The name is read from the cloud's world, because the screen alone wouldn't show that it was
    // sent.
    const device = phones.cloud.world.devices.find(({ serial }) => serial === SERIAL);
    expect(device?.name).toBe('Back yard');

    await ada.tap('Next: Review scanned hardware');
    await ada.tap('Next: Plug in hardware');
    await ada.see('How to connect your access points');
    await ada.tap('Next: Connect & upgrade');
    // The step that asks about notifications is expected on iOS only; on Android the way goes
    // straight on to the alerts.
    if (phones.system === 'ios') await ada.tap('Next: Get notified');
    await ada.tap('Next: Set Alerts');
    await ada.tap('Next: Set up WiFi');
    await ada.fill('SSID_CREATE.NAME', 'Yard');
    await ada.tap('Next: Create network');
    await ada.see('Your network is ready to Lumo!');
    await ada.tap('Next: Finish setup');
    await ada.tap('Finish');

    // After the first set-up, adding another device takes fewer steps.
    await ada.tap('ADD_BUTTON');
    await ada.showCode(GATEWAY);
    // The site has a gateway already, so the app asks before it goes on. The button shortens the
    // old gateway's name to 14 characters and three dots, and the expected text has to do the
    // same.
    await ada.answer('You already have a QZ at this site', 'Remove Back office ga...');
    await ada.tap('Name it');
    await ada.fill('INPUT_MODAL.INPUT', 'Cellar');
    await ada.tap('INPUT_MODAL.BUTTON');
    await ada.gone('INPUT_MODAL.BUTTON');
    await ada.tap('Next: Review scanned hardware');
    await ada.tap('Next: Plug in hardware');
    await ada.see('Connect your security gateway');
    await ada.tap('Next: Secure your network');
    await ada.tap('Next: Finish setup');
    await ada.tap('Finish');
    await ada.see('Cellar');
    expect(ada.route()?.name).toBe('HardwareList');
  });

  test('the first access point of a further site leads to its first Wi-Fi network', async () => {
    const { world } = phones.cloud;
    world.devices = world.devices.filter(({ serial }) => serial !== SERIAL);
    const stall = world.networks.find(({ name }) => name === 'Market stall')?.id ?? '';
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.see('Hardware');
    // These two go straight into the app's state: the first set-up counts as done, and the market
    // stall becomes the current site without a walk through the menus. Otherwise the longer way of
    // a first set-up could follow.
    ada.dispatch('setOnboardingIsComplete', true);
    ada.dispatch('setCurrentNetwork', stall);
    await ada.tap('Add hardware');
    await ada.showCode(SERIAL);
    await ada.tap('Name it');
    await ada.fill('INPUT_MODAL.INPUT', 'Awning');
    await ada.tap('INPUT_MODAL.BUTTON');
    await ada.gone('INPUT_MODAL.BUTTON');
    await ada.tap('Next: Review scanned hardware');
    await ada.tap('Next: Plug in hardware');
    // The length of the log is noted before the tap, so that the wait below looks only at later
    // requests. An earlier answer for the networks of another site would end it too soon.
    const { length } = ada.log;
    await ada.tap('Next: Finish setup');
    // The app asks about Wi-Fi only after it has loaded the site's Wi-Fi networks.
    await ada.until('the networks', () => ada.log.slice(length).some((line) => /\/ssids\/ 200$/.test(line)));
    await ada.tap('Finish');
    await ada.answer("You don't have any WiFi networks", 'Set up WiFi');
    await ada.fill('SSID_CREATE.NAME', 'Market');
    await ada.tap('Next: Create network');
    await ada.tap('Next: Finish setup');
    await ada.tap('Finish');
    await ada.until('Home', () => ada.route()?.name === 'Home');
    expect(world.ssids.get(stall)?.[0].name).toBe('Market');
  });

  test('a camera that was refused is there once the settings of the phone allow it', async () => {
    const ada = await phones.pickUp({ surroundings: { isCameraRefused: true } });
    await ada.signIn('ada@fernhill.example');
    await ada.tap('Hardware');
    await ada.see('Terrace');
    await ada.tap('ADD_BUTTON');
    await ada.until('the reason', () =>
      ada.phone.texts().some((text) => text.includes('grant camera access')),
    );
    // The refusal is lifted before the app becomes active again, as if the user had been to the
    // phone's settings. In the other order, the app could look at the permission too early.
    ada.surroundings.isCameraRefused = false;
    for (const app_state of ['background', 'active']) ada.phone.emit('appStateDidChange', { app_state });
    // The text needn't be a serial number: what counts is that there is a camera again to show it
    // to.
    await ada.showCode('no serial');
  });
});
