import type { AlertDestinations, TrackedClient } from '@korrin/domain/alertSettings';
import type { NeighbourData } from '@korrin/domain/neighbours';
import type { SSIDSchedule } from '@korrin/domain/ssidSchedules';

export type { PrivateSwitchPort } from '@korrin/domain/portHelpers';

/**
 * Records as the console and the older request road bring them. Only the fields that the app reads are named; the
 * cloud sends more, and they are kept as they come.
 */
interface CloudRecord {
  [field: string]: unknown;
}

export interface Organization extends CloudRecord {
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

export interface OrgNetwork extends CloudRecord {
  id: string;
  eid?: string;
  name: string;
  organizationId: string;
  productTypes: string[];
  ngIds?: Record<string, NodeGroupIds> | null;
  timeZone: string;
  isBoundToConfigTemplate?: boolean;
}

export interface NodeGroup extends CloudRecord {
  id?: string;
  firmware?: Record<string, unknown>;
  has_firmware_eco?: boolean;
}

/** One feature switch of an organisation. */
export interface FeatureSwitch extends CloudRecord {
  feature: string;
  enabled: boolean;
  org_wide?: boolean;
  network_ids?: string[];
}

export interface LoginOrg extends CloudRecord {
  eid: string;
  name?: string;
  two_factor_auth_enabled?: boolean;
}

export interface LoginSecurity extends CloudRecord {
  enforceTwoFactorAuth?: boolean;
}

export interface Device extends CloudRecord {
  serial: string;
  id?: string;
  name?: string | null;
  mac?: string;
  model?: string;
  networkId?: string;
  networkEid?: string;
  status?: string;
  alerts?: readonly { name?: string | null }[] | null;
  lanIp?: string | null;
  ip?: string | null;
  address?: string;
  notes?: string | null;
  tags?: string[];
  images?: Record<string, unknown>;
  hashedIp4?: string;
  hasNATRouter?: boolean;
  is_gateway?: boolean;
  has_firmware_eco?: boolean;
  has_tagged_firmware_eco?: boolean;
  lspConnected?: boolean;
  lldp?: NeighbourData;
  radioSettings?: Record<string, unknown>;
  wirelessOnboardingStatus?: string;
  alertProfileIds?: string[];
}

export interface DeviceClient extends CloudRecord {
  id: string;
  mac: string;
  usage?: { sent: number; recv: number };
}

export interface Uplink extends CloudRecord {
  interface?: string;
  status?: string;
  ip?: string | null;
  publicIp?: string | null;
}

/** One client of the current network. */
export interface NetworkClient extends CloudRecord {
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
  band?: string;
}

/** One device of the device-management product. */
export interface ManagedDevice extends CloudRecord {
  id: string;
  name: string;
  wifiMac?: string | null;
  osName?: string;
  lastConnected?: number;
  lastUser?: string;
}

export interface Vlan extends CloudRecord {
  id: number;
  name?: string;
  subnet?: string;
  applianceIp?: string;
  dhcpHandling?: string;
}

export interface DhcpSubnet extends CloudRecord {
  vlanId: number;
  usedCount: number;
  freeCount: number;
}

export interface L3FirewallRule extends CloudRecord {
  comment?: string;
  policy?: string;
  protocol?: string;
  srcPort?: string;
  srcCidr?: string;
  destPort?: string;
  destCidr?: string;
}

export interface L7FirewallRule extends CloudRecord {
  policy?: string;
  type?: string;
  value?: unknown;
}

export interface TrafficShapingRule extends CloudRecord {
  identifier?: string;
  /** Applications and their groups are records; a host or a port is a text. */
  definitions: { type: string; value: { id: string; name?: string } | string }[];
  perClientBandwidthLimits: {
    settings: string;
    bandwidthLimits?: { limitDown?: number; limitUp?: number };
  };
  dscpTagValue?: number | null;
  priority?: string;
}

export interface Ssid extends CloudRecord {
  number: number;
  name: string;
  enabled: boolean;
  visible?: boolean;
  authMode?: string;
  encryptionMode?: string;
  psk?: string;
  ipAssignmentMode?: string;
  availabilityTags?: string[];
  availableOnAllAps?: boolean;
  splashPage?: string;
  schedule?: SSIDSchedule;
  perClientBandwidthLimitUp?: number;
  perClientBandwidthLimitDown?: number;
  perSsidBandwidthLimitUp?: number;
  perSsidBandwidthLimitDown?: number;
  qrCode?: string;
  blockedMacs?: string[];
}

export interface AppliancePort extends CloudRecord {
  number: number;
  enabled?: boolean;
  type?: string;
  vlan?: number | null;
  allowedVlans?: string;
  dropUntaggedTraffic?: boolean;
  accessPolicy?: string;
}

/** Received and sent kibibytes per application, by counter set. */
export interface Useblocks extends CloudRecord {
  rusage?: Record<string, Record<string, [number, number]>>;
}

export interface CounterSet extends CloudRecord {
  rules?: Record<string, { name: string; group?: string; color?: string }>;
  ruleIdsByName?: Record<string, string>;
}

export interface DeviceUsage extends CloudRecord {
  upseries?: [number, number][];
  t0?: number;
  t1?: number;
}

export interface NetworkEvent extends CloudRecord {
  type: string;
  clientId?: string;
  clientDescription?: string;
  occurredAt?: string;
  eventData?: { mac?: string; connected?: boolean | string; [field: string]: unknown };
}

export interface Admin extends CloudRecord {
  id: string;
  email: string;
  name?: string;
  orgAccess?: string;
  twoFactorAuthEnabled?: boolean;
}

/** One authorisation of a user on a network. */
export interface Authorization {
  id: string;
  type: string;
  ssidNumber?: number;
  expiresAt?: string;
}

export interface AlertSetting extends CloudRecord {
  type: string;
  enabled?: boolean;
  alertDestinations?: AlertDestinations;
  filters?: { timeout?: number; period?: number; threshold?: number; clients?: TrackedClient[] };
}
