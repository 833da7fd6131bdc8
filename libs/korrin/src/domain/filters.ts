/*
 * Picks clients, devices and switch ports out of lists. Small factories turn a key or a test into
 * a list filter, and `CUSTOM_FILTERS` offers the results by name. Some entries first take a value,
 * such as a number of seconds or an id, and return the filter for it; such a filter can be passed
 * on, for instance to `cutOffByReboot`. No state is kept here, and the filters that depend on time
 * read the clock when they run.
 */
import { PredefiendDevicePolicyID } from './clientPolicies';
import { getDeviceStatus, isQZModel } from './deviceModels';
import { DeviceStatus } from './enums';
import { getTimeAgo } from './formatters';
import { getProductType } from './modelLists';
import { type SwitchPortStatus, switchportIsAlerting, switchportIsConnected } from './portStatus';

type PointInTime = Date | number | string;

interface Seen {
  lastSeen?: PointInTime | null;
}

/**
 * The limit itself still counts: with 60 seconds, a client seen 50 seconds ago stays and one seen
 * 61 seconds ago goes. Clients without `lastSeen` are dropped, and so are unreadable dates,
 * because a comparison with NaN is false.
 */
const seenWithin =
  (seconds: number) =>
  ({ lastSeen }: Seen): boolean =>
    Boolean(lastSeen) && new Date(lastSeen ?? 0).getTime() >= Date.now() - seconds * 1000;

/** The clients of a record or list that were seen within the last `seconds`. */
export const getFilterClientsLastSeenWithinTimespan = <C extends Seen>(
  clients: Readonly<Record<string, C>> | readonly C[],
  seconds: number,
): C[] => Object.values(clients).filter(seenWithin(seconds));

export const getLastSeenFilteredClientsForHomepage = <C extends Seen>(
  clients: readonly C[],
  seconds: number,
): C[] => clients.filter(seenWithin(seconds));

type Device = NonNullable<Parameters<typeof getDeviceStatus>[0]>;

/**
 * Returns the very list it was given, not a copy, so changing the result changes the source.
 */
const unfiltered = <T>(list: T): T => list;

const byFlag =
  <K extends string>(flag: K) =>
  <T extends { readonly [P in K]?: unknown }>(list: readonly T[]): T[] =>
    list.filter((item) => Boolean(item[flag]));

/**
 * Compares strictly, so the number 1 doesn't match the text '1'. An `undefined` value matches the
 * items that lack the field.
 */
const byField =
  <K extends string>(field: K) =>
  (value: unknown) =>
  <T extends { readonly [P in K]?: unknown }>(list: readonly T[]): T[] =>
    list.filter((item) => item[field] === value);

/**
 * The test also gets `undefined` for a device without a known status. `UNCONFIGURED_DEVICE` keeps
 * such a device, since it takes everything that isn't online.
 */
const byStatus =
  (isKept: (status: DeviceStatus | undefined) => boolean) =>
  <D extends Device>(devices: readonly D[]): D[] =>
    devices.filter((device) => isKept(getDeviceStatus(device)));

interface PolicyHolder {
  wiredGroupNum?: string | null;
  wirelessGroupNums?: string | null;
}

/**
 * Splits the list to compare whole ids. If the blocked id is '1', then '2,1' matches but '11'
 * doesn't. Spaces aren't trimmed, so '1 ,2' doesn't match either.
 */
const isBlocked = ({ wiredGroupNum, wirelessGroupNums }: PolicyHolder): boolean =>
  wiredGroupNum === PredefiendDevicePolicyID.blocked ||
  (wirelessGroupNums ?? '').split(',').includes(PredefiendDevicePolicyID.blocked);

/** Returns the clients that a reboot disconnects: those of the device, or all of the site if the device is its gateway. */
export const cutOffByReboot = <Client>(
  device: { model?: string | null },
  clients: readonly Client[],
  clientsOfDevice: (clients: readonly Client[]) => readonly Client[],
): readonly Client[] => (isQZModel(device) ? clients : clientsOfDevice(clients));

interface ManagedDevice {
  missing_apps?: number | null;
  is_compliant?: Readonly<Record<string, boolean | undefined>> | null;
  created_at?: number | null;
}

const RECENT_DAYS = 5;

/** The filters that lists ask for by name. All of them keep the order of the list. */
export const CUSTOM_FILTERS = {
  CLIENTS: {
    byIds:
      (ids: readonly unknown[]) =>
      <C extends { id?: unknown }>(clients: readonly C[]): C[] =>
        clients.filter(({ id }) => ids.includes(id)),
  },
  DEFAULT: unfiltered,
  HIGH_USAGE_CLIENT: byFlag('highUsage'),
  HIGH_SECURITY_EVENTS: byFlag('highSecurityEvents'),
  TIMESPAN_CLIENTS:
    (seconds: number) =>
    <C extends Seen>(clients: Readonly<Record<string, C>> | readonly C[]): C[] =>
      getFilterClientsLastSeenWithinTimespan(clients, seconds),
  TIMESPAN_CLIENTS_HOME:
    (seconds: number) =>
    <C extends Seen>(clients: readonly C[]): C[] =>
      getLastSeenFilteredClientsForHomepage(clients, seconds),
  SSID_CLIENTS: byField('connectedBy'),
  DEVICE_CLIENTS: byField('nodeId'),
  // Takes the list and the type in one call, unlike the filters that are first given a value.
  // Empty entries in the list are looked up without a model instead of throwing.
  PRODUCT_TYPE_DEVICES: <D extends { model?: string | null } | null | undefined>(
    devices: readonly D[],
    productType: unknown,
  ): D[] => devices.filter((device) => getProductType(device?.model) === productType),
  ONLINE_DEVICE: byStatus((status) => status === DeviceStatus.online),
  ALERTING_DEVICE: byStatus((status) => status === DeviceStatus.alerting),
  OFFLINE_DEVICE: byStatus((status) => status === DeviceStatus.offline),
  UNCONFIGURED_DEVICE: byStatus((status) => status !== DeviceStatus.online),
  BLOCKED_CLIENT: <C extends PolicyHolder>(clients: readonly C[]): C[] => clients.filter(isBlocked),
  ACTIVE_PORT: <P extends SwitchPortStatus>(ports: readonly P[]): P[] => ports.filter(switchportIsConnected),
  ACTIVE_QZ_PORT: byFlag('carrier'),
  ALERTING_PORT: <P extends SwitchPortStatus>(ports: readonly P[]): P[] => ports.filter(switchportIsAlerting),
  ALL_PORTS: unfiltered,
  OV_MISSING_APPS_CLIENT: <D extends ManagedDevice>(devices: readonly D[]): D[] =>
    devices.filter(({ missing_apps }) => (missing_apps ?? 0) > 0),
  // One policy that isn't exactly `true` is enough, even one whose value is `undefined`: `{ a:
  // true, b: false }` is kept. A device without any policies violates none.
  OV_VIOLATING_POLICY_CLIENT: <D extends ManagedDevice>(devices: readonly D[]): D[] =>
    devices.filter(({ is_compliant }) => Object.values(is_compliant ?? {}).some((isKept) => isKept !== true)),
  OV_RECENTLY_ADDED_CLIENT: <D extends ManagedDevice>(devices: readonly D[]): D[] => {
    // Worked out once, so that the whole list is measured against the same moment. `created_at` is
    // compared with it directly and must be in the same unit.
    const earliest = getTimeAgo(RECENT_DAYS, 'days');
    return devices.filter(({ created_at }) => Boolean(created_at) && (created_at ?? 0) >= earliest);
  },
};
