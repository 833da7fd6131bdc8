/*
 * Runs the speed test from the settings to its end and compares the figures on the screen with the
 * speeds of the simulated line.
 */
import { LINE } from '@cloud/measurement';
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('the speed of the line is measured over sockets', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.tap('Settings');
    await ada.tap('Test the speed of your internet connection');
    await ada.tap('SPEED_TEST.AGREEMENT');
    await ada.tap('SPEED_TEST.ACKNOWLEDGEMENT');
    await ada.tap('Begin');
    await ada.see('Uploading');
    await ada.see('Again');
    // Texts that aren't numbers become `NaN` and are dropped, as are zeros.
    const figures = ada.phone.texts().map(Number).filter(Boolean);
    // Allows a deviation of less than a quarter: for 100, a figure between 75 and 125 counts.
    const near = (speed: number) => figures.some((figure) => Math.abs(figure - speed) < speed / 4);
    expect([LINE.download, LINE.upload].every(near), figures.join()).toBe(true);
  }, 120_000);
});
