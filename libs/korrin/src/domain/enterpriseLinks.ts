/*
 * Opens the documentation and the store page of the enterprise app by handing their addresses to
 * `launchUrl`. The store address is put together for the current platform once, when the module
 * loads, and `appStoreUrl` reuses it on each call.
 */
import { I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { launchUrl } from './links';
import { enterpriseApp, outsideSites } from './outsideSites';
import { formatURLQueryParams } from './queryString';

/**
 * Translated once on import, so it keeps the language of that moment, whereas `documentationUrl`
 * looks up its address on each call.
 */
export const documentationErrorMessage = I18n.t('DOCS.ERROR.ENTERPRISE');

export const documentationUrl = (): void =>
  launchUrl(I18n.t('DOCS.URL.ENTERPRISE'), documentationErrorMessage);

const storePage = platformSelect({
  android: `${outsideSites.androidStore}?${formatURLQueryParams({ id: enterpriseApp.androidPackage })}`,
  ios: `${outsideSites.iosStore}/${enterpriseApp.iosStoreId}?${formatURLQueryParams({
    pt: enterpriseApp.iosProviderToken,
    // The campaign's name in the store contains "%20" itself, so its "%" has to be encoded again.
    ct: 'In%20App%20Update',
    mt: 8,
  })}`,
  web: '',
});

/** Opens the store page of the app; there is none for the web. */
export const appStoreUrl = (): string | undefined => {
  if (!storePage) return '';
  launchUrl(storePage);
  return undefined;
};
