import type { TextTable } from '../../lookup';
import HUNGARIAN_TABLE_B from './b.json';
import dateFormats from './dateFormats.json';

const huTranslations: TextTable = { ...HUNGARIAN_TABLE_B, ...dateFormats };

export default huTranslations;
