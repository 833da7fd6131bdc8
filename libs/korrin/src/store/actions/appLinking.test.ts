/*
 * Checks how a sign-in sets up push notifications and app links, and how a tapped notification
 * ends at a screen. The platform's push and link modules are replaced by mocks, and the store
 * works with canned answers. A test adjusts the mocks, opens a store, starts the listeners, and
 * then looks at the requests sent, the pending link in the state or the call to the navigator.
 */
import type { PushPayload } from '@korrin/platform/push';
import { type Answers, openActionStore } from '@test/actionStore';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';

/**
 * Vitest moves `vi.mock` calls above the imports, so the objects that their factories use have to
 * be hoisted as well. The two listeners return an empty stop function, and the tap listener's
 * parameter is typed so that tests can take the callback out of the recorded call and play a tap.
 */
const push = vi.hoisted(() => ({
  getPermission: vi.fn(),
  requestPermission: vi.fn(),
  getPushToken: vi.fn(),
  onNotificationTap: vi.fn((_follow: (payload: PushPayload) => void) => () => {}),
  onForegroundNotification: vi.fn(() => () => {}),
  getLaunchNotification: vi.fn(),
}));
vi.mock('@korrin/platform/push', () => push);

const links = vi.hoisted(() => ({ getInitialURL: vi.fn(), onURL: vi.fn(), openSettings: vi.fn() }));
vi.mock('@korrin/platform/links', () => links);

const device = vi.hoisted(() => ({ isEmulator: vi.fn(() => false) }));
// Only the emulator check is replaced. The rest of the module stays real, including the names and
// ids that go into the registration.
vi.mock('@korrin/platform/deviceInfo', async (original) => ({ ...(await original<object>()), ...device }));

// The starting point is a phone that has granted the permission, has a token and was opened by
// neither a link nor a notification.
beforeEach(() => {
  push.getPermission.mockResolvedValue('granted');
  push.getPushToken.mockResolvedValue('token-of-the-phone');
  push.getLaunchNotification.mockResolvedValue(null);
  links.getInitialURL.mockResolvedValue(null);
  // The reset also clears the recorded calls, because several tests count them. It removes the
  // return value too, which has to be set again: the listener code keeps it and calls it later.
  links.onURL.mockReset().mockReturnValue(() => {});
});
// Keeps the fake clock of one test, and any stubbed globals, out of the next test.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * The registration answer is added to the caller's own object, not to a copy. The last test relies
 * on this when it changes its answers while the store is in use.
 */
const open = (os: 'ios' | 'android', answers: Answers = {}) =>
  openActionStore({ os }, Object.assign(answers, { 'POST /mobile/register_session': {} }), async () => ({
    ...(await import('./appLinking')),
    ...(await import('@korrin/platform/crashReports')),
    ...(await import('@korrin/domain/navRef')),
  }));

describe('push notifications after a sign-in', () => {
  // The columns are the system, the permission so far, the answer to the request and whether the
  // phone gets registered. A refusal at the prompt stops the registration on iOS, but not on
  // Android.
  test.each([
    ['ios', 'undetermined', 'granted', true],
    ['ios', 'undetermined', 'denied', false],
    // A user who has refused isn't asked again, but the phone is still registered.
    ['ios', 'denied', undefined, true],
    ['android', 'undetermined', 'denied', true],
  ] as const)('%s, %s, answered %s', async (os, permission, answer, isRegistered) => {
    push.getPermission.mockResolvedValue(permission);
    push.requestPermission.mockResolvedValue(answer);
    const { dispatch, initAppLinking, sent, recordedReports } = await open(os);
    await dispatch(initAppLinking(() => {}));
    // If nothing was registered, `find` gives undefined, and so does the body below, which is what
    // the refused row expects.
    const registration = sent.find(({ call }) => call === 'POST /mobile/register_session');
    expect(registration?.body).toEqual(
      isRegistered
        ? { device_token: 'token-of-the-phone', device_type: 'web', udid: expect.any(String) }
        : undefined,
    );
    // The refused row ends in the catch of `initAppLinking`, which leaves exactly one report.
    expect(recordedReports()).toHaveLength(isRegistered ? 0 : 1);
    // Links must work in every row, also after push notifications have failed.
    expect(links.onURL).toHaveBeenCalledOnce();
  });

  test('a push service that never answers keeps nobody out', async () => {
    // A promise that never settles plays the silent service, so only a time limit can end the
    // wait.
    push.getPushToken.mockReturnValue(new Promise(() => {}));
    const { dispatch, initAppLinking } = await open('ios');
    // The fake clock starts after the store has opened and before the dispatch, so that the time
    // limit is set on the clock that the test moves.
    vi.useFakeTimers();
    const done = dispatch(initAppLinking(() => {}));
    // The clock has to move before `done` is awaited. The other way round, the test would hang,
    // because fake time stands still on its own.
    await vi.advanceTimersByTimeAsync(10_000);
    await done;
    expect(links.onURL).toHaveBeenCalledOnce();
  });

  test('the simulator has no token to register', async () => {
    // Holds for a single call, after which the mock answers false again for the tests that follow.
    device.isEmulator.mockReturnValueOnce(true);
    const { dispatch, initAppLinking, calls } = await open('ios');
    await dispatch(initAppLinking(() => {}));
    expect(calls()).toEqual([]);
  });
});

describe('links from outside', () => {
  test('a link with a token runs once, a screen opens again at each start, and one listener stays', async () => {
    const { initAppLinkListener } = await open('ios');
    const stop = vi.fn();
    links.onURL.mockReturnValue(stop);
    const handler = vi.fn();
    // Each link is there for two starts. The one with a token reaches the handler at the first
    // start only, the screen at both, which makes three calls.
    for (const url of ['x://a/verify_email?token=1', 'x://a/app/Home']) {
      links.getInitialURL.mockResolvedValue(url);
      await initAppLinkListener(handler);
      await initAppLinkListener(handler);
    }
    expect(handler.mock.calls.flat()).toEqual([
      'x://a/verify_email?token=1',
      'x://a/app/Home',
      'x://a/app/Home',
    ]);
    // Four listeners are registered and each new one stops the one before it, so three are stopped
    // and the last stays active.
    expect(stop).toHaveBeenCalledTimes(3);
    expect(links.onURL).toHaveBeenLastCalledWith(handler);
  });
});

describe('a tapped notification', () => {
  const sensorDevice = { serial: 'R7KM-1111-1111', networkId: 'N_1' };
  // A notification names a network and a node but no serial number. The first answer turns node 42
  // into a serial number, and the second gives the device with that serial number.
  const found: Answers = {
    'GET /n/bar/manage/nodes/json': { nodes: { 42: { serial: sensorDevice.serial } } },
    'GET /api/v1/devices/R7KM-1111-1111': sensorDevice,
  };
  const sensor = { event_type: 'sensor_battery_low', ng_eid: 'bar', node_id: '42', timestamp: 5 };

  const sensorScreen = { screen: 'DeviceDetails', params: { serial: sensorDevice.serial, timestamp: 5 } };
  const olderScreen = { screen: 'HardwareDetails', params: { serialNumber: sensorDevice.serial } };
  // With `initial: false`, the tab keeps its own first screen below the opened one, so the user
  // can go back to it.
  const onTab = (tab: string, screen: string, params?: object) => ({
    screen: tab,
    params: { screen, params, initial: false, pop: true },
  });

  // The network matches that of `sensorDevice`, and the flag decides which of the two layouts the
  // expected screens belong to.
  const signIn = async (isNewerLayout: boolean, answers = found) => {
    const app = await open('ios', answers);
    app.dispatch({ type: 'ORG_CHOSEN' });
    app.dispatch({ type: 'SET_CURRENT_NETWORK', networkId: 'N_1' });
    app.dispatch({ type: 'USER_TOGGLED_QUELLON_ALPHA_FEATURE', payload: { quellonTheme: isNewerLayout } });
    return app;
  };

  // The last two rows expect no link: one payload names no node, and the other has a node but a
  // different event type.
  test.each<[PushPayload, boolean, object | undefined]>([
    [
      { event_type: 'weekly_presence' },
      false,
      { screen: 'LocationAnalytics', params: { initialTimespan: 604_800 } },
    ],
    [{ event_type: 'weekly_presence' }, true, onTab('AlertsTab', 'PresenceReport', { networkId: 'N_1' })],
    [{ event_type: 'client_connectivity' }, false, onTab('SettingsStack', 'TrackedClients')],
    [{ event_type: 'client_connectivity' }, true, onTab('AlertsTab', 'TrackedClients', { networkId: 'N_1' })],
    [sensor, true, sensorScreen],
    [sensor, false, olderScreen],
    [{ event_type: 'stopped_reporting', ng_eid: 'bar' }, true, undefined],
    [{ ...sensor, event_type: 'dhcp_nak' }, true, undefined],
  ])('%o opens its screen once there are navigators (newer layout: %s)', async (payload, isNewer, link) => {
    push.getLaunchNotification.mockResolvedValue(payload);
    const { dispatch, initAppLinking, getState } = await signIn(isNewer);
    await dispatch(initAppLinking(() => {}));
    // The link may be set only after further requests, so the check is repeated until it holds.
    await vi.waitFor(() => expect(getState().navigation.pendingAppLink).toEqual(link));
  });

  // 'stall' is the `eid` of a known site, so the screen opens for that site's id, N_2. 'elsewhere'
  // matches no site, so the plain list of alerts opens instead.
  test.each([
    ['stall', onTab('AlertsTab', 'TrackedClients', { networkId: 'N_2' })],
    ['elsewhere', onTab('AlertsTab', 'Alerts')],
  ])('about a client of "%s" opens where its site says, with all sites chosen', async (ng_eid, link) => {
    push.getLaunchNotification.mockResolvedValue({ event_type: 'client_connectivity', ng_eid });
    const { dispatch, initAppLinking, getState } = await signIn(true);
    dispatch({ type: 'SET_CURRENT_ORGANIZATION', organization: '1' });
    // With null as the current network, the site can come only from the notification.
    dispatch({ type: 'SET_CURRENT_NETWORK', networkId: null });
    const sites = [{ id: 'N_2', eid: 'stall', organizationId: '1', productTypes: ['wireless'] }];
    dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', response: sites });
    await dispatch(initAppLinking(() => {}));
    await vi.waitFor(() => expect(getState().navigation.pendingAppLink).toEqual(link));
  });

  // The last column holds the arguments for `navigate`. The first tab has a 'DeviceDetails' route
  // and opens the device in place; the second has none, so the device opens in 'MonitorTab'.
  test.each([
    [
      'AlertsTab',
      ['Alerts', 'DeviceDetails'],
      ['DeviceDetails', { serial: sensorDevice.serial, timestamp: 5 }],
    ],
    ['InsightsTab', ['Insights'], ['MonitorTab', { ...sensorScreen, initial: false }]],
  ])('opens a device over the %s, if that has devices', async (tab, routeNames, expected) => {
    const { dispatch, initAppLinking, navRef } = await signIn(true);
    await dispatch(initAppLinking(() => {}));
    // With a navigator that is ready, the link goes straight to `navigate` instead of waiting in
    // the state.
    vi.spyOn(navRef, 'isReady').mockReturnValue(true);
    vi.spyOn(navRef, 'getCurrentRoute').mockReturnValue({ name: tab, key: tab });
    vi.spyOn(navRef, 'getRootState').mockReturnValue({
      ...{ type: 'tab', stale: false, key: 'tabs', index: 0, routeNames: ['AlertsTab', 'InsightsTab'] },
      routes: [{ name: tab, key: tab, state: { index: 0, routeNames, routes: [{ name: routeNames[0] }] } }],
    });
    const navigate = vi.spyOn(navRef, 'navigate').mockReturnValue();
    // The last call belongs to the store of this test; earlier tests may have registered callbacks
    // of their own.
    const [tap] = push.onNotificationTap.mock.lastCall ?? [];
    tap?.(sensor);
    await vi.waitFor(() => expect(navigate).toHaveBeenCalledWith(...expected));
  });

  test.each([
    ['nobody is signed in', false],
    ['the session turns out to be over', true],
  ])('waits for the next sign-in when %s', async (_when, isSignedIn) => {
    // A copy, so that the failing node list doesn't end up in `found`, which other tests share.
    const answers = { ...found, 'GET /n/bar/manage/nodes/json': { errors: ['Session expired'] } };
    const { dispatch, initAppLinking, getState } = await signIn(false, answers);
    await dispatch(initAppLinking(() => {}));
    // The sign-out comes after the listeners have started, so the tap below arrives while nobody
    // is signed in.
    if (!isSignedIn) dispatch({ type: 'RESET_LOGIN_STATE' });
    const [tap] = push.onNotificationTap.mock.lastCall ?? [];
    tap?.(sensor);
    await vi.waitFor(() => expect(getState().auth.isAuthenticated).toBe(false));
    // Wait for everything that the request has triggered.
    await new Promise((resolve) => setTimeout(resolve));
    expect(getState().navigation.pendingAppLink).toBeUndefined();
    // Puts the working node list back into the object that the store already uses. After the new
    // sign-in, the earlier tap is followed without a second one.
    Object.assign(answers, found);
    dispatch({ type: 'SET_CURRENT_NETWORK', networkId: 'N_1' });
    dispatch({ type: 'ORG_CHOSEN' });
    await dispatch(initAppLinking(() => {}));
    await vi.waitFor(() => expect(getState().navigation.pendingAppLink).toEqual(olderScreen));
  });
});
