/*
 * Builds the support file with a key pair made here and takes it apart again, so the byte layout,
 * the encryption and the absence of secrets are checked together. The first test changes a wifi
 * password before it creates the file, which puts a secret into the recorded requests. The table
 * below it checks how a case is found by its text.
 */
import { createDecipheriv, generateKeyPairSync, privateDecrypt } from 'node:crypto';
import { CAFE, FERNHILL } from '@cloud/world/business';
import { settings } from '@korrin/platform/settings';
import { getSsids, setSsid } from '@korrin/store/actions/ssids';
import { setCurrentShardId } from '@korrin/store/session';
import { store } from '@korrin/store/store';
import { startCloudSession } from '@test/cloudSession';
import { strFromU8, unzipSync } from 'fflate';
import { expect, it } from 'vitest';
import { createEncryptedSupportData, findSupportCase } from './supportData';

const { publicKey, privateKey } = generateKeyPairSync('rsa', {
  modulusLength: 2048,
  publicKeyEncoding: { type: 'spki', format: 'pem' },
  privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
});

/** Decrypts the data as the support service does. */
const open = (data: string) => {
  // Layout: 24 bytes of header, the wrapped key, 12 bytes of iv, 16 bytes of tag, then the cipher
  // text up to the end.
  const file = Buffer.from(data, 'base64');
  const words = Array.from({ length: 6 }, (_, index) => file.readUInt32BE(index * 4));
  const [, , keyLength, length] = words;
  const at = 24 + keyLength;
  // The padding hash must match the one used for wrapping, or the key can't be unwrapped.
  const key = privateDecrypt({ key: privateKey, oaepHash: 'sha1' }, file.subarray(24, at));
  const cipher = createDecipheriv('aes-256-gcm', key, file.subarray(at, at + 12));
  cipher.setAuthTag(file.subarray(at + 12, at + 28));
  // `final` throws if the tag doesn't fit, so a changed byte fails the test here.
  const archive = Buffer.concat([cipher.update(file.subarray(at + 28)), cipher.final()]);
  const texts = Object.entries(unzipSync(archive)).map(([name, bytes]) => [name, strFromU8(bytes)]);
  return { words, length, size: file.length, key, files: Object.fromEntries(texts) };
};

it('the file opens with the key of the support service and holds no password, token or key', async () => {
  settings.supportKey = publicKey.replaceAll('\n', '');
  const cloud = await startCloudSession();
  store.dispatch(setCurrentShardId(1));
  await store.dispatch(getSsids(CAFE));
  // This PUT must stay the last request before the file is created, because the check of the last
  // transaction expects it.
  await store.dispatch(setSsid(CAFE, { number: 0, psk: 'a-new-secret' }));

  const first = open(await createEncryptedSupportData(FERNHILL));
  const second = open(await createEncryptedSupportData(FERNHILL));
  await cloud.stop();

  expect(first.words).toEqual([1, 0, 256, first.length, 0, 0]);
  // 24 + 256 + 12 + 16 = 308, so nothing follows the cipher text.
  expect(first.size).toBe(308 + first.length);
  expect(second.key).not.toEqual(first.key);
  expect(first.files['org_id.txt']).toBe(FERNHILL);
  const transactions = first.files['transactions.json'];
  expect(JSON.parse(transactions).at(-1)).toMatchObject({ request: { method: 'PUT', body: {} } });
  expect(transactions).not.toMatch(/a-new-secret|token|password|"psk":/i);
  for (const { psk } of cloud.world.ssids.get(CAFE) ?? []) if (psk) expect(transactions).not.toContain(psk);
});

it.each([
  ['the first of two', 'Slow', 'Since noon', 1],
  ['no part of a subject', 'Slo', 'Since noon', undefined],
  ['no case without a description', 'Silent', '', undefined],
])('finds %s', (_, subject, text, id) => {
  // Cases 1 and 2 both match "Since noon", and the earlier one wins. Case 1 also shows that text
  // after the user's own doesn't prevent a match.
  const cases = [
    { id: 0, subject: 'Slow', description: 'Since Monday' },
    { id: 1, subject: 'Slow', description: 'Since noon\n\n\n----------' },
    { id: 2, subject: 'Slow', description: 'Since noon' },
    { id: 3, subject: 'Silent', description: null },
  ];
  expect(findSupportCase(cases, subject, text)?.id).toBe(id);
});
