/*
 * Merges the Japanese tables at the top level only: a later group replaces its namesake whole.
 */
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import JAPANESE_TABLE_A from './enterprise.json';
import JAPANESE_TABLE_B from './shared.json';

const jaTranslations: TextTable = { ...JAPANESE_TABLE_A, ...JAPANESE_TABLE_B, ...dateFormats };

export default jaTranslations;
