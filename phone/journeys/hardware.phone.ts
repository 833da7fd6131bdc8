/*
 * Checks that the app shows the right hardware when something happens outside of it: a status
 * changes while it is in the background, or a notification about a device is tapped. Notifications
 * are tried both as the start of the app and while it runs with unsaved input. `deviceOf` supplies
 * the device and a matching notification from the cloud's world.
 */
import { CAFE } from '@cloud/world/business';
import { expect, test } from 'vitest';
import { onBothPhones, type Phones } from '../person';

const ADA = 'ada@fernhill.example';

/**
 * Finds a device by its name, then its site by the device's `networkId`, since a notification
 * needs ids of both. It throws if either is missing, so a test stops with the name instead of
 * sending a notification without ids.
 */
const deviceOf = ({ cloud }: Phones, name: string) => {
  const device = cloud.world.devices.find((one) => one.name === name);
  const network = cloud.world.networks.find(({ id }) => id === device?.networkId);
  if (!device || !network) throw new Error(`There is no ${name}`);
  return { device, tapped: { event_type: 'stopped_reporting', ng_eid: network.eid, node_id: device.id } };
};

onBothPhones((phones) => {
  test('shows after a night in a pocket how the hardware is by now', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.tap('Hardware');
    await ada.see('Alerting');
    const { device } = deviceOf(phones, 'Terrace');
    const before = device.status;
    // Only the cloud changes here, so the app can learn of it just by asking again when it comes
    // back to the front. The old status is put back at the end for whatever uses the same world
    // next.
    device.status = 'online';
    for (const app_state of ['background', 'active']) ada.phone.emit('appStateDidChange', { app_state });
    // Other devices may be online as well, so the test counts the texts: finding one wouldn't
    // prove that the terrace has changed.
    await ada.until(
      'the new status',
      () => ada.phone.texts().filter((text) => text === 'Online').length === 4,
    );
    device.status = before;
  });

  test.each(['Kiosk gateway', 'Workshop'])('a tap on a notification leads to "%s"', async (name) => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.see('Hardware');
    const { device, tapped } = deviceOf(phones, name);
    // Here the notification starts the app, with the user still signed in from the first run.
    const later = await phones.pickUp({ left: ada, surroundings: { tapped } });
    await later.until('the device', () => later.route()?.name === 'HardwareDetails');
    expect(later.route()?.params).toMatchObject({ serialNumber: device.serial });
    await later.see(name);
  });

  test('a notification of another site waits until what was typed for this one is saved', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.see('Hardware');
    ada.go('SettingsStack', { screen: 'L3FirewallRulesList', initial: false });
    await ada.tap('SECTION_LIST_HEADER_BUTTON.TOUCHABLE');
    await ada.fill('Title', 'No printers');
    await ada.tap('Deny');
    await ada.tap('Any');
    const { tapped } = deviceOf(phones, 'Kiosk gateway');
    ada.phone.tapNotification(tapped);
    // The second tap of the same notification mustn't lead to a second question, which the empty
    // list of dialogs confirms below.
    ada.phone.tapNotification(tapped);
    await ada.answer('You have unsaved changes', 'Save');
    await ada.until('the device', () => ada.route()?.name === 'HardwareDetails');
    await ada.see('Kiosk gateway');
    expect(ada.phone.dialogs).toEqual([]);
    // The rule must be saved for the café, where it was typed, although the app has moved on to
    // the kiosk by now.
    const path = `/api/v1/networks/${CAFE}/appliance/firewall/l3FirewallRules`;
    // `Object` turns missing settings into an empty object, so the expectation below fails rather
    // than the destructuring.
    const { rules } = Object(phones.cloud.world.settings.get(path));
    expect(rules).toContainEqual(expect.objectContaining({ comment: 'No printers' }));
  });
});
