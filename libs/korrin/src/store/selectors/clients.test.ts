/*
 * Checks the client selectors against small states built on the spot. `withClients` puts network
 * clients and two managed devices into the current network N_1, and the groups of tests then add
 * SSIDs, a gateway or application usage as further slices. Times are counted back from now, so the
 * expected order by activity doesn't depend on the date of the run. Several expectations compare
 * identity with `toBe`, because memoised selectors must return the same object while their data is
 * unchanged.
 */
import { recordedReports } from '@korrin/platform/crashReports';
import { stateWith } from '@test/rootState';
import { describe, expect, it, test } from 'vitest';
import type { NetworkClient } from '../records';
import type { RootState } from '../state';
import type { ClientPolicyEntry } from './clientConnections';
import {
  clientsSelector,
  counterSetsState,
  getBlockedNetworksForClient,
  getClientDataByMac,
  getLimitedNetworksForClient,
  makeApplicationTotalUsageSelector,
  makeClientsByApplicationForSSIDSelector,
  makeClientsByApplicationSelector,
  selectAllClients,
  selectClients,
} from './clients';

const fresh = stateWith();
const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000);

/**
 * The MAC follows from the id, so client b has 'mac b'. The managed device `till` carries the same
 * MAC, which makes the two one machine.
 */
const client = (id: string, fields: Partial<NetworkClient> = {}): NetworkClient => ({
  id,
  mac: `mac ${id}`,
  lastSeen: minutesAgo(60),
  ...fields,
});
const network = (productTypes: string[]): Partial<RootState> => ({
  kvoconf: { ...fresh.kvoconf, currentNetwork: 'N_1' },
  api: {
    ...fresh.api,
    orgNetworks: [{ id: 'N_1', name: 'Café', organizationId: '1', productTypes, timeZone: 'UTC' }],
  },
});
/**
 * `slices` is spread last and replaces whole slices, so a test that passes one must spread the old
 * contents itself if it needs them. `spare` has no MAC and stays an entry of its own; its
 * `lastConnected` is in seconds, hence the division by 1000.
 */
const withClients = (clients: NetworkClient[], slices: Partial<RootState> = {}) =>
  stateWith({
    ...network(['wireless']),
    clients: { ...fresh.clients, items: Object.fromEntries(clients.map((item) => [item.id, item])) },
    orvanta: {
      ...fresh.orvanta,
      devices: {
        till: { id: 'till', name: 'Till', wifiMac: 'mac b', lastConnected: 0 },
        spare: { id: 'spare', name: 'Spare', tags: ['shelf'], lastConnected: minutesAgo(1).getTime() / 1000 },
      },
    },
    ...slices,
  });

const idsOf = (clients: readonly { id: string }[]) => clients.map(({ id }) => id);

describe('the lists of clients', () => {
  const state = withClients([
    client('a', { usage: { sent: 1, recv: 1, total: 2 }, lastSeen: minutesAgo(90) }),
    client('b', { usage: { sent: 4, recv: 5, total: 9 }, nodeId: '7' }),
  ]);
  const isClientConnected = ({ id }: { id: string }) => id === 'spare';

  it('hold each client and managed device once', () => {
    // Two clients and two managed devices make three entries, since `till` and b merge by MAC.
    expect(idsOf(clientsSelector(state))).toEqual(['spare', 'a', 'b']);
    // A new root state with another search text leaves the inputs of `clientsSelector` untouched,
    // so the very same array has to come back.
    const changedElsewhere = { ...state, search: { CLIENTS: 'x' } };
    expect(clientsSelector(changedElsewhere)).toBe(clientsSelector(state));
  });

  it('show network clients by usage, managed devices by presence', () => {
    // Client b has used 9 in total and a 2.
    expect(idsOf(selectClients(state, { isClientConnected }))).toEqual(['b', 'a']);
    // Here b appears as the merged entry of `till`. It isn't connected, so `spare` precedes it.
    expect(idsOf(selectClients(state, { isClientConnected, isOv: true }))).toEqual(['spare', 'b']);
    // The managed list reads its text under its own key, OV_CLIENTS, and "SHELF" finds the tag
    // "shelf" whatever the case.
    const searched = { ...state, search: { OV_CLIENTS: 'SHELF' } };
    expect(idsOf(selectClients(searched, { isClientConnected, isOv: true }))).toEqual(['spare']);
  });

  it('show the most recently active first', () => {
    // The last activity lies 1, 60 and 90 minutes back. The `lastConnected` of 0 that `till` has
    // doesn't push b to the end, because the merged entry is dated by `lastSeen`.
    expect(idsOf(selectAllClients(state, { isClientConnected }))).toEqual(['spare', 'b', 'a']);
  });

  it('stand a client that was never seen, and report a time that nobody can read', () => {
    // Without `lastSeen` the date of a is 0, which puts it last instead of failing.
    const unseen = withClients([client('a', { lastSeen: undefined }), client('b')]);
    expect(idsOf(selectAllClients(unseen, { isClientConnected }))).toEqual(['spare', 'b', 'a']);
    // This is a Date object whose time is NaN, so the fallback for missing times doesn't catch it.
    const broken = withClients([client('a', { lastSeen: new Date('yesterday') })]);
    const message =
      /^error in selectors\/clients getDate: client=.* \| isOV=false \| lastConnected=Invalid Date$/;
    expect(() => selectAllClients(broken, { isClientConnected })).toThrow(message);
    // The report must be recorded as well as thrown; `at(-1)` takes the latest, whatever was
    // recorded before.
    expect(recordedReports().at(-1)?.error).toMatch(message);
  });

  it('know the device of a client, whatever form its id has', () => {
    // The `nodeId` '7' of client b leads to this device by its `id`, not by the serial that is its
    // key.
    const devices = { P6: { serial: 'P6', id: '7' } };
    expect(getClientDataByMac({ ...state, devices }, { id: 'b' })).toMatchObject({
      clientId: 'b',
      client: { id: 'b' },
      device: { serial: 'P6' },
    });
    // `spare` has no `nodeId`, so it gets the empty device. An unknown id gets one too, and is
    // still echoed as `clientId`.
    expect(getClientDataByMac({ ...state, devices }, { id: 'spare' }).device).toEqual({});
    expect(getClientDataByMac(state, { id: 'x' })).toEqual({ clientId: 'x', client: undefined, device: {} });
  });
});

describe('where a client is blocked or limited', () => {
  // Number 3 is enabled but unconfigured by its name, which is why the expected results below stop
  // at number 2.
  const ssids = {
    N_1: {
      networkId: 'N_1',
      wireless: [0, 1, 2, 3].map((number) => ({
        number,
        name: number === 3 ? 'Unconfigured SSID 4' : `Wi-Fi ${number}`,
        enabled: true,
      })),
    },
  };
  const gateway = { P6: { serial: 'P6', model: 'QZ25', networkId: 'N_1' } };
  const withoutGateway = withClients([], { ssids });
  const withGateway = withClients([], { ssids, devices: gateway, ...network(['appliance']) });

  // The columns are the title, the state, the client's policies, the expected `wired` flag and the
  // expected flags of SSIDs 0, 1 and 2.
  test.each<[string, RootState, ClientPolicyEntry[], boolean, boolean[]]>([
    ['nowhere', withGateway, [{ policy: '-1' }], false, [false, false, false]],
    ['everywhere', withGateway, [{ policy: '1' }], true, [true, true, true]],
    ['everywhere without a gateway', withoutGateway, [{ policy: '1' }], false, [true, true, true]],
    ['on the wire', withGateway, [{ policy: '1', type: 'wired' }], true, [false, false, false]],
    [
      'on a wire that is not there',
      withoutGateway,
      [{ policy: '1', type: 'wired' }],
      false,
      [false, false, false],
    ],
    [
      'on one SSID',
      withGateway,
      [{ policy: '1', type: 'wireless', ssidNumber: 2 }],
      false,
      [false, false, true],
    ],
  ])('blocked %s', (_, state, policies, wired, blocked) => {
    // Spreading the array turns positions into SSID numbers: [false, false, true] becomes { 0:
    // false, 1: false, 2: true }.
    expect(getBlockedNetworksForClient(state, { client: { policies } })).toEqual({
      wired,
      ssids: { ...blocked },
    });
  });

  it('limited by group policies alone', () => {
    // Policy '0' is predefined and so no limit, and the wired '102' has no place in a result that
    // lists SSIDs.
    const policies: ClientPolicyEntry[] = [
      { policy: '101', type: 'wireless', ssidNumber: 1 },
      { policy: '0', type: 'wireless', ssidNumber: 2 },
      { policy: '102', type: 'wired' },
    ];
    const { ssids: limited } = getLimitedNetworksForClient(withGateway, { client: { policies } });
    // Compares entries because `toEqual` treats a key that holds undefined like a missing key, and
    // the SSIDs without a limit must be present.
    expect(Object.entries(limited)).toEqual([
      ['0', undefined],
      ['1', '101'],
      ['2', undefined],
    ]);
    const everywhere = getLimitedNetworksForClient(withGateway, {
      client: { policies: [{ policy: '101' }] },
    });
    expect(everywhere.ssids).toEqual({ 0: '101', 1: '101', 2: '101' });
  });
});

describe('the traffic of one application', () => {
  // Rule 5 gives the name "Mail", and the usage data below is keyed by that name rather than by
  // the rule's id.
  const entities = {
    ...fresh.entities,
    networkCounterSets: { N_1: { 19: { rules: { 5: { name: 'Mail' }, 6: { name: 'Chess' } } } } },
  };
  // Client a is connected by the number 1 and b by the text '1'. The rows keep that difference,
  // and the filter for SSID 1 lets only a through.
  const state = withClients(
    [
      client('a', { description: 'Till', products: 'r', connectedBy: 1 }),
      client('b', { products: 'r', connectedBy: '1' }),
      client('c'),
    ],
    { entities },
  );
  const used = (received: number, sent: number) => ({ Mail: { received, sent } });
  const applicationUsages = {
    a: used(1, 1),
    b: used(2, 4),
    gone: used(1, 1),
    c: { Chess: { received: 0, sent: 0 } },
  };
  const withUsage = { ...state, clients: { ...state.clients, applicationUsages } };

  it('is split over the clients that the list knows', () => {
    // Mail adds up to 2 + 6 + 2 = 10. The last 2 belong to `gone`, which is not in the list and
    // gets no row, so the shares below come to 0.8.
    expect(makeApplicationTotalUsageSelector()(withUsage, { applicationId: '5' })).toBe(10);
    expect(makeClientsByApplicationSelector()(withUsage, { applicationId: '5' })).toEqual([
      { id: 'b', children: 'mac b', ssidNumber: '1', usage: 6, percent: 0.6 },
      { id: 'a', children: 'Till', ssidNumber: 1, usage: 2, percent: 0.2 },
    ]);
    const onSsid = makeClientsByApplicationForSSIDSelector(1);
    expect(idsOf(onSsid(withUsage, { applicationId: '5' }))).toEqual(['a']);
  });

  it('is a share of 0 where there is none', () => {
    // Client c has a record for Chess with no traffic, so the total is 0 and a plain division
    // would give NaN.
    expect(makeClientsByApplicationSelector()(withUsage, { applicationId: '6' })).toMatchObject([
      { percent: 0 },
    ]);
    expect(makeClientsByApplicationSelector()(fresh, { applicationId: '5' })).toEqual([]);
    expect(makeApplicationTotalUsageSelector()(fresh, { applicationId: '5' })).toBe(0);
    // Two separately built states must yield the identical object, or selectors that read it would
    // recompute for nothing.
    expect(counterSetsState(fresh)).toBe(counterSetsState(stateWith({ search: {} })));
  });
});
