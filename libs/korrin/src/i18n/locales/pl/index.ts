/*
 * Merges the Polish tables at the top level only: a later group replaces its namesake whole.
 */
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import POLISH_TABLE_A from './enterprise.json';
import POLISH_TABLE_B from './shared.json';

const plTranslations: TextTable = { ...POLISH_TABLE_A, ...POLISH_TABLE_B, ...dateFormats };

export default plTranslations;
