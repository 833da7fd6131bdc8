import type * as resources from '@korrin/api/resources/index';
import type { AlertDestinations, TrackedClient } from '@korrin/domain/alertSettings';
import type { NeighbourData } from '@korrin/domain/neighbours';

/*
 * The types of the store's records. Some take their fields from the types of the newer requests in `api/`. The others list only
 * the fields that the app reads: the cloud sends more, and the store keeps them.
 */

export interface Organization {
  id: string;
  eid: string;
  name: string;
  url?: string;
  shardId?: number | null;
}

export interface NodeGroupIds {
  ngId: string;
  ngEid: string;
}

export interface OrgNetwork extends Partial<Omit<resources.OrgNetwork, 'ngIds'>> {
  id: string;
  name: string;
  organizationId: string;
  productTypes: string[];
  ngIds?: Record<string, NodeGroupIds> | null;
  timeZone: string;
}

export interface NodeGroup {
  id?: string;
  firmware?: Record<string, unknown>;
  has_firmware_eco?: boolean;
}

export interface FeatureSwitch {
  feature: string;
  enabled: boolean;
  org_wide?: boolean;
  network_ids?: string[];
}

export interface LoginOrg {
  id?: string | number;
  eid: string;
  name?: string;
  two_factor_auth_enabled?: boolean;
}

export interface LoginSecurity {
  enforceTwoFactorAuth?: boolean;
}

export interface Device extends Partial<resources.DeviceBySerial> {
  serial: string;
  productType?: string;
  status?: string;
  alerts?: readonly { name?: string | null; short_desc?: string | null }[] | null;
  ip?: string | null;
  notes?: string | null;
  images?: Record<string, unknown>;
  hashedIp4?: string;
  hasNATRouter?: boolean;
  is_gateway?: boolean;
  has_firmware_eco?: boolean;
  has_tagged_firmware_eco?: boolean;
  /** For a sensor: what it measures. */
  [measures: `supports_${string}`]: boolean | undefined;
  lspConnected?: boolean;
  lldp?: NeighbourData;
  radioSettings?: Record<string, unknown>;
  wirelessOnboardingStatus?: string;
  alertProfileIds?: string[];
}

export interface DeviceClient {
  id: string;
  mac: string;
  ip?: string | null;
  description?: string | null;
  switchport?: string | null;
  usage?: { sent: number; recv: number };
}

export interface Uplink {
  interface?: string;
  status?: string;
  ip?: string | null;
  publicIp?: string | null;
}

export interface NetworkClient {
  id: string;
  mac: string;
  description?: string | null;
  ip?: string | null;
  os?: string | null;
  manufacturer?: string | null;
  firstSeen?: Date;
  lastSeen?: Date;
  usage?: { sent: number; recv: number; total: number };
  products?: string;
  connectedBy?: number | string | null;
  nodeId?: string | null;
  vlan?: string;
  wiredGroupNum?: string | null;
  wirelessGroupNums?: string | null;
  ssidMasks?: string | null;
  clientVpnDetails?: Record<string, unknown> | null;
  networkId?: string;
  ip6?: string | null;
  /** The user who is signed in on the client. `userSrc` is the kind of sign-in, such as "client_vpn". */
  user?: string | null;
  userSrc?: string | null;
  /** The client's id in the reports of DNS security. */
  hashedIp4?: string | null;
  band?: string;
}

/** A phone or computer that is managed with Orvanta. */
export interface ManagedDevice {
  tags?: string[];
  id: string;
  name: string;
  wifiMac?: string | null;
  osName?: string;
  lastConnected?: number;
  lastUser?: string;
}

export interface Vlan extends Partial<resources.Vlan> {
  id: number;
}

export interface DhcpSubnet {
  vlanId: number;
  usedCount: number;
  freeCount: number;
}

export type L3FirewallRule = Partial<resources.L3FirewallRule>;

export interface L7FirewallRule {
  policy?: string;
  type?: string;
  value?: unknown;
}

export interface TrafficShapingRule {
  identifier?: string;
  /** The `value` is a record for an application or a group of them, and a text for a host or a port. */
  definitions: { type: string; value: { id: string; name?: string } | string }[];
  perClientBandwidthLimits: {
    settings: string;
    bandwidthLimits?: { limitDown?: number; limitUp?: number };
  };
  /** The older editor sends the text that the user typed. The cloud returns a number. */
  dscpTagValue?: number | string | null;
  priority?: string;
}

export interface Ssid extends Partial<resources.Ssid> {
  number: number;
  name: string;
  enabled: boolean;
}

/** The page that guests of an SSID see first. */
export type SplashSettings = Partial<resources.SsidSplashSettings>;
export type SplashSettingsChanges = Partial<resources.UpdateSsidSplashSettings>;

export interface AppliancePort extends Partial<resources.AppliancePort> {
  number: number;
}

/** The traffic in one period. `rusage`: kibibytes received and sent, by counter set (a list of rules), then by application. */
export interface Useblocks {
  /** The start and end of the period that the cloud's data covers, in seconds. */
  t0?: number;
  t1?: number;
  /** [end of the interval, received, sent], the amounts in kibibytes. */
  netuseblocks?: (number | null)[][];
  rusage?: Record<string, Record<string, [number, number]>>;
  /** The source that has counted each application's traffic, such as "node". */
  rusage_src?: Record<string, Record<string, string>>;
}

/** Traffic of single applications, by network, timespan, counter set and application. */
export type RuleUseblocks = Record<
  string,
  Record<string, Record<string, Record<string, NonNullable<Useblocks['netuseblocks']>>>> | undefined
>;

export interface CounterSet {
  rules?: Record<string, { name: string; group?: string; color?: string }>;
  ruleIdsByName?: Record<string, string>;
}

export interface DeviceUsage {
  upseries?: [number, number][];
  t0?: number;
  t1?: number;
}

export interface NetworkEvent {
  type: string;
  clientId?: string;
  clientDescription?: string;
  occurredAt?: string;
  eventData?: { mac?: string; connected?: boolean | string; [field: string]: unknown };
}

export interface Admin {
  id: string;
  email: string;
  name?: string;
  orgAccess?: string;
  twoFactorAuthEnabled?: boolean;
}

/** One authorisation of a site's user, such as for the client VPN. */
export interface Authorization {
  id: string;
  type: string;
  ssidNumber?: number;
  expiresAt?: string;
}

export interface AlertSetting {
  type: string;
  enabled?: boolean;
  alertDestinations?: AlertDestinations;
  filters?: { timeout?: number; period?: number; threshold?: number; clients?: TrackedClient[] };
}
