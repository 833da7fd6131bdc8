/*
 * Tests how pages with forms in the newer layout, and one in the older, deal with the keyboard,
 * with sheets and with unsaved input. Several tests type something and then try to leave, by
 * another site, a notification or the back key. The app has to ask first, and the answer decides
 * whether the input is saved, completed or dropped.
 */
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('a newer page makes room for the keyboard', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.chooseNewerLayout();
    ada.go('ConfigureTab', { screen: 'AddVlan', initial: false });
    await ada.see('Name');
    // Pages further down may have such a view too, so the last one is taken as the page in front.
    // It is looked up anew on each call, because its padding changes.
    const page = () => ada.phone.all().findLast(({ props }) => props.testID === 'KEYBOARD_AVOIDING_VIEW');
    const shown = await ada.until('a page that knows of keyboards', page);
    // The simulated phone has no layout, so the test reports the page's size itself. The page ends
    // at 750 and the keyboard begins at 510, which leaves 750 - 510 = 240 to make room for. The
    // keyboard's full height of 334 would be too much to ask, since it reaches down to 844, below
    // the page.
    ada.phone.send(shown, 'topLayout', { layout: { x: 0, y: 0, width: 390, height: 750 } });
    const keyboard = { screenX: 0, screenY: 510, width: 390, height: 334 };
    const change = { duration: 0, easing: 'keyboard', endCoordinates: keyboard, startCoordinates: keyboard };
    for (const event of ['keyboardWillShow', 'keyboardDidShow']) ada.phone.emit(event, change);
    await ada.until('room for the keyboard', () => Number(page()?.props.paddingBottom) >= 240);
  });

  test('a sheet opens above a page that came from below', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.chooseNewerLayout();
    ada.go('ConfigureTab', { screen: 'SwitchQoSRule', initial: false });
    await ada.tap('DSCP tag: Do not change DSCP tag');
    // This tap is the check itself: it finds the option only if the sheet has opened.
    await ada.tap('AF11 - High Throughput, Latency Insensitive, Low Drop');
  });

  test('whoever goes on to another site is led to what is not complete yet', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.chooseNewerLayout();
    ada.go('ConfigureTab', { screen: 'AddVlan', initial: false });
    // The ID is left out, so the save that follows can't succeed and the app must stay with the
    // form instead of going to the other site.
    await ada.fill('Name', 'Paper');
    ada.go('MonitorTab');
    await ada.tap('Menu');
    await ada.tap('Station kiosk');
    await ada.answer('You have unsaved changes', 'Save');
    await ada.see('ID is required');
  });

  test('a tapped notification leads on once what was typed in a sheet is saved', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.chooseNewerLayout();
    const { devices, networks } = phones.cloud.world;
    const gateway = devices.find(({ name }) => name === 'Kiosk gateway');
    const kiosk = networks.find(({ id }) => id === gateway?.networkId);
    // The test keeps the cloud's own object, so its last line can read the new name from it.
    const seats = devices.find(({ name }) => name === 'Seating area');
    ada.go('MonitorTab', { screen: 'DeviceDetails', params: { serial: seats?.serial }, initial: false });
    await ada.see('Broadcasting');
    await ada.tap('Edit');
    await ada.fill('Name', 'Window seats');
    // The notification arrives while the sheet still holds an unsaved name, so the app has to put
    // it off until the question is answered.
    ada.phone.tapNotification({
      event_type: 'stopped_reporting',
      ng_eid: kiosk?.eid,
      node_id: gateway?.id,
    });
    await ada.answer('You have unsaved changes', 'Save');
    await ada.see('Kiosk gateway');
    // The serial is compared too, because the page for the access point has the same route name as
    // the one for the gateway.
    expect(ada.route()).toMatchObject({ name: 'DeviceDetails', params: { serial: gateway?.serial } });
    expect(seats?.name).toBe('Window seats');
  });

  test("Android's back key asks before an invitation is lost", async () => {
    // There is no such key on iOS, so the test ends there without doing anything.
    if (phones.system === 'ios') return;
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.see('Settings');
    ada.go('SettingsStack', { screen: 'InviteAdministrator', initial: false });
    await ada.fill('Name', 'Noor');
    ada.phone.emit('hardwareBackPress');
    await ada.answer('You have unsaved changes', 'Discard');
    // The route is read only after the form has gone, since right after the answer it could still
    // be the old one.
    await ada.gone('Read only');
    expect(ada.route()?.name).not.toBe('InviteAdministrator');
  });
});
