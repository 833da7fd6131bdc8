/*
 * Checks the rows that describe a device and the messages about its settings and firmware. Devices
 * are given as plain objects with just the fields that a case needs, and the resulting rows are
 * compared as text in their order. The expected texts are the English ones, so the tests cover the
 * choice of a message together with its wording.
 */
import { expect, it } from 'vitest';
import {
  getConfigMessage,
  getFirmwareMessage,
  getMinimalFirmwareMessage,
  type InfoDevice,
  nodeInfoCardContentForDevice,
} from './nodeInfo';

/**
 * Flattens the rows to "label: value", so one comparison covers labels, values and order.
 */
const facts = (device: InfoDevice, sources = {}) =>
  nodeInfoCardContentForDevice(device, sources).map(({ label, value }) => `${label}: ${value}`);

const NEVER = { serial: 'S', mac: 'M' };

it.each<[string, InfoDevice, string[]]>([
  ['a switch', { model: 'QH115-8', images: {}, ip: '1.1.1.1' }, ['LAN IP: None', 'Public IP: 1.1.1.1']],
  ['a gateway', { model: 'QZ55', images: {}, wan1Ip: '1.1.1.1', ip: '1.1.1.1' }, ['WAN IP: 1.1.1.1']],
  [
    'a gateway with two uplinks behind a router',
    { model: 'QZ55', images: {}, wan1Ip: '10.0.0.2', wan2Ip: '10.0.0.3', ip: '1.1.1.1' },
    ['WAN IP: 10.0.0.2', 'WAN 2 IP: 10.0.0.3', 'Public IP: 1.1.1.1'],
  ],
  ['a gateway that the console has not described', { model: 'QZ55', wan1Ip: '1.1.1.1' }, []],
  ['a sensor', { model: 'YN10', images: {}, ip: '1.1.1.1', lanIp: '10.0.0.2' }, []],
  [
    'an access point',
    { model: 'QW15', images: {}, lanIp: '10.0.0.2', channels: [6, null, 0, 44], tags: ['bar'] },
    ['LAN IP: 10.0.0.2', 'Channels: 6, 44'],
  ],
])('names the addresses of %s', (_, device, expected) => {
  // Skips the model, serial number and MAC address, which come first for each of these devices.
  expect(facts({ ...NEVER, ...device }).slice(3)).toEqual(expected);
});

it.each([
  ['an older one with a greater number of digits', '998', '1001', 'Schedule Updates'],
  ['none that is newer', '1001', '998', 'Latest firmware'],
])('offers an update where the list has %s', (_, installed, other, last) => {
  // Compared as text, "998" would be greater than "1001". The two cases fail unless the ids are
  // compared as numbers.
  const currentVersion = { id: installed, firmware: 'wireless-16-9' };
  const firmwareInfo = {
    products: { wireless: { currentVersion, availableVersions: [{ id: other, firmware: 'wireless-17-2' }] } },
  };
  const rows = nodeInfoCardContentForDevice(
    { ...NEVER, model: 'QW15', firmware: 'wireless-16-9' },
    { firmwareInfo, hasAlphaFeatures: true },
  );
  expect(rows.at(-1)?.label).toBe(last);
});

it('sends the owner of firmware that the network does not know to the support', () => {
  const device = { ...NEVER, model: 'QW15', firmware: 'special' };
  expect(nodeInfoCardContentForDevice(device, { hasAlphaFeatures: true }).at(-1)).toMatchObject({
    label: 'Open support case',
    requiresSupport: true,
  });
  // Without the alpha features, the same firmware is just named, with no button for the support.
  expect(facts(device).at(-1)).toBe('Firmware: special');
});

it.each([
  [undefined, 1, 2, 'Unknown'],
  ['1', 100, 200, 'Up to date'],
  ['1', 100, 0, 'Never fetched'],
  ['1', null, 200, 'Never fetched'],
  ['3', null, null, 'Out of date (reverted to other config)'],
  ['0', 7_200_000, 3_600_000, 'Out of date (changed 1:00 AM)'],
])('tells how far the settings of status %s, changed at %s and fetched at %s, are', (...given) => {
  // The status is looked at before the times: in the first case, 2 is later than 1 and would
  // otherwise count as up to date.
  const [status, changed, fetched, text] = given;
  expect(getConfigMessage(status, changed, fetched, 'UTC')).toBe(text);
});

it('offers no update for firmware that the support has locked', () => {
  const device = { ...NEVER, model: 'QW15', firmware: 'wireless-16-9', has_tagged_firmware_eco: true };
  expect(facts(device, { hasAlphaFeatures: true }).slice(3)).toEqual([
    'Firmware: Firmware version locked, please contact support',
  ]);
});

it('tells of firmware', () => {
  // The lock wins although an update is both available and pending.
  expect(getFirmwareMessage(true, '2', '1', true)).toMatch(/locked/);
  // A pending version equal to the current one is no scheduled update.
  expect(getFirmwareMessage(true, '1', '1')).toBe('Update available\nCurrent version: 1');
  expect(getFirmwareMessage(false, '2', '1')).toBe('Update scheduled\nCurrent version: 1\nUpgrading to: 2');
  expect(getMinimalFirmwareMessage('wireless-16-9', 'QW15')).toBe('QW 16.9');
  expect(getMinimalFirmwareMessage('special', 'QW15')).toBe('special');
});
