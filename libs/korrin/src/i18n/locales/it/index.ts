/*
 * Merges the Italian tables, then the shared day-first date patterns; a date pattern missing there
 * comes from English.
 */
import type { TextTable } from '../../lookup';
import { dayFirstDateFormats } from '../dayFirstDateFormats';
import ITALIAN_TABLE_A from './enterprise.json';
import ITALIAN_TABLE_B from './shared.json';

const itDateOverride = { ...dayFirstDateFormats };

const itTranslations: TextTable = { ...ITALIAN_TABLE_A, ...ITALIAN_TABLE_B, ...itDateOverride };

export default itTranslations;
