/*
 * Derives device lists, groups, lookups and details of single devices from the store.
 * devicesSelector narrows the stored devices to the current network and sorts them, and the
 * selectors by status, by type and by group build on its result. The later ones read devicesState
 * directly and so span networks, or take a serial number and look up one device, its neighbour,
 * its usage or its clients. Results are memoized and shared between callers, so a caller that
 * wants to sort or edit a list must copy it first.
 */
import {
  getDeviceStatus,
  getIsMeshAccessPoint,
  isQZ55,
  isSwitchOrAppliance,
} from '@korrin/domain/deviceModels';
import { DeviceStatus } from '@korrin/domain/enums';
import {
  normalizeObjectByKey,
  normalizeObjectToKeyValue,
  sortObjectByKeys,
} from '@korrin/domain/keyedRecords';
import { getProductType } from '@korrin/domain/modelLists';
import { lldpNormalizer, lldpWithPortNormalizer, type Neighbour } from '@korrin/domain/neighbours';
import { NetworkUtils, ProductType } from '@korrin/domain/networks';
import { getTotalUsage } from '@korrin/domain/rusage';
import { filterData, searchTextState } from '@korrin/domain/search';
import { NODES_SEARCH_FIELDS } from '@korrin/domain/searchFields';
import { createSelector } from 'reselect';
import type { Device, DeviceClient, DeviceUsage } from '../records';
import type { RootState } from '../state';
import { timespanState } from './preferences';
import {
  clientsState,
  currentNetworkState,
  deviceClientsState,
  devicesState,
  deviceUsageState,
  getUplinkState,
} from './root';

export {
  normalizeObjectByKey,
  normalizeObjectToKeyValue,
  sortObjectByKeys,
} from '@korrin/domain/keyedRecords';

/** The group for devices whose type this version of the app doesn't know yet. */
const OTHER = 'other';

/** Devices by product type. */
export type DevicesByType = Partial<Record<ProductType | typeof OTHER, Device[]>>;

/**
 * These fallbacks are shared constants because a new object or array on each call would look like
 * a change to whatever compares by reference. They must not be mutated.
 */
const noDevice: Partial<Device> = {};
const noNeighbour: Neighbour = {};
const noUptimes: NonNullable<DeviceUsage['upseries']> = [];

type Text = string | null | undefined;

/** Compares by character code. Missing texts come last. */
const compareTexts = (a: Text, b: Text): number => {
  if (a === b) return 0;
  // Null and undefined count as equal here, so devicesSelector goes on to compare the MAC
  // addresses of two unnamed devices.
  if (typeof a !== 'string') return typeof b === 'string' ? 1 : 0;
  if (typeof b !== 'string') return -1;
  // Equal strings have already returned 0. Capitals sort before small letters, so 'Zoe' comes
  // before 'ann'.
  return a < b ? -1 : 1;
};

// The current network

export const devicesSelector = createSelector([currentNetworkState, devicesState], (networkId, devices) =>
  Object.values(devices)
    .filter((device) => NetworkUtils.idsEqual(device.networkId, networkId))
    .sort((a, b) => compareTexts(a.name, b.name) || compareTexts(a.mac, b.mac)),
);

/** Whether the current network's devices have been loaded. Only then does an empty list mean that it has none. */
export const areDevicesRead = (state: RootState): boolean => {
  // Without a current network the answer is false, whatever idsEqual makes of two missing ids.
  const networkId = currentNetworkState(state);
  return Boolean(networkId) && NetworkUtils.idsEqual(state.loading.nodesOf, networkId);
};

/**
 * The result is kept until devicesSelector returns a new list, so isWanted must depend on nothing
 * but the status it's given.
 */
const makeStatusSelector = (isWanted: (status: DeviceStatus | undefined) => boolean) =>
  createSelector([devicesSelector], (devices) =>
    devices.filter((device) => isWanted(getDeviceStatus(device))),
  );

export const onlineDevicesSelector = makeStatusSelector((status) => status === DeviceStatus.online);
export const alertingDevicesSelector = makeStatusSelector((status) => status === DeviceStatus.alerting);
export const offlineDevicesSelector = makeStatusSelector((status) => status === DeviceStatus.offline);
/**
 * Takes every status but online, including undefined, so it overlaps with the alerting and offline
 * lists.
 */
export const unconfiguredDevicesSelector = makeStatusSelector((status) => status !== DeviceStatus.online);

/**
 * Goes by the model alone. typeOf also accepts the cloud's product type, so a device with an
 * unknown model can appear in a group of nodesByTypeSelector and still match no type here.
 */
const isOfType = (device: Device, productType: ProductType): boolean =>
  getProductType(device.model) === productType;

export const productTypeDevicesSelector = createSelector(
  [devicesSelector, (_: RootState, productType: ProductType) => productType],
  (devices, productType) => devices.filter((device) => isOfType(device, productType)),
);
export const switchDevicesSelector = createSelector([devicesSelector], (devices) =>
  normalizeObjectByKey(
    devices.filter((device) => isOfType(device, ProductType.switch)),
    'serial',
  ),
);

/** The security gateway. */
export const qzDeviceSelector = createSelector([devicesSelector], (devices) =>
  devices.find((device) => isOfType(device, ProductType.appliance)),
);
/**
 * Undefined if the network has no gateway. With several, the first in the order of devicesSelector
 * counts.
 */
export const getQZSerial = createSelector([qzDeviceSelector], (device) => device?.serial);
/** Only the larger gateway has VPN. */
export const hasQZWithVPNSelector = createSelector([qzDeviceSelector], (device) => isQZ55(device));

export const hasNATRouterSelector = createSelector([onlineDevicesSelector], (devices) =>
  devices.some(({ hasNATRouter }) => hasNATRouter === true),
);
/**
 * The strict comparison with false leaves out devices whose hasNATRouter is missing; they don't
 * count for hasNATRouterSelector either. At most two names are returned, so a length of 2 means
 * two or more.
 */
export const onlineQWsWithPublicIPSelector = createSelector([onlineDevicesSelector], (devices) =>
  devices
    .filter(
      (device) =>
        isOfType(device, ProductType.wireless) &&
        device.hasNATRouter === false &&
        !getIsMeshAccessPoint(device),
    )
    .slice(0, 2)
    .map(({ name }) => name),
);

// Devices by product type, and the hardware list

const knownTypes: readonly string[] = Object.values(ProductType);

/** If the app doesn't know a new model yet, the cloud's product type is used. */
const typeOf = ({ model, productType = '' }: Device): string =>
  getProductType(model) ?? (knownTypes.includes(productType) ? productType : OTHER);

/**
 * Types without devices get no key, which lets later selectors count the groups or test for a key.
 */
export const nodesByTypeSelector = createSelector([devicesSelector], (devices): DevicesByType => {
  const groups = new Map<string, Device[]>();
  for (const device of devices) {
    const productType = typeOf(device);
    // Appending keeps the order of devicesSelector within each group.
    groups.set(productType, [...(groups.get(productType) ?? []), device]);
  }
  // OTHER is taken out after sorting and added back at the end, so it's the last group wherever
  // its name would have sorted.
  const { [OTHER]: others, ...known } = sortObjectByKeys(Object.fromEntries(groups));
  return others ? { ...known, [OTHER]: others } : known;
});

const nodesSearch = (state: RootState) => searchTextState(state)('NODES');
/**
 * Falls back to an empty object, so that the selectors below can list the groups without a null
 * check.
 */
export const filteredNodesByTypeSelector = createSelector(
  [nodesByTypeSelector, nodesSearch],
  (groups, text): DevicesByType => filterData(groups, NODES_SEARCH_FIELDS, text) ?? {},
);

interface CustomFilterProps {
  customFilter?: (devices: Device[]) => Device[];
}

/**
 * Each call makes a selector with its own cache, so that users with different filters don't
 * displace each other's results. customFilter is compared by reference: a function created anew
 * for each call forces a recalculation and a new result. Groups that the filter empties are
 * dropped, which makeHardwareListDevices relies on when it counts them.
 */
export const makeCustomFilteredDevices = () =>
  createSelector(
    [filteredNodesByTypeSelector, (_: RootState, props?: CustomFilterProps) => props?.customFilter],
    (groups, customFilter = (devices) => devices): DevicesByType =>
      Object.fromEntries(
        Object.entries(groups)
          .map(([productType, devices]) => [productType, customFilter(devices)] as const)
          .filter(([, devices]) => devices.length > 0),
      ),
  );

/** Returns the devices grouped by product type, or a plain list if they are all of one type. */
export const makeHardwareListDevices = () => {
  // Created once per factory call, so callers should keep the returned function; calling the
  // factory again starts with an empty cache.
  const selectGroups = makeCustomFilteredDevices();
  return (state: RootState, props?: CustomFilterProps): DevicesByType | Device[] => {
    const groups = selectGroups(state, props);
    const lists = Object.values(groups);
    // With { switch: [a, b] } the result is [a, b]; with { switch: [a], wireless: [b] } it's the
    // groups as they are. No groups at all gives an empty object, not an empty list.
    return lists.length === 1 ? lists[0] : groups;
  };
};

/**
 * Starts from the searched groups, so the answer depends on the search text, unlike that of the
 * has…Devices selectors below.
 */
export const hasCompleteSuite = createSelector([filteredNodesByTypeSelector], (groups) =>
  [ProductType.appliance, ProductType.switch, ProductType.wireless].every((type) => type in groups),
);

const makeHasTypeSelector = (productType: ProductType) =>
  createSelector([nodesByTypeSelector], (groups) => Boolean(groups[productType]?.length));

export const hasQZDevices = makeHasTypeSelector(ProductType.appliance);
export const hasQWDevices = makeHasTypeSelector(ProductType.wireless);
export const hasQHDevices = makeHasTypeSelector(ProductType.switch);

// Devices of all networks

export const devicesByMacSelector = createSelector([devicesState], (devices) =>
  normalizeObjectByKey(
    Object.values(devices).filter(({ mac }) => mac),
    'mac',
  ),
);
/**
 * The id is compared as text, so a stored id of 12 is found by '12'.
 */
export const deviceByIdSelector = createSelector(
  [devicesState, (_: RootState, { id }: { id: string }) => id],
  (devices, id): Partial<Device> =>
    Object.values(devices).find((device) => String(device.id) === id) ?? noDevice,
);
/**
 * Devices without a hashed address are left out first, as they have no usable key.
 */
export const getDeviceHashedIpMap = createSelector([devicesState], (devices) =>
  normalizeObjectToKeyValue(
    Object.values(devices).filter(({ hashedIp4 }) => hashedIp4),
    'hashedIp4',
    'serial',
  ),
);
/**
 * An empty name is replaced by the serial number too, not just a missing one.
 */
export const getDeviceNames = createSelector([devicesState], (devices) =>
  Object.values(devices).map(({ name, serial }) => name || serial),
);
export const isAnyDeviceConnected = createSelector([devicesState], (devices) =>
  Object.values(devices).some(({ lspConnected }) => lspConnected === true),
);

interface NodesInNetworkProps {
  networkId?: string | null;
  serials?: readonly string[];
}

/**
 * Each user should make its own selector and pass the same serials array again while it's
 * unchanged, since a new array with equal contents causes a recalculation.
 */
export const makeNodesInNetworkSelector = () =>
  createSelector(
    [
      devicesState,
      (_: RootState, { networkId }: NodesInNetworkProps) => networkId,
      (_: RootState, { serials }: NodesInNetworkProps) => serials,
    ],
    (devices, networkId, serials): Device[] => {
      if (!networkId) return [];
      // A missing or empty serials list means no restriction, so all devices of the network are
      // returned.
      return Object.values(devices).filter(
        (device) =>
          NetworkUtils.idsEqual(device.networkId, networkId) &&
          (!serials?.length || serials.includes(device.serial)),
      );
    },
  );

// One device

type SerialProps = { serialNumber?: string; serial?: string };

/**
 * serialNumber is tried before serial. An unknown device gives the empty noDevice, so callers can
 * destructure the result but must expect any field to be missing.
 */
export const deviceState = (
  { devices }: RootState,
  { serialNumber = '', serial = '' }: SerialProps,
): Partial<Device> => devices[serialNumber] ?? devices[serial] ?? noDevice;

export const getDeviceUplink = (state: RootState, serial: string) => getUplinkState(state)[serial];

interface PortProps {
  serialNumber: string;
  portNumber?: string | number;
}

/** What a device knows about its neighbour. For a switch or a gateway, this needs a `portNumber`. */
export const deviceLLDPData = createSelector(
  [deviceState, (_: RootState, { portNumber }: PortProps) => portNumber],
  ({ model, lldp }, portNumber): Neighbour => {
    // Other devices have their neighbour data read as a whole, and portNumber is ignored.
    if (!isSwitchOrAppliance(model)) return lldpNormalizer(lldp);
    // A port number of 0 counts as missing.
    return portNumber ? lldpWithPortNormalizer(lldp, portNumber) : noNeighbour;
  },
);

interface UsageProps {
  serialNumber: string;
}

/**
 * Looks up the device and then the timespan chosen in the preferences. Usage held for another
 * timespan doesn't count, and the result is null.
 */
export const nodeUsageState = (state: RootState, { serialNumber }: UsageProps): DeviceUsage | null =>
  deviceUsageState(state)?.[serialNumber]?.[timespanState(state)] ?? null;

/**
 * Null usage stays null, which keeps "nothing loaded" apart from an empty series. Missing bounds
 * become 0 and 1, a range that isn't empty.
 */
export const nodeUptimeState = createSelector(
  [nodeUsageState],
  (usage) => usage && { entries: usage.upseries ?? noUptimes, t0: usage.t0 ?? 0, t1: usage.t1 ?? 1 },
);

// The clients of one device

export const deviceClientsForSerial = (state: RootState, serial: string) => deviceClientsState(state)[serial];

export const deviceClientsForSerialByMac = createSelector([deviceClientsForSerial], (clients) =>
  normalizeObjectByKey(clients ?? [], 'mac'),
);

/**
 * Clients without usage count as 0, because the sort below subtracts and needs a number on both
 * sides.
 */
const usageOf = ({ usage }: DeviceClient): number => (usage ? getTotalUsage(usage) : 0);

/** The busiest clients come first. The network's own hardware and clients that have moved to another device are left out. */
export const deviceClientsForSerialSorted = createSelector(
  [
    deviceClientsForSerial,
    devicesByMacSelector,
    clientsState,
    (state: RootState, serial: string) => devicesState(state)[serial]?.id,
  ],
  (deviceClients, devicesByMac, clients, deviceId) =>
    deviceClients
      ?.filter(({ id, mac }) => {
        // A client with no known node is kept. Otherwise the ids are compared as text, so 12 and
        // '12' are the same device.
        const nodeId = clients[id]?.nodeId;
        const isHere = nodeId === undefined || nodeId === null || String(nodeId) === String(deviceId);
        // The filter also makes a new array, so the sort that follows doesn't reorder the list in
        // the store.
        return !Object.hasOwn(devicesByMac, mac) && isHere;
      })
      .sort((a, b) => usageOf(b) - usageOf(a)),
);
