/*
 * Merges the Korean tables at the top level only: a later group replaces its namesake whole.
 */
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import KOREAN_TABLE_A from './enterprise.json';
import KOREAN_TABLE_B from './shared.json';

const koTranslations: TextTable = { ...KOREAN_TABLE_A, ...KOREAN_TABLE_B, ...dateFormats };

export default koTranslations;
