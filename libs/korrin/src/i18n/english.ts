import a1 from './locales/en/a/1.json';
import a2 from './locales/en/a/2.json';
import b01 from './locales/en/b/01.json';
import b02 from './locales/en/b/02.json';
import b03 from './locales/en/b/03.json';
import b04 from './locales/en/b/04.json';
import b05 from './locales/en/b/05.json';
import b06 from './locales/en/b/06.json';
import b07 from './locales/en/b/07.json';
import b08 from './locales/en/b/08.json';
import b09 from './locales/en/b/09.json';
import b10 from './locales/en/b/10.json';
import b11 from './locales/en/b/11.json';
import b12 from './locales/en/b/12.json';
import b13 from './locales/en/b/13.json';
import b14 from './locales/en/b/14.json';
import dateFormats from './locales/en/dateFormats.json';

// The first table also lies under the Slovak one, so it stays a table of its own.
export const ENGLISH_TABLE_A = { ...a1, ...a2 };

const ENGLISH_TABLE_B = {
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

export const enTranslations = { ...ENGLISH_TABLE_A, ...ENGLISH_TABLE_B, ...dateFormats };
