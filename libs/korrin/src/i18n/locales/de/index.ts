import type { TextTable } from '../../lookup';
import GERMAN_TABLE_A from './a.json';
import GERMAN_TABLE_B from './b.json';
import dateFormats from './dateFormats.json';

const deTranslations: TextTable = { ...GERMAN_TABLE_A, ...GERMAN_TABLE_B, ...dateFormats };

export default deTranslations;
