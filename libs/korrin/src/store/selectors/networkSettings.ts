/*
 * Derives the settings of the current network from the store: VLANs and their address use,
 * firewall rules, traffic shaping, spare gateway, health and usage. Many selectors start from
 * qzNetworkSelector, which looks up the entry by the current network's id, and some add a VLAN id
 * or subnet passed by the caller. The firewall helpers are plain functions over a list of rules,
 * so they also work on rules that are not in the store. The final selector picks a network from
 * the organisation's list and doesn't use the current one.
 */
import { NetworkUtils } from '@korrin/domain/networks';
import { rateOfLimit } from '@korrin/domain/shaping';
import { coversSubnet, getSubnetRanges } from '@korrin/domain/subnets';
import { createSelector } from 'reselect';
import type { L3FirewallRule, Useblocks, Vlan } from '../records';
import type { RootState } from '../state';
import { qzDeviceSelector } from './devices';
import { getOrgNetworks } from './organizations';
import { defaultNetworkState, timespanState } from './preferences';
import {
  currentNetworkState,
  getSelectedVlanId,
  getWarmSpareSettingsState,
  networkHealthState,
  networksState,
  networkUseblocksState,
} from './root';

/**
 * The texts are data, not labels: dhcpServerEnabledSelector compares a VLAN's dhcpHandling with
 * them exactly, so rewording or translating one breaks the check.
 */
export enum DHCPHandling {
  on = 'Run a DHCP server',
  off = 'Do not respond to DHCP requests',
}
export enum DNSServers {
  upstream_dns = 'upstream_dns',
  google_dns = 'google_dns',
  varnodns = 'varnodns',
  custom = 'custom',
}
/**
 * reserved is 0 and therefore falsy, so test for it with === and not by truthiness.
 */
export enum IPAddressAssignment {
  reserved = 0,
  dynamic = 1,
}
export const GLOBAL_BANDWIDTH = 'global-bandwidth';
export const PER_SSID_BANDWIDTH = 'per-ssid-bandwidth';

export interface BandwidthLimit {
  identifier: typeof GLOBAL_BANDWIDTH | typeof PER_SSID_BANDWIDTH;
  /** Bits per second. */
  limit: number;
}

/** All private addresses. To isolate a subnet, the app blocks its traffic to them. */
export const PRIVATE_RANGES = ['192.168.0.0/16', '172.16.0.0/12', '10.0.0.0/8'];

/**
 * Shared empty lists give selectors a stable result when nothing is stored.
 */
const noVlans: (Vlan & { isWired: true })[] = [];
const noRules: L3FirewallRule[] = [];

/**
 * A field that is left out of a rule counts as "any", and case is ignored.
 */
const isAny = (text = 'any') => text.toLowerCase() === 'any';

const isForAllTraffic = ({ protocol, srcPort, destPort }: L3FirewallRule) =>
  [protocol, srcPort, destPort].every(isAny);
/**
 * Leaves the source out on purpose, since callers ask different things of it: any source for the
 * default rule, or one that covers a given subnet.
 */
const allowsAll = (rule: L3FirewallRule): boolean =>
  rule.policy?.toLowerCase() === 'allow' && isForAllTraffic(rule) && isAny(rule.destCidr);

/** Whether this is the cloud's own last rule, which allows everything. Users can make a rule with the same comment. */
const isDefaultRule = (rule: L3FirewallRule) =>
  rule.comment === 'Default rule' && allowsAll(rule) && isAny(rule.srcCidr);
export const withoutDefaultRule = <Rule extends L3FirewallRule>(rules: readonly Rule[]): Rule[] =>
  rules.filter((rule) => !isDefaultRule(rule));

/**
 * || also replaces 0, so VLAN 1 is used whenever no usable id is selected.
 */
export const selectedVlanId = (state: RootState) => getSelectedVlanId(state) || 1;

/**
 * Null means that the networks or the current id are missing; undefined means that the network has
 * no entry. getNetworkSettings passes this difference on, so don't merge the two.
 */
export const qzNetworkSelector = createSelector([networksState, currentNetworkState], (networks, id) =>
  networks && id ? (networks[id] ?? undefined) : null,
);
export const getNetworkSettings = createSelector([qzNetworkSelector], (network) =>
  network === null ? null : network?.settings,
);

/**
 * Copies each VLAN to add the mark, so the results are not the stored objects. The literal type
 * true is needed to match noVlans.
 */
export const getAllVlans = createSelector(
  [qzNetworkSelector],
  (network) => network?.vlans?.map((vlan) => ({ ...vlan, isWired: true as const })) ?? noVlans,
);
export const getAllVlanSubnetRanges = createSelector([getAllVlans], (vlans) => getSubnetRanges(vlans));
export const vlanForSelectedVlanId = createSelector([qzNetworkSelector, selectedVlanId], (network, id) =>
  NetworkUtils.networkVlanForId(network, id),
);

interface VlanProps {
  vlanId: number;
}
/**
 * The VLAN id comes from props, so any VLAN can be asked about. An unknown one gives false.
 */
export const dhcpServerEnabledSelector = createSelector(
  [qzNetworkSelector, (_: RootState, { vlanId }: VlanProps) => vlanId],
  (network, vlanId) => NetworkUtils.networkVlanForId(network, vlanId)?.dhcpHandling === DHCPHandling.on,
);
export const dhcpServerEnabledLumoSelector = (state: RootState) =>
  dhcpServerEnabledSelector(state, { vlanId: selectedVlanId(state) });

/**
 * Object.values accepts an array as well as a keyed object. The match is by vlanId because
 * positions needn't agree with the VLAN list. Without a match the counts below are undefined,
 * which differs from zero addresses.
 */
const selectedDhcpSubnet = createSelector([qzNetworkSelector, selectedVlanId], (network, id) =>
  Object.values(network?.dhcpSubnets ?? {}).find(({ vlanId }) => vlanId === id),
);
export const getNumberOfUsedIPs = createSelector([selectedDhcpSubnet], (subnet) => subnet?.usedCount);
export const getNumberOfFreeIps = createSelector([selectedDhcpSubnet], (subnet) => subnet?.freeCount);

/**
 * Null stands for a network that isn't available, undefined for one whose rules aren't there.
 */
export const securityWebBlockingRules = createSelector([qzNetworkSelector], (network) =>
  network ? network.webBlockingRules : null,
);
export const securityTrafficShapingRules = createSelector([qzNetworkSelector], (network) =>
  network ? network.trafficShapingRules : null,
);
export const defaultTrafficShapingRulesEnabled = createSelector([qzNetworkSelector], (network) =>
  network ? network.defaultRulesEnabled : false,
);

export const securityBandwidthLimits = createSelector(
  [qzNetworkSelector],
  (network): BandwidthLimit | null => {
    // A missing, zero or negative limitUp means that there is no limit, hence null. A value of
    // 3000 becomes 3,072,000 bits per second.
    const { limitUp = 0 } = network?.trafficShapingSettings?.globalBandwidthLimits ?? {};
    return limitUp > 0 ? { identifier: GLOBAL_BANDWIDTH, limit: rateOfLimit(limitUp) } : null;
  },
);

export const getL3FirewallRulesWithoutDefault = createSelector([qzNetworkSelector], (network) =>
  network?.l3FirewallRules ? withoutDefaultRule(network.l3FirewallRules) : noRules,
);
/**
 * Compares srcCidr as text. Rules for "any" or for a wider range that includes the subnet are not
 * returned, although they affect it.
 */
export const getL3FirewallRulesForSubnet = createSelector(
  [qzNetworkSelector, (_: RootState, subnet: string | undefined) => subnet],
  (network, subnet) =>
    (subnet ? network?.l3FirewallRules?.filter(({ srcCidr }) => srcCidr === subnet) : undefined) ?? noRules,
);
/** Returns the rules before the first one that allows all of a subnet's traffic. Later rules have no effect on the subnet. */
export const getCountingRules = (rules: readonly L3FirewallRule[], subnet: string) => {
  // The rule may name the subnet through "any" or a wider range. For a deny, an allow-all and
  // another deny, the index is 1 and just the first deny is kept.
  const end = rules.findIndex(
    (rule) => allowsAll(rule) && (isAny(rule.srcCidr) || coversSubnet(rule.srcCidr ?? '', subnet)),
  );
  // findIndex gives -1 when no rule opens the subnet; slice(0, -1) would then wrongly drop the
  // last rule.
  return end < 0 ? rules : rules.slice(0, end);
};
/** Whether the rules isolate a subnet from the others. They must block one whole private range, not just a single service. */
export const areSecuring = (rules: readonly L3FirewallRule[], subnet: string): boolean =>
  getCountingRules(rules, subnet).some(
    (rule) =>
      rule.srcCidr === subnet &&
      rule.policy !== 'allow' &&
      isForAllTraffic(rule) &&
      PRIVATE_RANGES.includes(rule.destCidr ?? ''),
  );
/**
 * Uses the stored rules with the default rule included. That rule allows everything, so
 * getCountingRules stops at it at the latest.
 */
export const getIsNetworkSecured = createSelector(
  [qzNetworkSelector, (_: RootState, subnet: string | undefined) => subnet],
  (network, subnet = '') => areSecuring(network?.l3FirewallRules ?? noRules, subnet),
);

export const getNetworkWarmSpareSettings = createSelector(
  [getWarmSpareSettingsState, currentNetworkState],
  (settings, id) => (id ? settings[id] : undefined),
);
/** Returns a function for the IP address that the gateway and its spare share on an uplink, such as "WAN 1". */
export const getDeviceVirtualIPs = createSelector(
  [getNetworkWarmSpareSettings],
  (settings) =>
    (label: string): string | undefined => {
      // Turns a label into the stored key: "WAN 1" becomes "wan1".
      const uplink = settings?.[label.toLowerCase().replace(/\s/g, '')];
      // The settings can hold values other than uplinks, so the shape is checked first. The null
      // test is needed because typeof null is "object".
      const ip = typeof uplink === 'object' && uplink !== null && 'ip' in uplink ? uplink.ip : undefined;
      return typeof ip === 'string' ? ip : undefined;
    },
);
export const qzNetworkEidSelector = createSelector([qzDeviceSelector], (device) => device?.networkEid ?? '');

/**
 * t0 and t1 lie beside the networks' records in the same object, so they don't depend on the id. A
 * network without records gives empty entries rather than undefined.
 */
export const networkHealthSelector = createSelector(
  [networkHealthState, currentNetworkState],
  (health, id) =>
    id ? { entries: Object.values(health?.[id] ?? {}), t0: health?.t0, t1: health?.t1 } : undefined,
);

/**
 * The missing argument is what callers get when the network has no blocks for the chosen timespan.
 * Without a current network the result is undefined in both variants.
 */
const makeUseblocksSelector = <Missing extends null | undefined>(missing: Missing) =>
  createSelector(
    [networkUseblocksState, currentNetworkState, timespanState],
    ({ items }, id, timespan): Useblocks | Missing | undefined =>
      id ? (items?.[id]?.[timespan] ?? missing) : undefined,
  );
export const networkUseblocksSelector = makeUseblocksSelector(undefined);
/**
 * Each call builds a selector with its own cache, so create it once per consumer; a new one on
 * every read would never reuse a result.
 */
export const makeNetworkUseblocksSelector = () => makeUseblocksSelector(null);

/** The network to open after an organisation was chosen. */
export const currentNetworkSelector = createSelector(
  [getOrgNetworks, defaultNetworkState],
  (networks, defaultNetwork): string | undefined => {
    // The list isn't loaded yet, so nothing can be chosen.
    if (!networks) return undefined;
    const matches = defaultNetwork
      ? networks.filter(({ id }) => NetworkUtils.idsEqual(id, defaultNetwork))
      : [];
    // The id from the list is returned, not the stored default: for a default of N_1 and a listed
    // L_1 the result is L_1. Two matches are ambiguous and fall through to the order by name.
    if (matches.length === 1) return matches[0].id;
    // Sorts a copy because the list comes from another selector. An empty list gives undefined.
    return [...networks].sort((a, b) => (a.name ?? '').localeCompare(b.name ?? ''))[0]?.id;
  },
);
