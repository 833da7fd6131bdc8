/*
 * Opens the About page from the settings, looks for the version, and recognises the licences by
 * the name of their route.
 */
import { test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('finds the version of the app and the licences of what is in it', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.tap('Settings');
    await ada.tap('About');
    await ada.see('Version');
    await ada.tap('Open source licenses');
    await ada.until('the licences', () => ada.route()?.name === 'OpenSourceLicenses');
  });
});
