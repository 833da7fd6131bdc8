import { getDeviceLocale } from '@korrin/platform/deviceLocale';
import { setPageLanguage } from '@korrin/platform/page';
import { settings } from '@korrin/platform/settings';
import { enTranslations } from './english';
import type { Translate } from './keys';
import { localeTables } from './locales';
import { fillPlaceholders, findEntry, findText, type TextOptions, type TextTable } from './lookup';

export const Locale = {
  en: 'en',
  de: 'de',
  es: 'es',
  fr: 'fr',
  frca: 'frca',
  it: 'it',
  ja: 'ja',
  ko: 'ko',
  nl: 'nl',
  pl: 'pl',
  pt: 'pt',
  ru: 'ru',
  zh: 'zh',
  hu: 'hu',
  cs: 'cs',
  sk: 'sk',
} as const;

export type LocaleCode = keyof typeof Locale;

export const LocaleUpper = {
  en: 'EN',
  de: 'DE',
  es: 'ES',
  fr: 'FR',
  frca: 'FRCA',
  it: 'IT',
  ja: 'JA',
  ko: 'KO',
  nl: 'NL',
  pl: 'PL',
  pt: 'PT',
  ru: 'RU',
  zh: 'ZH',
  hu: 'HU',
  cs: 'CS',
  sk: 'SK',
} as const satisfies Record<LocaleCode, string>;

/** The ids under which the date library knows the languages. */
export const MomentLocale = {
  ...Locale,
  frca: 'fr-ca',
  zh: 'zh-cn',
} as const satisfies Record<LocaleCode, string>;

/** Each language's own name. The language picker shows all of them, but a browser only has the texts of one or two. */
const ownNames = {
  en: 'English',
  de: 'Deutsch',
  es: 'Español',
  fr: 'Français',
  frca: 'Français (Canada)',
  it: 'Italiano',
  ja: '日本語',
  ko: '한국어',
  nl: 'Nederlands',
  pl: 'Polski',
  pt: 'Português',
  ru: 'Русский',
  zh: '简体中文',
  hu: 'Magyar',
  cs: 'Čeština',
  sk: 'Slovenčina',
} as const satisfies Record<LocaleCode, string>;

const isLocaleCode = (text: string): text is LocaleCode => Object.hasOwn(Locale, text);

const normalizeLocale = (tag: string): string => {
  const separator = tag.search(/[-_]/);
  if (separator < 0) return tag;
  const language = tag.slice(0, separator);
  const joined = (language + tag.slice(separator + 1)).toLowerCase();
  return [tag, joined, language].find(isLocaleCode) ?? tag;
};

const translations: Record<LocaleCode, TextTable> = {
  en: enTranslations,
  de: {},
  es: {},
  fr: {},
  frca: {},
  it: {},
  ja: {},
  ko: {},
  nl: {},
  pl: {},
  pt: {},
  ru: {},
  zh: {},
  hu: {},
  cs: {},
  sk: {},
};

const tableOf = (locale: string): TextTable | undefined => {
  // Until the user's stored choice is applied, the locale is the raw tag of the phone or browser, such as "fr-CA".
  const code = normalizeLocale(locale);
  return isLocaleCode(code) ? translations[code] : undefined;
};

const translate: Translate = (key: string, options: TextOptions = {}) => {
  const path = options.scope ? `${options.scope}.${key}` : key;
  const text =
    findText(tableOf(I18n.locale), path, options.count) ?? findText(enTranslations, path, options.count);
  // Some texts contain links to the deployment's domain.
  return text === undefined ? path : fillPlaceholders(text, { domain: settings.domain, ...options });
};

/** The translator that all others call. Its functions don't use `this`, so they can be called on their own. */
export const I18n = {
  locale: getDeviceLocale(),
  translations,
  currentLocale: (): string => I18n.locale,
  t: translate,
  /** Formats numbers the English way in every language, since the translations contain no number formats. */
  toNumber: (value: number, { precision }: { precision: number }): string =>
    value.toLocaleString('en-US', { minimumFractionDigits: precision, maximumFractionDigits: precision }),
};

export const ORIGINAL_LOCALE: string = normalizeLocale(I18n.currentLocale());
export const IS_ON_JAPANESE: boolean = ORIGINAL_LOCALE.includes('ja');
export const onJapaneseLocale = (): boolean => normalizeLocale(I18n.currentLocale()).includes('ja');

/** Screen readers read in the page's language, and browsers offer to translate a page in a foreign one. */
const tellPage = () => {
  const code = normalizeLocale(I18n.locale);
  setPageLanguage(isLocaleCode(code) ? MomentLocale[code] : 'en');
};

/**
 * Loads the texts of a language: at once on phones, over the network in a browser. Until then, and where a text is missing,
 * English is shown.
 */
export const loadLocale = (locale: string = ORIGINAL_LOCALE): Promise<void> | undefined => {
  const code = normalizeLocale(locale);
  if (!isLocaleCode(code) || code === 'en') return undefined;
  const found = localeTables[code]();
  if ('default' in found) {
    translations[code] = found.default;
    return undefined;
  }
  return found.then(({ default: table }) => {
    translations[code] = table;
    tellPage();
  });
};

export const updateLocale = (locale: string = ORIGINAL_LOCALE): void => {
  I18n.locale = locale;
  tellPage();
  // A language that can't be fetched shows in English.
  loadLocale(locale)?.catch(() => {});
};

export interface LanguageOption {
  label: string;
  description?: string;
  value: LocaleCode;
}

export const getLanguageOptions = (): LanguageOption[] =>
  Object.values(Locale).map((value) => ({
    label: I18n.t(LocaleUpper[value], { scope: 'LANGUAGES' }),
    description: ownNames[value],
    value,
  }));

/** Whether English has a text or a group at a key path. */
export const checkForTranslation = (key: string): boolean => findEntry(enTranslations, key) !== undefined;
