/*
 * Leaves a form half filled in, delivers a tap on a notification about a device, and prints what
 * the app shows afterwards. If a dialog is open, its last button is pressed and the scene is
 * printed again. This is done for an invitation and a firewall rule in the older layout, and for a
 * VLAN in the newer one. A journey fails when a wait runs out or the app reports a fault; the
 * printed scenes are there to be read.
 */
import { expect, test } from 'vitest';
import { onBothPhones, type Person, type Phones } from '../person';

const ADA = 'ada@fernhill.example';
const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));

/**
 * Reaches an app that is already running, unlike a start with `tapped`. The ids of the device and
 * its network are put both into the content and into the payload of the trigger.
 */
const tapNote = ({ cloud }: Phones, ada: Person, name: string) => {
  const device = cloud.world.devices.find((one) => one.name === name);
  const network = cloud.world.networks.find(({ id }) => id === device?.networkId);
  const data = { event_type: 'stopped_reporting', ng_eid: network?.eid, node_id: device?.id };
  const response = {
    actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
    notification: { date: 0, request: { identifier: 'n1', content: { title: 'Alert', body: '', data }, trigger: { type: 'push', payload: data } } },
  };
  // The app goes to the background and returns before the response arrives, as if the tap had
  // brought it back to the front.
  for (const app_state of ['background', 'active']) ada.phone.emit('appStateDidChange', { app_state });
  const modules = (ada.scope.expo as { modules: Record<string, { emit: (n: string, r: unknown) => void }> }).modules;
  modules.ExpoNotificationsEmitter.emit('onDidReceiveNotificationResponse', response);
};
/**
 * Prints the route, the current network from the store, the dialogs with their buttons, and the
 * first 900 characters of the texts.
 */
const scene = (ada: Person, what: string) =>
  console.log(what, JSON.stringify(ada.route()), 'net', ada.inside<any>('store').getState().kvoconf.currentNetwork, '\n DIALOGS', JSON.stringify(ada.phone.dialogs.map((d) => [d.title, d.message, d.buttons.map((b) => b.text)])), '\n TEXTS', JSON.stringify(ada.phone.texts()).slice(0, 900));

onBothPhones((phones) => {
  test('older: another site while inviting', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.see('Quick actions');
    ada.go('SettingsStack', { screen: 'InviteAdministrator', initial: false });
    await ada.fill('Name', 'Noor');
    // Gives the app time to take in the typed text before the notification interrupts it.
    await pause(300);
    tapNote(phones, ada, 'Kiosk gateway');
    // A fixed time, not a wait for a certain view, because the scene is printed whatever the app
    // shows.
    await pause(2500);
    scene(ada, `${phones.system} older invite`);
    if (ada.phone.dialogs[0]) { ada.phone.dialogs[0].buttons.at(-1)?.press(); await pause(1500); scene(ada, 'after last button'); }
  });
  test('older: another site while typing a port forwarding rule', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.see('Quick actions');
    ada.go('SettingsStack', { screen: 'L3FirewallRulesList', initial: false });
    await ada.tap('SECTION_LIST_HEADER_BUTTON.TOUCHABLE');
    await ada.fill('Title', 'No printers');
    await pause(300);
    tapNote(phones, ada, 'Kiosk gateway');
    await pause(2500);
    scene(ada, `${phones.system} older rule`);
    if (ada.phone.dialogs[0]) { ada.phone.dialogs[0].buttons.at(-1)?.press(); await pause(1500); scene(ada, 'after last button'); }
  });
  test('newer: another site while adding a VLAN', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.chooseNewerLayout();
    ada.go('ConfigureTab', { screen: 'AddVlan', initial: false });
    await ada.fill('Name', 'Paper');
    await pause(300);
    tapNote(phones, ada, 'Kiosk gateway');
    await pause(2500);
    scene(ada, `${phones.system} newer vlan`);
    if (ada.phone.dialogs[0]) { ada.phone.dialogs[0].buttons.at(-1)?.press(); await pause(1500); scene(ada, 'after last button'); }
  });
});
