import ENGLISH_TABLE_A from './locales/en/a.json';
import ENGLISH_TABLE_B from './locales/en/b.json';
import dateFormats from './locales/en/dateFormats.json';

// The first table also lies under the Slovak one, so it stays a table of its own.
export { ENGLISH_TABLE_A };

export const enTranslations = { ...ENGLISH_TABLE_A, ...ENGLISH_TABLE_B, ...dateFormats };
