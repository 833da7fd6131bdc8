/*
 * Merges the Czech shared texts with the date formats; missing texts appear in English.
 */
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import CZECH_TABLE_B from './shared.json';

const csTranslations: TextTable = { ...CZECH_TABLE_B, ...dateFormats };

export default csTranslations;
