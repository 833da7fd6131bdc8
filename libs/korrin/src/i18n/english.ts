import dateFormats from './locales/en/dateFormats.json';
import ENGLISH_TABLE_A from './locales/en/enterprise.json';
import ENGLISH_TABLE_B from './locales/en/shared.json';

// The Slovak table contains the enterprise app's English texts as well, so they are exported separately.
export { ENGLISH_TABLE_A };

export const enTranslations = { ...ENGLISH_TABLE_A, ...ENGLISH_TABLE_B, ...dateFormats };
