import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { FEATURE_FLAGS } from './buildConfig';
import { type DeviceStatusSummary, GeneralStatus } from './enums';
import { splitDomain } from './publicSuffix';

export const ProductType = {
  appliance: 'appliance',
  wireless: 'wireless',
  switch: 'switch',
  phone: 'phone',
  camera: 'camera',
  environmental: 'environmental',
  sensor: 'sensor',
  cellularGateway: 'cellularGateway',
  orvanta: 'orvanta',
} as const;
export type ProductType = (typeof ProductType)[keyof typeof ProductType];

/** The services to which a request can be sent. */
export const URLPrepends = {
  portal: 'portal',
  shard: 'shard',
  api: 'api',
  documentation: 'documentation',
  community: 'community',
  lspWired: 'lspWired',
  lspSwitch: 'lspSwitch',
  lspWireless: 'lspWireless',
  lspAny: 'lspAny',
  marketo: 'marketo',
  skeldra: 'skeldra',
} as const;
export type URLPrepends = (typeof URLPrepends)[keyof typeof URLPrepends];

const t = makeTranslator({ scope: 'CLUSTERS' });

export const ClusterNames = {
  default: t('DEFAULT'),
  china: t('CHINA'),
  ephemeral: t('EPHEMERAL'),
  sandbox: t('SANDBOX'),
  devel: t('DEVEL'),
};
export type ClusterName = keyof typeof ClusterNames;

const CLUSTER_ORDER: readonly ClusterName[] = ['default', 'china', 'ephemeral', 'sandbox', 'devel'];

export interface ParsedId {
  readonly type?: 'L' | 'N';
  /** Digits as the cloud sends them: ids are texts, leading zeros included. */
  readonly id?: string;
}

type AnyId = string | number | false | null | undefined;

// Selectors parse the same few ids on every change of the store, so the results are cached.
const parsedIds = new Map<string, ParsedId>();

const parse = (text: string): ParsedId => {
  const match = /^(?:([LN])_)?([0-9]+)$/.exec(text);
  if (!match) return {};
  const [, letter, id] = match;
  if (letter === 'L' || letter === 'N') return { type: letter, id };
  return { id };
};

const MISSING = 'missing';
const NO_NUMBER = 'no number';

export class NetworkUtils {
  static parseId(text: string): ParsedId {
    const known = parsedIds.get(text);
    if (known) return known;
    const parsed = parse(text);
    parsedIds.set(text, parsed);
    return parsed;
  }

  /** Whether all ids have the same number, whatever the letter before it. Also true if all are missing, or none has a number. */
  static idsEqual(...ids: AnyId[]): boolean {
    const keys = ids.map((id) => (id ? (NetworkUtils.parseId(String(id)).id ?? NO_NUMBER) : MISSING));
    return keys.length > 0 && keys.every((key) => key === keys[0]);
  }

  /** The name that a website is known by: "example" of "https://www.example.com". */
  static getHostFromUrl(url: string): string {
    return splitDomain(url.replace(/^https?:\/\//, '')).label ?? I18n.t('BLOCK_CONTENT.DEFAULT_DOMAIN');
  }

  static getDomainFromUrl(url: string): string | undefined {
    return splitDomain(url.replace(/^(?:\w+:)?\/\//, '')).domain;
  }

  static getHostFromTwoLengthSplit([first = '', second = '']: readonly string[]): string {
    return (first === 'www' ? second : first).toUpperCase();
  }

  static getClusterOptions(): { key: ClusterName; cluster: string }[] {
    return CLUSTER_ORDER.filter((key) => key !== 'devel' || FEATURE_FLAGS.showClusters).map((key) => ({
      key,
      cluster: ClusterNames[key],
    }));
  }

  static networkVlanForId<V extends { id?: unknown }>(
    network: { vlans?: readonly V[] | null } | null | undefined,
    vlanId: unknown,
  ): V | undefined {
    return network?.vlans?.find(({ id }) => id === vlanId);
  }
}

export type DeviceStatusCounts = Partial<Record<DeviceStatusSummary, number>>;

/** Returns a single status for a site, from the number of its devices in each status. */
export const normalizeNetworkStatus = (summary?: DeviceStatusCounts | null): GeneralStatus => {
  if (!summary) return GeneralStatus.bad;
  if (summary.dormant === summary.total) return GeneralStatus.dormant;
  if (summary.offline) return GeneralStatus.bad;
  return summary.alerting ? GeneralStatus.alerting : GeneralStatus.good;
};
