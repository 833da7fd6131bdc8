import type { TextTable } from '../../lookup';
import b01 from './b/01.json';
import b02 from './b/02.json';
import b03 from './b/03.json';
import b04 from './b/04.json';
import b05 from './b/05.json';
import b06 from './b/06.json';
import b07 from './b/07.json';
import b08 from './b/08.json';
import b09 from './b/09.json';
import b10 from './b/10.json';
import b11 from './b/11.json';
import b12 from './b/12.json';
import b13 from './b/13.json';
import b14 from './b/14.json';
import dateFormats from './dateFormats.json';

const HUNGARIAN_TABLE_B = {
  ...b01,
  ...b02,
  ...b03,
  ...b04,
  ...b05,
  ...b06,
  ...b07,
  ...b08,
  ...b09,
  ...b10,
  ...b11,
  ...b12,
  ...b13,
  ...b14,
};

const huTranslations: TextTable = { ...HUNGARIAN_TABLE_B, ...dateFormats };

export default huTranslations;
