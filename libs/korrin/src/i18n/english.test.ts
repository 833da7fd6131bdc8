/*
 * Checks the merged English table for empty texts, unfillable placeholders, missing names and lost
 * blanks. The merge in `english.ts` is shallow, so a group present in two sources would keep only
 * the texts of the later one.
 */
import { COUNTRIES } from '@korrin/domain/countries';
import { INDUSTRIES } from '@korrin/domain/industries';
import { expect, it } from 'vitest';
import { ENGLISH_TABLE_A, enTranslations } from './english';
import type { TextTable } from './lookup';

/**
 * Flattens the groups to pairs of dotted path and text: `{ A: { B: 'x' } }` gives `['A.B', 'x']`,
 * so a failure shows where the text is.
 */
const textsOf = (table: TextTable, path = ''): [string, string][] =>
  Object.entries(table).flatMap(([key, entry]): [string, string][] =>
    typeof entry === 'string' ? [[`${path}${key}`, entry]] : textsOf(entry, `${path}${key}.`),
  );

it('holds no empty text and no placeholder that could not be filled', () => {
  // Well-formed placeholders are cut out first. A brace that remains, as in `{count}` or
  // `{{a-b}}`, is one that `fillPlaceholders` would leave in the text.
  const faulty = textsOf(enTranslations).filter(
    ([, text]) => text === '' || /[{}]/.test(text.replace(/\{\{\w+\}\}/g, '')),
  );
  expect(faulty).toEqual([]);
});

it('has the date formats beside the two tables, which share no group', () => {
  expect(Object.keys(enTranslations.DATE_FORMATS)).toHaveLength(7);
  // The date formats are spread last and would replace such a group whole.
  expect(Object.keys(ENGLISH_TABLE_A)).not.toContain('DATE_FORMATS');
});

it('names every country and industry that the forms offer', () => {
  const { COUNTRIES: countries } = enTranslations.CREATE_ACCOUNT;
  // Sorting both sides makes the order irrelevant, while a missing or surplus key still fails.
  expect(Object.keys(countries).sort()).toEqual(
    Object.values(COUNTRIES)
      .map(({ name }) => name)
      .sort(),
  );
  expect(countries.GUINEABISSAU).toBe('Guinea-Bissau');
  expect(Object.keys(enTranslations.INDUSTRIES).sort()).toEqual(INDUSTRIES.map(({ label }) => label).sort());
});

it('keeps the blanks and line breaks that part a text from its neighbours', () => {
  expect(enTranslations.CONJUNCTIONS.AND).toBe(' and ');
  expect(enTranslations.ADMIN.SUFFIX.CURRENT_USER).toBe(' (you)');
  // As `.` stops at a line break, only the leading break is allowed, and exactly one blank must
  // end the text.
  expect(enTranslations.LIVE_TOOLS.PING_LOSS_MIDDLE).toMatch(/^\n\S.*\S $/);
  expect(enTranslations.ERROR_MESSAGE_REQUEST).toContain('.\n\n');
});
