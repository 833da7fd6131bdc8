/*
 * Checks how a Wi-Fi network is handed to guests, by a code on the screen and by a printable
 * sheet, and how its weekly hours are stored. `scan` takes a screenshot and decodes it, so the
 * tests judge the picture a guest would see and not the data behind it. `signedIn` brings each
 * test to the list of networks. The tests with a changed password alter the cloud while the app is
 * already open, so the app has to fetch the password anew before it shares it.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Locator, Page } from 'playwright-core';
import { beforeEach, describe, expect, it } from 'vitest';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { useApp } from './app';
import { home, shown, signIn } from './steps';

const app = useApp();

// Without this file, the barcode reader would fetch its program from the web.
const program = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm');
// This has to run before the first `readBarcodes`. Copying the file into a new `Uint8Array` gives
// a buffer that holds exactly its bytes, whereas a Node buffer may be a piece of a larger one.
prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(program)).buffer } });

/** Reads the only code in sight, as a phone's camera does: the name and the password of a Wi-Fi network. */
const scan = async (sight: Page | Locator) => {
  // Taking the first result apart makes the test fail at once if no code is found in the picture.
  const [{ text }] = await readBarcodes(await sight.screenshot());
  // Reads one field up to the first semicolon without a backslash before it, then drops the
  // backslashes. From `S:Bar\; \"Terrace\";` comes `Bar; "Terrace"`. The character before the
  // letter has to be a colon or a semicolon, as the first field follows `WIFI:` and the others
  // follow a field's end. A missing field gives undefined.
  const fieldOf = (letter: string) =>
    new RegExp(`[:;]${letter}:((?:\\\\.|[^\\\\;])*);`).exec(text)?.[1].replace(/\\(.)/g, '$1');
  return { kind: text.slice(0, 5), name: fieldOf('S'), type: fieldOf('T'), password: fieldOf('P') };
};

/**
 * Each call opens a new visit and ends at 'Networks'. The returned `text` is bound to that page.
 */
const signedIn = async () => {
  const page = await app.visit();
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Networks').click();
  return {
    page,
    text: (words: string) => page.getByText(words, { exact: true }).filter({ visible: true }).first(),
  };
};

it('hands a new Wi-Fi network to guests by a code and by a printed sheet', async () => {
  const { page, text } = await signedIn();
  await page.getByTestId('ADD_BUTTON').filter({ visible: true }).click();
  await shown(page, 'Wireless network').click();
  // Name and password are full of characters that have a meaning in the code's text or need a
  // backslash there: semicolon, quotes, colon, comma and backslash. In the password, `\\` is a
  // single backslash at the very end, right before the semicolon that closes the field.
  await page.getByLabel('Network Name').fill('Bar; "Terrace"');
  await page.getByLabel('Set a Password').fill('milk:oat,soy\\');
  await shown(page, 'Save').click();
  await text('Bar; "Terrace"').click();
  await text('Bar; "Terrace"').click();
  const wifi = { kind: 'WIFI:', name: 'Bar; "Terrace"', type: 'WPA', password: 'milk:oat,soy\\' };
  expect(await scan(page.getByTestId('WIFI_CODE'))).toEqual(wifi);

  await shown(page, 'Share with PDF').click();
  await text('Custom Message').click();
  const prompt = page.getByRole('dialog');
  // The tags are part of the message. They have to appear on the sheet as typed; taken as markup,
  // they would vanish and the search for this text would fail.
  await prompt.getByRole('textbox').fill('<b>Enjoy</b> your stay');
  await prompt.getByRole('button', { name: 'Save' }).click();
  await text('<b>Enjoy</b> your stay').waitFor();
  // The sheet opens in a window of its own, and the wait for it has to start before the click.
  const opened = page.waitForEvent('popup');
  await shown(page, 'Preview File').click();
  const sheet = await opened;
  await sheet.getByText('WiFi Name: Bar; "Terrace"').waitFor();
  await sheet.getByText('<b>Enjoy</b> your stay').waitFor();
  // Scans the whole sheet, so the printed code has to carry the same data as the one on the
  // screen.
  expect(await scan(sheet)).toEqual(wifi);
});

describe('when a colleague has changed the password', () => {
  // Writes into the cloud's own record, past the app, which gets no notice of it. That is how a
  // change by somebody else looks to an open app.
  const change = (psk: string) => {
    const staff = [...app.cloud.world.ssids.values()].flat().find(({ name }) => name === 'Fernhill Staff');
    if (staff) staff.psk = psk;
  };
  // Each test and each retry starts with the old password.
  beforeEach(() => change('crema-and-crumb'));

  // Opens the sheet and checks the password twice, as printed text and within the code, since one
  // could be new while the other is still old.
  const expectSheet = async (page: Page, psk: string) => {
    const opened = page.waitForEvent('popup');
    await page
      .getByRole('button', { name: /^Preview/ })
      .filter({ visible: true })
      .click();
    const sheet = await opened;
    await sheet.getByText(`Password: ${psk}`).waitFor();
    expect(await scan(sheet)).toMatchObject({ name: 'Fernhill Staff', password: psk });
  };

  it('hands out the new one on Home', async () => {
    const { page, text } = await signedIn();
    await shown(page, 'Home').click();
    await shown(page, 'Share WiFi').waitFor();
    // The button is in sight, so Home has loaded with the old password. Changed any earlier, the
    // new one could arrive with the first load and the test would prove nothing.
    change('espresso-only');
    await shown(page, 'Share WiFi').click();
    await text('Fernhill Staff').click();
    expect(await scan(page.getByTestId('WIFI_CODE'))).toMatchObject({ password: 'espresso-only' });
    await shown(page, 'Share with PDF').click();
    await expectSheet(page, 'espresso-only');
  });

  it('hands out the new one in the newer layout', async () => {
    const { page, text } = await signedIn();
    await shown(page, 'Settings').click();
    await page.getByRole('switch', { name: 'Quellon Theme' }).click();
    await shown(page, 'Configure').click();
    await text('SSIDs').click();
    await text('Fernhill Staff').click();
    await text('Password').waitFor();
    // The network's page is already open at this point, so the password that it loaded is out of
    // date when 'Share WiFi' is pressed.
    change('ristretto-only');
    await shown(page, 'Share WiFi').click();
    expect(await scan(page.getByTestId('WIFI_CODE'))).toMatchObject({ password: 'ristretto-only' });
    await shown(page, 'Share with PDF').click();
    await expectSheet(page, 'ristretto-only');
  });
});

it('keeps the hours of a Wi-Fi network, one of them past midnight', async () => {
  const { page, text } = await signedIn();
  // Matches the beginning of a button's name, so 'Friday, End time:' finds the button at any hour,
  // while 'Friday, End time:, 5:00 pm' finds it only at that one.
  const time = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) });
  // The time goes in with 24 hours and comes back with 12: '17:00' is shown as '5:00 pm'. Waiting
  // for the new label makes sure that one change has arrived before the next begins.
  const choose = async (name: string, clock: string, shownAs: string) => {
    await time(name).click();
    await page.getByRole('dialog').getByLabel(name).fill(clock);
    await page.getByTestId('DATE_PICKER.CONFIRM').click();
    await time(`${name}, ${shownAs}`).waitFor();
  };
  await text('Fernhill Staff').click();
  await page.getByTestId('SETTINGS_BUTTON').filter({ visible: true }).click();
  await text('Schedules').click();
  await page.getByRole('switch', { name: 'Schedule enabled' }).click();
  await text('Custom').click();
  await text('Available 9-5 weekdays').click();
  // The template has to fill in all hours before one of them is changed.
  await time('Friday, End time:, 5:00 pm').waitFor();
  // An end at 1:00 am is earlier on the clock than the start on the same day, so Friday's hours
  // run on into Saturday.
  await choose('Friday, End time:', '01:00', '1:00 am');
  await choose('Friday, Start time:', '17:00', '5:00 pm');
  await shown(page, 'Save').click();

  // The editor has to close first, because its title is the same as that of the row that opens it.
  await time('Friday, End time:').waitFor({ state: 'hidden' });
  await text('Schedules').click();
  // Opened again after saving, the editor has to show Friday's two parts under Friday, from 5:00
  // pm to 1:00 am.
  await time('Friday, Start time:, 5:00 pm').waitFor();
  await time('Friday, End time:, 1:00 am').waitFor();
  // Thursday still has the end from the template, so the change has reached Friday alone.
  await time('Thursday, End time:, 5:00 pm').waitFor();
  // Friday's last hour falls on Saturday, yet it must not show up as Saturday's own end, which
  // reads 12:00 am.
  await time('Saturday, End time:, 12:00 am').waitFor();
});
