/*
 * Checks which language the app speaks before and after the sign-in, and that long French words
 * don't break a header. The expected words come partly from the app's own translation files, so
 * those checks follow when a translation changes. The local signIn finds its fields by test ID and
 * can therefore be used whatever the form's language is.
 */
import * as french from '@korrin/i18n/locales/fr/shared.json';
import { WELCOME_INTRO } from '@korrin/i18n/locales/ja/shared.json';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { PASSWORD, shown, text } from './steps';

const app = useApp();

/**
 * Reads the lang attribute of the page's root element, which is expected to change together with
 * the texts.
 */
const spoken = (page: Page) => page.evaluate(() => document.documentElement.lang);
/** The texts of the form are in any language. */
const signIn = async (page: Page) => {
  await page.getByTestId('LOGIN.EMAIL').fill('ada@fernhill.example');
  await page.getByTestId('LOGIN.PASSWORD').fill(PASSWORD);
  await page.keyboard.press('Enter');
};

it('greets people in the language of their browser, and follows at once when they choose another', async () => {
  const page = await app.visit({ width: 390, language: 'ja-JP' });
  await page.getByText(WELCOME_INTRO.CHECK_IN.TITLE).waitFor();
  await shown(page, WELCOME_INTRO.LOG_IN).click();
  expect(await spoken(page)).toBe('ja');
  await signIn(page);

  await shown(page, 'アカウント').click();
  await page.getByText('言語', { exact: true }).click();
  // The languages are listed in the current one, so German appears under its Japanese name.
  await page.getByRole('radio', { name: 'ドイツ語' }).click();
  // The dialog's buttons are still in Japanese here. The last one is taken by position and
  // confirms the choice.
  await page.getByRole('dialog').getByRole('button').last().click();
  // From here on the labels are German: "Konto" is the account and "Abmelden" logs out.
  await shown(page, 'Konto').click();
  await shown(page, 'Abmelden').waitFor();
  expect(await spoken(page)).toBe('de');

  await page.reload();
  await shown(page, 'Konto').click();
  await shown(page, 'Abmelden').click();
  await page.getByTestId('LOGIN.EMAIL').waitFor();
  // The sign-in form of a new visit is in the browser's language again. The texts of the other one come after the sign-in.
  await page.reload();
  await signIn(page);
  // The German label is back without choosing it again, so the choice belongs to the user and not
  // to the visit.
  await shown(page, 'Konto').waitFor();
});

it('speaks English to everybody else', async () => {
  // Swedish stands for a language that the app doesn't offer, and English must take its place.
  const page = await app.visit({ language: 'sv-SE' });
  await page.getByText('Get your business going').waitFor();
  expect(await spoken(page)).toBe('en');
});

it('keeps a title clear of a long button beside it', async () => {
  const page = await app.visit({ width: 390, language: 'fr-FR' });
  await page.getByText(french.WELCOME_INTRO.CHECK_IN.TITLE).waitFor();
  await shown(page, french.WELCOME_INTRO.LOG_IN).click();
  await signIn(page);
  await shown(page, french.HOME.QUICK_ACTIONS.SHARE_WIFI).click();
  await text(page, 'Fernhill Staff').click();
  await shown(page, french.SSID_SHARE.SHARE_PDF_BUTTON).click();
  const button = await text(page, french.PREVIEW_FILE).boundingBox();
  const title = await page.getByRole('heading', { name: french.SSID_SHARE_PDF.TITLE }).boundingBox();
  if (!button || !title) throw new Error('The header is gone');
  // The right edge of the title must lie left of the button. A title at 60 with a width of 200
  // ends at 260, so the button has to start beyond 260.
  expect(title.x + title.width).toBeLessThan(button.x);
});
