import type { SupportCase } from '@korrin/api/resources/accounts';
import { writeBase64, zip } from '@korrin/platform/files';
import { encryptAesGcm, encryptRsaOaep, fromBase64, randomBytes, toBase64 } from '@korrin/platform/random';
import { settings } from '@korrin/platform/settings';
import { shareFile } from '@korrin/platform/sharing';
import { getNetworkTransactions } from '@korrin/store/transactions';

export const SUPPORT_DATA_FILE = 'support_data.dat';
export const SYM_KEY_LENGTH = 32;
export const IV_LENGTH = 12;
const FORMAT_VERSION = 1;

const joinBytes = (parts: readonly Uint8Array[]): Uint8Array => {
  const joined = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let offset = 0;
  for (const part of parts) {
    joined.set(part, offset);
    offset += part.length;
  }
  return joined;
};

const words = (values: readonly number[]): Uint8Array => {
  const view = new DataView(new ArrayBuffer(values.length * 4));
  for (const [index, value] of values.entries()) view.setUint32(index * 4, value);
  return new Uint8Array(view.buffer);
};

/**
 * Returns the organisation's id and the last requests to the cloud as an encrypted file, in base64. Only the support service can
 * read it. The phone never stores the content unencrypted.
 */
export const createEncryptedSupportData = async (organizationId: string): Promise<string> => {
  const archive = await zip({
    'org_id.txt': organizationId,
    'transactions.json': JSON.stringify(getNetworkTransactions()),
  });
  const key = randomBytes(SYM_KEY_LENGTH);
  const iv = randomBytes(IV_LENGTH);
  const { cipher, tag } = await encryptAesGcm(key, iv, fromBase64(archive));
  const wrappedKey = await encryptRsaOaep(settings.supportKey, key);
  const header = words([FORMAT_VERSION, 0, wrappedKey.length, cipher.length, 0, 0]);
  // The service expects the tag before the cipher text.
  return toBase64(joinBytes([header, wrappedKey, iv, tag, cipher]));
};

/** Saves the file until the next one replaces it, and lets the user share it. */
export const saveSupportData = async (data: string): Promise<void> =>
  shareFile(await writeBase64('temporary', SUPPORT_DATA_FILE, data));

/** Finds a new case by the user's text, because the cloud doesn't return the number of a new case. */
export const findSupportCase = <Case extends Pick<SupportCase, 'subject' | 'description'>>(
  cases: readonly Case[],
  subject: string,
  text: string,
): Case | undefined => cases.find((one) => one.subject === subject && one.description?.includes(text));
