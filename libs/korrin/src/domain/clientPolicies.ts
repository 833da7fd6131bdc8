/** The ids of the predefined policies for a client's connection. Any other id is a group policy of the site. */
export const PredefiendDevicePolicyID = { allowed: '0', blocked: '1', normal: '-1' } as const;
export type PredefiendDevicePolicyID =
  (typeof PredefiendDevicePolicyID)[keyof typeof PredefiendDevicePolicyID];
export const PredefiendDevicePolicyIDs: readonly string[] = Object.values(PredefiendDevicePolicyID);

/** The names of the same policies in the cloud's policy records. */
export const DevicePolicies = { whitelisted: 'Whitelisted', blocked: 'Blocked', normal: 'Normal' } as const;
export type DevicePolicies = (typeof DevicePolicies)[keyof typeof DevicePolicies];

/** Where a policy record applies. */
export const PolicyType = { appliance: 'appliance', ssid: 'ssid' } as const;
export type PolicyType = (typeof PolicyType)[keyof typeof PolicyType];

/** Which connection of a client a policy concerns. */
export const PolicyTypeOnClient = { wired: 'wired', wireless: 'wireless' } as const;
export type PolicyTypeOnClient = (typeof PolicyTypeOnClient)[keyof typeof PolicyTypeOnClient];

/** Names the group policy that limits a client, the same in every language: "Usage limit - 5 Mb/s". */
export const getUsageLimitPolicyName = (limit: string): string => `Usage limit - ${limit}`;
