/** Reads from a client's raw record where the client is connected, and which policies apply to it. */
import { type ClientAccess, WIRED } from '@korrin/domain/clientAccess';
import {
  PolicyTypeOnClient,
  PredefiendDevicePolicyID,
  PredefiendDevicePolicyIDs,
} from '@korrin/domain/clientPolicies';
import type { NetworkClient, Ssid } from '../records';
import type { NetworkTypes } from './organizations';

/** A group policy or a predefined policy, by its number. Without a `type`, it applies wherever the client connects. */
export interface ClientPolicyEntry {
  policy: string;
  type?: PolicyTypeOnClient;
  ssidNumber?: number;
  ssidName?: string;
}

type Connection = Pick<NetworkClient, 'products' | 'connectedBy'>;
type GroupNumbers = Pick<NetworkClient, 'wiredGroupNum' | 'wirelessGroupNums' | 'ssidMasks'> & Connection;

// The letters of `products` name the kinds of hardware that saw the client. The first letter is the kind that it uses now.
export const isSwitch = ({ products }: Connection): boolean => products?.includes('s') ?? false;
export const isWired = ({ products }: Connection): boolean => products?.includes('x') ?? false;
export const isWireless = ({ products }: Connection): boolean => products?.startsWith('r') ?? false;

/** Returns the SSID number in the name of a gateway's own radio, such as 2 in "apr0v2". 0 for any other connection. */
const ssidNum = ({ connectedBy }: Connection): number =>
  typeof connectedBy === 'string' ? Number(/apr\dv(\d)/.exec(connectedBy)?.[1] ?? 0) : 0;

export const isYzWireless = (client: Connection): boolean => isWireless(client) && ssidNum(client) !== 0;

/** A gateway's ports are counted from 0 in the data and from 1 on the screen. A VPN client has no port. */
const getPortNumber = (connectedBy: number | string): string => {
  const index = Number.parseInt(String(connectedBy).replaceAll('port', ''), 10);
  return Number.isNaN(index) ? '' : String(index + 1);
};

export const getPortAndSsid = (client: Connection): { port: string; ssid?: number | string } => {
  const { connectedBy } = client;
  if (connectedBy === undefined || connectedBy === null) return { port: '' };
  if (isYzWireless(client)) return { port: '', ssid: ssidNum(client) };
  if (isWireless(client)) return { port: '', ssid: connectedBy };
  const isBehindGateway = isWired(client) && !isSwitch(client);
  return { port: isBehindGateway ? getPortNumber(connectedBy) : String(connectedBy) };
};

const wiredGroup = ({ wiredGroupNum }: GroupNumbers): string | null =>
  wiredGroupNum && Number.parseInt(wiredGroupNum, 10) >= 0 ? wiredGroupNum : null;

/** Returns the client's group policy on one SSID, by default the SSID in use. `ssidMasks` has a bit mask per group. */
const wirelessGroup = (client: GroupNumbers, ssidNumber?: number): string | null | undefined => {
  const { ssidMasks, wirelessGroupNums } = client;
  if (!ssidMasks || !wirelessGroupNums) return null;
  if (ssidMasks === '1') return wirelessGroupNums;
  const ssid = ssidNumber ?? Number.parseInt(String(getPortAndSsid(client).ssid || ''), 10);
  if (!Number.isInteger(ssid)) return null;
  const bit = 2 ** (ssid + 1);
  const position = ssidMasks.split(',').findLastIndex((mask) => (Number(mask) & bit) !== 0);
  return wirelessGroupNums.split(',')[position];
};

const CUSTOM = 'custom';
const GROUP = 'group';

const policyNum = (
  { wiredGroupNum, wirelessGroupNums, ssidMasks }: GroupNumbers,
  { hasWired, hasWireless }: NetworkTypes,
): string => {
  const isSet = (numbers?: string | null) => Boolean(numbers) && numbers !== PredefiendDevicePolicyID.normal;
  if (!isSet(wirelessGroupNums) && !isSet(wiredGroupNum)) return PredefiendDevicePolicyID.normal;
  if (hasWired && hasWireless && wiredGroupNum !== wirelessGroupNums) return CUSTOM;
  if (ssidMasks && ssidMasks !== '1') return CUSTOM;
  const numbers = wirelessGroupNums || wiredGroupNum || '';
  return Number(numbers) > 1 ? GROUP : numbers.split(',')[0];
};

const customPolicyDescription = (client: GroupNumbers, ssids: readonly Ssid[]): ClientPolicyEntry[] => {
  const wired = wiredGroup(client);
  const entries: ClientPolicyEntry[] = wired ? [{ policy: wired, type: PolicyTypeOnClient.wired }] : [];
  ssids.forEach(({ enabled, name }, ssidNumber) => {
    const policy = enabled ? wirelessGroup(client, ssidNumber) : null;
    if (policy) entries.push({ policy, ssidNumber, ssidName: name, type: PolicyTypeOnClient.wireless });
  });
  return entries;
};

export const buildPolicy = (
  client: GroupNumbers,
  ssids: readonly Ssid[],
  networkTypes: NetworkTypes,
): ClientPolicyEntry[] => {
  const policy = policyNum(client, networkTypes);
  if (PredefiendDevicePolicyIDs.includes(policy)) return [{ policy }];
  if (policy !== GROUP) return customPolicyDescription(client, ssids);
  return [{ policy: wirelessGroup(client) ?? wiredGroup(client) ?? PredefiendDevicePolicyID.normal }];
};

/** Returns the client's policy for wired connections and for each of these SSIDs, including those that are turned off. */
export const clientAccess = (
  client: Partial<GroupNumbers> | undefined,
  ssidNumbers: readonly number[],
): ClientAccess => {
  const policyOn = (number: number) => client && wirelessGroup(client, number);
  const { normal } = PredefiendDevicePolicyID;
  return {
    ...Object.fromEntries(ssidNumbers.map((number) => [number, policyOn(number) ?? normal])),
    [WIRED]: (client && wiredGroup(client)) ?? normal,
  };
};
