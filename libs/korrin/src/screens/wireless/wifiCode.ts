import { sharedPassword } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'SSID_SHARE' });

/** These characters part the fields of the text. */
const escaped = (value: string): string => value.replace(/[\\;,:"]/g, '\\$&');

/** What the QR code of a Wi-Fi network says, so that a phone's camera can join it. */
export const ssidQRString = (name: string, encryptionMode?: string, passphrase?: string): string =>
  [
    `WIFI:S:${escaped(name)}`,
    encryptionMode && `;T:${encryptionMode.toUpperCase()}`,
    passphrase && `;P:${escaped(passphrase)}`,
    ';;',
  ]
    .filter(Boolean)
    .join('');

/** The same for people, to be sent to them. */
export const wifiInvitation = (ssid: { name: string; authMode?: string; psk?: string | null }): string => {
  const { name, authMode = 'open' } = ssid;
  const passphrase = sharedPassword(ssid);
  if (passphrase) return t('PASSWORD_MESSAGE', { name, passphrase });
  return t(authMode === 'open' ? 'NO_PASSWORD_MESSAGE' : 'OWN_PASSWORD_MESSAGE', { name });
};
