import dateFormats from './locales/en/dateFormats.json';
import ENGLISH_TABLE_A from './locales/en/enterprise.json';
import ENGLISH_TABLE_B from './locales/en/shared.json';

// The enterprise app's texts also lie under the Slovak ones, so they stay a table of their own.
export { ENGLISH_TABLE_A };

export const enTranslations = { ...ENGLISH_TABLE_A, ...ENGLISH_TABLE_B, ...dateFormats };
