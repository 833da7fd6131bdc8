import { PredefiendDevicePolicyID, PredefiendDevicePolicyIDs } from './clientPolicies';

const { blocked, normal } = PredefiendDevicePolicyID;

/** The key of the cable connection. The other keys are the numbers of SSIDs. */
export const WIRED = 'wired';

/** The policy id of each of a client's connections. An empty id stands for a limit for which the site has no group policy yet. */
export type ClientAccess = Record<string, string>;

export const isBlockedBy = (policy: string | undefined): boolean => policy === blocked;
export const isLimitedBy = (policy: string | undefined): boolean =>
  policy !== undefined && !PredefiendDevicePolicyIDs.includes(policy);

/** Returns a connection's policy without blocks and limits. "Always allowed" stays, and so does a cable's group policy. */
const freed = (stored: ClientAccess, connection: string): string => {
  const policy = stored[connection] ?? normal;
  return isBlockedBy(policy) || (connection !== WIRED && isLimitedBy(policy)) ? normal : policy;
};

export const blockOn = (connections: readonly string[]): ClientAccess =>
  Object.fromEntries(connections.map((connection) => [connection, blocked]));

export const freeOn = (stored: ClientAccess, connections: readonly string[]): ClientAccess =>
  Object.fromEntries(connections.map((connection) => [connection, freed(stored, connection)]));

/** Limits the connections by one group policy. */
export const limitOn = (connections: readonly string[], policy: string): ClientAccess =>
  Object.fromEntries(connections.map((connection) => [connection, policy]));

/** Returns whether `holds` is true for the cable connection, and for each SSID by its number. */
export const scopesWhere = (access: ClientAccess, holds: (policy: string) => boolean) => {
  const { [WIRED]: wired = normal, ...ssids } = access;
  return {
    wired: holds(wired),
    ssids: Object.fromEntries(Object.entries(ssids).map(([number, policy]) => [number, holds(policy)])),
  };
};
