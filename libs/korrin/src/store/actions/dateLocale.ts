import { dayjs } from '@korrin/domain/dateLibrary';
import { I18n, Locale, MomentLocale } from '@korrin/i18n/translator';

const dateLocales: Readonly<Record<string, string>> = MomentLocale;
const isLoaded = (locale: string | undefined): locale is string =>
  locale !== undefined && Object.hasOwn(dayjs.Ls, locale);

/** Sets the language of dates: the app's language or the closest one that the date library has, otherwise English. */
export const setMomentLocale = (): void => {
  const locale = I18n.currentLocale().toLowerCase();
  const [language = ''] = locale.split('-');
  const named = dateLocales[locale] ?? dateLocales[language];
  const spoken = Object.hasOwn(Locale, language) ? [locale, language] : [];
  dayjs.locale([named, ...spoken].find(isLoaded) ?? 'en');
};
