/*
 * Derives what the screens need to know about organisations and the current network from the raw
 * slices of the store. Lists are first indexed by id; the current organisation and network are
 * then looked up in these indexes, and the node groups, product flags and time zone follow from
 * the current network. Reselect recomputes a selector only when one of its inputs changes by
 * reference, so inputs must stay identical while their content does. Many selectors return
 * undefined while their source is unknown, and an empty value once it is known to hold nothing.
 */
import { zoneOffset } from '@korrin/domain/dateLibrary';
import { NetworkUtils, ProductType } from '@korrin/domain/networks';
import { filterData, searchTextState } from '@korrin/domain/search';
import { I18n } from '@korrin/i18n/translator';
import { getTimeZone } from '@korrin/platform/deviceLocale';
import { createSelector } from 'reselect';
import type { NodeGroupIds, Organization, OrgNetwork, Ssid } from '../records';
import type { RootState } from '../state';
import { deviceState } from './devices';
import {
  currentNetworkState,
  devicesState,
  getCurrentOrganization,
  getLatestSupportCaseSubmitTime,
  getNodeGroups,
  getOrgNetworksState,
  getOrgsState,
  getSSOAccessOrg,
  groupPoliciesState,
  ssidsState,
} from './root';

/**
 * Shared by reference: a new object for each fallback would look like a change to whoever compares
 * results.
 */
const noOrganization: Partial<Organization> = {};
const noSsids: Ssid[] = [];

/**
 * Keeps undefined as undefined, so that a list that hasn't arrived can be told from an empty one.
 * If two items have the same key, the later one wins.
 */
const indexBy = <Item>(items: readonly Item[] | undefined, key: (item: Item) => string) =>
  items && (Object.fromEntries(items.map((item) => [key(item), item])) as Record<string, Item | undefined>);

// Organisations

export const getOrgs = createSelector([getOrgsState], (orgs) =>
  orgs ? [...orgs].sort((a, b) => (a.name ?? '').localeCompare(b.name ?? '')) : undefined,
);

const organizationsSearch = (state: RootState) => searchTextState(state)('ORGANIZATIONS');
/**
 * A list that hasn't arrived is treated as empty here, unlike in getOrgs. Without a search text
 * the sorted list is passed on as it is.
 */
export const filteredOrgsBySearch = createSelector([getOrgs, organizationsSearch], (orgs = [], text) =>
  text ? filterData(orgs, ['name'], text) : orgs,
);

export const getOrgsById = createSelector([getOrgsState], (orgs) => indexBy(orgs, ({ id }) => id));
export const getOrgsByEid = createSelector([getOrgsState], (orgs) => indexBy(orgs, ({ eid }) => eid));
/**
 * The second input only hands on the argument, which makes the id part of what the memoisation
 * compares.
 */
export const getSingleOrgById = createSelector(
  [getOrgsById, (_: RootState, id: string) => id],
  (orgs, id) => orgs?.[id],
);
/**
 * The organisation opened by single sign-on is added without being looked up in the list: three
 * listed organisations and an opened one give 4. A list that hasn't arrived counts as 0.
 */
export const getOrgCount = createSelector(
  [getOrgs, getSSOAccessOrg],
  (orgs, accessOrg) => (orgs?.length ?? 0) + (accessOrg ? 1 : 0),
);
/**
 * Looks only at the chosen id and ignores an organisation opened by single sign-on;
 * currentOrganization is the selector that prefers the latter.
 */
export const getCurrentOrg = createSelector([getCurrentOrganization, getOrgsById], (id, orgs) =>
  id ? orgs?.[id] : undefined,
);
export const getCurrentOrgEid = (state: RootState) => getCurrentOrg(state)?.eid;

/** An organisation that the maker's staff have opened from the global search takes precedence over the current one. */
export const currentOrganization = createSelector(
  [getCurrentOrganization, getOrgsById, getSSOAccessOrg],
  (id, orgs, accessOrg): Partial<Organization> =>
    accessOrg ?? (id ? orgs?.[id] : undefined) ?? noOrganization,
);
// Not memoised, because the language can change.
export const currentOrganizationName = (state: RootState): string =>
  currentOrganization(state).name || I18n.t('CURRENT_LOCATION');

const unusedInventory = ({ entities }: RootState) => entities.inventory;
const inventorySearch = (state: RootState) => searchTextState(state)('INVENTORY');
/**
 * Returns undefined without a current organisation, but an empty list for an organisation that has
 * no inventory in the store.
 */
export const filteredUnusedInventorySelector = createSelector(
  [getCurrentOrganization, unusedInventory, inventorySearch],
  (id, inventory, text) =>
    id ? filterData(inventory?.[id]?.unused ?? [], ['mac', 'serial', 'model'], text) : undefined,
);

/**
 * Any falsy time, 0 included, means that there is no date.
 */
export const latestSupportSubmitDate = createSelector([getLatestSupportCaseSubmitTime], (time) =>
  time ? new Date(time) : undefined,
);

// The current network

export const getNetworksById = createSelector([getOrgNetworksState], (networks) =>
  indexBy(networks, ({ id }) => id),
);
export const getOrgNetworkById = createSelector(
  [getNetworksById, (_: RootState, id: string) => id],
  (networks, id) => networks?.[id],
);
/**
 * Groups the networks in one pass and keeps their order within each organisation. An organisation
 * without networks gets no key, so looking it up gives undefined rather than an empty list.
 */
export const getNetworksByOrgId = createSelector([getOrgNetworksState], (networks) => {
  if (!networks) return undefined;
  const byOrg = new Map<string, OrgNetwork[]>();
  for (const network of networks) {
    const held = byOrg.get(network.organizationId);
    if (held) held.push(network);
    else byOrg.set(network.organizationId, [network]);
  }
  return Object.fromEntries(byOrg) as Record<string, OrgNetwork[] | undefined>;
});
/**
 * Also undefined if an id is chosen but the list doesn't contain it, for instance before the list
 * has arrived.
 */
export const getCurrentNetwork = createSelector([currentNetworkState, getNetworksById], (id, networks) =>
  id ? networks?.[id] : undefined,
);
/** Returns the current network, unless it still belongs to the organisation from which the user has just switched. */
export const getArrivedNetwork = (state: RootState): OrgNetwork | undefined => {
  const network = getCurrentNetwork(state);
  // If neither a network nor an organisation is known, both sides are undefined and equal, and the
  // result is still undefined because network is. With organisation 2 chosen, a network of
  // organisation 1 is withheld.
  return network?.organizationId === getCurrentOrganization(state) ? network : undefined;
};
/**
 * True only if a network is chosen, it hasn't arrived, and the list still holds a network of
 * another organisation. After a switch from organisation 1 to 2 this lasts while networks of 1 are
 * listed; an empty list, or one with only networks of 2, gives false.
 */
export const isNetworkLate = (state: RootState): boolean =>
  Boolean(currentNetworkState(state)) &&
  !getArrivedNetwork(state) &&
  getOrgNetworksState(state).some(({ organizationId }) => organizationId !== getCurrentOrganization(state));
export const getNetworkName = createSelector([getCurrentNetwork], (network) => network?.name ?? '');
export const getOrgNetworks = createSelector([getCurrentOrganization, getNetworksByOrgId], (id, networks) =>
  id ? networks?.[id] : undefined,
);
/**
 * Gives 0 both for no networks and for a list that hasn't arrived, so getOrgHasNetworks can't tell
 * these two apart either.
 */
export const getOrgNetworksCount = createSelector([getOrgNetworks], (networks) => networks?.length ?? 0);
export const getOrgHasNetworks = createSelector([getOrgNetworksCount], (count) => count > 0);

export const parsedNetworkState = createSelector([currentNetworkState], (id) =>
  NetworkUtils.parseId(id ?? ''),
);

export const networkGroupPolicies = createSelector(
  [currentNetworkState, groupPoliciesState],
  (id, policies) => {
    if (!id) return undefined;
    // Takes network_id out of a copy, so the store's entry stays untouched and callers can go
    // through the remaining keys. A network without an entry gives an empty object, whereas no
    // current network gives undefined.
    const { network_id: _, ...ofNetwork } = policies?.[id] ?? {};
    return ofNetwork;
  },
);
/**
 * A network that has no entry and a missing current network both end in the same shared empty
 * array.
 */
export const ssidsForCurrentNetwork = createSelector(
  [ssidsState, currentNetworkState],
  (ssids, id) => (id ? ssids[id]?.wireless : undefined) ?? noSsids,
);
export const encryptedNetworkIdSelector = createSelector([getCurrentNetwork], (network) => network?.eid);

// Node groups: the parts of a network, one for each product

export const nodeGroupsOf = (
  network: Pick<OrgNetwork, 'id' | 'eid' | 'ngIds' | 'productTypes'> | undefined,
): Record<string, NodeGroupIds | undefined> | undefined => {
  if (!network) return undefined;
  const { type, id: ngId = '' } = NetworkUtils.parseId(network.id);
  // A combined network lists its groups itself. Null becomes undefined, so callers have a single
  // value for unknown groups.
  if (type === 'L') return network.ngIds ?? undefined;
  // Any other network is its own single group, and only its first product type counts: N_123 with
  // wireless and switch gives a wireless group with the id 123 and no switch group.
  const [productType] = network.productTypes ?? [];
  // A known network without products gives an empty object, since undefined is kept for groups
  // that are unknown.
  return productType ? { [productType]: { ngId, ngEid: network.eid ?? '' } } : {};
};
export const getNetworkNodeGroupData = createSelector([getCurrentNetwork], nodeGroupsOf);

/**
 * Drops products whose ids are undefined, so that the callers can destructure ngId and ngEid
 * without a check.
 */
const entriesOf = (nodeGroups: Record<string, NodeGroupIds | undefined>): [string, NodeGroupIds][] =>
  Object.entries(nodeGroups).flatMap(([productType, ids]) => (ids ? [[productType, ids]] : []));

export const getNetworkNodeGroupIds = createSelector(
  [getNetworkNodeGroupData],
  (nodeGroups) => nodeGroups && entriesOf(nodeGroups).map(([, { ngId }]) => ngId),
);
/**
 * The flag is reduced to a boolean, so leaving it out and passing false are the same input to the
 * memoisation. With the groups orvanta e1, appliance e2 and environmental e3, true returns e2 and
 * e3.
 */
export const getNetworkNodeGroupEids = createSelector(
  [getNetworkNodeGroupData, (_: RootState, withoutManagement?: boolean) => withoutManagement === true],
  (nodeGroups, withoutManagement) =>
    nodeGroups &&
    entriesOf(nodeGroups)
      .filter(([productType]) => !withoutManagement || productType !== ProductType.orvanta)
      .map(([, { ngEid }]) => ngEid),
);

/**
 * Creates a separate selector for each product type, so that each keeps its own memoised result.
 */
const makeNodeGroupEidSelector = (productType: ProductType) =>
  createSelector([getNetworkNodeGroupData], (nodeGroups) => nodeGroups?.[productType]?.ngEid);

export const getApplianceNodeGroupEid = makeNodeGroupEidSelector(ProductType.appliance);
export const getCameraNodeGroupEid = makeNodeGroupEidSelector(ProductType.camera);
export const getSwitchNodeGroupEid = makeNodeGroupEidSelector(ProductType.switch);
export const getWirelessNodeGroupEid = makeNodeGroupEidSelector(ProductType.wireless);
/**
 * The group can be stored under either of two names; sensor wins if both are there.
 */
export const getSensorNodeGroupEid = createSelector(
  [getNetworkNodeGroupData],
  (nodeGroups) => (nodeGroups?.sensor ?? nodeGroups?.environmental)?.ngEid,
);

interface SerialProps {
  serialNumber: string;
}

export const getNodeGroupIdWithSerial = createSelector(
  [devicesState, getNetworkNodeGroupData, (_: RootState, { serialNumber }: SerialProps) => serialNumber],
  (devices, nodeGroups, serialNumber) => {
    const networkEid = devices[serialNumber]?.networkEid;
    if (!networkEid || !nodeGroups) return undefined;
    // A device names its group by encrypted id, so this searches the groups for that id and
    // returns the plain one: networkEid e2 finds the group with ngEid e2 and gives 2. No match
    // gives undefined.
    return entriesOf(nodeGroups).find(([, { ngEid }]) => ngEid === networkEid)?.[1].ngId;
  },
);
export const getNodeGroupWithSerial = createSelector(
  [getNodeGroups, getNodeGroupIdWithSerial],
  (nodeGroups, id) => (id === undefined ? undefined : nodeGroups?.[id]),
);
export const getDeviceWithFirmwareFromSerial = createSelector(
  [deviceState, getNodeGroupWithSerial],
  (device, nodeGroup) => {
    // Without a known group the device comes back as it is, with neither firmwareDetails nor
    // hasEco, so callers must expect both to be missing.
    if (!nodeGroup) return device;
    // One true flag is enough, whether on the group or on the device. The comparison with true
    // makes missing flags count as false.
    const hasEco =
      nodeGroup.has_firmware_eco === true ||
      device.has_firmware_eco === true ||
      device.has_tagged_firmware_eco === true;
    return { ...device, firmwareDetails: nodeGroup.firmware, hasEco };
  },
);

/**
 * The entries are literal pairs, so the compiler checks each flag against NetworkTypes. A product
 * that isn't listed here, such as environmental, sets no flag.
 */
const TYPE_FLAGS = new Map([
  ['orvanta', 'hasPcc'],
  ['phone', 'hasPhone'],
  ['camera', 'hasCamera'],
  ['switch', 'hasSwitch'],
  ['appliance', 'hasWired'],
  ['wireless', 'hasWireless'],
  ['sensor', 'hasSensor'],
] as const);

/** The id of the network's node group for each product; missing if the network has no such product. */
export type NetworkTypes = Partial<
  Record<'hasPcc' | 'hasPhone' | 'hasCamera' | 'hasSwitch' | 'hasWired' | 'hasWireless' | 'hasSensor', string>
>;

export const networkTypesSelector = createSelector(
  [getNetworkNodeGroupData],
  (nodeGroups = {}): NetworkTypes => {
    const types: NetworkTypes = {};
    for (const [productType, flag] of TYPE_FLAGS) {
      const ids = nodeGroups[productType];
      // The prefix turns a group's id into the form of a network id: the appliance group 2 of a
      // combined network becomes hasWired: N_2.
      if (ids) types[flag] = `N_${ids.ngId}`;
    }
    return types;
  },
);

// Kinds of hardware in the network

export const getNetworkProductTypes = createSelector([getCurrentNetwork], (network) => network?.productTypes);

/**
 * One of the wanted types suffices. The result is undefined, not false, while the network's
 * product types are unknown.
 */
const makeHasTypeSelector = (...wanted: string[]) =>
  createSelector([getNetworkProductTypes], (types) => types?.some((type) => wanted.includes(type)));

export const getNetworkHasWireless = makeHasTypeSelector(ProductType.wireless);
export const getNetworkHasSwitch = makeHasTypeSelector(ProductType.switch);
export const getNetworkHasCamera = makeHasTypeSelector(ProductType.camera);
export const getNetworkHasAppliance = makeHasTypeSelector(ProductType.appliance);
export const getNetworkHasOV = makeHasTypeSelector(ProductType.orvanta);
export const getNetworkHasSensor = makeHasTypeSelector(ProductType.sensor, ProductType.environmental);
export const getNetworkHasClients = makeHasTypeSelector(
  ProductType.wireless,
  ProductType.appliance,
  ProductType.switch,
);
/**
 * A network that holds nothing but orvanta counts as having no devices; orvanta together with
 * wireless counts as having some. Unknown product types give undefined.
 */
export const getNetworkHasDevices = createSelector(
  [getNetworkProductTypes],
  (types) => types && types.length > 0 && !(types.length === 1 && types[0] === ProductType.orvanta),
);

// Time zone

export const getNetworkTimezone = createSelector(
  [getCurrentNetwork],
  (network): string => network?.timeZone || getTimeZone(),
);
/**
 * Judges by the name of the zone alone, so America/New_York passes and a name with another prefix,
 * such as Pacific/Honolulu, doesn't.
 */
export const getIsAmericanTimezone = createSelector(
  [getNetworkTimezone],
  (zone) => zone?.startsWith('America') ?? false,
);

export const getTimezoneOffsetMS = createSelector([getNetworkTimezone], (zone) => {
  // One instant serves both offsets, so daylight saving is judged at the same moment for the
  // device and the network.
  const now = new Date();
  try {
    // getTimezoneOffset counts minutes west of UTC, so it is negated to count eastwards. The
    // difference tells how far the device is ahead of the network: a device in UTC and a network
    // in New York in January give 0 - (-5 h) = 18,000,000 ms.
    return -now.getTimezoneOffset() * 60_000 - zoneOffset(zone, now.getTime());
  } catch {
    return 0; // The system doesn't know the name of this time zone.
  }
});
