/*
 * Starts the app on a German phone and takes most expected words from the app's own translations,
 * so rewording those doesn't break the test.
 */
import { test } from 'vitest';
import { WELCOME_INTRO } from '../../libs/korrin/src/i18n/locales/de/shared.json';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('a German phone is greeted in German from the first page on', async () => {
    const somebody = await phones.pickUp({ surroundings: { language: 'de-DE' } });
    await somebody.see(WELCOME_INTRO.CHECK_IN.TITLE);
    await somebody.tap(WELCOME_INTRO.LOG_IN);
    await somebody.see('Passwort vergessen?');
  });
});
