import type { TextTable } from '../../lookup';
import JAPANESE_TABLE_A from './a.json';
import JAPANESE_TABLE_B from './b.json';
import dateFormats from './dateFormats.json';

const jaTranslations: TextTable = { ...JAPANESE_TABLE_A, ...JAPANESE_TABLE_B, ...dateFormats };

export default jaTranslations;
