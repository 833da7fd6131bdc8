/*
 * Checks how failures are joined with clients, devices and SSIDs, both with full lookups and with
 * none. The fixtures pass through the same keying functions that the list screen uses, so their
 * handling of duplicates is tested along the way.
 */
import { expect, it } from 'vitest';
import { formatClientsByMac, formatDevicesBySerial, formatFailedConnections } from './failedConnections';

const failure = {
  clientMac: 'aa',
  failureStep: 'auth',
  radio: 1,
  serial: 'P6',
  ssidNumber: 0,
  ts: '2026-03-02T10:00:00Z',
  type: '802.11 auth',
  vlan: 0,
};
/**
 * `k1` and `k2` share the address `aa`, and the first one wins, hence `Till`. `k3` has an empty
 * description, so its address `bb` serves as the name.
 */
const clients = formatClientsByMac({
  k1: { id: 'k1', mac: 'aa', description: 'Till' },
  k2: { id: 'k2', mac: 'aa', description: 'Its former self' },
  k3: { id: 'k3', mac: 'bb', description: '' },
});
/**
 * With a null name, the device's own address `cc` stands in as `apName`.
 */
const devices = formatDevicesBySerial([{ serial: 'P6', name: null, mac: 'cc' }]);

it('names who failed to connect, where and why', () => {
  const [known, nameless, stranger] = formatFailedConnections(
    [failure, { ...failure, clientMac: 'bb' }, { ...failure, clientMac: 'dd', serial: 'Q9', ssidNumber: 7 }],
    clients,
    devices,
    [{ number: 0, name: 'Guests' }],
  );
  const cc = { apName: 'cc', apMac: 'cc' };
  expect(known).toMatchObject({ clientName: 'Till', id: 'k1', ssidName: 'Guests', ...cc });
  expect(known.failureStep).toBe('Authentication');
  expect(nameless).toMatchObject({ clientName: 'bb', id: 'k3' });
  expect(stranger).toMatchObject({ clientName: 'dd', id: '', ssidName: 'Unknown', apName: 'Unknown' });
});

it('has rows before anything else is known, and none without failures', () => {
  // `mood` is no known stage, so `failureStep` becomes undefined instead of showing the raw word.
  expect(formatFailedConnections([{ ...failure, failureStep: 'mood' }])[0]).toMatchObject({
    clientName: 'aa',
    failureStep: undefined,
  });
  expect(formatFailedConnections()).toEqual([]);
});
