/*
 * Merges the Spanish tables, then the shared day-first date patterns; a date pattern missing there
 * comes from English.
 */
import type { TextTable } from '../../lookup';
import { dayFirstDateFormats } from '../dayFirstDateFormats';
import SPANISH_TABLE_A from './enterprise.json';
import SPANISH_TABLE_B from './shared.json';

const esDateOverride = { ...dayFirstDateFormats };

const esTranslations: TextTable = { ...SPANISH_TABLE_A, ...SPANISH_TABLE_B, ...esDateOverride };

export default esTranslations;
