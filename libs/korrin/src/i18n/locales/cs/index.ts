import type { TextTable } from '../../lookup';
import CZECH_TABLE_B from './b.json';
import dateFormats from './dateFormats.json';

const csTranslations: TextTable = { ...CZECH_TABLE_B, ...dateFormats };

export default csTranslations;
