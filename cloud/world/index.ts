import { createHash, randomBytes } from 'node:crypto';
import { createAdmins } from './admins';
import { createNetworks, createOrganizations } from './business';
import { createFeatures } from './features';
import { createClients } from './guests';
import { createDevices } from './hardware';
import { createUsers, type User } from './people';
import type { AppliancePort, SwitchPort } from './ports';
import { createSupportCases } from './support';
import { createVlans } from './vlans';
import { createSsids, type Ssid } from './wireless';

interface Picture {
  id: string;
  type: string;
  content: Buffer;
  md5: string;
}

interface GroupPolicy {
  groupPolicyId: string;
  name: string;
  [field: string]: unknown;
}

interface AlertDestinations {
  allAdmins: boolean;
  emails: string[];
  mobileAdminIds?: string[];
  snmp?: boolean;
}

interface AlertSettings {
  alerts: { type: string; enabled: boolean; alertDestinations: AlertDestinations; filters?: object }[];
  defaultDestinations: AlertDestinations;
}

export interface AuthUser {
  id: string;
  email: string;
  accountType: string;
  [field: string]: unknown;
}

export const createWorld = () => {
  const networks = createNetworks();
  let lastId = 700_000;
  const nextId = () => {
    lastId += 1;
    return String(lastId);
  };
  const pictures = new Map<string, Picture>();
  return {
    users: createUsers(),
    organizations: createOrganizations(),
    networks,
    devices: createDevices(),
    clients: createClients(),
    admins: createAdmins(),
    ssids: new Map<string, Ssid[]>(networks.map((network) => [network.id, createSsids(network)])),
    switchPorts: new Map<string, SwitchPort[]>(),
    appliancePorts: new Map<string, AppliancePort[]>(),
    /** Identity PSKs by site and SSID number. */
    psks: new Map<string, { id: string; name: string; passphrase?: string; expiresAt?: string | null }[]>(),
    /** Pictures of splash pages, by their md5. */
    logos: new Map<string, { content: Buffer; extension: string }>(),
    /** Photos of mounted devices, by the device's id. */
    pictures,
    addPicture(deviceId: string, type: string, content: Buffer) {
      pictures.set(deviceId, {
        id: nextId(),
        type,
        content,
        md5: createHash('md5').update(content).digest('hex'),
      });
    },
    groupPolicies: new Map<string, GroupPolicy[]>(),
    /** Guests, 802.1X and client-VPN users by site. */
    authUsers: new Map<string, AuthUser[]>(),
    /** The token that the marketing service requires with a new lead. */
    leadToken: randomBytes(12).toString('hex'),
    vlans: createVlans(),
    qosRules: new Map<string, { id: string; [field: string]: unknown }[]>(),
    alertSettings: new Map<string, AlertSettings>(),
    supportCases: createSupportCases(),
    /** Changes of the DNS protection, finished or under way, by their id. */
    jobs: new Map<string, { id: string; data: object; looks: number }>(),
    /** Organisation ids by the token that opens the organisation's reports. */
    reportTokens: new Map<string, string>(),
    /** Changed settings, keyed by the URL path of their call. Absent until the first change. */
    settings: new Map<string, unknown>(),
    /** The features that the cloud has turned on for each organisation, by its id. */
    features: createFeatures(),
    /** Codes and links that the cloud "sent" by SMS and e-mail, newest last. */
    outbox: [] as { to: string; text: string; code?: string; link?: string }[],
    /** The last code sent to each user, by the user's id. */
    codes: new Map<string, string>(),
    /** One-time links by their token. */
    links: new Map<string, { user: User; purpose: 'verify' | 'reset' | 'email'; email?: string }>(),
    nextId,
  };
};

export type World = ReturnType<typeof createWorld>;
