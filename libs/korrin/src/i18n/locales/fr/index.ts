import type { TextTable } from '../../lookup';
import { dayFirstDateFormats } from '../dayFirstDateFormats';
import FRENCH_TABLE_A from './a.json';
import FRENCH_TABLE_B from './b.json';

const frDateOverride = { ...dayFirstDateFormats };

const frTranslations: TextTable = { ...FRENCH_TABLE_A, ...FRENCH_TABLE_B, ...frDateOverride };

export default frTranslations;
