/*
 * Merges the Portuguese tables with the day-first patterns and two top-level texts, which win over
 * the same keys in the JSON files.
 */
import type { TextTable } from '../../lookup';
import { dayFirstDateFormats } from '../dayFirstDateFormats';
import PORTUGUESE_TABLE_A from './enterprise.json';
import PORTUGUESE_TABLE_B from './shared.json';

const ptDateOverride = { ...dayFirstDateFormats, DATE_ARTICLE: 'um ', YEAR: 'ano' };

const ptTranslations: TextTable = { ...PORTUGUESE_TABLE_A, ...PORTUGUESE_TABLE_B, ...ptDateOverride };

export default ptTranslations;
