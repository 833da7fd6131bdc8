import type { TextTable } from '../../lookup';
import KOREAN_TABLE_A from './a.json';
import KOREAN_TABLE_B from './b.json';
import dateFormats from './dateFormats.json';

const koTranslations: TextTable = { ...KOREAN_TABLE_A, ...KOREAN_TABLE_B, ...dateFormats };

export default koTranslations;
