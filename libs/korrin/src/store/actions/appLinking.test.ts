import type { PushPayload } from '@korrin/platform/push';
import { type Answers, openActionStore } from '@test/actionStore';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';

const push = vi.hoisted(() => ({
  getPermission: vi.fn(),
  requestPermission: vi.fn(),
  getPushToken: vi.fn(),
  onNotificationTap: vi.fn(() => () => {}),
  onForegroundNotification: vi.fn(() => () => {}),
  getLaunchNotification: vi.fn(),
}));
vi.mock('@korrin/platform/push', () => push);

beforeEach(() => {
  push.getPermission.mockResolvedValue('granted');
  push.getPushToken.mockResolvedValue('token-of-the-phone');
  push.getLaunchNotification.mockResolvedValue(null);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const open = (os: 'ios' | 'android', answers: Answers = {}) =>
  openActionStore({ os }, { 'POST /mobile/register_session': {}, ...answers }, async () => ({
    ...(await import('./appLinking')),
    ...(await import('@korrin/platform/crashReports')),
  }));

describe('push notifications after a sign-in', () => {
  test.each([
    ['ios', 'undetermined', 'granted', true],
    ['ios', 'undetermined', 'denied', false],
    // Who refused once isn't asked again; the phone is still registered.
    ['ios', 'denied', undefined, true],
    ['android', 'undetermined', 'denied', true],
  ] as const)('%s, %s, answered %s', async (os, permission, answer, isRegistered) => {
    push.getPermission.mockResolvedValue(permission);
    push.requestPermission.mockResolvedValue(answer);
    const startLinks = vi.fn(async () => {});
    const { dispatch, initAppLinking, sent, recordedReports } = await open(os);
    await dispatch(initAppLinking(startLinks));
    const registration = sent.find(({ call }) => call === 'POST /mobile/register_session');
    expect(registration?.body).toEqual(
      isRegistered
        ? { device_token: 'token-of-the-phone', device_type: 'web', udid: expect.any(String) }
        : undefined,
    );
    expect(recordedReports()).toHaveLength(isRegistered ? 0 : 1);
    expect(startLinks).toHaveBeenCalledOnce();
  });

  test('a push service that never answers keeps nobody out', async () => {
    push.getPushToken.mockReturnValue(new Promise(() => {}));
    const startLinks = vi.fn(async () => {});
    const { dispatch, initAppLinking } = await open('ios');
    vi.useFakeTimers();
    const done = dispatch(initAppLinking(startLinks));
    await vi.advanceTimersByTimeAsync(10_000);
    await done;
    expect(startLinks).toHaveBeenCalledOnce();
  });
});

describe('the notification that started the app', () => {
  const device = { serial: 'R7KM-1111-1111', networkId: 'N_1' };
  const found: Answers = {
    'GET /n/bar/manage/nodes/json': { nodes: { 42: { serial: device.serial } } },
    'GET /api/v1/devices/R7KM-1111-1111': device,
  };
  const sensor = { event_type: 'sensor_battery_low', ng_eid: 'bar', node_id: '42', timestamp: 5 };

  test.each<[PushPayload, object | undefined]>([
    [
      { event_type: 'weekly_presence' },
      { screen: 'LocationAnalytics', params: { initialTimespan: 604_800 } },
    ],
    [
      { event_type: 'client_connectivity' },
      { screen: 'SettingsStack', params: { screen: 'TrackedClients' } },
    ],
    [sensor, { screen: 'DeviceDetails', params: { serial: device.serial, timestamp: 5 } }],
    [{ event_type: 'stopped_reporting', ng_eid: 'bar' }, undefined],
    [{ ...sensor, event_type: 'dhcp_nak' }, undefined],
  ])('%o opens its screen once there are navigators', async (payload, link) => {
    push.getLaunchNotification.mockResolvedValue(payload);
    const { dispatch, initAppLinking, getState } = await open('ios', found);
    dispatch({ type: 'SET_CURRENT_NETWORK', networkId: 'N_1' });
    await dispatch(initAppLinking(async () => {}));
    await vi.waitFor(() => expect(getState().navigation.pendingAppLink).toEqual(link));
  });
});
