/*
 * Checks what the app derives from a device's model, serial, neighbours, tags and status, mainly
 * with tables of inputs and expected results. The functions under test come from several modules
 * that work on the same device records. They are imported once for the default build; the
 * enterprise status needs a second copy of the module, loaded for that flavour.
 */
import { loadBuild } from '@test/loadBuild';
import { describe, expect, it } from 'vitest';
import {
  convertTagsToArray,
  deviceName,
  getDescriptionByDeviceModel,
  getDeviceLiveStatus,
  getDeviceStatus,
  getTrueModel,
  isIPv6Capable,
  sortLumoDeviesByProduct,
  stripAlertTags,
} from './deviceModels';
import { getProductType } from './modelLists';
import { isValidMacAddress, lldpDeviceIdToMac, lldpNormalizer, lldpWithPortNormalizer } from './neighbours';
import { addSerialHyphens, validateDeviceSerial, validateDeviceSerialCharacters } from './serials';

// The last two rows show that text which fits no product line gives `undefined` and not an error.
it.each([
  ['QW15', 'wireless'],
  ['UB20', 'wireless'],
  ['U9805-L-C-E7', 'switch'],
  ['QH115-8P', 'switch'],
  ['vYZ', 'appliance'],
  ['J6', 'appliance'],
  ['LH1', 'sensor'],
  ['YK21', 'cellularGateway'],
  ['yw41h', undefined],
  ['', undefined],
])('takes a %s for %s', (model, productType) => expect(getProductType(model)).toBe(productType));

// An access point keeps its own name, J6 is another name of QZ25, and a model without an entry in
// the table of twins gives `undefined`.
it.each([
  ['QH115-24P', true, 'QH115-24'],
  ['YH125-48LP', false, 'QH115-48P'],
  ['QW17', false, 'QW17'],
  ['J6', false, 'QZ25'],
  ['YH125-16', false, undefined],
])('takes a %s (without PoE: %s) for a %s', (model, noPoe, trueModel) => {
  expect(getTrueModel(model, noPoe)).toBe(trueModel);
});

it('describes scanned hardware', () => {
  // The count is the sum over the blocks of the front panel, so a model with 24 in its name is
  // described with 26 ports.
  expect(getDescriptionByDeviceModel('QH115-24P')).toContain('26');
  expect(getDescriptionByDeviceModel('QW67')).not.toBe(getDescriptionByDeviceModel('YW41H'));
  expect(getDescriptionByDeviceModel('YF12')).toBe('');
  // A model that counts as a switch but has no known layout throws, whereas other unknown hardware
  // just gets an empty text.
  expect(() => getDescriptionByDeviceModel('YH130-8')).toThrow(RangeError);
});

describe('serials', () => {
  // The hyphen appears while someone types: after the fourth character of a group, or before the
  // fifth if it is still missing. Six characters without a hyphen are left alone.
  it.each([
    ['ABCD', 'ABCD-'],
    ['ABCDE', 'ABCD-E'],
    ['ABCD-EFGHI', 'ABCD-EFGH-I'],
    ['ABCDEF', 'ABCDEF'],
    [undefined, ''],
  ])('puts hyphens into %s', (typed, shown) => expect(addSerialHyphens(typed)).toBe(shown));

  it('names the first thing that is wrong', () => {
    const problems = ['abcd-efgh-ijk!!', 'ab--', 'ab c', 'abcd-efgh-ijkl'].map(
      validateDeviceSerialCharacters,
    );
    // Three different messages and one `undefined` make four distinct values, so no two problems
    // share a message.
    expect(new Set(problems).size).toBe(4);
    expect(problems[3]).toBeUndefined();
    // Passing the check of characters is not enough: the same text fails the full check.
    expect(validateDeviceSerial('abcd-efgh-ijkl')).toBe(false);
    expect(validateDeviceSerial('ABCD-EFGH-IJK1')).toBe(true);
  });
});

describe('neighbours', () => {
  // Twelve bare digits get colons, hyphens turn into colons, and the case of the letters stays.
  // Other ids are passed on as text, and an empty one gives `undefined`.
  it.each([
    ['aabbccddeeff', 'aa:bb:cc:dd:ee:ff'],
    ['aa:bb:cc:dd:ee:ff', 'aa:bb:cc:dd:ee:ff'],
    ['AA-BB-CC-DD-EE-FF', 'AA:BB:CC:DD:EE:FF'],
    ['printer', 'printer'],
    [4711, '4711'],
    ['', undefined],
  ])('reads the id %j', (id, mac) => expect(lldpDeviceIdToMac(id)).toBe(mac));

  // One run (six digits) and two runs (twelve, with or without separators) pass, three runs do
  // not.
  it('counts runs of six hex digits', () => {
    expect(['a1b2c3', 'aa:bb:cc:dd:ee:ff', 'aabbccddeeff001122', 'x'].map(isValidMacAddress)).toEqual([
      true,
      true,
      false,
      false,
    ]);
  });

  // The record holds data of both protocols; the expected values below are those under `lldp`.
  const entry = (portId: string) => ({ cdp: { deviceId: 'x' }, lldp: { portId, systemName: 's' } });

  it('finds the neighbour at the uplink or at a port', () => {
    // The uplink's record lies one level deeper, under an empty key, while that of `wired1` lies
    // directly under its port.
    const ports = { wired0: { '': entry('port 3') }, wired1: entry('port 4') };
    expect(lldpNormalizer({ ports })).toMatchObject({ portId: '3', systemName: 's' });
    expect(lldpWithPortNormalizer({ ports }, 1)).toMatchObject({ portId: '4' });
    expect(lldpWithPortNormalizer({ ports }, 9)).toEqual({});
    expect(lldpNormalizer(undefined)).toEqual({});
    // With ports but no uplink among them, the result still has its five keys, without values.
    // With no input at all it is an empty object.
    const elsewhere = lldpNormalizer({ ports: { 5: entry('1') } });
    expect(Object.keys(elsewhere)).toHaveLength(5);
    expect(Object.values(elsewhere).filter(Boolean)).toEqual([]);
  });
});

it('shortens names and reads tags', () => {
  // Sixteen characters are cut to fourteen plus three dots, while fifteen still fit.
  expect(deviceName({ name: '1234567890123456' }, true)).toBe('12345678901234...');
  expect(deviceName({ name: '123456789012345' }, true)).toBe('123456789012345');
  expect(deviceName({})).toBe('');
  expect(convertTagsToArray('  a  b ')).toEqual(['a', 'b']);
  expect(stripAlertTags('Check <a href="/n/1">the cable</a>.')).toBe('Check the cable.');
});

it('gives each flavour its device status', async () => {
  const devices = [
    { status: 'online' },
    { status: 'strange' },
    { alerts: [{ name: 'unreachable' }] },
    { alerts: [{ name: 'gateway' }] },
    {},
  ];
  // In turn: a known status, an unknown one, an alert that gives no status, an alert that does,
  // and a record with neither.
  expect(devices.map(getDeviceStatus)).toEqual(['online', undefined, undefined, 'alerting', undefined]);
  // The flavour is settled when the module loads, so the other reader can be reached only through
  // a fresh load. It ignores alerts, so the fourth device has no status there.
  const enterprise = await loadBuild({ flavour: 'enterprise' }, () => import('./deviceModels'));
  expect(enterprise.getDeviceStatus(devices[3])).toBeUndefined();
});

// An unknown connection leaves the status alone. A live one overrules "dormant" but not "offline",
// and a lost one makes even an online device dormant.
it.each([
  [undefined, 'alerting', 'alerting'],
  [true, 'offline', 'offline'],
  [true, 'dormant', 'online'],
  [false, 'online', 'dormant'],
])('with a live connection %s and status %s is %s', (live, status, shown) => {
  expect(getDeviceLiveStatus(live, status)).toBe(shown);
});

// The number after the first hyphen decides, and 17 is the first that passes. A QZ25 fails
// whatever its firmware.
it.each([
  ['QZ55', 'wired-17-1', true],
  ['QZ55', 'wired-16-9', false],
  ['QZ55', 'custom', false],
  ['QZ25', 'wired-18', false],
])('a %s with firmware %s speaks IPv6: %s', (model, firmware, capable) => {
  expect(isIPv6Capable({ model, firmware })).toBe(capable);
});

it('orders hardware by product line, named devices first', () => {
  const devices = [
    { model: 'QW15', serial: 'A' },
    { model: 'QW15', name: 'Bar' },
    { model: 'QZ25' },
    { model: 'QH115-8' },
    { model: 'J6' },
  ];
  expect(devices.sort(sortLumoDeviesByProduct).map(({ model, name }) => name ?? model)).toEqual([
    'J6',
    'QZ25',
    'QH115-8',
    'Bar',
    'QW15',
  ]);
});
