import { z } from 'zod';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Group policies: named sets of rules for clients

const groupPoliciesUrl = '/api/v1/networks/{networkId}/groupPolicies';
const groupPolicyUrl = '/api/v1/networks/{networkId}/groupPolicies/{groupPolicyId}';

export const BandwidthSettings = z.enum(['custom', 'network default', 'ignore']);
export const SplashAuthSettings = z.enum(['network default', 'bypass']);
export const ContentFilteringSettings = z.enum(['append', 'network default', 'override']);
export const BonjourForwardingServices = z.enum([
  'All Services',
  'AirPlay',
  'AFP',
  'BitTorrent',
  'FTP',
  'iChat',
  'iTunes',
  'Printers',
  'Samba',
  'Scanners',
  'SSH',
]);

export const GroupPolicySchedulingDay = z.object({ active: z.boolean(), from: z.string(), to: z.string() });

export const GroupPolicyScheduling = z.object({
  enabled: z.boolean(),
  monday: GroupPolicySchedulingDay,
  tuesday: GroupPolicySchedulingDay,
  wednesday: GroupPolicySchedulingDay,
  thursday: GroupPolicySchedulingDay,
  friday: GroupPolicySchedulingDay,
  saturday: GroupPolicySchedulingDay,
  sunday: GroupPolicySchedulingDay,
});

export const GroupPolicyBandwidthLimits = z.object({
  limitDown: z.number().nullable(),
  limitUp: z.number().nullable(),
});

export const GroupPolicyBandwidth = z.object({
  settings: BandwidthSettings,
  bandwidthLimits: GroupPolicyBandwidthLimits,
});
export type GroupPolicyBandwidth = z.output<typeof GroupPolicyBandwidth>;

export const GroupPolicyVlanTagging = z.object({
  settings: BandwidthSettings,
  vlanId: z.string().optional(),
});

export const BonjourForwardingRule = z.object({
  description: z.string(),
  vlanId: z.string(),
  services: z.array(BonjourForwardingServices),
});

export const GroupPolicyBonjourForwarding = z.object({
  settings: BandwidthSettings,
  rules: z.array(BonjourForwardingRule),
});

const UrlPatternsSchema = z.object({ settings: ContentFilteringSettings, patterns: z.array(z.string()) });

export const GroupPolicyContentFiltering = z.object({
  allowedUrlPatterns: UrlPatternsSchema,
  blockedUrlPatterns: UrlPatternsSchema,
  blockedUrlCategories: z.object({ settings: ContentFilteringSettings, categories: z.array(z.string()) }),
});

export const GroupPolicySchema = z
  .object({
    groupPolicyId: z.string(),
    name: z.string(),
    scheduling: GroupPolicyScheduling.optional(),
    bandwidth: GroupPolicyBandwidth.nullish(),
    firewallAndTrafficShaping: z.unknown().optional(),
    contentFiltering: GroupPolicyContentFiltering.nullish(),
    splashAuthSettings: SplashAuthSettings.nullish(),
    bonjourForwarding: GroupPolicyBonjourForwarding.nullish(),
    vlanTagging: GroupPolicyVlanTagging.nullish(),
  })
  .describe('GroupPolicySchema');
export type GroupPolicy = z.output<typeof GroupPolicySchema>;

export const GroupPoliciesSchema = z.array(GroupPolicySchema).describe('GroupPoliciesSchema');

const fetchGroupPolicies = async (variables: { networkId: MaybeId }) => {
  if (!variables.networkId) throw new Error('Undefined network id when fetching group policies');
  return request(GroupPoliciesSchema, 'GET', buildUrl(groupPoliciesUrl, variables));
};

const fetchGroupPolicy = async (variables: { networkId: MaybeId; groupPolicyId: MaybeId }) => {
  if (!variables.networkId) throw new Error('Undefined network id when fetching group policies');
  return request(GroupPolicySchema, 'GET', buildUrl(groupPolicyUrl, variables));
};

const createGroupPolicy = async (variables: {
  networkId: MaybeId;
  name: string;
  bandwidth: GroupPolicyBandwidth;
}) => {
  const { networkId, name, bandwidth } = variables;
  if (!networkId) throw new Error('Undefined network id when creating group policy');
  return request(GroupPolicySchema, 'POST', buildUrl(groupPoliciesUrl, variables), {
    body: JSON.stringify({ name, bandwidth }),
  });
};

/** Without the policy's id, the request would go to the URL of the list, where an update creates a second policy. */
const assertGroupPolicy = ({ networkId, groupPolicyId }: { networkId: MaybeId; groupPolicyId: MaybeId }) => {
  if (!networkId) throw new Error('Undefined network id when creating group policy');
  if (!groupPolicyId) throw new Error('Undefined group policy id when changing group policy');
};

const updateGroupPolicy = async (variables: {
  networkId: MaybeId;
  groupPolicyId: MaybeId;
  groupPolicy: Partial<GroupPolicy>;
}) => {
  assertGroupPolicy(variables);
  return request(GroupPolicySchema, 'POST', buildUrl(groupPolicyUrl, variables), {
    body: JSON.stringify(variables.groupPolicy),
  });
};

const deleteGroupPolicy = async (variables: { networkId: MaybeId; groupPolicyId: MaybeId }) => {
  assertGroupPolicy(variables);
  return request(GroupPolicySchema, 'DELETE', buildUrl(groupPolicyUrl, variables));
};

export const useGroupPolicies = createQuery({
  baseQueryKey: groupPoliciesUrl,
  queryFn: fetchGroupPolicies,
  requiredVariables: ['networkId'],
});

export const useGroupPolicy = createQuery({
  baseQueryKey: groupPolicyUrl,
  queryFn: fetchGroupPolicy,
  requiredVariables: ['networkId', 'groupPolicyId'],
});

export const useCreateGroupPolicy = createMutation({
  baseMutationKey: groupPoliciesUrl,
  mutationFn: createGroupPolicy,
  refreshes: () => [useGroupPolicies, useGroupPolicy],
});

export const useUpdateGroupPolicy = createMutation({
  baseMutationKey: groupPolicyUrl,
  mutationFn: updateGroupPolicy,
  refreshes: () => [useGroupPolicies, useGroupPolicy],
});

export const useDeleteGroupPolicy = createMutation({
  baseMutationKey: groupPolicyUrl,
  mutationFn: deleteGroupPolicy,
  refreshes: () => [useGroupPolicies, useGroupPolicy],
});
