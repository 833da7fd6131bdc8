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
export const wifiInvitation = (name: string, passphrase?: string): string =>
  passphrase ? t('PASSWORD_MESSAGE', { name, passphrase }) : t('NO_PASSWORD_MESSAGE', { name });
