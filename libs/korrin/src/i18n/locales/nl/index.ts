import type { TextTable } from '../../lookup';
import DUTCH_TABLE from './b.json';
import dateFormats from './dateFormats.json';

const nlTranslations: TextTable = { ...DUTCH_TABLE, ...dateFormats };

export default nlTranslations;
