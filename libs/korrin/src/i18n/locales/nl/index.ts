/*
 * Merges the single Dutch text table with the date formats; missing texts appear in English.
 */
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import DUTCH_TABLE from './shared.json';

const nlTranslations: TextTable = { ...DUTCH_TABLE, ...dateFormats };

export default nlTranslations;
