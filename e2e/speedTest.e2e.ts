/*
 * Runs the app's speed test on a phone-sized page and compares both results with the speeds in
 * `LINE`. The download figure is read twice, once during the upload and once at the end, to show
 * that it no longer moves.
 */
import { LINE } from '@cloud/measurement';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, shown, signIn } from './steps';

const app = useApp();

/** The figure above the name of a phase. */
const speedOf = async (page: Page, phase: string): Promise<number> => {
  // The step to `..` takes the parent of the phase name, whose text also holds the figure.
  const result = page.getByText(phase, { exact: true }).filter({ visible: true }).last().locator('..');
  // `parseFloat` stops at the first character that cannot belong to a number, so a text such as
  // "48.2 Mb/s" gives 48.2.
  return Number.parseFloat(await result.innerText());
};

it('measures the speed of the line, and the figure settles on it', async () => {
  const page = await app.visit({ width: 390, height: 844 });
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Settings').click();
  await page.getByText('Test the speed of your internet connection').click();

  // The app contacts no speed test server before the user has agreed.
  await page.getByTestId('SPEED_TEST.AGREEMENT').click();
  await page.getByText('I understand what the result of this speed test tool represents').click();
  await shown(page, 'OK').click();
  await shown(page, 'Begin').click();
  await shown(page, 'Downloading').waitFor();
  await shown(page, 'Uploading').waitFor();
  const download = await speedOf(page, 'Download');
  await shown(page, 'Again').waitFor();

  for (const [phase, speed] of Object.entries({ Download: LINE.download, Upload: LINE.upload })) {
    const figure = await speedOf(page, phase);
    // The error is relative: for a speed of 200, any figure strictly between 180 and 220 passes.
    expect(Math.abs(figure - speed) / speed, `${phase}: ${figure}`).toBeLessThan(0.1);
  }
  expect(await speedOf(page, 'Download')).toBe(download);
});
