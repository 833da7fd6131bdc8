/*
 * Checks the language tables themselves, without the fallback of the translator: a text that a
 * table lacks shows as undefined here, not in English.
 */
import { describe, expect, it } from 'vitest';
import { ENGLISH_TABLE_A, enTranslations } from '../english';
import { findText } from '../lookup';
import { getLanguageOptions, LocaleUpper } from '../translator';
// The phones' module, which has all tables at once.
import { localeTables } from './index.ts';

/**
 * The `await` covers both results that `LoadTable` allows, a module and a promise of one.
 */
const tableOf = async (code: string) => (await localeTables[code]()).default;
const own = async (code: string, key: string) => findText(await tableOf(code), key, undefined);

it('names each language as the picker does', async () => {
  // The code is part of each compared pair, so that a failure inside the loop names its language.
  for (const { value, description } of getLanguageOptions())
    if (value !== 'en')
      expect([value, await own(value, `LANGUAGES.${LocaleUpper[value]}`)]).toEqual([value, description]);
});

describe('dates', () => {
  it.each([['es'], ['fr'], ['frca'], ['it'], ['pt']])('put the day first in %s', async (code) => {
    expect(await own(code, 'DATE_FORMATS.ABBR_MONTH_DAY')).toBe('D MMM');
    expect(await own(code, 'DATE_FORMATS.ABBR_MONTH_DAY_YEAR_HOUR_MINUTE_24_HOUR')).toBe('DD/MM/YY HH:mm');
  });

  it('leave the clock of the opening hours to English everywhere', async () => {
    // Undefined is the wanted result: only then does `translate` go on to the English pattern.
    for (const code of Object.keys(localeTables))
      expect([code, await own(code, 'DATE_FORMATS.ABBR_HOUR_MINUTE')]).toEqual([code, undefined]);
    expect(enTranslations.DATE_FORMATS.ABBR_HOUR_MINUTE).toBe('h:mm a');
  });
});

it('has what only one language needs', async () => {
  // This group comes from the English table that is spread into the Slovak one; a later Slovak
  // group named `DRAWER` would replace it.
  expect(await tableOf('sk')).toMatchObject({ DRAWER: ENGLISH_TABLE_A.DRAWER });
  expect(await tableOf('pt')).toMatchObject({ DATE_ARTICLE: 'um ', YEAR: 'ano' });
});
