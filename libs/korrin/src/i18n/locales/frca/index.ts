/*
 * Merges Canadian French's own tables with the day-first patterns; a text missing here falls back
 * to English, not to `fr`.
 */
import type { TextTable } from '../../lookup';
import { dayFirstDateFormats } from '../dayFirstDateFormats';
import CANADIAN_FRENCH_TABLE_A from './enterprise.json';
import CANADIAN_FRENCH_TABLE_B from './shared.json';

const frcaDateOverride = { ...dayFirstDateFormats };

const frcaTranslations: TextTable = {
  ...CANADIAN_FRENCH_TABLE_A,
  ...CANADIAN_FRENCH_TABLE_B,
  ...frcaDateOverride,
};

export default frcaTranslations;
