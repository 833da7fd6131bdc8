/**
 * Settings that a build takes from environment variables. A service whose key is empty is off. The bundler replaces each
 * `process.env.…` by its value, so the names must be written in full. Every visitor of the web app can read these values, so a
 * web build must only get public keys.
 */
const captchaSiteKeys: Record<string, string | undefined> = {
  default: process.env.EXPO_PUBLIC_CAPTCHA_SITE_KEY,
  china: process.env.EXPO_PUBLIC_CAPTCHA_SITE_KEY_CHINA,
  ephemeral: process.env.EXPO_PUBLIC_CAPTCHA_SITE_KEY_EPHEMERAL,
};

/** The URL of a cloud with a single host, such as the local cloud. Only phones need it: the web app uses its own host. */
const cloudUrl = (process.env.EXPO_PUBLIC_CLOUD_URL ?? '').replace(/\/$/, '');
const atCloud = (path: string): string => cloudUrl && `${cloudUrl}${path}`;

export const settings = {
  /** Root domain of the cloud, of its documentation and of its community. */
  domain: process.env.EXPO_PUBLIC_DOMAIN || 'tavrin.example',
  cloudUrl,
  /** Where the DNS-security reports and the maker's accounts are served, if not under `domain`. */
  reportsUrl: process.env.EXPO_PUBLIC_REPORTS_URL || atCloud('/skeldra'),
  accountsUrl: process.env.EXPO_PUBLIC_ACCOUNTS_URL || atCloud('/identity'),
  /** Where guests' landing pages are served, if not under `domain`. */
  guestPagesUrl: process.env.EXPO_PUBLIC_GUEST_PAGES_URL || atCloud('/guests'),
  /** The speed test asks this URL for the nearest measurement server. */
  locateUrl:
    process.env.EXPO_PUBLIC_LOCATE_URL || atCloud('/measurement') || 'https://locate.measurementlab.net',
  crashReportDsn: process.env.EXPO_PUBLIC_CRASH_REPORT_DSN ?? '',
  /** Key and URL of the service for feature flags. */
  flagKey: process.env.EXPO_PUBLIC_FLAG_KEY ?? '',
  flagUrl: process.env.EXPO_PUBLIC_FLAG_URL ?? '',
  mapKey: process.env.EXPO_PUBLIC_MAP_KEY ?? '',
  /** URL and key of the service for analytics events. */
  analyticsUrl: process.env.EXPO_PUBLIC_ANALYTICS_URL ?? '',
  analyticsKey: process.env.EXPO_PUBLIC_ANALYTICS_KEY ?? '',
  /** Address of a JSON record that overrides the remote-configuration defaults. */
  remoteConfigUrl: process.env.EXPO_PUBLIC_REMOTE_CONFIG_URL ?? '',
  /** The URL of the cloud's image store. */
  imageUrl: process.env.EXPO_PUBLIC_IMAGE_URL || 'https://images.lumo.example/',
  /** Serial numbers with this prefix belong to cameras that are set up over their own Wi-Fi hotspot. */
  hotspotCameraPrefix: process.env.EXPO_PUBLIC_HOTSPOT_CAMERA_PREFIX || 'R2CB',
  /** The support service's public RSA key, in PEM form. It encrypts diagnostic data, which only that service can read. */
  supportKey: process.env.EXPO_PUBLIC_SUPPORT_KEY ?? '',
  captchaSiteKey: (cluster: string): string =>
    (Object.hasOwn(captchaSiteKeys, cluster)
      ? captchaSiteKeys[cluster]
      : process.env.EXPO_PUBLIC_CAPTCHA_SITE_KEY_OTHER) ?? '',
};
