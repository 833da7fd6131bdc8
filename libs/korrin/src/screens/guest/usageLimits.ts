import { readNow } from '@korrin/api/changes';
import {
  type GroupPolicy,
  useCreateGroupPolicy,
  useGroupPolicies,
} from '@korrin/api/resources/groupPolicies';
import { getUsageLimitPolicyName } from '@korrin/domain/clientPolicies';
import { isRecord } from '@korrin/domain/guards';
import { getLimitByIndex, getLimitIndex, TRAFFIC_SHAPING_LIMIT_VALUES } from '@korrin/domain/shaping';
import { kilobitsToMebibitsInt } from '@korrin/domain/traffic';
import { useCurrentNetworkId } from '@korrin/store/session';

/** Returns the slider's position for a policy's speed limit; `undefined` if the slider doesn't have that limit. */
export const stepOf = (policy: GroupPolicy | undefined): number | undefined => {
  const step = getLimitIndex(policy?.bandwidth?.bandwidthLimits?.limitDown);
  return step === -1 ? undefined : step;
};

/** With these settings, a part of a group policy has rules of its own. */
const OWN_RULES: readonly unknown[] = ['custom', 'append', 'override'];

/** Whether a group policy is only there to limit downloads. That of the staff, for example, may also choose a VLAN. */
export const isLimit = (policy?: GroupPolicy): boolean => {
  if (!policy?.bandwidth?.bandwidthLimits?.limitDown || policy.splashAuthSettings === 'bypass') return false;
  const { vlanTagging, firewallAndTrafficShaping, contentFiltering } = policy;
  return ![vlanTagging, firewallAndTrafficShaping, ...Object.values(contentFiltering ?? {})].some(
    (part) => isRecord(part) && OWN_RULES.includes(part.settings),
  );
};

/** Returns the policy with the speed limit at a position of the slider. If there are several, the newest one is used. */
export const policyWithStep = (policies: readonly GroupPolicy[], step: number): GroupPolicy | undefined =>
  policies
    .filter((policy) => isLimit(policy) && stepOf(policy) === step)
    .sort((a, b) => Number(a.groupPolicyId) - Number(b.groupPolicyId))
    .at(-1);

/** Like `policyWithStep`, but if there are several, the first one in the list is used. */
export const firstWithStep: typeof policyWithStep = (policies, step) =>
  policies.find((policy) => isLimit(policy) && stepOf(policy) === step);

/** The group policies of a site, which can limit the speed of clients. Default: the current site. */
export const useUsageLimits = (ofNetwork?: string | null) => {
  const currentNetworkId = useCurrentNetworkId();
  const networkId = ofNetwork ?? currentNetworkId;
  const policies = useGroupPolicies({ networkId });
  const { mutateAsync: create } = useCreateGroupPolicy();
  return {
    policies,
    /** Returns the id of the policy with the speed limit at a position of the slider. Creates the policy if there is none. */
    idFor: async (step: number, find = policyWithStep): Promise<string> => {
      const data = await readNow(useGroupPolicies, { networkId });
      const limit = kilobitsToMebibitsInt(TRAFFIC_SHAPING_LIMIT_VALUES[step]);
      const limitName = getUsageLimitPolicyName(getLimitByIndex(step));
      let name = limitName;
      // The cloud accepts each name once. The console may have added a VLAN to the policy that has this one.
      for (let count = 2; data.some((policy) => policy.name === name); count += 1)
        name = `${limitName} (${count})`;
      const policy =
        find(data, step) ??
        (await create({
          networkId,
          name,
          bandwidth: { settings: 'custom', bandwidthLimits: { limitUp: limit, limitDown: limit } },
        }));
      return policy.groupPolicyId;
    },
  };
};
