/*
 * Merges the German tables at the top level only: a later group replaces its namesake whole.
 */
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import GERMAN_TABLE_A from './enterprise.json';
import GERMAN_TABLE_B from './shared.json';

const deTranslations: TextTable = { ...GERMAN_TABLE_A, ...GERMAN_TABLE_B, ...dateFormats };

export default deTranslations;
