import 'dayjs/locale/cs';
import 'dayjs/locale/de';
import 'dayjs/locale/es';
import 'dayjs/locale/fr';
import 'dayjs/locale/fr-ca';
import 'dayjs/locale/hu';
import 'dayjs/locale/it';
import 'dayjs/locale/ja';
import 'dayjs/locale/ko';
import 'dayjs/locale/nl';
import 'dayjs/locale/pl';
import 'dayjs/locale/pt';
import 'dayjs/locale/ru';
import 'dayjs/locale/sk';
import 'dayjs/locale/zh-cn';
import { I18n, Locale, MomentLocale } from '@korrin/i18n/translator';
import dayjs from 'dayjs';

const dateLocales: Readonly<Record<string, string>> = MomentLocale;
const isLoaded = (locale: string | undefined): locale is string =>
  locale !== undefined && Object.hasOwn(dayjs.Ls, locale);

/** Dates speak the app's language, as near as the date library knows it, or else English. */
export const setMomentLocale = (): void => {
  const locale = I18n.currentLocale().toLowerCase();
  const [language = ''] = locale.split('-');
  const named = dateLocales[locale] ?? dateLocales[language];
  const spoken = Object.hasOwn(Locale, language) ? [locale, language] : [];
  dayjs.locale([named, ...spoken].find(isLoaded) ?? 'en');
};
