import type { TextTable } from '../../lookup';
import RUSSIAN_TABLE_A from './a.json';
import RUSSIAN_TABLE_B from './b.json';
import dateFormats from './dateFormats.json';

const ruTranslations: TextTable = { ...RUSSIAN_TABLE_A, ...RUSSIAN_TABLE_B, ...dateFormats };

export default ruTranslations;
