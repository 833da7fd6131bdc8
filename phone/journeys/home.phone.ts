/*
 * Follows the home screen and what is reached from it: a site renamed while the app was away, the
 * plan of the cables, and Android's back key in the company chooser. The tests compare texts and
 * routes, and the first one changes the cloud's world behind the app's back.
 */
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

const ADA = 'ada@fernhill.example';

onBothPhones((phones) => {
  test('shows after a night in a pocket how the site is by now', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.see('Quick actions');
    const [site] = phones.cloud.world.networks;
    const before = site.name;
    // The app isn't told of the new name and has to load it when it becomes active again.
    site.name = 'Harbour Street Bakery';
    for (const app_state of ['background', 'active']) ada.phone.emit('appStateDidChange', { app_state });
    await ada.see('Harbour Street Bakery');
    site.name = before;
  });

  test('shows how the hardware is cabled', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.see('Quick actions');
    await ada.tap('Hardware');
    await ada.see('Back office gateway');
    ada.go('Topology');
    await ada.see('Uplink IP Address: 203.0.113.1');
    // A swipe shows the devices that are connected to the gateway.
    const pages = ada.phone.all().find(({ name }) => name === 'RNCViewPager')?.children;
    // The pager keeps its pages as children even when they are off the screen, so more than one
    // child means that there is something to swipe to.
    expect(pages?.length).toBeGreaterThan(1);
  });

  if (phones.system === 'android') {
    test('the back key leaves the company chooser, and in another tab it is no matter of the chooser', async () => {
      const ada = await phones.pickUp();
      await ada.signIn(ADA);
      await ada.see('Quick actions');
      await ada.tap('Fernhill Coffee');
      await ada.see('Fernhill Roastery');
      await ada.tap('Hardware');
      await ada.tap('Counter switch');
      await ada.until('the switch', () => ada.route()?.name === 'HardwareDetails');
      // The chooser is still open in the Home tab, but this press belongs to the Hardware tab and
      // must lead from the switch to its list.
      ada.phone.emit('hardwareBackPress');
      await ada.until('the list', () => ada.route()?.name === 'HardwareList');
      await ada.tap('Home');
      // The chooser is still there, so the first press didn't close it from afar. The next one
      // does.
      await ada.until('the chooser', () => ada.route()?.name === 'OrgChoose');
      ada.phone.emit('hardwareBackPress');
      await ada.until('the home screen', () => ada.route()?.name === 'Home');
      expect(ada.phone.dialogs).toEqual([]);
    });
  }
});
