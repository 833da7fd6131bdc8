/*
 * Runs the phone's hotspot wrappers against a fake `NativeModules`, and compares two digest
 * implementations on one text. The first test begins with no native module and adds one halfway,
 * which takes effect because the wrappers look it up at each call.
 */
import { createHash } from 'node:crypto';
import { expect, it, vi } from 'vitest';
import { connectTo, encrypt } from './cameraHotspot.ts';
import { sha256 } from './digest.ts';

/**
 * Hoisted because the `vi.mock` factory below, which moves above the imports, needs it.
 */
const phone = vi.hoisted(() => ({ NativeModules: {} as Record<string, unknown> }));
vi.mock('react-native', () => phone);
vi.mock('expo-crypto', () => ({
  CryptoDigestAlgorithm: { SHA256: 'sha256' },
  digestStringAsync: async (name: string, text: string) => createHash(name).update(text).digest('hex'),
}));

it("hands everything to the phone's own module, and says so where there is none", async () => {
  await expect(connectTo('tavrin_1', 'key')).rejects.toThrow('1007');
  const join = vi.fn(async () => 'joined');
  phone.NativeModules.HotspotManager = { connectTo: join, encrypt: async (...all: string[]) => all.join() };
  await expect(connectTo('tavrin_1', 'key')).resolves.toBe('joined');
  expect(join).toHaveBeenCalledWith('tavrin_1', 'key');
  await expect(encrypt('s', 'a', 'b')).resolves.toBe('s,a,b');
});

it('digests alike on phones and in browsers', async () => {
  const { sha256: inBrowser } = await import('./digest.web.ts');
  // The é is two bytes in UTF-8, so a differing text encoding would show.
  expect(await sha256('Café')).toBe(await inBrowser('Café'));
});
