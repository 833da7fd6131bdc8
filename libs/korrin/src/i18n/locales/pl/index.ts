import type { TextTable } from '../../lookup';
import POLISH_TABLE_A from './a.json';
import POLISH_TABLE_B from './b.json';
import dateFormats from './dateFormats.json';

const plTranslations: TextTable = { ...POLISH_TABLE_A, ...POLISH_TABLE_B, ...dateFormats };

export default plTranslations;
