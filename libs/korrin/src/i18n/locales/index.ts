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

// What lies in a language's folder:
// - `shared.json` and `enterprise.json`: its texts, under the keys of the English files of these names;
// - `dateFormats.json`: how it writes dates;
// - `glossary.md`: its words for ours, and how it speaks to people;
// - `checks.json`: what `scripts/translations.mjs` lets pass there, or never does.
// `englishOnly.json` names what isn't translated. `scripts/text.mjs` shows and writes a text in all languages.

/** Phones carry every language; a browser fetches its own, see `index.web.ts`. */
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
