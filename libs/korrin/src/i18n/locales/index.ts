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

// A language's folder can contain:
// - `shared.json` and `enterprise.json`: its texts, under the same keys as in the English files of these names;
// - `dateFormats.json`: its date formats;
// - `glossary.md`: the translations of the app's terms, and how to address the user;
// - `checks.json`: the texts that may break a rule of `scripts/translations.mjs`, and the patterns that no text may contain.
// `englishOnly.json` lists the texts that aren't translated. `scripts/text.mjs` shows and writes a text in all languages.

/** Phones have all languages at once. A browser fetches only those that it needs, see `index.web.ts`. */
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
