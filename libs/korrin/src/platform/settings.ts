/**
 * What the deployment supplies to a build. Every entry is empty unless the build sets its variable, and a service
 * whose key is empty is off. The bundler replaces each `process.env.…` by its text, so the names stand in full, and
 * whoever opens the web page can read it: a key for that build has to be a public one.
 */
const captchaSiteKeys: Record<string, string | undefined> = {
  default: process.env.EXPO_PUBLIC_CAPTCHA_SITE_KEY,
  china: process.env.EXPO_PUBLIC_CAPTCHA_SITE_KEY_CHINA,
  ephemeral: process.env.EXPO_PUBLIC_CAPTCHA_SITE_KEY_EPHEMERAL,
};

/** Of a cloud that serves everything on one host, as the local one does. Phones alone need it: pages have come from there. */
const cloudUrl = (process.env.EXPO_PUBLIC_CLOUD_URL ?? '').replace(/\/$/, '');
const atCloud = (path: string): string => cloudUrl && `${cloudUrl}${path}`;

export const settings = {
  /** Root domain of the cloud, of its documentation and of its community. */
  domain: process.env.EXPO_PUBLIC_DOMAIN || 'tavrin.example',
  cloudUrl,
  /** Where the DNS-security reports and the maker's accounts are served, if not under that domain. */
  reportsUrl: process.env.EXPO_PUBLIC_REPORTS_URL || atCloud('/skeldra'),
  accountsUrl: process.env.EXPO_PUBLIC_ACCOUNTS_URL || atCloud('/identity'),
  /** Where guests' landing pages are served, if not under that domain. */
  guestPagesUrl: process.env.EXPO_PUBLIC_GUEST_PAGES_URL || atCloud('/guests'),
  /** Where the platform that measures a line's speed says which of its servers is nearest. */
  locateUrl:
    process.env.EXPO_PUBLIC_LOCATE_URL || atCloud('/measurement') || 'https://locate.measurementlab.net',
  crashReportDsn: process.env.EXPO_PUBLIC_CRASH_REPORT_DSN ?? '',
  /** Address that answers a user's feature flags, with the key that it expects. */
  flagKey: process.env.EXPO_PUBLIC_FLAG_KEY ?? '',
  flagUrl: process.env.EXPO_PUBLIC_FLAG_URL ?? '',
  mapKey: process.env.EXPO_PUBLIC_MAP_KEY ?? '',
  /** Address that takes analytics events, with the key that it expects. */
  analyticsUrl: process.env.EXPO_PUBLIC_ANALYTICS_URL ?? '',
  analyticsKey: process.env.EXPO_PUBLIC_ANALYTICS_KEY ?? '',
  /** Address of a JSON record that overrides the remote-configuration defaults. */
  remoteConfigUrl: process.env.EXPO_PUBLIC_REMOTE_CONFIG_URL ?? '',
  /** Where the cloud keeps the pictures of cameras. */
  imageUrl: process.env.EXPO_PUBLIC_IMAGE_URL || 'https://images.lumo.example/',
  /** How the serials of those cameras begin that are set up over a Wi-Fi hotspot of their own. */
  hotspotCameraPrefix: process.env.EXPO_PUBLIC_HOTSPOT_CAMERA_PREFIX || 'R2CB',
  /** The support service's RSA key, in PEM form: what users attach to their support cases can be read by it alone. */
  supportKey: process.env.EXPO_PUBLIC_SUPPORT_KEY ?? '',
  captchaSiteKey: (cluster: string): string =>
    (Object.hasOwn(captchaSiteKeys, cluster)
      ? captchaSiteKeys[cluster]
      : process.env.EXPO_PUBLIC_CAPTCHA_SITE_KEY_OTHER) ?? '',
};
