/*
 * Checks how a user's switches turn into the alert settings to be saved. A change starts from the
 * present e-mail and push recipients, adds or removes the user, and yields entries with the new
 * lists. Where an entry says whether its alert is on, that depends on whether a recipient of
 * either kind is left. The last tests cover removing an administrator from all alerts and counting
 * those that are on.
 */
import { describe, expect, it } from 'vitest';
import {
  addPushRecipientsToSettings,
  getChangedAlertSettings,
  getNewRecipients,
  getNumberOfAlertsEnabledByCategory,
  isEnabledForUser,
  unsubscribeAdminFromAllAlerts,
} from './alertSettings';

const me = 'me@example.com';

describe('a changed switch', () => {
  it('writes the five device-down alerts for a new recipient', () => {
    const entries = getChangedAlertSettings('downEmail', true, ['a@b.c'], [], me);
    expect(entries.map(({ type }) => type)).toEqual([
      'applianceDown',
      'switchDown',
      'gatewayDown',
      'cameraDown',
      'repeaterDown',
    ]);
    // The recipients that were there stay in front, and the user is added behind them.
    expect(entries[0]).toEqual({
      type: 'applianceDown',
      enabled: true,
      alertDestinations: { emails: ['a@b.c', me] },
      filters: { timeout: 5 },
    });
  });

  // The user is the last e-mail recipient, so only the push recipients decide whether the alert
  // stays on.
  it.each([
    [['7'], true],
    [[], false],
  ])('with push recipients %j leaves the alert on: %s', (pushRecipients, enabled) => {
    const [entry] = getChangedAlertSettings('downEmail', false, [me], pushRecipients, me);
    expect(entry).toMatchObject({ enabled, alertDestinations: { emails: [] } });
  });

  it('writes tracked clients without a word on whether the alert is on', () => {
    const clients = [{ mac: 'aa', name: 'Till' }];
    expect(getChangedAlertSettings('clientConnectivityPush', true, [], [], '7', clients)).toEqual([
      { type: 'clientConnectivity', filters: { clients }, alertDestinations: { mobileAdminIds: ['7'] } },
    ]);
  });

  it('goes off when e-mail and push lose their last recipient together', () => {
    // The second call still gets the old lists, in which the e-mail recipient exists. It has to
    // take the emptied list from `byEmail`; otherwise the alert would stay on without a recipient.
    const byEmail = getChangedAlertSettings('guestInsightsEmail', false, [me], ['7'], me);
    expect(byEmail[0].enabled).toBe(true);
    expect(addPushRecipientsToSettings(byEmail, 'guestInsightsPush', false, [me], ['7'], '7')).toEqual([
      { type: 'weeklyPresence', enabled: false, alertDestinations: { emails: [], mobileAdminIds: [] } },
    ]);
  });
});

it('adds a recipient once, and none to a missing list, and removes one whose address has capitals', () => {
  expect(getNewRecipients(true, [me], me)).toEqual([me]);
  expect(getNewRecipients(true, undefined, me)).toEqual([]);
  // The list has the address in small letters, so both finding and removing must ignore case.
  const typed = 'Me@Example.com';
  expect(isEnabledForUser(true, [me], typed)).toBe(true);
  expect(getNewRecipients(false, [me], typed)).toEqual([]);
});

it('takes an administrator out without turning alerts on, or off for the others', () => {
  const alerts = {
    mine: { enabled: true, alertDestinations: { emails: ['Me@Example.com'] } },
    shared: { enabled: true, alertDestinations: { emails: [me], mobileAdminIds: ['7', '8'] } },
    everybody: { enabled: true, alertDestinations: { allAdmins: true, emails: [] } },
    webhook: { enabled: true, alertDestinations: { allAdmins: false, emails: [], mobileAdminIds: [] } },
    off: { enabled: false, alertDestinations: { emails: [me, 'a@b.c'] } },
  };
  // Only `mine` goes off, because it loses its last recipient. `webhook` never had one and stays
  // as it is, `everybody` still reaches all administrators, and `off` stays off although a
  // recipient is left.
  expect(unsubscribeAdminFromAllAlerts({ email: me, id: '7' }, alerts)).toEqual([
    { enabled: false, alertDestinations: { emails: [] } },
    { enabled: true, alertDestinations: { emails: [], mobileAdminIds: ['8'] } },
    { enabled: true, alertDestinations: { allAdmins: true, emails: [] } },
    alerts.webhook,
    { enabled: false, alertDestinations: { emails: ['a@b.c'] } },
  ]);
});

it('counts the alerts that are on by hardware', () => {
  // Five alerts are on, but the counts add up to 1 + 2 + 1 = 4: a type that belongs to no category
  // is left out instead of failing. `switchDown` is off and doesn't count.
  const on = ['usageAlert', 'applianceDown', 'vrrp', 'gatewayDown', 'somethingNew'];
  const alerts = [...on.map((type) => ({ type, enabled: true })), { type: 'switchDown', enabled: false }];
  expect(getNumberOfAlertsEnabledByCategory({ alerts })).toEqual({
    numNetworkWideEnabled: 1,
    numSecurityApplianceEnabled: 2,
    numSwitchEnabled: 0,
    numSensorEnabled: 0,
    numCameraEnabled: 0,
    numWirelessEnabled: 1,
  });
});
