/*
 * Selects switch ports by switch, number, id or searched tag, counts managed devices by whether
 * they are online, and reads paged lists. For a single switch everything builds on
 * switchPortsForSerial, which filters and sorts once; the search across switches starts from the
 * unsorted ports of all of them. Both searches share the same lower-cased words and the same
 * matching function. Arguments such as id lists and callbacks are compared by reference, so a
 * caller that creates them anew each time causes a new computation.
 */
import { tagsAsArray } from '@korrin/domain/deviceModels';
import { ClientTypes, isNumber } from '@korrin/domain/guards';
import { isValidMacAddress } from '@korrin/domain/neighbours';
import { type PrivateSwitchPort, portNumberOfSwitchPort } from '@korrin/domain/portHelpers';
import { searchTextState } from '@korrin/domain/search';
import { SWITCH_PORTS_KEY } from '@korrin/domain/searchFields';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { createSelector } from 'reselect';
import type { Device } from '../records';
import type { RootState } from '../state';
import { isClientOnline } from './clientDescriptors';
import { clientsState, devicesState, getSwitchPorts, ovState } from './root';

/**
 * Shared, so that reading a list without data returns the same array each time.
 */
const noPage: unknown[] = [];

// Ids come as numbers or as texts.
const isSameId = (a: unknown, b: unknown): boolean => String(a ?? '') === String(b ?? '');

/**
 * A port without a number sorts behind all others.
 */
const portOrder = (port: PrivateSwitchPort): number =>
  portNumberOfSwitchPort(port) ?? Number.MAX_SAFE_INTEGER;

/** A switch's ports, sorted by number. Ports that belong to another switch are left out. */
export const switchPortsForSerial = createSelector(
  [
    (state: RootState, serial: string) => getSwitchPorts(state)[serial],
    (state: RootState, serial: string) => devicesState(state)[serial]?.id,
  ],
  (ports, deviceId) =>
    Object.values(ports ?? {})
      .filter((port) => __TAVRIN_LUMO__ || isNumber(portNumberOfSwitchPort(port)))
      .sort((a, b) => portOrder(a) - portOrder(b))
      .filter((port) => isSameId(port.switch_id, deviceId)),
);

/**
 * Texts are converted, so '3' and 3 find the same port. Text that isn't a number becomes NaN,
 * which equals nothing, and the result is undefined.
 */
export const switchPortForSerial = createSelector(
  [switchPortsForSerial, (_: RootState, _serial: string, portNumber: number | string) => Number(portNumber)],
  (ports, portNumber) => ports.find((port) => Number(portNumberOfSwitchPort(port)) === portNumber),
);
/**
 * Keeps the order by port number, whatever the order of portIds; ids that aren't on this switch
 * are skipped.
 */
export const switchPortsForSerialWithIds = createSelector(
  [switchPortsForSerial, (_: RootState, _serial: string, portIds: readonly string[]) => portIds],
  (ports, portIds) => ports.filter(({ id }) => id !== undefined && portIds.includes(id)),
);
/**
 * Searches every switch for the id as a key of its ports, so the caller needn't know the serial.
 */
export const switchPortById = (state: RootState, portId: string): PrivateSwitchPort | undefined =>
  Object.values(getSwitchPorts(state)).find((ports) => ports?.[portId])?.[portId];
export const switchPortTagsForPort = createSelector([switchPortById], (port) => tagsAsArray(port?.tags));

// The tag search

const searchWords = createSelector([(state: RootState) => searchTextState(state)(SWITCH_PORTS_KEY)], (text) =>
  tagsAsArray(text.toLowerCase()),
);

/**
 * A port matches if any word occurs in any of its tags: the words camera and till find a port
 * tagged Camera and another tagged till. The words arrive in lower case, so only the tags are
 * converted here. Without words the same array is returned.
 */
const withSearchedTags = (ports: PrivateSwitchPort[], words: readonly string[]): PrivateSwitchPort[] =>
  words.length === 0
    ? ports
    : ports.filter(({ tags }) =>
        tagsAsArray(tags).some((tag) => words.some((word) => tag.toLowerCase().includes(word))),
      );

/**
 * Unlike switchPortsForSerial, this keeps the stored order and leaves in ports that are assigned
 * to another switch or have no number.
 */
const allPorts = createSelector([getSwitchPorts], (switches) =>
  Object.values(switches).flatMap((ports) => Object.values(ports ?? {})),
);
export const filteredAllPortsBySearch = createSelector([allPorts, searchWords], withSearchedTags);
export const filteredSwitchPortsBySearch = createSelector(
  [switchPortsForSerial, searchWords],
  withSearchedTags,
);

interface SearchablePort {
  switchport: PrivateSwitchPort;
  device: Partial<Device> | undefined;
  serialNumber: string | undefined;
}
/**
 * Pass the same two functions on every call where possible, because a new one makes the selector
 * group the ports again.
 */
interface SearchablePortsProps {
  getDeviceById: (id: PrivateSwitchPort['switch_id']) => Partial<Device> | undefined;
  filter: (ports: PrivateSwitchPort[]) => PrivateSwitchPort[];
}

/** The ports that match the search, grouped by the serial or the name of their switch. */
export const searchablePortsDataForDevices = createSelector(
  [
    filteredAllPortsBySearch,
    (_: RootState, { getDeviceById }: SearchablePortsProps) => getDeviceById,
    (_: RootState, { filter }: SearchablePortsProps) => filter,
  ],
  (ports, getDeviceById, filter): Record<string, SearchablePort[]> => {
    const groups = new Map<string, SearchablePort[]>();
    // The caller's filter sees only the ports that the tag search has already let through.
    for (const switchport of filter(ports)) {
      const device = getDeviceById(switchport.switch_id);
      const name = switchport.switch ?? '';
      // A hardware address as the switch's name is replaced by the device's serial, or kept if the
      // device is unknown. Any other name is the key itself: with device S, aa:bb:cc:dd:ee:ff is
      // grouped under S, but Rack under Rack.
      const key = isValidMacAddress(name) ? (device?.serial ?? name) : name;
      const group = groups.get(key) ?? [];
      group.push({ switchport, device, serialNumber: device?.serial });
      groups.set(key, group);
    }
    return Object.fromEntries(groups);
  },
);

// Managed devices

/**
 * Whether each managed device is online. If the device is also a client of the network, the network's data counts, otherwise the
 * device's own. The entries of the client lists contain the same, but creating them takes too long for a mere count.
 */
const managedOnline = createSelector([ovState, clientsState], (managed, clients) => {
  const devices = Object.values(managed ?? {});
  const wifiMacs = new Set(devices.map(({ wifiMac }) => wifiMac));
  // Clients that are managed devices, recognised by their Wi-Fi address. Other clients are left
  // out of the count.
  const seen = Object.values(clients).filter(({ mac }) => wifiMacs.has(mac));
  const seenMacs = new Set<string | null | undefined>(seen.map(({ mac }) => mac));
  // The devices that the network doesn't list, including those without a Wi-Fi address when no
  // client lacks one. Leaving out the listed ones keeps a device from being counted from both
  // sources.
  const unseen = devices.filter(({ wifiMac }) => !seenMacs.has(wifiMac));
  // A device's own record gets a client type here, since it goes through the same isClientOnline
  // as the network's clients.
  return [...seen, ...unseen.map((device) => ({ ...device, clientType: ClientTypes.ov }))].map((entry) =>
    isClientOnline(entry),
  );
});
export const getOrvantaOnlineCount = (state: RootState) =>
  managedOnline(state).filter((isOnline) => isOnline).length;
export const getOrvantaOfflineCount = (state: RootState) =>
  managedOnline(state).filter((isOnline) => !isOnline).length;

// Lists that come in pages

export const getList = ({ pagination }: RootState, listId: string) => pagination[listId];
/**
 * An unknown list reads as an empty page, and the two selectors below report it as neither the
 * last nor the first.
 */
export const getPaginationData = (state: RootState, listId: string) => getList(state, listId)?.data ?? noPage;
export const getIsLastPage = (state: RootState, listId: string) =>
  getList(state, listId)?.isLastPage ?? false;
export const getIsFirstPage = (state: RootState, listId: string) =>
  getList(state, listId)?.isFirstPage ?? false;
