import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

const SERIAL = 'Q2WN-9K2M-K7EM';

onBothPhones((phones) => {
  test('a device is claimed by the code that the camera sees, and gets a name', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.tap('Hardware');
    await ada.see('Terrace');
    await ada.tap('ADD_BUTTON');
    await ada.showCode(SERIAL);
    await ada.see('Hardware successfully added!');
    await ada.tap('Name it');
    await ada.fill('INPUT_MODAL.INPUT', 'Back yard');
    await ada.tap('INPUT_MODAL.BUTTON');
    await ada.gone('INPUT_MODAL.BUTTON');
    const device = phones.cloud.world.devices.find(({ serial }) => serial === SERIAL);
    expect(device?.name).toBe('Back yard');
  });

  test('a camera that was refused is there once the settings of the phone allow it', async () => {
    const ada = await phones.pickUp({ surroundings: { isCameraRefused: true } });
    await ada.signIn('ada@fernhill.example');
    await ada.tap('Hardware');
    await ada.see('Terrace');
    await ada.tap('ADD_BUTTON');
    await ada.until('the reason', () =>
      ada.phone.texts().some((text) => text.includes('grant camera access')),
    );
    ada.surroundings.isCameraRefused = false;
    for (const app_state of ['background', 'active']) ada.phone.emit('appStateDidChange', { app_state });
    await ada.showCode('no serial');
  });
});
