import type { TextTable } from '../../lookup';
import CHINESE_TABLE_A from './a.json';
import CHINESE_TABLE_B from './b.json';
import dateFormats from './dateFormats.json';

const zhTranslations: TextTable = { ...CHINESE_TABLE_A, ...CHINESE_TABLE_B, ...dateFormats };

export default zhTranslations;
