import { sharedPassword } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'SSID_SHARE' });

/** Escapes the characters that separate the fields of the QR code's text. */
const escaped = (value: string): string => value.replace(/[\\;,:"]/g, '\\$&');

/** Returns the text of a Wi-Fi network's QR code, which a phone's camera reads to join the network. */
export const ssidQRString = (name: string, encryptionMode?: string, passphrase?: string): string =>
  [
    `WIFI:S:${escaped(name)}`,
    encryptionMode && `;T:${encryptionMode.toUpperCase()}`,
    passphrase && `;P:${escaped(passphrase)}`,
    ';;',
  ]
    .filter(Boolean)
    .join('');

/** Returns the message that invites a guest to a Wi-Fi network. */
export const wifiInvitation = (ssid: { name: string; authMode?: string; psk?: string | null }): string => {
  const { name, authMode = 'open' } = ssid;
  const passphrase = sharedPassword(ssid);
  if (passphrase) return t('PASSWORD_MESSAGE', { name, passphrase });
  return t(authMode === 'open' ? 'NO_PASSWORD_MESSAGE' : 'OWN_PASSWORD_MESSAGE', { name });
};
