import type { TextTable } from '../../lookup';

const table: TextTable = {};

export default table;
