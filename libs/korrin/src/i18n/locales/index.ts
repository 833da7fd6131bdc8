import type { LoadTable } from '../lookup';
import csTranslations from './cs';
import deTranslations from './de';
import esTranslations from './es';
import frTranslations from './fr';
import frcaTranslations from './frca';
import huTranslations from './hu';
import itTranslations from './it';
import jaTranslations from './ja';
import koTranslations from './ko';
import nlTranslations from './nl';
import plTranslations from './pl';
import ptTranslations from './pt';
import ruTranslations from './ru';
import skTranslations from './sk';
import zhTranslations from './zh';

/** Phones carry every language; a table is built when it's first asked for. */
export const localeTables = {
  de: () => ({ default: deTranslations }),
  es: () => ({ default: esTranslations }),
  fr: () => ({ default: frTranslations }),
  frca: () => ({ default: frcaTranslations }),
  it: () => ({ default: itTranslations }),
  ja: () => ({ default: jaTranslations }),
  ko: () => ({ default: koTranslations }),
  nl: () => ({ default: nlTranslations }),
  pl: () => ({ default: plTranslations }),
  pt: () => ({ default: ptTranslations }),
  ru: () => ({ default: ruTranslations }),
  zh: () => ({ default: zhTranslations }),
  hu: () => ({ default: huTranslations }),
  cs: () => ({ default: csTranslations }),
  sk: () => ({ default: skTranslations }),
} satisfies Record<string, LoadTable> as Record<string, LoadTable>;
