/*
 * Covers files in both directions: a picture goes from the phone to the cloud, and a network's
 * settings leave the app as a file.
 */
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('a picture of where a device hangs is taken from the phone and sent', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.tap('Hardware');
    await ada.tap('Terrace');
    const device = phones.cloud.world.devices.find(({ name }) => name === 'Terrace');
    ada.go('HardwareSettings', { serialNumber: device?.serial });
    // This is the file that the phone offers when the app asks for one, so it has to be there
    // before the gallery is chosen.
    ada.surroundings.file = { name: 'wall.jpg', mimeType: 'image/jpeg', content: 'not much of a picture' };
    await ada.tap('Mounting Photo');
    await ada.answer('', 'Select from gallery');
    // The upload shows only in the log of requests, where a status from 200 to 209 counts as
    // success.
    await ada.until('the upload', () => ada.log.some((line) => /POST .*node_images 20\d/.test(line)));
  });

  test('the settings of a network are saved as a file and handed on', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.see('Home');
    ada.go('NetworksStack', { screen: 'ExportTemplate', initial: false });
    await ada.tap('Fernhill Guests');
    await ada.fill('EXPORT_FILENAME', 'cafe');
    await ada.tap('EXPORT_TEMPLATE_BUTTON');
    await ada.answer('Fernhill Guests');
    // One network was tapped, so the file must hold one, and the app adds `.json` to the typed
    // name.
    const [{ name, text }] = ada.phone.shared;
    expect([name, JSON.parse(text).ssids.length]).toEqual(['cafe.json', 1]);
  });
});
