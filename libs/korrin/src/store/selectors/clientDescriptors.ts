/** What the screens show of network clients and managed devices, and how their lists are merged, filtered and sorted. */
import { MS_IN_A_MIN, MS_IN_A_SECOND } from '@korrin/domain/constants';
import { ConnectionType, GeneralStatus } from '@korrin/domain/enums';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { formatDate } from '@korrin/domain/formatters';
import {
  ClientTypes,
  verifyIsNetworkClient,
  verifyIsNetworkClientOV,
  verifyIsOVDevice,
} from '@korrin/domain/guards';
import { getThreshold, HIGH_USAGE_MIN_CLIENTS, standsOut } from '@korrin/domain/highUsage';
import {
  CLIENTS_SEARCH_FIELDS,
  CLIENTS_SEARCH_KEY,
  OV_CLIENTS_SEARCH_FIELDS,
  OV_CLIENTS_SEARCH_KEY,
} from '@korrin/domain/searchFields';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { ManagedDevice, NetworkClient, Ssid } from '../records';
import {
  buildPolicy,
  type ClientPolicyEntry,
  getPortAndSsid,
  isSwitch,
  isWired,
  isWireless,
  isYzWireless,
} from './clientConnections';
import type { NetworkTypes } from './organizations';

/** A network client with its display fields. */
export interface ClientInfo extends NetworkClient {
  /**
   * In kibibytes, as `usageString` formats it.
   */
  totalUsage?: number;
  switch: boolean;
  /**
   * True if a gateway has seen the client at all, so it can be true together with `wireless`, as
   * for "rx".
   */
  wired: boolean;
  wireless: boolean;
  /**
   * Implies `wireless`; the SSID number then comes from the radio's name.
   */
  yzWireless: boolean;
  /**
   * A single entry without a `type` applies everywhere. Otherwise there is one for the wire and
   * one for each enabled SSID, where a policy is set.
   */
  policies: ClientPolicyEntry[];
  /**
   * Decided by the caller, since it depends on the usage of the other clients.
   */
  highUsage: boolean;
  /**
   * Empty for wireless and VPN clients.
   */
  port: string;
  ssid?: number | string;
}

/** An entry of the client lists: a network client, a managed device, or both in one. */
export interface MergedClient extends Partial<ClientInfo>, Partial<ManagedDevice> {
  /**
   * The network client's id if there is one, otherwise the managed device's.
   */
  id: string;
  clientType: ClientTypes;
  connectionType: ConnectionType;
  /** Id of the managed device. */
  ovId?: string;
  /**
   * `mergeClients` doesn't set this. The sort order treats a missing value as offline.
   */
  isOnline?: boolean;
}

type Text = string | null | undefined;

/**
 * An empty description counts as missing, and so does an empty MAC address. Only an ending is cut
 * off: "printer.local" becomes "printer".
 */
const getDescription = ({ description, mac }: { description?: Text; mac?: Text }): string =>
  description ? description.replace(/\.local$/, '') : mac || '(unknown)';

/**
 * Matches the whole text, so a longer name such as "iPhone 12" doesn't count.
 */
const APPLE_DEVICE = /^(Apple )?(iPad|iPhone|iPod)$/;
const ANDROID_MAKERS = ['Samsung', 'Motorola', 'LG Electronics', 'Huawei'];

/** A client's operating system is only a guess. This corrects a guess that doesn't fit the client's maker. */
const osSanityFilter = (os: string, manufacturer: string): string => {
  if (manufacturer.includes('Tavrin')) return 'Tavrin';
  // Only an Apple device from a known maker other than Apple is a contradiction. Every other guess
  // stays as it is.
  if (!manufacturer || manufacturer.includes('Apple') || !APPLE_DEVICE.test(os)) return os;
  // An "iPhone" made by Samsung becomes Android. For a maker such as Acme, there is no better
  // guess, so the text is empty.
  return ANDROID_MAKERS.some((maker) => manufacturer.includes(maker)) ? 'Android' : '';
};

/**
 * Builds the display form without changing the raw record. The record is spread first, so the
 * corrected `description` and `os` replace the raw ones. The connection helpers read the raw
 * `client`.
 */
export const clientInfo = (
  client: NetworkClient,
  ssids: readonly Ssid[],
  networkTypes: NetworkTypes,
  highUsage: boolean,
): ClientInfo => {
  const { port, ssid } = getPortAndSsid(client);
  return {
    ...client,
    description: getDescription(client),
    totalUsage: client.usage?.total,
    os: osSanityFilter(client.os ?? '', client.manufacturer ?? ''),
    switch: isSwitch(client),
    wired: isWired(client),
    wireless: isWireless(client),
    yzWireless: isYzWireless(client),
    policies: buildPolicy(client, ssids, networkTypes),
    highUsage,
    port,
    ssid,
  };
};

interface Connected {
  clientVpnDetails?: object | null;
  connectedBy?: number | string | null;
  wireless?: boolean;
  yzWireless?: boolean;
}

/**
 * VPN details outweigh every other sign. A numeric `connectedBy` is an SSID number and so means
 * wireless, even if the flags are missing. A client without any sign counts as wired.
 */
export const clientConnectionType = (client: Connected): ConnectionType => {
  if (client.clientVpnDetails) return ConnectionType.vpn;
  return client.yzWireless || client.wireless || typeof client.connectedBy === 'number'
    ? ConnectionType.wireless
    : ConnectionType.wired;
};

/** Returns one entry for each client and each managed device, but a single entry for a device that is both. */
export const mergeClients = (
  managedDevices: readonly ManagedDevice[] | null | undefined,
  networkMacs: ReadonlySet<string>,
  networkClients: readonly ClientInfo[] | null | undefined,
): MergedClient[] => {
  const merged: MergedClient[] = [];
  // Managed devices by MAC address, waiting for their network client. A device placed here reaches
  // the result only through a client with the same MAC, so `networkMacs` must fit
  // `networkClients`. If two devices share a MAC, the later one replaces the earlier.
  const seenDevices = new Map<string, ManagedDevice>();
  for (const device of managedDevices ?? []) {
    if (device.wifiMac && networkMacs.has(device.wifiMac)) seenDevices.set(device.wifiMac, device);
    else {
      const { id: ovId } = device;
      merged.push({ ...device, ovId, clientType: ClientTypes.ov, connectionType: ConnectionType.none });
    }
  }
  for (const client of networkClients ?? []) {
    const device = seenDevices.get(client.mac);
    const clientType = device ? ClientTypes.ovAndNetwork : ClientTypes.network;
    const connectionType = clientConnectionType(client);
    // The client is spread last, so its `id` and other fields win over the device's. `ovId` keeps
    // the device's id, which would otherwise be lost.
    const merging = device ? { ...device, ovId: device.id, ...client } : client;
    merged.push({ ...merging, clientType, connectionType });
  }
  return merged;
};

type ClientMap<Client> = Readonly<Record<string, Client>>;

/** Whether each client has an unusually high usage, in the order of the map. */
export const calculateOutlierUsage = (clients: ClientMap<Pick<NetworkClient, 'usage'>>): boolean[] => {
  const list = Object.values(clients);
  // With too few clients, no usage can be called unusual, so the threshold isn't computed.
  if (list.length < HIGH_USAGE_MIN_CLIENTS) return list.map(() => false);
  const threshold = getThreshold(list);
  return list.map((client) => standsOut(client, threshold));
};

/**
 * If two clients share an id, the later one wins.
 */
const byId = <Client extends { id: string }>(clients: readonly Client[]): Record<string, Client> =>
  Object.fromEntries(clients.map((client) => [client.id, client]));

export const filterBlockedClients = <Client extends NetworkClient>(clients: ClientMap<Client>) =>
  byId(CUSTOM_FILTERS.BLOCKED_CLIENT(Object.values(clients)));
export const filterClientsLastSeenWithinTimespan = <Client extends NetworkClient>(
  clients: ClientMap<Client>,
  timespan: number,
) => byId(CUSTOM_FILTERS.TIMESPAN_CLIENTS(timespan)(clients));

interface Typed {
  clientType?: string;
}

/**
 * Drops the managed devices instead of picking the network clients, so an entry that neither guard
 * recognizes is in this list and in that of `filterForOvDevices`.
 */
export const filterForNetworkClients = <Client extends Typed>(clients: readonly Client[]): Client[] =>
  clients.filter((client) => !verifyIsOVDevice(client));
export const filterForOvDevices = <Client extends Typed>(clients: readonly Client[]): Client[] =>
  clients.filter((client) => !verifyIsNetworkClient(client));

// Names and texts

interface Named extends Typed {
  name?: Text;
  description?: Text;
  mac?: Text;
}

export const clientName = ({ description, mac }: Named): string => description || mac || '';
/**
 * A managed device goes by its name alone and gets an empty text without one; its MAC address is
 * no substitute.
 */
export const clientOrOvName = (client: Named): string =>
  verifyIsOVDevice(client) ? (client.name ?? '') : clientName(client);

export const clientOS = ({ os, manufacturer }: { os?: Text; manufacturer?: Text }): string => {
  const maker = manufacturer ?? '';
  // Every text includes the empty text, so without a maker the system is returned unchanged.
  // "Linux" by Acme gives "Acme Linux", and a missing system leaves just "Acme" after the trim.
  return os?.includes(maker) ? os : `${maker} ${os ?? ''}`.trim();
};

export const usageString = (client: Typed & { totalUsage?: number | null }): string | null => {
  // Zero usage gives null too, the same as unknown usage.
  if (verifyIsOVDevice(client) || !client.totalUsage) return null;
  const { value, unit } = formatAndParseKibibytes(client.totalUsage);
  return `${value} ${unit}`;
};

interface Seen extends Typed {
  /** For managed devices, in unix seconds. */
  lastConnected?: number | null;
  /** For network clients. */
  lastSeen?: Date | string | number | null;
}

/**
 * Gives texts such as "Nov 14th, 11:13pm".
 */
const LAST_SEEN_FORMAT = 'MMM Do, hh:mma';

/** Returns an empty text if the client was never seen. */
export const getLastSeenDate = (client: Seen, tz?: string): string =>
  verifyIsOVDevice(client)
    ? formatDate(client.lastConnected ?? Number.NaN, LAST_SEEN_FORMAT, { tz })
    : formatDate(new Date(client.lastSeen ?? Number.NaN).getTime(), LAST_SEEN_FORMAT, {
        tz,
        milliseconds: true,
      });

/**
 * Null means that users don't apply to this kind of client, and undefined that no user is known
 * for the device.
 */
export const getUser = (client: Typed & { lastUser?: Text }): string | null | undefined => {
  if (verifyIsNetworkClient(client)) return null;
  return client.lastUser ? I18n.t('LAST_USER', { scope: 'CLIENTS_LIST', user: client.lastUser }) : undefined;
};

// Online status

const MANAGED_DEVICE_SILENCE = 45 * MS_IN_A_MIN;
const CLIENT_SILENCE = 5 * MS_IN_A_MIN;

/**
 * The two kinds use different units: seconds for `lastConnected`, milliseconds for `lastSeen`. A
 * device never connected counts from 0 and is offline. A missing `lastSeen` becomes NaN, and any
 * comparison with NaN is false.
 */
export const isClientOnline = (client: Seen): boolean =>
  verifyIsOVDevice(client)
    ? (client.lastConnected ?? 0) >= Math.floor((Date.now() - MANAGED_DEVICE_SILENCE) / MS_IN_A_SECOND)
    : new Date(client.lastSeen ?? Number.NaN).getTime() >= Date.now() - CLIENT_SILENCE;

/**
 * A live connection is enough, however old the last sign of the client is.
 */
export const deriveStatusWithLivebroker = (client: Seen, isLiveConnected?: boolean): GeneralStatus =>
  isLiveConnected || isClientOnline(client) ? GeneralStatus.good : GeneralStatus.dormant;

/**
 * Only the value true counts as connected, not merely a truthy one. Without an id the answer is
 * false.
 */
export const isClientConnectedWithConnections = (
  { id }: { id?: string } = {},
  connections: readonly Readonly<Record<string, unknown>>[] = [],
): boolean => id !== undefined && connections.some((connected) => connected[id] === true);

// The lists of network clients and of managed devices

type Usage = { totalUsage?: number | null };
type Comparator = (a: MergedClient, b: MergedClient) => number;

/**
 * Highest usage first. An unknown usage ranks like zero.
 */
const byTotalUsage = (a: Usage, b: Usage): number => (b.totalUsage ?? 0) - (a.totalUsage ?? 0);

export const ovSortByOnlineAndTotalUsage: Comparator = (a, b) => {
  // `Boolean` puts undefined and false on the same footing, so the two don't count as a
  // difference.
  if (Boolean(a.isOnline) !== Boolean(b.isOnline)) return a.isOnline ? -1 : 1;
  return verifyIsNetworkClientOV(a) && verifyIsNetworkClientOV(b) ? byTotalUsage(a, b) : -1;
};

/**
 * Everything in which the two client lists differ, so that the same list code can serve both.
 */
export interface ListFunctions {
  sortBy: Comparator;
  filterBy: (clients: readonly MergedClient[]) => MergedClient[];
  searchFields: readonly string[];
  searchKey: string;
}

export const networkFunctions: ListFunctions = {
  sortBy: byTotalUsage,
  filterBy: filterForNetworkClients,
  searchFields: CLIENTS_SEARCH_FIELDS,
  searchKey: CLIENTS_SEARCH_KEY,
};
export const ovFunctions: ListFunctions = {
  sortBy: ovSortByOnlineAndTotalUsage,
  filterBy: filterForOvDevices,
  searchFields: OV_CLIENTS_SEARCH_FIELDS,
  searchKey: OV_CLIENTS_SEARCH_KEY,
};

// The PIN that locks a managed device

const PIN_LENGTH = 6;
const pinText = makeTranslator({ scope: 'CLIENT_DETAILS.TOOLS' });

/**
 * Checks just the upper limit, so an empty or partial PIN passes. `validateLockPin` demands
 * exactly six characters.
 */
export const validateLockPinLength = (pin: string): boolean => pin.length <= PIN_LENGTH;

/** Returns the error text for an invalid PIN, or null. */
export const validateLockPin = (pin: string): string | null => {
  // The length is checked first, so a short PIN with letters gets the text about its length.
  if (pin.length !== PIN_LENGTH) return pinText('PIN_MODAL.INSUFFICIENT_LENGTH');
  return /^\d+$/.test(pin) ? null : pinText('PIN_MODAL.NOT_NUMERIC');
};
