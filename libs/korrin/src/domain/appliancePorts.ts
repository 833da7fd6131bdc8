import type { AppliancePort } from '@korrin/api/resources/appliance';

/** The number of the port that leads to the internet. The cloud's list of ports begins with port 2. */
const INTERNET_PORT = 1;

type Maybe<T> = T | null | undefined;

export interface NumberedPort extends Partial<AppliancePort> {
  number: number;
}

export const isUplinkPort = (port: Maybe<NumberedPort>): boolean => port?.number === INTERNET_PORT;

export const isPortEnabled = (port: Maybe<NumberedPort>): boolean =>
  isUplinkPort(port) || port?.enabled === true;

export const getPortsToDisplay = <Port extends NumberedPort>(ports: Maybe<readonly Port[]>): Port[] =>
  (ports ?? []).filter((port) => isUplinkPort(port) || typeof port.enabled === 'boolean');

/** Returns the index of a port in the live list that the gateway itself sends. */
export const qzPortLiveBrokerIndexForNum = (portNumber: number): number => portNumber - 1;

/** Returns the index of a port in the store's list, which begins with port 1. */
export const qzPortVlanSettingsIndexForNum = (portNumber: number): number => portNumber - 1;

export type PublicVlanSettings = Pick<
  Partial<AppliancePort>,
  'type' | 'vlan' | 'allowedVlans' | 'accessPolicy'
>;

/** With the console's field names. The VLAN ids may be texts. */
export interface PrivateVlanSettings {
  is_trunk?: boolean | null;
  vid?: number | string | null;
  native_vid?: number | string | null;
  allowed_vlans?: string;
}

export const convertToPrivateApi = (settings: Maybe<PublicVlanSettings>): PrivateVlanSettings | null => {
  if (!settings) return null;
  const { type, vlan, allowedVlans } = settings;
  return type === 'trunk'
    ? { is_trunk: true, native_vid: vlan, allowed_vlans: allowedVlans }
    : { is_trunk: false, vid: vlan };
};

export const convertToPublicApi = (settings: Maybe<PrivateVlanSettings>): PublicVlanSettings | null => {
  if (!settings) return null;
  const { is_trunk, vid, native_vid, allowed_vlans } = settings;
  const id = is_trunk ? native_vid : vid;
  const vlan = typeof id === 'string' ? Number.parseInt(id, 10) : id;
  return is_trunk
    ? { type: 'trunk', vlan, allowedVlans: allowed_vlans }
    : { type: 'access', vlan, accessPolicy: 'open' };
};

/** Returns the ports with the same changes to all of them, and with the other fields that an enabled port needs. */
export const getBatchAppliancePortUpdateDiff = <Port extends NumberedPort>(
  ports: readonly Port[],
  changes: Omit<Partial<AppliancePort>, 'number'>,
): (Port & NumberedPort)[] =>
  ports.map((port) => {
    const changed: Port & NumberedPort = { ...port, ...changes };
    if (changed.enabled !== true) return changed;
    changed.dropUntaggedTraffic = false;
    changed.vlan ??= 1;
    if (changed.type === 'access') {
      changed.accessPolicy = 'open';
      delete changed.allowedVlans;
    }
    if (changed.type === 'trunk') {
      changed.allowedVlans = changes.allowedVlans || 'all';
      delete changed.accessPolicy;
    }
    return changed;
  });

/** Returns the fields that can be edited for several ports at once. A field in which the ports differ is `undefined`. */
export const resolvedEditableAttributeValues = (
  ports: Maybe<readonly NumberedPort[]>,
): Pick<NumberedPort, 'enabled'> => {
  const values = new Set(ports?.map(({ enabled }) => enabled));
  return { enabled: values.size === 1 ? [...values][0] : undefined };
};
