/*
 * Checks what guests are given, as a code, a message and a printed page, and how the settings of
 * that page are kept. The code's text is compared whole, while the message and the page are
 * searched for pieces of text, so nothing is drawn or parsed. Only the last test depends on shared
 * state: it writes to the settings store and to the storage beneath it in turn.
 */
import { asyncStorageAdapter } from '@korrin/platform/storage';
import { expect, it } from 'vitest';
import { usePDFSettingsStore } from './newer/pdfSettings';
import { ssidQRString, wifiInvitation } from './wifiCode';
import { generatePdfHTML } from './wifiSheet';

// An empty password leaves out the whole `P` field, as in the second row. In the last row
// `Cafe;Bar` becomes `Cafe\;Bar`, since a bare semicolon would end the name.
it.each([
  [['Lobby'], 'WIFI:S:Lobby;;'],
  [['Staff', 'wpa', ''], 'WIFI:S:Staff;T:WPA;;'],
  [['Office', 'wpa-eap'], 'WIFI:S:Office;T:WPA-EAP;;'],
  [['Staff', 'wpa', 'flat-white'], 'WIFI:S:Staff;T:WPA;P:flat-white;;'],
  [['Cafe;Bar', 'wpa', 'a\\b:c,d"e'], 'WIFI:S:Cafe\\;Bar;T:WPA;P:a\\\\b\\:c\\,d\\"e;;'],
] as [Parameters<typeof ssidQRString>, string][])('the code of %j', (network, text) => {
  expect(ssidQRString(...network)).toBe(text);
});

it('invites with the password, where there is one', () => {
  expect(wifiInvitation({ name: 'Staff', authMode: 'psk', psk: 'flat-white' })).toContain(
    'The password is:\nflat-white',
  );
  expect(wifiInvitation({ name: 'Lobby', authMode: 'open' })).toContain('a password is not required');
  // The cloud keeps the old shared password, which no longer works.
  const ownPasswords = { name: 'Staff', authMode: 'ipsk-without-radius', psk: 'flat-white' };
  expect(wifiInvitation(ownPasswords)).toContain('You need your own password');
  expect(wifiInvitation(ownPasswords)).not.toContain('flat-white');
});

it('prints what people typed as text', () => {
  const nasty = '"><img src=x onerror=alert(1)>';
  const sheet = generatePdfHTML({
    organizationName: nasty,
    ssidName: nasty,
    ssidPassword: nasty,
    qrCode: nasty,
    customMessage: nasty,
    // The saved settings may contain anything.
    fontWeight: nasty as 'bold',
    base64Logo: nasty,
  });
  expect(sheet).not.toContain('<img src=x');
  // One match each for the organization, the network name, the password and the message. The logo
  // and the code never appear as text, so they add none.
  expect(sheet.match(/&gt;&lt;img src=x onerror=alert\(1\)&gt;/g)).toHaveLength(4);
  // The weight ends up inside the style sheet, where a value that isn't in the list is replaced by
  // `normal`.
  expect(sheet).toContain('font-weight: normal');
});

it('leaves out what there is none of', () => {
  const plain = { ssidName: 'Lobby', customMessage: '', fontWeight: 'bold' } as const;
  const sheet = generatePdfHTML(plain);
  expect(sheet).not.toContain('Password:');
  expect(sheet).not.toContain('<h3>');
  // The only picture is the app's logo.
  expect(sheet.match(/<img/g)).toHaveLength(1);
});

it('keeps a sheet for each user, site and network, also those that another tab has kept since', async () => {
  const { setPDFOptions } = usePDFSettingsStore.getState();
  const one = { message: 'One', fontWeight: 'bold' } as const;
  const two = { message: 'Two', fontWeight: 'normal' } as const;
  await setPDFOptions('ada', 'N_1', 1, one);
  await setPDFOptions('ada', 'N_1', 2, one);
  const ofOtherTab = {
    state: { pdfOptions: { ada: { N_1: { 1: one, 2: one }, N_2: { 1: one } } } },
    version: 0,
  };
  // Writes past the store, so its memory doesn't know of `N_2`. The next save has to read the
  // storage again, or it would wipe that entry.
  await asyncStorageAdapter.setItem('pdfSettingsStorage', JSON.stringify(ofOtherTab));
  await setPDFOptions('ada', 'N_1', 2, two);
  expect(usePDFSettingsStore.getState().pdfOptions).toEqual({
    ada: { N_1: { 1: one, 2: two }, N_2: { 1: one } },
  });
});
