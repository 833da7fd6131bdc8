/*
 * Checks the port selectors with two switches whose ports differ in the ways that matter: stored
 * out of order, assigned to another switch, or lacking a number. Each case builds a state and
 * compares ids, which shows both the choice and the order of the ports. The last cases cover
 * gateway ports, clients at a port, the count of managed devices and paged lists.
 */
import type { PrivateSwitchPort } from '@korrin/domain/portHelpers';
import { loadBuild } from '@test/loadBuild';
import { stateWith } from '@test/rootState';
import { expect, it } from 'vitest';
import { qzPortsForSerial, switchPortClientsSelector } from './portList';
import {
  filteredAllPortsBySearch,
  filteredSwitchPortsBySearch,
  getIsLastPage,
  getOrvantaOfflineCount,
  getOrvantaOnlineCount,
  getPaginationData,
  searchablePortsDataForDevices,
  switchPortById,
  switchPortForSerial,
  switchPortsForSerial,
  switchPortsForSerialWithIds,
  switchPortTagsForPort,
} from './ports';

/**
 * Passing undefined leaves num out altogether. The fields come last, so a case can override
 * switch_id.
 */
const port = (id: string, number: number | undefined, fields: PrivateSwitchPort = {}) => ({
  id,
  switch_id: 7,
  ...(number !== undefined && { num: [number] }),
  ...fields,
});
const ports = {
  S: {
    p10: port('p10', 10, { tags: 'lobbycam  desk', switch: 'aa:bb:cc:dd:ee:ff' }),
    p3: port('p3', 3, { tags: 'Camera', switch: 'Rack' }),
    p1: port('p1', 1),
    stray: port('stray', 2, { switch_id: 8 }),
    odd: port('odd', undefined),
  },
  T: { t1: port('t1', 1, { switch_id: '8', tags: 'till' }) },
};
const stateOf = (text?: string) =>
  stateWith({
    switchPorts: ports,
    devices: { S: { serial: 'S', id: '7' }, T: { serial: 'T', id: '8' } },
    search: { SWITCH_PORTS: text },
  });
const ids = (list: readonly PrivateSwitchPort[]) => list.map(({ id }) => id).join(' ');

it("lists a switch's own ports by number", async () => {
  const state = stateOf();
  // The port without a number goes to the end, and stray is missing because its switch_id is 8.
  expect(ids(switchPortsForSerial(state, 'S'))).toBe('p1 p3 p10 odd');
  // A copied state with the same slices must return the very same array.
  expect(switchPortsForSerial(state, 'S')).toBe(switchPortsForSerial({ ...state }, 'S'));
  expect(switchPortsForSerial(state, 'unknown')).toEqual([]);
  // The result follows the port numbers, not the order of the ids asked for, and t1 is ignored
  // because it belongs to switch T.
  expect(ids(switchPortsForSerialWithIds(state, 'S', ['p10', 'p1', 't1']))).toBe('p1 p10');

  // The module is loaded again under another build, in which ports without a number are left out.
  const enterprise = await loadBuild({ flavour: 'enterprise' }, () => import('./ports'));
  expect(ids(enterprise.switchPortsForSerial(state, 'S'))).toBe('p1 p3 p10');
});

it('finds a port by its number, not by its place', () => {
  const find = (number: number) => switchPortForSerial(stateOf(), 'S', number)?.id;
  // Number 2 exists only on the stray port, so nothing is found, although p3 is in second place.
  expect([1, 2, 3, 10].map(find)).toEqual(['p1', undefined, 'p3', 'p10']);
  expect(switchPortById(stateOf(), 't1')).toBe(ports.T.t1);
  // The two spaces between the tags must not produce an empty tag.
  expect(switchPortTagsForPort(stateOf(), 'p10')).toEqual(['lobbycam', 'desk']);
});

// The second column keeps the stored order of all switches, the third sorts those of S by number.
// A word may match inside a tag, as cam does in lobbycam, and one matching word is enough.
it.each([
  ['cam', 'p10 p3', 'p3 p10'],
  ['Camera TILL', 'p3 t1', 'p3'],
  ['nobody', '', ''],
  [undefined, 'p10 p3 p1 stray odd t1', 'p1 p3 p10 odd'],
])('the tags that "%s" finds', (text, all, ofSwitch) => {
  expect(ids(filteredAllPortsBySearch(stateOf(text)))).toBe(all);
  expect(ids(filteredSwitchPortsBySearch(stateOf(text), 'S'))).toBe(ofSwitch);
});

it('groups the ports that were found by switch', () => {
  const device = { serial: 'S' };
  const props = { getDeviceById: () => device, filter: <T>(list: T) => list };
  // The switch field of p10 is a hardware address, so the device's serial becomes the key; p3 has
  // a real name and keeps it.
  expect(searchablePortsDataForDevices(stateOf('cam'), props)).toEqual({
    S: [{ switchport: ports.S.p10, device, serialNumber: 'S' }],
    Rack: [{ switchport: ports.S.p3, device, serialNumber: 'S' }],
  });
});

it("lists a gateway's ports by number", () => {
  const state = stateWith({ qzPorts: { G: { 0: { number: 3 }, 1: { number: 2 }, 2: { number: 1 } } } });
  expect(qzPortsForSerial(state, 'G').map(({ number }) => number)).toEqual([1, 2, 3]);
  expect(qzPortsForSerial(state, 'G', [2])).toEqual([{ number: 2 }]);
  expect(qzPortsForSerial(state, 'X')).toEqual([]);
});

it('knows the clients at a port', () => {
  const usage = { sent: 0, recv: 0 };
  const seen = (mac: string, switchport: string) => ({ id: mac, mac, usage, switchport });
  const state = stateWith({
    clients: { ...stateWith().clients, items: { 1: { id: '1', mac: 'a' }, 2: { id: '2', mac: 'b' } } },
    deviceClients: { S: [seen('a', '3'), seen('b', '4'), seen('c', '3')] },
  });
  // Client b is at port 4, and c is at port 3 but unknown to the network, so only a remains.
  expect(Object.keys(switchPortClientsSelector(state, { serialNumber: 'S', portNumber: 3 }))).toEqual(['a']);
});

it('counts the managed devices, and believes the network before the device', () => {
  const now = Date.now();
  const managed = (id: string, wifiMac?: string, lastConnected = now / 1000) => ({
    id,
    name: id,
    wifiMac,
    lastConnected,
  });
  // Clients carry a date, whereas managed devices carry seconds since 1970.
  const client = (mac: string, lastSeen: number) => ({ id: mac, mac, lastSeen: new Date(lastSeen) });
  const fresh = stateWith();
  const state = stateWith({
    orvanta: {
      ...fresh.orvanta,
      devices: {
        1: managed('1', 'left'),
        2: managed('2', 'here', 0),
        3: managed('3', 'elsewhere'),
        4: managed('4'),
        5: managed('5', undefined, 0),
      },
    },
    clients: {
      ...fresh.clients,
      items: { a: client('left', 0), b: client('here', now), c: client('unmanaged', now) },
    },
  });
  // Online are 2, seen by the network just now, and 3 and 4, which go by their own data. Offline
  // are 1, which the network last saw long ago despite its recent connection, and 5. The unmanaged
  // client isn't counted.
  expect([getOrvantaOnlineCount(state), getOrvantaOfflineCount(state)]).toEqual([3, 2]);
});

it('an unknown list has no pages', () => {
  expect([getPaginationData(stateOf(), 'x'), getIsLastPage(stateOf(), 'x')]).toEqual([[], false]);
});
