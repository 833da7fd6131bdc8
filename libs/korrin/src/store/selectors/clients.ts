/*
 * Derives the client lists, the blocks and limits of one client and the traffic of one application
 * from the store. `clientsSelector` is the hub: it merges the enriched network clients with the
 * managed devices, and the lookups, searchable lists and traffic rows start from its result.
 * Selectors are memoised by the identity of their inputs, so results are shared between callers
 * and must not be changed in place. The `make…` functions return a new selector with a cache of
 * its own on each call.
 */
import { PolicyTypeOnClient, PredefiendDevicePolicyID } from '@korrin/domain/clientPolicies';
import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { verifyIsOVDevice } from '@korrin/domain/guards';
import { RUSAGE_KEY } from '@korrin/domain/rusage';
import { filterData, searchTextState } from '@korrin/domain/search';
import {
  CLIENTS_LIST_SEARCH_FIELDS,
  CLIENTS_LIST_SEARCH_KEY,
  CLIENTS_SEARCH_FIELDS,
  CLIENTS_SEARCH_KEY,
} from '@korrin/domain/searchFields';
import { isUnconfiguredSSID } from '@korrin/domain/ssidHelpers';
import { notify } from '@korrin/platform/crashReports';
import { createSelector } from 'reselect';
import type { CounterSet, Device } from '../records';
import type { RootState } from '../state';
import {
  calculateOutlierUsage,
  clientInfo,
  clientOrOvName,
  type MergedClient,
  mergeClients,
  networkFunctions,
  ovFunctions,
} from './clientDescriptors';
import { qzDeviceSelector } from './devices';
import { networkTypesSelector, ssidsForCurrentNetwork } from './organizations';
import { clientsState, currentNetworkState, devicesState, getClientApplicationUsages, ovState } from './root';

/**
 * Shared fallbacks instead of literals in the selectors: a new object on each call would look like
 * changed data to whatever memoises on it.
 */
const noCounterSets: Record<string, CounterSet | undefined> = {};
const noDevice: Partial<Device> = {};

/** The counter sets of the current network. Their rules name the applications in the usage data. */
export const counterSetsState = (state: RootState) => {
  const networkId = currentNetworkState(state);
  return (networkId ? state.entities.networkCounterSets?.[networkId] : undefined) ?? noCounterSets;
};

// The clients of the current network

const clientList = createSelector([clientsState], (clients) => Object.values(clients));
const managedDevices = createSelector([ovState], (devices) => Object.values(devices ?? {}));

/**
 * If two clients have the same MAC, the later one replaces the earlier.
 */
export const clientsByMac = createSelector([clientList], (clients) =>
  Object.fromEntries(clients.map((client) => [client.mac, client])),
);
/**
 * Counted before the merge, like `ovDevicesCount`: a client that is also a managed device is in
 * both numbers, so their sum can exceed the length of `clientsSelector`.
 */
export const clientsCount = createSelector([clientList], (clients) => clients.length);
export const ovDevicesCount = createSelector([managedDevices], (devices) => devices.length);

const outlierFlags = createSelector([clientsState], calculateOutlierUsage);
/**
 * Built from the plain clients, so a change of SSIDs or network types doesn't rebuild the set.
 */
const networkMacs = createSelector([clientList], (clients) => new Set(clients.map(({ mac }) => mac)));
/**
 * Flags belong to clients by position: `flags[i]` describes `clients[i]`. Both come from
 * `clientsState`, so sorting or filtering `clientList` alone would hand flags to the wrong
 * clients.
 */
const enrichedClients = createSelector(
  [clientList, outlierFlags, ssidsForCurrentNetwork, networkTypesSelector],
  (clients, flags, ssids, types) => clients.map((client, i) => clientInfo(client, ssids, types, flags[i])),
);

/** The network's clients and the managed devices. A device that is both has a single entry. */
export const clientsSelector = createSelector([managedDevices, networkMacs, enrichedClients], mergeClients);
export const networkContainsClients = createSelector([clientsSelector], (clients) => clients.length > 0);

interface IdProps {
  id?: string;
}
const idOf = (_: RootState, { id }: IdProps) => id;

/**
 * Finds the merged entry by id, and gives undefined if there is none.
 */
export const makeClientSelector = () =>
  createSelector([clientsSelector, idOf], (clients, wanted) => clients.find(({ id }) => id === wanted));

/**
 * Matches on `id`, not on the MAC. The result is an object even for an unknown id, with `client`
 * undefined and an empty `device`.
 */
export const getClientDataByMac = createSelector(
  [clientsSelector, devicesState, idOf],
  (clients, devices, clientId) => {
    const client = clients.find(({ id }) => id === clientId);
    const nodeId = client?.nodeId;
    // Ids are compared as text, so 7 and '7' are equal. The check of `nodeId` comes first because
    // String(undefined) would otherwise match a device that has no id.
    const device = nodeId
      ? Object.values(devices).find(({ id }) => String(id) === String(nodeId))
      : undefined;
    return { clientId, client, device: device ?? noDevice };
  },
);

// Lists with their search and filters

type ClientFilter = (clients: MergedClient[]) => MergedClient[];

interface FilterProps {
  customFilter?: ClientFilter;
}
/**
 * Both defaults are needed: one for a call with the state alone, the other for props without a
 * filter.
 */
const customFilterOf = (_: RootState, { customFilter = CUSTOM_FILTERS.DEFAULT }: FilterProps = {}) =>
  customFilter;

const searchClients = (clients: MergedClient[], fields: readonly string[], text: string): MergedClient[] =>
  filterData(clients, fields, text) ?? [];

export const filteredBySearchClientsSelector = createSelector(
  [clientsSelector, (state: RootState) => searchTextState(state)(CLIENTS_SEARCH_KEY)],
  (clients, text) => searchClients(clients, CLIENTS_SEARCH_FIELDS, text),
);
export const filteredClients = createSelector([clientsSelector, customFilterOf], (clients, filter) =>
  filter(clients),
);
/**
 * The search comes before the custom filter here, whereas `selectClients` filters first. That
 * matters for a filter whose result depends on the whole list.
 */
export const customFilteredSearchedClients = createSelector(
  [filteredBySearchClientsSelector, customFilterOf],
  (clients, filter) => filter(clients),
);

interface ListProps extends FilterProps {
  isClientConnected: (client: MergedClient) => boolean;
  /** Lists the managed devices in place of the network's clients. */
  isOv?: boolean;
}
/**
 * The props object itself is an input, so a caller that passes a new literal each time has the
 * list computed again. Keep the object to benefit from the cache.
 */
const listPropsOf = (_: RootState, props: ListProps) => props;
/**
 * The lists take this slice instead of the root state, so changes elsewhere in the store leave
 * them cached.
 */
const searchTexts = ({ search }: RootState) => search;

/**
 * Works on a copy, as the entries belong to the cached result of `clientsSelector`. `isOnline` is
 * written twice: the first puts the field ahead of the spread, the second makes the new value win
 * if the client already carried one.
 */
const markOnline =
  (isClientConnected: ListProps['isClientConnected']) =>
  (client: MergedClient): MergedClient => {
    const isOnline = isClientConnected(client);
    // Browsers take ten times as long to add a field after the spread, which matters with thousands of clients.
    return Object.assign({ isOnline, ...client }, { isOnline });
  };

/**
 * Clients are marked before the sort so that the order and the custom filter can rely on
 * `isOnline`. `sort` works in place, but on the new array that `map` made, so the cached list
 * keeps its order.
 */
export const selectClients = createSelector(
  [clientsSelector, searchTexts, listPropsOf],
  (clients, search, { isClientConnected, isOv, customFilter = CUSTOM_FILTERS.DEFAULT }) => {
    const { filterBy, sortBy, searchFields, searchKey } = isOv ? ovFunctions : networkFunctions;
    const listed = filterBy(clients).map(markOnline(isClientConnected)).sort(sortBy);
    return searchClients(customFilter(listed), searchFields, searchTextState({ search })(searchKey));
  },
);

/** When a client or managed device was last active, in unix seconds; 0 if it was never seen. */
const getDate = (client: MergedClient): number => {
  // `lastConnected` is already in seconds, while `lastSeen` is a date: 1,700,000,000,000 ms become
  // 1,700,000,000 s. With one unit both kinds can be sorted together.
  const isOV = verifyIsOVDevice(client);
  const time = (isOV ? client.lastConnected : client.lastSeen) ?? 0;
  const seconds = isOV ? Number(time) : new Date(time).getTime() / MS_IN_A_SECOND;
  // A NaN would make the comparison in `selectAllClients` meaningless and scramble the order
  // silently, so an unreadable time is reported and thrown.
  if (!Number.isNaN(seconds)) return seconds;
  const report = `error in selectors/clients getDate: client=${client} | isOV=${isOV} | lastConnected=${time}`;
  notify(report);
  throw new Error(report);
};

/** Clients and managed devices in one list, the most recently active first. */
export const selectAllClients = createSelector(
  [clientsSelector, searchTexts, listPropsOf],
  (clients, search, { isClientConnected, customFilter = CUSTOM_FILTERS.DEFAULT }) => {
    const listed = clients.map(markOnline(isClientConnected));
    const text = searchTextState({ search })(CLIENTS_LIST_SEARCH_KEY);
    // Dates are worked out once per client instead of in each comparison, and after the search, so
    // an unreadable time fails the list only if its client would be shown.
    return searchClients(customFilter(listed), CLIENTS_LIST_SEARCH_FIELDS, text)
      .map((client) => ({ client, date: getDate(client) }))
      .sort((a, b) => b.date - a.date)
      .map(({ client }) => client);
  },
);

// Blocks and limits of a client

const policiesOf = (_: RootState, { client }: { client?: Pick<MergedClient, 'policies'> | null }) =>
  client?.policies;
/**
 * Unconfigured SSIDs are dropped here, so they get no entry of their own in the blocks and limits
 * below.
 */
const configuredSsidNumbers = createSelector([ssidsForCurrentNetwork], (ssids) =>
  ssids.filter((ssid) => !isUnconfiguredSSID(ssid)).map(({ number }) => number),
);

export interface BlockedNetworks {
  wired: boolean;
  /** By SSID number. */
  ssids: Record<number, boolean>;
}

/**
 * A missing client or missing policies count as no blocks: the result then has false for `wired`
 * and for each configured SSID.
 */
export const getBlockedNetworksForClient = createSelector(
  [policiesOf, configuredSsidNumbers, qzDeviceSelector],
  (policies = [], ssidNumbers, gateway): BlockedNetworks => {
    const blocks = policies.filter(({ policy }) => policy === PredefiendDevicePolicyID.blocked);
    // A block without a type applies to the whole network.
    const isEverywhere = blocks.some(({ type }) => !type);
    // Without a gateway `wired` stays false whatever the policies say. The SSIDs start from the
    // answer for the whole network.
    const blocked: BlockedNetworks = {
      wired:
        Boolean(gateway) && (isEverywhere || blocks.some(({ type }) => type === PolicyTypeOnClient.wired)),
      ssids: Object.fromEntries(ssidNumbers.map((number) => [number, isEverywhere])),
    };
    // Adds the blocks on single SSIDs: with SSIDs 0 to 2 and one block on 2, only 2 turns true.
    // Nothing is set back to false, so a block on the whole network stands. The test against
    // undefined is needed because 0 is a valid SSID number.
    for (const { type, ssidNumber } of blocks) {
      if (type === PolicyTypeOnClient.wireless && ssidNumber !== undefined) blocked.ssids[ssidNumber] = true;
    }
    return blocked;
  },
);

/**
 * Widened to strings so that `includes` accepts any policy id. A policy that isn't in this list
 * counts as a group policy.
 */
const predefinedPolicies: readonly string[] = Object.values(PredefiendDevicePolicyID);

export interface LimitedNetworks {
  /** The group policy on each SSID, by number. */
  ssids: Record<number, string | undefined>;
}

export const getLimitedNetworksForClient = createSelector(
  [policiesOf, configuredSsidNumbers],
  (policies = [], ssidNumbers): LimitedNetworks => {
    const limits = policies.filter(({ policy }) => !predefinedPolicies.includes(policy));
    // Like a block, a limit without a type applies to the whole network.
    const everywhere = limits.find(({ type }) => !type)?.policy;
    // An SSID without a limit keeps its key with the value undefined.
    const ssids: LimitedNetworks['ssids'] = Object.fromEntries(
      ssidNumbers.filter(Number.isInteger).map((number) => [number, everywhere]),
    );
    // A limit on one SSID overrides the general one: '101' everywhere and '102' on SSID 1 give {
    // 0: '101', 1: '102', 2: '101' }. Of two limits on the same SSID the later wins.
    for (const { policy, type, ssidNumber } of limits) {
      if (type === PolicyTypeOnClient.wireless && ssidNumber !== undefined) ssids[ssidNumber] = policy;
    }
    return { ssids };
  },
);

// One application's traffic, by client

interface ApplicationProps {
  applicationId: string;
}

/**
 * Callers know an application by its rule id, but usage is stored under its name. If the rule is
 * missing the name is undefined, and the selectors below return 0 or an empty list.
 */
const applicationName = (state: RootState, { applicationId }: ApplicationProps) =>
  counterSetsState(state)[RUSAGE_KEY]?.rules?.[applicationId]?.name;

const sumUsage = (usage: { received?: number; sent?: number } | undefined): number =>
  (usage?.received ?? 0) + (usage?.sent ?? 0);

/**
 * Adds up all usage records, including those of clients that are no longer in the list.
 */
export const makeApplicationTotalUsageSelector = () =>
  createSelector([getClientApplicationUsages, applicationName], (usages, name) =>
    name ? Object.values(usages ?? {}).reduce((total, ofClient) => total + sumUsage(ofClient[name]), 0) : 0,
  );

export interface ApplicationClient {
  id: string;
  children: string;
  ssidNumber?: number | string;
  /** Kibibytes. */
  usage: number;
  /** The client's share of the application's traffic, between 0 and 1. */
  percent: number;
}

/**
 * The total covers unlisted clients too, so the shares of the rows may add up to less than 1.
 */
export const makeClientsByApplicationSelector = () =>
  createSelector(
    [clientsSelector, getClientApplicationUsages, applicationName, makeApplicationTotalUsageSelector()],
    (clients, usages, name, total): ApplicationClient[] => {
      if (!name) return [];
      return clients
        .flatMap((client) => {
          // A client without a record for the application gets no row, whereas a record with no
          // traffic gets one with a share of 0.
          const held = usages?.[client.id]?.[name];
          if (!held) return [];
          const usage = sumUsage(held);
          // With a total of 0 the division would be 0 / 0, and the NaN would upset the sort below.
          const percent = total ? usage / total : 0;
          return { id: client.id, children: clientOrOvName(client), ssidNumber: client.ssid, usage, percent };
        })
        .sort((a, b) => b.percent - a.percent);
    },
  );

/**
 * Compares strictly, so a row with the text '1' is not among those of SSID 1. `percent` remains
 * the share of the application's whole traffic, not of the traffic on this SSID.
 */
export const makeClientsByApplicationForSSIDSelector = (wanted: number) =>
  createSelector([makeClientsByApplicationSelector()], (rows) =>
    rows.filter(({ ssidNumber }) => ssidNumber === wanted),
  );
