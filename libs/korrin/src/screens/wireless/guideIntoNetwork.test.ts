/*
 * Tests how the app puts a phone into a Wi-Fi network, and the guide that first waits for the
 * network's devices. The mocks and the tests share the `phone` object: the mocks read its state
 * and record attempts to join and the titles of dialogs. `loadBuild` loads the tested module for
 * one platform at a time. Time is simulated, so nothing scheduled happens until a test advances
 * the clock.
 */
import { loadBuild } from '@test/loadBuild';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

/**
 * Vitest moves `vi.mock` above the other code, so the state that the mocks use has to be hoisted
 * as well.
 */
const phone = vi.hoisted(() => ({
  version: '17.2',
  ssid: 'Old',
  joins: [] as unknown[],
  join: async () => {},
  location: 'granted',
  listeners: new Set<(report: { type: string }) => void>(),
  answers: [] as string[],
  asked: [] as string[],
}));
vi.mock('@korrin/platform/wifi', () => ({
  getCurrentSsid: async () => phone.ssid,
  scan: async () => [],
  joinNetwork: (network: unknown) => {
    phone.joins.push(network);
    // Looks up `join` at each call, so a test can replace it after the module has loaded.
    return phone.join();
  },
  onConnectivityChange: (listener: () => void) => {
    phone.listeners.add(listener);
    return () => phone.listeners.delete(listener);
  },
}));
vi.mock('@korrin/platform/deviceInfo', () => ({
  getSystemVersion: () => phone.version,
  isEmulator: () => false,
}));
vi.mock('@korrin/platform/permissions', () => ({ requestLocation: async () => phone.location }));
vi.mock('@korrin/domain/dialogs', () => ({
  ALERT_BUTTONS: {},
  showAlert: (title: string) => phone.asked.push(title),
  // Takes the prepared answers in order, and gives undefined when none is left.
  ask: async (title: string) => {
    phone.asked.push(title);
    return phone.answers.shift();
  },
}));

/**
 * The name must change before the listeners are told, since they may ask for it at once. Advancing
 * by 0 ms lets their promises settle.
 */
const enter = async (ssid: string) => {
  phone.ssid = ssid;
  for (const listener of phone.listeners) listener({ type: 'wifi' });
  await vi.advanceTimersByTimeAsync(0);
};

beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(phone, { version: '17.2', ssid: 'Old', join: async () => {}, location: 'granted' });
  // Empties the arrays in place, which keeps the references to them valid.
  for (const list of [phone.joins, phone.answers, phone.asked]) list.length = 0;
  phone.listeners.clear();
});
afterEach(() => {
  vi.useRealTimers();
});

const wifi = (os: 'ios' | 'android' | 'web') => loadBuild({ os }, () => import('./wifiUtils'));

// 'Tiramisu' stands for a version without a number, which must count as unable.
it.each([
  ['ios', '10.3.1', false],
  ['ios', '11.0', true],
  ['android', '9', true],
  ['android', 'Tiramisu', false],
  ['web', '128.0', false],
] as const)('%s %s can be put into a network: %s', async (os, version, can) => {
  phone.version = version;
  expect((await wifi(os)).canAutoConnectToWifi()).toBe(can);
});

it('waits until the phone is in the network, and then leaves it alone', async () => {
  const { waitForConnection } = await wifi('ios');
  phone.join = () => Promise.reject(new Error('busy'));
  const waiting = waitForConnection('New', 'secret-pass');
  await vi.advanceTimersByTimeAsync(4000);
  // Each attempt was rejected, yet the app kept trying: three attempts within 4 seconds.
  expect(phone.joins).toHaveLength(3);
  // Joining some other network must not end the waiting.
  await enter('Neighbour');
  await enter('New');
  expect(await waiting).toBe('New');
  expect(phone.listeners.size).toBe(0);
  // A timer left over would try to join again later.
  expect(vi.getTimerCount()).toBe(0);
});

it('gives up when the time is over, or at once when the user refuses', async () => {
  const ios = await wifi('ios');
  // The handler is attached before the clock moves, or the rejection would go unhandled.
  const late = ios.waitForConnection('New').catch((reason: unknown) => reason);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await late).toBe('Took too long to connect to the SSID');

  const android = await wifi('android');
  phone.location = 'denied';
  const refused = await android.waitForConnection('New').catch((reason: unknown) => reason);
  expect(android.isUserDenialError(refused)).toBe(true);
  expect(phone.asked).toEqual(['Location request']);
  expect(phone.listeners.size).toBe(0);
});

const guide = async (os: 'ios' | 'web', getNodes: () => Promise<object[]>) => {
  const { guideIntoNetwork } = await loadBuild({ os }, () => import('./guideIntoNetwork'));
  const control = new AbortController();
  const end = vi.fn();
  // Not awaited, because the guide can only finish once the test advances the clock.
  void guideIntoNetwork({
    name: 'New',
    psk: '',
    signal: control.signal,
    getNodes: getNodes as Parameters<typeof guideIntoNetwork>[0]['getNodes'],
  }).then(end);
  return { control, end };
};
const ready = [{ config_up_to_date: true, firmware_up_to_date: true, active: true }];

it('joins once the devices are configured, again and again if the user wants', async () => {
  const getNodes = vi.fn(async () => ready);
  const { end } = await guide('ios', getNodes);
  // One millisecond short of 30 seconds, the devices must not have been asked yet.
  await vi.advanceTimersByTimeAsync(29_999);
  expect(getNodes).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  await vi.advanceTimersByTimeAsync(4999);
  expect(phone.joins).toEqual([]);
  // Has to be prepared before the dialog asks. It makes the guide try again after the first
  // attempt has run out of time.
  phone.answers.push('positive');
  // The single millisecond completes the 5 seconds after which the first attempt starts. That one
  // fails after another 30 seconds, and the answer brings the second.
  await vi.advanceTimersByTimeAsync(1 + 30_000);
  expect(phone.asked).toEqual(['Error']);
  expect(phone.joins).toHaveLength(2);
  await enter('New');
  expect(end).toHaveBeenCalledExactlyOnceWith({ isUpToUser: false });
  expect(vi.getTimerCount()).toBe(0);
});

it('leaves the joining to the user where the app cannot do it', async () => {
  const { end } = await guide('web', async () => ready);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(end).toHaveBeenCalledExactlyOnceWith({ isUpToUser: true });
});

it('drops an answer that comes after the user has left', async () => {
  let answer = (_: object[]) => {};
  const { control, end } = await guide('ios', () => new Promise((resolve) => (answer = resolve)));
  // `getNodes` is first called after 30 seconds. Before that, `answer` is still the empty
  // function.
  await vi.advanceTimersByTimeAsync(30_000);
  control.abort();
  answer(ready);
  // Much longer than all the waiting times above together, so a late attempt or dialog would show.
  await vi.advanceTimersByTimeAsync(500_000);
  expect(end).not.toHaveBeenCalled();
  expect([phone.joins, phone.asked]).toEqual([[], []]);
});
