/** The features that were announced, in the order in which they show. */
const FEATURES = [
  'ipsk',
  'backupTFA',
  'speedTest',
  'dhcpOptions',
  'networkHealth',
  'widget',
  'limitedBroadcast',
  'deleteLocation',
  'contextHelp',
  'multifactorAuth',
  'networkAvailability',
  'qzRealtimeUsage',
  'manualRadioControls',
  'darkMode',
  'qzSecurityPolicy',
  'printableQRCode',
  'languagePicker',
  'qzVLAN',
  'l3FirewallRules',
] as const;

export type FeatureKey = (typeof FEATURES)[number];

export const Features = Object.fromEntries(FEATURES.map((key) => [key, key])) as {
  readonly [Key in FeatureKey]: Key;
};

export const FEATURE_KEYS: readonly FeatureKey[] = FEATURES;

/** One announcement; its texts are translation keys. */
export interface Announcement {
  title: string;
  message: string;
  /** The route that the announcement opens. */
  featureScreen?: string;
  presentedModally?: boolean;
  /** Opens the documentation. Functions can't be stored, so this is added again at each start of the app. */
  showDoc?: () => void;
  screenProps?: Record<string, unknown>;
  read?: boolean;
}
