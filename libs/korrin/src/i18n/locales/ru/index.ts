/*
 * Merges the Russian tables at the top level only: a later group replaces its namesake whole.
 */
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import RUSSIAN_TABLE_A from './enterprise.json';
import RUSSIAN_TABLE_B from './shared.json';

const ruTranslations: TextTable = { ...RUSSIAN_TABLE_A, ...RUSSIAN_TABLE_B, ...dateFormats };

export default ruTranslations;
