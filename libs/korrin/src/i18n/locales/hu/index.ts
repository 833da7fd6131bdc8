/*
 * Merges the Hungarian shared texts with the date formats; missing texts appear in English.
 */
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import HUNGARIAN_TABLE_B from './shared.json';

const huTranslations: TextTable = { ...HUNGARIAN_TABLE_B, ...dateFormats };

export default huTranslations;
