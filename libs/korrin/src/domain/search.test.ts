/*
 * Checks the text search of lists, records, events and ports. Both variants of `filterData` share
 * one matcher and differ only in what they do with an empty list inside a record. The event and
 * port searches use the same text comparison, but choose their own fields.
 */
import { expect, it } from 'vitest';
import { filterData as filterNewer } from './listTools';
import { filterData, searchTextState } from './search';
import { SSIDS_SEARCH_FIELDS } from './searchFields';
import { eventDataSearchResults, getAppliancePortSearchResults } from './searchMatching';

const clients = [
  { mac: 'aa:bb:cc:dd:ee:ff', ip: '10.0.0.5', port: 42, tags: ['till', 'bar'], nested: { mac: 'zz' } },
  { mac: '11:22:33:44:55:66', ip: null, port: 7 },
];

// "4" finds the first client by port 42 and the second by the 44 in its address, so numbers are
// searched as text. "Till " needs both trimming and lower case. "zz" finds nothing, because
// records inside a field aren't searched.
it.each([
  ['AA:BB', 1],
  ['10.0', 1],
  ['4', 2],
  ['bar', 1],
  ['Till ', 1],
  ['zz', 0],
])('finds clients by %s', (text, count) => {
  expect(filterData(clients, ['mac', 'ip', 'port', 'tags', 'nested'], text)).toHaveLength(count);
});

it('finds an accent however it is written', () => {
  // The second spelling is an "e" followed by a combining accent, so the strings differ until they
  // are normalized.
  const [composed, decomposed] = ['Café', 'Cafe\u0301'];
  expect(filterData([{ name: composed }, { name: decomposed }], ['name'], decomposed)).toHaveLength(2);
  expect(filterData([{ name: composed }, { name: decomposed }], ['name'], composed)).toHaveLength(2);
});

it('tells nothing to search from nothing found', () => {
  // Without a text the same list comes back, not a copy.
  expect(filterData(clients, ['mac'], '')).toBe(clients);
  expect(filterData(clients, [], 'a')).toBeUndefined();
  expect(filterData(clients, ['mac'], 'nowhere')).toEqual([]);
});

// "enab" finds Guests by the field name `enabled`, whose value is true, and Enablers by its own
// name. The last one is off and has no name.
it('finds what is switched on by the name of the switch', () => {
  const ssids = [{ name: 'Guests', enabled: true }, { name: 'Enablers', enabled: false }, { enabled: false }];
  expect(filterData(ssids, SSIDS_SEARCH_FIELDS, 'enab')).toEqual(ssids.slice(0, 2));
});

it('searches records of lists', () => {
  const record = { a: [{ name: 'x' }], b: [], c: { name: 'xy' }, d: { name: 'z' } };
  // `b` is still a key here, but its value is undefined.
  expect(Object.keys(filterData(record, ['name'], 'y') ?? {})).toEqual(['a', 'b', 'c']);
  // Only the strict comparison tells a missing `b` from an undefined one.
  expect(filterNewer(record, ['name'], 'y')).toStrictEqual({ a: [], c: { name: 'xy' } });
});

it('reads network events and health alerts each in their own fields', () => {
  const event = { occurredAt: 1, alertType: 'VPN down', type: 'vpn', device: { name: 'Gateway' } };
  const alert = { type: 'poor_signal', severity: 'warning', scope: { devices: [{ serial: 'Q7JR' }] } };
  const found = (text: string) => eventDataSearchResults([event, alert], text);
  expect(found('gate')).toEqual([event]);
  expect(found('q7')).toEqual([alert]);
  expect(found('warn')).toEqual([alert]);
  // The event is found by its `alertType`; its `type` isn't searched.
  expect(found('vpn')).toEqual([event]);
});

it('finds ports by their labels', () => {
  const ports = Array.from({ length: 12 }, (_, index) => ({ number: index + 1, vlan: 200 }));
  const found = (text: string) => getAppliancePortSearchResults(ports, text).map(({ number }) => number);
  expect(found('internet')).toEqual([1]);
  // The text may stand anywhere in the label, so "port 1" also finds 10 to 12.
  expect(found('port 1')).toEqual([1, 10, 11, 12]);
  expect(found('200')).toHaveLength(12);
});

it('reads the text of a search box', () => {
  expect(searchTextState({ search: { NODES: 'ap' } })('NODES')).toBe('ap');
  expect(searchTextState({})('NODES')).toBe('');
});
