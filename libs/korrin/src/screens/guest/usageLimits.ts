import { readNow } from '@korrin/api/changes';
import {
  type GroupPolicy,
  useCreateGroupPolicy,
  useGroupPolicies,
} from '@korrin/api/resources/groupPolicies';
import { getUsageLimitPolicyName } from '@korrin/domain/clientPolicies';
import { getLimitByIndex, getLimitIndex, TRAFFIC_SHAPING_LIMIT_VALUES } from '@korrin/domain/shaping';
import { kilobitsToMebibitsInt } from '@korrin/domain/traffic';
import { useCurrentNetworkId } from '@korrin/store/session';

/** The slider's position for a policy's limit; nothing when it limits otherwise, or not at all. */
export const stepOf = (policy: GroupPolicy | undefined): number | undefined => {
  const step = getLimitIndex(policy?.bandwidth?.bandwidthLimits?.limitDown);
  return step === -1 ? undefined : step;
};

/** Of two with the same limit, the one that was made later. */
export const policyWithStep = (policies: readonly GroupPolicy[], step: number): GroupPolicy | undefined =>
  policies
    .filter((policy) => stepOf(policy) === step)
    .sort((a, b) => Number(a.groupPolicyId) - Number(b.groupPolicyId))
    .at(-1);

/** The one that an administrator of the newer layout sees first. */
export const firstWithStep: typeof policyWithStep = (policies, step) =>
  policies.find((policy) => stepOf(policy) === step);

/** The group policies of a site, by default the current one, that limit how fast people are. */
export const useUsageLimits = (ofNetwork?: string | null) => {
  const currentNetworkId = useCurrentNetworkId();
  const networkId = ofNetwork ?? currentNetworkId;
  const policies = useGroupPolicies({ networkId });
  const { mutateAsync: create } = useCreateGroupPolicy();
  return {
    policies,
    /** The id of the policy with that limit, which is made when there is none yet. */
    idFor: async (step: number, find = policyWithStep): Promise<string> => {
      const data = await readNow(useGroupPolicies, { networkId });
      const limit = kilobitsToMebibitsInt(TRAFFIC_SHAPING_LIMIT_VALUES[step]);
      const policy =
        find(data, step) ??
        (await create({
          networkId,
          name: getUsageLimitPolicyName(getLimitByIndex(step)),
          bandwidth: { settings: 'custom', bandwidthLimits: { limitUp: limit, limitDown: limit } },
        }));
      return policy.groupPolicyId;
    },
  };
};
