import { config } from '@korrin/domain/buildConfig';
import { MASTER_ID } from '@korrin/domain/constants';
import { lspAnyURL, lspSwitchURL, lspWiredURL, lspWirelesshURL } from '@korrin/domain/links';
import { URLPrepends } from '@korrin/domain/networks';
import { isWeb } from '@korrin/platform/build';
import { settings } from '@korrin/platform/settings';

const DOMAIN = settings.domain;
const ephemeralUser = config.ephemeralPrefix || config.kvoUser;
const EPHEMERAL_HOST = ephemeralUser ? `${ephemeralUser}.ephemeral.${DOMAIN}` : `ephemeral.${DOMAIN}`;

/** The hosts of one installation of the cloud. */
interface Cluster {
  main: string;
  shard: (shardId: number | string) => string;
  api: string;
  portal: string;
  cookieDomain: string;
}

const primary: Cluster = {
  main: `console.${DOMAIN}`,
  shard: (shardId) => `n${shardId}.${DOMAIN}`,
  api: `api.${DOMAIN}`,
  portal: `account.lumo.${DOMAIN}`,
  cookieDomain: `.${DOMAIN}`,
};

const clusters: Record<string, Cluster> = {
  default: primary,
  china: {
    main: `console.china.${DOMAIN}`,
    shard: (shardId) => `n${shardId}.china.${DOMAIN}`,
    api: `api.china.${DOMAIN}`,
    portal: `account.lumo.china.${DOMAIN}`,
    cookieDomain: `.china.${DOMAIN}`,
  },
  sandbox: {
    main: `n2.sandbox.${DOMAIN}`,
    shard: (shardId) => `n${shardId}.sandbox.${DOMAIN}`,
    api: `api.sandbox.${DOMAIN}`,
    portal: `account.sandbox.${DOMAIN}`,
    cookieDomain: `.sandbox.${DOMAIN}`,
  },
  devel: {
    main: `n1.shards.devel.${DOMAIN}`,
    shard: (shardId) => `n${shardId}.shards.devel.${DOMAIN}`,
    api: `n1.shards.devel.${DOMAIN}`,
    portal: `account.devel.${DOMAIN}`,
    cookieDomain: `.devel.${DOMAIN}`,
  },
  // One host is console, shard and API at once.
  ephemeral: { ...primary, main: EPHEMERAL_HOST, shard: () => EPHEMERAL_HOST, api: EPHEMERAL_HOST },
};

const clusterOf = (name: string | undefined): Cluster =>
  (name && Object.hasOwn(clusters, name) && clusters[name]) || primary;

/**
 * In the browser, each service is a path on the server that the page came from. On a phone it's a host of its own, or the same
 * path on `cloudUrl` if the build names one.
 */
const base = (host: string, path: string): string => {
  if (isWeb()) return path;
  return settings.cloudUrl ? `${settings.cloudUrl}${path}` : `https://${host}`;
};

export const masterURL = (cluster?: string): string => base(clusterOf(cluster).main, '/main');

export const shardURL = (shardId?: number | string | null, cluster?: string): string => {
  const shard = shardId ?? MASTER_ID;
  return base(clusterOf(cluster).shard(shard), `/shard/${shard}`);
};

export const apiURL = (cluster?: string): string => base(clusterOf(cluster).api, '/lumo-api');
export const lumoPortalURL = (cluster?: string): string => base(clusterOf(cluster).portal, '/account');
/** The reporting service may redirect a request to another host of this domain. */
export const SKELDRA_DOMAIN = `skeldra.${DOMAIN}`;
export const skeldraURL = (): string => base(`reporting.skeldra.${DOMAIN}`, '/skeldra');
/** By default, browsers send requests to these two services directly, not through the page's server. */
export const skeldraReportsURL = (): string =>
  `${settings.reportsUrl || `https://reporting.skeldra.${DOMAIN}`}/reports/v2`;
export const accountsURL = (): string => settings.accountsUrl || `https://account.${DOMAIN}`;

export const marketoURL = (): string => base(`marketo.${DOMAIN}`, '/marketo');
export const documentationURL = (): string => base(`documentation.${DOMAIN}`, '/documentation');
export const communityURL = (): string => base(`community.${DOMAIN}`, '/community');

export const cookieDomain = (cluster?: string): string => {
  if (isWeb()) return '/shard';
  return settings.cloudUrl ? new URL(settings.cloudUrl).hostname : clusterOf(cluster).cookieDomain;
};

export const ssoAuthCookie = (cluster?: string): string =>
  cluster === 'devel' ? 'devel_dash_auth' : 'dash_auth';

export const captchaSiteKey = (cluster: string): string => settings.captchaSiteKey(cluster);

export const getRevision = (): string => '0';

/** Crash reporting and the remote feature flags are off where the build has no key. */
export const SENTRY_DSN = settings.crashReportDsn;
export const LAUNCH_DARKLY_KEY = settings.flagKey;

export const EPHEMERAL_ENVIRONMENT = config.useEphemeral;

const prependedBases: Partial<Record<URLPrepends, (cluster?: string) => string>> = {
  [URLPrepends.portal]: lumoPortalURL,
  [URLPrepends.api]: apiURL,
  [URLPrepends.documentation]: documentationURL,
  [URLPrepends.community]: communityURL,
  [URLPrepends.lspWired]: () => lspWiredURL,
  [URLPrepends.lspSwitch]: () => lspSwitchURL,
  [URLPrepends.lspWireless]: () => lspWirelesshURL,
  [URLPrepends.lspAny]: () => lspAnyURL,
  [URLPrepends.marketo]: marketoURL,
  [URLPrepends.skeldra]: skeldraURL,
};

const isApiPath = (endpoint: string): boolean => /^\/(testbed\/)?api\//.test(endpoint);

export interface FullURLParts {
  prepend?: URLPrepends;
  endpoint: string;
  shardId?: number | string | null;
  cluster?: string;
}

/** Returns the URL of a request. While the shard is unknown, the cluster's main host or its API host is used. */
export const makeFullURL = ({ prepend, endpoint, shardId, cluster }: FullURLParts): string => {
  const prepended = prepend && prependedBases[prepend];
  if (prepended) return `${prepended(cluster)}${endpoint}`;
  if (shardId !== undefined && shardId !== null) return `${shardURL(shardId, cluster)}${endpoint}`;
  return `${isApiPath(endpoint) ? apiURL(cluster) : masterURL(cluster)}${endpoint}`;
};
