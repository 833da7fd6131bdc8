import { PredefiendDevicePolicyID, PredefiendDevicePolicyIDs } from './clientPolicies';

const { blocked, normal } = PredefiendDevicePolicyID;

/** The connection over a cable, beside the numbers of the SSIDs. */
export const WIRED = 'wired';

/** The policy of each of a client's connections. An empty id is a limit that the network has no group policy for yet. */
export type ClientAccess = Record<string, string>;

export const isBlockedBy = (policy: string | undefined): boolean => policy === blocked;
export const isLimitedBy = (policy: string | undefined): boolean =>
  policy !== undefined && !PredefiendDevicePolicyIDs.includes(policy);

/** The policy of a connection once blocks and limits are lifted. An "always allowed" stays, and so does a cable's group policy. */
const freed = (stored: ClientAccess, connection: string): string => {
  const policy = stored[connection] ?? normal;
  return isBlockedBy(policy) || (connection !== WIRED && isLimitedBy(policy)) ? normal : policy;
};

export const blockOn = (connections: readonly string[]): ClientAccess =>
  Object.fromEntries(connections.map((connection) => [connection, blocked]));

export const freeOn = (stored: ClientAccess, connections: readonly string[]): ClientAccess =>
  Object.fromEntries(connections.map((connection) => [connection, freed(stored, connection)]));

/** Limits by one group policy. */
export const limitOn = (connections: readonly string[], policy: string): ClientAccess =>
  Object.fromEntries(connections.map((connection) => [connection, policy]));

/** The connections for which something holds, in the form that names of networks are looked up by. */
export const scopesWhere = (access: ClientAccess, holds: (policy: string) => boolean) => {
  const { [WIRED]: wired = normal, ...ssids } = access;
  return {
    wired: holds(wired),
    ssids: Object.fromEntries(Object.entries(ssids).map(([number, policy]) => [number, holds(policy)])),
  };
};
