/*
 * Checks the device selectors: order, grouping, search, and the lookups by id, serial and port.
 * `stateOf` turns a short list of partial devices into a state whose current network is N_1, and
 * each test reads it through the selectors. Most devices carry just the fields that matter to
 * their test, so what is left out is often part of the case.
 */
import { WEEK } from '@korrin/domain/timespans';
import { stateWith } from '@test/rootState';
import { expect, it } from 'vitest';
import type { Device } from '../records';
import type { RootState } from '../state';
import * as read from './devices';

const NETWORK = 'N_1';
const fresh = stateWith();

/**
 * A device without a serial gets S0, S1 and so on by its position, and one without a `networkId`
 * belongs to the current network. `serial` is written last so that it agrees with the key.
 */
const stateOf = (devices: Partial<Device>[], slices: Partial<RootState> = {}) =>
  stateWith({
    kvoconf: { ...fresh.kvoconf, currentNetwork: NETWORK },
    devices: Object.fromEntries(
      devices.map((device, i) => {
        const serial = device.serial ?? `S${i}`;
        return [serial, { networkId: NETWORK, ...device, serial }];
      }),
    ),
    ...slices,
  });
const serials = (devices: readonly { serial: string }[]) => devices.map(({ serial }) => serial).join(' ');

it("shows the current network's devices by name, nameless ones last", () => {
  // Names sort by character code, so 'AP1' and 'Z' come before 'ap2', and the two called 'AP1' are
  // ordered by MAC. The network id '1' counts as N_1, while N_2 is left out.
  const state = stateOf([
    { serial: 'none', name: null },
    { serial: 'lower', name: 'ap2' },
    { serial: 'digits', name: 'Z', networkId: '1' },
    { serial: 'other', name: 'A', networkId: 'N_2' },
    { serial: 'second', name: 'AP1', mac: 'b' },
    { serial: 'first', name: 'AP1', mac: 'a' },
  ]);
  expect(serials(read.devicesSelector(state))).toBe('first second digits lower none');
  // A copy of the root state has the same slices, so the cached array must be returned.
  expect(read.devicesSelector({ ...state })).toBe(read.devicesSelector(state));
});

it('the hardware list has sections only for several product types', () => {
  const select = read.makeHardwareListDevices();
  // Two switches are a single product type and give a plain array. With an access point added, the
  // result is an object with one key per type, in an order of its own rather than that of the
  // devices.
  const switches = [{ model: 'QH115-8' }, { model: 'QH115-24' }];
  expect(select(stateOf(switches), {})).toMatchObject([{ serial: 'S0' }, { serial: 'S1' }]);
  expect(Object.keys(select(stateOf([{ model: 'QW15' }, ...switches]), {}))).toEqual(['switch', 'wireless']);
});

it('the hardware list leaves out no device that is newer than the app', () => {
  const select = read.makeHardwareListDevices();
  // A type the app doesn't know falls under 'other' when there are sections. `old` names no type
  // and is placed by its model, whereas `ap` has an unfamiliar model and is placed by its
  // `productType`.
  const robot = { serial: 'robot', model: 'QX40', productType: 'robot' };
  const accessPoint = { serial: 'ap', model: 'QX50', productType: 'wireless' };
  expect(select(stateOf([robot]))).toMatchObject([robot]);
  const groups = select(stateOf([robot, { serial: 'old', model: 'QW15' }, accessPoint]));
  expect(Object.entries(groups).map(([type, list]) => `${type}: ${serials(list)}`)).toEqual([
    'wireless: old ap',
    'other: robot',
  ]);
});

it('search and filter narrow the hardware list, a complete suite stays complete', () => {
  const devices = [
    { serial: 'A', model: 'QW15', tags: ['Lobby'], status: 'offline' },
    { serial: 'B', model: 'QW15', status: 'online' },
    { serial: 'C', model: 'QH115-8', status: 'online' },
    { serial: 'D', model: 'QZ25', tags: ['lobby'], status: 'online' },
  ];
  // The text finds the tags "Lobby" and "lobby", leaving D and A in their separate sections, and
  // the filter then drops A as offline. The suite is still complete because `hasCompleteSuite`
  // ignores search and filter.
  const state = stateOf(devices, { search: { NODES: 'lobby' } });
  const customFilter = (list: Device[]) => list.filter(({ status }) => status === 'online');
  const select = read.makeCustomFilteredDevices();
  expect(Object.values(select(state, {})).map(serials)).toEqual(['D', 'A']);
  expect(Object.values(select(state, { customFilter })).map(serials)).toEqual(['D']);
  expect(read.hasCompleteSuite(state)).toBe(true);
});

it('knows which access points are open to the internet', () => {
  // Each of the first two devices lacks one condition: a is no gateway and b is offline. The other
  // three all qualify, but the selector names just the first two.
  const open = { model: 'QW15', hasNATRouter: false, is_gateway: true, status: 'online' };
  const state = stateOf([
    { ...open, name: 'a', is_gateway: false },
    { ...open, name: 'b', status: 'offline' },
    { ...open, name: 'c' },
    { ...open, name: 'd' },
    { ...open, name: 'e' },
  ]);
  expect(read.onlineQWsWithPublicIPSelector(state)).toEqual(['c', 'd']);
  expect(read.hasNATRouterSelector(state)).toBe(false);
});

it('finds a device by its id as text, whether the cloud sent a number or a text', () => {
  // The result of `JSON.parse` is untyped, so a numeric id gets into the state whatever the type
  // of `id` says.
  const numeric = JSON.parse('{"id": 42, "serial": "A"}');
  const state = stateOf([numeric, { serial: 'B', id: '43' }]);
  expect(['42', '43'].map((id) => read.deviceByIdSelector(state, { id }).serial)).toEqual(['A', 'B']);
  // Different unknown ids must share one fallback object, so that a reader sees no change between
  // them.
  expect(read.deviceByIdSelector(state, { id: '1' })).toBe(read.deviceByIdSelector(state, { id: '2' }));
});

it('tells the uptime of the chosen timespan', () => {
  // Usage is stored by serial, then by timespan. Only `t0` is given, so `entries` and `t1` in the
  // expected result are filled in by the selector; a serial without usage gives null instead.
  const deviceUsage = { A: { [WEEK.value]: { t0: 5 } } };
  const state = stateOf([], {
    entities: { ...fresh.entities, deviceUsage },
    preferences: { ...fresh.preferences, timespan: WEEK.value },
  });
  expect(read.nodeUptimeState(state, { serialNumber: 'A' })).toEqual({ entries: [], t0: 5, t1: 1 });
  expect(read.nodeUptimeState(state, { serialNumber: 'B' })).toBeNull();
});

it('asks a switch for the neighbour at a port, anything else for its only one', () => {
  // The switch reads the port it is asked for, so 3 leads to `port3` and no number to nothing. The
  // access point ignores the 3 and reads `port0`.
  const lldp = { ports: { port3: { deviceMac: 'three' }, port0: { deviceMac: 'zero' } } };
  const state = stateOf([
    { serial: 'switch', model: 'QH115-8', lldp },
    { serial: 'ap', model: 'QW15', lldp },
  ]);
  const neighbour = (serialNumber: string, portNumber?: number) =>
    read.deviceLLDPData(state, { serialNumber, portNumber }).deviceMac;
  expect([neighbour('switch', 3), neighbour('switch'), neighbour('ap', 3), neighbour('nobody', 3)]).toEqual([
    'three',
    undefined,
    'zero',
    undefined,
  ]);
});

it("lists a device's clients, busiest first, without hardware and without those that moved on", () => {
  // Traffic is sent plus received: busy has 6, quiet and new 2 each, and silent counts as 0. Equal
  // clients keep the order they came in.
  const client = (id: string, sent: number) => ({ id, mac: `mac-${id}`, usage: { sent, recv: 1 } });
  // `hardware` is dropped because its MAC is that of device B, and `gone` because the client list
  // places it at node 8 while A is node 7. Clients that the list doesn't know, such as `quiet`,
  // stay.
  const state = stateOf(
    [
      { serial: 'A', id: '7' },
      { serial: 'B', mac: 'mac-hardware' },
    ],
    {
      deviceClients: {
        A: [
          client('quiet', 1),
          client('hardware', 9),
          client('gone', 9),
          client('busy', 5),
          client('new', 1),
          { id: 'silent', mac: 'mac-silent' },
        ],
      },
      clients: {
        ...fresh.clients,
        items: {
          gone: { id: 'gone', mac: 'mac-gone', nodeId: '8' },
          busy: { id: 'busy', mac: 'mac-busy', nodeId: '7' },
        },
      },
    },
  );
  expect(read.deviceClientsForSerialSorted(state, 'A')?.map(({ id }) => id)).toEqual([
    'busy',
    'quiet',
    'new',
    'silent',
  ]);
  // No clients were loaded for B, which gives undefined rather than an empty list.
  expect(read.deviceClientsForSerialSorted(state, 'B')).toBeUndefined();
});
