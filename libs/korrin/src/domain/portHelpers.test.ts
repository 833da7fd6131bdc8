/*
 * Checks the port helpers with small hand-made records: guard names, conversion between private
 * and public field names, traffic figures, merging with live data, ping targets and display names.
 * Tables of cases cover the pure conversions, while the merging and ping tests build shared
 * records and vary one thing at a time.
 */
import { expect, it } from 'vitest';
import {
  calculateSwitchPortTraffic,
  convertToPrivateAPIPort,
  convertToPublicAPIPort,
  currentTrafficLabels,
  getChassisId,
  getPokeHosts,
  getUniqueEditableAttributeValues,
  mergePortData,
  mergeSwitchData,
  normalizeSTPGuard,
  portDisplayName,
  processLiveSwitchPortDataForPortNumber,
  renderBps,
  rollingLiveTraffic,
  type TrafficSample,
} from './portHelpers';

// Short and long spellings are told apart by their beginning, and case matters: "Loop guard" with
// a capital falls back to disabled.
it.each([
  ['loopguard', 'loop guard'],
  ['root', 'root guard'],
  ['bpdu', 'bpdu guard'],
  ['Loop guard', 'disabled'],
  ['', 'disabled'],
  [undefined, 'disabled'],
])('the guard "%s" is "%s"', (text, guard) => {
  expect(normalizeSTPGuard(text)).toBe(guard);
});

// vid wins over native_vid, which is used only when vid is null. Null tags and a missing is_trunk
// give no public value.
it.each([
  [
    { vid: 10, native_vid: 20, tags: 'a  b ', is_trunk: false },
    { vlan: 10, tags: ['a', 'b'], type: 'access' },
  ],
  [{ vid: null, native_vid: 20, tags: null }, { vlan: 20 }],
  [
    { is_trunk: true, tags: ['x'], link_negotiation: '1Gfdx', stp_guard: 'root guard' },
    { type: 'trunk', tags: ['x'], linkNegotiation: '1 Gigabit full duplex (forced)', stpGuard: 'root guard' },
  ],
])('%j in public names', (port, expected) => {
  expect(convertToPublicAPIPort(port)).toEqual(expected);
});

// One public vlan fills both vid and native_vid, and an unknown speed label gives no value.
it.each([
  [
    { vlan: 5, type: 'access', tags: [] },
    { vid: 5, native_vid: 5, is_trunk: false, tags: '' },
  ],
  [{ linkNegotiation: 'no such speed', stpGuard: 'bpdu' }, { stp_guard: 'bpdu guard' }],
  [
    { tags: ['a', 'b'], linkNegotiation: 'Auto negotiate' },
    { tags: 'a b', link_negotiation: 'auto' },
  ],
])('%j in private names', (fields, expected) => {
  const port = convertToPrivateAPIPort(fields);
  expect(port).toEqual(expected);
  // toEqual ignores keys whose value is undefined, so the absence of is_trunk needs its own check.
  expect('is_trunk' in port).toBe('type' in fields);
});

// In the first case 1000 bytes in 2 seconds are 8000 bits, so 4000 per second; with 12000 received
// the total is 16000, and 16000 / 1024 = 15.625 shows as 15.6. A single sample, or two of the same
// second, has no time span and gives zeros.
it.each<[TrafficSample[], object, object]>([
  [
    [
      [100, 0, 0],
      [102, 1000, 3000],
    ],
    { sent: 4000, received: 12000, total: 16000 },
    { curTraffic: '15.6', units: 'Kbps' },
  ],
  [[[100, 5, 5]], { sent: 0, received: 0, total: 0 }, { curTraffic: '-' }],
  [
    [
      [100, 0, 0],
      [100, 9, 9],
    ],
    { sent: 0, received: 0, total: 0 },
    { curTraffic: '-' },
  ],
])('the traffic of %j', (samples, traffic, labels) => {
  expect(calculateSwitchPortTraffic(samples)).toEqual(traffic);
  expect(currentTrafficLabels(samples)).toEqual(labels);
});

// Plain bits lose their decimals, a rate below 1 has a unit but no value, and zero or less gives
// an empty object.
it.each([
  [512, 2, { value: '512', unit: 'bps' }],
  [1536, 2, { value: '1.50', unit: 'Kbps' }],
  [2 ** 30, undefined, { value: '1.0', unit: 'Gbps' }],
  [0.5, 1, { unit: 'bps' }],
  [0, 1, {}],
  [-8, 1, {}],
])('the rate %d with %s decimals', (rate, decimals, expected) => {
  expect(renderBps(rate, decimals)).toEqual(expected);
});

it('keeps five traffic samples', () => {
  const times = [1, 2, 3, 4, 5, 6].reduce<TrafficSample[]>(
    (samples, time) => rollingLiveTraffic(samples, time, 0, 0),
    [],
  );
  expect(times.map(([time]) => time)).toEqual([2, 3, 4, 5, 6]);
});

it('merges what a port says of itself now', () => {
  const clients = {
    a: { mac: 'a', switchport: '2' },
    b: { mac: 'b', switchport: 12 },
    c: { mac: 'c', switchport: null },
  };
  const port = { num: [2], name: 'Till', enabled: true, updated_at: '2026-01-01T00:00:00Z' };
  // The time is in seconds and lies after the port's updated_at, so the live "enabled" wins.
  const message = { ts: 1_800_000_000, ports: { 2: { status: '1 Gbps', enabled: false } } };
  const sample = processLiveSwitchPortDataForPortNumber(message, 2);
  const merged = { ...port, liveStatus: '1 Gbps', timestamp: 1_800_000_000, connectedClients: [clients.a] };

  expect(mergePortData(port, sample, clients)).toEqual({ ...merged, enabled: false });
  // At 5 seconds after 1970 the sample is older than the port, so the stored "enabled" stays,
  // while fields that only the sample has are still added.
  expect(mergePortData(port, { ...sample, timestamp: 5 }, clients)).toEqual({ ...merged, timestamp: 5 });
  expect(mergePortData(undefined, sample, clients)).toBeUndefined();
  // The sample with key 2 reaches the second port of the list.
  expect(mergeSwitchData([{ num: [1] }, port], { 2: { tx_bytes: 7 } })).toMatchObject([
    { num: [1] },
    { num: [2], tx_bytes: 7 },
  ]);
});

it('finds whom a port can ping', () => {
  const opts = (id: string) => ({ lldp: { opts: [['Chassis ID', id], ['Chassis ID'], ['Port', 'x']] } });
  // The last complete pair wins; the pair without a value and the port without lldp are passed
  // over.
  expect(getChassisId({ lldp_infos: { 1: opts('first'), 2: opts('second'), 3: {} } })).toBe('second');
  expect(getChassisId({})).toBeUndefined();

  const device = { ip: '10.0.0.1', serial: 'S' };
  const client = { mac: 'm', ip: '10.0.0.2' };
  expect(getPokeHosts('m', [], { m: client }, { m: device })).toEqual([{ ip: '10.0.0.1', name: 'S' }]);
  // A device without an address is passed over in favour of the client with the same MAC address.
  expect(getPokeHosts('m', [], { m: client }, { m: { serial: 'S' } })).toEqual([
    { ip: '10.0.0.2', name: 'm' },
  ]);
  // An unknown neighbour leads to the connected clients, listed even without an address.
  expect(getPokeHosts('x', [client, { mac: 'n', description: 'Printer' }], {}, {})).toEqual([
    { ip: '10.0.0.2', name: 'm' },
    { ip: undefined, name: 'Printer' },
  ]);
  expect(getPokeHosts('x', [], {}, {})).toBeNull();
});

it('names a port, and says what several ports have in common', () => {
  expect([portDisplayName(0, 'Till'), portDisplayName(3, ''), portDisplayName(3, 'Till')]).toEqual([
    '',
    'Port 3',
    'Port 3: Till',
  ]);
  expect(getUniqueEditableAttributeValues([])).toEqual({});
  // A field that no port has yields one undefined, which reads as agreement.
  expect(getUniqueEditableAttributeValues([{ vid: 1 }, { vid: 2 }, { vid: 1 }])).toMatchObject({
    vid: [1, 2],
    enabled: [undefined],
  });
});
