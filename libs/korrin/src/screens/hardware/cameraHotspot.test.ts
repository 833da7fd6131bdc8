/*
 * Checks the hotspot's name and passphrase, the list of networks sent to the camera, and the texts
 * for failures. The platform module is replaced, so no Wi-Fi connection is made and the fake
 * `encrypt` returns a readable string. That string shows which secret was chosen and that both
 * further arguments were handed on.
 */
import { createHash } from 'node:crypto';
import { expect, it, vi } from 'vitest';
import {
  buildCredentialPostBody,
  type CameraWirelessProfile,
  getHotspotPSK,
  getHotspotSSID,
  getReadableErrorMessage,
} from './cameraHotspot';

/**
 * Vitest moves `vi.mock` above the imports, so its factory could run before an ordinary constant
 * is set. `vi.hoisted` creates the fake early enough.
 */
const encrypt = vi.hoisted(() =>
  vi.fn(async (secret: string, first: unknown, second: unknown) => `${secret}|${first}|${second}`),
);
vi.mock('@korrin/platform/cameraHotspot', () => ({ encrypt, connectTo: vi.fn(), disconnectFrom: vi.fn() }));

const profile = (encryptionMode: string, fields: object = {}): CameraWirelessProfile => ({
  ssid: { name: 'Yard', encryptionMode, ...fields },
});
const identity = { username: 'cam', password: 'p4ss' };

it('names the hotspot by the MAC address and makes its passphrase of the serial', async () => {
  expect(getHotspotSSID({ mac: '0a:6c:1e:00:11:aa' })).toBe('tavrin_0A:6C:1E:00:11:AA');
  expect(getHotspotSSID({})).toBeUndefined();
  const digest = createHash('sha256').update('R2CB-AAAA-BBBB').digest('hex');
  // SHA-256 gives 64 hex digits, of which 63 are kept. The serial goes in as lower case but is
  // hashed as upper case.
  expect(await getHotspotPSK({ serial: 'r2cb-aaaa-bbbb' })).toBe(digest.slice(0, 63));
  await expect(getHotspotPSK({})).rejects.toThrow('3000');
});

it('tells the camera its networks in their order, with secrets that it alone can read', async () => {
  // Priorities count down from 3 by position. The third profile has no `psk`, so the password of
  // its identity is used instead, although its mode is `wpa`.
  const bodies = await buildCredentialPostBody(
    [profile('wpa', { psk: 'latte' }), { ...profile('wpa-eap'), identity }, { ...profile('wpa'), identity }],
    'a',
    'b',
  );
  expect(bodies).toEqual([
    { key_mgmt: 'WPA-PSK', ssid: 'Yard', priority: 3, psk: 'latte|a|b' },
    { key_mgmt: 'WPA-EAP', ssid: 'Yard', priority: 2, identity: 'cam', password: 'p4ss|a|b' },
    { key_mgmt: 'WPA-PSK', ssid: 'Yard', priority: 1, psk: 'p4ss|a|b' },
  ]);
});

// The last column is the number of `encrypt` calls. A missing secret is refused before encryption,
// while the mode and the identity are checked only after it.
it.each([
  [profile('wpa'), '3011', 0],
  [profile('wep', { psk: 'x' }), '3013', 1],
  [profile('wpa-eap', { psk: 'x' }), '3012', 1],
])('refuses %o with %s', async (bad, code, encrypted) => {
  // The cases share one fake, so calls from earlier tests would otherwise be counted too.
  encrypt.mockClear();
  await expect(buildCredentialPostBody([bad], 'a', 'b')).rejects.toThrow(code);
  expect(encrypt).toHaveBeenCalledTimes(encrypted);
});

// The 4xxx codes join a reason and a prompt with a blank line. 3005 has no case of its own and
// gets the general text.
it.each([
  ['4001', 'We found something', /wireless profile SSID.*\n\nIf you have already/s],
  ['4002', 'We found something', /IP configuration error.*\n\nIf you have already/s],
  ['1007', 'Failed to configure your camera', /^Unsupported on simulator$/],
  ['3005', 'Failed to configure your camera', /^Please stay within 5 ft/],
])('has words for the error %s', (code, title, description) => {
  expect(getReadableErrorMessage(new Error(code))).toEqual({
    title,
    description: expect.stringMatching(description),
  });
});
