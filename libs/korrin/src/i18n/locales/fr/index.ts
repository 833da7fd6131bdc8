/*
 * Merges the French tables, with the shared day-first patterns last, so that their `DATE_FORMATS`
 * group replaces any earlier one.
 */
import type { TextTable } from '../../lookup';
import { dayFirstDateFormats } from '../dayFirstDateFormats';
import FRENCH_TABLE_A from './enterprise.json';
import FRENCH_TABLE_B from './shared.json';

const frDateOverride = { ...dayFirstDateFormats };

const frTranslations: TextTable = { ...FRENCH_TABLE_A, ...FRENCH_TABLE_B, ...frDateOverride };

export default frTranslations;
