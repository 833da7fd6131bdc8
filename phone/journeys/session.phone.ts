/*
 * Follows a session over several starts of the app: kept, signed out, ended by the cloud, guarded
 * by a fingerprint, and started from a notification. Picking up the phone with `left` closes the
 * earlier app and hands its storage and cookies to the next one, so the order of the starts
 * matters. The requests in the log show whether a start needed the password again.
 */
import { expect, test } from 'vitest';
import { onBothPhones, type Person } from '../person';

const ADA = 'ada@fernhill.example';
const TABS = ['Home', 'Networks', 'Health', 'Hardware', 'Settings'];

/**
 * Waits for the tabs of the older layout one by one, each with its own time limit.
 */
const seeTabs = async (person: Person) => {
  for (const tab of TABS) await person.see(tab);
};
/**
 * Zero after a restart means that the kept storage and cookies were enough to get in.
 */
const passwordsSent = ({ log }: Person) => log.filter((line) => line.includes('/login/login')).length;

onBothPhones((phones) => {
  test('a first visitor gets to the tabs, comes back later, and signs out', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await seeTabs(ada);

    const later = await phones.pickUp({ left: ada });
    await seeTabs(later);
    expect(passwordsSent(later)).toBe(0);
    later.go('SettingsStack', { screen: 'Account' });
    await later.tap('Log out');
    await later.see('Forgot password?');

    const last = await phones.pickUp({ left: later });
    await last.see('Forgot password?');
    // The jar answers in JSON text, so this is an empty jar: signing out left no cookie for the
    // next start.
    expect(last.cookies.ask('getAll')).toBe('{}');
  });

  test('a session that is over is told of once', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await seeTabs(ada);
    phones.cloud.endSessions();
    // The live updates may notice the end of the session first. Then there is no tab to press.
    const tab = ada.phone.findReady('Hardware');
    if (tab) ada.phone.press(tab);
    await ada.see('Session expired');
    // The message above was found among the views, so a system dialog would be a second one.
    expect(ada.phone.dialogs).toEqual([]);
  });

  test('asks for the finger of whoever wants that, and for the password of anybody else', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await seeTabs(ada);
    // The setting has to outlast the restart: picking up the phone again flushes the store before
    // the app is closed.
    ada.dispatch('setBiometricAuth', { enabled: true });

    const known = await phones.pickUp({ left: ada });
    await seeTabs(known);
    expect(passwordsSent(known)).toBe(0);
    known.go('SettingsStack', { screen: 'Account' });
    await known.tap('Log out');
    await known.tap('Forgot password?');
    await known.fill('INPUT_MODAL.INPUT', 'somebody@fernhill.example');
    expect(passwordsSent(known)).toBe(0);

    const stranger = await phones.pickUp({ left: known, surroundings: { finger: 'refused' } });
    await stranger.answer('Please try logging in with your password');
    expect(stranger.phone.texts()).toContain('Forgot password?');
  });

  test('a tap on a notification starts the app at the device that it tells of', async () => {
    const ada = await phones.pickUp();
    await ada.signIn(ADA);
    await ada.chooseNewerLayout();
    const device = phones.cloud.world.devices.find(({ name }) => name === 'Kiosk gateway');
    const network = phones.cloud.world.networks.find(({ id }) => id === device?.networkId);
    // Holds only ids. The serial in the params of the route is compared with the same device
    // below.
    const tapped = { event_type: 'stopped_reporting', ng_eid: network?.eid, node_id: device?.id };
    const later = await phones.pickUp({ left: ada, surroundings: { tapped } });
    await later.until('the device', () => later.route()?.name === 'DeviceDetails');
    expect(later.route()?.params).toMatchObject({ serial: device?.serial });
  });
});
