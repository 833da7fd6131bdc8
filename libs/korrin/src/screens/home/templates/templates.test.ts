/*
 * Pins down the pure functions behind the export and import of network templates, plus the client
 * count per SSID, by comparing plain inputs with exact results. The import cases pass values from
 * one function to the next as a screen would: keys from importFormatSsidId fill the slots, and
 * slots and staged VLANs then decide what canImport allows and what gets written. Fixtures within
 * a group are shared between its cases, which works because the rules return new objects instead
 * of changing their arguments.
 */
import { getNamedRanges } from '@korrin/domain/subnets';
import { describe, expect, it } from 'vitest';
import { countClients } from '../clientCounts';
import { chosenIds, defaultFilename, toggled } from './choice';
import {
  canImport,
  freeSlots,
  getModifiedSsids,
  getModifiedVlans,
  getNextAvailableSsid,
  getVlanErrors,
  importFormatSsidId,
  losesAddresses,
  overwriteSlots,
  type StagedVlans,
  suggestId,
  suggestSubnet,
  type TemplateSsid,
} from './importRules';
import { processFile } from './templateFile';

const ssid = (name: string, number: number): TemplateSsid => ({
  name,
  number,
  enabled: true,
  availableOnAllAps: true,
  authMode: 'open',
  visible: true,
});

it('counts clients by the number of their SSID, 0 included', () => {
  // Client d has no SSID number and must not appear in the counts, while 0 is a real slot although
  // it is falsy.
  const clients = { a: { ssid_number: 0 }, b: { ssid_number: 2 }, c: { ssid_number: 0 }, d: {} };
  expect(countClients({ clients })).toEqual({ 0: 2, 2: 1 });
  expect(countClients(undefined)).toEqual({});
});

describe('the export', () => {
  // Each sign is tested on its own, so spaces, slashes, dots and apostrophes drop out and the rest
  // closes up. Month 11 is December, since Date counts months from 0.
  it.each([
    ['Main Office', 'MainOffice_05Dec2026'],
    ['Shop/West.2', 'ShopWest2_05Dec2026'],
    ["Joe's Cafe", 'JoesCafe_05Dec2026'],
  ])('names the file of %s', (network, name) =>
    expect(defaultFilename(network, new Date(2026, 11, 5))).toBe(name),
  );

  it('names what is chosen, in the order of the texts, unless that is all', () => {
    // Sorting as texts puts 10 before 2. Three of the four shown ids are chosen, so they are
    // listed.
    expect(chosenIds(toggled([1, 2], 10), [1, 2, 10, 20])).toBe('1,10,2');
    // Nothing chosen out of one gives an empty text, which must stay distinct from the undefined
    // that stands for all.
    expect(chosenIds([], [1])).toBe('');
    expect(chosenIds([], [])).toBeUndefined();
    expect(chosenIds([0, 1, 3], [0, 1, 3])).toBeUndefined();
  });
});

// Broken JSON and a failed schema both end as undefined. Unknown members are dropped silently, but
// null doesn't pass for an absent member. JSON.stringify leaves out a member that is undefined, so
// the last case really lacks it.
it.each([
  ['no JSON', 'ssids', undefined],
  ['an empty template', '{}', {}],
  [
    'a member that nobody knows',
    '{"vlans":[{"id":5,"name":"Tills","foo":1}]}',
    { vlans: [{ id: 5, name: 'Tills' }] },
  ],
  ['a member that is null', JSON.stringify({ ssids: [{ ...ssid('Staff', 0), psk: null }] }), undefined],
  [
    'an SSID that lacks one',
    JSON.stringify({ ssids: [{ ...ssid('Staff', 0), visible: undefined }] }),
    undefined,
  ],
])('reads a file with %s', (_, text, template) => expect(processFile(text)).toEqual(template));

describe('the import of SSIDs', () => {
  const existing = [
    { number: 0, name: 'Staff' },
    { number: 1, name: 'Guests' },
    { number: 2, name: 'Unconfigured SSID 3' },
    { number: 3, name: 'Unconfigured SSID 4' },
  ];
  const template = [ssid('Guest WiFi', 2), ssid('Till', 0), ssid('Bar', 1)];
  const keys = template.map(importFormatSsidId);
  const ready = { vlans: [], selectedVlans: [], staged: {}, existingVlans: [], selectedSsids: keys };

  it('gives each the next free slot, and wants one for all of them', () => {
    expect(keys[0]).toBe('GuestWiFi.2');
    // Only slots 2 and 3 are unconfigured, so the first two keys take them and the third gets
    // undefined and stays without a slot. That alone keeps canImport false.
    let slots = freeSlots();
    for (const key of keys) {
      const next = getNextAvailableSsid(existing, slots);
      if (next !== undefined) slots = overwriteSlots(slots, key, [next]);
    }
    expect(slots).toEqual(['', '', keys[0], keys[1]]);
    expect(canImport({ ...ready, slots })).toBe(false);

    // Slot 0 belongs to Staff and is never suggested, but an explicit choice may take it.
    slots = overwriteSlots(slots, keys[2], [0]);
    expect(canImport({ ...ready, slots })).toBe(true);
    expect(getModifiedSsids(template, keys, slots).map(({ number }) => number)).toEqual([2, 3, 0]);
    // The SSID moves to another slot, and its old slot becomes free.
    expect(overwriteSlots(slots, keys[2], [0, 1])).toEqual(['', keys[2], keys[0], keys[1]]);
  });

  it('is not ready when only an SSID that is not chosen has a slot', () => {
    const slots = overwriteSlots(freeSlots(), keys[0], [0]);
    expect(canImport({ ...ready, selectedSsids: [keys[1]], slots })).toBe(false);
    // With an empty selection, the check that every key has a slot would pass, so canImport also
    // has to ask for at least one key.
    expect(canImport({ ...ready, selectedSsids: [], slots })).toBe(false);
  });
});

describe('the import of VLANs', () => {
  const existing = [1, 2, 5].map((id) => ({ id, subnet: `192.168.${127 + id}.0/24` }));
  const staged: StagedVlans = {
    20: { idText: '5', subnet: '192.168.128.0/24' },
    30: { idText: '3', subnet: '192.168.130.0/24' },
  };
  const vlans = [
    { id: 20, name: 'Tills' },
    { id: 30, name: 'Guests' },
  ];

  // A duplicate id alone doesn't block, because the import can update the VLAN that has it. The
  // text 01 is parsed to 1, the default id. An empty id yields no error, yet canImport refuses it
  // as NaN.
  it.each([
    [{ idText: '40', subnet: '10.0.0.0/24' }, [], true],
    [{ idText: '3', subnet: '10.0.0.0/24' }, ['duplicate_id'], true],
    [{ idText: '40', subnet: '192.168.130.0/24' }, ['ip_overlap'], false],
    [{ idText: '01', subnet: '10.0.0.0/24' }, ['duplicate_id', 'default_id'], false],
    [{ idText: '', subnet: '10.0.0.0/24' }, [], false],
    [{ idText: '40', subnet: undefined }, ['invalid_ip'], false],
    [{ idText: '40', subnet: '10.7.7.1' }, ['invalid_ip'], false],
  ])('finds in %o: %j', (typed, errors, isReady) => {
    const next = { ...staged, 20: typed };
    expect(getVlanErrors(20, existing, next)).toEqual(errors);
    const choice = { vlans, selectedSsids: [], selectedVlans: ['Tills.20'], slots: freeSlots() };
    expect(canImport({ ...choice, staged: next, existingVlans: existing })).toBe(isReady);
  });

  it('suggests what neither the network nor the template uses', () => {
    // Ids 2 and 3 are taken by the site and by staged VLAN 30, so 4 is next. The VLAN's own staged
    // id doesn't count.
    expect(suggestId(20, existing, staged)).toBe(4);
    expect(suggestId(20, [], { 20: { idText: '1' } })).toBe(2);
    expect(suggestSubnet(20, existing, staged, [], [])).toBe('192.168.131.0/24');
    const named = getNamedRanges([{ srcCidr: '192.168.131.0/24', destCidr: '192.168.0.0/16' }]);
    // The rule names 131 and VLAN 5 holds 132, which leaves 133. The wide /16 doesn't rule out the
    // subnets inside it.
    expect(suggestSubnet(20, existing, staged, [], named)).toBe('192.168.133.0/24');
  });

  it('writes the staged values, with the address that the gateway has there', () => {
    expect(getModifiedVlans(vlans, ['Guests.30'], staged)).toEqual([
      { id: 3, name: 'Guests', subnet: '192.168.130.0/24', applianceIp: '192.168.130.1' },
    ]);
  });

  it('takes reserved addresses along to another subnet, as far as it has a place for them', () => {
    const printer = { ip: '192.168.10.22', name: 'Printer' };
    const camera = { ip: '192.168.10.200', name: 'Camera' };
    const tills = {
      ...vlans[0],
      subnet: '192.168.10.0/24',
      applianceIp: '192.168.10.1',
      reservedIpRanges: [{ start: '192.168.10.2', end: '192.168.10.9', comment: 'Tills' }],
      fixedIpAssignments: { aa: printer, bb: camera },
    };
    const moveTo = (subnet: string) => {
      const next = { idText: '20', subnet };
      const [moved] = getModifiedVlans([tills], ['Tills.20'], { 20: next });
      const addresses = Object.values(moved.fixedIpAssignments ?? {}).map(({ ip }) => ip);
      return [moved.reservedIpRanges?.[0].start, addresses, losesAddresses(tills, next)];
    };
    expect(moveTo('192.168.10.0/24')).toEqual(['192.168.10.2', [printer.ip, camera.ip], false]);
    expect(moveTo('10.0.5.0/24')).toEqual(['10.0.5.2', ['10.0.5.22', '10.0.5.200'], false]);
    // A /26 ends at .63, so the printer's .22 fits, while the camera's .200 is dropped and
    // reported as lost.
    expect(moveTo('10.0.5.0/26')).toEqual(['10.0.5.2', ['10.0.5.22'], true]);
  });
});
