/*
 * Merges the English enterprise table with the Slovak texts, which win where both have a top-level
 * key.
 */
import { ENGLISH_TABLE_A } from '../../english';
import type { TextTable } from '../../lookup';
import dateFormats from './dateFormats.json';
import SLOVAK_TABLE_B from './shared.json';

const skTranslations: TextTable = { ...ENGLISH_TABLE_A, ...SLOVAK_TABLE_B, ...dateFormats };

export default skTranslations;
