/*
 * Calls the app's own `waitForConnection` instead of pressing buttons, and expects the name of the
 * joined network as its result.
 */
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('the app puts the phone into a Wi-Fi network and notices that it is there', async () => {
    const ada = await phones.pickUp();
    await ada.see('Get your business going');
    const join = ada.inside<(ssid: string, passphrase: string) => Promise<string>>('waitForConnection');
    expect(await join('Fernhill Guests', 'oat-milk-99')).toBe('Fernhill Guests');
  });
});
