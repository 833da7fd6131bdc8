/*
 * Opens pages, mail and other apps outside of this one, and builds the addresses for them. Most
 * functions pick a URL from the translations, the site settings or the platform and pass it to
 * `launchUrl`, which starts `open` without waiting for it. Failures therefore end in an alert and
 * not at the caller. The functions at the end only build addresses of guest pages and open
 * nothing.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { canOpenURL, openSettings, openURL } from '@korrin/platform/links';
import { settings } from '@korrin/platform/settings';
import { captivePortalDomain, outsideSites } from './outsideSites';
import { showErrorAlert } from './platformAlerts';
import { formatURLQueryParams } from './queryString';
import statusPageHosts from './statusPages.json';

const open = async (url: string, errorMessage?: string, errorTitle?: string): Promise<void> => {
  try {
    // A URL that the platform can't open isn't an exception, so it needs its own alert. This one
    // gets no title, even if the caller gave one.
    if (await canOpenURL(url)) await openURL(url);
    else showErrorAlert(errorMessage);
  } catch {
    // Reached if the check or the opening itself rejects. Without this catch, the rejection would
    // go unhandled, as `launchUrl` drops the promise.
    showErrorAlert(errorMessage, errorTitle);
  }
};

/** Opens a URL outside of the app. If that fails, the user sees an alert, but the caller isn't notified. */
export const launchUrl = (url: string, errorMessage?: string, errorTitle?: string): void => {
  void open(url, errorMessage, errorTitle);
};

/**
 * Looked up once, when the module loads. The texts inside the functions are looked up at each
 * call.
 */
export const documentationErrorMessage = I18n.t('DOCS.ERROR.LUMO');
export const webApp = outsideSites.webApp;

/**
 * Adds the "?" itself, so `url` must not have a query yet. That also holds for translated URLs
 * such as COMMUNITY_QUERY_URL.
 */
const withQuery = (url: string, params: Record<string, unknown>): string =>
  `${url}?${formatURLQueryParams(params)}`;

/**
 * Takes a translation key, not a URL, so a language can have its own page.
 */
const openDocumentation = (textKey: string): void => launchUrl(I18n.t(textKey), documentationErrorMessage);

export const documentationUrl = (): void => openDocumentation('DOCS.URL.LUMO');

export const documentationQueryUrl = (q: string): void =>
  launchUrl(
    withQuery(`${I18n.t('DOCS.URL.ENTERPRISE')}/Special:Search`, { path: 'Lumo', q }),
    documentationErrorMessage,
  );

export const communityUrl = (): void => launchUrl(outsideSites.community, I18n.t('COMMUNITY_ERROR'));

export const communityQueryUrl = (q: string): void =>
  launchUrl(
    withQuery(I18n.t('COMMUNITY_QUERY_URL'), {
      advanced: false,
      allow_punctuation: false,
      filter: 'location',
      location: 'category:lumo',
      q,
    }),
    I18n.t('COMMUNITY_ERROR'),
  );

export const communityResultUrl = (url: string): void => launchUrl(url, I18n.t('COMMUNITY_ERROR'));

export const topologyUrl = (): void => launchUrl(I18n.t('TOPOLOGY_URL'), I18n.t('TOPOLOGY_ERROR'));

export const pppoeUrl = (): void => launchUrl(I18n.t('PPPOE_URL'), I18n.t('PPPOE_ERROR'));

export const walledGardenDocumentationURL = (): void =>
  openDocumentation('SPLASH_CONFIG.CONFIGURE.WALLED_GARDEN.DOCUMENTATION_LINK');

export const launchLumoSiteCompanyManagementDoc = (): void =>
  openDocumentation('DELETE_LOCATION.HELP_LINK_URL');

/**
 * Returns a handler and opens nothing yet: `showWhatsNewDoc(id)()` opens the page. The URL is
 * looked up only when the handler runs.
 */
export const showWhatsNewDoc = (id: string) => (): void => openDocumentation(`WHATS_NEW.${id}.DOC`);

export const showContextHelpDoc = (id: string) => (): void => openDocumentation(`CONTEXT_HELP.${id}.DOC`);

export const launchOpenSourceUrl = (): void => launchUrl(`${webApp}/licenses`, documentationErrorMessage);

export const launchLumoWebApp = (): void => launchUrl(webApp, I18n.t('WEBAPP.ALERT.ERROR', { webApp }));

export const appStoreUrl = (): void => launchUrl(`${webApp}/lumo_app`);

/**
 * The flag changes only the text of the alert, not the mail. The default `{}` lets callers leave
 * out the argument.
 */
export const launchSupportEmailUrl = ({ showErrorWithContact }: { showErrorWithContact?: boolean } = {}) => {
  const t = makeTranslator({ scope: 'TWO_FACTOR_AUTH.LOST_TFA_MODAL' });
  launchUrl(
    withQuery(`mailto:${outsideSites.supportEmail}`, { subject: 'Tavrin Lumo MFA Access' }),
    t(showErrorWithContact ? 'BODY' : 'MAIL_ERROR'),
    t('MAIL_ERROR_TITLE'),
  );
};

export const launchAmazonUrl = (): void => {
  // The channel tells the store which platform the visit comes from; iOS and the web share "app1".
  const channel = platformSelect({ android: 'app2', ios: 'app1', web: 'app1' });
  launchUrl(withQuery(outsideSites.amazonStore, { channel }));
};

export const launchQuillgatePlusUrl = (): void =>
  launchUrl(`${outsideSites.marketing}/product/quillgate-plus/`);

export const launchMLabPolicy = (): void => launchUrl(`${outsideSites.measurementLab}/privacy/`);

export const launchIOSBeta = (): void => launchUrl(outsideSites.iosBeta);

export const launchAndroidBeta = (): void => launchUrl(outsideSites.androidBeta);

/** Opens the app's own page in the system settings. */
export const appSettingsUrl = (): void => {
  // This call doesn't pass through `open`, so it needs its own catch. The arrow function keeps the
  // error from being passed on as the alert's message.
  openSettings().catch(() => showErrorAlert());
};

// Each kind of device serves a local status page at a fixed address, which works only inside the site.
export const lspWiredURL = `http://${statusPageHosts.wired}`;
export const lspSwitchURL = `http://${statusPageHosts.switch}`;
export const lspWirelesshURL = `http://${statusPageHosts.wireless}`;
export const lspAnyURL = `http://${statusPageHosts.any}`;

/**
 * The keys are the product types that `launchLSP` receives. A missing or unlisted type finds no
 * entry and falls back to `lspAnyURL`, so a new type works without a row here.
 */
const statusPages: Readonly<Record<string, string>> = {
  appliance: lspWiredURL,
  switch: lspSwitchURL,
  wireless: lspWirelesshURL,
};

/** Opens the local status page of a device of this product type. */
export const launchLSP = (productType?: string | null): void =>
  launchUrl(statusPages[productType ?? ''] ?? lspAnyURL);

/** Adds the account to the phone's authenticator app. */
export const otpAuthUrl = (username: string, secret: string): void =>
  launchUrl(
    `otpauth://totp/${encodeURIComponent(username)}?secret=${encodeURIComponent(secret)}`,
    I18n.t('TOTP_ERROR'),
  );

/**
 * The web has no store of its own and uses the Android page.
 */
export const otpAppUrl = (): void =>
  launchUrl(
    platformSelect({
      ios: 'https://apps.apple.com/app/google-authenticator/id388497605',
      android: 'https://play.google.com/store/apps/details?id=com.google.android.apps.authenticator2',
      web: 'https://play.google.com/store/apps/details?id=com.google.android.apps.authenticator2',
    }),
  );

/** Opens a documentation page. `path` is either a whole URL or a path on the documentation site. */
export const customDocumentationUrl = (path: string, baseUrl: string): void => {
  const isWhole = /^https?:\/\//.test(path);
  launchUrl(
    isWhole ? path : `${baseUrl.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`,
    documentationErrorMessage,
  );
};

/** The default theme of a splash-page preview. */
export const SPLASH_THEME_ID = '6961b3f08ec7dcb6eaa3fb0814e4722e4a83b6b8';

/**
 * With `guestPagesUrl` set, the shard becomes a path, such as "/n4", and `cluster` is ignored.
 * Otherwise it is part of the host name, as in "n4.", and the cluster selects the domain.
 */
export const shardNetworkAuthURL = (shardId: number | string, cluster: string): string =>
  settings.guestPagesUrl
    ? `${settings.guestPagesUrl}/n${shardId}`
    : `https://n${shardId}.${captivePortalDomain(cluster)}`;

/**
 * Path of a splash-page preview on the captive portal. Names may contain any character, even "/" and "#", so they are encoded.
 */
export const splashPreviewPath = (
  organizationName: string,
  networkEid: string,
  ssidNumber: number | string,
  themeId: string = SPLASH_THEME_ID,
): string => {
  // The names on the left must keep the order of the array. Encoding also turns the numbers into
  // text, and "A/B #1" becomes "A%2FB%20%231", so its slash can't start a new path part.
  const [organization, network, ssid, theme] = [organizationName, networkEid, ssidNumber, themeId].map(
    encodeURIComponent,
  );
  return `/${organization}/n/${network}/splash/preview/${ssid}/${theme}`;
};
