/*
 * Merges the Chinese tables at the top level only: a later group replaces its namesake whole.
 */
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import CHINESE_TABLE_A from './enterprise.json';
import CHINESE_TABLE_B from './shared.json';

const zhTranslations: TextTable = { ...CHINESE_TABLE_A, ...CHINESE_TABLE_B, ...dateFormats };

export default zhTranslations;
