/*
 * Checks the wireless health selectors through their versions for the whole state. `withHealth`
 * builds a state with two access points and four SSIDs on the current network, and each test adds
 * the statistics it needs. The cases cover ratios, the most common failure, latency, the worst
 * SSID and access point, and the list of failed connections. Several of them pin down what happens
 * with ties, zeros and missing data.
 */
import { stateWith } from '@test/rootState';
import { describe, expect, it, test } from 'vitest';
import type { RootState } from '../state';
import * as read from './wirelessHealth';

const fresh = stateWith();
/**
 * By default the failures belong to one client at one access point, so a test names only what
 * differs.
 */
const failure = (ssidNumber: number, serial = 'P6A', clientMac = 'aa:bb') => ({
  ssidNumber,
  serial,
  clientMac,
  failureStep: 'auth',
});
/**
 * 20 attempts in all, 4 of them failed: a failure ratio of 4 / 20 = 0.2, with association failing
 * most often.
 */
const stats = { assoc: 2, auth: 1, dhcp: 1, dns: 0, success: 16 };

/**
 * `slices` is spread last and replaces whole slices, so a test that passes `clients` has to bring
 * the rest of that slice too.
 */
const withHealth = (wirelessHealth: Partial<RootState['wirelessHealth']>, slices: Partial<RootState> = {}) =>
  stateWith({
    kvoconf: { ...fresh.kvoconf, currentNetwork: 'N_1' },
    devices: { P6A: { serial: 'P6A', name: 'Bar' }, P6B: { serial: 'P6B', mac: 'b0' } },
    ssids: {
      N_1: {
        networkId: 'N_1',
        wireless: [0, 1, 2, 3].map((number) => ({ number, name: `Wi-Fi ${number}`, enabled: true })),
      },
    },
    wirelessHealth: { ...fresh.wirelessHealth, ...wirelessHealth },
    ...slices,
  });

describe('attempts to connect', () => {
  const nodes = { P6A: { success: 1, auth: 3 } };
  // The first client fails once in each of two stages, and the later one, DNS, is reported. The
  // second has a total of 0, for which no ratio exists.
  const clients = { 'aa:bb': { success: 0, dhcp: 1, dns: 1 }, idle: { success: 0 } };
  const state = withHealth({ connectionStats: { N_1: { summary: stats, nodes, clients } } });

  test.each([
    ['the network', undefined, 0.2, 0.8, 'Association'],
    ['an access point', { serial: 'P6A', clientMac: 'aa:bb' }, 0.75, 0.25, 'Authentication'],
    ['a client whose stages fail alike', { clientMac: 'aa:bb' }, 1, 0, 'DNS'],
    ['a client that never tried', { clientMac: 'idle' }, undefined, undefined, undefined],
    ['another network', { networkId: 'N_2' }, undefined, undefined, undefined],
  ])('of %s', (_, props, failed, succeeded, step) => {
    expect(read.getFailedConnectionsRatio(state, props)).toBe(failed);
    expect(read.getSuccessConnectionsRatio(state, props)).toBe(succeeded);
    expect(read.getMostCommonFailureStep(state, props)).toBe(step);
  });
});

// Only 10 and 21 count, which gives 15.5, rounded to 16. Counting the zero as well would give 10.
test('latency is averaged over the classes that had traffic', () => {
  const summary = {
    backgroundTraffic: { avg: 10 },
    bestEffortTraffic: { avg: 0 },
    videoTraffic: { avg: 21 },
    voiceTraffic: null,
  };
  expect(read.getAveragePacketLatency(withHealth({ latencyStats: { N_1: { summary } } }))).toBe(16);
  expect(
    read.getAveragePacketLatency(withHealth({ latencyStats: { N_1: { summary: {} } } })),
  ).toBeUndefined();
});

describe('the most trouble', () => {
  // SSIDs 1 and 3 have two failures each and SSID 2 has one, so the tie goes to 3. For client
  // `cc:dd`, SSIDs 1 and 2 tie at one, and 2 is chosen.
  const raw = [
    failure(1),
    failure(3),
    failure(3, 'P6B'),
    failure(1, 'P6B', 'cc:dd'),
    failure(2, 'P6B', 'cc:dd'),
  ];
  // `P6A` fails in 4 of 20 attempts and `P6B` in 1 of 2. The share decides, so `P6B` is worse in
  // spite of fewer failures. It has no name and is identified by its MAC.
  const nodes = { P6A: stats, P6B: { success: 1, dns: 1 } };
  const state = withHealth({ failedConnections: { N_1: { raw } }, connectionStats: { N_1: { nodes } } });

  it('is on the SSID with the most failures, the last of equal ones', () => {
    expect(read.getMostProblematicSSID(state)).toBe('Wi-Fi 3');
    expect(read.getMostProblematicSSID(state, { clientMac: 'cc:dd' })).toBe('Wi-Fi 2');
    expect(read.getMostProblematicSSID(state, { clientMac: 'ee:ff' })).toBeUndefined();
  });

  it('is at the access point where the greatest share fails', () => {
    expect(read.getMostProblematicAPIdentifier(state)).toBe('b0');
    // For one client the failures are counted instead: `aa:bb` has two at `P6A` and one at `P6B`.
    expect(read.getMostProblematicAPIdentifier(state, { clientMac: 'aa:bb' })).toBe('Bar');
    expect(read.getMostProblematicAP(state, { serial: 'P6A' })).toBeUndefined();
    // A failure ratio of 0 is no trouble, so no access point is named even though one has
    // statistics.
    const healthy = withHealth({ connectionStats: { N_1: { nodes: { P6A: { success: 5, dns: 0 } } } } });
    expect(read.getMostProblematicAP(healthy)).toBeUndefined();
  });
});

test('failed connections name what is known and can be searched', () => {
  // The second failure points to an access point, an SSID and a client that the state doesn't
  // hold, which brings out the fallbacks.
  const raw = [failure(1), failure(9, 'gone', 'cc:dd')];
  const items = { k1: { id: 'k1', mac: 'aa:bb', description: 'Till' } };
  const slices = { clients: { ...fresh.clients, items } };
  const state = withHealth({ failedConnections: { N_1: { raw } } }, slices);
  expect(read.getDisplayableFailedConnections(state)).toMatchObject([
    { apName: 'Bar', clientName: 'Till', failureStep: 'Authentication', ssidName: 'Wi-Fi 1' },
    { apName: 'unknown', apMac: 'unknown', clientName: 'cc:dd', ssidName: undefined },
  ]);
  const searched = { ...state, search: { FAILED_WIRELESS_CLIENTS: 'TILL' } };
  expect(read.getFilteredDisplayableFailedConnections(searched)).toHaveLength(1);
  // Before anything is loaded the plain list is undefined, while the filtered one is empty.
  expect(read.getDisplayableFailedConnections(fresh)).toBeUndefined();
  expect(read.getFilteredDisplayableFailedConnections(fresh)).toEqual([]);
});
