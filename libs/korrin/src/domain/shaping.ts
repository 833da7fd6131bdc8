import {
  formatTransferBits,
  KILOBITS_IN_MEGABITS,
  kilobitsToMebibitsInt,
  MEGABITS_TO_MEBIBITS,
} from './traffic';

/** The limits per client that users can choose, in bits per second. A slider's position is the place in this list. */
export const TRAFFIC_SHAPING_LIMIT_VALUES: readonly number[] = [
  500_000, 1_000_000, 2_500_000, 5_000_000, 10_000_000, 20_000_000, 50_000_000, 100_000_000, 200_000_000,
  300_000_000,
];

/** Limits that can only be set outside of this app: they are shown but can't be chosen. */
const OTHER_LIMITS = [50_000, 100_000, 250_000, 2_000_000, 25_000_000];

/** Maps the whole number that the cloud stores to the limit in bits per second. */
export const TRAFFIC_SHAPING_MEBIBITS_INTEGERED: Readonly<Record<number, number>> = Object.fromEntries(
  [...TRAFFIC_SHAPING_LIMIT_VALUES, ...OTHER_LIMITS].map((limit) => [kilobitsToMebibitsInt(limit), limit]),
);

/** Converts a limit from the number that the cloud stores to bits per second, even one that isn't in the lists above. */
export const rateOfLimit = (limit: number): number =>
  TRAFFIC_SHAPING_MEBIBITS_INTEGERED[limit] ??
  Math.round(limit * KILOBITS_IN_MEGABITS * MEGABITS_TO_MEBIBITS);

/** The highest position of the slider. */
export const TRAFFIC_SHAPING_USAGE_INCREMENTS = TRAFFIC_SHAPING_LIMIT_VALUES.length - 1;
export const MINIMUM_LIMIT_VALUE = 500_000;
export const MINIMUM_MEBIBITS_LIMIT_VALUE = 48;

/** The slider's position for a limit as the cloud stores it; -1 for one that can't be chosen, `undefined` for an unknown one. */
export const getLimitIndex = (limit?: number | null): number | undefined => {
  const rate = TRAFFIC_SHAPING_MEBIBITS_INTEGERED[limit ?? 0];
  return rate === undefined ? undefined : TRAFFIC_SHAPING_LIMIT_VALUES.indexOf(rate);
};

export const getLimitByIndex = (index?: number | null): string =>
  formatTransferBits(TRAFFIC_SHAPING_LIMIT_VALUES[index ?? -1] ?? MINIMUM_LIMIT_VALUE);

/** For sorting rules: those with a higher priority come first. */
export const PRIORITY_TO_NUM = { high: 2, normal: 1, low: 0 } as const;

export const DSCP_TAG_GROUP_FILTERS = ['ASSURED_FORWARDING', 'CLASS_SELECTORS', 'OTHER'] as const;
export type DscpTagGroup = (typeof DSCP_TAG_GROUP_FILTERS)[number];

export interface DscpTagOption {
  /** Null leaves the tag of the packets unchanged. */
  value: number | null;
  tags: DscpTagGroup[];
}

const dscpTags = (group: DscpTagGroup, values: readonly number[]): DscpTagOption[] =>
  values.map((value) => ({ value, tags: [group] }));

export const DSCP_TAG_OPTIONS: readonly DscpTagOption[] = [
  { value: null, tags: [] },
  ...dscpTags('ASSURED_FORWARDING', [10, 12, 14, 18, 20, 22, 26, 28, 30, 34, 36, 38]),
  ...dscpTags('CLASS_SELECTORS', [0, 8, 16, 24, 32, 40, 48, 56]),
  ...dscpTags('OTHER', [44, 46]),
];

export const PCP_TAG_OPTIONS: readonly (number | null)[] = [null, 0, 1, 2, 3, 4, 5, 6, 7];

export const LAYER_7_GROUP_FILTERS = ['WORK', 'ENTERTAINMENT', 'SOCIAL', 'NETWORK', 'BUSINESS'] as const;
export type Layer7GroupFilter = (typeof LAYER_7_GROUP_FILTERS)[number];

export interface Layer7Group {
  /** Translation key of the short name. */
  name: string;
  /** Translation key of the name in lists, where that is a longer one. */
  displayName?: string;
  /** The cloud's own name of the category. */
  keyName: string;
  group: string;
  tags: Layer7GroupFilter[];
}

const category = (
  name: string,
  keyName: string,
  group: number,
  ...tags: Layer7GroupFilter[]
): Layer7Group => ({ name: `LAYER_7.${name}`, keyName, group: `group:${group}`, tags });

/** The categories of applications by the cloud's id, in the order of the pickers. */
export const LAYER_7_GROUPS: Readonly<Record<string, Layer7Group>> = {
  'tavrin:layer7/category/1': category('EMAIL', 'Email', 2, 'WORK'),
  'tavrin:layer7/category/2': category('BLOGGING', 'Blogging', 1, 'SOCIAL'),
  'tavrin:layer7/category/3': category('FILE_SHARING', 'File sharing', 3, 'WORK'),
  'tavrin:layer7/category/4': category('NEWS', 'News', 7, 'SOCIAL'),
  'tavrin:layer7/category/5': category('SPORTS', 'Sports', 11, 'ENTERTAINMENT'),
  'tavrin:layer7/category/6': category('GAMING', 'Gaming', 4, 'ENTERTAINMENT'),
  'tavrin:layer7/category/7': category('ONLINE_BACKUP', 'Online backup', 0, 'NETWORK'),
  'tavrin:layer7/category/8': {
    ...category('P2P_SHARING.NAME', 'Peer-to-peer (P2P)', 8, 'NETWORK'),
    displayName: 'LAYER_7.P2P_SHARING.DISPLAY_NAME',
  },
  'tavrin:layer7/category/10': category('SOCIAL_WEB', 'Social web', 9, 'SOCIAL'),
  'tavrin:layer7/category/11': category('PHOTO_SHARING', 'Photo sharing', 10, 'SOCIAL'),
  'tavrin:layer7/category/12': category('SOFTWARE_VIRUS', 'Software & anti-virus updates', 15, 'NETWORK'),
  'tavrin:layer7/category/14': category('VIDEO', 'Video', 12, 'ENTERTAINMENT'),
  'tavrin:layer7/category/15': category('MUSIC', 'Music', 6, 'ENTERTAINMENT'),
  'tavrin:layer7/category/16': category('VOIP', 'VoIP & video conferencing', 13, 'WORK', 'BUSINESS'),
  'tavrin:layer7/category/17': category('WEB_FILE_SHARING', 'Web file sharing', 3, 'SOCIAL'),
  'tavrin:layer7/category/18': category('SECURITY', 'Security', 16, 'NETWORK', 'BUSINESS'),
  'tavrin:layer7/category/19': category('PRODUCTIVITY', 'Productivity', 17, 'WORK', 'BUSINESS'),
  'tavrin:layer7/category/20': category(
    'REMOTE_MONITORING',
    'Remote monitoring & management',
    18,
    'NETWORK',
    'BUSINESS',
  ),
  'tavrin:layer7/category/21': category('BUSINESS_MANAGEMENT', 'Business management', 18, 'BUSINESS'),
  'tavrin:layer7/category/22': category('HEALTH_CARE.DISPLAY_NAME', 'Health care', 23, 'BUSINESS'),
  'tavrin:layer7/category/23': category('WEB_PAYMENTS', 'Web payments', 20, 'WORK', 'BUSINESS'),
  'tavrin:layer7/category/25': category('DATABASES', 'Databases', 21, 'NETWORK'),
  'tavrin:layer7/category/26': category('CLOUD_SERVICES', 'Cloud services', 22, 'NETWORK'),
  'tavrin:layer7/category/27': category('ADVERTISING', 'Advertising', 24, 'BUSINESS'),
};
