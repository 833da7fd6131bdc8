/*
 * Checks what is derived from raw client records: the display fields, policies, merged lists,
 * usage flags, online status and texts. Most cases are tables of an input and its expected result.
 * `describeClient` builds the display form of a client from a few fields, and the policy and merge
 * tests use it as well.
 */
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest';
import type { ManagedDevice, NetworkClient, Ssid } from '../records';
import {
  calculateOutlierUsage,
  clientInfo,
  clientOS,
  getLastSeenDate,
  isClientOnline,
  mergeClients,
  validateLockPin,
} from './clientDescriptors';
import { getClientIconTypeByOS } from './clientIcons';

const ssid = (number: number, enabled = true): Ssid => ({ number, name: `Wi-Fi ${number}`, enabled });
/**
 * Each SSID stands at the index of its own number, as the policy code takes the index for the
 * number. The last one is turned off and must not appear among the policies.
 */
const ssids = [ssid(0), ssid(1), ssid(2), ssid(3, false)];
/**
 * With both kinds of network present, different wired and wireless group numbers make the policy a
 * custom one.
 */
const both = { hasWired: 'N_1', hasWireless: 'N_2' };

const describeClient = (client: Partial<NetworkClient>, types = {}) =>
  clientInfo({ id: 'k1', mac: 'aa:bb', ...client }, ssids, types, false);

describe('a network client shows', () => {
  test.each([
    [{ description: 'printer.local' }, { description: 'printer' }],
    [{ description: null }, { description: 'aa:bb' }],
    [{ description: null, mac: '' }, { description: '(unknown)' }],
    [{ os: 'iPhone', manufacturer: 'Samsung Electronics' }, { os: 'Android' }],
    [{ os: 'Apple iPad', manufacturer: 'Acme' }, { os: '' }],
    [{ os: 'iPhone', manufacturer: 'Apple, Inc.' }, { os: 'iPhone' }],
    [{ os: 'Linux', manufacturer: 'Tavrin Networks' }, { os: 'Tavrin' }],
    [{ os: null }, { os: '' }],
    [
      { products: 'xr', connectedBy: 'port0' },
      { wireless: false, port: '1', ssid: undefined },
    ],
    [
      { products: 'rx', connectedBy: 'apr0v2' },
      { wireless: true, yzWireless: true, ssid: 2 },
    ],
    [
      { products: 'rx', connectedBy: 3 },
      { yzWireless: false, ssid: 3, port: '' },
    ],
    [
      { products: 'sx', connectedBy: 'port0' },
      { switch: true, port: 'port0' },
    ],
    [{ products: 'x', connectedBy: 'client_vpn' }, { port: '' }],
    [
      { products: 'r', connectedBy: null },
      { port: '', ssid: undefined },
    ],
  ])('%o', (client, expected) => {
    // Only the fields named in the row are compared. In "xr" the x comes first, so the client
    // isn't wireless and port0 shows as port 1. In "rx" with "apr0v2", the digit after the v gives
    // SSID 2. In "sx" the switch keeps its port name unchanged.
    expect(describeClient(client)).toMatchObject(expected);
  });
});

describe('the policies of a client', () => {
  const wireless = (ssidNumber: number, policy: string) => ({
    policy,
    ssidNumber,
    ssidName: `Wi-Fi ${ssidNumber}`,
    type: 'wireless',
  });

  // SSID n has the bit 2 ** (n + 1). With the masks "4,8", SSID 1 has bit 4 and gets the first
  // group, 2, while SSID 2 has bit 8 and gets 5. SSID 0 has bit 2, which is in neither mask, so it
  // has no entry. With "6,4", bit 4 is in both masks, and the last one wins: SSID 1 gets 5.
  test.each([
    ['none', {}, {}, [{ policy: '-1' }]],
    ['blocked', { wirelessGroupNums: '1', ssidMasks: '1' }, {}, [{ policy: '1' }]],
    ['a group', { wirelessGroupNums: '101', ssidMasks: '1' }, {}, [{ policy: '101' }]],
    ['a wired group', { wiredGroupNum: '101' }, {}, [{ policy: '101' }]],
    [
      'groups by SSID',
      { wirelessGroupNums: '2,5', ssidMasks: '4,8' },
      {},
      [wireless(1, '2'), wireless(2, '5')],
    ],
    [
      'the last of overlapping groups',
      { wirelessGroupNums: '2,5', ssidMasks: '6,4' },
      {},
      [wireless(0, '2'), wireless(1, '5')],
    ],
    [
      'another one on the wire',
      { wiredGroupNum: '1', wirelessGroupNums: '-1', ssidMasks: '1' },
      both,
      [{ policy: '1', type: 'wired' }, wireless(0, '-1'), wireless(1, '-1'), wireless(2, '-1')],
    ],
  ])('%s', (_, client, types, policies) => {
    expect(describeClient(client, types).policies).toEqual(policies);
  });
});

test('a managed device that the network sees stands in its client', () => {
  const devices: ManagedDevice[] = [
    { id: 'seen', name: 'Till', wifiMac: 'aa:bb', osName: 'iOS' },
    { id: 'unseen', name: 'Spare', wifiMac: 'cc:dd' },
  ];
  // A numeric `connectedBy` makes the first client wireless. The second has none and counts as
  // wired.
  const clients = [describeClient({ connectedBy: 2 }), describeClient({ id: 'k2', mac: 'ee:ff' })];
  // Devices that the network doesn't see come first, then the clients in their own order. The
  // merged entry has the client's id, and the device's id moves to `ovId`.
  expect(mergeClients(devices, new Set(['aa:bb', 'ee:ff']), clients)).toMatchObject([
    { id: 'unseen', ovId: 'unseen', clientType: 'orvanta', connectionType: 'none' },
    { id: 'k1', ovId: 'seen', name: 'Till', clientType: 'ovAndNetwork', connectionType: 'wireless' },
    { id: 'k2', clientType: 'networkOnly', connectionType: 'wired' },
  ]);
  // Lists that aren't loaded yet give an empty result.
  expect(mergeClients(undefined, new Set(), undefined)).toEqual([]);
});

test.each([
  [
    [1, 1, 900],
    [false, false, false],
  ],
  [
    [0, 0, 0, 0],
    [false, false, false, false],
  ],
  [
    [5, 5, 5, 5],
    [true, true, true, true],
  ],
  [
    [0, 0, 0, 0, 10],
    [false, false, false, false, true],
  ],
])('usages of %j stand out: %j', (totals, flags) => {
  // Keys such as k0 keep their order of insertion, so the flags line up with the totals. Purely
  // numeric keys would be sorted by value.
  const clients = totals.map((total, i) => [`k${i}`, { usage: { sent: 0, recv: total, total } }]);
  // Four equal usages above zero are all flagged, while zero is never flagged here. Among three
  // clients, not even 900 beside 1 and 1 stands out.
  expect(calculateOutlierUsage(Object.fromEntries(clients))).toEqual(flags);
});

describe('a client is online', () => {
  // The table below is built before `beforeEach` runs, so its times must come from this constant
  // and not from the clock.
  const now = new Date('2026-03-01T12:00:00Z').getTime();
  const minutesAgo = (minutes: number) => now - minutes * 60_000;
  beforeEach(() => void vi.useFakeTimers({ now }));
  afterEach(() => void vi.useRealTimers());

  // The rows lie a minute on either side of the limits, 5 minutes for network clients and 45 for
  // managed devices. `lastConnected` is in seconds, hence the division by 1000.
  it.each([
    [{ lastSeen: new Date(minutesAgo(4)) }, true],
    [{ lastSeen: new Date(minutesAgo(6)) }, false],
    [{ lastSeen: undefined }, false],
    [{ clientType: 'orvanta', lastConnected: minutesAgo(44) / 1000 }, true],
    [{ clientType: 'orvanta', lastConnected: minutesAgo(46) / 1000 }, false],
  ])('%o: %s', (client, isOnline) => {
    expect(isClientOnline(client)).toBe(isOnline);
  });
});

test.each([
  ['Chrome OS', 'chrome'],
  ['macOS', 'apple-logo'],
  ['Windows 10', 'windows-logo'],
  ['VoIP phone', 'phone'],
  ['BeOS', null],
  [undefined, null],
])('%s has the icon %s', (os, icon) => {
  expect(getClientIconTypeByOS(os)).toBe(icon);
});

// The first two rows are the same moment, once in seconds and once in milliseconds. It is 22:13 in
// UTC and one hour later in Berlin.
test.each([
  [{ clientType: 'orvanta', lastConnected: 1_700_000_000 }, 'Nov 14th, 11:13pm'],
  [{ lastSeen: new Date(1_700_000_000_000) }, 'Nov 14th, 11:13pm'],
  [{ clientType: 'orvanta' }, ''],
  [{}, ''],
])('%j was last seen "%s"', (client, text) => {
  expect(getLastSeenDate(client, 'Europe/Berlin')).toBe(text);
});

test('the maker is named once', () => {
  // "Apple iPhone" already contains its maker, so nothing is put in front.
  expect(clientOS({ os: 'Apple iPhone', manufacturer: 'Apple' })).toBe('Apple iPhone');
  expect(clientOS({ os: 'Linux', manufacturer: 'Acme' })).toBe('Acme Linux');
  expect(clientOS({ os: null, manufacturer: null })).toBe('');
});

// A PIN is a text, so leading zeros count as digits. The last row has six characters, the sixth
// being a backspace, and so passes the length check but fails the digit check.
test.each([
  ['000000', null],
  ['12345', "The pin you've entered is less than 6 digits. Please enter your full pin."],
  ['1234567', "The pin you've entered is less than 6 digits. Please enter your full pin."],
  ['12345a', 'Account pins only contain numeric digits. Please enter the correct pin.'],
  ['12345\b', 'Account pins only contain numeric digits. Please enter the correct pin.'],
])('the PIN %j', (pin, error) => {
  expect(validateLockPin(pin)).toBe(error);
});
