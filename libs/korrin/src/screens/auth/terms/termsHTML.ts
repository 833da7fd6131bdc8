import { onJapaneseLocale } from '@korrin/i18n/translator';
import { termsPage } from './document';
import { english } from './english';
import { japanese } from './japanese';

export const TERMS_AND_CONDITIONS = { en: termsPage(english), ja: termsPage(japanese) };

/** Returns the terms in Japanese if that's the app's language, otherwise in English. */
export const termsHTML = () => ({
  html: onJapaneseLocale() ? TERMS_AND_CONDITIONS.ja : TERMS_AND_CONDITIONS.en,
});

export default termsHTML;
