/** Query keys for the data of the security gateway. The older screens use those for its settings and its IPv6 prefixes. */

type Id = string | number | null | undefined;

/**
 * Each part is an array so that the builders below can spread it into a longer key. TanStack Query
 * compares keys by content, so a newly built array still finds the same cache entry.
 */
export const applianceQueryKeys = {
  appliances: ['appliances'],
  ports: ['ports'],
  settings: ['settings'],
  firewallRules: ['firewallRules'],
  uplinkSettings: ['uplinkSettings'],
  staticDelegatedPrefixes: ['staticDelegatedPrefixes'],
  delegatedPrefixes: ['delegatedPrefixes'],
  vlanAssignments: ['vlanAssignments'],
} as const;

const { appliances, ports, settings, firewallRules, uplinkSettings } = applianceQueryKeys;
const { staticDelegatedPrefixes, delegatedPrefixes, vlanAssignments } = applianceQueryKeys;

export const appliancePortKeys = {
  ports: (id: Id) => [id, ...appliances, ...ports],
  // Extends the key of `ports`: `port('N1', 3)` gives `['N1', 'appliances', 'ports', 3]`.
  // Invalidating `ports('N1')` therefore also reaches each single port, as filters match by prefix
  // by default.
  port: (id: Id, port: Id) => [id, ...appliances, ...ports, port],
};

export const applianceSettingsKeys = {
  settings: (networkId: Id) => [networkId, ...appliances, ...settings],
};

export const applianceFirewallRulestKeys = {
  orgFirewallRules: (organizationId: Id) => [organizationId, ...appliances, ...firewallRules],
  networkFirewallRules: (networkId: Id) => [networkId, ...appliances, ...firewallRules],
};

export const applianceUplinkSettingsKeys = {
  // The id comes second here, unlike in the keys above, so a filter that begins with the id
  // doesn't match this one.
  uplinkSettings: (id: Id) => [...appliances, id, ...uplinkSettings],
};

export const applianceStaticDelegatedPrefixesKeys = {
  prefix: (prefix: Id, id: Id) => [id, ...appliances, ...staticDelegatedPrefixes, prefix],
  prefixes: (id: Id) => [id, ...appliances, ...staticDelegatedPrefixes],
};

/**
 * A null or undefined serial becomes 'unknown', so all devices without a serial share one entry.
 */
const ofDevice = (serial: Id) => [...appliances, serial ?? 'unknown', ...delegatedPrefixes];

export const applianceDelegatedPrefixesKeys = {
  prefixes: ofDevice,
  vlanAssignments: (serial: Id) => [...ofDevice(serial), ...vlanAssignments],
};
